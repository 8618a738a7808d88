using Windlings.Game.Frame;
using Windlings.Game.Races;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>
/// The person whom the robot meets: a second game on rooms in memory. It joins most searches, flies home at its own pace, and often
/// wants a rematch.
/// </summary>
public sealed class Sparring : IDisposable
{
    readonly MemoryRooms rooms;
    readonly HeadlessGame robots, game;
    readonly Random dice;
    double pause;

    public Sparring(MemoryRooms rooms, HeadlessGame robots, int seed)
    {
        (this.rooms, this.robots, dice) = (rooms, robots, new(seed));
        game = new(seed: seed, outside: rooms.Outside);
        game.MayRace(begun: 3);
    }

    public List<string> Log => game.Log;

    public void Become(ServerState state)
    {
        if (state == ServerState.Stopped) rooms.Cut(robots);
        else if (state == ServerState.Stalled) rooms.Stall(robots);
        else rooms.Mend(robots);
    }

    public void Pass(double frame)
    {
        game.Pass(frame, frame);
        if ((pause -= frame) > 0) return;
        rooms.Requests.Clear();     // they would look like a game that grows
        pause = 2 * dice.NextDouble();
        if (game.Ask(() => InputController.Instance.canInput)) Act();
    }

    void Act()
    {
        switch (game.Front)
        {
            case "MainMenu":
                if (!robots.Ask(() => Rooms.Instance is { InRoom: true, PlayerCount: 1 }) || dice.Next(3) == 0) break;
                game.Do(() => LifeController.Instance.OnLifeRefilled(1));
                game.Press("MainMenu/race");
                break;
            case "opponentFindScreen": game.Press("opponentFindScreen/play"); break;
            case "Gameplay": Fly(game.Ask(() => Gameplay.Instance!)); break;
            case "WinnerScreen" when dice.Next(4) > 0: game.Press("WinnerScreen/again"); break;
            default: game.Press(Engine.Key.Back); break;
        }
    }

    void Fly(Gameplay play)
    {
        if (!game.Ask(Racing.IsOff) || !play.IsPlaying || play.Player.Token.IsMoving) return;
        if (Solver.Search(play.Board.Board, play.Player.Token.Cell) is [var next, ..]) game.Swipe(next.Steps[0].Side);
    }

    public void Dispose() => game.Dispose();
}
