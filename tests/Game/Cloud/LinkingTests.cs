using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Hosting;

namespace Windlings.Tests.Game;

public sealed class LinkingTests : IDisposable
{
    readonly TestServer server = new();
    readonly CloudDevice first, second;

    /// <summary>The first device has played and is linked to "anna".</summary>
    public LinkingTests()
    {
        (first, second) = (new(server), new(server));
        first.Do(() => UserProfile.Instance.Wear(LookKind.Theme, 4));
        first.Reach(20, earning: 350);
        first.SignIn("anna");
        first.Reach(21);
    }

    public void Dispose()
    {
        first.Dispose();
        second.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_first_link_pays_once_and_a_second_device_gets_levels_coins_and_looks()
    {
        Assert.Equal(((500, 21), "anna"), (first.There, first.Row["FacebookId"].S));
        second.SignIn("anna");
        Assert.Equal((first.Id, (500, 21), "AlreadyClaimedRewardPopup"), (second.Id, second.Here, second.Game.Front));
        Assert.Contains("4", second.Record._EnableTheme);

        second.Reach(22);
        second.Spend(300);
        first.Restart();
        Assert.Equal((200, 22), first.Here);
    }

    [Fact]
    public void A_device_that_is_ahead_in_everything_writes_itself_into_the_accounts_row()
    {
        second.Reach(30, earning: 900);
        second.SignIn("anna");
        Assert.Equal(((950, 30), (950, 30)), (second.Here, first.There));
    }

    [Fact]
    public void A_repeated_login_applies_a_row_from_elsewhere_but_not_one_that_is_merely_old()
    {
        first.Game.Online = false;
        first.Reach(25);
        first.Game.Online = true;
        first.SignIn("anna");
        Assert.Equal(((500, 25), (500, 25)), (first.Here, first.There));

        first.Elsewhere(new() { ["CoinBalance"] = 300, ["LastUnlockLevel"] = 3 });
        first.SignIn("anna");
        Assert.Equal((300, 25), first.Here);
    }

    [Fact]
    public void A_switch_to_a_new_account_begins_afresh_under_a_new_identity()
    {
        string old = first.Id;
        first.Do(() => UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels));
        first.SignIn("bert");
        Assert.Equal(((150, 1), (150, 1), "bert"), (first.Here, first.There, first.Row["FacebookId"].S));
        Assert.Equal(0, first.Game.Ask(() => UserDataManager.Instance.achDetails[0].Current.currentScore));
        Assert.Equal(("anna", "21"), (server.Row(old)!["FacebookId"].S, server.Row(old)!["LastUnlockLevel"].N));
    }

    /// <summary>Two accounts, or a guest whose machine a visitor has used.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_back_to_a_machine_finds_all_that_they_had_there(bool isGuest)
    {
        using var guest = new CloudDevice(server);
        var device = isGuest ? guest : first;
        device.Reach(41, earning: 2280);
        device.Do(() =>
        {
            UserDataManager.Instance.UpdateAchievementsProgress(Award.ClassicLevels, 7);
            UserProfile.Instance._UserProfileData._SkipedLevelsClassic.Add(12);
            UserProfile.Instance._UserProfileData.UpdateLastUnlockedLevel();
        });
        var before = device.Here;
        if (isGuest) second.SignIn("vera");
        device.SignIn(isGuest ? "vera" : "bert");
        device.Reach(50, earning: 10);
        device.SignIn(isGuest ? "gina" : "anna");
        Assert.Equal(((before.Coins + (isGuest ? 100 : 0), 41), 7f), (device.Here, device.Game.Ask(() => UserDataManager.Instance.achDetails[1].Current.currentScore)));
        Assert.Equal([12], device.Record._SkipedLevelsClassic);
        Assert.Equal((device.Here, isGuest ? "gina" : "anna"), (device.There, device.Row["FacebookId"].S));
    }

    [Fact]
    public void An_identity_is_given_up_for_good_also_if_the_network_goes_at_that_moment()
    {
        using var device = new CloudDevice(server);
        string before = device.Id;
        device.Game.Online = false;
        device.Do(() => DataBaseManager.Instance.ResetSyncData(null));
        device.Game.Online = true;
        device.Reach(2);
        Assert.NotEqual(before, device.Id);
    }

    [Fact]
    public void A_switch_takes_the_accounts_row_also_if_it_leads_in_nothing()
    {
        first.Elsewhere(new() { ["LastUnlockLevel"] = 1, ["CoinBalance"] = 30 });
        second.SignIn("bert");
        second.SignIn("anna");
        Assert.Equal(((30, 1), (30, 1), "0,2,4"), (second.Here, first.There, first.Row["Themes"].S));
    }

    [Fact]
    public void A_fresh_record_is_not_written_over_an_account_whose_row_could_not_be_fetched()
    {
        second.SignIn("bert");
        string row = first.Id;
        server.Intercept = async http =>
        {
            http.Request.EnableBuffering();
            bool fails = http.Is("Query") && (await JsonNode.ParseAsync(http.Request.Body))!.ToJsonString().Contains(row);
            http.Request.Body.Position = 0;
            if (fails) http.Abort();
            return fails;
        };
        second.SignIn("anna");
        second.Reach(2);
        Assert.Equal(((50, 2), (500, 21)), (second.Here, second.There));
        Assert.True(second.Game.Ask(() => DataBaseManager.Instance.removedFBSyncLoading));

        server.Intercept = null;
        second.Reach(3);
        Assert.Equal((500, 21), second.Here);
    }

    [Fact]
    public void A_link_without_an_answer_leaves_the_device_with_its_old_account()
    {
        server.Drop("Query");
        first.SignIn("bert");
        server.Intercept = null;
        first.Sync();
        Assert.Equal(((500, 21), "anna", "anna"), (first.Here, first.Row["FacebookId"].S, first.Preferences.GetString("FacebookId")));
    }
}
