using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Races;

/// <summary>The ten leagues, from 1: their names, where each begins, and how far a rank is on its way through one.</summary>
public static class League
{
    static readonly string[] LeagNameList =
    [
        "txt_beginner", "txt_student", "txt_trainee", "txt_semiPro", "txt_professional",
        "txt_expert", "txt_scholar", "txt_master", "txt_grandmaster", "txt_champions",
    ];

    public static int Count => LeagNameList.Length;

    public static Words Name(int league) => LeagNameList[league - 1];

    public static int Of(int rank) => UserProfile.Instance.GetUserLeague(rank);

    public static int Begins(int league) =>
        RemoteConfig.Instance.remoteConfigData.multiplayer_Rank_Value_For_LeagueList.ElementAtOrDefault(league - 1);

    /// <summary>From 0 to 1.</summary>
    public static float getBlueRingFillValue(int userRank, int userLeague)
    {
        int lower = Begins(userLeague), upper = Begins(userLeague + 1);
        int steps = userRank < lower ? userRank : userRank - lower;
        return Math.Clamp(upper <= 0 || upper == lower ? 1f / upper : (float)steps / (upper - lower), 0, 1);
    }
}
