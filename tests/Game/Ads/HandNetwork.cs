using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Profile;

namespace Windlings.Tests.Game.Ads;

/// <summary>A network that does nothing by itself: the test says what becomes of each advertisement.</summary>
sealed class HandNetwork : IAdNetwork
{
    readonly List<Ad> ads = [];

    public int Starts { get; private set; }

    /// <summary>All kinds are switched on.</summary>
    public Outside Outside => new Outside().With<IAdNetwork>(this).With(new AdSwitches());

    public Ad[] this[AdKind kind] => [.. ads.Where(ad => ad.Request.Kind == kind)];

    public void Initialize(Action done)
    {
        Starts++;
        var own = new Thread(() => done());
        own.Start();
        own.Join();
    }

    public IAd Load(AdRequest request, AdListener listener)
    {
        ads.Add(new(request, listener, World.Current));
        return ads[^1];
    }

    public sealed class Ad(AdRequest request, AdListener listener, World world) : IAd
    {
        public AdRequest Request => request;
        public bool IsLoaded { get; private set; }
        public bool IsShown { get; private set; }
        public bool IsDestroyed { get; private set; }
        public string? ResponseId => null;

        public void Show() => (IsShown, IsLoaded) = (true, request.Kind == AdKind.Banner);
        public void Hide() => IsShown = false;
        public void Destroy() => (IsDestroyed, IsLoaded, IsShown) = (true, false, false);

        public void Tell(AdEvent what)
        {
            Assert.False(IsDestroyed);
            IsLoaded |= what == AdEvent.Loaded;
            world.Do(() => listener(this, what, "as the test says"));
        }
    }
}
