using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>A short rest. Hazards and clocks stand still behind it, as behind every window; only a race goes on.</summary>
public sealed class PausePopup : Popup
{
    Control sleeper = null!;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var audio = AudioManager.Instance;
        var vibration = Switch("vibration", "txtVibration", "vibration", () => audio.VibrateStatus, audio.ToggleVibrateStatus);
        vibration.Visible = VibrationController.Instance.isSupportVibation;
        var play = Primary("play", "txtGoOn", "play", Close);
        var looks = Second("looks", "txtLooks", "brush", GamePlayUI.OnSpotShopButton);
        looks.Visible = PlayKind.Current.Helps;
        var home = PlayKind.Current.HomeSign;
        Control[] ways = [play, looks, Second("levels", home.Text, home.Icon, Leave)];
        foreach (var way in ways) way.Closes = true;
        var tests = Second("tests", Words.Plain("Test buttons"), null, () => StackManager.Instance.SpawnUIScreen("TestButtons"));
        tests.Visible = StackManager.Instance.Knows("TestButtons");
        var (kind, theme) = (Gameplay.Instance!.Board.Kind, Gameplay.Instance.Board.Theme);
        sleeper = Add("sleeper", new Picture((c, r) => Shapes.Draw(c, kind, r.MidX, r.MidY, 46, theme, -6, Feeling.Happy)));
        return new()
        {
            Mood = Moods.Calm,
            Split = .5f,
            LyingWidth = 940,
            First =
            [
                .. PlayKind.Current.Pauses ? [Title("txtPause")] : Say("txtRaceGoesOn"),
                Switch("sound", "txtSounds", "sound", () => audio.SoundStatus, audio.ToggleSoundStatus, above: 22),
                Switch("music", "txtMusic", "music", () => audio.MusicStatus, audio.ToggleMusicStatus),
                vibration,
            ],
            Second = [.. ways, tests],
        };
    }

    protected override void Arrange()
    {
        base.Arrange();
        sleeper.Put(SKRect.Create(32, -82, 120, 120));
    }

    /// <summary>Closes the play screen, too.</summary>
    void Leave()
    {
        PlayKind.Current.GiveUp();
        Gameplay.Instance!.isHomeButtonPressed = true;
        Close();
        CloseBelow();
    }
}
