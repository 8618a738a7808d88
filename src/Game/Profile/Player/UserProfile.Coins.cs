using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Profile;

public enum CoinType { freeCoins, spentCoins, purchasedCoins }

public enum GameDataType { Coin, HintPower }

/// <summary>Coins and hint powers. Whoever spends them looks first whether there are enough.</summary>
public sealed partial class UserProfile
{
    /// <summary>Coins or hint powers have changed to a new number.</summary>
    public Signal<(GameDataType Kind, int Value)> OnGameDataUpdatedEvent { get; } = new();

    public Signal<(string Location, int Value)> OnCoinsSpent { get; } = new();

    public int GetTotalCoin() => _UserProfileData._TotalCoins;

    /// <summary>Adds coins, or takes them if the number is negative.</summary>
    public void UpdateTotalCoin(int countsToUpdate, CoinType coinType, bool coinsFromAdmin)
    {
        _UserProfileData.setTotalCoinsInDatabase(countsToUpdate, coinType, coinsFromAdmin);
        setTotalCoinsFromDataBase();
    }

    /// <summary>Whether the player has that many coins. If not, it leads to more of them.</summary>
    public bool CheckCoins(int coins)
    {
        if (GetTotalCoin() >= coins) return true;
        StackManager.Instance.SpawnUIScreen("CoinShopPopup");
        return false;
    }

    /// <summary>Takes coins for something, or leads to more of them if they don't suffice.</summary>
    public bool Pay(int coins)
    {
        if (!CheckCoins(coins)) return false;
        UpdateTotalCoin(-coins, CoinType.spentCoins, false);
        return true;
    }

    /// <summary>Tells everybody how many coins the record holds.</summary>
    public void setTotalCoinsFromDataBase() => OnGameDataUpdatedEvent.Raise((GameDataType.Coin, GetTotalCoin()));

    /// <summary>Reports what coins were spent on; it takes none.</summary>
    public void OnSpentCoinUpdate(string location, int valueSpent) => OnCoinsSpent.Raise((location, valueSpent));

    public int GetPowerCount(GameDataType powerId) => powerId == GameDataType.HintPower ? _UserProfileData._HintPowerCount : 3;

    /// <summary>Adds hint powers, or takes them if the number is negative.</summary>
    public void UpdatePowerCount(GameDataType powerId, int updateCount) =>
        SetPowerCount(powerId, UserProfileData.Sum(GetPowerCount(powerId), updateCount));

    public void SetPowerCount(GameDataType powerId, int count)
    {
        if (powerId != GameDataType.HintPower) return;
        _UserProfileData.SetHintPowerCountInDatabase(count);
        OnGameDataUpdatedEvent.Raise((GameDataType.HintPower, count));
    }
}
