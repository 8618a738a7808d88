using System.Text.Json;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>The values that tune the game, as its server hands them out.</summary>
sealed class ServerValues(string address) : IRemoteValues
{
    public async Task<IReadOnlyDictionary<string, string>?> Fetch(CancellationToken cancel)
    {
        var answer = await Web.Get(address + Wire.Paths.Values, cancel).ConfigureAwait(false);
        try { return RemoteValuesFile.Read(answer.Text); }
        catch (JsonException e) { throw new RefusedException("The server's values make no sense.", e); }
    }
}
