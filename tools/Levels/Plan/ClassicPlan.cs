using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>The classic levels: chapters of ten, one new idea at a time. Nothing here can hurt the token.</summary>
public static class ClassicPlan
{
    const int Last = 200, OtherLast = 50;

    /// <summary>Where each idea is met for the first time.</summary>
    const int Hint = 5, Hexa = 26, Teleporter = 36, Circle = 51, Triangle = 76, Ice = 101, Name = 191;

    static readonly Curve Curve = new(Last, 19, 51);

    public static IEnumerable<Order> Levels(int first, int last) => Enumerable.Range(first, last - first + 1).SelectMany<int, Order>(n =>
        n % 10 == 0 && n < last ? [Level("Levels", n), Bonus(n)] : [Level("Levels", n)]);

    /// <summary>The other way to begin: the same lessons on other boards, a little harder, with pictures more often.</summary>
    public static IEnumerable<Order> OtherLevels() => Enumerable.Range(1, OtherLast).Select(n =>
    {
        var order = Level("Levels-1", n);
        order = order with { Points = order.Points + 1.5 };
        return Curve.Beat(n) is 3 or 8 && n > 5 && Newness(n) == 0
            ? order with { Outline = Outline.Picture, FewestCells = 110, Jumps = 0, Ends = Ends.Anywhere } : order;
    });

    /// <summary>What the game opens when a level can't be read.</summary>
    public static IEnumerable<Order> Default() =>
        [new("", 0) { Points = 24, Picture = Gallery.Heart, Character = Character.Meadow, Ends = Ends.Anywhere, FewestCells = 60 }];

    static Order Level(string folder, int n)
    {
        int beat = Curve.Beat(n);
        var order = new Order(folder, n)
        {
            Type = beat == 10 && n >= 20 ? LevelType.Hard : LevelType.Regular,
            Design = Design(n),
            Points = Math.Max(17, Curve.Points(n) - Newness(n)),
            Outline = n < 6 || Newness(n) > 6 ? Outline.Plain : Outline.Plate,
            Ends = n < 4 ? Ends.Across : Curve.Ends(n),
            BeginsAtFork = n == Hint,
        };
        if (n == Last)
            return order with
            {
                Design = BoardDesign.Square,
                Picture = Gallery.Find("heart"),
                Character = Character.Mirror,
                FewestCells = 260,
                Ends = Ends.Across,
            };
        if (n is >= Name and < Last) return order with
        {
            Picture = Glyphs.Letter("WINDLINGS"[n - Name]),
            Design = n % 3 == 0 ? BoardDesign.Hexa : BoardDesign.Square,
            Ends = Ends.Across,
        };
        if (beat == 10) return order.AsSummit();
        if (beat == 5) return order with { Outline = Outline.Picture, FewestCells = 110, Ends = Ends.Anywhere };
        if (n is Teleporter or Teleporter + 1 or Teleporter + 3 || n > Teleporter && Newness(n) == 0 && (beat == 3 || beat == 7 && n % 20 > 10))
            return order with { Jumps = n < 120 || beat == 3 ? 1 : 2, Decoys = n < 80 ? 0 : 1, Ends = Ends.Across };
        if (n >= Ice && (n <= Ice + 2 || beat == 8))
            return order with { Ponds = 2 + Math.Min(n, Last) / 60, Loops = .5, Ends = Ends.Across };
        return order;
    }

    /// <summary>Fixed first meetings, then a turn of designs in which every chapter has a favourite.</summary>
    static BoardDesign Design(int n)
    {
        if (n < Hexa) return BoardDesign.Square;
        if (n < Teleporter) return BoardDesign.Hexa;
        if (n is Teleporter or Teleporter + 1 or >= Ice and <= Ice + 2) return BoardDesign.Square;
        if (n < Circle) return n % 2 == 0 ? BoardDesign.Square : BoardDesign.Hexa;
        if (n <= Circle + 5) return BoardDesign.Circle;
        if (n < Triangle) return (n % 3) switch { 0 => BoardDesign.Square, 1 => BoardDesign.Circle, _ => BoardDesign.Hexa };
        if (n <= Triangle + 5) return BoardDesign.Triangle;
        int favourite = n / 10 % 4;
        return (BoardDesign)(n % 2 == 0 ? favourite : (favourite + 1 + n / 2 % 3) % 4);
    }

    /// <summary>A new idea is met on an easy board.</summary>
    static double Newness(int n)
    {
        foreach (int first in (int[])[Hexa, Teleporter, Circle, Triangle, Ice])
            if (n >= first && n < first + 4) return 12 - 3 * (n - first);
        return 0;
    }

    /// <summary>Coins after a summit, on a board full of loops.</summary>
    static Order Bonus(int n)
    {
        var design = n > Circle && n / 10 % 4 == 3 ? BoardDesign.Circle : n > Hexa && n % 20 == 0 ? BoardDesign.Hexa : BoardDesign.Square;
        return new("Levels", n)
        {
            Type = LevelType.Bonus,
            Design = design,
            Points = 30,
            FewestCells = 95,
            Outline = design == BoardDesign.Circle ? Outline.Plate : Outline.Picture,
            Character = n % 20 == 0 ? Character.Mirror : Character.Meadow,
            Loops = 1,
            Ends = Ends.Anywhere,
            Coins = Math.Min(6 + n / 25, 12),
        };
    }
}
