using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>What is heard when the search for a rival ends.</summary>
/// <param name="search">Plays while the search goes on.</param>
public sealed class animatorSounds(SoundSource search) : Behaviour
{
    public void onFind_opponent_Ding() => UIAudioController.Instance.OnPlayAudioOneShot("find_opponent_Ding");
    public void onStopThisAudioSource() => search.Stop();
}
