using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Session;

/// <summary>How a way to play works.</summary>
public sealed class InfoPopup : Popup
{
    WayToPlay way = WayToPlay.Classic;

    /// <summary>Of modes without a lesson it says nothing.</summary>
    public void SetPopupData(GameModes infoMode)
    {
        if (WayToPlay.Of(infoMode) is { Lesson: not null } known) way = known;
    }

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = way.Theme.Wall,
        Split = .54f,
        First = [Lesson(way.Lesson!)],
        Second = [Title(way.Name), Note(way.Info), Primary("ok", "txtGotIt", "check", Close)],
    };
}
