using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>
/// What must be so before a game may begin. One that went on without its key, or without a file that is only out of reach just now,
/// would take the player for a new one.
/// </summary>
public static class SavedGame
{
    static readonly string[] Installed =
    [
        DataEncryptor.KeyFile, $"DataFiles/{UserDataManager.FileName}", "DefaultLevel.xml",
        "Locales/Locale.xml", "Locales/strings-EN.xml", $"Settings/{ServiceSettings.FileName}",
    ];

    static readonly string[] Stored =
        [$"{UserProfileData.FileName}.xml", UserDataManager.FileName, RemoteConfig.FileName, ServiceSettings.FileName];

    /// <summary>Gives a game its folder and its preferences.</summary>
    /// <param name="packaged">Reads a file that comes with the game.</param>
    /// <param name="sleep">Waits between two tries to get at a stored file.</param>
    /// <exception cref="StorageException">The game can't begin. No stored file has been changed.</exception>
    public static void Open(World world, string path, Func<string, string>? packaged = null, Action<TimeSpan>? sleep = null)
    {
        foreach (var file in Installed) Check(file, packaged ?? Package.Text);
        var folder = world.Offer(new DataFolder(path, world.Log, sleep));
        foreach (var file in Stored) folder.ReadBytes(file);
        world.Offer(new Preferences(folder));
    }

    static void Check(string file, Func<string, string> packaged)
    {
        try
        {
            int length = Encoding.UTF8.GetByteCount(packaged(file).Trim());
            if (file == DataEncryptor.KeyFile ? length == DataEncryptor.KeyLength : length > 0) return;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }      // told like one that is cut
        throw new StorageException($"The installation is broken: content/{file} is missing or damaged.\n" +
            "Please install the game again; what you have reached is untouched.");
    }
}
