using System.Text;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Tests.Game.Turns;

/// <summary>
/// Three machines, two accounts and two servers take turns at random. People play, sign in and out, ask for erasure and think better of it;
/// lines break, answers get lost, games are killed, files go, and servers are put back to an older state.
/// </summary>
sealed partial class Table : IDisposable
{
    const int Reward = 100;

    static readonly string?[] Requests =
        ["UpdateItem", "UpdateItem", "PutItem", "Query", "GetId", "GetCredentialsForIdentity", "DeleteItem", "/me", null];

    readonly Calendar calendar = new();
    readonly int seed;
    readonly Site[] sites;
    readonly Machine[] machines;
    readonly StringBuilder diary = new();
    readonly List<string> rows = [];
    Random dice;
    int turn;

    public Table(int seed)
    {
        (this.seed, dice) = (seed, new(seed));
        sites = [new("A", calendar), new("B", calendar)];
        machines = [.. Array.ConvertAll(["first", "second", "third"], name => new Machine(name, calendar, Pay))];
        foreach (var machine in machines) machine.Start(sites[0]);
    }

    /// <summary>How many turns have begun.</summary>
    public int Turns { get; private set; }

    public string Diary => $"{diary}";

    /// <summary>What a turn does doesn't hang on those before it, so any of them can be left out.</summary>
    public void Play(int number)
    {
        Turns++;
        (turn, dice) = (number, new((seed * 1000 + number) * 1_640_531_527));       // numbers that follow each other begin alike
        calendar.Now += TimeSpan.FromMinutes(dice.Next(5, 600));
        if (dice.Next(4) == 0) Note(Happen());
        else
        {
            var machine = Any(machines);
            Come(machine);
            Watch(machine, () => dice.Next(5) == 0 ? ActAndDie(machine) : Act(machine));
        }
    }

    T Any<T>(params T[] of) => of[dice.Next(of.Length)];

    void Note(string what) => diary.AppendLine($"{turn,3}. {what}");

    /// <summary>Rows are called by their numbers, so that a run reads the same each time.</summary>
    string Name(string row)
    {
        if (!rows.Contains(row)) rows.Add(row);
        return row == "" ? "no row" : $"row {rows.IndexOf(row) + 1}";
    }

    // ---------- what happens ----------

    string Happen()
    {
        var site = Any(sites[0], sites[0], sites[1]);
        switch (dice.Next(20))
        {
            case < 7:
                var (request, after, onlyAnswers) = (Any(Requests), dice.Next(3), dice.Next(2) == 0);
                site.Disturb(request, after, onlyAnswers);
                return $"{site} loses {(onlyAnswers ? "answers to " : "")}{request ?? "everything"} after the first {after}";
            case < 13:
                foreach (var each in sites) each.Mend();
                return "all lines are mended";
            case < 16:
                ExpectAsked(site, site.Keep());
                return $"a backup of {site} is made";
            case < 18:
                if (!site.PutBack()) return $"there is no backup of {site}";
                Array.ForEach(machines, machine => machine.Grants.Clear());
                return $"the backup of {site} is put back";
            default:
                calendar.Now += TimeSpan.FromDays(8);       // longer than an erasure waits
                foreach (var each in sites) ExpectAsked(each, each.Restart());
                return "eight days have passed";
        }
    }

    // ---------- what players do ----------

    void Come(Machine machine)
    {
        var away = calendar.Now - machine.Now;
        if (away <= TimeSpan.Zero) return;
        if (dice.Next(2) == 0) machine.Wait(away, minimised: false);
        else Watch(machine, () =>
        {
            machine.Wait(away, minimised: true);
            return "comes back";
        });
    }

