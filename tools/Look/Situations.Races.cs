using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Races = new(new()
    {
        ["opponentFindScreen"] = game => Search(game, until: null),
        ["opponentFindScreen-looking"] = game => Search(game, until: "heart"),
        ["opponentFindScreen-found"] = game => Search(game, until: "seal"),
        ["opponentFindScreen-tuning"] = game =>
        {
            game.Do(() => Constants.Instance.AIEditor = true);
            Search(game, until: null);
        },
        ["opponentNotFound"] = game =>
        {
            Search(game, until: "heart");
            game.Online = false;
            game.Await(() => game.Front == "opponentNotFound", frame: .1);
        },

        ["Gameplay-match"] = game =>
        {
            var play = Midway(game);
            game.Do(() =>
            {
                play.Match.Chat.Emoji_MePlayer.Show(2);
                play.Match.Chat.Emoji_Opponent.Show(6);
            });
        },
        ["Gameplay-match-count"] = game =>
        {
            Search(game, until: "seal");
            game.Await(() => Gameplay.Instance?.Match?.Countdown?.txtTimer.ToString() == "3");
            game.Pass(.3);
            game.World.RealTime.Stopped = true;
        },
        ["Gameplay-match-emojis"] = game =>
        {
            Midway(game);
            game.Press("Gameplay/emoji");
        },
        ["PausePopup-match"] = game =>
        {
            Midway(game);
            game.Press("Gameplay/matchPause");
        },
        ["Gameplay-match-won"] = game => Banner(game, won: true),
        ["Gameplay-match-lost"] = game => Banner(game, won: false),
        ["Loadingbar"] = game =>
        {
            Midway(game);
            game.Online = false;
            game.Pass(6);
        },
        ["RoundScreenPopup"] = game => Round(game, 3),
        ["RoundScreenPopup-last"] = game => Round(game, 7.5),

        ["WinnerScreen"] = game => Result(game, 1),
        ["WinnerScreen-lost"] = game => Result(game, -1),
        ["WinnerScreen-asked"] = game =>
        {
            game.Do(() => RemoteConfig.Instance.remoteConfigData.multiplayer_AI_RematchFrequency = "1");
            var rematch = Result(game, 0).Rematch;
            game.Await(() => rematch.Theirs == Answer.Again, frame: .1);
        },
        ["WinnerScreen-gone"] = game =>
        {
            game.Do(() => RemoteConfig.Instance.remoteConfigData.multiplayer_AI_RematchFrequency = "0");
            Result(game, 1);
            game.Press("WinnerScreen/again");
            game.Pass(3);
        },
        ["WinnerScreen-chat"] = game =>
        {
            var chat = Result(game, 1).Chat;
            game.Press("WinnerScreen/chat");
            game.Do(() =>
            {
                chat.Emoji_MePlayer.Show(11);
                chat.Emoji_Opponent.Show(5);
            });
        },
        ["levelUpScreen"] = game => Result(game, 1, rank: 9),
        ["LeagueInfoPopup"] = game =>
        {
            Result(game, 1);
            game.Press("WinnerScreen/aboutLeague");
        },
        ["UnlockMultiplayer"] = game =>
        {
            Result(game, 1);
            game.Open<UnlockMultiplayer>("UnlockMultiplayer");
        },
        ["EditProfilePopup"] = game =>
        {
            var record = game.Ask(() => UserProfile.Instance._UserProfileData);
            (record._TotalMultiplayerWon, record._TotalMultiplayerLost, record._TotalMultiplayerTied) = (29, 16, 3);
            record._UserNickName = "Saffi";
            game.Press("MainMenu/profile");
        },
    });

    /// <param name="until">The control that is waited for; without one, the search hasn't begun.</param>
    static void Search(HeadlessGame game, string? until)
    {
        game.MayRace(begun: 3);
        game.Do(() => RaceGate.Enter());
        game.Pass(2);
        if (until == null) return;
        game.Press("opponentFindScreen/play");
        game.Await(() => StackManager.Instance.Find<opponentFindScreen>()!.Find(until) is { Visible: true }, frame: .1);
    }

    /// <summary>Both have flown a part of the way.</summary>
    static Gameplay Midway(HeadlessGame game)
    {
        game.Do(() =>
        {
            Constants.Instance.isAIPlayer = true;
            UserProfile.Instance.curruntMultiplayerMode = GameModes.MultiplayerMode2;
            AIManager.Instance.InitAIData();
        });
        var play = game.Play(12, mode: GameModes.MultiplayerMode);
        game.Await(Racing.IsOff, frame: .1);
        for (int move = 0; move < 2; move++)
        {
            game.Do(() => GamePlayContoller.Instance!.Rival.MoveByItself(isRightMoveForAI: true));
            Fly(game, 1);
            game.Pass(1);
        }
        game.Do(() => AIManager.Instance.CancelInvokeOnAIPlayer());
        return play;
    }

    static void Banner(HeadlessGame game, bool won)
    {
        Midway(game);
        game.Do(() => GamePlayContoller.Instance!.OnGameComplete(won, matchTie: false, delay: 0));
        game.Pass(.2);
        game.World.RealTime.Stopped = true;
    }

    static void Round(HeadlessGame game, double seconds)
    {
        Midway(game);
        game.Do(() =>
        {
            GamePlayContoller.Instance!.meCurrentRoundN = 1;
            GameController.Instance.meWordCompleteTime.Add(34);
            var round = StackManager.Instance.Open<RoundScreenPopup>("RoundScreenPopup")!;
            (round.YouGotIt, round.otherTotalTime) = (true, 41);
        });
        game.Pass(seconds);
    }

    static WinnerScreen Result(HeadlessGame game, int outcome, int rank = 7)
    {
        game.MayRace();
        var screen = game.Ask(() =>
        {
            (UserProfile.Instance._UserProfileData._UserRank, RaceResult.GiftFill, Constants.Instance.isAIPlayer) = (rank, 4 / 7f, true);
            AIManager.Instance.InitAIData();
            UserProfile.Instance.AIEmojiDiplayFlag = false;
            var window = StackManager.Instance.ChangeTo("WinnerScreen")!.Get<WinnerScreen>()!;
            (window.Result = RaceResult.Of(outcome)).Book();
            return window;
        });
        game.Pass(5);
        return screen;
    }
}
