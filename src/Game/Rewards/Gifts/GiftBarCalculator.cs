using System.Collections.Immutable;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>How far the player is on the way to the next gift. Levels fill the bar, and its gift empties it.</summary>
public static class GiftBarCalculator
{
    const string Key = "BarFill_value";

    /// <summary>The gifts that stand on the way, by what reports call them.</summary>
    public static readonly ImmutableArray<string> Gifts = ["green", "blue", "red"];

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    /// <summary>From 0 to 1, or a step more. A stored value that is no such number counts as 0.</summary>
    public static float Fill
    {
        get => World.Current.The<Preferences>().GetFloat(Key) is > 0 and < float.PositiveInfinity and var fill ? fill : 0;
        set => World.Current.The<Preferences>().SetFloat(Key, value);
    }

    public static bool IsFull => Fill > .99f;

    /// <summary>Which gift the player has reached; -1 if none.</summary>
    public static int Reached => ReachedAt(Fill);
    public static int ReachedAt(float fill) =>
        fill switch { >= .99f => 2, >= UserProfile.GiftBarLevel_2 => 1, >= UserProfile.GiftBarLevel_1 => 0, _ => -1 };

    /// <summary>Which gift the player is heading for; after the last one the first again.</summary>
    public static int Next =>
        Fill switch { < UserProfile.GiftBarLevel_1 => 0, < UserProfile.GiftBarLevel_2 => 1, < UserProfile.GiftBarLevel_3 => 2, _ => 0 };

    /// <summary>The gift is the same wherever on the way it is opened. Otherwise those who wait get a better one.</summary>
    public static bool HasOneGift => Remote.abtest_levelcomplete_ux_update == 1 && Remote.abtest_levelcomplete_3_gift_on != 1;

    /// <summary>What is in a gift on the way.</summary>
    public static List<GiftItem> Inside(int gift) => Gift.Read(HasOneGift ? Remote.GiftReward_Gift1_AB : gift switch
    {
        2 => Remote.GiftReward_Gift3,
        1 => Remote.GiftReward_Gift2,
        _ => Remote.GiftReward_Gift1,
    });

    /// <summary>The step that a level is worth.</summary>
    public static float GetCurrentGiftIncreaseValue(float CurrentGiftbar) => CurrentGiftbar >= UserProfile.GiftBarLevel_1_AB ? 0
        : UserProfile.GiftBarLevel_1_AB / Remote.GiftbarAttempt_Value_AB;
}
