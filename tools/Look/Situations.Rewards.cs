using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>How the windows are met in which one gets, buys and wears things.</summary>
static partial class Situations
{
    static readonly Dictionary<string, Action<HeadlessGame>> Rewards = new()
    {
        ["PowerShopPopup"] = game => InLevel(game, "PowerShopPopup"),
        ["GiftBarRewardPopup"] = game => OpenGift(game, 4),
        ["GiftBarRewardPopup-opening"] = game => OpenGift(game, 0),
        ["GiftBarRewardPopup-race"] = game =>
        {
            game.Do(() => UserProfile.Instance.gameMode = GameModes.MultiplayerMode);
            OpenGift(game, 4);
        },
        ["LifeRefillPopup"] = game =>
        {
            game.Do(() => LifeController.Instance.ReduceLife(5));
            game.Open<Window>("LifeRefillPopup");
        },
        ["LifeRefillPopup-some"] = game =>
        {
            game.Do(() => LifeController.Instance.ReduceLife(3));
            game.Open<Window>("LifeRefillPopup");
        },
        ["ThanksForLife"] = game => game.Open<ThanksForLife>("ThanksForLife").LifeRefillValue = 3,
    };

    /// <summary>A window that one meets in a level.</summary>
    static void InLevel(HeadlessGame game, string window)
    {
        Play(game, GameModes.ClassicMode, 27);
        game.Open<Window>(window);
    }

    static void OpenGift(HeadlessGame game, double seconds)
    {
        game.Open<Window>("GiftBarRewardPopup");
        game.Pass(seconds);
    }
}
