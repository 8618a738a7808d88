using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Reminders;

namespace Windlings.App;

/// <summary>What can be said on the command line.</summary>
sealed record Options(bool Startup, WindowPlace? Size, string? Data, Outside Outside)
{
    public const string Usage = """
        Usage: Windlings [--size WIDTHxHEIGHT] [--data FOLDER] [--server URL] [--creator | --pictures] [--startup]
          --size      size of the window, for example 720x1280
          --data      folder for saved games and settings
          --server    address of a server, as ./serve prints it: https://, or http:// on this machine
          --creator   the game of level designers, with the editor
          --pictures  the tool that cuts pictures into puzzles
          --startup   leave after the first picture, to time it
        Windlings --notice TEXT shows a reminder on the desktop, and ends.
        """;

    /// <summary>The makers' tools keep their files apart from the player's.</summary>
    public string Folder => Data ?? DataFolder.Usual(Outside.Creator || Outside.Pictures ? "Windlings-creator" : "Windlings");

    /// <summary>What the game is handed. Only the player's own game leaves reminders behind, so that no test or tool does.</summary>
    public Outside Handed
    {
        get
        {
            if (Outside.Creator || Outside.Pictures) return Outside;
            var notices = new DesktopNotices(Data == null && !Startup ? Environment.ProcessPath : null);
#if DEBUG
            return Outside.With<INotices>(notices) with { Development = true };
#else
            return Outside.With<INotices>(notices);
#endif
        }
    }

    /// <summary>None if something in them makes no sense.</summary>
    public static Options? Read(string[] args)
    {
        var read = new Options(false, null, null, new());
        for (int i = 0; i < args.Length; i++)
            switch (args[i])
            {
                case "--startup": read = read with { Startup = true }; break;
                case "--size" when i + 1 < args.Length && WindowPlace.Read(args[++i]) is { } size: read = read with { Size = size }; break;
                case "--data" when i + 1 < args.Length && args[++i] != "": read = read with { Data = args[i] }; break;
                case "--server" when i + 1 < args.Length && ServiceSettings.IsSafe(args[++i]):
                    read = read with { Outside = read.Outside.Setting("server", args[i]) };
                    break;
                case "--creator": read = read with { Outside = read.Outside with { Creator = true } }; break;
                case "--pictures": read = read with { Outside = read.Outside with { Pictures = true } }; break;
                default: return null;
            }
        return read;
    }
}
