using System.Text;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Tests.Game.Turns;

/// <summary>What one player has, on whatever machine: sums that every move changes by some amount, and what only grows.</summary>
sealed record Belongings(int[] Sums, int[] Levels, string[] Things)
{
    public static Belongings Of(UserProfileData record)
    {
        var (levels, looks) = Progress.Of(record);
        return new(
            [
                record._TotalCoins, record._FreeCoins, record._SpentCoins, record._HintPowerCount, record._UserRank,
                record._TotalMultiplayerWon, record._TotalMultiplayerLost, record._TotalMultiplayerTied,
            ],
            levels, [.. looks, .. record._CompletedAchievementIds.Split(';').Where(star => star is not ("" or UserProfileData.NotSet))]);
    }

    /// <summary>After a move that was made on one of the machines.</summary>
    public Belongings After(Belongings before, Belongings after) => new(
        [.. Sums.Zip(after.Sums.Zip(before.Sums, (now, then) => now - then), (sum, change) => sum + change)],
        [.. Levels.Zip(after.Levels, Math.Max)], [.. Things.Union(after.Things)]);

    /// <summary>As if this had never been earned and spent.</summary>
    public Belongings Without(int earned, int spent = 0) =>
        this with { Sums = [Sums[0] - earned + spent, Sums[1] - earned, Sums[2] - spent, .. Sums[3..]] };

    public override string ToString() => $"{string.Join(' ', Sums)} | {string.Join(' ', Levels)} | {string.Join(' ', Things.Order())}";
}

/// <summary>
/// A careful player with one account and three machines: they win, buy, race, collect awards and watch videos, now here, now there. What
/// they find on the next machine is what a single one would have.
/// </summary>
/// <param name="staysOpen">The games stay open while another one is played, some of them minimised.</param>
/// <param name="isSpotty">Now and then a machine is offline, an answer gets lost, or a lid is closed in the middle of things.</param>
sealed class Evenings : IDisposable
{
    readonly Calendar calendar = new();
    readonly Site site;
    readonly Machine[] machines;
    readonly HashSet<Machine> open = [], behind = [];
    readonly StringBuilder diary = new();
    readonly Random dice;
    readonly bool staysOpen, isSpotty;
    Belongings expected;

    public Evenings(int seed, bool staysOpen, bool isSpotty)
    {
        (this.staysOpen, this.isSpotty, dice) = (staysOpen, isSpotty, new(seed * 1_640_531_527));
        site = new("A", calendar);
        machines = [.. Array.ConvertAll(["laptop", "desktop", "attic"], name => new Machine(name, calendar, (_, _) => { }))];
        foreach (var machine in machines)
        {
            Come(machine);
            machine.SignIn("Ann", duringLevel: false);
            if (machine == machines[0]) machine.Do(() =>
            {
                // Enough of everything, as what two machines without a line both spend can't fall below nothing.
                UserProfile.Instance.UpdateTotalCoin(50_000, CoinType.freeCoins, false);
                UserProfile.Instance.UpdatePowerCount(GameDataType.HintPower, 100);
                for (int i = 0; i < 30; i++) UserProfile.Instance._UserProfileData.setMultiplayerMatchResult(1);
            });
            Leave(machine);
        }
        expected = machines[0].Own;
    }

    public string Diary => $"{diary}";

    /// <returns>Its game has asked the server. One whose window stayed open all the time hears of the others with its next write.</returns>
    bool Come(Machine machine, bool minimised = true)
    {
        calendar.Now += TimeSpan.FromMinutes(dice.Next(5, 600));
        bool starts = open.Add(machine);
        if (starts) machine.Start(site);
        else machine.Wait(calendar.Now - machine.Now, minimised);
        return starts || minimised;
    }

    void Leave(Machine machine)
    {
        if (staysOpen) return;
        open.Remove(machine);
        machine.Quit();
    }

