using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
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
        sleeper = Add("sleeper", new Picture(PaintSleeper));
        foreach (var change in (Signal<int>[])[CustomizeShopPopup.OnShapeChanged, CustomizeShopPopup.OnThemeChanged])
            change.Tell(this, _ => sleeper.Refresh());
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

    static void PaintSleeper(SKCanvas canvas, SKRect r)
    {
        var player = UserProfile.Instance;
        Shapes.Draw(canvas, (Shapes.Kind)player.playerShapeId, r.MidX, r.MidY, 46, Themes.All[player.playerThemeId], -6, Feeling.Happy);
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
