using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Whether the player wants sounds, music and vibration. Each is stored and told at once.</summary>
public sealed class AudioManager : Singleton<AudioManager>
{
    readonly Choice sound = new("isSoundEnabled"), music = new("isMusicEnabled"), vibration = new("isVibrateEnabled");

    public bool SoundStatus => sound.On;
    public bool MusicStatus => music.On;
    public bool VibrateStatus => vibration.On;

    public Signal<bool> OnSoundStatusChangedEvent => sound.Changed;
    public Signal<bool> OnMusicStatusChangedEvent => music.Changed;
    public Signal<bool> OnVibrateStatusChangedEvent => vibration.Changed;

    /// <summary>Stores all three as they count, and tells them.</summary>
    public void initAudioStatus()
    {
        foreach (var choice in (Choice[])[sound, music, vibration]) choice.Set(choice.On);
    }

    public void SetSoundStatus(bool Status) => sound.Set(Status);
    public void SetMusicStatus(bool Status) => music.Set(Status);
    public void SetVibrateStatus(bool Status) => vibration.Set(Status);

    public void ToggleSoundStatus() => sound.Set(!sound.On);
    public void ToggleMusicStatus() => music.Set(!music.On);
    public void ToggleVibrateStatus() => vibration.Set(!vibration.On);

    sealed class Choice(string key)
    {
        readonly Preferences preferences = World.Current.The<Preferences>();

        public bool On => preferences.GetInt(key, 1) == 1;
        public Signal<bool> Changed { get; } = new();

        public void Set(bool on)
        {
            preferences.SetInt(key, on ? 1 : 0);
            Changed.Raise(on);
        }
    }
}
