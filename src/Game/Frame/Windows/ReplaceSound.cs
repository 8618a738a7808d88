#if DEBUG
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>For those who make the sounds: fetches new ones from their server and tells which came.</summary>
public sealed class ReplaceSound : Popup
{
    string told = "";
    Button start = null!;
    Control text = null!;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        text = Free("told", 420, (c, r) =>
        {
            float y = r.Top;
            foreach (var line in told.Split('\n').TakeLast(14)) y = Text.Paragraph(c, line, r.MidX, y, r.Width, 20, Ui.InkSoft);
        });
        start = Primary("start", Words.Plain("Replace sounds"), "sound", () => _ = Replace());
        return new() { Mood = Moods.Calm, First = [text, start] };
    }

    async Task Replace()
    {
        start.Enabled = false;
        await AudioReplaceManager.Instance.StartReplacingAudio(line =>
        {
            told += line + "\n";
            text.Refresh();
        });
        World.Post(() => start.Enabled = true);
    }
}
#endif