    string Act(Machine machine)
    {
        switch (dice.Next(76))
        {
            case < 25: return Play(machine);
            case < 33:
                machine.Connect(!machine.Online);
                return machine.Online ? "comes online" : "goes offline";
            case < 40:
                Restart(machine, machine.Site);
                return "is started again";
            case < 46:
                machine.Kill();
                machine.Start(machine.Site);
                return "is killed, and started again";
            case < 47:
                string file = Any("UserData.xml", "DeviceKey.txt");
                machine.Quit();
                machine.Lose(file);
                hasLostRecord = file == "UserData.xml";
                machine.Grants.Clear();
                machine.Start(machine.Site);
                return $"is started without its {file}";
            case < 51:
                Restart(machine, Any(sites[0], sites[0], sites[1], null));
                return $"is started on {machine.Site?.ToString() ?? "none"}";
            case < 65: return SignIn(machine);
            case < 72: return machine.Look().End == null ? Ask(machine) : Withdraw(machine);
            default: return Grant(machine);
        }
    }

    string ActAndDie(Machine machine)
    {
        machine.Patience = dice.Next(1, 20) * .1;
        string what = Act(machine);
        FollowRequest(machine, machine.Look());
        machine.Patience = double.PositiveInfinity;
        machine.Kill();
        machine.Start(machine.Site);
        return $"{what}, and is killed";
    }

    static void Restart(Machine machine, Site? site)
    {
        machine.Quit();
        machine.Start(site);
    }

    string Play(Machine machine)
    {
        int levels = dice.Next(1, 20), coins = dice.Next(10, 900);
        var mode = Any(GameModes.ClassicMode, GameModes.ClassicMode, GameModes.EnemyMode, GameModes.TrapMode);
        var kind = Any(Enum.GetValues<LookKind>());
        bool buys = dice.Next(3) == 0;
        string bought = "";
        machine.Do(() =>
        {
            var player = UserProfile.Instance;
            player.UpdateTotalCoin(coins, CoinType.freeCoins, false);
            player.SetLastUnlockLevel(player.GetLastUnlockLevel(mode) + levels, mode);
            player._UserProfileData.UpdateLastUnlockedLevel();
            var look = player.customiseData[kind].FirstOrDefault(item => !player.Owns(item) && item.Coins > 0);
            if (!buys || look == null || look.Coins > player.GetTotalCoin()) return;
            player.Wear(kind, look.Id);
            player.UpdateTotalCoin(-look.Coins, CoinType.spentCoins, false);
            bought = $", and buys {kind}{look.Id}";
        });
        return $"plays {levels} levels of {mode}{bought}";
    }

    string SignIn(Machine machine)
    {
        string name = Any("Ann", "Bob"), before = "";
        if (machine.IsSignedIn)
        {
            machine.SignOut();
            before = "signs out, and ";
            if (dice.Next(3) == 0) return "signs out";
        }
        bool duringLevel = dice.Next(4) == 0;
        string done = machine.SignIn(name, duringLevel) ? "signs in" : "can't sign in";
        return $"{before}{done} as {name}{(duringLevel ? " during a level" : "")}";
    }

    string Ask(Machine machine)
    {
        string row = machine.Look().Id;
        machine.Tap("PersonalizeDataDeleteRequest", "erase");
        machine.Site?.Asked.Add(row);       // it may have arrived, whatever the player is told
        foreach (var site in sites) site.Asked.UnionWith(site.Requests);        // other servers are asked, too
        machine.Asked = (machine.Site, row);
        return $"asks {(machine.Look().End == null ? "in vain " : "")}for the erasure of {Name(row)}";
    }

    string Withdraw(Machine machine)
    {
        machine.Tap("PersonalizeDataDeleteInfo", "keep");
        var (row, _, end, _) = machine.Look();
        if (end != null) return "withdraws the erasure in vain";
        foreach (var site in sites)         // one that doesn't hear it goes on with the erasure
            site.Asked.ExceptWith(new[] { row, machine.Asked?.Row ?? row }.Except(site.Requests));
        return $"keeps the data of {Name(row)}";
    }

    string Grant(Machine machine)
    {
        if (machine.Site is not { } site || !site.Rows.TryGetValue(machine.Look().Id, out var row)) return "has no row for a grant";
        if (row.GetValueOrDefault("CoinsToAdd")?.N is not (null or "0")) return "has a grant waiting";
        site.Grant(row["UniqueId"].S!, 1000 + turn);
        return $"gets a grant of {1000 + turn}";
    }

    public void Dispose()
    {
        Array.ForEach(machines, machine => machine.Dispose());
        Array.ForEach(sites, site => site.Dispose());
    }
}
