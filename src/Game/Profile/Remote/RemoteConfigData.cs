using System.Globalization;
using System.Text.Json.Serialization;

namespace Windlings.Game.Profile;

/// <summary>
/// All values that tune the game, with what they are until a service says otherwise. This list is also the stored form:
/// the names and their order. Lists follow from the text before them.
/// </summary>
public sealed class RemoteConfigData
{
    public int Interestitial_Time_Interval_Seconds { get; set; } = 180;
    public int rescue_time_coin { get; set; } = 100;
    public int rescue_second_time_coin { get; set; } = 100;
    public int fb_login_reward { get; set; } = 100;
    public string dailychallenge_rewardcoin { get; set; } = "50,70";

    // Hearts, which races cost
    public int Energy_maxLivesCount { get; set; } = 5;
    public int Energy_refillDurationSeconds { get; set; } = 1800;

    // How the strength of the computer's rival follows the player's results
    public int multiplayer_winLostRatioAfterplayLevels { get; set; } = 10;
    public string multiplayer_ignoreAI { get; set; } = "50_0,70_1";
    public int multiplayer_EasyLevelLimit { get; set; } = 3;
    public int multiplayer_AILevelUP { get; set; } = 1;
    public int multiplayer_HardLevelLimit { get; set; }
    public int multiplayer_AILevelDown { get; set; } = 1;

    // Races and bonus levels; times in seconds
    public int multiplayer_GiftFill_Value { get; set; } = 7;
    public int multiplayer_RushTime { get; set; } = 3;
    public int multiplayer_GamePlayTime { get; set; } = 120;
    public int bonus_GamePlayTime { get; set; } = 30;
    public int bonus_Chest_Coin { get; set; } = 25;
    public int multiplayer_LevelUP_CoinValue { get; set; } = 50;
    public int energy_refill_coin { get; set; } = 200;
    public int energy_refill_Value { get; set; } = 3;

    // The points with which each league begins
    public string multiplayer_Rank_Value_For_League { get; set; } = "0,2,5,10,17,26,37,50,64,80,100";
    public List<int> multiplayer_Rank_Value_For_LeagueList => Integers(multiplayer_Rank_Value_For_League);

    // Races against the computer: when they come, whether it sends faces, how well it flies and how long it thinks
    public string JoinAIPlayerRatio { get; set; } = "1,1,1,1,1,1,1,1,1,1";
    public List<int> JoinAIPlayerRatioList => Integers(JoinAIPlayerRatio);
    public string multiplayer_AI_Emoji_Display { get; set; } = "1,1,0,1,1,1,0,1,1,1";
    public List<int> multiplayer_AI_Emoji_Display_List => Integers(multiplayer_AI_Emoji_Display);
    public int multiplayer_GameWith_AI { get; set; } = 3;
    public int multiplayer_AI { get; set; }
    public int multiplayer_EasyAI_IQ { get; set; } = 70;
    public int multiplayer_MediumAI_IQ { get; set; } = 80;
    public int multiplayer_HardAI_IQ { get; set; } = 90;
    public int multiplayer_EasyAI_MinTime { get; set; } = 5;
    public int multiplayer_EasyAI_MaxTime { get; set; } = 9;
    public int multiplayer_MediumAI_MinTime { get; set; } = 4;
    public int multiplayer_MediumAI_MaxTime { get; set; } = 8;
    public int multiplayer_HardAI_MinTime { get; set; } = 3;
    public int multiplayer_HardAI_MaxTime { get; set; } = 7;

    // Looking for a rival, in seconds
    public float multiplayer_opponentWaitTime { get; set; } = 10;
    public float multiplayerDoubleStartPointProbablity { get; set; } = 50;
    public float multiplayer_opponentWaitDefaltTime { get; set; } = 3;
    public float multiplayer_opponentNotFoundTimeout { get; set; } = 30;

    // Coins for a video
    public int shopscreen_video_coin_value { get; set; } = 100;
    public int gameplay_video_coin_value { get; set; } = 25;

    // Rematches with the computer
    public string multiplayer_AI_RematchFrequency { get; set; } = "0,1,0,1,1,1,0,1,0,1";
    public List<int> multiplayer_AI_RematchFrequency_List => Integers(multiplayer_AI_RematchFrequency);
    public string AIRematchCapRange { get; set; } = "2,4";
    public List<int> AIRematchCapRange_List => Integers(AIRematchCapRange);
    public int multiplayer_NoOfRound { get; set; } = 1;
    public string ask_AI_rematch_timeRang { get; set; } = "5,10";
    public List<float> ask_AI_rematch_timeRang_List => Numbers(ask_AI_rematch_timeRang);
    public float RematchTimeIsUp_Time { get; set; } = 10;

    // What opens races
    public int multiplayer_UnlockAfterLevels { get; set; } = 10;
    public int multiplayer_UnlockCoinValue { get; set; } = 250;
    public int multiplayer_Unlocked { get; set; }
    public int multiplayer_playdemogames { get; set; }

