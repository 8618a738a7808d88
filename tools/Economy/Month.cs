using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Economy;

/// <summary>How somebody plays.</summary>
/// <param name="Levels">Each day; so are races and daily mazes.</param>
/// <param name="Stuck">The share of levels in which they would like a hint.</param>
sealed record Habits(string Name, int Levels, int Races, int DailyMazes, double Stuck);

/// <summary>A month in the life of a player who buys what they like as soon as there are coins for it.</summary>
sealed class Month(Habits habits, int videosADay)
{
    /// <summary>Coins on a bonus level, which comes after each tenth one: those in the maze and the gift at home.</summary>
    const int Bonus = 15;

    /// <summary>They keep so many coins for the day on which they need hints.</summary>
    const int Reserve = 250;

    readonly Random chance = new(1);
    readonly List<string> news = [];
    int level, videos, wins, gifts, helpless;

    static UserProfile Profile => UserProfile.Instance;
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    static UserDataManager Awards => UserDataManager.Instance;

    public static void Print(Habits habits, int videos, int days)
    {
        using var game = new HeadlessGame();
        var month = new Month(habits, videos);
        Console.WriteLine($"\n{habits.Name}: {habits.Levels} levels, {habits.Races} races and {videos} videos a day");
        Console.WriteLine("day levels  coins  hints hearts gifts looks stars  new today");
        int dull = 0;
        for (int day = 1; day <= days; day++)
        {
            game.Do(month.Day);
            game.Do(() => Console.WriteLine($"{day,3} {month.level,6} {Profile.GetTotalCoin(),6} {Profile.GetPowerCount(GameDataType.HintPower),6} "
                + $"{LifeController.Instance.livesCount,6} {month.gifts,5} {Looks,5} {Stars,5}  {month.News}"));
            if (month.news.Count == 0) dull++;
            game.Leave(TimeSpan.FromDays(1));
        }
        Console.WriteLine($"{dull} days without anything new; {month.helpless} times without a hint and without coins for one.");
    }

    string News => string.Join(", ", news.CountBy(what => what).Select(what => what.Value > 1 ? $"{what.Value} {what.Key}s" : what.Key));
    static IEnumerable<CustomiseItem> AllLooks => Enum.GetValues<LookKind>().SelectMany(kind => Profile.customiseData[kind]);
    static int Looks => AllLooks.Count(Profile.Owns);
    static int Stars => Awards.achDetails.Sum(award => award.star);

    void Day()
    {
        news.Clear();
        videos = videosADay;
        if (DailyRewardManager.Instance.DailyRewardCollected() is { } card && Watch()) (card * 2).Pay();
        var mazes = Remote.dailychallenge_rewardcoin.Split(',').Select(int.Parse).Take(habits.DailyMazes);
        foreach (int coins in mazes) Earn(coins);
        for (int i = 0; i < habits.Levels; i++) Play();
        for (int i = 0; i < habits.Races && LifeController.Instance.ReduceLife(1); i++) Race();
        foreach (var award in Awards.achDetails.Where(award => award.IsReady)) Collect(award);
        Dress();
        while (Watch()) Earn(Remote.shopscreen_video_coin_value);
    }

    static void Earn(int coins) => Profile.UpdateTotalCoin(coins, CoinType.freeCoins, false);

    /// <summary>Watches one of today's videos, if one is left.</summary>
    bool Watch() => videos > 0 && videos-- > 0;

    // ---------- levels and races ----------

    void Play()
    {
        if (chance.NextDouble() < habits.Stuck) TakeHint();
        level++;
        Earn(Remote.LevelComplete_Coins);
        if (level % 10 == 0) Earn(Bonus + Remote.bonus_Chest_Coin);
        Awards.UpdateAchievementsProgress(Award.Levels);
        Awards.UpdateAchievementsProgress(level <= Remote.OtherModesUnlockLevel ? Award.ClassicLevels : (Award)chance.Next(2, 6));
        GiftBarCalculator.Fill += GiftBarCalculator.GetCurrentGiftIncreaseValue(GiftBarCalculator.Fill);
        if (!GiftBarCalculator.IsFull) return;
        Open(GiftBarCalculator.Inside(GiftBarCalculator.Reached), "gift");
        Awards.UpdateAchievementsProgress(Award.BarGifts);
        GiftBarCalculator.Fill = 0;
    }

    void Open(List<GiftItem> things, string name)
    {
        bool more = Watch();
        foreach (var thing in things) (thing.Kind == GiftKind.Energy || !more ? thing : thing * 4).Pay();
        gifts++;
        news.Add(name);
    }

    void TakeHint()
    {
        if (Profile.GetPowerCount(GameDataType.HintPower) == 0)
        {
            var packs = HintPack.Read(Remote.HintPower_Coin_ShopValue);
            if (packs.Find(pack => pack.Coins == null) is { } free && Watch()) Profile.UpdatePowerCount(GameDataType.HintPower, free.Hints);
            else if (packs.Find(pack => pack.Coins <= Profile.GetTotalCoin()) is { Coins: { } price } pack)
            {
                Profile.UpdateTotalCoin(-price, CoinType.spentCoins, false);
                Profile.UpdatePowerCount(GameDataType.HintPower, pack.Hints);
            }
            else { helpless++; return; }
        }
        Profile.UpdatePowerCount(GameDataType.HintPower, -1);
    }

    void Race()
    {
        if (chance.NextDouble() < .5) return;
        LifeController.Instance.OnLifeRefilled(1);
        Awards.UpdateAchievementsProgress(Award.Races);
        if (++wins % Remote.multiplayer_GiftFill_Value != 0) return;
        Open(Gift.Read(Remote.multiplayer_GiftReward), "race gift");
        Awards.UpdateAchievementsProgress(Award.RaceGifts);
    }

    // ---------- stars and looks ----------

    void Collect(Achievements award)
    {
        int coins = Awards.UpdateAchievementsData(int.Parse(award.id));
        if (coins > 50 && Watch()) Earn(2 * coins);
        news.Add("star");
    }

    /// <summary>One look for a video, and whatever there are coins for, the cheapest first.</summary>
    void Dress()
    {
        var wishes = AllLooks.Where(item => !Profile.Owns(item)).ToList();
        if (wishes.Find(wish => wish.productType == ProductType.Video) is { } free && Watch()) Take(free);
        foreach (var item in wishes.Where(wish => wish.productType == ProductType.Coin).OrderBy(wish => wish.Coins))
        {
            if (Profile.GetTotalCoin() < item.Coins + Reserve) break;
            Profile.UpdateTotalCoin(-item.Coins, CoinType.spentCoins, false);
            Take(item);
        }
    }

    void Take(CustomiseItem item)
    {
        Profile.Wear(item.Kind, item.Id);
        Awards.UpdateAchievementsProgress(Award.Looks);
        news.Add($"{item.Kind} {item.Id + 1}");
    }
}
