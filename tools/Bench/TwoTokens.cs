using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>Races with the computer, in which both tokens always set out together.</summary>
static class TwoTokens
{
    public static Row[] At(int width, int height)
    {
        using var game = new HeadlessGame(width, height);
        List<double> frames = [], thoughts = [];
        game.Do(() => (Constants.Instance.isAIPlayer, UserProfile.Instance.curruntMultiplayerMode) = (true, GameModes.MultiplayerMode2));
        for (int level = 10; level <= 100; level += 10)
        {
            var play = game.Play(level, mode: GameModes.MultiplayerMode);
            game.Await(Racing.IsOff, frame: .1);
            var (mine, rival) = (play.Player.Token, game.Ask(() => GamePlayContoller.Instance!.Rival));
            foreach (var walk in Solver.FindWay(play.Board.Board, mine.Cell).SkipLast(2))
            {
                var way = game.WayTowards(walk.Steps[0].Side);
                game.Paint();
                game.Do(() => play.Player.Swipe(way));
                thoughts.Add(Loading.Time(() => game.Do(() =>
                {
                    AIManager.Instance.MakeMoveInAI(lastMoveFail: false);
                    rival.MoveByItself(isRightMoveForAI: true);
                })));
                while (mine.IsMoving && rival.Token.IsMoving) frames.Add(Frames.Frame(game));
                game.Await(() => !mine.IsMoving && !rival.Token.IsMoving);
                if (!play.IsPlaying) break;
            }
        }
        return [Row.Of($"two tokens in flight at {width} x {height}", "ms", frames), Row.Of("the computer decides", "ms", thoughts)];
    }
}
