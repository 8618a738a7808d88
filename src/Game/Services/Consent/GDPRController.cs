using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>Keeps what the player has agreed to.</summary>
public sealed partial class GDPRController : Singleton<GDPRController>
{
    /// <summary>The privacy policy that a consent refers to.</summary>
    public const string PrivacyPolicyVersion = "1.0.0";

    /// <summary>As it stands in a request for erasure.</summary>
    public const string GameName = "Windlings";

    /// <summary>Players who pay in these currencies fall under the consent rules.</summary>
    static readonly string[] lstEuropeCountryCode = ["EUR", "BGN", "CZK", "DKK", "HRK", "HUF", "PLN", "RON", "SEK", "GBP"];

    public GDPR_Data UserGDPR_Data { get; } = new();

    /// <summary>All that had to be asked is answered.</summary>
    public Signal<bool> OnAnswered { get; } = new();

    /// <summary>No outside service starts without it.</summary>
    public bool HasAgreed => Stored.GetInt("GDPRPopup") == 1;

    Preferences Stored => World.The<Preferences>();

    protected override void OnCreated()
    {
        GetGDPR_Data();
        if (World.The<ServiceSettings>()["currency"] is { Length: > 0 } currency) checkCountry(currency);
    }

    public void Agree() => Stored.SetInt("GDPRPopup", 1);

    public bool IsGDRPShow() => Stored.GetInt("GDPRShow") == 0;

    /// <param name="CountryName">The code of the player's currency.</param>
    public void checkCountry(string CountryName)
    {
        UserGDPR_Data.GDPR_user = lstEuropeCountryCode.Contains(CountryName);
        Stored.SetInt("GDPR_user", UserGDPR_Data.GDPR_user ? 1 : 0);
    }

    /// <summary>Notes the player's choice about videos, in the record only.</summary>
    public void ChoosePersonalized(bool on)
    {
        UserGDPR_Data.ads_personalized_status = on;
        UserGDPR_Data.ads_personalized_modified = true;
        UserGDPR_Data.ads_personalized_timeStamp = GetCurrentTime();
    }

    public static string GetEncryptedUniqueId(string UID) => PlayerId.GetEncryptedUniqueId(UID);
    public static string GetDecryptedUniqueId(string UID) => PlayerId.GetDecryptedUniqueId(UID);

    // ---------- the record ----------

    public void GetGDPR_Data()
    {
        if (!Stored.HasKey("GDPRPopupNewFlow"))     // who agreed to an older text is asked again, once
        {
            bool older = Stored.HasKey("GDPRPopup");
            Stored.DeleteKey("GDPRPopup");
            Stored.SetInt("GDPRPopupNewFlow", older ? 2 : 1);
        }
        var data = UserGDPR_Data;
        data.ConsentReceived = Stored.GetInt("ConsentReceived") == 1;
        data.ConsentTimeStamp = Stored.GetString("ConsentTimeStamp", GDPR_Data.Never);
        data.GDPR_user = Stored.GetInt("GDPR_user") == 1;
        data.ads_personalized_status = Stored.GetInt("ads_personalized_status", 1) == 1;
        data.ads_personalized_modified = Stored.GetInt("ads_personalized_modified") == 1;
        data.ads_personalized_timeStamp = Stored.GetString("ads_personalized_timeStamp", GDPR_Data.Never);
        data.DeleteReqTime = Stored.GetString(EndDate, GDPR_Data.Never);
        data.DeleteReqStatus = Stored.GetInt("DeleteReqStatus") == 1;
        data.DeleteReqCurretTimeStamp = Stored.GetString("DeleteReqCurrentTimeStamp", GDPR_Data.Never);
    }

    public void SetGDPR_Data()
    {
        var data = UserGDPR_Data;
        Stored.SetInt("ConsentReceived", data.ConsentReceived ? 1 : 0);
        Stored.SetString("ConsentTimeStamp", data.ConsentTimeStamp);
        Stored.SetInt("GDPR_user", data.GDPR_user ? 1 : 0);
        Stored.SetInt("ads_personalized_status", data.ads_personalized_status ? 1 : 0);
        Stored.SetInt("ads_personalized_modified", data.ads_personalized_modified ? 1 : 0);
        Stored.SetString("ads_personalized_timeStamp", data.ads_personalized_timeStamp);
        Stored.SetString("DeleteReqCurrentTimeStamp", data.DeleteReqCurretTimeStamp);
    }

    /// <summary>Takes from a record of the cloud what was decided later than here.</summary>
    public void CheckForServerData(UserProfileData profileData)
    {
        var data = UserGDPR_Data;
        if (IsLater(profileData.ads_personalized_timeStamp, data.ads_personalized_timeStamp))
        {
            data.ads_personalized_status = profileData.ads_personalized_status;
            data.ads_personalized_modified = profileData.ads_personalized_modified;
            data.ads_personalized_timeStamp = profileData.ads_personalized_timeStamp;
        }
        if (IsLater(profileData.delete_request_current_timestamp, data.DeleteReqCurretTimeStamp))
        {
            data.DeleteReqStatus = profileData.delete_request_status;
            data.DeleteReqTime = profileData.delete_request_timestamp;
            data.DeleteReqCurretTimeStamp = profileData.delete_request_current_timestamp;
            if (data.DeleteReqTime != GDPR_Data.Never && data.DeleteReqStatus) Stored.SetString(EndDate, data.DeleteReqTime);
            else if (data.DeleteReqTime != GDPR_Data.Never) Stored.DeleteKey(EndDate);
        }
        SetGDPR_Data();

        static bool IsLater(string theirs, string ours) =>
            UnixTimeStampToDateTime(theirs) is { } time && !(time <= UnixTimeStampToDateTime(ours));
    }

    // ---------- time stamps ----------

    public string GetCurrentTime() => GetCurrentTimestampServer(World.UtcNow);

    public static string GetCurrentTimestampServer(DateTime dateTime) => $"{(long)(dateTime - DateTime.UnixEpoch).TotalSeconds}";

    /// <summary>None if the stamp is unset or makes no sense.</summary>
    public static DateTime? UnixTimeStampToDateTime(string stamp) =>
        long.TryParse(stamp, out long seconds) && seconds >= 0 && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : null;
}
