using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Keeps what the player has agreed to.</summary>
public sealed class GDPRController : Singleton<GDPRController>
{
    /// <summary>The privacy policy that a consent refers to.</summary>
    public const string PrivacyPolicyVersion = "1.0.0";

    public const string GameName = "Windlings";

    public GDPR_Data UserGDPR_Data { get; } = new();

    Preferences Stored => World.The<Preferences>();

    protected override void OnCreated() => GetGDPR_Data();

    public bool IsDeleteRequestInProcess() => false;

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
        data.DeleteReqTime = Stored.GetString("DataEraseEndDate", GDPR_Data.Never);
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
}
