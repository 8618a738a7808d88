using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game.Ads;

/// <summary>Videos that come late or not at all, fail to show, and tell of their reward twice, or after their closing.</summary>
sealed class FickleNetwork(Random chance) : Behaviour, IAdNetwork
{
    public const string Excuse = "it is fickle";

    bool isPlaying;
    double endedAt;

    /// <summary>How the videos that were asked for have ended.</summary>
    public (int Seen, int Failed) Results { get; private set; }

    /// <summary>All results are due by now.</summary>
    public bool IsQuiet => !isPlaying && World.Time.Now > endedAt + .5;

    public void Initialize(Action done) => Call(done, chance.NextDouble());

    public IAd Load(AdRequest request, AdListener listener)
    {
        var video = new Video(shown => Play(shown, what => listener(shown, what, Excuse)));
        Call(() =>
        {
            video.IsLoaded = chance.Next(4) > 0;
            listener(video, video.IsLoaded ? AdEvent.Loaded : AdEvent.FailedToLoad, Excuse);
        }, chance.NextDouble() * 3);
        return video;
    }

    void Play(Video video, Action<AdEvent> tell)
    {
        Assert.True(video.IsLoaded && !isPlaying);
        (video.IsLoaded, isPlaying) = (false, true);
        if (chance.Next(8) == 0)
        {
            End(seen: false);
            tell(AdEvent.FailedToShow);
            return;
        }
        bool seen = false;
        StackManager.Instance.Open<SimulatedAd>("SimulatedAd")!.Tell = what =>
        {
            seen |= what == AdEvent.EarnedReward;
            if (what != AdEvent.Closed) return;
            End(seen);
            bool early = seen && chance.Next(2) == 0;
            if (early) tell(AdEvent.EarnedReward);
            if (seen && (!early || chance.Next(2) == 0)) Call(() => tell(AdEvent.EarnedReward), .2);
            tell(AdEvent.Closed);
            if (chance.Next(4) == 0) Call(() => tell(AdEvent.Closed), chance.NextDouble());
        };
    }

    void End(bool seen)
    {
        (isPlaying, endedAt) = (false, World.Time.Now);
        Results = seen ? (Results.Seen + 1, Results.Failed) : (Results.Seen, Results.Failed + 1);
    }

    sealed class Video(Action<Video> play) : IAd
    {
        public bool IsLoaded { get; set; }
        public string? ResponseId => null;

        public void Show() => play(this);
        public void Hide() { }
        public void Destroy() { }
    }
}
