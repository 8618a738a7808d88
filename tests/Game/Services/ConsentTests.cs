/*
 * Checks that the game asks its server for nothing but an address until the player accepts the
 * terms, and that the choice about personalized ads is stored and changed as tapped. Each test
 * starts its own TestGame, taps buttons by name, moves time on with Pass, and then compares the
 * front popup with the stored preferences and the state of the services. With the currency set to
 * GBP a further offer stands between acceptance and the menu, and the services wait for that as
 * well.
 */
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Hosting;

namespace Windlings.Tests.Game.Services;

public class ConsentTests
{
    static GDPR_Data Record(TestGame game) => game.Ask(() => GDPRController.Instance.UserGDPR_Data);
    static bool HasStarted(TestGame game) => game.Ask(() => AWSManager.Instance.isAWSAvailable);

    /// <summary>
    /// The pair (1, 0) is what the store holds before a choice has been written: on, but not chosen
    /// by the player.
    /// </summary>
    static (int On, int Chosen) StoredChoice(TestGame game) =>
        (game.Stored().GetInt("ads_personalized_status"), game.Stored().GetInt("ads_personalized_modified"));

    static TestGame European() => new(outside: new Outside().Setting("currency", "GBP"), agreed: false);

    [Fact]
    public void Before_the_yes_the_server_is_asked_for_an_address_and_nothing_else()
    {
        using var server = new TestServer();
        using var game = new TestGame(outside: new Outside().Setting("server", server.Address), agreed: false);
        // These calls, the back key and five minutes away would each give the game an occasion to
        // send or store something, or to drop the popup.
        game.Do(() => Analytics.Instance.LevelStart_Common(3));
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 199);
        game.Do(() => LevelDownloadHandler.Instance.CheckAllModes());
        game.GoBack();
        game.Leave(TimeSpan.FromMinutes(5));
        game.Pass(20, .1);
        Assert.Equal(("GDPRPopup", false), (game.Front, game.Stored().HasKey("LevelStart_Common")));
        // The address may be asked for more than once, so repeats are folded before comparing.
        Assert.Equal(["GET /myip/"], server.Requests.Distinct());

        game.Go("accept");
        // The menu comes first: after 0.45 seconds nothing has started, after 0.65 the cloud
        // service has, and Firebase still has not.
        game.Pass(.45);
        Assert.Equal(("MainMenu", false), (game.Front, HasStarted(game)));
        game.Pass(.2);
        Assert.Equal((true, false), (HasStarted(game), game.Ask(() => FirebaseController.Instance.firebaseInitialized)));
        game.Pass(7, .1);
        // Superset demands these two requests but lets others pass.
        Assert.Superset(new HashSet<string> { "GET /values", "POST /reports" }, server.Requests.ToHashSet());
        Assert.Equal((1, "1.0.0"), (game.Stored().GetInt("ConsentReceived"), Record(game).PrivacyPolicyVersion));
        Assert.Equal(Record(game).ConsentTimeStamp, game.Stored().GetString("ads_personalized_timeStamp"));
    }

    [Theory]
    [InlineData("accept", true, 1, 0)]          // it is stored only with the next store
    [InlineData("no agree", false, 0, 1)]
    [InlineData("no back", true, 1, 0)]
    public void Under_the_consent_rules_the_services_wait_for_the_offer(string taps, bool personalized, int on, int chosen)
    {
        using var game = European();
        game.Go("accept");
        // Going back must not get round the offer, so it is still in front three seconds later.
        game.GoBack();
        game.Pass(3);
        Assert.Equal(("PersonalizeOfferAccept", false), (game.Front, HasStarted(game)));

        game.Go(taps.Split(' '));
        // Here "back" is first a button that leaves the refusal, then GoBack leaves the offer
        // itself. That counts as consent, with the same result as "accept".
        if (taps == "no back") game.GoBack();
        game.Pass(3);
        Assert.Equal(("MainMenu", true, (on, chosen)), (game.Front, HasStarted(game), StoredChoice(game)));
        Assert.Equal(personalized ? 0 : 1, game.Ask(() => AdsManager.Instance.npaValue));
    }

    [Fact]
    public void A_choice_made_in_the_terms_is_kept_and_the_settings_change_it()
    {
        using var game = European();
        // The first "off" is abandoned with "back", and only the second is confirmed with "agree".
        // As the choice is then made, accepting leads straight to the menu without the offer.
        game.Go("terms", "off", "back", "off", "agree");
        Assert.Equal("GDPRPopup", game.Front);
        game.Go("accept");
        Assert.Equal(("MainMenu", (0, 1)), (game.Front, StoredChoice(game)));

        game.Go("settings", "videos", "on");
        Assert.Equal(("SettingsPopup", (1, 1)), (game.Front, StoredChoice(game)));
        game.Go("videos", "off", "agree");
        Assert.Equal(("SettingsPopup", (0, 1)), (game.Front, StoredChoice(game)));
    }

    [Fact]
    public void An_older_acceptance_is_asked_for_again_once()
    {
        using var game = new TestGame();
        // Without this key the stored acceptance counts as old: GetGDPR_Data removes it and writes
        // 2. After Agree the same call leaves the acceptance alone.
        game.Stored().DeleteKey("GDPRPopupNewFlow");
        game.Do(() => GDPRController.Instance.GetGDPR_Data());
        Assert.Equal((false, 2), (game.Stored().HasKey("GDPRPopup"), game.Stored().GetInt("GDPRPopupNewFlow")));
        game.Do(() => GDPRController.Instance.Agree());
        game.Do(() => GDPRController.Instance.GetGDPR_Data());
        Assert.True(game.Stored().HasKey("GDPRPopup"));
    }

    [Theory]
    [InlineData("http://maker.example", "https://maker.example/privacypolicy.html#terms/")]
    [InlineData("https://maker.example/legal", "https://maker.example/legal#terms/")]
    [InlineData("", null)]
    public void The_legal_page_opens_securely_or_from_the_games_own_files(string setting, string? address)
    {
        using var game = new TestGame(outside: new Outside().Setting("legalPage", setting));
        var links = game.Links();
        game.Go("settings", "legal", "terms");
        // A bare host gets https and the default page, while a given path is kept. With no address
        // the link is a local file, which must contain an element whose id is the link's fragment
        // without its "#".
        if (address != null) Assert.Equal([address], links);
        else Assert.Contains($"id=\"{new Uri(links[0]).Fragment[1..]}\"", File.ReadAllText(new Uri(links[0]).LocalPath));
    }
}
