using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Services = new(new()
    {
        ["SettingsPopup-all"] = game =>
        {
            game.Do(() =>
            {
                game.World.Offer<VibrationController>(new Vibrator());
                AWSManager.Instance.UniqueId = "us-west-2:5f1c7a52-8d3e-4b69-9a41-c07e2d6b18f3";
                Constants.Instance.IsFacebookAvailable = true;
            });
            Tapping(game, "SettingsPopup", "copy");
        },
        ["SettingsPopup-least"] = game =>
        {
            game.World.The<Preferences>().SetInt("is_multiplayer_enabled", 0);
            Tapping(game, "SettingsPopup");
        },
        ["PersonalizeDataDeleteRequest-elsewhere"] = game =>
        {
            game.World.The<PerServer>().LoseKey();
            Tapping(game, "PersonalizeDataDeleteRequest");
        },
        ["PersonalizeDataDeleteInfo"] = game => Erasing(game, "PersonalizeDataDeleteInfo"),
        ["PersonalizeDeleteNotice"] = game => Erasing(game, "PersonalizeDeleteNotice"),
        ["SupportPopup-written"] = game =>
        {
            Tapping(game, "SupportPopup");
            game.World.Input.Type("saffi@windpost.example");
            Tap(game, "subject", "entry2", "message");
            game.World.Input.Type("The burr in level 42 stands still, and I can't get past it.\nPlease help!");
        },
        ["SupportPopup-wrong"] = game => Tapping(game, "SupportPopup", "send"),
        ["ShareSheet"] = game => Tapping(game, "SettingsPopup", "share"),
        ["RateUsStarPopup-five"] = game => Stars(game, 5),
        ["P_facebookSync"] = game => Tapping(game, "P_facebookSync"),
        ["ReviewRewardPopup"] = game => Review(game),
        ["ReviewRewardPopup-opened"] = game => Review(game, "claim"),
    },
    name => name is not ("SettingsPopup-all" or "ShareSheet") ? new() : new Outside()
        .Setting("storePage", "https://store.example/windlings").Setting("developerPage", "https://store.example")
        .Setting("tables", "http://127.0.0.1:9"));

    sealed class Vibrator : VibrationController
    {
        public override bool isSupportVibation => true;
    }

    static void Tapping(HeadlessGame game, string window, params string[] controls)
    {
        game.Open<Window>(window);
        game.Pass(.5);
        Tap(game, controls);
    }

    static void Tap(HeadlessGame game, params string[] controls)
    {
        foreach (var control in controls)
        {
            game.Press($"{game.Front}/{control}");
            game.Pass(.3);
        }
    }

    static void Erasing(HeadlessGame game, string window)
    {
        game.Do(() => GDPRController.Instance.SetDeleteReqTime(GDPRController.Instance.GetDataErasureTimestampServer(game.World.UtcNow)));
        Tapping(game, window);
    }

    static void Stars(HeadlessGame game, int stars)
    {
        var window = game.Open<RateUsStarPopup>("RateUsStarPopup");
        game.Pass(.5);
        game.Do(() => window.Slide(stars));
        game.Do(window.OnPointerUp);
    }

    static void Review(HeadlessGame game, params string[] controls)
    {
        game.KnowLessons();
        game.World.The<Preferences>().DeleteKey("collectedgift");
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 14);
        game.Play(14, mode: GameModes.ClassicMode);
        Tap(game, controls);
        game.Pass(2);
    }
}
