using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.SignalR;
using Orleans;
using Orleans.Configuration;
using Orleans.Hosting;
using StackExchange.Redis;

namespace Windlings.Server.Races;

/// <summary>
/// This server's Orleans silo, alone or with all others that name the same Redis. It takes a second to start, so it has a host of
/// its own and holds up no other service.
/// </summary>
sealed class Cluster(ServerOptions options, IServiceProvider server, IHostApplicationLifetime life) : IHostedService
{
    readonly Lock gate = new();
    Task<IGrainFactory?>? starting;
    IHost? silo;
    bool isStopping;

    /// <summary>Starts the silo if nobody has yet. None if it can't be started; whoever asks next tries again.</summary>
    public Task<IGrainFactory?> Grains
    {
        get
        {
            lock (gate)
            {
                if (isStopping) return Task.FromResult<IGrainFactory?>(null);
                return starting = starting is null or { IsCompleted: true, Result: null } ? Task.Run(Start) : starting;
            }
        }
    }

    /// <summary>The password comes from the environment, as for redis-cli: a command line is there for all to read.</summary>
    public static ConfigurationOptions RedisOf(ServerOptions options) => new()
    {
        EndPoints = { options.Redis! },
        Password = Environment.GetEnvironmentVariable("REDISCLI_AUTH"),
    };

    public Task StartAsync(CancellationToken cancellationToken)
    {
        if (options.RoomsAtOnce) life.ApplicationStarted.Register(() => _ = Grains);        // not before the server has its port
        return Task.CompletedTask;
    }

    public async Task StopAsync(CancellationToken cancellationToken)
    {
        lock (gate) isStopping = true;
        if (starting != null) await ((Task)starting).WaitAsync(cancellationToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (Interlocked.Exchange(ref silo, null) is not { } running) return;
        await running.StopAsync(CancellationToken.None);
        running.Dispose();
    }

    async Task<IGrainFactory?> Start()
    {
        IHost? host = null;
        try
        {
            host = Build();
            await host.StartAsync();
            var grains = host.Services.GetRequiredService<IGrainFactory>();
            silo = host;
            return grains;
        }
        catch (Exception fault)
        {
            options.Log($"The rooms can't be opened: {fault.Message}");
            host?.Dispose();
            return null;
        }
    }

    IHost Build()
    {
        var builder = Host.CreateEmptyApplicationBuilder(new() { ContentRootPath = options.Data });
        builder.Logging.AddProvider(new FaultLog(options.Log)).SetMinimumLevel(LogLevel.Error)      // Orleans warns without cause
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.Critical);
        builder.Services.AddSingleton(server.GetRequiredService<IHubContext<RoomsHub>>())
            .AddSingleton(server.GetRequiredService<RaceClock>()).AddSingleton(server.GetRequiredService<IHostLifetime>());

        var own = new IPEndPoint(options.Reach.Address, options.Reach.Port != 0 ? options.Reach.Port : FreePort(options.Reach.Address));
        return builder.UseOrleans(orleans =>
        {
#pragma warning disable ORLEANSEXP003 // With the usual directory, a server that dies takes some rooms of the others with it.
            if (options.Redis == null) orleans.UseDevelopmentClustering(own);
            else orleans.UseRedisClustering(redis => redis.ConfigurationOptions = RedisOf(options)).AddDistributedGrainDirectory();
#pragma warning restore ORLEANSEXP003
            orleans.ConfigureEndpoints(own.Address, own.Port, gatewayPort: 0)
                .Configure<ClusterOptions>(cluster => cluster.ClusterId = cluster.ServiceId = "windlings");
        }).Build();
    }

    static int FreePort(IPAddress address)
    {
        using var probe = new TcpListener(address, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
