using SkiaSharp;

namespace Windlings.Look.Tests;

public class TextTests
{
    /// <summary>Draws on white and returns the box round all that was drawn.</summary>
    static SKRectI Drawn(Action<SKCanvas> draw)
    {
        using var picture = new SKBitmap(400, 200);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.White);
            draw(canvas);
        }
        var box = SKRectI.Empty;
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                if (picture.GetPixel(x, y) != SKColors.White) box = box.IsEmpty ? new(x, y, x + 1, y + 1) : SKRectI.Union(box, new(x, y, x + 1, y + 1));
        return box;
    }

    [Theory]
    [InlineData("Play", false)]
    [InlineData("A little too long to fit", false)]                                 // shrinks
    [InlineData("Donaudampfschifffahrtsgesellschaftskapitän, gute Reise", true)]    // is cut short
    [InlineData("आपके विंडलिंग ने सबसे तेज़ उड़ान भरी और घर पहुँच गया, बहुत बढ़िया", true)]
    public void A_text_never_leaves_its_room_and_says_when_it_had_to_be_cut(string text, bool cut)
    {
        var misfits = new List<string>();
        Text.Misfit = misfits.Add;
        var box = Drawn(canvas => Text.Draw(canvas, text, 200, 100, 30, SKColors.Black, maxWidth: 240));
        Text.Misfit = null;
        Assert.False(box.IsEmpty);
        Assert.InRange(box.Left, 78, 200);
        Assert.InRange(box.Right, 200, 322);
        Assert.Equal(cut ? [text] : [], misfits);
    }

    [Fact]
    public void Lines_are_even_and_keep_the_breaks_of_the_text()
    {
        var lines = Text.Wrap("One swipe flies to the next fork. Find the flower: it is your home.\nGood luck", 300, 23);
        Assert.Equal("Good luck", lines[^1]);
        Assert.All(lines, line => Assert.InRange(Text.Measure(line, 23, Weight.Bold), 0, 300));
        float[] widths = [.. lines.SkipLast(1).Select(line => Text.Measure(line, 23, Weight.Bold))];
        Assert.True(widths.Min() > widths.Max() * .6f, $"uneven: {string.Join(" / ", lines)}");
    }

    [Fact]
    public void Every_letter_of_a_mixed_line_has_a_font()
    {
        Assert.Empty(Text.UnreadableFonts);
        // A missing letter shows as an empty box, which is as wide in every script; real letters differ.
        string[] letters = ["W", "i", "Щ", "г", "ễ", "क", "ि", "→"];
        Assert.True(letters.Select(letter => Text.Measure(letter, 100)).Distinct().Count() >= letters.Length - 1);
        Assert.Equal(Text.Measure("Saffi 27 स्तर", 40), Text.Measure("Saffi 27 ", 40) + Text.Measure("स्तर", 40), 4f);
    }
}
