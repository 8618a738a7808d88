using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;

namespace Windlings.Game.Rewards;

/// <summary>
/// What a press on a look does, in each window that offers some: what the player owns is put on; the rest is bought for coins or for a video,
/// and put on, too.
/// </summary>
static class LookShop
{
    static UserProfile Player => UserProfile.Instance;

    /// <summary>Cards for all looks of a kind. The one that is worn stands first.</summary>
    /// <param name="tall">How high they are, for their width.</param>
    public static IEnumerable<LookCard> Cards(LookKind kind, Func<float> tall, bool named = true) =>
        Player.customiseData[kind].OrderBy(item => item.Id != Player.Worn(kind)).Select(item => new LookCard(kind, item, tall, named) { Tapped = () => Press(kind, item) });

    static void Press(LookKind kind, CustomiseItem item)
    {
        if (Player.Worn(kind) == item.Id) return;
        if (Player.Owns(kind, item)) Player.Wear(kind, item.Id);
        else if (item.productType == ProductType.Video) AdsManager.Instance.Ask(AdPlacement.CustomiseShopPopup, () => Take(kind, item));
        else if (Player.GetTotalCoin() < item.Coins) StackManager.Instance.SpawnUIScreen("CoinShopPopup");
        else
        {
            Unlock(kind, item, item.Coins);
            Player.OnSpentCoinUpdate(Name(kind), item.Coins);
        }
    }

    static void Take(LookKind kind, CustomiseItem item)
    {
        Unlock(kind, item, 0);
        Analytics.Instance.LogWatchVideoOtherLocationEvent(Name(kind));
    }

    static void Unlock(LookKind kind, CustomiseItem item, int price)
    {
        Player.World.The<DataFolder>().Together(() =>
        {
            Player.Wear(kind, item.Id);
            UserDataManager.Instance.UpdateAchievementsProgress(10);
            if (price > 0) Player.UpdateTotalCoin(-price, CoinType.spentCoins, false);
        });
        StackManager.Instance.Open<PurchaseSuccessfulPopup>("PurchaseSuccessfulPopup")!.SetMsg(kind, item.Id, forVideo: price == 0);
    }

    /// <summary>What reports call it.</summary>
    static string Name(LookKind kind) => $"customize_{kind}".ToLowerInvariant();
}
