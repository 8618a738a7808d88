using System.Collections.Concurrent;
using System.Text;

namespace Windlings.Look;

public enum Weight { Bold, Heavy, Black }

/// <summary>
/// The fonts that lie beside the program: Nunito for Latin and Cyrillic, Baloo 2 for Devanagari. Each is read when the first
/// letter needs it. What neither has (a rival's name in another script, say) is lent by the system.
/// </summary>
static class Fonts
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "fonts");
    static readonly ConcurrentQueue<string> Broken = new();
    static readonly ConcurrentDictionary<string, Face> Lent = new();

    static readonly Lazy<Face?>[] Nunito = [File("Nunito_700Bold"), File("Nunito_800ExtraBold"), File("Nunito_900Black")];
    static readonly Lazy<Face?>[] Baloo = [File("Baloo2_700Bold"), File("Baloo2_800ExtraBold"), File("Baloo2_800ExtraBold")];
    static readonly Lazy<Face> System = new(() => new(SKTypeface.Default));

    static Lazy<Face?> File(string name) => new(() =>
    {
        var typeface = SKTypeface.FromFile(Path.Combine(Folder, name + ".ttf"));
        if (typeface != null) return new Face(typeface);
        Broken.Enqueue(name);
        Console.Error.WriteLine($"fonts/{name}.ttf can't be read; the next font steps in.");        // fonts belong to the process, not to a game and its log
        return null;
    });

    /// <summary>Fonts that could not be read when they were needed; others stepped in.</summary>
    public static IReadOnlyCollection<string> Unreadable => Broken;

    /// <summary>The font for one letter.</summary>
    /// <param name="devanagari">The line is written in Devanagari; digits and foreign words in it then come from the same font.</param>
    public static Face For(Rune letter, Weight weight, bool devanagari)
    {
        var (first, second) = devanagari ? (Baloo, Nunito) : (Nunito, Baloo);
        Face? usual = first[(int)weight].Value;
        if (usual?.Has(letter) == true) return usual;
        if (second[(int)weight].Value is { } other && (usual == null || other.Has(letter))) return other;
        return Borrow(letter) ?? usual ?? System.Value;
    }

    static Face? Borrow(Rune letter)
    {
        var typeface = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, letter.Value);
        return typeface == null ? null : Lent.GetOrAdd(typeface.FamilyName, _ => new(typeface));
    }

    /// <summary>The font of the game's name.</summary>
    public static SKFont Display(float size) => (Baloo[1].Value ?? System.Value).Font(size);
}
