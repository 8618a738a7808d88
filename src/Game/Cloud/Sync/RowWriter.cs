using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>
/// Writes the player's row. While another request on it is under way a write is only wanted, and made up when its turn has come:
/// so none carries what a synchronisation has replaced meanwhile, and many that wait become one.
/// </summary>
sealed class RowWriter(RowNotes notes, Action inserted)
{
    bool wantsInsert, wantsOverwrite, wantsProgress;

    /// <summary>The row has been fetched since the last write, so a grant in it is known to be the credited one.</summary>
    bool isFresh;

    static AWSManager Cloud => AWSManager.Instance;

    static bool IsBusy => Cloud.IsBusyWith(DataBaseManager.TABLE_UserProfile);

    public void Insert()
    {
        wantsInsert = true;
        SendNext();
    }

    public void Overwrite()
    {
        wantsOverwrite = true;
        SendNext();
    }

    public void Progress(IReadOnlyList<AttributeField> attributes)
    {
        wantsProgress = IsBusy;
        if (wantsProgress) return;
        if (notes.IsSynced(Cloud.UniqueId)) Update(attributes);
        else DataBaseManager.Instance.CatchUp();        // the row may hold more than this record
    }

    public void Fetched() => isFresh = true;

    /// <summary>The device turns to another row.</summary>
    public void Forget() => wantsInsert = wantsOverwrite = wantsProgress = false;

    /// <summary>To be called whenever the requests on the table have ended.</summary>
    public void SendNext()
    {
        if (IsBusy) return;
        if (Take(ref wantsInsert)) Put(ProfileRow.GetUserDataAttributesForLaunch(insertRequest: true));
        else if (Take(ref wantsOverwrite)) Update(ProfileRow.GetUserDataAttributesForLaunch(insertRequest: false));
        else if (Take(ref wantsProgress) && notes.IsSynced(Cloud.UniqueId))
            UserProfile.Instance._UserProfileData.UserProfileDataClassToAWS();
    }

    static bool Take(ref bool flag)
    {
        (bool was, flag) = (flag, false);
        return was;
    }

    void Put(IReadOnlyList<AttributeField> row)
    {
        string identity = Cloud.UniqueId;
        notes.Begin(identity);
        notes.Sending(row);
        Cloud.InsertDataInAWS(DataBaseManager.TABLE_UserProfile, row, success =>
        {
            if (Landed(success, identity, row)) inserted();
        });
    }

    /// <summary>
    /// A "0" in "CoinsToAdd" would wipe out a grant made since the last fetch, so it only follows a credit. Nor is it repeated blindly:
    /// one whose answer was lost may have landed, and a new grant after it.
    /// </summary>
    void Update(IReadOnlyList<AttributeField> attributes)
    {
        if (!Take(ref isFresh) && notes.IsGrantCredited) DataBaseManager.Instance.CatchUp();
        else if (Cloud.IsReachable) Send(attributes);
    }

    void Send(IReadOnlyList<AttributeField> attributes)
    {
        string identity = Cloud.UniqueId;
        AttributeField[] values = [.. attributes.Where(field => field.fieldKey != "CoinsToAdd" || notes.IsGrantCredited)];
        notes.Sending(values);
        Cloud.UpdateDataInAWS(DataBaseManager.TABLE_UserProfile, [new("UniqueId", identity)], values, UpdateExpressionType.SET,
            success => Landed(success, identity, values));
    }

    bool Landed(bool success, string identity, IReadOnlyList<AttributeField> attributes)
    {
        if (!success || !notes.IsSynced(identity)) return false;
        World.Current.The<DataFolder>().Together(() => notes.Landed(attributes));
        return true;
    }
}
