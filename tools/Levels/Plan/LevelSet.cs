using System.Runtime.CompilerServices;

namespace Windlings.Levels;

/// <summary>The levels of one folder, in the order in which they are played.</summary>
public sealed record LevelSet(string Name, Func<IEnumerable<Order>> Plan)
{
    public static readonly LevelSet[] All =
    [
        new("classic", () => ClassicPlan.Levels(1, 200)),
        new("classic1", ClassicPlan.OtherLevels),
        new("enemy", () => ModePlans.Enemy(1)),
        new("slippery", () => ModePlans.Slippery(1)),
        new("trap", () => ModePlans.Trap(1)),
        new("hard", () => ModePlans.Hard(1)),
        new("multiplayer", ModePlans.Race),
        new("multiplayer2", ModePlans.Duel),
        new("multiplayerai", ModePlans.FirstDuel),
        new("default", ClassicPlan.Default),
        Pack("Classic", 2, first => ClassicPlan.Levels(first, first + 99)),
        Pack("Enemy", 1, ModePlans.Enemy),
        Pack("Slippery", 1, ModePlans.Slippery),
        Pack("Trap", 1, ModePlans.Trap),
        Pack("Hard", 1, ModePlans.Hard),
    ];

    /// <summary>A hundred more, which come to those who near a mode's last level. It is called "enemy-1".</summary>
    static LevelSet Pack(string mode, int number, Func<int, IEnumerable<Order>> plan) => new($"{mode.ToLowerInvariant()}-{number}",
        () => plan(100 * number + 1).Select(order => order with { Pack = $"Storage/windlings/Levels/{mode}/{number}.zip" }));

    /// <summary>Where the game's levels lie in the repository.</summary>
    public static readonly string Content = Path.GetFullPath("../../../content", Path.GetDirectoryName(Here())!);

    static string Here([CallerFilePath] string path = "") => path;

    /// <summary>The plan, with what is left to taste, and then the touches of hand: these change no other level.</summary>
    public Order[] Orders()
    {
        var taste = new Taste(7 * Array.IndexOf(All, this));
        return [.. Plan().Select(taste.Dress).Select(Touches.Apply)];
    }

    /// <summary>
    /// The orders that somebody means by "", "enemy", "enemy 20", "enemy 20-40" or "pictures"; none when nothing is called so.
    /// </summary>
    public static (string Name, Order[] Orders)[] Find(params string[] words)
    {
        if (words is ["pictures"]) return [("pictures", [.. All.SelectMany(set => set.Orders()).Where(order => order.Picture!.Stands)])];
        int[] ends = [.. words.Skip(1).SelectMany(range => range.Split('-')).Select(text => int.TryParse(text, out int number) ? number : -1)];
        return [.. from set in All
                   where words.Length == 0 || set.Name == words[0]
                   let orders = set.Orders().Where(order => ends.Length == 0 || order.Number >= ends[0] && order.Number <= ends[^1]).ToArray()
                   where orders.Length > 0
                   select (set.Name, orders)];
    }
}
