using System.Net;

namespace Windlings.Server;

/// <summary>What a server is started with: by its command line, or by whoever starts one in their own process.</summary>
public sealed record ServerOptions
{
    public const string Usage = """
        Usage: ./serve [--port N] [--data FOLDER] [--public URL] [--redis HOST:PORT [--reach IP[:PORT]]]
        Serves the game on 127.0.0.1. Games find it with ./play --server URL.
          --port    where it listens: 8470 unless told, 0 takes a free one
          --data    folder for its database, its keys and the maker's key ("credentials")
          --public  the address at which players reach it through a reverse proxy: see docs/server.md
          --redis   servers that name the same Redis share their race rooms; its password is read from REDISCLI_AUTH
          --reach   where those servers reach this one, on a private network: 127.0.0.1 and a free port unless told
        """;

    public int Port { get; init; } = 8470;

    public string Data { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Windlings-Server");

    public Uri? Public { get; init; }

    public string? Redis { get; init; }
    public IPEndPoint Reach { get; init; } = new(IPAddress.Loopback, 0);

    /// <summary>The race rooms open with the server. Otherwise they wait for the first player, and cost nothing until then.</summary>
    public bool RoomsAtOnce { get; init; }

    /// <summary>What storage holds before anything is put: a folder for each bucket.</summary>
    public string Shipped { get; init; } = Path.Combine(AppContext.BaseDirectory, "content", "Storage");

    /// <summary>The calendar that players are told. Signatures and tokens always go by the real time.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    public TimeSpan CredentialsLast { get; init; } = TimeSpan.FromHours(1);

    /// <summary>So many bytes of the disk no object takes. On a full one players couldn't save, and nothing could be deleted.</summary>
    public long KeptFree { get; init; } = 100 << 20;

    /// <summary>Hears faults, and nothing else.</summary>
    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    /// <summary>None if something in them makes no sense.</summary>
    public static ServerOptions? Read(string[] args)
    {
        var read = new ServerOptions { RoomsAtOnce = true };
        for (int i = 0; i < args.Length && read != null; i += 2)
            read = (args[i], args.ElementAtOrDefault(i + 1)) switch
            {
                ("--port", var text) when ushort.TryParse(text, out ushort port) => read with { Port = port },
                ("--data", { Length: > 0 } folder) => read with { Data = folder },
                ("--public", var text) when Uri.TryCreate(text, UriKind.Absolute, out var url) && IsSite(url) => read with { Public = url },
                ("--redis", { Length: > 0 } redis) => read with { Redis = redis },
                ("--reach", { } text) when IPEndPoint.TryParse(text, out var reach) => read with { Reach = reach },
                _ => null,
            };
        return read;
    }

    static bool IsSite(Uri url) => url.PathAndQuery == "/" && (url.Scheme == "https" || url is { Scheme: "http", IsLoopback: true });
}
