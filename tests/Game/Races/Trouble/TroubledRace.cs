using System.Text;
using Windlings.Game.Races;
using Windlings.Headless;

namespace Windlings.Tests.Game.Races.Trouble;

/// <summary>Two whole games race on rooms in memory, and anything may happen to players and lines at any moment.</summary>
sealed class TroubledRace : IDisposable
{
    const double Frame = .05;

    readonly StringBuilder diary = new();
    readonly Racer ann, bob;
    readonly Random dice;
    double now;

    public TroubledRace(int seed)
    {
        dice = new(seed);
        var rooms = new MemoryRooms();
        int time = dice.Next(65, 120);      // a seat waits for a minute, and no race is shorter
        double pace = dice.Next(4) == 0 ? .01 : .5;
        (ann, bob) = (new("Ann", rooms, new(2 * seed), time, pace), new("Bob", rooms, new(2 * seed + 1), time, pace));
    }

    Racer[] Both => [ann, bob];

    public string Diary => diary.ToString();

    /// <summary>
    /// One has won alone, or nobody has. Each device decides for itself, so there are two exceptions: both are home in the same moment,
    /// or somebody is whose line has died without a word.
    /// </summary>
    public bool HasOneOutcome => Both.All(racer => racer.IsThrough) && (Fit(ann, bob) || Fit(bob, ann) || ann.FinishesWith(bob));

    static bool Fit(Racer one, Racer other) => (one.Outcome, other.Outcome) switch
    {
        (Outcome.Won, Outcome.Lost or Outcome.None) or (Outcome.Tied, Outcome.Tied or Outcome.None) or (Outcome.None, Outcome.None) => true,
        (Outcome.Lost, Outcome.None) when one.WasAlone => true,
        _ => one.WasSilent,
    };

    public void Play()
    {
        foreach (var racer in Both)
        {
            racer.Game.Press("MainMenu/race");
            Pass(1);
            racer.Game.Press("opponentFindScreen/play");
            Pass(1.3);
        }
        Assert.Equal(2, ann.Game.Ask(() => Rooms.Instance.PlayerCount));
        for (double calm = now + dice.Next(10, 200), end = calm + 200; now < end && !Both.All(racer => racer.IsThrough);)
        {
            Pass(dice.Next(1, 10) * Frame);
            foreach (var racer in Both) Note(racer, racer.Act(isCalm: now > calm));
        }
    }

    void Pass(double seconds)
    {
        for (int frames = (int)Math.Round(seconds / Frame); frames > 0; frames--)
        {
            now += Frame;
            foreach (var racer in Both) racer.Game.Pass(Frame, Frame);
            Note(ann, ann.Look(now, bob));
            Note(bob, bob.Look(now, ann));
        }
    }

    void Note(Racer racer, string? what)
    {
        if (what != null) diary.AppendLine($"{now,7:0.00} {racer.Name} {what}");
    }

    public void Dispose() => Array.ForEach(Both, racer => racer.Dispose());
}
