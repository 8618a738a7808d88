using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>The cipher of the stored files. The same text always gives the same cipher text, which is plain Base64.</summary>
public sealed class DataEncryptor : Singleton<DataEncryptor>
{
    readonly Aes aes = Aes.Create();

    /// <summary>The key is a setting. Another key can't read what this one wrote.</summary>
    internal const string KeyFile = "Settings/StoredFileKey.txt";
    internal const int KeyLength = 32;

    protected override void OnCreated() => aes.Key = Encoding.UTF8.GetBytes(Package.Text(KeyFile).Trim());

    protected override void OnDestroyed() => aes.Dispose();

    public string Encrypt(string toEncrypt) => Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(toEncrypt), PaddingMode.PKCS7));

    /// <summary>Gives back a text as it is if it was never enciphered.</summary>
    public string Decrypt(string toDecrypt)
    {
        byte[] cipher;
        try { cipher = Convert.FromBase64String(toDecrypt); }
        catch (FormatException e)
        {
            World.Log($"Read as plain text: {e.Message}");
            return toDecrypt;
        }
        return Encoding.UTF8.GetString(aes.DecryptEcb(cipher, PaddingMode.PKCS7));
    }

    /// <summary>A cipher text that can name a file or a folder.</summary>
    public string GetEncryptedString(string toEncrypt) => Encrypt(toEncrypt).Replace('/', '#');

    public static string EncryptBase64(string toEncrypt) => Convert.ToBase64String(Encoding.UTF8.GetBytes(toEncrypt));
    public static string DecryptBase64(string toDecrypt) => Encoding.UTF8.GetString(Convert.FromBase64String(toDecrypt));
}
