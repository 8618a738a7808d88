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

    /// <summary>The path of a file that the first start writes, whole or not at all, and later starts find.</summary>
    public string Kept(string name, Func<string> make)
    {
        string path = PathOf(name), draft = path + ".new";
        if (File.Exists(path)) return path;

        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using (var file = new FileStream(draft, options))
        {
            file.Write(Encoding.UTF8.GetBytes(make()));
            file.Flush(flushToDisk: true);
        }
        File.Move(draft, path);
        return path;
    }
}
