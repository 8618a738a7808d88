/*
 * Turns XML into a HexaPuzzle and back, and keeps no state between calls. TryRead goes through
 * Load, Read and Cell, whose helpers throw a FormatException for a missing or malformed value;
 * TryRead turns that into its fault text. Write runs the other way, hanging one Block for each
 * cell, and the grid's own elements, under the main element of a template. Cell and Block must
 * agree on attribute names, as must Read and Days on theirs. Modernised edits the XML alone and
 * builds no puzzle.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Windlings.Rules;

/// <summary>
/// A picture puzzle as XML. Two names mislead and must stay: "LeftConnect" is the top side of a cell, "RightConnect" its bottom.
/// </summary>
public static class PuzzleFile
{
    const string Main = "Level-Main";

    /// <summary>Far beyond any real puzzle, and small enough to be drawn.</summary>
    const int MostLetters = 4 << 20, Farthest = 100_000;

    // ---------- reading ----------

    /// <summary>A file without its main element is an empty grid.</summary>
    public static bool TryRead(Stream file, [NotNullWhen(true)] out HexaPuzzle? puzzle, [NotNullWhen(false)] out string? fault)
    {
        // Only bad content becomes a fault. A failure of the stream itself, such as an
        // IOException, goes on to the caller.
        try
        {
            (puzzle, fault) = (Load(file).Root!.Element(Main) is { } main ? Read(main) : new([], 0, 0), null);
            return true;
        }
        catch (Exception e) when (e is XmlException or FormatException or OverflowException)
        {
            (puzzle, fault) = (null, e.Message);
            return false;
        }
    }

    static XDocument Load(Stream file)
    {
        // A file over the limit ends in an XmlException. Whitespace is dropped because leftover
        // text between elements would keep the indenting writer in Bytes from laying the file out
        // anew. The stream stays open for the caller.
        using var reader = XmlReader.Create(file, new() { MaxCharactersInDocument = MostLetters, IgnoreWhitespace = true });
        return XDocument.Load(reader);
    }

    static HexaPuzzle Read(XElement main)
    {
        // File order becomes the order of listOfPieces, where GroupMaker looks up a neighbour by
        // its id less one.
        XElement[] blocks = [.. main.Descendants("BlockData")];
        // "8,11,20" means 8 rows, 11 columns and 20 groups; further numbers are ignored.
        if (Numbers(Child(main, "GridData").Value) is not [var rows, var columns, var groups, ..])
            throw new FormatException("GridData needs three numbers.");
        bool weekly = main.Element("IsWeeklyLevel") is { } mark && bool.Parse(mark.Value);
        // The constructor links the neighbours from rowId and colId. The colour mark is taken from
        // the last block, since Block writes the same one on each. A weekly puzzle without
        // WeeklyLevels is a fault.
        return new([.. blocks.Select(Cell)], rows, columns)
        {
            totalGeneratedGroup = groups,
            IsColoured = blocks.LastOrDefault()?.Attribute("ColorCheck") is { } colour && bool.Parse(colour.Value),
            ImagePath = main.Element("ImagePath")?.Value,
            IsWeeklyLevel = weekly,
            weeklyLevelsList = weekly || main.Element("WeeklyLevels") != null ? [.. Enumerable.Range(1, Week.Days).Select(GroupsOf)] : [],
        };

        int[] GroupsOf(int day) => Numbers(Text(Child(main, "WeeklyLevels"), $"Day_{day}"));
    }

    /// <summary>Cells that have a group keep it when groups are made anew.</summary>
    static PieceDetails Cell(XElement block)
    {
        int Number(string name) => int.Parse(Text(block, name), CultureInfo.InvariantCulture);
        bool Flag(string name) => bool.Parse(Text(block, name));
        // "102,-60" gives X 102 and Y -60. The comma parts the numbers, so decimals need a point
        // whatever the machine's culture.
        Vector2 Pair(string name) => Text(block, name).Split(',') is [var x, var y, ..] ? new(Real(x), Real(y))
            : throw new FormatException($"{name} needs two numbers.");

        // The outline flags are taken as stored, not worked out from the groups.
        return new()
        {
            pieceId = Number("BlockId"),
            rowId = Number("RowId"),
            colId = Number("ColId"),
            groupId = Number("GroupId"),
            obstacleId = Number("ObstacleId"),
            isVisible = Flag("IsVisible"),
            topConnect = Flag("LeftConnect"),
            bottomConnect = Flag("RightConnect"),
            topLeftConnect = Flag("TopLeftConnect"),
            bottomLeftConnect = Flag("BottomLeftConnect"),
            topRightConnect = Flag("TopRightConnect"),
            bottomRightConnect = Flag("BottomRightConnect"),
            inGroupPosition = Pair("InGroupPosition"),
            groupSize = Pair("GroupSize"),
            originalPosition = Pair("OriginalPosition"),
            matMainTextureScale = Pair("MatMainTextureScale"),
            matMainTextureOffset = Pair("MatMainTextureOffset"),
            isManuallySet = Number("GroupId") > 0,
        };
    }

    static XElement Child(XElement parent, string name) => parent.Element(name) ?? throw new FormatException($"{name} is missing.");

    static string Text(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw new FormatException($"{element.Name} has no {name}.");

    /// <summary>
    /// Spaces round a number are allowed, but an empty entry, as in "3,,5", throws.
    /// </summary>
    static int[] Numbers(string text) => [.. text.Split(',').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];

    /// <summary>
    /// A huge number parses to infinity instead of throwing, and NaN fails every comparison, so
    /// this range turns both away.
    /// </summary>
    static float Real(string text) => float.Parse(text, CultureInfo.InvariantCulture) is >= -Farthest and <= Farthest and var value ? value
        : throw new FormatException($"{text} is out of range.");

    // ---------- writing ----------

    /// <summary>Adds a puzzle to all that a template holds. Its days are written only if it has any.</summary>
    public static byte[] Write(HexaPuzzle puzzle, string template)
    {
        // Nothing is caught here: a template that is no XML, or lacks the main element, throws to
        // the caller.
        var document = XDocument.Parse(template);
        // Add skips a null, so a coloured puzzle gets no ImagePath element at all.
        Child(document.Root!, Main).Add(
            puzzle.listOfPieces.Select(cell => Block(cell, puzzle.IsColoured)),
            new XElement("GridData", string.Join(',', puzzle.Rows, puzzle.Columns, puzzle.totalGeneratedGroup)),
            puzzle.IsColoured ? null : new XElement("ImagePath", puzzle.ImagePath ?? ""),
            puzzle.weeklyLevelsList.Count > 0 ? Days(puzzle) : null);
        return Bytes(document);
    }

    static XElement Block(PieceDetails cell, bool coloured) => new("BlockData",
        new XAttribute("BlockId", cell.pieceId),
        new XAttribute("ColorCheck", coloured),
        new XAttribute("RowId", cell.rowId),
        new XAttribute("ColId", cell.colId),
        new XAttribute("GroupId", cell.groupId),
        new XAttribute("ObstacleId", cell.obstacleId),
        new XAttribute("IsVisible", cell.isVisible),
        new XAttribute("LeftConnect", cell.topConnect),
        new XAttribute("RightConnect", cell.bottomConnect),
        new XAttribute("TopLeftConnect", cell.topLeftConnect),
        new XAttribute("BottomLeftConnect", cell.bottomLeftConnect),
        new XAttribute("TopRightConnect", cell.topRightConnect),
        new XAttribute("BottomRightConnect", cell.bottomRightConnect),
        Pair("InGroupPosition", cell.inGroupPosition),
        Pair("GroupSize", cell.groupSize),
        Pair("OriginalPosition", cell.originalPosition),
        Pair("MatMainTextureScale", cell.matMainTextureScale),
        Pair("MatMainTextureOffset", cell.matMainTextureOffset));

    /// <summary>
    /// Seven significant digits: a third is written as 0.3333333.
    /// </summary>
    static XAttribute Pair(string name, Vector2 pair) => new(name, string.Create(CultureInfo.InvariantCulture, $"{pair.X:G7},{pair.Y:G7}"));

    /// <summary>
    /// The index starts at 0 and the names at 1, so groups 4 and 9 at index 2 become Day_3="4,9".
    /// </summary>
    static XElement[] Days(HexaPuzzle puzzle) =>
    [
        new("IsWeeklyLevel", puzzle.IsWeeklyLevel),
        new("WeeklyLevels", puzzle.weeklyLevelsList.Select((groups, day) => new XAttribute($"Day_{day + 1}", string.Join(',', groups)))),
    ];

    static byte[] Bytes(XDocument document)
    {
        using var bytes = new MemoryStream();
        // The inner block must close before ToArray, because disposing the writer flushes its last
        // text into the stream. The encoding leaves out the byte order mark.
        using (var writer = XmlWriter.Create(bytes, new() { Indent = true, NewLineChars = "\n", Encoding = new UTF8Encoding(false) }))
            document.Save(writer);
        return bytes.ToArray();
    }

    /// <summary>An old file named its picture by a whole path; the same file with the name alone. None if it is no puzzle.</summary>
    /// <exception cref="XmlException">It is no XML.</exception>
    public static byte[]? Modernised(Stream file)
    {
        var document = Load(file);
        if (document.Root!.Element(Main) is not { } main) return null;
        // "art\fox.png" becomes "fox.png"; a name without a backslash stays as it is.
        if (main.Element("ImagePath") is { } path) path.Value = path.Value.Split('\\')[^1];
        return Bytes(document);
    }
}
