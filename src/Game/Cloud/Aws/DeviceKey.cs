using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>The secret by which our own server knows this device, drawn once for each. Only its user can read its file.</summary>
public sealed class DeviceKey(DataFolder folder, string name)
{
    public const string FileName = "DeviceKey.txt";
    const int Length = 64;

    readonly Lock drawing = new();

    /// <summary>Called on an errand's thread. Throws if a new key can't be stored, since all that the server ties to it would be lost.</summary>
    public string Read()
    {
        lock (drawing)
        {
            if (folder.Read(name)?.Trim() is { Length: Length } known && known.All(char.IsAsciiHexDigit)) return known;
            string drawn = RandomNumberGenerator.GetHexString(Length, lowercase: true);
            if (!folder.TryWriteNow(name, Encoding.ASCII.GetBytes(drawn), out var fault, isSecret: true)) throw new IOException(fault);
            return drawn;
        }
    }
}
