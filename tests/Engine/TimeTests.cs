using System.Numerics;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

public class TimeTests
{
    sealed class Gate : Behaviour
    {
        public readonly List<string> Said = [];
        public bool Answered;

        public Routine Open() => Run(Opening());
        public void Ring(double after, double every = 0) => Call(Bell, after, every);
        public void Silence() => Cancel(Bell);
        public bool WillRing => IsPending(Bell);
        void Bell() => Said.Add("ring");

        IEnumerator<Wait> Opening()
        {
            Said.Add("knock");
            yield return .5;
            Said.Add("who is there?");
            yield return Until(() => Answered);
            try { yield return Run(Creak()); Said.Add("open"); }
            finally { Said.Add("shut"); }
        }

        IEnumerator<Wait> Creak()
        {
            yield return .2;
            throw new InvalidOperationException("rust");
        }
    }

    [Fact]
    public void A_routine_begins_inside_the_call_waits_and_outlives_the_fault_of_another()
    {
        using var test = new TestWorld();
        var gate = new Gate();
        test.Add("gate", gate);
        test.World.Do(() => gate.Open());
        Assert.Equal(["knock"], gate.Said);
        test.Pass(1);
        Assert.Equal(double.PositiveInfinity, test.World.Rest);     // nobody is there: the machine may sleep
        test.World.Do(() => gate.Answered = true);
        test.Pass(.1);
        Assert.Equal(["knock", "who is there?"], gate.Said);
        test.Pass(.2);
        Assert.Equal(["knock", "who is there?", "open", "shut"], gate.Said);
        Assert.Contains("rust", Assert.Single(test.Errors));
        test.Errors.Clear();
    }

    [Fact]
    public void A_routine_ends_when_its_object_is_hidden_and_a_delayed_call_does_not()
    {
        using var test = new TestWorld();
        var gate = new Gate { Answered = true };
        test.Add("gate", gate);
        test.World.Do(() => { gate.Open(); gate.Ring(.7, every: .1); });
        test.Pass(.6);
        test.World.Do(() => gate.Object.Active = false);
        test.Pass(.35);
        Assert.Equal(["knock", "who is there?", "shut", "ring", "ring", "ring"], gate.Said);
        test.World.Do(gate.Silence);
        Assert.False(gate.WillRing);
        test.Pass(.3);
        Assert.Equal(6, gate.Said.Count);
    }

    [Fact]
    public void All_that_moves_by_a_stopped_clock_stands_still()
    {
        using var test = new TestWorld();
        var gate = new Gate();
        var board = test.Add("board", gate);
        board.Clock = test.World.Time.Below();
        test.World.Do(() => { gate.Open(); gate.Ring(.2); board.MoveTo(new Vector2(60, 0), 1); });
        test.Pass(.1);
        board.Clock.Stopped = true;
        test.Pass(5);
        Assert.Equal(["knock"], gate.Said);
        Assert.Equal(6, board.Position.X, .01f);
        Assert.Equal(double.PositiveInfinity, test.World.Rest);
        board.Clock.Stopped = false;
        test.Pass(.9);
        Assert.Equal(["knock", "ring", "who is there?"], gate.Said);
        Assert.Equal(60, board.Position.X, .01f);
    }

    [Fact]
    public void A_motion_can_wait_pause_swing_and_be_killed_without_its_sequel()
    {
        using var test = new TestWorld();
        var leaf = test.Add("leaf");
        int sequels = 0;
        test.World.Do(() =>
        {
            leaf.MoveTo(new(0, 100), 1).After(.5).Then(() => sequels++);
            leaf.ScaleTo(2, .5).BackAndForth().Named("breath");
        });
        test.Pass(.5);
        Assert.Equal((0f, 2f), (leaf.Position.Y, MathF.Round(leaf.Scale, 3)));
        test.Pass(.5);
        Assert.Equal((50f, 1f), (MathF.Round(leaf.Position.Y, 2), MathF.Round(leaf.Scale, 3)));
        leaf.Pause();
        test.Pass(3);
        Assert.Equal(50, leaf.Position.Y, .01f);
        leaf.Resume();
        leaf.Kill("breath");
        test.Pass(.5);
        Assert.Equal((100f, 1, 1f), (MathF.Round(leaf.Position.Y, 2), sequels, MathF.Round(leaf.Scale, 3)));
        test.World.Do(() => leaf.MoveTo(default, 1).Then(() => sequels++));
        leaf.Kill();
        test.Pass(2);
        Assert.Equal(1, sequels);
        Assert.Equal(double.PositiveInfinity, test.World.Rest);
    }

    /// <summary>Each reading has a boot, the hours since it, and the hour by the system's clock and by the day's.</summary>
    [Theory]
    [InlineData("a 1 1 1; a 3 50 3; a 4 2 4")]          // within a boot nobody can set it
    [InlineData("a 9 100 100; b 1 110 110; b 2 0 111")]
    [InlineData("a 9 100 100; b 20 130 130")]           // a boot that has lasted longer than the one before
    [InlineData("- 9 100 100; - 20 130 130; - 1 140 140")]      // a system that doesn't name them
    public void The_days_clock_knows_one_boot_from_another(string readings)
    {
        var folder = Directory.CreateTempSubdirectory("windlings");
        using (var files = new DataFolder(folder.FullName, Assert.Fail))
            foreach (var reading in readings.Split("; "))
            {
                var (boot, hours) = (reading[..1].Trim('-'), Array.ConvertAll(reading[2..].Split(' '), hour => int.Parse(hour, null)));
                using var world = new World(new Device { Time = new Still(hours[1]), Uptime = () => new(boot, TimeSpan.FromHours(hours[0])) });
                world.Offer(new Preferences(files));
                world.Do(() => Assert.Equal(new Still(hours[2]).GetUtcNow().UtcDateTime, DayClock.Instance.UtcNow));
            }
        folder.Delete(recursive: true);
    }

    sealed class Still(int hour) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2030, 1, 1, 0, 0, 0, TimeSpan.Zero).AddHours(hour);
    }

    [Fact]
    public void Fast_bodies_touch_on_their_way_and_hidden_ones_never()
    {
        using var test = new TestWorld();
        Body ball = new(5), wall = new(5), ghost = new(5);
        test.Add("wall", wall);
        test.Add("ghost", ghost).Active = false;
        test.Add("ball", ball).Position = new(-500, 3);
        ball.Jumped();
        var hit = new List<string>();
        ball.Touches.Tell(ball, other => hit.Add(other.Object.Name));
        test.Pass(.1);
        ball.Object.Position = new(500, 3);
        test.Pass(.1);
        Assert.Equal(["wall"], hit);
    }
}
