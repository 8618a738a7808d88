using SkiaSharp;
using Windlings.Headless;
using Windlings.Look;

namespace Windlings.Looking;

/// <summary>Many small pictures on one sheet.</summary>
static class Contact
{
    const int Columns = 4, Rows = 3, Gap = 24, Label = 40;

    public static void Sheets(Shot[] shots, string folder)
    {
        var windows = shots.GroupBy(s => s.Name).ToArray();
        const float upright = 225, lying = 640, height = 400, width = upright + lying + 3 * Gap;
        int sheet = 0;
        foreach (var page in windows.Chunk(Columns / 2 * Rows))
        {
            using var surface = SKSurface.Create(new SKImageInfo((int)width * Columns / 2, (int)(height + Label + Gap) * Rows + Gap));
            var canvas = surface.Canvas;
            canvas.Clear(Ui.PaperDeep);
            for (int i = 0; i < page.Length; i++)
            {
                float x = i % (Columns / 2) * width + Gap, y = i / (Columns / 2) * (height + Label + Gap) + Gap;
                Text.Draw(canvas, page[i].Key, x, y + 14, 26, Ui.Ink, SKTextAlign.Left, Weight.Black);
                foreach (var shot in page[i].OrderBy(s => s.Lying))
                {
                    var box = SKRect.Create(x, y + Label, height * shot.Size.Width / shot.Size.Height, height);
                    canvas.DrawImage(shot.Picture, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                    x = box.Right + Gap;
                }
            }
            using var image = surface.Snapshot();
            Console.WriteLine(image.Save(Path.Combine(folder, $"windows-{++sheet}.png")));
        }
    }
}
