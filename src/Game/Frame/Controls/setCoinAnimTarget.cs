using System.Numerics;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A flight of coins: one after the other they fly on arcs to a target, both given on the canvas. It goes with its last coin.</summary>
/// <param name="landed">Told of each coin that arrives, by its number.</param>
sealed class setCoinAnimTarget(Vector2 from, Vector2 target, Action<int> landed) : Behaviour
{
    public const int Coins = 8;
    const double Apart = .05, Flight = .52;
    const float Size = 44;

    protected override void OnCreated()
    {
        UIAudioController.Instance.OnPlayAudioOneShot("CoinCollectSound");
        Call(() => UIAudioController.Instance.OnPlayAudioOneShot("coinSound"), .5);
        for (int number = 0; number < Coins; number++) Send(number);
    }

    /// <summary>They swing out to the left and to the right in turn, each a little further.</summary>
    void Send(int number)
    {
        var coin = Object.Add("coin", new Picture((c, r) => Treasures.Coin(c, r.MidX, r.MidY, r.Width))).Object;
        coin.Place = Place.Middle(Size, Size);
        coin.Alpha = 0;
        var way = target - from;
        var aside = new Vector2(-way.Y, way.X) * (.08f + .02f * number) * (number % 2 == 0 ? 1 : -1);
        coin.Number(Flight, 0, 1, t => coin.OnCanvas = from + way * t + aside * 4 * t * (1 - t))
            .After(number * Apart).With(Ease.InQuad).WhenStarted(() => coin.Alpha = 1).Then(() =>
            {
                landed(number);
                (number == Coins - 1 ? Object : coin).Destroy();
            });
    }
}
