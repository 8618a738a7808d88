using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>
/// No network of advertisers serves this game, so practice advertisements take their place, and say what they are. They show our
/// invented games in turn, are loaded by the next frame, never fail and lead nowhere.
/// </summary>
public sealed class PracticeNetwork : Behaviour, IAdNetwork
{
    int delivered;

    public void Initialize(Action done) => done();

    public IAd Load(AdRequest request, AdListener listener)
    {
        var ad = new Ad(this, request.Kind, delivered++, listener);
        HandIn(ad.Arrive);
        return ad;
    }

    sealed class Ad(PracticeNetwork network, AdKind kind, int number, AdListener listener) : IAd
    {
        SceneObject? banner;
        bool isDestroyed;

        public bool IsLoaded { get; private set; }
        public string ResponseId => $"practice-{number}";

        InventedGame Game => InventedGame.All[number % InventedGame.All.Length];

        public void Arrive()
        {
            IsLoaded = !isDestroyed;
            Tell(AdEvent.Loaded);
        }

        public void Show()
        {
            if (kind == AdKind.Banner)
            {
                banner ??= PracticeBanner.Make(network.Object, Game);
                return;
            }
            IsLoaded = false;
            var screen = StackManager.Instance.Open<PracticeScreen>(kind == AdKind.Rewarded ? "SimulatedAd" : "SimulatedInterstitial")!;
            (screen.Game, screen.Tell) = (Game, Tell);
            Tell(AdEvent.Opening);
        }

        public void Hide()
        {
            banner?.Destroy();
            banner = null;
        }

        public void Destroy()
        {
            (isDestroyed, IsLoaded) = (true, false);
            Hide();
        }

        void Tell(AdEvent what)
        {
            if (!isDestroyed) listener(this, what);
        }
    }
}
