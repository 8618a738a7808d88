using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>For those who make the sounds: fetches new ones from their server and tells which came.</summary>
public sealed class ReplaceSounds : Popup
{
    const int LinesShown = 14;

    string status = "";
    Button replaceButton = null!;
    Control replaceText = null!;

    protected override Action Cross => Close;
    protected override float CrossDelay => 0;

    protected override Sheet Fill()
    {
        replaceText = Free("status", 420, (c, r) =>
            Text.Paragraph(c, string.Join('\n', status.Split('\n').TakeLast(LinesShown)), r.MidX, r.Top, r.Width, 20, Ui.InkSoft));
        replaceButton = Primary("start", Words.Plain("Replace sounds"), "sound", StartReplace);
        return new() { Mood = Moods.Calm, First = [replaceText, replaceButton] };
    }

    void StartReplace()
    {
        var sounds = AudioReplaceManager.Instance;
        replaceButton.Enabled = false;
        Send(async _ =>
        {
            await sounds.StartReplacingAudio(now => HandIn(() => Show(now))).ConfigureAwait(false);
            return true;
        }, _ => replaceButton.Enabled = true, within: double.PositiveInfinity);
    }

    void Show(string now)
    {
        status = now;
        replaceText.Refresh();
    }
}
