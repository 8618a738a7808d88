using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>Asks how hard a level was, on a slip of paper that goes with the answer.</summary>
sealed class FeedbackPanel(int level) : Control
{
    const float Padding = 20, Question = 56, Answers = 62;

    Side answers = null!;

    public override bool Keeps => false;
    public override float Height(float width) => Question + Answers + Padding;

    protected override void OnCreated() => answers = new(Answer("easy", "txtEasy"), Answer("medium", "txtJustRight"), Answer("hard", "txtHard"));

    Button Answer(string difficulty, Words text) =>
        Object.Add(difficulty, new Button(text, Tone.Quiet) { Tapped = () => FeedBackEvent(difficulty), Delay = 0 });

    void FeedBackEvent(string difficulty)
    {
        Analytics.Instance.LogLevelFeedbackEvent(difficulty, Analytics.NameOf(UserProfile.Instance.gameMode)!, level);
        Object.FadeTo(0, .2).After(.2).Then(() => Visible = false);
    }

    public override void Put(SKRect where)
    {
        base.Put(where);
        answers.Put(SKRect.Create(Padding, Question, where.Width - 2 * Padding, Answers));
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 32, Ui.Paper);
        Text.Draw(canvas, ((Words)"txtHowWasIt").ToString(), r.MidX, r.Top + 30, 23, Ui.InkSoft, weight: Weight.Black, maxWidth: r.Width - 2 * Padding);
    }
}
