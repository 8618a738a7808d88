using System.Diagnostics;
using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>
/// A whole game without a window, for tests and tools. Its time passes only when told to, its chance is seeded, and one
/// plays it as a player does: press, swipe, wait, look.
/// </summary>
public class HeadlessGame : IDisposable
{
    const double Frame = 1 / 60.0;

    /// <summary>Only a test that fails waits so long.</summary>
    static readonly TimeSpan RealPatience = TimeSpan.FromMinutes(2);

    readonly HandClock clock = new();
    readonly Painter painter;
    readonly string? passing;       // a folder for this game alone
    SKSurface screen;

    /// <param name="folder">Where the player's files are; without one the game begins and ends with none.</param>
    /// <param name="loading">It begins with the loading scene instead of the menu.</param>
    /// <param name="outside">What it is handed in the place of what a player gets.</param>
    /// <param name="agreed">The player has given consent before.</param>
    /// <param name="later">How long after the others its clock begins.</param>
    public HeadlessGame(int width = 720, int height = 1280, int seed = 1, string? folder = null, bool loading = false,
        Outside? outside = null, bool agreed = true, TimeSpan later = default)
    {
        clock.Passed = later;
        World = new World(new Device
        {
            Time = clock,
            Uptime = () => new("this boot", clock.Passed),
            Chance = new Random(seed),
            Log = Log.Add,
            IsOnline = () => Online,
        });
        painter = new Painter(World);
        screen = Surface(width, height);
        World.Do(() => painter.Fit(Size));
        if (folder == null) folder = passing = Directory.CreateTempSubdirectory("windlings").FullName;
        SavedGame.Open(World, folder);
        World.Offer(new Sound(clock, new Random(seed), Log.Add));
        if (agreed) Array.ForEach(["GDPRPopupNewFlow", "GDPRPopup"], key => World.The<Preferences>().SetInt(key, 1));
        Windling.Begin(World, outside ?? new());
        World.Do(() => SlowPictures.Instance.AtOnce = true);
        if (!loading) World.Do(() => World.Change(Windling.MainScene));
        Pass(.4);
        if (agreed && !loading) Do(() => AdsManager.Instance.InitializeAds());      // so that the menu begins with a video loaded
        Pass(.1);
    }

    public World World { get; }
    public List<string> Log { get; } = [];
    public bool Online { get; set; } = true;

    /// <summary>
    /// The clock stands still while an errand is under way, so that its answer comes in the next frame on any machine.
    /// A test of what is slow or silent turns this off; time-outs then come by the clock that it turns.
    /// </summary>
    public bool WaitsForErrands { get; set; } = true;

    public SKSizeI Size => screen.Canvas.DeviceClipBounds.Size;

