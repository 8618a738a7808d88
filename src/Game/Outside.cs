namespace Windlings.Game;

/// <summary>
/// What a game is handed as it begins. As it is made, it is what a player gets who only starts the game; the command line and
/// the tests replace single things: <c>new Outside().Setting("server", address).With&lt;IAdNetwork&gt;(late)</c>.
/// </summary>
public sealed record Outside
{
    /// <summary>The game of those who make levels.</summary>
    public bool Creator { get; init; }

    /// <summary>The picture tool opens in the place of the menu.</summary>
    public bool Pictures { get; init; }

    /// <summary>A build for developers, who don't wait a week for an erasure.</summary>
    public bool Development { get; init; }

    internal KeyValuePair<string, string>[] Settings { get; private init; } = [];
    (Type Kind, object Service)[] Services { get; init; } = [];

    /// <summary>Replaces one of the <see cref="ServiceSettings"/>.</summary>
    public Outside Setting(string name, string value) => this with { Settings = [.. Settings, new(name, value)] };

    /// <summary>Replaces the usual service of a kind.</summary>
    public Outside With<T>(T service) where T : class => this with { Services = [.. Services, (typeof(T), service)] };

    /// <summary>The service that was handed in for a kind, if any.</summary>
    public T? Given<T>() where T : class => (T?)Array.FindLast(Services, given => given.Kind == typeof(T)).Service;
}
