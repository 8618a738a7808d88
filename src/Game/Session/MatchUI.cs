using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Session;

/// <summary>What stands round the board of a race: its clock, and the pause that is the way out.</summary>
public sealed class MatchUI(Gameplay play) : Behaviour
{
    Control pause = null!;

    public TimerManag Clock { get; private set; } = null!;

    protected override void OnCreated()
    {
        pause = Object.Add("matchPause", play.PauseButton());
        Clock = Object.Add("matchClock", new TimerManag(play));
    }

    public void Arrange(Room room)
    {
        pause.Put(SKRect.Create(36, room.Lying ? 36 : 40, 72, 72));
        Clock.Put(room.Lying ? SKRect.Create(room.Width - 182, 32, 128, 128) : SKRect.Create(room.MidX - 58, 46, 116, 116));
    }
}
