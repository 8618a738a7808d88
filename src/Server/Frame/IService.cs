namespace Windlings.Server.Frame;

/// <summary>One thing that the server does for the game. It has a folder, and a line in <see cref="GameServer"/>.</summary>
public interface IService
{
    /// <summary>Registers what it needs. The options, the time, <see cref="ServerFolder"/> and <see cref="Database"/> are there.</summary>
    void Add(WebApplicationBuilder builder, ServerOptions options) { }

    /// <summary>Says which requests it answers.</summary>
    void Map(WebApplication app) { }
}
