using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>How a level looks from outside.</summary>
public enum Outline
{
    /// <summary>The whole board.</summary>
    Plain,

    /// <summary>A plain board with a window or a cut corner.</summary>
    Plate,

    /// <summary>A silhouette that one recognises.</summary>
    Picture,

    /// <summary>Large and even: the end of a chapter.</summary>
    Monument,
}

/// <summary>
/// Gives the levels of one set, in their order, what the plan leaves open: nothing comes back before everything else has had
/// its turn.
/// </summary>
/// <param name="offset">Where the turns begin, so that the sets differ.</param>
sealed class Taste(int offset)
{
    static readonly Character[] Straight =
        [Character.River, Character.Halls, Character.Meadow, Character.Mirror, Character.Weave, Character.Thicket,
         Character.Stairs, Character.Districts, Character.Pinwheel, Character.Spiral, Character.Star];

    static readonly Character[] Round =
        [Character.Spiral, Character.River, Character.Rosette, Character.Star, Character.Mirror, Character.Meadow, Character.Pinwheel, Character.Thicket];

    readonly Dictionary<string, int> _lastTurns = [];
    int _turn;

    public Order Dress(Order order)
    {
        var character = order.Character ?? Next(order.Design == BoardDesign.Circle ? Round : Straight);
        if (order.Outline == Outline.Monument) character = order.Design == BoardDesign.Circle ? Character.Rosette : Character.Mirror;
        if (order.Outline == Outline.Picture && order.Design != BoardDesign.Square) order = order with { Design = BoardDesign.Hexa };
        var pictures = order.Outline switch
        {
            Outline.Plate => Plates.For(order.Design, order.Cells < 60),
            Outline.Picture => Gallery.Pictures,
            Outline.Monument => Gallery.Monuments,
            _ => [Plates.Plain],
        };
        double cells = order.Outline == Outline.Plate ? .8 * Math.Min(order.Cells, pictures.Max(picture => picture.Room(order.Design))) : 0;
        var fitting = pictures.Where(picture => (picture.Only ?? order.Design) == order.Design
            && (picture.IsEven || character != Character.Mirror) && picture.Room(order.Design) >= cells);
        var chosen = order.Picture ?? Next([.. fitting]);
        return order with { Character = character, Picture = chosen, Points = Math.Min(order.Points, Difficulty.Most(chosen.Room(order.Design))) };
    }

    /// <summary>What was taken longest ago.</summary>
    T Next<T>(IReadOnlyList<T> all) where T : notnull
    {
        var next = Enumerable.Range(offset, all.Count).Select(i => all[i % all.Count]).MinBy(one => _lastTurns.GetValueOrDefault(Name(one)))!;
        _lastTurns[Name(next)] = ++_turn;
        return next;

        static string Name(T one) => one is Picture picture ? picture.Name : $"{one}";
    }
}
