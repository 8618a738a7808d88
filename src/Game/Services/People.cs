using Windlings.Engine;

namespace Windlings.Game.Services;

// What connects players with each other and with us. None of it can be reached yet, and each says so.

public sealed class NativeShareController : Singleton<NativeShareController>
{
    public bool CanShare => false;
    public void ShareWithImage(string message) { }

    /// <summary>Offers a file of the player's folder to other programs.</summary>
    public void Share(string file, string title, string subject, string text) { }
}

public sealed class FacebookManager : Singleton<FacebookManager>
{
    /// <summary>The account that this device is linked to; "1" if there never was one.</summary>
    public string LinkedId
    {
        get => World.The<Preferences>().GetString("FacebookId", "1");
        set => World.The<Preferences>().SetString("FacebookId", value);
    }

    /// <summary>The account that has just signed in, and the one that was linked at that moment.</summary>
    public string meId { get; set; } = "1";
    public string previousFacebookId { get; set; } = "1";

    /// <summary>Signing in needs a row to link, and the makers can switch it off.</summary>
    public void CheckAvailability() => Profile.Constants.Instance.IsFacebookAvailable =
        World.The<Preferences>().GetInt("IsEnableFacebook", 1) == 1 && World.The<Preferences>().GetInt("UserProfileDataInserted") == 1;

    public void InitFacebook() { }
    public bool IsUserLoggedIn() => false;
    public void Login() { }
}