    public int LevelFail_ExtraTime_WatchVideo_ExpertMode { get; set; } = 30;

    // Gifts: how many steps fill the bar, and what is inside
    public string GiftbarAttempt_Value { get; set; } = "10,10,10";
    public string GiftReward_Gift1 { get; set; } = "Coin_100";
    public string GiftReward_Gift2 { get; set; } = "Coin_150,HintPower_1";
    public string GiftReward_Gift3 { get; set; } = "Coin_200,HintPower_2";
    public int GiftbarAttempt_Value_AB { get; set; } = 10;
    public string GiftReward_Gift1_AB { get; set; } = "Coin_100,HintPower_2";
    public string multiplayer_GiftReward { get; set; } = "Coin_200,Energy_5";

    // The end of a level; AB values choose between two looks of a window
    public int LevelComplete_ABValue { get; set; } = 1;
    public int LevelFailed_ABValue { get; set; } = 1;
    public int Rescue_ABValue { get; set; } = 3;
    public int LevelComplete_Coins { get; set; } = 5;
    public int GamePlay_GiftBar_StartLevel { get; set; }

    // Classic levels to finish before the other modes open
    public int OtherModesUnlockLevel { get; set; } = 5;

    // Hints and boosts
    public int hintPowerMinMove { get; set; } = 5;
    public string HintPower_Coin_ShopValue { get; set; } = "Video_3,250_3,750_10,1850_25";
    public int BoostScreen_ABValue { get; set; } = 1;
    public int BoostScreen_CoinValue { get; set; } = 75;
    public int BoostScreen_ImageDisplayTime { get; set; } = 5;

    // Advertisements and ratings
    public int ads_frequency_attempt { get; set; } = 2;
    public int nativereview_google_enabled { get; set; } = 1;
    public int first_review_lv_no { get; set; } = 14;
    public int first_review_lv_no_enemy { get; set; } = 12;
    public int first_review_lv_no_slippery { get; set; } = 9;
    public int first_review_lv_no_trap { get; set; } = 14;
    public int first_review_lv_no_hard { get; set; } = 9;
    public string before_first_review_ads_lvls { get; set; } = "7,10";
    public List<int> before_first_review_ads_lvls_list => Integers(before_first_review_ads_lvls);
    public int second_review_session_count { get; set; } = 35;
    public int second_review_lv_no { get; set; } = 300;
    public int lv_to_stop_ads_before_review { get; set; } = 4;
    public string first_review_reward { get; set; } = "Coin_50,HintPower_1";
    public string second_review_reward { get; set; } = "Coin_100,HintPower_1";

    // The sessions in which the main menu offers to sign in
    public string app_lauch_fb_freq { get; set; } = "5,11";

    // 1 for the other order of the first classic levels
    public int abtest_classic_level_load { get; set; }

    // Hints and coins for a video during a level
    public int abtest_watchvideo_gameplay_reward { get; set; } = 1;
    public int rewardvideo_power_counts { get; set; } = 3;
    public int power_combo_cap_level { get; set; } = 9;
    public int power_combo_Hint_count { get; set; } = 3;
    public int power_combo_coin_value { get; set; } = 50;

    // House advertisements
    public string spotad_swipeanimation_speed { get; set; } = "6";
    public int spotad_housead_type_gameplay { get; set; } = 1;
    public int spotad_housead_landscapebanner_change_speed { get; set; } = 10;
    public string spotad_housead_type_popup { get; set; } = "0";
    public int SpotAd_Download_Start_SessionCount { get; set; } = 3;

    public int localnotification_interval { get; set; } = 10;

    // Seconds in which a level must be won for its gift
    public int giftTimerEasy { get; set; } = 60;
    public int giftTimerMedium { get; set; } = 120;
    public int giftTimerMediumPlus { get; set; } = 180;
    public int giftTimerHard { get; set; } = 180;

    public int abtest_levelcomplete_ux_update { get; set; } = 1;
    public int abtest_levelcomplete_3_gift_on { get; set; }

    // The offer of a theme during a level
    public int abtest_ingame_theme_view { get; set; } = 3;
    public string abtest_ingame_theme_display_levelno { get; set; } = "16";
    public List<int> abtest_ingame_theme_display_levelno_list => Integers(abtest_ingame_theme_display_levelno);

    static List<int> Integers(string text) => [.. text.Split(',').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];
    static List<float> Numbers(string text) => [.. text.Split(',').Select(Constants.FloatParseHandle)];
}

[JsonSourceGenerationOptions(NumberHandling = JsonNumberHandling.AllowReadingFromString, RespectNullableAnnotations = true)]
[JsonSerializable(typeof(RemoteConfigData))]
sealed partial class RemoteConfigJson : JsonSerializerContext;
