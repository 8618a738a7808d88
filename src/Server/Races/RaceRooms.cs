using Microsoft.AspNetCore.Http.Connections;
using Windlings.Rules.Races;

namespace Windlings.Server.Races;

/// <summary>The rooms in which two players race: a hub for their lines, and a grain for each room.</summary>
sealed class RaceRooms : IService
{
    public void Add(WebApplicationBuilder builder, ServerOptions options)
    {
        var lines = builder.Services.AddSignalR(hub =>
        {
            hub.MaximumReceiveMessageSize = 2 * RoomWire.LargestPicture;        // a picture grows by a third as text
            hub.ClientTimeoutInterval = TimeSpan.FromSeconds(RoomWire.Silence);
        });
        if (options.Redis != null) lines.AddStackExchangeRedis(redis => redis.Configuration = Cluster.RedisOf(options));
        builder.Services.AddSingleton<Cluster>().AddHostedService(services => services.GetRequiredService<Cluster>());
    }

    public void Map(WebApplication app) => app.MapHub<RoomsHub>(RoomWire.Path, line => line.Transports = HttpTransportType.WebSockets);
}
