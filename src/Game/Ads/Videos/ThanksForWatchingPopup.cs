using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>What a video has brought. It is in the purse already; here it only arrives.</summary>
public sealed class ThanksForWatchingPopup : Popup
{
    public int coinValue { get; set; }
    public int powerValue { get; set; }

    /// <summary>Where the player goes from here; without it back to where they asked for the video.</summary>
    public Action? Then { get; set; }

    Control won = null!;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        Purse = true,
        Petals = true,
        First = [Scene(Themes.Dawn, Scenes.Thanks)],
        Second =
        [
            Title("txtThanks"),
            .. coinValue > 0 ? (IPart[])[Note(new Words("txt_coinsCredited", coinValue))] : [],
            won = Well("won", 150, Show),
            Primary("ok", "txtGoOn", "arrow", GoOn).After(Then == null ? Constants.MethodInvokeDelay : 0),
        ],
    };

    void Show(SKCanvas canvas, SKRect r)
    {
        (Art Treasure, int Amount)[] all = [(Treasures.Coin, coinValue), (Treasures.Lamp, powerValue)];
        var things = Array.FindAll(all, thing => thing.Amount > 0);
        for (int i = 0; i < things.Length; i++)
        {
            float x = r.Left + r.Width * (i + .5f) / things.Length;
            things[i].Treasure(canvas, x, r.Top + 56, 76);
            Text.Draw(canvas, $" X {things[i].Amount}", x, r.Bottom - 30, 30, Ui.Ink, weight: Weight.Black);
        }
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        UIAudioController.Instance.OnPlayAudioOneShot("popupOpenSound");
        Purse.Await(coinValue);
        Call(() => Purse.Receive(won.Object.OnCanvas), .2);
    }

    void GoOn()
    {
        Close();
        Then?.Invoke();
    }
}
