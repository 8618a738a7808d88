using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Offers a picture and a few words to the player's other programs.</summary>
public sealed class NativeShareController : Singleton<NativeShareController>
{
    public const string Folder = "Shared/";
    const int JpegQuality = 75;

    /// <summary>With one of the downloaded banners, or with the game's own.</summary>
    public void ShareWithImage(string message)
    {
        if (message == "") return;
        var banners = UserDataManager.Instance.nativeShareBannerImages;
        UserProfile.Instance.ShuffleGenericList(banners);
        var banner = banners.FirstOrDefault();
        string file = $"{Folder}{new Words("txt_gamename").ToString().Replace(" ", "")}.png";
        Compute(() => Encode(banner), jpeg =>
        {
            if (!jpeg.Succeeded) return;
            World.The<DataFolder>().Write(file, jpeg.Answer);
            Share(file, "txtNativeShareVia", message);
        });
    }

    /// <summary>As JPEG, whatever the file is called. A banner that can't be decoded gives way to the game's own.</summary>
    static byte[] Encode(SKImage? banner)
    {
        using var copy = banner?.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        if (copy != null) return copy.ToArray();
        using var surface = SKSurface.Create(new SKImageInfo(Posters.BannerSize.Width, Posters.BannerSize.Height));
        Posters.Banner(surface.Canvas);
        using var own = surface.Snapshot();
        using var jpeg = own.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return jpeg.ToArray();
    }

    /// <summary>Offers a picture of the player's folder. The message gets the link to the store, where the game has one.</summary>
    public void Share(string file, Words title, string message)
    {
        if (StackManager.Instance.IsOpen("ShareSheet")) return;
        var sheet = StackManager.Instance.Open<ShareSheet>("ShareSheet")!;
        sheet.Offer = new(World.The<DataFolder>().ReadBytes(file), title, $"{message}\n{UserProfile.Instance.RateUsURL}".TrimEnd());
    }
}
