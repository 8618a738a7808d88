using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>What is always at hand: the way out, the level's number, saving and trying, and the verdict.</summary>
sealed class TopBar(MazeGenerator editor) : Behaviour
{
    const float Edge = 14, Gap = 10, FirstLine = 12, SecondLine = 66;
    const double NoticeSeconds = 1.5;

    (Control Control, float Width)[] level = [], deeds = [];
    Control verdict = null!;

    /// <summary>Stands in the verdict's place while it shows.</summary>
    public ToastScript Toast { get; private set; } = null!;

    protected override void OnCreated()
    {
        var number = new Stepper("Level", () => $"{UserProfile.Instance.CurrentLevel}", editor.Renumber, editor.LoadLevel)
        {
            When = editor.IsFree,
        };
        level =
        [
            (Key("leave", new("home", "", editor.ShowWallSizeSetPopup)), 42),
            (Object.Add("Level", number), 202),
            (Key("Open", new("folder", "Open", () => editor.LoadLevel(0))), 104),
        ];
        deeds =
        [
            (Key("Save", new("save", "Save", editor.SaveLevel) { IsPrimary = true }), 104),
            (Key("Play here", new("play", "Play here", editor.Test.Toggle) { Chosen = () => editor.isPlaying }), 138),
            (Key("Play in game", new("arrow", "Play in game", editor.PlayInGame)), 168),
        ];
        verdict = Object.Add("verdict", new Picture(PaintVerdict));
        Toast = Object.Add("toast", new ToastScript());
        Toast.Visible = false;
    }

    DeskKey Key(string name, DeskKey key)
    {
        key.When = editor.IsFree;
        return Object.Add(name, key);
    }

    public void Arrange(Room room)
    {
        float end = Line(level, Edge, FirstLine);
        if (room.Lying) Line(deeds, end + 2 * Gap, FirstLine);
        else Line(deeds, Edge, SecondLine);
        Toast.Put(SKRect.Create(room.Width - Edge - 260, FirstLine, 260, DeskKey.Row));
        verdict.Put(Toast.Area);
    }

    /// <returns>Where the next one would begin.</returns>
    static float Line((Control Control, float Width)[] controls, float x, float y)
    {
        foreach (var (control, width) in controls)
        {
            control.Put(SKRect.Create(x, y, width, DeskKey.Row));
            x += width + Gap;
        }
        return x;
    }

    /// <summary>Says something for a moment.</summary>
    public void Notify(string text)
    {
        (Toast.popupTxt, Toast.Visible) = (text, true);
        Cancel(HideToast);
        Call(HideToast, NoticeSeconds);
    }

    void HideToast() => Toast.Visible = false;

    void PaintVerdict(SKCanvas canvas, SKRect r)
    {
        var (words, sign, ink) = editor.Judge.MazeResult switch
        {
            _ when !editor.Board.lastStartPoint.Exists => ("No start yet", "help", Ui.InkSoft),
            _ when !editor.Board.lastEndPoint.Exists => ("No home yet", "help", Ui.InkSoft),
            MazeResult.Single => ("One way through", "check", Ui.Leaf),
            MazeResult.Multiple => ("Several ways through", "info", Ui.Sky),
            MazeResult.Recursive => ("A recursive way", "info", Ui.Sky),
            MazeResult.NoSolution => ("No way through", "close", Ui.Coral),
            _ => ("Making the walls", "wind", Ui.InkSoft),
        };
        if (editor.Judge.IsDoubtful) (sign, ink) = ("help", Ui.InkSoft);
        float right = r.Right - 12;
        Text.Draw(canvas, words, right, r.MidY, 18, ink, SKTextAlign.Right);
        Icons.Draw(canvas, sign, right - Text.Measure(words, 18) - 17, r.MidY, 24, ink);
    }
}
