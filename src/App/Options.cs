using Windlings.Engine;

namespace Windlings.App;

/// <summary>What can be said on the command line.</summary>
sealed record Options(bool Startup, WindowPlace? Size, string? Data)
{
    public const string Usage = """
        Usage: Windlings [--size WIDTHxHEIGHT] [--data FOLDER] [--startup]
          --size     size of the window, for example 720x1280
          --data     folder for saved games and settings
          --startup  leave after the first picture, to time it
        """;

    /// <summary>None if something in them makes no sense.</summary>
    public static Options? Read(string[] args)
    {
        var read = new Options(false, null, null);
        for (int i = 0; i < args.Length; i++)
            switch (args[i])
            {
                case "--startup": read = read with { Startup = true }; break;
                case "--size" when i + 1 < args.Length && WindowPlace.Read(args[++i]) is { } size: read = read with { Size = size }; break;
                case "--data" when i + 1 < args.Length && args[++i] != "": read = read with { Data = args[i] }; break;
                default: return null;
            }
        return read;
    }
}
