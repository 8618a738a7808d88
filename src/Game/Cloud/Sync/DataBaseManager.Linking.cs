using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>An account carries its row from device to device. What a sign-in does depends on the device's last account.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>
    /// Links the account that has just signed in. The first link of one that no row carries pays the reward. Offline or after a failure
    /// the device keeps its old account, so that the next sign-in tries the same link again.
    /// </summary>
    public void FacebookSync()
    {
        var accounts = FacebookManager.Instance;
        var (id, previous) = (accounts.meId, accounts.previousFacebookId);
        FindAccount("FacebookId", id, row =>
        {
            if (accounts.LinkedId != previous) return;      // another link has had its answer meanwhile
            accounts.LinkedId = id;
            if (!Link(row, id, previous, compares: true, indicatorSeconds: 120)) return;
            if (row == null) Player.UpdateTotalCoin(RemoteConfig.Instance.remoteConfigData.fb_login_reward, CoinType.freeCoins, false);
            StackManager.Instance.SpawnUIScreen(row == null ? "FbCoinsCollectPopup" : "AlreadyClaimedRewardPopup");
        });
    }

    /// <summary>The same for the second kind of account, which pays nothing, opens no window and never lets the device win.</summary>
    public void AppleSync(string currentId, string previousId) =>
        FindAccount("Apple_Id", currentId, row => Link(row, currentId, previousId, compares: false, indicatorSeconds: 10));

    void FindAccount(string attribute, string id, Action<CloudRow?> found)
    {
        Run(Find());

        IEnumerator<Wait> Find()
        {
            // A remembered sign-in is quicker than the cloud's start.
            if (!Cloud.isAWSAvailable) yield return Until(() => Cloud.isAWSAvailable);
            FindRows(attribute, id, $"{attribute}-index", rows => World.The<DataFolder>().Together(() => found(rows.FirstOrDefault())));
        }
    }

    /// <summary>False if it is the account that the device had already.</summary>
    /// <param name="compares">At a first link the record is weighed against the account's row, instead of giving way to it.</param>
    bool Link(CloudRow? row, string id, string previous, bool compares, double indicatorSeconds)
    {
        if (id == previous)
        {
            SyncGameData(row, SyncDirection.AWSToLocal);
            return false;
        }
        removedFBSyncLoading = false;
        ShowIndicator(indicatorSeconds);
        if (previous == Wire.NoAccount && (row == null || compares)) SyncGameData(row, SyncDirection.NotDefined);
        else ResetSyncData(row);
        return true;
    }
}