    /// <returns>What is wrong, if anything is.</returns>
    public string? Play()
    {
        var machine = machines[dice.Next(machines.Length)];
        int mishap = isSpotty ? dice.Next(10) : 9;
        machine.Connect(mishap != 0);
        bool hasAsked = Come(machine, minimised: dice.Next(2) == 0) && machine.Online;
        if (hasAsked) behind.Remove(machine);
        diary.AppendLine($"{machine}{(machine.Online ? "" : ", offline")}: {machine.Own}");
        if (hasAsked && behind.Count == 0 && $"{machine.Own}" != $"{expected}") return $"{machine} has not\n{expected}";

        if (mishap is 1 or 2) site.Disturb("UpdateItem", after: dice.Next(2), onlyAnswers: mishap == 1);
        if (mishap == 3) machine.Patience = dice.Next(5) * .1;
        for (int moves = dice.Next(1, 4); moves > 0; moves--) diary.AppendLine($"    {Move(machine)}");
        if (mishap < 3 || (mishap == 3 && staysOpen)) behind.Add(machine);
        machine.Patience = double.PositiveInfinity;
        Leave(machine);
        site.Mend();
        return machine.Log is [var line, ..] ? line : null;
    }

    /// <summary>Everybody comes online, and then has everything.</summary>
    public string? Settle()
    {
        foreach (var machine in (Machine[])[.. machines, .. machines])
        {
            machine.Connect(true);
            Come(machine);
            if (behind.Remove(machine) || behind.Count > 0 || $"{machine.Own}" == $"{expected}") Leave(machine);
            else return $"In the end {machine} has\n{machine.Own}, not\n{expected}";
        }
        return null;
    }

    string Move(Machine machine)
    {
        int number = dice.Next(1, 6), coins = dice.Next(10, 300);
        string done = "";
        var mode = dice.Next(2) == 0 ? GameModes.ClassicMode : GameModes.TrapMode;
        var kind = (LookKind)dice.Next(3);
        int choice = dice.Next(7), award = dice.Next(2, 6), result = dice.Next(-1, 2);
        machine.Do(() =>
        {
            var player = UserProfile.Instance;
            var before = Belongings.Of(player._UserProfileData);
            done = choice switch
            {
                0 or 1 => Win(),
                2 => Buy(),
                3 => Race(),
                4 => Collect(),
                5 => Watch(),
                _ => Hint(),
            };
            expected = expected.After(before, Belongings.Of(player._UserProfileData));

            string Win()
            {
                player.UpdateTotalCoin(coins, CoinType.freeCoins, false);
                player.SetLastUnlockLevel(player.GetLastUnlockLevel(mode) + number, mode);
                player._UserProfileData.UpdateLastUnlockedLevel();
                return $"wins {number} levels of {mode} and {coins} coins";
            }

            string Buy()
            {
                if (player.customiseData[kind].FirstOrDefault(item => !player.Owns(item) && item.Coins > 0) is not { } look) return "has all looks";
                player.Wear(kind, look.Id);
                player.Pay(look.Coins);
                bool again = expected.Things.Contains($"{kind}{look.Id}");
                if (again) expected = expected.Without(0, look.Coins);
                return $"buys {kind}{look.Id} for {look.Coins}{(again ? " again" : "")}";
            }

            string Race()
            {
                player._UserProfileData.setMultiplayerMatchResult(result);
                return $"ends a race with {result}";
            }

            string Collect()
            {
                UserDataManager.Instance.UpdateAchievementsProgress((Award)award, 10_000);
                int paid = UserDataManager.Instance.UpdateAchievementsData(award);
                string star = player._UserProfileData._CompletedAchievementIds.Split(';')[^1];
                bool again = paid > 0 && expected.Things.Contains(star);
                if (again) expected = expected.Without(paid);
                return $"collects {paid} coins for {star}{(again ? " again" : "")}";
            }

            string Watch()
            {
                player.UpdateTotalAdsSeen(false);
                player.UpdateTotalCoin(25, CoinType.freeCoins, false);
                return "watches a video";
            }

            string Hint()
            {
                if (player.GetPowerCount(GameDataType.HintPower) > 0 && number < 4) player.UpdatePowerCount(GameDataType.HintPower, -1);
                else if (player.Pay(90)) player.UpdatePowerCount(GameDataType.HintPower, number);
                return "buys or uses hints";
            }
        });
        return done;
    }

    public void Dispose()
    {
        Array.ForEach(machines, machine => machine.Dispose());
        site.Dispose();
    }
}
