using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;
using static Windlings.Trial.Facts;

namespace Windlings.Trial;

/// <summary>
/// The real game in its window, with a new data folder. A twin without a window takes the same steps: it knows where everything
/// stands and how the window should look.
/// </summary>
sealed class RealGame : IDisposable
{
    readonly SKRectI place;
    readonly Screen screen;
    readonly Process process;
    readonly Task<string> log;

    /// <param name="options">For the real game's command line.</param>
    /// <param name="outside">The same for its twin.</param>
    /// <param name="place">Where its window stands, if it doesn't fill the display.</param>
    /// <param name="before">What the player has done in an earlier game; without it they are new.</param>
    public RealGame(
        string program, Screen screen, string[]? options = null, Outside? outside = null,
        SKRectI? place = null, Action<HeadlessGame>? before = null)
    {
        (this.screen, this.place) = (screen, place ?? new(0, 0, 1280, 800));
        Twin = new(Size.Width, Size.Height, loading: true, outside: outside, agreed: before != null);
        Twin.Online = options?.Contains("--server") == true || NetworkInterface.GetIsNetworkAvailable();
        if (before != null) Prepare(before);
        string[] size = before == null ? ["--size", $"{Size.Width}x{Size.Height}"] : [];
        process = Process.Start(new ProcessStartInfo(program, [.. size, "--data", Folder, .. options ?? []])
        {
            RedirectStandardError = true,
            Environment =
            {
                ["SDL_AUDIO_DRIVER"] = "dummy",     // a machine without loudspeakers has libraries that complain
                ["LANG"] = "C.UTF-8",
                ["LANGUAGE"] = "en",
            },
        })!;
        log = process.StandardError.ReadToEndAsync();
        Wait(2.5);      // the loading scene
    }

    public HeadlessGame Twin { get; }
    public string Folder { get; } = Directory.CreateTempSubdirectory("windlings").FullName;

    SKSizeI Size => place.Size;

    void Prepare(Action<HeadlessGame> before)
    {
        before(Twin);
        using var earlier = new HeadlessGame(folder: Folder);
        before(earlier);
        var preferences = earlier.World.The<Preferences>();
        preferences.SetString("window", new WindowPlace(Size.Width, Size.Height, place.Left, place.Top).ToString());
        preferences.DeleteKey("currentSessionCount");       // a second session would begin with the card of the day
    }

    // ---------- time ----------

    public void Wait(double seconds)
    {
        Live(seconds, this);
        Twin.Pass(seconds);
    }

    /// <summary>
    /// Until the real games have lived so long at least. On a busy machine that takes longer, for a late frame moves a game on by
    /// a twentieth of a second only. A game answers at most twice in a frame, so no answer counts for more than half of that.
    /// </summary>
    public static void Live(double seconds, params RealGame[] games)
    {
        for (var since = Stopwatch.StartNew(); seconds > 0; since.Restart())
        {
            Thread.Sleep(5);
            foreach (var game in games) Await(game.Answers, "The game's window answers no more.");
            seconds -= Math.Min(since.Elapsed.TotalSeconds, .025);
        }
    }

    bool Answers()
    {
        Expect(!process.HasExited, "The game has ended by itself.");
        return screen.Answers(new(place.MidX, place.MidY));
    }

    // ---------- mouse and keyboard ----------

    /// <summary>Clicks on yellow buttons until a window is in front.</summary>
    public void GoOnTo(string window)
    {
        for (int clicks = 0; Twin.Front != window; clicks++)
        {
            Expect(clicks < 10, $"No way leads from {Twin.Front} to {window}.");
            Click(YellowButton());
            Wait(2);
        }
    }

    SKPoint YellowButton() => Twin.Ask(() =>
    {
        var button = StackManager.Instance.PeekScreen()!.Below.FirstOrDefault(o => o.IsShown && o.Get<Control>() is { IsPrimary: true });
        Expect(button != null, $"{Twin.Front} has no yellow button.");
        return Twin.PixelOf(button!.ToCanvas(button.Size / 2));
    });

    /// <summary>The next swipe of the way home.</summary>
    public void SwipeOn()
    {
        var play = Twin.Ask(() => Gameplay.Instance!);
        var side = Solver.Search(play.Board.Board, play.Player.Token.Cell)[0].Steps[0].Side;
        ExpectSame();
        SwipeAlone(Twin.WayTowards(side));
        Twin.Swipe(side);
        Wait(2);
    }

    /// <summary>Clicks on a control of the front window.</summary>
    public void Click(string control)
    {
        Click(Twin.Ask(() =>
        {
            var named = StackManager.Instance.PeekScreen()!.Get<Window>()!.Find(control)?.Object;
            Expect(named != null, $"{Twin.Front} has no {control}.");
            return Twin.PixelOf(named!.ToCanvas(named.Size / 2));
        }));
        Wait(1.5);
    }

    /// <summary>A swipe that the twin doesn't make.</summary>
    public void SwipeAlone(Vector2 way)
    {
        screen.Move(new(place.MidX, place.MidY));
        screen.Press();
        Live(.05, this);
        screen.Move(new(place.MidX + way.X, place.MidY + way.Y));
        Live(.05, this);
        screen.Release();
    }

    /// <summary>Down and up at once: on a busy machine anything else could become a long press.</summary>
    public void Click(SKPoint at)
    {
        ExpectSame();
        screen.Move(at + place.Location);
        screen.Press();
        screen.Release();
        Twin.World.Input.Press(0, at);
        Twin.World.Input.Release(0, at);
        Wait(.2);
    }

    /// <summary>Types a text and presses Enter. The twin may be given another.</summary>
    public void Type(string text, string? twins = null)
    {
        screen.Type(text + '\n');
        Twin.World.Input.Type(twins ?? text);
        Twin.Press(Key.Enter);
        Wait(.2);
    }

    // ---------- what must be so ----------

    /// <summary>The window comes to look as it should, but for what breathes in its own time.</summary>
    public void ExpectSame()
    {
        const double Most = .04;
        using var image = Twin.Picture();
        using var expected = SKBitmap.FromImage(image);
        var pixels = expected.Pixels;
        Expect(!IsEmpty(pixels), $"{Twin.Front} is an empty picture.");
        if (Comes(IsSame)) return;

        SKImage.FromBitmap(screen.Look(place)).Save("out/trial-window.png");
        image.Save("out/trial-expected.png");
        Expect(false, "The window doesn't show what it should: compare out/trial-window.png with out/trial-expected.png.");

        bool IsSame()
        {
            using var window = screen.Look(place);
            var seen = window.Pixels;
            return !IsEmpty(seen) && seen.Zip(pixels).Count(pair => Differ(pair.First, pair.Second)) < Most * pixels.Length;
        }
    }

    /// <summary>The edges of a single word have more colours.</summary>
    static bool IsEmpty(SKColor[] pixels) => !pixels.Distinct().Skip(50).Any();

    static bool Differ(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 60;

    /// <summary>The last step of every trial.</summary>
    public void End()
    {
        ExpectSame();
        Quit();
    }

    public void Quit()
    {
        Process.Start("sh", ["-c", $"kill -TERM {process.Id}"]).WaitForExit();
        Expect(process.WaitForExit(Patience) && process.ExitCode == 0, "The game doesn't end well when it is asked to.");
        Expect(log.Result == "", "The log is not empty.");
    }

    /// <summary>Whatever the log holds is shown.</summary>
    public void Dispose()
    {
        if (!process.HasExited) process.Kill();
        Console.Write(log.Result);
        process.Dispose();
        Twin.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
