using System.Globalization;
using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>
/// What a designer changed by hand, a line for each level: its file, then words and their values. See Touches.txt.
/// </summary>
public static class Touches
{
    static readonly Dictionary<string, string[]> Lines = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Touches.txt"))
        .Where(line => line.Length > 0 && line[0] != '#')
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToDictionary(words => words[0], words => words[1..]);

    public static Order Apply(Order order)
    {
        foreach (string[] pair in Lines.GetValueOrDefault(order.File, []).Chunk(2))
            order = pair is [var word, var value] ? Apply(order, word, value.Replace('_', ' '))
                : throw new FormatException($"{order.File}: {pair[0]} has no value.");
        return order;
    }

    static Order Apply(Order order, string word, string value) => word switch
    {
        "take" => order with { Take = int.Parse(value, CultureInfo.InvariantCulture) },
        "points" => order with { Points = double.Parse(value, CultureInfo.InvariantCulture) },
        "cells" => order with { FewestCells = int.Parse(value, CultureInfo.InvariantCulture) },
        "board" => order with { Design = Enum.Parse<BoardDesign>(value, ignoreCase: true) },
        "character" => order with { Character = Enum.Parse<Character>(value, ignoreCase: true) },
        "ends" => order with { Ends = Enum.Parse<Ends>(value, ignoreCase: true) },
        "picture" => order with { Picture = Gallery.Find(value) },
        "plate" => order with { Picture = Plates.Find(value) },
        _ => throw new FormatException($"{order.File}: nothing is called {word}."),
    };
}
