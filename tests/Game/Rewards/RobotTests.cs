using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Rules;
using Windlings.Tests.Game.Ads;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Rewards;

/// <summary>
/// A robot opens the windows in which coins and goods change hands, taps and closes at random, watches videos or not, goes away and is killed.
/// Its videos come from a network that does all that networks do, and it turns the window and loses the focus and the connection.
/// After each frame the player's goods may only have changed in a way that an offer allows.
/// </summary>
public sealed class RobotTests
{
    static readonly string[] Windows =
    [
        "CoinShopPopup", "PowerShopPopup", "ChestBoxInfoPopup", "GiftBarRewardPopup", "DailyRewardPopup", "LifeRefillPopup", "AchievementScreen",
        "CustomizeShopPopup", "CustomizeShopInGame", "CustomizeShopInGame_Vemlor", "CustomizeGameplay",
    ];

    sealed record Goods(int Coins, int Hints, int Hearts, string Looks, string Stars, float Way, int Cards);

    sealed class Robot : IDisposable
    {
        readonly Random chance;
        string folder = Directory.CreateTempSubdirectory("windlings").FullName;
        TestGame game;
        FickleNetwork network = null!;
        Goods had = null!;
        (int Seen, int Failed) answers;
        double shutFor;

        // What a video may still bring: once for each that was seen, and for the last gift, card or star only once.
        int videos;
        double owedSince;
        bool forHeart;
        string asked = "";
        (int Coins, int Hints) gift, card, star;

        public readonly SortedDictionary<string, int> Deals = [];

        public Robot(int seed)
        {
            chance = new(seed);
            game = Start();
        }

        TestGame Start()
        {
            var game = new TestGame(folder: folder, outside: new Outside().With<IAdNetwork>(network = new(chance)));
            answers = default;
            game.Begin(27);
            var ads = game.Ask(() => AdsManager.Instance);
            ads.OnAdVideoFailed.Tell(ads, _ => answers.Failed++);
            ads.OnAdVideoCompleted.Tell(ads, placement =>
            {
                answers.Seen++;
                (videos, owedSince) = (videos + 1, game.World.Time.Now);
                forHeart = placement == AdPlacement.NotDefine && asked == "LifeRefillPopup";
            });
            had = Look(game);
            return game;
        }

        static Goods Look(TestGame game) => game.Ask(() =>
        {
            var player = UserProfile.Instance;
            string looks = string.Join(' ', Enum.GetValues<LookKind>().SelectMany(kind => player._UserProfileData.Enabled(kind).Select(id => $"{kind}{id}")));
            string stars = string.Join(' ', UserDataManager.Instance.achDetails.Select(award => award.star));
            return new Goods(player.GetTotalCoin(), player.GetPowerCount(GameDataType.HintPower), LifeController.Instance.livesCount, looks, stars,
                GiftBarCalculator.Fill, game.World.The<Preferences>().GetInt("CollectedDRCnt"));
        });

        public void Play(int steps)
        {
            for (int step = 0; step < steps; step++)
            {
                Act();
                for (double pause = chance.NextDouble() < .5 ? .05 : chance.NextDouble() * 1.5; pause > 0; pause -= .05) Pass(.05);
            }
        }

        void Pass(double seconds)
        {
            game.Pass(seconds, seconds);
            var has = Look(game);
            if (has != had)
            {
                string deal = Deal(had, has);
                Deals[deal] = Deals.GetValueOrDefault(deal) + 1;
                Note(deal, (has.Coins - had.Coins, has.Hints - had.Hints));
                had = has;
            }
            if (has.Hearts == 5 && forHeart) videos = 0;        // the last one had grown meanwhile
            Assert.True(videos == 0 || game.World.Time.Now - owedSince < 1, $"A video has brought nothing to {game.Front}.");
            game.Log.RemoveAll(line => line.EndsWith(FickleNetwork.Excuse));
            if (network.IsQuiet) Assert.Equal(network.Results, answers);
            shutFor = game.Ask(() => InputController.Instance.canInput) ? 0 : shutFor + seconds;
            Assert.True(shutFor < 10, $"The gate stays shut on {game.Front}.");
        }

        // ---------- what it does ----------

        void Act()
        {
            if (chance.Next(12) == 0) Disturb();
            string front = game.Front;
            int what = chance.Next(100);
            if (front == "SimulatedAd" && what < 70) for (int i = 0; i < 16; i++) Pass(1);
            else if (what < 3) game.Leave(TimeSpan.FromHours(chance.Next(30)));
            else if (what == 3) Kill();
            else if (what < 16 && front != "Gameplay") game.Press(Key.Back);
            else if (front == "Gameplay") Open(Windows[chance.Next(Windows.Length)]);
            else if (Controls() is { Length: > 0 } controls) game.Do(() => controls[chance.Next(controls.Length)].Tap());
        }

        void Disturb()
        {
            game.Online = chance.Next(6) > 0;
            if (chance.Next(2) == 0) game.Resize(game.Size.Height, game.Size.Width);
            else if (game.Front != "Gameplay") game.Do(() => game.World.Focused.Raise(false));
            game.Do(() => game.World.Focused.Raise(true));
        }

        /// <summary>All but the way to the test buttons, which only a Debug build has.</summary>
        Control[] Controls() => game.Ask(() => StackManager.Instance.PeekScreen()!.Below.Where(o => o.IsShown).Select(o => o.Get<Control>())
            .OfType<Control>().Where(control => control.Tapped != null && control.Object.Name != "tests").ToArray());

