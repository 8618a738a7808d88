using Windlings.Game.Frame;
using Windlings.Game.Services;

namespace Windlings.Game.Cloud;

/// <summary>What the player sees of the cloud's work.</summary>
public sealed partial class DataBaseManager
{
    SyncIndicator? FacebookSyncGameObjet;
    CommonSync? overlay;

    /// <summary>The last synchronisation has ended, for better or worse.</summary>
    public bool removedFBSyncLoading { get; private set; }

    /// <summary>The window that followed a link has closed. If the link isn't done, the player waits for it.</summary>
    public void FacebookLoginPopUp()
    {
        if (!removedFBSyncLoading) StackManager.Instance.SpawnUIScreen("P_facebookSync");
    }

    public void removeFBSyncLoading()
    {
        StackManager.Instance.Find<S_FacebookSync>()?.Close();
        removedFBSyncLoading = true;
    }

    // ---------- the indicator ----------

    void ShowIndicator(double atMost)
    {
        if (FacebookSyncGameObjet is not { Object.Exists: true, IsDone: false })
        {
            DestroySync();
            FacebookSyncGameObjet = SyncIndicator.Show();
        }
        Cancel(DestroySync);
        Call(DestroySync, atMost);
    }

    void EndSync()
    {
        removeFBSyncLoading();
        Cancel(DestroySync);
        if (FacebookSyncGameObjet is { Object.Exists: true, IsDone: false } indicator) indicator.synCompletd();
    }

    public void DestroySync() => FacebookSyncGameObjet?.Object.Destroy();

    // ---------- the overlay ----------

    /// <summary>Covers all windows and takes no input until <see cref="DisableCommonSync"/>, or if asked for so many seconds.</summary>
    public void EnableCommonSyncWithLayer(bool ShouldCallDisableLoading, float delay)
    {
        Cancel(DisableCommonSync);
        if (ShouldCallDisableLoading) Call(DisableCommonSync, delay);
        InputController.Instance.isLoading = true;
        InputController.Instance.DisableInput(true);
        if (overlay is not { Object.Exists: true }) overlay = StackManager.Instance.UICanvas.Add(nameof(CommonSync)).With(new CommonSync());
    }

    /// <summary>The overlay lies on a layer of its own in any case.</summary>
    public void EnableCommonSync(bool ShouldCallDisableLoading, float delay) => EnableCommonSyncWithLayer(ShouldCallDisableLoading, delay);

    public void DisableCommonSync()
    {
        Cancel(DisableCommonSync);
        InputController.Instance.EnableInput(true);
        InputController.Instance.isLoading = false;
        overlay?.Object.Destroy();
    }
}
