using System.Diagnostics;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Challenges;
using Windlings.Game.Cloud;
using Windlings.Game.Editor;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Reminders;
using Windlings.Game.Rewards;
using Windlings.Game.Services;
using Windlings.Game.Session;

namespace Windlings.Game;

/// <summary>What the game is made of, in the order in which it comes to life.</summary>
public static class Windling
{
    /// <summary>Only videos are on: nobody gains from practice interstitials and banners, and players would lose time.</summary>
    static readonly AdSwitches Advertisements = new(ads_enable: 0, video_ads_enable: 0, interstitial_ads_enable: 1, banner_ads_enable: 1);

    static readonly Subsystem[] Subsystems =
    [
        new ProfileSubsystem(),
        new FrameSubsystem(),
        new SessionSubsystem(),
        new MenusSubsystem(),
        new RewardsSubsystem(),
        new ServicesSubsystem(),
        new CloudSubsystem(),
        new RacesSubsystem(),
        new ChallengesSubsystem(),
        new AdsSubsystem(Advertisements),
        new OtherGamesSubsystem(),
        new RemindersSubsystem(),
        new EditorSubsystem(),
    ];

    public static void Begin(World world, Outside outside) => world.Do(() =>
    {
        world.Offer(outside);
        world.Offer(new ServiceSettings(world, outside.Settings));
        foreach (var subsystem in Subsystems) subsystem.Doors(world, outside);
        foreach (var subsystem in Subsystems) subsystem.Services(world);
        foreach (var subsystem in Subsystems) subsystem.Windows(StackManager.Instance, outside);
        Restart(world);
    });

    /// <summary>Before the program ends. Last words to a server get out, and its answers are noted.</summary>
    /// <param name="patience">A dead server holds up nobody for longer.</param>
    public static void End(World world, TimeSpan patience)
    {
        world.Do(() =>
        {
            NotificationController.Instance.OnApplicationQuit();
            DataBaseManager.Instance.OnApplicationQuit();
        });
        long began = Stopwatch.GetTimestamp();
        for (; world.Errands.Any && patience - Stopwatch.GetElapsedTime(began) is var rest && rest > TimeSpan.Zero; world.Step(0))
            world.Errands.Await(rest);
    }

    /// <summary>From the first moment on, as after the editor.</summary>
    public static void Restart(World world) => world.Change(scene => scene.Add("LoadingScene").With(new LoadingScene(MainScene)));

    /// <summary>The scene with the menu and all other windows.</summary>
    public static void MainScene(SceneObject scene)
    {
        if (StackManager.Instance.SpawnUIScreen("PictureTool") != null) return;       // only its makers' game knows it, and has no menu
        StackManager.Instance.PushScreen(StackManager.Instance.Prespawn("MainMenu"));
        StackManager.Instance.SpawnUIScreen("MainMenu");
        _ = SDKInitializer.Instance;        // not before: an answer may open a window over the menu
    }
}
