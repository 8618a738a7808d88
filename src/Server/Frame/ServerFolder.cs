using System.Security.Cryptography;
using System.Text;

namespace Windlings.Server.Frame;

/// <summary>Where the server keeps all that outlives it. What it makes there, only its user can read.</summary>
public sealed class ServerFolder
{
    const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public ServerFolder(string path) => Root = (OperatingSystem.IsWindows()
        ? Directory.CreateDirectory(path)
        : Directory.CreateDirectory(path, OwnerOnly | UnixFileMode.UserExecute)).FullName;

    public string Root { get; }

    public string PathOf(string name) => Path.Combine(Root, name);

    /// <summary>Keeps other servers out until it is closed, which the system does when the process dies.</summary>
    public FileStream Hold() => Open(PathOf("server.lock"), FileMode.OpenOrCreate);

    /// <summary>A key of 64 hexadecimal digits.</summary>
    public string Secret(string name) => Key(name, () => RandomNumberGenerator.GetHexString(64), text =>
        Convert.FromHexString(text).Length == 32 ? text : throw new FormatException());

    /// <summary>What <paramref name="read"/> makes of a file that the first start writes.</summary>
    /// <exception cref="InvalidDataException">It holds no key.</exception>
    public T Key<T>(string name, Func<string> make, Func<string, T> read)
    {
        string path = Kept(name, make);
        try
        {
            return read(File.ReadAllText(path).Trim());
        }
        catch (Exception fault) when (fault is FormatException or ArgumentException or CryptographicException)
        {
            throw new InvalidDataException($"{path} holds no key. Remove it, and a new one is made.");
        }
    }

    /// <summary>The path of a file that the first start writes, whole or not at all, and later starts find.</summary>
    public string Kept(string name, Func<string> make)
    {
        string path = PathOf(name), draft = path + ".new";
        if (File.Exists(path)) return path;

        using (var file = Open(draft, FileMode.Create))
        {
            file.Write(Encoding.UTF8.GetBytes(make()));
            file.Flush(flushToDisk: true);
        }
        File.Move(draft, path);
        return path;
    }

    static FileStream Open(string path, FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        return new(path, options);
    }
}
