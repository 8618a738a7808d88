using System.Net;

namespace Windlings.Server.Tests;

public class SignInTests : ServerTest
{
    /// <summary>What the page says to a name and a password. None if it lets the player in.</summary>
    async Task<string?> Complaint(string name, string password, string sender = "127.0.0.1")
    {
        Server.Intercept = http =>
        {
            http.Connection.RemoteIpAddress = IPAddress.Parse(sender);
            return Task.FromResult(false);
        };
        using var answer = await Browser.Submit((await OpenId().PrepareLoginAsync()).StartUrl, name, password);
        return answer.Headers.Location != null ? null : (await answer.Content.ReadAsStringAsync()).Split("role=\"alert\">")[1];
    }

    [Fact]
    public async Task A_new_name_makes_an_account_that_outlives_a_restart_and_is_proved_for_the_device_that_asks()
    {
        var player = await Player("key");
        string token = await SignIn(" Änne ");
        Server.Stop();
        Server.Start();

        var (id, name) = Assert.NotNull(await Me(token, "other"));
        Assert.Equal("Änne", name);
        await Refused("AccessDeniedException", () => Update(player, player.Id, "SET FacebookId = :v", (":v", id)));

        Assert.Equal((id, name), await Me(await SignIn("änne"), "key"));
        await Update(player, player.Id, "SET FacebookId = :v", (":v", id));

        Assert.NotEqual(id, (await Me(await SignIn("Bob"), "key"))?.Id);
        Assert.Null(await Me(token[..^8] + "AAAAAAAA", "key"));
        Assert.Equal("PNG"u8.ToArray(), (await Http.GetByteArrayAsync($"{Server.Address}/{id}/picture?type=large"))[1..4]);
    }

    [Fact]
    public async Task Where_too_many_have_signed_in_new_names_and_devices_are_refused_and_known_ones_are_not()
    {
        var ann = await Me(await SignIn("Ann"), "key");
        UseUp("Accounts");
        UseUp("Proofs");
        string token = await SignIn("Ann");
        Assert.Equal(ann, await Me(token, "key"));
        await Assert.ThrowsAnyAsync<Exception>(() => Me(token, "another key"));
        await Assert.ThrowsAnyAsync<Exception>(() => SignIn("Bob"));
    }

