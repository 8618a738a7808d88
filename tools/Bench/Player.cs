using Windlings.Engine;
using Windlings.Game.Challenges;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>The files of a player who has agreed and knows the menu, in which a heart grows and the week's tile counts down.</summary>
sealed class Player : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windlings");

    public Player()
    {
        var now = DateTime.UtcNow;
        using var game = new HeadlessGame(folder: folder.FullName);
        game.SetClock(now - game.World.UtcNow);
        game.MayRace(begun: 3);
        game.Do(() =>
        {
            UserProfile.Instance._UserProfileData.setUserNickName("Ann");       // which saves the record
            LifeController.Instance.ReduceLife(1);
            WeeklySchedule.Instance.Week = new Week { Start = now }.Win(1, now).Win(2, now);
        });
        game.World.The<Preferences>().DeleteKey("currentSessionCount");       // a second session would begin with the card of the day
    }

    /// <summary>For the game's command line.</summary>
    public string[] Options => ["--data", folder.FullName];

    public void Dispose() => folder.Delete(recursive: true);
}
