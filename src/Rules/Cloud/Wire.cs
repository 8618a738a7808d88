namespace Windlings.Rules;

/// <summary>The names under which game and server know the same things.</summary>
public static class Wire
{
    public const string LiveRegion = "us-west-2", TestRegion = "ap-southeast-1";

    /// <summary>The header with the secret by which the server knows a device. Ids prove nothing: they get copied about.</summary>
    public const string DeviceKey = "X-Device-Key";

    /// <summary>In the place of an account's id, until the player signs in.</summary>
    public const string NoAccount = "1";

    /// <summary>The one permission that a sign-in asks for, beside "openid".</summary>
    public const string PublicProfile = "public_profile";

    public static class Tables
    {
        public const string UserProfile = "Windling_UserProfile", Constants = "Windling_Constants";
        public const string SupportData = "SupportData", FeedbackData = "pn_feedbackdata";
        public const string DeleteRequests = "Personalizedata_DeleteReq_Info", Reports = "Reports";
    }

    public static class Paths
    {
        public const string MyIp = "/myip/";
        public const string LiveApi = "/zuzoziz/pnapi/", TestApi = "/razudor2/pnapi/";

        /// <summary>Below <see cref="LiveApi"/> and <see cref="TestApi"/>.</summary>
        public const string TokenTime = "api_t.php", Token = "api_token.php";

        public const string Review = "/zuzoziz/support/pnproducts/userreview.php";
        public const string ServerTime = "/razudor2/brindleholt/vkq_api/GetServerTime.php";
        public const string Me = "/me", Reports = "/reports", Values = "/values";
    }
}
