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
    int coming;     // coins that are the player's already and still on their way

    /// <summary>It grows to the left.</summary>
    public bool AtRight { get; init; }

    public static string Number(int value) => value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ');

    string Shown => Number(UserProfile.Instance.GetTotalCoin() - coming);

    protected override void OnCreated()
    {
        Tapped ??= () => StackManager.Instance.SpawnUIScreen("CoinShopPopup");
        Object.With(new TextStatusUpdater(GameDataType.Coin, this));
    }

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

    /// <summary>The same for as many as a payment brings.</summary>
    public void Await(Action pay)
    {
        int before = UserProfile.Instance.GetTotalCoin();
        pay();
        Await(coming + UserProfile.Instance.GetTotalCoin() - before);
    }

    /// <summary>The coins that it waits for fly here from a place on the canvas. It jumps with each one, and counts its share.</summary>
    public void Receive(Vector2 from)
    {
        if (coming <= 0) return;
        int won = coming;
        var to = Object.ToCanvas(new(Left(Object.Size.X) + 23, Object.Size.Y / 2));
        Object.Parent!.Add("flight").With(new setCoinAnimTarget(from, to, number =>
        {
            Await(Math.Max(0, coming - (Brought(number + 1) - Brought(number))));
            Jump();
        }));

        int Brought(int coins) => (int)((long)won * coins / setCoinAnimTarget.Coins);
    }

    void Jump()
    {
        Object.Kill("jump");
        Object.Scale = 1.12f;
        Object.ScaleTo(1, .12).Named("jump");
    }
}
