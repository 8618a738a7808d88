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
                bool IsDue(Sql sql, string identity) => sql.Get(Table.DeleteRequests, identity) is { } request && LastDay(request) < today;

                // One at a time, as there may be many and a row can be large.
                foreach (string identity in await database.Read(sql => sql.HashKeys(Table.DeleteRequests)))
                    if (await database.Read(sql => IsDue(sql, identity)))
                        await database.Run(sql =>
                        {
                            if (IsDue(sql, identity)) Erase(sql, identity);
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
        string? account = AccountOf(sql, identity);
        EraseRows(sql, identity);

        // The account holds the player's name too. It goes with the last profile that it leads to.
        if (account == null || sql.Walk(Table.Profiles, (Table.FacebookId, account)).Any()) return;

        // A device that took over the account's profile has left its own behind, with the letters and reports of that time.
        foreach (string left in sql.IdentitiesAround(account).Where(other => AccountOf(sql, other) == null)) EraseRows(sql, left);
        Accounts.Forget(sql, account);
        sql.ForgetProofs(account);
    }

    static string? AccountOf(Sql sql, string identity) =>
        sql.Get(Table.Profiles, identity)?.Text(Table.FacebookId) is { } account and not Wire.NoAccount ? account : null;

    static void EraseRows(Sql sql, string identity)
    {
        foreach (var table in Table.All.Where(table => table != Table.Constants)) sql.Delete(table, identity);
        if (sql.OwnerOf(identity) is { } device) sql.Delete(Table.Reports, ReportService.Nameless(device));
        sql.ForgetIdentity(identity);
    }
}
