namespace Windlings.Game.Services;

/// <summary>The consent record. Its time stamps are whole seconds since 1970 as text, or <see cref="Never"/>.</summary>
public sealed class GDPR_Data
{
    public const string Never = "NULL";

    public bool ConsentReceived { get; set; }
    public string ConsentTimeStamp { get; set; } = Never;
    public string PrivacyPolicyVersion { get; set; } = Never;

    /// <summary>The player falls under the consent rules, and is asked about personalised advertisements.</summary>
    public bool GDPR_user { get; set; }
    public bool ads_personalized_status { get; set; } = true;

    /// <summary>The player has made that choice.</summary>
    public bool ads_personalized_modified { get; set; }
    public string ads_personalized_timeStamp { get; set; } = Never;

    /// <summary>When a requested erasure is due.</summary>
    public string DeleteReqTime { get; set; } = Never;
    public bool DeleteReqStatus { get; set; }

    /// <summary>When it was asked for.</summary>
    public string DeleteReqCurretTimeStamp { get; set; } = Never;
}
