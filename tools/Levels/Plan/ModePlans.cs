using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>
/// The modes beside classic. Each teaches its own danger first and borrows boards from the others later.
/// Each plan gives a hundred levels from the first on; past the packaged ones, dangers grow no more.
/// </summary>
public static class ModePlans
{
    const int Last = 100, Races = 195, Duels = 105, FirstDuels = 3;

    public static IEnumerable<Order> Enemy(int first) =>
        from order in Climb("Levels-Enemy", first, new(Last, 26, 48), new(Hexa: 11, Circle: 21, Triangle: 41))
        let n = Math.Min(order.Number, Last)
        select order with
        {
            Enemies = n < 8 ? 1 : Math.Min(4, 1 + (n + 4 * (Curve.Beat(order.Number) / 9)) / 22),
            Speed = Math.Round(.25 + .4 * n / Last, 2),
            Mercy = 1 - .8 * n / Last,
            Ends = Ends.Across,
        };

    public static IEnumerable<Order> Slippery(int first) =>
        from order in Climb("Levels-Slippery", first, new(Last, 22, 46), new(Hexa: 16, Circle: 61, Triangle: 31))
        let n = Math.Min(order.Number, Last)
        select order with
        {
            Ponds = n < 4 ? 1 : 2 + n / 12,
            PondSize = n < 10 ? 3 : 4 + n / 40,
            Loops = .6,
            MayCatch = n > 30,
            Ends = Ends.Across,
        };

    /// <summary>Shots fly straight, so there are no rings.</summary>
    public static IEnumerable<Order> Trap(int first) =>
        from order in Climb("Levels-Trap", first, new(Last, 26, 48), new(Hexa: 16, Circle: int.MaxValue, Triangle: 41))
        let n = Math.Min(order.Number, Last)
        select order with
        {
            Cannons = n < 6 ? 1 : Math.Min(5, 1 + n / 18),
            Speed = Math.Round(.5 + .6 * n / Last, 2),
            Mercy = 1 - .8 * n / Last,
            Character = (order.Number % 3) switch { 0 => Character.Weave, 1 => Character.Halls, _ => Character.Meadow },
            Ends = Ends.Across,
        };

    public static IEnumerable<Order> Hard(int first) =>
        from order in Climb("Levels-Hard", first, new(Last, 45, 51), new(Hexa: 3, Circle: 5, Triangle: 7))
        let n = Math.Min(order.Number, Last)
        select n <= 10 || order.Number % 3 != 0 || Curve.Beat(order.Number) is 5 or 10 ? order
            : order with { Jumps = 1 + n / 50, Decoys = n > 30 ? 1 + n / 60 : 0 };

    /// <summary>Both players start together; loops give each a way of their own. Matches draw a level at random, so there is no climb.</summary>
    public static IEnumerable<Order> Race() =>
        from order in Climb("Levels-Multiplayer", 1, new(Races, 33, 35), new(Hexa: 1, Circle: 1, Triangle: 1))
        select order with { Loops = .5, SecondWay = true, Ends = order.Number % 5 == 0 ? Ends.Centre : Ends.Across };

    /// <summary>Two mirrored starts with the same number of swipes to the goal between them.</summary>
    public static IEnumerable<Order> Duel() =>
        from order in Climb("Levels-Multiplayer2", 1, new(Duels, 31, 33), new(Hexa: 1, Circle: 1, Triangle: 1), Character.Mirror)
        select order with { Loops = order.Number % 3 == 0 ? .4 : 0, Ends = Ends.Duel };

    /// <summary>
    /// The first opponent is the computer, on boards where nobody gets lost. It thinks before each swipe, so a short way home would
    /// have it stand for long and then win at once.
    /// </summary>
    public static IEnumerable<Order> FirstDuel() => Enumerable.Range(1, FirstDuels).Select(n =>
        new Order("Levels-MultiplayerAI", n) { Points = 25 + n, FewestSwipes = 5, Character = Character.Mirror, Ends = Ends.Duel });

    /// <summary>The levels that bring the first board of a design. Squares are always known.</summary>
    readonly record struct Meetings(int Hexa, int Circle, int Triangle)
    {
        public BoardDesign Design(int level)
        {
            (BoardDesign Design, int First)[] all = [(BoardDesign.Square, 1), (BoardDesign.Hexa, Hexa), (BoardDesign.Triangle, Triangle),
                (BoardDesign.Circle, Circle)];
            var known = all.Where(meeting => meeting.First <= level).ToArray();
            return level > 1 && known.FirstOrDefault(meeting => meeting.First == level) is { First: > 0 } met
                ? met.Design
                : known[level % known.Length].Design;
        }
    }

    static IEnumerable<Order> Climb(string folder, int first, Curve curve, Meetings meetings, Character? only = null) =>
        Enumerable.Range(first, curve.Last).Select(n =>
        {
            int beat = Curve.Beat(n);
            var order = new Order(folder, n)
            {
                Design = meetings.Design(n),
                Points = curve.Points(n),
                Outline = n < 4 ? Outline.Plain : Outline.Plate,
                Character = only,
                Ends = Curve.Ends(n),
            };
            return beat == 5 && n > 5 ? order with { Outline = Outline.Picture, FewestCells = 110 }
                : beat == 10 && n > 10 ? order.AsSummit(isNumbered: curve.Climbs)
                : order;
        });
}
