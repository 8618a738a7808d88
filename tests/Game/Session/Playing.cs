using Windlings.Engine;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

/// <summary>What many tests of the play screen do: begin a level, and fly it home.</summary>
static class Playing
{
    /// <summary>Begins a level and waits until the windling is there.</summary>
    /// <param name="known">Lessons that were given before, as "TeleporterHelpDone TrapHelpDone"; else all of them.</param>
    public static Gameplay Begin(this TestGame game, int level, LevelType type = LevelType.Regular,
        GameModes mode = GameModes.ClassicMode, string? known = null)
    {
        if (known == null) game.KnowLessons();
        else
            foreach (var lesson in known.Split(' ', StringSplitOptions.RemoveEmptyEntries)) game.World.The<Preferences>().SetInt(lesson, 1);
        return game.Play(level, type, mode);
    }

    /// <summary>Touches the screen where something is seen, whoever gets that touch.</summary>
    public static void Tap(this TestGame game, SceneObject what)
    {
        var (view, at) = (game.World.View, game.Ask(() => what.OnCanvas));
        var pixel = new SkiaSharp.SKPoint(at.X * view.Scale, (view.Units.Y - at.Y) * view.Scale);
        game.World.Input.Press(1, pixel);
        game.World.Input.Release(1, pixel);
    }

    /// <summary>Swipes along the way home until the windling is there.</summary>
    public static void FlyHome(this TestGame game)
    {
        var play = game.Ask(() => Gameplay.Instance!);
        foreach (var walk in Solver.FindWay(play.Board.Board, play.Player.Token.Cell))
        {
            game.Swipe(walk.Steps[0].Side);
            game.Await(() => !play.Player.Token.IsMoving);
        }
    }
}
