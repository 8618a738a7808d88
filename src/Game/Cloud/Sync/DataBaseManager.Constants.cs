using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>What the makers can change without a release.</summary>
public sealed partial class DataBaseManager
{
    public void FillConstantsData(IEnumerable<CloudRow> items)
    {
        foreach (var constant in items.Select(item => new AttributeData(item.Text("ConstantName"), item.Text("ConstantValue"))))
            switch (constant)
            {
                case ("Google_Update_Version", { } version): CheckForGameUpdate(version); break;
                case ("SpotAdUpdateDateTime", { } time): Preferences.SetString("SpotAdDataUpdate", time); break;
                case ("IsEnableFacebook", var text) when int.TryParse(text, out int on): Preferences.SetInt("IsEnableFacebook", on); break;
            }
    }

    /// <summary>Offers a newer version to a player who is at the menu just now, if there is a page to get it from.</summary>
    public void CheckForGameUpdate(string retrievedVersion)
    {
        if (World.The<ServiceSettings>()["storePage"] != "" && IsNewer(retrievedVersion, UserProfile.AppVersion) &&
            StackManager.Instance.PeekScreenName() == "MainMenu") StackManager.Instance.SpawnUIScreen("UpdateAvailablePopup");
    }

    /// <summary>Number by number. A text that is no version is older than any.</summary>
    public static bool IsNewer(string version, string than) => Numbers(version).AsSpan().SequenceCompareTo(Numbers(than)) > 0;

    static int[] Numbers(string version)
    {
        int[] numbers = [.. version.Split('.').Select(number => number.TryParseInt(-1))];
        return numbers.Min() < 0 ? [] : [.. numbers.AsSpan().TrimEnd(0)];
    }

    /// <summary>Fetches the next of the pictures that go with shared texts.</summary>
    public void DownLoadNativeShareBanners()
    {
        const string Folder = "NativeShareBanners", Count = "CurrentlyDownloadedNativeShareBanner";
        if (Preferences.GetInt("IsBannerImageDownloaded") != 0) return;
        int number = Preferences.GetInt(Count) + 1;
        string file = $"Banner_{number}.jpg";
        Cloud.DownLoadDataFromS3(World.The<ServiceSettings>()["bannerBucket"], Folder, file, (status, result) =>
        {
            if (result is { IsRefusal: true }) World.Log($"Errro in download./..==Purpose===={result.Error}===={file}");
            if (status != 1) return;
            World.The<DataFolder>().Write($"{Folder}/{file}", StoredPictures.Reversed(result!.Bytes));
            Preferences.SetInt(Count, number);
        });
    }
}
