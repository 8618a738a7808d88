using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>
/// What no row holds of a player: skipped levels, the day's mazes, how far the awards are, and some counts. It is kept while this machine is
/// on another row, and comes back with their own.
/// </summary>
static class AbsentPlayers
{
    /// <summary>The folder of their files.</summary>
    public const string Folder = "Players/";

    static readonly string[] Counts = ["TotalAdsSeen", "TotalAdBannerClicked", "TotalPlayedDays"];

    static UserProfile Profile => UserProfile.Instance;
    static Preferences Preferences => World.Current.The<Preferences>();

    static string NameOf(string row) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(row)), 0, 16);

    public static void Keep(string row)
    {
        if (row == "") return;
        string name = NameOf(row);
        XmlToClass.ClassToXml(Profile._UserProfileData, Folder + name);
        UserDataManager.Instance.KeepAwards($"{Folder}{name}-awards.xml");
        foreach (string count in Counts) Preferences.SetInt($"{count}:{name}", Preferences.GetInt(count));
    }

    /// <summary>Gives a fresh record what is known of the player whose row it will take.</summary>
    public static void Restore(string row)
    {
        string name = NameOf(row);
        if (XmlToClass.xmlToClass<UserProfileData>(Folder + name) is not { } kept) return;
        Profile._UserProfileData.TakeUnshared(kept);
        UserDataManager.Instance.BeginAwards($"{Folder}{name}-awards.xml");
        foreach (string count in Counts) Preferences.SetInt(count, Preferences.GetInt($"{count}:{name}"));
    }
}
