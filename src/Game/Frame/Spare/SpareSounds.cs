using Windlings.Engine;

namespace Windlings.Game.Frame;

public sealed partial class UIAudioController
{
    /// <summary>A tap that leaves no step in the reports. Buttons of all types sound alike.</summary>
    public void OnButtonTap(SceneObject clickedbutton, ButtonTypes buttonType, bool PlayTapSound, string? buttonSwapSound = null)
    {
        if (PlayTapSound) OnPlayAudioOneShot(buttonSwapSound ?? "ButtonTapSound");
        clickedbutton.Get<Control>()?.PlayButtonClickAnimation();
    }

    /// <summary>Any music, rising very slowly, unless some is playing.</summary>
    /// <param name="playShot">It plays once, and only if the player wants sounds too, or has asked for it.</param>
    public void EnableBGSoundForUI(string _clip, bool playShot, bool fromplayer)
    {
        if (!Settings.MusicStatus || Sound.Music.IsPlaying) return;
        if (!playShot || fromplayer || Settings.SoundStatus) Play(new(_clip, Loop: !playShot, Seconds: 2.5));
    }

    /// <summary>The file that is heard for a clip: its replacement, or else the packaged one.</summary>
    public byte[] IsReplacedAudioAvailable(string clip) =>
        Sound.Replaced.GetValueOrDefault(clip) ?? Package.Bytes(Package.Has($"music/{clip}") ? $"music/{clip}" : $"sounds/{clip}");
}

public enum ButtonTypes
{
    blue_button_type_1, blue_button_type_fconnect, Green_button_type_1, green_button_type_2, next_map_button, purple_button, close_button,
    Circlebutton_blue, Circlebutton_green, Circlebutton_orange, Pink_button_type_1, orange_button, None,
}
