using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>The player in races: their league, and who meets in this race.</summary>
public sealed partial class UserProfile
{
    /// <summary>The points before the last race that was won or lost.</summary>
    public int PreUserRank { get; set; }

    public OtherPlayerData MePlayerProfileData { get; } = new();
    public OtherPlayerData otherPlayerProfileData { get; set; } = new();

    /// <summary>Coins that a race costs.</summary>
    public int multiplayer_betCoinValue { get; set; } = 50;
    public int currentRoundNo { get; set; } = 1;

    /// <summary>The computer sends faces in this race.</summary>
    public bool AIEmojiDiplayFlag { get; set; } = true;

    // ---------- leagues ----------

    public int GetUserRank(bool isPreUserRank) => isPreUserRank ? PreUserRank : Math.Max(_UserProfileData._UserRank, 0);

    public int GetUserLeague(bool ispreUserRank) => GetUserLeague(GetUserRank(ispreUserRank));

    /// <summary>The league of so many points, from 1. Each begins with its own number of points; the last number only ends the list.</summary>
    public int GetUserLeague(int UserRankValue)
    {
        var begins = RemoteConfig.Instance.remoteConfigData.multiplayer_Rank_Value_For_LeagueList;
        int league = begins.FindIndex(points => UserRankValue < points);
        return Math.Max(league < 0 ? begins.Count - 1 : league, 1);
    }

    // ---------- names for the computer ----------

    public List<string> AIPlayerNameList_M => field ??= Names("M");
    public List<string> AIPlayerNameList_F => field ??= Names("F");

    /// <summary>In another order in every run.</summary>
    List<string> Names(string gender)
    {
        List<string> names = [.. Package.Text($"DataFiles/AIPlayerNames-{gender}")
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
        ShuffleGenericList(names);
        return names;
    }
}
