using SDL;
using Windlings.Engine;
using static SDL.SDL3;

namespace Windlings.Tests.Engine;

[Collection("SDL")]
public sealed unsafe class WindowTests
{
    /// <summary>Does one thing after the other in a real window on a display that nobody sees.</summary>
    sealed class Visitor(List<string> diary) : Behaviour, ITouched
    {
        public void Pressed(Touch touch) => diary.Add($"touch {World.Input.Touches.Count} at {100 * touch.At.X / World.View.Units.X:0} %");

        protected override void OnStarted()
        {
            World.Paused.Tell(this, on => diary.Add(on ? "away" : "back"));
            World.Input.Keys.Tell(this, press => diary.Add($"{press.Key}"));
            Run(Visit());
        }

        IEnumerator<Wait> Visit()
        {
            yield return .01;       // the game is furnished before there is a window to take events
            Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7, .25f);
            Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 8, .75f);
            Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 7, .25f);
            Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_AC_BACK, down = true } });
            yield return .1;

            // Ten steps of a moving game are due, but the machine was busy.
            var motion = Object.MoveTo(new(1000, 0), 1);
            yield return .1;
            Thread.Sleep(400);
            double before = World.Time.Now, real = World.RealTime.Now;
            yield return .02;
            diary.Add(World.Time.Now - before < .1 && World.RealTime.Now - real > .3 ? "late" : "jumped");
            motion.Kill();

            World.Device.CopyPicture([1, 2], [3, 4, 5]);
            diary.Add($"copied {Copied("image/png"u8)} {Copied("image/bmp"u8)}");

            Resize(500, 700);
            yield return .05;
            yield return .05;       // in two frames, however late they come, with the window's events between them
            diary.Add($"{World.View.Pixels.Width} wide");

            Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
            Run(StayAway(), World.RealTime);
        }

        IEnumerator<Wait> StayAway()
        {
            yield return Until(() => diary.Contains("away"));
            double before = World.Time.Now;
            yield return .2;
            Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
            yield return Until(() => diary.Contains("back"));
            diary.Add(World.Time.Now - before < .01 ? "missed nothing" : "time went on");
            World.Device.Quit();
        }

        static string Copied(ReadOnlySpan<byte> kind)
        {
            nuint length;
            fixed (byte* name = kind)
            {
                nint data = SDL_GetClipboardData(name, &length);
                string bytes = string.Concat(new Span<byte>((void*)data, (int)length).ToArray());
                SDL_free(data);
                return bytes;
            }
        }

        static void Resize(int width, int height)
        {
            using var windows = SDL_GetWindows();
            SDL_SetWindowSize(windows![0], width, height);
        }

        static void Finger(SDL_EventType what, ulong id, float x) =>
            Push(new() { tfinger = new() { type = what, fingerID = (SDL_FingerID)id, x = x, y = .5f } });
        static void Push(SDL_Event e) => SDL_PushEvent(&e);
    }

    [Fact]
    public void A_window_hands_on_what_happens_and_minds_the_time()
    {
        SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "dummy"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        List<string> diary = [], log = [];
        var desktop = new Desktop { Log = log.Add };
        var world = new World(desktop);
        using var window = new GameWindow(world, desktop, "test", new(640, 480), () => world.Scene.Add("visitor").With(new Visitor(diary)));
        window.Run();
        Assert.Equal(["touch 1 at 25 %", "touch 2 at 75 %", "Back", "late", "copied 12 345", "500 wide", "away", "back", "missed nothing", "away"], diary);
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("1280x800", true)]
    [InlineData("1280x800 -1900 0 1", true)]
    [InlineData("1280x800 100 0 7", false)]
    [InlineData("3x800", false)]
    [InlineData("99999999999x800", false)]
    [InlineData("large", false)]
    public void Only_a_sensible_place_is_taken(string text, bool sensible) => Assert.Equal(sensible, WindowPlace.Read(text) != null);
}
