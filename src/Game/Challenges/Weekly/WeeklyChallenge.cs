using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Challenges;

/// <summary>The picture of the week isn't open yet.</summary>
public sealed class WeeklyChallenge : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Frost, Locked(WeekPuzzle.Load(World).Shapes))],
        Second =
        [
            Title("txtSevenPieces"),
            Note(new("txtUnlockEvent", Constants.levelNoForWeeklyChallengeUnlock)),
            Primary("ok", "txtAllRight", null, Close),
        ],
    };

    static Actors Locked(PuzzlePicture shapes) => (c, p, r) =>
    {
        shapes.In(c, SKRect.Inflate(SKRect.Create(p, default), r * .84f, r * .84f), () => shapes.Draw(c, (_, _) => { }, []));
        Widgets.LockMark(c, p.X, p.Y, 36);
    };
}
