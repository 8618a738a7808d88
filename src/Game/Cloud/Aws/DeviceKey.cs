using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>The secret by which our own server knows this device. It is drawn once; only its user can read its file.</summary>
public sealed class DeviceKey(DataFolder folder)
{
    public const string FileName = "DeviceKey.txt";

    readonly Lock drawing = new();

    /// <summary>For the work of an errand, which fails if the key can't be kept: whatever it came to own would be lost.</summary>
    public string Read()
    {
        lock (drawing)
        {
            if (folder.Read(FileName)?.Trim() is { Length: > 0 } known && known.All(char.IsAsciiHexDigit)) return known;
            string drawn = RandomNumberGenerator.GetHexString(64, lowercase: true);
            if (!folder.TryWriteNow(FileName, Encoding.ASCII.GetBytes(drawn), out var fault, isSecret: true)) throw new IOException(fault);
            return drawn;
        }
    }
}