    [Fact]
    public async Task Wrong_passwords_are_slowed_down_also_when_they_come_at_once()
    {
        await SignIn("Ann", "the right one");
        var complaints = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Complaint("Ann", "a wrong one")));
        Assert.Equal(5, complaints.Count(each => each!.StartsWith("Too many", StringComparison.Ordinal)));
        Assert.StartsWith("Too many", await Complaint("Ann", "the right one"));

        Clock.Now += TimeSpan.FromSeconds(2);
        Assert.StartsWith("That isn", await Complaint("Ann", "a wrong one"));
        Assert.Contains("in 4 s", await Complaint("Ann", "the right one"));
        Clock.Now += TimeSpan.FromSeconds(4);
        Assert.Null(await Complaint("Ann", "the right one"));
        Assert.Null(await Complaint("Ann", "the right one"));
    }

    [Fact]
    public async Task Wrong_passwords_keep_the_owner_out_only_from_a_hundred_on()
    {
        await SignIn("Ann", "the right one");
        for (int i = 0; i < 99; i++) Assert.StartsWith("That isn", await Complaint("Ann", "a wrong one", $"10.0.0.{i / 3}"));
        Assert.StartsWith("Too many", await Complaint("Ann", "a wrong one", "10.0.0.1"));
        Assert.StartsWith("That isn", await Complaint("Ann", "a slip of the owner"));

        Assert.StartsWith("Too many", await Complaint("Ann", "the right one"));
        Clock.Now += TimeSpan.FromSeconds(2);
        Assert.Null(await Complaint("Ann", "the right one"));
    }

    [Fact]
    public async Task One_who_guesses_all_day_does_not_keep_the_owner_out()
    {
        await SignIn("Ann", "the right one");
        for (int i = 0; i < 100; i++)
        {
            Clock.Now += TimeSpan.FromMinutes(5);
            Assert.StartsWith("That isn", await Complaint("Ann", "a wrong one", "10.0.0.1"));
        }
        Assert.Null(await Complaint("Ann", "the right one"));
    }

    [Fact]
    public async Task The_page_shows_what_it_was_sent_only_as_text_and_never_the_password()
    {
        string address = (await OpenId().PrepareLoginAsync()).StartUrl + "&nonce=%22%3E%3Cb%3E&stray=stray";
        using var answer = await Browser.Submit(address, "\"><b>", "tiny");
        string page = await answer.Content.ReadAsStringAsync();
        Assert.Contains("A password has 8", page);
        Assert.Contains("&lt;b&gt;", page);
        Assert.DoesNotContain("<b>", page);
        Assert.DoesNotContain("stray", page);
        Assert.DoesNotContain("tiny", page);

        using var broken = await Browser.Submit(address, "\0", "open sesame");
        Assert.Equal(HttpStatusCode.BadRequest, broken.StatusCode);
        using var large = await Browser.Submit(address, new('a', 64 << 10), "open sesame");
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, large.StatusCode);
    }

    [Theory]
    [InlineData("http://127.0.0.1:5/signed-in", true)]
    [InlineData("http://[::1]:5/", true)]
    [InlineData("http://localhost:5/", true)]
    [InlineData("http://loopback:5/", false)]
    [InlineData("http://127.1:5/", false)]
    [InlineData("http://localhost.example.org:5/", false)]
    [InlineData("http://127.0.0.1:5@example.org:5/", false)]
    [InlineData("http://@[::1]@example.org:5/", false)]
    [InlineData("http://[::1]:5/\\@example.org", false)]
    [InlineData("http://127.0.0.1:5/?a", false)]
    [InlineData("http://127.0.0.1:5/ü", false)]
    [InlineData("http://127.0.0.1:5/\n", false)]
    [InlineData("file://127.0.0.1:5/", false)]
    [InlineData("http://127.0.0.1:5/", false, "another")]
    [InlineData("http://127.0.0.1:5/", false, "windlings", "plain")]
    public async Task Only_the_game_signs_in_and_only_back_to_its_own_machine(
        string back, bool isAsked, string client = "windlings", string challenge = "S256")
    {
        using var answer = await Http.GetAsync((await OpenId(back, client).PrepareLoginAsync()).StartUrl.Replace("S256", challenge));
        Assert.Equal(isAsked ? HttpStatusCode.OK : HttpStatusCode.BadRequest, answer.StatusCode);
    }

    /// <summary>That nothing is logged is seen at the end of each test.</summary>
    [Theory]
    [InlineData("/myip/", "xn--", null)]
    [InlineData("/me", "a..b", null)]
    [InlineData("/connect/authorize?client_id=windlings&response_type=code&code_challenge_method=S256"
        + "&code_challenge=0123456789012345678901234567890123456789012", null, null)]
    [InlineData("/connect/authorize?client_id=windlings&response_type=code%20code&redirect_uri=http://127.0.0.1:5/"
        + "&code_challenge_method=S256&code_challenge=0123456789012345678901234567890123456789012", null, null)]
    [InlineData("/connect/authorize", null, "application/x-www-form-urlencoded; charset=utf-7")]
    [InlineData("/connect/token", null, "application/x-www-form-urlencoded;;")]
    public async Task A_request_that_makes_no_sense_is_refused_and_not_logged(string path, string? host, string? form)
    {
        using var request = new HttpRequestMessage(form == null ? HttpMethod.Get : HttpMethod.Post, Server.Address + path);
        if (host != null) request.Headers.TryAddWithoutValidation("Host", host);
        if (form != null)
        {
            request.Content = new ByteArrayContent("name=Ann"u8.ToArray());
            request.Content.Headers.TryAddWithoutValidation("Content-Type", form);
        }
        using var answer = await Http.SendAsync(request);
        Assert.Equal(HttpStatusCode.BadRequest, answer.StatusCode);
    }

    [Theory]
    [InlineData("another", "http://127.0.0.1:1/")]
    [InlineData("windlings", "http://127.0.0.1:2/")]
    public async Task A_code_is_good_only_for_who_asked_for_it(string client, string back)
    {
        var state = await OpenId().PrepareLoginAsync();
        using var answer = await Browser.Submit(state.StartUrl, "Ann", "open sesame");
        state.RedirectUri = back;
        Assert.Contains("invalid_", (await OpenId(client: client).ProcessResponseAsync(answer.Headers.Location!.Query, state)).Error);
    }

    [Fact]
    public async Task A_code_is_good_once_and_with_its_verifier()
    {
        var client = OpenId();
        var state = await client.PrepareLoginAsync();
        using var answer = await Browser.Submit(state.StartUrl, "Ann", "open sesame");
        async Task<string?> Redeem() => (await client.ProcessResponseAsync(answer.Headers.Location!.Query, state)).Error;

        string verifier = state.CodeVerifier;
        state.CodeVerifier = new('a', 43);
        Assert.Contains("invalid_grant", await Redeem());
        state.CodeVerifier = verifier;
        Assert.Null(await Redeem());
        Server.Stop();
        Server.Start();
        Assert.Contains("invalid_grant", await Redeem());
    }
}
