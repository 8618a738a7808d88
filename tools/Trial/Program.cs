// Plays a few steps of the real game in its window, with the mouse. A twin of the game without a window takes the same steps: it knows
// where everything stands and how the window should look. Usage: Trial PROGRAM, on a display of 1280 x 800.
using System.Diagnostics;
using System.Numerics;
using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;
using Windlings.Trial;

var size = new SKSizeI(1280, 800);
var folder = Directory.CreateTempSubdirectory("windlings");
using var screen = new Screen();
using var twin = new HeadlessGame(size.Width, size.Height, loading: true);
using var game = Process.Start(new ProcessStartInfo(args[0], ["--size", $"{size.Width}x{size.Height}", "--data", folder.FullName])
{
    RedirectStandardError = true,
    Environment = { ["SDL_AUDIO_DRIVER"] = "dummy" },       // a machine without loudspeakers has libraries that complain
})!;
var log = game.StandardError.ReadToEndAsync();
try
{
    Wait(2.5);      // the loading scene
    for (int clicks = 0; twin.Front != "Gameplay"; clicks++)
    {
        Expect(clicks < 10, $"No way leads from {twin.Front} to a level.");
        Drag(YellowButton(), Vector2.Zero);
        Wait(2);
    }
    Wait(4);
    for (int moves = 0; moves < 2; moves++)
    {
        var play = twin.Ask(() => Gameplay.Instance!);
        Drag(new(size.Width / 2, size.Height / 2), twin.WayTowards(Solver.FindWay(play.Board.Board, play.Player.Token.Cell)[0].Steps[0].Side));
        Wait(2);
    }
    ExpectSame();

    Process.Start("sh", ["-c", $"kill -TERM {game.Id}"]).WaitForExit();
    Expect(game.WaitForExit(5000) && game.ExitCode == 0, "The game doesn't end well when it is asked to.");
    Expect(log.Result == "", "The log is not empty.");
    return 0;
}
catch (InvalidOperationException fault)
{
    if (!game.HasExited) game.Kill();
    Console.WriteLine($"{fault.Message}\n{log.Result}");
    return 1;
}
finally
{
    folder.Delete(true);
}

void Wait(double seconds)
{
    Thread.Sleep((int)(seconds * 1000));
    twin.Pass(seconds);
}

/// <summary>What leads on.</summary>
SKPoint YellowButton() => twin.Ask(() =>
{
    var button = StackManager.Instance.PeekScreen()!.Below.FirstOrDefault(o => o.IsShown && o.Get<Button>() is { IsPrimary: true });
    Expect(button != null, $"{twin.Front} has no yellow button.");
    var middle = button!.ToCanvas(button.Size / 2) * twin.World.View.Scale;
    return new SKPoint(middle.X, size.Height - middle.Y);
});

/// <summary>A click, where the way has no length.</summary>
void Drag(SKPoint from, Vector2 way)
{
    ExpectSame();
    screen.Move(from);
    screen.Press();
    twin.World.Input.Press(0, from);
    var to = new SKPoint(from.X + way.X, from.Y + way.Y);
    Wait(.05);
    screen.Move(to);
    twin.World.Input.Move(0, to);
    Wait(.05);
    screen.Release();
    twin.World.Input.Release(0, to);
}

/// <summary>The window comes to look as it should, but for what breathes in its own time.</summary>
void ExpectSame()
{
    const double Most = .04;
    using var image = twin.Picture();
    using var expected = SKBitmap.FromImage(image);
    for (int tries = 0; tries < 40; tries++)
    {
        using var seen = screen.Look(size);
        if (seen.Pixels.Zip(expected.Pixels).Count(p => Distance(p.First, p.Second) > 60) < Most * size.Width * size.Height) return;
        Thread.Sleep(250);
    }
    SKImage.FromBitmap(screen.Look(size)).Save("out/trial-window.png");
    image.Save("out/trial-expected.png");
    Expect(false, "The window doesn't show what it should: compare out/trial-window.png with out/trial-expected.png.");
}

static int Distance(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);

static void Expect(bool fact, string otherwise)
{
    if (!fact) throw new InvalidOperationException(otherwise);
}
