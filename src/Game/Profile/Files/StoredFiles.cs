using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>The files that keep what the player has reached, enciphered as a whole.</summary>
public sealed class StoredFiles : Singleton<StoredFiles>
{
    DataFolder Folder => World.The<DataFolder>();

    /// <summary>Reads a file; none if there is none. One that can't be read is set aside, so that the game goes on with a fresh one.</summary>
    public T? Load<T>(string name, Func<string, T> read) where T : class
    {
        if (Folder.Read(name) is not { } text) return null;
        try
        {
            var plain = DataEncryptor.Instance.Decrypt(text);
            var value = read(plain);
            if (plain == text) Save(name, plain);       // it was not enciphered yet
            return value;
        }
        catch (Exception e)
        {
            Folder.SetAside(name, e.Message);
            return null;
        }
    }

    public void Save(string name, string text) => Folder.Write(name, DataEncryptor.Instance.Encrypt(text));
}
