using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public sealed class SoundTests : IDisposable
{
    readonly TestGame game = new();
    static UIAudioController Audio => UIAudioController.Instance;

    public void Dispose() => game.Dispose();

    string? Playing => game.World.The<Sound>().Music is { IsPlaying: true } music ? music.Clip : null;

    /// <summary>Something in front of the menu, which by itself has no wish for music.</summary>
    void LeaveMenu(Action then)
    {
        game.Pass(1);
        Assert.Equal("MainMenuBG", Playing);
        game.Do(() => { StackManager.Instance.SpawnUIScreen("SelectLanguage"); then(); });
    }

    [Fact]
    public void The_menu_has_its_music_behind_the_first_question_too()
    {
        using var first = new TestGame(agreed: false);
        first.Pass(1);
        Assert.Equal(("GDPRPopup", "MainMenuBG"), (first.Front, first.World.The<Sound>().Music.Clip));
    }

    [Fact]
    public void Each_call_for_music_ends_what_the_one_before_had_begun()
    {
        LeaveMenu(() => Audio.DisableBGSoundForUI(dOFade: true));
        game.Pass(1);
        game.Do(() => Audio.EnableBGSoundForGamePlay(1));
        game.Pass(5);                                               // longer than the fading out
        Assert.Equal("GameplayBGMusic1", Playing);
        game.Do(() => { Audio.EnableBGSoundForRescue(); AudioManager.Instance.SetMusicStatus(false); });
        game.Pass(5);
        Assert.Null(Playing);
    }

    [Fact]
    public void Music_switched_on_again_is_that_of_the_screen_and_the_menu_finds_its_own()
    {
        LeaveMenu(() => { AudioManager.Instance.SetMusicStatus(false); Audio.EnableBGSoundForGamePlay(3); });
        game.Pass(2);
        Assert.Null(Playing);
        game.Do(() => AudioManager.Instance.ToggleMusicStatus());
        game.Pass(2);
        Assert.Equal("GameplayBGMusic3", Playing);
        game.Do(() => StackManager.Instance.OnBackButtonPressed(true));
        game.Pass(2);
        Assert.Equal("MainMenuBG", Playing);
    }

    [Theory]
    [InlineData(false, false, false, "MainMenuBG")]
    [InlineData(true, false, false, "RescueSound")]
    [InlineData(true, true, false, null)]
    [InlineData(true, true, true, "RescueSound")]
    public void A_callers_music_needs_silence_and_as_a_shot_the_players_wish(bool silent, bool shot, bool asked, string? heard)
    {
        LeaveMenu(() =>
        {
            AudioManager.Instance.ToggleSoundStatus();
            if (silent) Audio.DisableBGSoundForUI(dOFade: false);
            Audio.EnableBGSoundForUI("RescueSound", shot, asked);
        });
        Assert.Equal(heard, Playing);
    }

    [Theory]
    [InlineData("ButtonTapSound")]
    [InlineData("MainMenuBG")]
    public void A_clips_file_is_the_packaged_one_until_it_is_replaced(string clip) => game.Do(() =>
    {
        Assert.NotEmpty(Audio.IsReplacedAudioAvailable(clip));
        Assert.Same(game.World.The<Sound>().Replaced[clip] = [1], Audio.IsReplacedAudioAvailable(clip));
    });

    [Theory]
    [InlineData(-1, "100 200")]
    [InlineData(2, "100 200 200 200")]
    public void A_pattern_of_vibration_repeats_from_its_place_until_it_is_cancelled(int repeat, string pulses)
    {
        var vibrator = game.Ask(() => game.World.Scene.Add("vibrator").With(new Vibrator()));
        game.Do(() => vibrator.Vibrate([0, 100, 800, 200], repeat));
        game.Pass(3.5);
        game.Do(vibrator.vibrator_Cancel);
        game.Pass(3);
        Assert.Equal(pulses, string.Join(' ', vibrator.Pulses));
    }

    sealed class Vibrator : VibrationController
    {
        public List<long> Pulses { get; } = [];
        public override bool isSupportVibation => true;
        public override void Vibrate(long milliseconds = 250) => Pulses.Add(milliseconds);
    }

    [Fact]
    public void Settings_are_as_they_were_after_a_restart()
    {
        game.Do(() => { AudioManager.Instance.ToggleSoundStatus(); AudioManager.Instance.ToggleVibrateStatus(); });
        using var next = new World(new Device());
        next.Offer(new Preferences(game.World.The<DataFolder>()));
        next.Do(() => Assert.Equal((false, true, false),
            (AudioManager.Instance.SoundStatus, AudioManager.Instance.MusicStatus, AudioManager.Instance.VibrateStatus)));
    }
}
