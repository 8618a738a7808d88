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
    public void InitFacebook() { }
    public bool IsUserLoggedIn() => false;
    public void Login() { }
}
