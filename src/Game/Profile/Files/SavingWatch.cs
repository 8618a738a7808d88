using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Profile;

/// <summary>Tells the player once when saving begins to fail. The folder keeps trying by itself.</summary>
public sealed class SavingWatch : Singleton<SavingWatch>
{
    Routine? telling;

    DataFolder Folder => World.The<DataFolder>();

    protected override void OnStarted()
    {
        Folder.Failing += () => HandIn(Begin);
        if (Folder.IsFailing) Begin();
    }

    void Begin()
    {
        telling?.Stop();
        telling = Run(AwaitSight());
    }

    /// <summary>Not while the game or a level is loading, where nobody would see it.</summary>
    IEnumerator<Wait> AwaitSight()
    {
        yield return Until(() => StackManager.Instance.PeekScreen() != null && World.Lasting.FindShown<LoadingCover>() == null);
        if (Folder.IsFailing) Tell();
    }

    public static void Tell()
    {
        var words = new Words("txtNotSaved");
        AchievementNotification.Show(words.Heading, words.Note, "save");
    }
}
