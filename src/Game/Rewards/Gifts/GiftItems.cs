using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>What the things in gifts look like, and how they come to the player.</summary>
public static class GiftItems
{
    public static Art Picture(this GiftItem item) => item.Kind switch
    {
        GiftKind.HintPower => Treasures.Lamp,
        GiftKind.Energy => Treasures.Heart,
        _ => Treasures.Coin,
    };

    /// <summary>Gives it to the player. Of hearts only as many as there is room for.</summary>
    public static void Pay(this GiftItem item)
    {
        switch (item.Kind)
        {
            case GiftKind.HintPower: UserProfile.Instance.UpdatePowerCount(GameDataType.HintPower, item.Amount); break;
            case GiftKind.Energy: LifeController.Instance.OnLifeRefilled(item.Amount); break;
            default: UserProfile.Instance.UpdateTotalCoin(item.Amount, CoinType.freeCoins, false); break;
        }
    }
}
