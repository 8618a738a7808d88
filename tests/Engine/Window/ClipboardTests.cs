using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

public class ClipboardTests
{
    /// <summary>Five pixels don't fill a row of the file, and the colours tell left from right and above from below.</summary>
    [Fact]
    public void A_bitmap_has_the_colours_of_its_picture_and_white_where_that_is_see_through()
    {
        using var drawn = new SKBitmap(5, 2);
        drawn.Erase(SKColors.Transparent);
        drawn.SetPixel(0, 0, SKColors.Red);
        drawn.SetPixel(4, 1, SKColors.Blue);
        byte[] file = BitmapFile.Write(SKImage.FromBitmap(drawn));
        using var read = SKBitmap.Decode(file);
        Assert.Equal((SKColors.Red, SKColors.White, SKColors.White, SKColors.Blue),
            (read.GetPixel(0, 0), read.GetPixel(4, 0), read.GetPixel(0, 1), read.GetPixel(4, 1)));
        Assert.Equal(file.Length, BitConverter.ToInt32(file, 10) + BitConverter.ToInt32(file, 34));
    }
}