    static SKSurface Surface(int width, int height) => SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));

    /// <summary>The player has had all lessons and the gift for a first review, so that levels begin without one.</summary>
    public void KnowLessons()
    {
        var known = World.The<Preferences>();
        foreach (var lesson in (string[])["HintPower", "BonusMode", "Teleporter", "Slippery", "Trap", "Enemy", "ComboPower"])
            known.SetInt(lesson + "HelpDone", 1);
        foreach (var lesson in (string[])["SquareMaze", "HexaMaze"]) known.SetInt(lesson + "HelpDone", 3);
        known.SetString("collectedgift", "9,12,14,");
    }

    public void SpendHearts(int count)
    {
        for (int i = 0; i < count; i++) Do(() => LifeController.Instance.ReduceLife(1));
    }

    // ---------- what a player does ----------

    /// <summary>Taps a control of the front window, as "PausePopup/play"; false when it can't be tapped now.</summary>
    public bool Press(string control)
    {
        bool justOpened = Ask(() => StackManager.Instance.PeekScreen()?.Get<Window>() is { IsBuilt: false });
        if (justOpened) World.Step(0);
        return Tap(control);
    }

    bool Tap(string control) => Ask(() =>
    {
        var names = control.Split('/');
        if (names[0] != StackManager.Instance.PeekScreenName())
            throw new InvalidOperationException($"{control} isn't in front, but {StackManager.Instance.PeekScreenName()}.");
        var found = StackManager.Instance.PeekScreen()!.Get<Window>()!.Find(names[1]) ?? throw new InvalidOperationException($"There is no {control}.");
        return found.Tap();
    });

    public void Press(Key key)
    {
        World.Input.Press(new KeyPress(key, true));
        World.Input.Press(new KeyPress(key, false));
    }

    /// <summary>Drags from one place of the window to another, in pixels.</summary>
    public void Swipe(float x, float y, float toX, float toY)
    {
        World.Input.Press(1, new(x, y));
        for (int i = 1; i <= 4; i++)
        {
            Pass(Frame);
            World.Input.Move(1, new(x + (toX - x) * i / 4, y + (toY - y) * i / 4));
        }
        World.Input.Release(1, new(toX, toY));
    }

    /// <summary>Drags across the board as one does who wants to leave the token's cell on this side.</summary>
    public void Swipe(Direction side)
    {
        float x = Size.Width / 2f, y = Size.Height / 2f;
        var way = WayTowards(side);
        Swipe(x, y, x + way.X, y + way.Y);
    }

    /// <summary>A drag, in pixels, that surely leads out of the token's cell on this side.</summary>
    public Vector2 WayTowards(Direction side)
    {
        var play = Ask(() => Gameplay.Instance!);
        Vector2 Way(int degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));
        bool Means(int degrees) => Rules.Swipe.Towards(play.Board.Board, play.Player.Token.Cell, Way(degrees), play.Board.Lying) == side;
        for (int degrees = 0; degrees < 360; degrees += 5)
            if (Means(degrees - 5) && Means(degrees) && Means(degrees + 5)) return Way(degrees) * 80;
        throw new InvalidOperationException($"No swipe leads {side}.");
    }

    /// <summary>Gives the window another size, as a player who drags its corner or turns the screen.</summary>
    public void Resize(int width, int height)
    {
        screen.Dispose();
        screen = Surface(width, height);
        World.Do(() => painter.Fit(Size));
    }

    /// <param name="frame">How long a frame takes. Long ones are quick to play and find what depends on short ones.</param>
    public void Pass(double seconds, double frame = Frame)
    {
        for (int frames = (int)Math.Round(seconds / frame); frames > 0; frames--)
        {
            if (WaitsForErrands && !World.Errands.Await(RealPatience)) throw new TimeoutException($"An errand doesn't come back, with {Front} in front.");
            clock.Passed += TimeSpan.FromSeconds(frame);
            World.Step(frame);
        }
    }

    /// <summary>Lets time pass until something is so. Whoever waits for what never comes is told.</summary>
    public void Await(Func<bool> what, double frame = Frame)
    {
        for (double waited = 0; !Ask(what); waited += frame)
        {
            if (waited > 60) throw new TimeoutException($"A minute has passed for nothing, with {Front} in front.");
            Pass(frame, frame);
        }
    }

    /// <summary>Hears what real peers say, with the clock standing still, until something is so. Other games may listen too meanwhile.</summary>
    public void AwaitPeer(Func<bool> what, params HeadlessGame[] others)
    {
        for (long began = Stopwatch.GetTimestamp(); !Ask(what); Thread.Sleep(1))
        {
            if (Stopwatch.GetElapsedTime(began) > RealPatience) throw new TimeoutException($"No peer has said it, with {Front} in front.");
            foreach (var game in others.Append(this)) game.World.Step(0);
        }
    }

    /// <summary>Sets the system's clock ahead or back, as a player can. No time passes by that.</summary>
    public void SetClock(TimeSpan by) => clock.Wrong += by;

    /// <summary>Minimises the window for a while, in which the game stands still.</summary>
    public void Leave(TimeSpan time)
    {
        Do(() => World.Paused.Raise(true));
        clock.Passed += time;
        Do(() => World.Paused.Raise(false));
        Pass(.2);
    }

    /// <summary>Opens the play screen on a level, of the current mode unless another is named.</summary>
    /// <param name="seconds">So many pass; usually enough for the windling to be there.</param>
    public Gameplay Play(int level, LevelType type = LevelType.Regular, GameModes? mode = null, double seconds = 4)
    {
        Do(() =>
        {
            var player = UserProfile.Instance;
            player.gameMode = mode ?? player.gameMode;
            player.SetCurrentLevel(level, type);
            StackManager.Instance.ChangeTo("Gameplay");
        });
        Pass(seconds);
        return Ask(() => Gameplay.Instance!);
    }

    // ---------- what one sees ----------

    /// <summary>Where a point of the canvas lies in the window.</summary>
    public SKPoint PixelOf(Vector2 at) => new(at.X * World.View.Scale, Size.Height - at.Y * World.View.Scale);

    /// <summary>The name of the window in front.</summary>
    public string Front => Ask(() => StackManager.Instance.PeekScreenName());

    public void Do(Action work) => World.Do(work);

    public T Ask<T>(Func<T> question)
    {
        T answer = default!;
        World.Do(() => answer = question());
        return answer;
    }

    public T Open<T>(string window) where T : Window =>
        Ask(() => StackManager.Instance.Open<T>(window)) ?? throw new InvalidOperationException($"No {window}.");

    /// <summary>Paints what is new, as a window does in each frame.</summary>
    public void Paint() => painter.Paint(screen, Size);

    public SKImage Picture()
    {
        Paint();
        return screen.Snapshot();
    }

    public virtual void Dispose()
    {
        World.Dispose();
        World.The<DataFolder>().Dispose();
        if (passing != null) Directory.Delete(passing, recursive: true);
        painter.Dispose();
        screen.Dispose();
        GC.SuppressFinalize(this);
    }

    sealed class HandClock : TimeProvider
    {
        public TimeSpan Passed, Wrong;
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;
        public override long GetTimestamp() => Passed.Ticks;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2030, 1, 1, 9, 0, 0, TimeSpan.Zero) + Passed + Wrong;
    }
}