        /// <summary>Levels and awards have gone on meanwhile.</summary>
        void Open(string window)
        {
            game.Do(() =>
            {
                GiftBarCalculator.Fill = window == "GiftBarRewardPopup" ? 1 : MathF.Min(1, GiftBarCalculator.Fill + .2f);
                for (int i = 0; i < 5; i++) UserDataManager.Instance.UpdateAchievementsProgress((Award)chance.Next(1, 10));
                if (window == "LifeRefillPopup") LifeController.Instance.ReduceLife(1);
            });
            had = Look(game);
            game.Do(() => StackManager.Instance.SpawnUIScreen(asked = window));
        }

        /// <summary>
        /// The program ends here and now: the next one finds what was stored so far, and nothing of what closing windows would add. A copy is
        /// not made in one moment, so the files must be at rest for it.
        /// </summary>
        void Kill()
        {
            game.World.The<DataFolder>().Flush();
            string copy = Directory.CreateTempSubdirectory("windlings").FullName;
            foreach (var file in new DirectoryInfo(folder).GetFiles().Where(file => file.Length > 0)) file.CopyTo(Path.Combine(copy, file.Name));
            var (before, now) = (Look(game), game.World.UtcNow);
            game.Dispose();
            Directory.Delete(folder, true);
            folder = copy;
            game = Start();
            game.Leave(now - game.World.UtcNow);
            Assert.Equal(before with { Hearts = 0 }, had with { Hearts = 0 });
            (gift, card, star, videos) = (default, default, default, 0);
        }

        // ---------- what is allowed ----------

        /// <summary>The offer by which goods became others.</summary>
        string Deal(Goods a, Goods b)
        {
            int coins = b.Coins - a.Coins, hints = b.Hints - a.Hints, hearts = b.Hearts - a.Hearts;
            var change = (coins, hints);
            bool only = a.Looks == b.Looks && a.Stars == b.Stars && a.Cards == b.Cards;
            if (only && b.Way == 0 && a.Way > 0) return Is(change, a.Way >= .34f ? (100, 2) : default, "gift");
            if (a.Looks != b.Looks) return Look(b.Looks.Split(' ').Except(a.Looks.Split(' ')).Single(), a, b, change);
            if (a.Stars != b.Stars) return Is(change, (Reward(a.Stars.Split(' '), b.Stars.Split(' ')), 0), "star");
            if (a.Cards != b.Cards) return Is(change, hints == 1 ? (0, 1) : (coins is 25 or 50 or 75 ? coins : 0, 0), "card");
            if (hearts > 0 && change == (-200, 0)) return "hearts";
            if (hearts != 0 && change == (0, 0)) return videos > 0 && forHeart ? "video for a heart" : "heart";
            if (change is (-250, 3) or (-750, 10) or (-1850, 25)) return "hints";
            if (videos < 1) return Is(change, (0, 0), $"nothing on {game.Front}");
            if (change is (100, 0) or (0, 3)) return "video for coins or hints";
            if (change == (2 * card.Coins, 2 * card.Hints)) return "video for a card";
            if (change == (2 * star.Coins, 0)) return "video for a star";
            return Is(change, (3 * gift.Coins, 3 * gift.Hints), "video for a gift");
        }

        /// <summary>What the one award promised that has a star more.</summary>
        int Reward(string[] before, string[] now)
        {
            var (place, stars) = before.Index().Single(award => award.Item != now[award.Index]);
            return game.Ask(() => UserDataManager.Instance.achDetails[place].target[int.Parse(stars)].Coins);
        }

        string Look(string look, Goods a, Goods b, (int, int) change)
        {
            var kind = Enum.GetValues<LookKind>().Single(kind => look.StartsWith($"{kind}"));
            var item = game.Ask(() => UserProfile.Instance.customiseData[kind].Single(item => look == $"{kind}{item.Id}"));
            Assert.Equal((a.Stars, a.Cards, a.Way), (b.Stars, b.Cards, b.Way));
            Assert.True(item.productType == ProductType.Coin || videos > 0);
            return Is(change, (-item.Coins, 0), item.Coins > 0 ? "look" : "video for a look");
        }

        static string Is((int, int) change, (int, int) allowed, string deal)
        {
            Assert.Equal((deal, allowed), (deal, change));
            return deal;
        }

        void Note(string deal, (int, int) change)
        {
            if (deal.StartsWith("video")) videos--;
            switch (deal)
            {
                case "gift": gift = change; break;
                case "card": card = change; break;
                case "star": star = change; break;
                case "video for a gift": gift = default; break;
                case "video for a card": card = default; break;
                case "video for a star": star = default; break;
            }
        }

        public void Dispose()
        {
            game.Dispose();
            Directory.Delete(folder, true);
        }
    }

    /// <summary>The long runs are for changes to these windows: they start with "-explicit only".</summary>
    [Theory]
    [InlineData(1, 1500)]
    [InlineData(2, 10_000, Explicit = true)]
    [InlineData(3, 10_000, Explicit = true)]
    [InlineData(4, 10_000, Explicit = true)]
    public void Nothing_pays_twice_and_nothing_paid_is_lost(int seed, int steps)
    {
        using var robot = new Robot(seed);
        robot.Play(steps);
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join(", ", robot.Deals));
        Assert.True(robot.Deals.Count > 8, string.Join(", ", robot.Deals));
    }
}
