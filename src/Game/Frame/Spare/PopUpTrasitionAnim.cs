using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// A grand entrance for a popup: its panel slides in from the left, a white sheet unfolds from it, and what stands on that comes
/// piece by piece. Nothing can be tapped meanwhile. The popup hands over its pieces as they wait: hidden, clear or shrunk.
/// </summary>
public sealed class PopUpTrasitionAnim : Behaviour
{
    const double PieceTakes = .3, PiecesApart = .1;

    /// <summary>What slides; it rests in the middle.</summary>
    public required SceneObject MainContent { get; init; }

    /// <summary>The white sheet, and the panel from which it unfolds.</summary>
    public required SceneObject WhiteImageToStretch { get; init; }
    public required SceneObject KeyPanel { get; init; }

    /// <summary>Holds the title, once for an upright window and once for a lying one.</summary>
    public required SceneObject TopContentAnim { get; init; }

    // What follows the title, in this order: texts fade in, then videos and all else pop up.
    public IReadOnlyList<SceneObject> AlphaBendList { get; init; } = [];
    public IReadOnlyList<SceneObject> WatchVideoBtn { get; init; } = [];
    public IReadOnlyList<SceneObject> ScaleBendList { get; init; } = [];

    /// <summary>What folds up on the way out, and how far its edges come in.</summary>
    public required SceneObject Content { get; init; }
    public float Top { get; init; }
    public float Bottom { get; init; }

    // Seconds of sliding, of folding, and between the two.
    public double delayForMContent { get; init; } = .5;
    public double delayForContent { get; init; } = .5;
    public double BetweenDelay { get; init; } = .5;

    static bool Lying => OrientationDetector.Instance.Lying;
    static float MainContentAnimFrom => Lying ? 2000 : 1000;

    protected override void OnShown() => Run(SpawnAnim());

    IEnumerator<Wait> SpawnAnim()
    {
        var gate = InputController.Instance;
        gate.DisableInput(true);
        try
        {
            MainContent.Position = new(-MainContentAnimFrom, 0);
            WhiteImageToStretch.OnCanvas = KeyPanel.OnCanvas;
            MainContent.MoveXTo(0, delayForMContent);
            yield return delayForMContent + BetweenDelay;
            Unfold();
            foreach (var wait in IntroAnim()) yield return wait;
        }
        finally { gate.DisableInputForDelay(.5f); }     // also if the popup goes before its time
    }

    void Unfold()
    {
        var sheet = WhiteImageToStretch.Place;
        float height = Object.Size.Y;
        WhiteImageToStretch.SizeTo(new(Lying ? 2 * sheet.Size.X + height : sheet.Size.X, 2 * sheet.Position.Y + height), delayForContent);
    }

    IEnumerable<Wait> IntroAnim()
    {
        TopContentAnim.Find("weldone_Screen_Anim_SPL")?.Active = !Lying;
        TopContentAnim.Find("weldone_Screen_Anim_SPL_landscape")?.Active = Lying;
        yield return .15;
        TopContentAnim.Active = true;
        yield return 1;

        foreach (var text in AlphaBendList.Where(o => o.Active))
        {
            text.FadeTo(1, PieceTakes);
            yield return PiecesApart;
        }
        if (AlphaBendList.Count > 0) yield return .5;

        foreach (var video in WatchVideoBtn) yield return PopUp(video);     // one that isn't offered takes its time all the same
        if (WatchVideoBtn.Count > 0) yield return 1.5;

        foreach (var piece in ScaleBendList.Where(o => o.Active)) yield return PopUp(piece);
    }

    static Wait PopUp(SceneObject piece)
    {
        piece.ScaleTo(1, PieceTakes).With(Ease.OutBack);
        return PiecesApart;
    }

    /// <summary>Folds up and slides out to the right. Closing the popup is left to the stack.</summary>
    public void DispawnAnim() => Content.OffsetsTo(new Vector2(0, Bottom), new Vector2(0, -Top), delayForContent)
        .Then(() => MainContent.MoveXTo(MainContentAnimFrom, delayForMContent).After(BetweenDelay));
}
