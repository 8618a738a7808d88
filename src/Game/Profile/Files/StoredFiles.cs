using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>The files that keep what the player has reached, enciphered as a whole unless the caller says otherwise.</summary>
public static class StoredFiles
{
    internal static DataFolder Folder => World.Current.The<DataFolder>();

    /// <summary>Reads a file; none if there is none. One that makes no sense is set aside, and a fresh one begins.</summary>
    public static T? Load<T>(string name, Func<string, T> read, bool isEncrypted = true) where T : class
    {
        if (Folder.Read(name) is not { } text) return null;
        try
        {
            var plain = isEncrypted ? DataEncryptor.Instance.Decrypt(text) : text;
            var value = read(plain);
            if (isEncrypted && plain == text) Save(name, plain);        // an older version left it plain
            return value;
        }
        catch (Exception e)
        {
            Folder.SetAside(name, e.Message);
            return null;
        }
    }

    public static void Save(string name, string text, bool doEncrypt = true) =>
        Folder.Write(name, doEncrypt ? DataEncryptor.Instance.Encrypt(text) : text);
}
