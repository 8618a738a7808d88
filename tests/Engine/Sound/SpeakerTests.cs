using SDL;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

[Collection("SDL")]     // which is set up by one thread at a time
public sealed class SpeakerTests
{
    /// <summary>The dummy device takes its time as a real one does, but nobody hears it.</summary>
    [Theory]
    [InlineData("no such driver", false)]
    [InlineData("dummy", true)]
    public void A_sound_ends_when_a_device_has_played_it_and_without_one_nothing_breaks(string driver, bool isHeard)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, driver);
        var sound = new Sound(TimeProvider.System, new Random(1), line => Assert.Fail(line));
        using var speaker = new Speaker(sound);
        sound.Play("ButtonTapSound");
        if (isHeard) Assert.True(SpinWait.SpinUntil(() => sound.IsQuiet, TimeSpan.FromMinutes(2)), "The device never asked for it.");
    }
}
