using Microsoft.Data.Sqlite;
using Windlings.Server.Identity;
using Windlings.Server.Reports;
using Windlings.Server.SignIn;
using Windlings.Server.Tables;

namespace Windlings.Server.Erasure;

/// <summary>At the start and each hour, erases the players who have asked for it and whose days of grace are over.</summary>
sealed class ErasureService : IService
{
    public void Add(WebApplicationBuilder builder, ServerOptions options) => builder.Services.AddHostedService<Eraser>();

    sealed class Eraser(Database database, TimeProvider time, ServerOptions options) : BackgroundService
    {
        readonly PeriodicTimer hours = new(TimeSpan.FromHours(1), time);

        /// <summary>The first round is over before the server listens.</summary>
        public override async Task StartAsync(CancellationToken cancellationToken)
        {
            await Round();
            await base.StartAsync(cancellationToken);
        }

        protected override async Task ExecuteAsync(CancellationToken stoppingToken)
        {
            using (hours)
                while (await hours.WaitForNextTickAsync(stoppingToken)) await Round();
        }

        async Task Round()
        {
            try
            {
                var today = DateOnly.FromDateTime(time.GetUtcNow().UtcDateTime);
                await database.Run(sql =>
                {
                    foreach (var request in sql.Walk(Table.DeleteRequests).ToList())
                        if (LastDay(request) < today) Erase(sql, Table.DeleteRequests.KeyOf(request).Hash);
                });
                await database.Scrub();
            }
            catch (SqliteException fault)
            {
                options.Log($"Erasures wait for the next hour: {fault.Message}");
            }
        }
    }

    /// <summary>Only the date counts: the time beside it is the day's end, written as 11:59.</summary>
    static DateOnly? LastDay(Item request) =>
        DateOnly.TryParseExact(request.Text("Delete_Time")?.Split(' ')[0], "yyyy-MM-dd", out var day) ? day : null;

    static void Erase(Sql sql, string identity)
    {
        string? account = sql.Get(Table.Profiles, identity)?.Text(Table.FacebookId);
        foreach (var table in Table.All.Where(table => table != Table.Constants)) sql.Delete(table, identity);
        if (sql.OwnerOf(identity) is { } device) sql.Delete(Table.Reports, ReportService.Nameless(device));
        sql.ForgetIdentity(identity);

        // The account holds the player's name too. It goes with the last profile that it leads to.
        if (account == null || sql.Walk(Table.Profiles, (Table.FacebookId, account)).Any()) return;
        Accounts.Forget(sql, account);
        sql.ForgetProofs(account);
    }
}
