using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The voice of the interface: taps and effects by the names of their clips, and the music of what stands in front.</summary>
public sealed partial class UIAudioController : Singleton<UIAudioController>
{
    AudioManager Settings => AudioManager.Instance;
    Sound Sound => World.The<Sound>();

    protected override void OnCreated()
    {
        Settings.initAudioStatus();
        var preferences = World.The<Preferences>();
        preferences.SetInt("MainMenuBGSound", preferences.GetInt("MainMenuBGSound", 1) == 0 ? 1 : 0);       // takes turns from launch to launch
        Settings.OnSoundStatusChangedEvent.Tell(this, on => { if (!on) Sound.StopEffects(); });
        Settings.OnMusicStatusChangedEvent.Tell(this, on =>
        {
            if (!on) End();
            else if (wanted?.Clip == Menu.Clip) EnableBGSoundForUI();
            else if (wanted is { } piece) Play(piece);
        });
        World.Paused.Tell(this, away =>
        {
            if (away) Sound.Music.Pause();
            else Sound.Music.Resume();
        });
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, _ =>
        {
            Cancel(ReturnToMenu);
            Call(ReturnToMenu, .5);
        });
    }

    // ---------- effects ----------

    public void OnButtonTap(SceneObject button) => Tap("ButtonTapSound", button);
    public void PlayButtonCloseSound(SceneObject button) => Tap("Close_Button", button);
    public void OnSwitch(SceneObject button) => Tap("buttonSwapSound", button);

    /// <summary>Plays a clip once if the player wants sounds, both now and after the delay.</summary>
    public void OnPlayAudioOneShot(string clip, float delay = 0)
    {
        if (!Settings.SoundStatus) return;
        if (delay > 0) Run(PlayLater(clip, delay));
        else Sound.Play(clip);
    }

    IEnumerator<Wait> PlayLater(string clip, float delay)
    {
        yield return delay;
        OnPlayAudioOneShot(clip);
    }

    /// <summary>Plays a clip on a source of the caller's, if the player wants sounds.</summary>
    public void PlayMusicClip(SoundSource audio_source, string? clip)
    {
        if (Settings.SoundStatus && clip != null) audio_source.Play(clip);
    }

    /// <summary>Of music and effects alike, from 0 to 1.</summary>
    public void SetSoundVolume(float value) => Sound.Music.Volume = Sound.EffectsVolume = value;

    public void VibrateDevice()
    {
        if (Settings.VibrateStatus && VibrationController.Instance.isSupportVibation) VibrationController.Instance.Vibrate();
    }

    void Tap(string clip, SceneObject button)
    {
        OnPlayAudioOneShot(clip);
        World.The<IReports>().LogStep(Name(button));
    }

    /// <summary>Where the player tapped. Buttons that are called alike in many places are told apart by these.</summary>
    static string Name(SceneObject button)
    {
        string window = StackManager.Instance.PeekScreenName(), place = button.Parent!.Name;
        return button.Name switch
        {
            "btn-buy" => $"{window}_{place}",
            "1" or "2" or "3" or "4" or "5" or "7" or "8" or "11" => $"{window}_{place}-{button.Name}",
            var name => $"{window}_{name}",
        };
    }

    // ---------- music ----------

    /// <param name="Seconds">In which the music before it sinks, and it rises.</param>
    /// <param name="ForPlay">After a silence it lets the board be heard first, and it goes on where it was left.</param>
    readonly record struct Piece(string Clip, bool Loop = true, double Seconds = 1, bool ForPlay = false);

    static readonly Piece Menu = new("MainMenuBG");

    Piece? wanted;      // by what is in front; also while the player wants no music

    public void EnableBGSoundForMainMenu() => Play(Menu);

    /// <summary>0 and 1 for odd and even levels, 2 for a race, 3 for a bonus level.</summary>
    public void EnableBGSoundForGamePlay(int value) => Play(new($"GameplayBGMusic{value}", ForPlay: true));

    public void EnableBGSoundForLevelComplete() => Play(new("LevelCompleteBG", Loop: false));
    public void EnableBGSoundForRescue() => Play(new("RescueSound", Loop: false));

    /// <summary>The menu's music again, rising slowly.</summary>
    public void EnableBGSoundForUI() => Play(Menu with { Seconds = 1.5 });

    /// <summary>Silence, at once or by and by.</summary>
    public void DisableBGSoundForUI(bool dOFade)
    {
        wanted = null;
        End(dOFade);
    }

    void Play(Piece piece)
    {
        wanted = piece;
        Cancel(Begin);
        if (piece.ForPlay && !Sound.Music.IsPlaying) Call(Begin, 1);
        else Begin();
    }

    void Begin()
    {
        if (Settings.MusicStatus && wanted is { } piece) Sound.Music.ChangeTo(piece.Clip, piece.Loop, piece.Seconds, goOn: piece.ForPlay);
    }

    void End(bool slowly = false)
    {
        Cancel(Begin);
        if (slowly) Sound.Music.Stop(2.5);
        else Sound.Music.Stop();
    }

    /// <summary>Whoever comes to the menu, the map or the week, from wherever, finds its music.</summary>
    void ReturnToMenu()
    {
        bool atHome = StackManager.Instance.PeekScreenName() is "MainMenu" or "EpisodeScreen" or "WeeklyScreen";
        if (atHome && wanted?.Clip != Menu.Clip) EnableBGSoundForMainMenu();
    }
}
