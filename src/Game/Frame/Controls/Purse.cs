using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>The player's coins; a tap leads to more. Coins that were won are in it at once, but it shows them only when they have flown here.</summary>
public sealed class Purse : Control
{
    const int Coins = 9;
    const double Apart = .04, Flight = .35, Wait = .5, Counting = .5;

    float coming;       // coins that are the player's already and still on their way

    /// <summary>It grows to the left.</summary>
    public bool AtRight { get; init; }

    public static string Number(int value) => value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ');

    string Shown => Number(UserProfile.Instance.GetTotalCoin() - (int)MathF.Ceiling(coming));

    protected override void OnCreated()
    {
        Tapped ??= () => StackManager.Instance.SpawnUIScreen("CoinShopPopup");
        UserProfile.Instance.OnGameDataUpdatedEvent.Tell(this, _ => Refresh());
    }

    protected override void OnShown() => Refresh();

    /// <summary>Places it by its left or right end and its middle.</summary>
    public void Put(float end, float middle) => Put(SKRect.Create(AtRight ? end - 220 : end, middle - 30, 220, 60));

    float Left(float width) => AtRight ? width - Widgets.PillWidth(Shown, true) : 0;

    protected override void Paint(SKCanvas canvas, SKRect r) => Widgets.Pill(canvas, Left(r.Width), r.MidY, Shown, Treasures.Coin, plus: true, press: Press);

    // ---------- coins that fly ----------

    /// <summary>Shows as many coins as there were before some were won.</summary>
    public void Await(int won)
    {
        coming = won;
        Refresh();
    }

    /// <summary>The coins that it waits for fly here from a place on the canvas, and it counts them.</summary>
    public void Receive(Vector2 from)
    {
        if (coming <= 0) return;
        UIAudioController.Instance.OnPlayAudioOneShot("CoinCollectSound");
        var to = Object.ToCanvas(new(Left(Object.Size.X) + 23, Object.Size.Y / 2));
        for (int i = 0; i < Coins; i++) Send(from, to, i * Apart);
        Object.Number(Counting, coming, 0, left => { coming = left; Refresh(); }).After(Wait);
    }

    void Send(Vector2 from, Vector2 to, double after)
    {
        var coin = Object.Parent!.Add("coin");
        coin.Place = Place.Middle(44, 44);
        coin.With(new Picture((c, r) => Treasures.Coin(c, r.MidX, r.MidY, r.Width)));
        coin.Kept = true;
        coin.Alpha = 0;
        float arc = Vector2.Distance(from, to) * .25f;
        coin.Number(Flight, 0, 1, t => coin.OnCanvas = Vector2.Lerp(from, to, t) + new Vector2(0, arc * 4 * t * (1 - t)))
            .After(after).With(Ease.InQuad).WhenStarted(() => coin.Alpha = 1).Then(() => { coin.Destroy(); Hop(); });
    }

    void Hop()
    {
        Object.Kill("hop");
        Object.Scale = 1.06f;
        Object.ScaleTo(1, .12).Named("hop");
    }
}
