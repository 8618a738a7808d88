using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using Windlings.Server.Frame;

namespace Windlings.Server.Tests;

public class FrameTests
{
    [Fact]
    public async Task Servers_run_side_by_side_and_come_back_at_their_address()
    {
        using TestServer one = new(), other = new();
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });

        one.Stop();
        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetStringAsync(one.Address + "/myip/"));
        Assert.Equal("127.0.0.1", await http.GetStringAsync(other.Address + "/myip/"));

        one.Start();
        Assert.Equal("127.0.0.1", await http.GetStringAsync(one.Address + "/myip/"));
        Assert.Empty(one.Faults);
    }

    [Fact]
    public async Task A_second_server_can_have_neither_the_folder_nor_the_port_and_logs_nothing()
    {
        using TestServer one = new(), other = new();
        other.Stop();
        foreach (var (folder, port) in new[] { (one.Folder, 0), (other.Folder, new Uri(one.Address).Port) })
            await Assert.ThrowsAnyAsync<IOException>(() => GameServer.Start(new() { Data = folder, Port = port, Log = Assert.Fail }));

        other.Start();
        Assert.Empty(one.Faults);
    }

    [Theory]
    [InlineData("secret", "")]
    [InlineData("sign-in.key", "00")]
    [InlineData("sign-in.pem", "")]
    [InlineData("sign-in.pem", "-----BEGIN PRIVATE KEY-----\nAAAA\n-----END PRIVATE KEY-----")]
    public void A_key_file_that_makes_no_sense_is_named_and_left_alone(string name, string text)
    {
        using var server = new TestServer();
        server.Stop();
        string path = Path.Combine(server.Folder, name);
        File.WriteAllText(path, text);
        Assert.Contains(path, Assert.Throws<InvalidDataException>(server.Start).Message);
        Assert.Equal(text, File.ReadAllText(path));
    }

    [Fact]
    public async Task A_job_that_fails_changes_nothing_and_spares_those_that_share_its_commit()
    {
        using var server = new TestServer();
        var database = server.Get<Database>();
        database.Define("CREATE TABLE Numbers (N)");

        var jobs = Enumerable.Range(0, 100).Select(n => database.Run(sql =>
        {
            sql.Run("INSERT INTO Numbers VALUES ($1)", n);
            if (n % 2 == 1) throw new InvalidOperationException();
        })).ToList();
        await Assert.ThrowsAsync<InvalidOperationException>(() => Task.WhenAll(jobs));
        server.Stop();
        server.Start();

        var kept = await server.Get<Database>().Run(sql => sql.Rows("SELECT N FROM Numbers", row => row.GetInt32(0)).ToList());
        Assert.Equal(Enumerable.Range(0, 50).Select(n => 2 * n), kept);
        Assert.Equal(50, jobs.Count(job => job.IsCompletedSuccessfully));
    }

    [Fact]
    public async Task A_read_waits_for_no_write_and_a_short_job_for_one_long_one_at_most()
    {
        using var server = new TestServer();
        var database = server.Get<Database>();
        using var gate = new ManualResetEventSlim();
        var order = new ConcurrentQueue<string>();

        Task[] jobs =
        [
            database.Run(_ => { gate.Wait(); order.Enqueue("long"); }, takesLong: true),
            database.Run(_ => order.Enqueue("long"), takesLong: true),
            database.Run(sql => { sql.Handle(1 << 20); order.Enqueue("found long"); }),
            database.Run(_ => order.Enqueue("short")),
        ];
        Assert.Equal(1, await database.Read(sql => sql.Rows("SELECT 1", row => row.GetInt32(0)).First()));
        gate.Set();
        await Task.WhenAll(jobs);
        Assert.Equal(["long", "short", "long", "found long"], order);
    }

    [Fact]
    public async Task A_scrub_that_fails_is_the_only_job_to_fail()
    {
        using var server = new TestServer();
        var database = server.Get<Database>();
        database.Define("CREATE TABLE Numbers (N)");

        // As on a disk that has room for the log, but none for the file to grow.
        await database.Run(sql => raw.sqlite3_set_authorizer(
            sql.Rows("SELECT 1", row => raw.sqlite3_db_handle(row.Handle)).First(),
            (object _, int _, string name, string _, string _, string _) => name == "wal_checkpoint" ? raw.SQLITE_DENY : raw.SQLITE_OK,
            null));

        await Assert.ThrowsAsync<SqliteException>(database.Scrub);
        Assert.Equal(1, await database.Run(sql => sql.Run("INSERT INTO Numbers VALUES (1)")));
    }
}
