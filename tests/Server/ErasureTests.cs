using System.Text;

namespace Windlings.Server.Tests;

public class ErasureTests : ServerTest
{
    /// <summary>A player who has left traces everywhere, and asks to be erased.</summary>
    async Task<(StockClient Player, string Token)> Leaving(string name, string due)
    {
        var player = await Player(name);
        string token = await SignIn(name), account = (await Me(token, name))!.Value.Id;
        await Update(player, player.Id, "SET FacebookId = :id,UserName = :name", (":id", account), (":name", name));
        foreach (string table in new[] { Wire.Tables.SupportData, Wire.Tables.FeedbackData })
            await player.Tables.PutItemAsync(table, Of(("Unique_Id", player.Id), ("RegisterDate", "today"), ("Comment", name)));
        await Report(name, ReportTests.Batch(player.Id, name));
        await Report(name, ReportTests.Batch("", name));
        await player.Tables.PutItemAsync(Wire.Tables.DeleteRequests, Of(("Unique_Id", player.Id), ("Delete_Time", due)));
        return (player, token);
    }

    bool IsOnDisk(string text) =>
        Directory.GetFiles(Server.Folder, "server.db*").Any(path => ReadOpen(path).AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) >= 0);

    /// <summary>Reads a file that the server holds open, which Windows allows only to those who share it.</summary>
    static byte[] ReadOpen(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    [Fact]
    public async Task Once_their_last_day_is_over_nothing_of_a_player_is_left()
    {
        Assert.Equal("2024-03-10 20:15:00", await Http.GetStringAsync(Server.Address + "/razudor2/brindleholt/vkq_api/GetServerTime.php"));
        var first = await Leaving("Annabelle", "2024-03-16 11:59:00");
        var second = await Leaving("Bartholomew", "2024-03-17 11:59:00");
        var third = await Leaving("Cornelius", "soon");

        Clock.Now = new(2024, 3, 17, 23, 30, 0, TimeSpan.Zero);
        Server.Stop();
        Server.Start();
        Assert.False(IsOnDisk("Annabelle") || IsOnDisk(first.Player.Id));
        Assert.True(IsOnDisk("Bartholomew"));
        Assert.Null(await Me(first.Token, "Annabelle"));
        await Refused("AccessDeniedException", () => Update(first.Player, first.Player.Id, "SET Coins = :v", (":v", 1)));

        Clock.PassAnHour();
        Assert.True(SpinWait.SpinUntil(() => Server.Row(second.Player.Id) == null, TimeSpan.FromMinutes(1)));
        Assert.NotNull(Server.Row(third.Player.Id));
        Assert.NotNull(await Me(third.Token, "Cornelius"));
    }

    [Fact]
    public async Task What_a_second_device_has_left_behind_goes_too_but_no_other_account_on_it()
    {
        var (_, token) = await Leaving("Annabelle", "2024-03-09 11:59:00");
        var (left, housemate, stranger) = (await Player("laptop"), await Player("laptop"), await Player("elsewhere"));
        await Update(left, left.Id, "SET FacebookId = :id,UserName = :name", (":id", Wire.NoAccount), (":name", "Annabelle"));
        await left.Tables.PutItemAsync(Wire.Tables.SupportData, Of(("Unique_Id", left.Id), ("RegisterDate", "then")));
        await Me(token, "laptop");
        await Update(housemate, housemate.Id, "SET FacebookId = :id", (":id", (await Me(await SignIn("Bob"), "laptop"))!.Value.Id));
        await Update(stranger, stranger.Id, "SET FacebookId = :id", (":id", Wire.NoAccount));

        Server.Stop();
        Server.Start();
        Assert.False(IsOnDisk("Annabelle") || IsOnDisk(left.Id));
        Assert.All([housemate, stranger], other => Assert.NotNull(Server.Row(other.Id)));
    }

    [Fact]
    public async Task An_account_outlives_a_profile_while_another_leads_to_it()
    {
        var (home, token) = await Leaving("Annabelle", "2024-03-09 11:59:00");
        var away = await Player("laptop");
        await Update(away, away.Id, "SET FacebookId = :id", (":id", (await Me(token, "laptop"))!.Value.Id));

        Server.Stop();
        Server.Start();
        Assert.Null(Server.Row(home.Id));
        Assert.NotNull(Server.Row(away.Id));
        Assert.NotNull(await Me(token, "laptop"));
    }
}
