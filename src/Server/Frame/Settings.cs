using Microsoft.Extensions.Configuration;

namespace Windlings.Server.Frame;

/// <summary>What game and server are both told, in the game's own file. One in the data folder replaces single values.</summary>
public sealed record Settings(string LivePool, string TestPool, string PassPhrase, string ClientId, string LiveAdBucket, string TestAdBucket)
{
    const string FileName = "Services.json";

    public static Settings Read(ServerFolder folder)
    {
        using var files = new ConfigurationManager();
        files.AddJsonFile(Path.Combine(AppContext.BaseDirectory, "content", "Settings", FileName))
            .AddJsonFile(folder.PathOf(FileName), optional: true);
        return files.Get<Settings>()!;
    }
}
