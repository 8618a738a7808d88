using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection.Extensions;
using Windlings.Rules.Races;

namespace Windlings.Server.Races;

/// <summary>The rooms in which two players race: a hub for their lines, and a grain for each room.</summary>
sealed class RaceRooms : IService
{
    public void Add(WebApplicationBuilder builder, ServerOptions options)
    {
        // A picture grows by a third as text.
        var lines = builder.Services.AddSignalR(hub => hub.MaximumReceiveMessageSize = 2 * RoomWire.LargestPicture);
        if (options.Redis != null) lines.AddStackExchangeRedis(redis => redis.Configuration = Cluster.RedisOf(options));
        builder.Services.Replace(ServiceDescriptor.Singleton<IHubProtocol, RoomsProtocol>());
        builder.Services.AddSingleton<RaceClock>().AddSingleton<Cluster>()
            .AddHostedService(services => services.GetRequiredService<Cluster>());
    }

    public void Map(WebApplication app) => app.MapHub<RoomsHub>(RoomWire.Path, line => line.Transports = HttpTransportType.WebSockets);
}

/// <summary>The clock of all races, by which starts are set and lines fall silent: Unix time in seconds.</summary>
sealed class RaceClock(TimeProvider time)
{
    public double Now => (time.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;
}
