using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>
/// Writes the player's row. While another request on the row is under way, a write is only noted. Its values are read when its turn
/// comes, so that it never carries what a synchronisation has replaced meanwhile, and several that wait become one.
/// </summary>
/// <param name="landed">The row has got the whole record, and with it this account.</param>
sealed class RowWriter(RowNotes notes, Action<string> landed)
{
    /// <summary>Nobody plays on two machines within so short a time.</summary>
    static readonly TimeSpan Moment = TimeSpan.FromMinutes(5);

    bool wantsInsert, wantsOverwrite, wantsProgress;
    DateTime seen;
    string? newAccount;
    Action? afterwards;

    /// <summary>The row has been fetched since the last write, so a grant in it is known to be the credited one.</summary>
    bool isFresh;

    /// <summary>The last write failed. The row may have been erased, and a partial write would bring a part of it back.</summary>
    bool hasFailed;

    static AWSManager Cloud => AWSManager.Instance;

    static bool IsBusy => Cloud.IsBusyWith(DataBaseManager.TABLE_UserProfile);

    /// <summary>The time stamp of the record that the row holds as a whole.</summary>
    public string HeldTime { get; private set; } = "";

    /// <param name="then">Runs once the write has succeeded. If it fails, this is dropped.</param>
    public void Insert(Action? then) => Want(ref wantsInsert, then);
    public void Overwrite(Action? then = null) => Want(ref wantsOverwrite, then);

    /// <summary>Writes an account into the row that it hasn't carried before.</summary>
    public void Link(string account)
    {
        newAccount = account;
        Overwrite();
    }

    void Want(ref bool write, Action? then)
    {
        write = true;
        afterwards += then;
        SendNext();
    }

    public void Progress(IReadOnlyList<AttributeField> attributes)
    {
        wantsProgress = IsBusy;
        if (wantsProgress) return;
        if (notes.IsSynced(Cloud.UniqueId) && IsAlone) Update(attributes);
        else DataBaseManager.Instance.CatchUp();        // the row may hold more than this record
    }

    /// <summary>No other machine of an account has played meanwhile, as they may have while this game was left open.</summary>
    bool IsAlone => FacebookManager.Instance.LinkedId == Wire.NoAccount || (World.Current.UtcNow - seen).Duration() < Moment;

    public void Fetched() => (isFresh, hasFailed, seen) = (true, false, World.Current.UtcNow);

    /// <summary>The device turns to another row.</summary>
    public void Forget()
    {
        wantsInsert = wantsOverwrite = wantsProgress = false;
        (newAccount, afterwards) = (null, null);
    }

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
        notes.Begin(Cloud.UniqueId);
        notes.Sending(row);
        Cloud.InsertDataInAWS(DataBaseManager.TABLE_UserProfile, row, Ending(row));
    }

    /// <summary>
    /// A "0" in "CoinsToAdd" would wipe out a grant made since the last fetch, so it only follows a credit. Nor is it repeated blindly:
    /// one whose answer was lost may have landed, and a new grant after it.
    /// </summary>
    void Update(IReadOnlyList<AttributeField> attributes)
    {
        if (!Take(ref isFresh) && (notes.IsGrantCredited || hasFailed)) DataBaseManager.Instance.CatchUp();
        else if (Cloud.IsReachable) Send(attributes);
    }

    void Send(IReadOnlyList<AttributeField> attributes)
    {
        AttributeField[] values = [.. attributes.Where(field => field.fieldKey != "CoinsToAdd" || notes.IsGrantCredited)];
        int account = Array.FindIndex(values, field => field.fieldKey == "FacebookId");
        if (account >= 0 && newAccount != null)
        {
            notes.Linking(newAccount);
            values[account] = new("FacebookId", newAccount);
            newAccount = null;
        }
        notes.Sending(values);
        Cloud.UpdateDataInAWS(DataBaseManager.TABLE_UserProfile, [new("UniqueId", Cloud.UniqueId)], values, UpdateExpressionType.SET,
            Ending(values));
    }

    Action<bool> Ending(IReadOnlyList<AttributeField> attributes)
    {
        string identity = Cloud.UniqueId;
        string? account = attributes.FirstOrDefault(field => field.fieldKey == "FacebookId")?.fieldValue;     // only whole records have one
        Action? then = null;
        if (account != null) (then, afterwards) = (afterwards, null);
        return success =>
        {
            hasFailed |= !success;
            if (!success || !notes.IsSynced(identity)) return;
            World.Current.The<DataFolder>().Together(() =>
            {
                notes.Landed(attributes);
                if (account == null) return;
                HeldTime = attributes.First(field => field.fieldKey == "LastPlayedTime").fieldValue;
                landed(account);
                then?.Invoke();
            });
        };
    }
}
