/*
 * Follows a request to erase the player's data from the tap on "erase" to the wipe of the machine
 * and of the server's rows, or to its withdrawal with "keep". Tests without a server restart the
 * game by opening a second one on the same folder; those with a server mostly use CloudDevice and
 * its Restart. Time runs on separate clocks: calendar drives the servers that are given it, while
 * Later and SetClock move a single machine. Several servers are stopped and started again after
 * the calendar has moved, and their due rows are gone afterwards.
 */
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Headless;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game.Services;

public sealed class ErasureTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no two cases share this folder or the
    /// calendar.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("windlings").FullName;
    readonly Calendar calendar = new();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    sealed class Calendar : TimeProvider
    {
        /// <summary>
        /// A request made on this day ends on 17 March at 23:59, seven days on and at the last
        /// minute of the day.
        /// </summary>
        public DateTimeOffset Now = new(2030, 3, 10, 8, 15, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    static DateTime? End(HeadlessGame game) => game.Ask(() => GDPRController.Instance.ErasureEnd);
    static void AskForErasure(HeadlessGame game) => game.Go("settings", "legal", "data", "erase");

    /// <summary>
    /// Paths are relative, with forward slashes and in order, so they compare equal to literal
    /// names on any platform.
    /// </summary>
    string[] Files() =>
    [
        .. Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace(Path.DirectorySeparatorChar, '/')).Order(),
    ];

    [Fact]
    public void Without_a_server_it_is_asked_for_withdrawn_and_asked_for_again_and_only_the_next_start_wipes()
    {
        // The block closes this game before the next one opens the same folder.
        using (var game = new TestGame(folder: folder) { Online = false })
        {
            // The 777 coins come on top of what a new game has, so more than 777 means untouched
            // data and fewer means a wiped game.
            game.Do(() => UserProfile.Instance.UpdateTotalCoin(777, CoinType.freeCoins, false));
            AskForErasure(game);
            Assert.Equal(("PersonalizeDataDeleteInfo", new DateTime(2030, 1, 8, 23, 59, 0)), (game.Front, End(game)));
            game.Go("keep");
            Assert.Equal(("SettingsPopup", null, 0), (game.Front, End(game), game.Stored().GetInt("DeleteReqStatus")));

            game.Go("legal", "data", "erase");
            // Going back from the information keeps the request and leads to the notice, with the
            // settings closed beneath it. Going back once more offers to quit.
            game.GoBack();
            game.Pass(1);
            Assert.Equal(("PersonalizeDeleteNotice", false), (game.Front, game.Ask(() => StackManager.Instance.IsOpen("SettingsPopup"))));
            game.GoBack();
            Assert.Equal("QuitGamePopup", game.Front);

            // Day eight is past the end on 8 January, yet the running game keeps its data and its
            // request.
            game.SetClock(TimeSpan.FromDays(8));
            Assert.True(game.Ask(() => GDPRController.Instance.IsDeleteRequestInProcess() && UserProfile.Instance.GetTotalCoin() > 777));
            // The next game begins on the first day again, so the end has to be moved into the
            // past for it to be due.
            game.Stored().SetString("DataEraseEndDate", "1893400000");      // a day before each test's game begins
        }
        // The first game had agreed. Meeting the consent popup again therefore shows that the
        // stored agreement went with the rest.
        using var next = new TestGame(folder: folder, agreed: false);
        Assert.Equal(("GDPRPopup", null), (next.Front, End(next)));
        Assert.InRange(next.Ask(() => UserProfile.Instance.GetTotalCoin()), 0, 776);
    }

    [Fact]
    public void Nothing_points_at_the_menu_while_an_erasure_is_pending()
    {
        using var game = new TestGame();
        game.Play(1);
        game.Open<Window>("PersonalizeDataDeleteRequest");
        game.Pass(1);
        // The menu comes up with the request pending, and the notice must be in front without the
        // help tips.
        game.Go("erase", "menu");
        game.Pass(1);
        Assert.Equal(("PersonalizeDeleteNotice", false), (game.Front, game.Ask(() => StackManager.Instance.IsOpen("HelpTipsPopup"))));
    }

    [Fact]
    public void The_wipe_takes_all_that_a_game_has_stored_and_nothing_else()
    {
        using var server = new TestServer();
        using (var game = new TestGame(folder: folder, outside: new Outside().Setting("server", server.Address)))
        {
            game.Pass(4);
            // Adds names of kinds that this short run would not write by itself; the calls below
            // produce the sign-in, the shared picture and the screenshot.
            foreach (var name in (string[])["Levels/Level-210-b.xml", "WeeklyLevel/LevelData/3/3.png", "DeviceKey.txt-0123cdef"])
                game.World.The<DataFolder>().Write(name, "");
            SignInTests.SignIn(game, "Ann");
            game.Do(() => NativeShareController.Instance.ShareWithImage("Look"));
            game.Do(() => ShareScreen.Instance.CaptureAndShareScreen());
            game.Do(() => CoinRequests.Instance.Parse_DataFiles());
            game.Pass(4);
            game.Stored().SetString("DataEraseEndDate", "1000");
        }
        // Makes sure that the files were there before the wipe; otherwise their absence afterwards
        // would prove nothing.
        Assert.Superset(new HashSet<string> { "Login.txt", "CapturedScreen.png", "Shared/Windlings.png" }, Files().ToHashSet());
        // One of these lies in the game's own Levels folder, so the wipe must go by file name and
        // not by folder. The damaged profile is left out of this list because it has to go.
        string[] foreign = ["Levels/notes.txt", "Services.json", "letter.txt"];
        foreach (var name in foreign.Append("UserData.xml.damaged")) File.WriteAllText(Path.Combine(folder, name), "{}");

        // Calls the wipe directly instead of starting a game, which would write new files.
        // Anything the folder reports fails the test.
        using (var held = new DataFolder(folder, Assert.Fail)) Assert.True(held.Wipe(PlayerFiles.Contains, Preferences.FileName));
        Assert.Equal(foreign.Order(), Files().Where(name => name != "changes~"));
    }

    [Fact]
    public void A_date_that_makes_no_sense_erases_nothing_and_is_logged_once()
    {
        using (var game = new TestGame(folder: folder)) game.Stored().SetString("DataEraseEndDate", "soon");
        using var next = new HeadlessGame(folder: folder, agreed: false);
        next.Pass(1);
        // The game goes on to the menu with its agreement intact. The unreadable date is removed,
        // so a later start finds nothing to log.
        Assert.Equal(("MainMenu", 1, false), (next.Front, next.Log.Count, next.Stored().HasKey("DataEraseEndDate")));
    }

    [Fact]
    public void The_server_keeps_the_date_forgets_a_withdrawn_request_and_has_nothing_left_in_the_end()
    {
        using var server = new TestServer(options => options with { Time = calendar });
        using var device = new CloudDevice(server);
        AskForErasure(device.Game);
        Assert.Equal(new DateTime(2030, 3, 17, 23, 59, 0), End(device.Game));
        // The row writes the hour by a twelve-hour clock, so 23:59 appears as 11:59.
        Assert.Equal("2030-03-17 11:59:00", Assert.Single(server.Rows(Wire.Tables.DeleteRequests))["Delete_Time"].S);

        device.Game.Go("keep");
        // Uploads the profile once more after the withdrawal, to show that it does not bring the
        // mark back.
        device.Do(() => DataBaseManager.Instance.UpdateUserProfileData());
        Assert.Equal((false, "NULL"), (device.Row["delete_request_status"].BOOL, device.Row["delete_request_timestamp"].S));
        Assert.Empty(server.Rows(Wire.Tables.DeleteRequests));

        device.Game.Go("legal", "data", "erase");
        // Proves that there is a report to erase before its absence is checked. A report carries
        // only the end of the device's id, hence EndsWith.
        Assert.Contains(server.Rows(Wire.Tables.Reports), report => device.Id.EndsWith(report["Unique_Id"].S!, StringComparison.Ordinal));
        server.Stop();
        // 10 March plus eight days is 18 March, past the end, so the rows are gone once the server
        // has started again.
        calendar.Now += TimeSpan.FromDays(8);
        server.Start();
        Assert.All([Wire.Tables.UserProfile, Wire.Tables.DeleteRequests, Wire.Tables.Reports], table => Assert.Empty(server.Rows(table)));
    }

    [Fact]
    public void The_machine_that_asked_brings_nothing_back_after_the_server_has_erased()
    {
        using var server = new TestServer(options => options with { Time = calendar });
        using var device = new CloudDevice(server);
        AskForErasure(device.Game);
        calendar.Now += TimeSpan.FromDays(8);
        server.Stop();
        server.Start();
        // Later is not set, so it is the server's erasure that decides here. The restarted machine
        // must wipe itself and not upload its old profile as a new row.
        device.Restart();
        Assert.Equal(("GDPRPopup", 0), (device.Game.Front, server.Rows(Wire.Tables.UserProfile).Count));
    }

    /// <summary>A laptop asks for erasure and is next started nine days later, a desktop with the same account meanwhile.</summary>
    [Theory]
    [InlineData("kept on the desktop", 61)]
    [InlineData("erased", 1)]
    [InlineData("not yet erased", 1)]
    [InlineData("server gone", 61)]
    [InlineData("only its clock is ahead", 61)]
    public void A_machine_asks_whether_its_request_still_stands_before_it_wipes_itself(string meanwhile, int level)
    {
        // Puts the server on the day on which the games begin, so that both sides count from the
        // same date.
        calendar.Now = new(2030, 1, 1, 9, 0, 0, TimeSpan.Zero);
        using var server = new TestServer(options => options with { Time = calendar });
        using CloudDevice laptop = new(server), desktop = new(server);
        laptop.Reach(20);
        laptop.SignIn("anna");
        desktop.SignIn("anna");
        laptop.Game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        AskForErasure(laptop.Game);
        // Level 61 is reached offline and is known to the laptop alone, while the account had 20.
        // A final 61 therefore means that the laptop kept its own data, and 1 that it wiped them.
        laptop.Game.Online = false;
        laptop.Reach(61);

        if (meanwhile == "kept on the desktop")
        {
            desktop.Restart();
            // The restart lets the desktop learn of the request, and its "keep" withdraws it for
            // the account.
            desktop.Game.Go("keep");
        }
        // Nine days take the server past the end on 8 January. If only the laptop's clock moves,
        // the server still sees the request as not due, and nothing is wiped.
        if (meanwhile != "only its clock is ahead") calendar.Now += TimeSpan.FromDays(9);
        // A stop with a new start makes the server erase; a stop alone leaves the laptop without
        // an answer. In "not yet erased" the server runs on with the request due, which is enough
        // for a wipe.
        if (meanwhile is "erased" or "server gone") server.Stop();
        if (meanwhile is "erased") server.Start();
        laptop.Later = TimeSpan.FromDays(9);
        laptop.Restart();
        Assert.Equal(level, laptop.Here.Level);
    }

    [Fact]
    public void Without_an_answer_a_due_request_waits_for_another_week()
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server);
        device.Reach(20);
        AskForErasure(device.Game);
        server.Stop();
        // Day 6000 is the first start with the request due and no server to ask, and from there a
        // week is granted. Setting the clock back to day 5 does no harm, day 6006 is still too
        // early, and on day 6007 the machine wipes itself down to level 1.
        foreach (var (days, level) in (ReadOnlySpan<(int, int)>)[(6000, 20), (5, 20), (6000, 20), (6006, 20), (6007, 1)])
        {
            device.Later = TimeSpan.FromDays(days);
            device.Restart();
            Assert.Equal(level, device.Here.Level);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_wants_to_keep_their_data_keeps_them_also_if_no_server_hears_it(bool isSilent)
    {
        calendar.Now = new(2030, 1, 1, 9, 0, 0, TimeSpan.Zero);
        using var server = new TestServer(options => options with { Time = calendar });
        using var device = new CloudDevice(server);
        device.Reach(20);
        AskForErasure(device.Game);
        server.Stop();
        // When online, the game waits for a server that does not answer; when offline, it knows at
        // once. Both must end with the request withdrawn on the machine.
        device.Game.Online = isSilent;
        device.Game.Go("keep");
        // Just longer than the 45 seconds after which an unanswered request is given up.
        device.Game.Pass(46);
        Assert.Equal(("SettingsPopup", null), (device.Game.Front, End(device.Game)));
        device.Later = TimeSpan.FromDays(4);
        device.Restart();
        Assert.Equal(("MainMenu", 20), (device.Game.Front, device.Here.Level));

        // The calendar has not moved, so the server erases nothing by itself. The row goes because
        // the restarted machine delivers its withdrawal late.
        server.Start();
        device.Restart();
        Assert.Equal((null, 0, 20), (End(device.Game), server.Rows(Wire.Tables.DeleteRequests).Count, device.There.Level));
        Assert.Equal("MainMenu", device.Game.Front);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_machine_of_an_account_shows_the_request_and_any_can_withdraw_it_for_all(bool askedOnBoth)
    {
        using var server = new TestServer(options => options with { Time = calendar });
        using CloudDevice first = new(server), second = new(server);
        first.Reach(20);
        first.SignIn("anna");
        first.Game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        second.SignIn("anna");
        second.Game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));

        AskForErasure(second.Game);
        // A second request from the other machine must change neither the date nor the way to
        // withdraw.
        if (askedOnBoth) AskForErasure(first.Game);
        first.Restart();
        Assert.Equal(("PersonalizeDeleteNotice", new DateTime(2030, 3, 17, 23, 59, 0)), (first.Game.Front, End(first.Game)));
        // While the request is pending, signing in to another account has no effect, and the row
        // stays with anna.
        first.SignIn("bert");
        Assert.Equal("anna", first.Row["FacebookId"].S);

        first.Game.Go("keep");
        Assert.Equal(("MainMenu", null), (first.Game.Front, End(first.Game)));
        // The second machine learns of the withdrawal at its next start, even if it was the one
        // that asked.
        second.Restart();
        second.Game.Pass(2);
        Assert.Equal((null, 0), (End(second.Game), server.Rows(Wire.Tables.DeleteRequests).Count));
        Assert.NotEqual("PersonalizeDeleteNotice", second.Game.Front);
    }

    [Fact]
    public void Only_the_machine_that_asked_wipes_itself_and_it_can_think_better_of_it_on_another_server()
    {
        using TestServer server = new(options => options with { Time = calendar }), other = new();
        using CloudDevice first = new(server), second = new(server);
        first.Reach(20);
        first.SignIn("anna");
        second.SignIn("anna");
        second.Game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        AskForErasure(second.Game);
        first.Restart();

        second.Restart(on: other);
        // With the server stopped, the withdrawal is known only to the second machine, and the
        // server will still erase when it starts again.
        server.Stop();
        second.Game.Go("keep");
        Assert.Equal(("MainMenu", null), (second.Game.Front, End(second.Game)));

        calendar.Now += TimeSpan.FromDays(8);
        server.Start();
        // The first machine never asked. Even with its clock far past the end it keeps level 20
        // and stores it again, in a row that no longer names anna.
        first.Game.SetClock(TimeSpan.FromDays(100));
        first.Restart();
        Assert.Equal((20, null, "1"), (first.There.Level, End(first.Game), first.Row["FacebookId"].S));
        second.Later = TimeSpan.FromDays(9);
        // Back on the server that has erased, and with the date past, the second machine still
        // heeds its own withdrawal and keeps level 20.
        second.Restart(on: server);
        Assert.Equal(20, second.There.Level);
    }

    [Fact]
    public void A_guest_whose_machine_a_visitor_has_used_erases_nothing_of_the_visitors_account()
    {
        using var server = new TestServer();
        using CloudDevice guest = new(server), visitor = new(server);
        SignInTests.SignIn(visitor.Game, "Vera");
        string own = guest.Id;
        SignInTests.SignIn(guest.Game, "Vera");
        guest.Do(() => FacebookManager.Instance.Logout());
        guest.Game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        // Signing out does not restore the guest's own id. Asking for erasure does, so the request
        // names the guest's row and not Vera's.
        Assert.NotEqual(own, guest.Id);
        AskForErasure(guest.Game);
        Assert.Equal((own, own), (guest.Id, Assert.Single(server.Rows(Wire.Tables.DeleteRequests))["Unique_Id"].S));
        guest.Restart();
        Assert.Equal(("PersonalizeDeleteNotice", "1", "Vera"), (guest.Game.Front, guest.Row["FacebookId"].S, visitor.Row["UserName"].S));
    }

    /// <summary>As after a server got another address under which it still answers, too.</summary>
    [Fact]
    public void Every_server_that_this_machine_has_met_is_asked_for_the_erasure_and_hears_if_it_is_withdrawn()
    {
        using TestServer server = new(), other = new(), gone = new();
        using var device = new CloudDevice(server);
        string first = device.Id;
        // The machine meets three servers in turn and has an id of its own on each that it must be
        // known by. The one that is gone must not keep the other two from being asked.
        device.Restart(on: gone);
        gone.Stop();
        device.Restart(on: other);
        Assert.False(device.Game.Ask(() => Erasure.Instance.IsWhole));
        AskForErasure(device.Game);
        device.Game.Pass(1);
        Assert.Equal((first, device.Id), (Assert.Single(server.Rows(Wire.Tables.DeleteRequests))["Unique_Id"].S,
            Assert.Single(other.Rows(Wire.Tables.DeleteRequests))["Unique_Id"].S));
        // One "keep" withdraws the request on both servers, including the one the game no longer
        // runs on.
        device.Game.Go("keep");
        device.Game.Pass(1);
        Assert.Equal((0, 0), (server.Rows(Wire.Tables.DeleteRequests).Count, other.Rows(Wire.Tables.DeleteRequests).Count));
    }

    [Fact]
    public void A_dead_server_is_told_after_45_seconds_and_changes_nothing()
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server);
        server.Stop();
        AskForErasure(device.Game);
        // Two seconds before the limit the game still waits and takes no input. At 45 seconds it
        // reports the error, and no end date is set.
        device.Game.Pass(43, .25);
        Assert.Equal(("PersonalizeDataDeleteRequest", false),
            (device.Game.Front, device.Game.Ask(() => InputController.Instance.canInput)));
        device.Game.Pass(2);
        Assert.Equal(("GDPRConnectionError", null), (device.Game.Front, End(device.Game)));
    }

    [Fact]
    public void Who_has_an_identity_but_no_server_is_told_at_once()
    {
        using var game = new TestGame();
        // Once the game has an identity, a request is not simply noted on the machine, as in the
        // first test, where none is set.
        game.Do(() => AWSManager.Instance.UniqueId = "us-west-2:1234");
        AskForErasure(game);
        Assert.Equal(("ConnectionLostPopup", null), (game.Front, End(game)));
    }

    [Fact]
    public void A_row_that_comes_after_the_request_is_marked_too()
    {
        // No server is set here, so the date is stored on the machine alone. The next game finds
        // one and marks its row there with that same date, 8 January.
        using (var game = new TestGame(folder: folder)) AskForErasure(game);
        using var server = new TestServer();
        using var next = new TestGame(folder: folder, outside: new Outside().Setting("server", server.Address));
        next.Pass(4);
        Assert.Equal("2030-01-08 11:59:00", Assert.Single(server.Rows(Wire.Tables.DeleteRequests))["Delete_Time"].S);
    }
}
