using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Looking;

/// <summary>What keeps a player from reading or pressing something.</summary>
static class Faults
{
    const float Finger = 48, LeastContrast = 4.5f;

    /// <summary>The makers' tools are worked with a mouse.</summary>
    const float Mouse = 36;

    /// <summary>Things may touch by so many units.</summary>
    const float Touch = 2;

    /// <summary>So far a badge or a tag may stand out over the rim of its control.</summary>
    const float Rim = 14;

    /// <summary>A share of a line's box that is too small to matter: a corner of something, a fleck.</summary>
    const float Fleck = .04f;

    public static IEnumerable<string> Of(Page page) =>
        [.. page.Shortened.Select(text => $"too long: {text}"), .. OfTexts(page), .. OfControls(page)];

    static IEnumerable<string> OfTexts(Page page)
    {
        var lines = page.Lines.Where(line => line.Ground.Length > 0 && line.Ink.Alpha > 0 && !line.On.IsShelved)
            .Where(line => !line.On.InList || line.On.Sight.Contains(line.Area)).ToArray();
        if (lines.Length == 0) yield return "nothing to read";
        foreach (var (i, line) in lines.Index())
        {
            if (Leaves(line.Area, line.Sight, page)) yield return $"cut off: {line.Text}";
            else if (Leaves(line.Area, SKRect.Inflate(line.On.Area, Rim * page.Unit, Rim * page.Unit), page))
                yield return $"outside of {line.On.Object.Name}: {line.Text}";
            if (Covered(line) > Fleck && !line.On.InList) yield return $"covered: {line.Text}";
            else if (Contrast(line) is < LeastContrast and var contrast)
                yield return $"contrast of {MathF.Floor(contrast * 10) / 10}: {line.Text}";
            foreach (var other in lines.Skip(i + 1).Where(other => other.Text != line.Text && line.Area.IntersectsWith(other.Area)))
                yield return $"overlap: {line.Text} and {other.Text}";
        }
    }

    static IEnumerable<string> OfControls(Page page)
    {
        var targets = page.Objects.Where(placed => placed is { IsTarget: true, IsShelved: false }).ToArray();
        var sheets = page.Objects.Where(placed => placed.Object.Name == "MainContent");
        foreach (var placed in targets.Concat(sheets).Where(placed => !placed.InList && Leaves(placed.Area, page.Area, page)))
            yield return $"{placed.Object.Name} leaves the window";

        foreach (var (i, target) in targets.Index())
        {
            float width = target.Area.Width / page.Unit, height = target.Area.Height / page.Unit;
            float least = target.Object.Get<DeskKey>() != null || target.Object.Parent!.Get<Stepper>() != null ? Mouse : Finger;
            if (MathF.Min(width, height) < least - .5f) yield return $"{target.Object.Name} is only {width:0} x {height:0}";
            foreach (var other in targets.Skip(i + 1).Where(other => !other.Object.IsBelow(target.Object)))
            {
                var both = SKRect.Intersect(SKRect.Intersect(target.Area, target.Sight), SKRect.Intersect(other.Area, other.Sight));
                if (MathF.Min(both.Width, both.Height) > Touch * page.Unit) yield return $"overlap: {target.Object.Name} and {other.Object.Name}";
            }
        }
    }

    static bool Leaves(SKRect area, SKRect room, Page page) => !SKRect.Inflate(room, Touch * page.Unit, Touch * page.Unit).Contains(area);

    /// <summary>How much of a line was painted over after it had been written. A shadow that falls on it doesn't count.</summary>
    static float Covered(Written line)
    {
        int changed = 0;
        for (int i = 0; i < line.Ground.Length; i++)
        {
            var (a, b) = (line.Ground[i], line.InTheEnd[i]);
            if (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 45) changed++;
        }
        return (float)changed / line.Ground.Length;
    }

    /// <summary>Against the worst of its ground, flecks aside; as the Web Content Accessibility Guidelines count it.</summary>
    static float Contrast(Written line)
    {
        var ratios = Array.ConvertAll(line.Ground, ground =>
        {
            float paper = Luminance(ground) + .05f, ink = Luminance(ground.Mix(line.Ink, line.Ink.Alpha / 255f)) + .05f;
            return MathF.Max(paper, ink) / MathF.Min(paper, ink);
        });
        Array.Sort(ratios);
        return ratios[(int)(ratios.Length * Fleck)];
    }

    static float Luminance(SKColor colour) => .2126f * Linear[colour.Red] + .7152f * Linear[colour.Green] + .0722f * Linear[colour.Blue];

    static readonly float[] Linear = [.. Enumerable.Range(0, 256).Select(i => i / 255f)
        .Select(v => v <= .04045f ? v / 12.92f : MathF.Pow((v + .055f) / 1.055f, 2.4f))];
}
