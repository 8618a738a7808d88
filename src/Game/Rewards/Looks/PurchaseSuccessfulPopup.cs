using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>A new look is the player's, who wears it already.</summary>
public sealed class PurchaseSuccessfulPopup : Popup
{
    LookKind kind;
    int look;
    bool forVideo;

    public void SetMsg(LookKind kind, int look, bool forVideo) => (this.kind, this.look, this.forVideo) = (kind, look, forVideo);

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        Petals = true,
        First = [Scene(kind == LookKind.Theme ? Themes.All[look] : Themes.Dawn, Scenes.New(Picture, kind == LookKind.Theme ? 2 : 1.5f))],
        Second = [Title("txtItsYours"), Note(forVideo ? "txt_enjoyReward" : $"txtPurchase{kind}"), Primary("ok", "txtLovely", null, Close)],
    };

    protected override void OnOpened()
    {
        base.OnOpened();
        UIAudioController.Instance.OnPlayAudioOneShot("Claim");
    }

    Art Picture => kind switch
    {
        LookKind.Shape => Scenes.NewShape((Shapes.Kind)look),
        LookKind.Theme => Scenes.NewTheme(Themes.All[look]),
        _ => Scenes.NewFace(look),
    };
}
