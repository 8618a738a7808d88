namespace Windlings.Look;

/// <summary>
/// The sheet reaches into holes from all around. Where that would leave a speck or a slit of the landscape, it covers them. Only
/// long slits stay: they draw something, as the zeros of a 100.
/// </summary>
public sealed partial class BoardShape
{
    const int LongestCovered = 6;

    /// <summary>What must be left of a hole to all sides of one of its points, in cells.</summary>
    const float Sight = .2f;

    /// <summary>Nothing is missing of a picture on the sheet, but for its corners and edges.</summary>
    public bool HasWholeMiddle
    {
        get
        {
            var middle = SKRect.Inflate(Bounds, -.15f * Bounds.Width, -.15f * Bounds.Height);
            var covered = Covered();
            return !Centres.Where((centre, tile) => middle.Contains(centre) && !covered.Contains(tile)).Any();
        }
    }

    /// <summary>The tiles, and the holes that the sheet covers. These can make others narrow.</summary>
    HashSet<int> Covered()
    {
        HashSet<int> covered = [.. Tiles];
        for (int before = 0; before < covered.Count;)
        {
            before = covered.Count;
            var narrow = NarrowHoles(covered);
            while (narrow.Count > 0)
                if (TakeGap(narrow) is { Count: <= LongestCovered } gap) covered.UnionWith(gap);
        }
        return covered;
    }

    /// <summary>Takes a hole out, and all that lie side by side with it.</summary>
    List<int> TakeGap(List<int> narrow)
    {
        List<int> gap = [narrow[0]];
        for (int i = 0; i < gap.Count; i++)
        {
            narrow.Remove(gap[i]);
            gap.AddRange(narrow.Where(hole => !gap.Contains(hole) && SKPoint.Distance(Centres[hole], Centres[gap[i]]) < 1.3f * Cell).ToArray());
        }
        return gap;
    }

    /// <summary>The holes that the sheet nearly fills. One that shares a free corner with a wide hole belongs to that.</summary>
    List<int> NarrowHoles(HashSet<int> covered)
    {
        var narrow = new List<(int Hole, SKPoint[] FreeCorners)>();
        var wide = new List<SKPoint>();
        for (int hole = 0; hole < holes.Length; hole++)
        {
            if (covered.Contains(hole)) continue;
            var (middle, corners) = (Centres[hole], outlines[hole]);
            SKPoint[][] around = [.. covered.Where(tile => SKPoint.Distance(Centres[tile], middle) < 3 * Cell).Select(tile => outlines[tile])];
            bool IsFree(SKPoint point, float room) => around.All(tile => Distance(point, tile) > room);
            var free = Array.FindAll(corners, corner => IsFree(corner, Rim));
            SKPoint[] points = [middle, .. free, .. corners.Select((corner, i) => Between(corner, corners[(i + 1) % corners.Length]))];
            if (points.Any(point => IsFree(point, Rim + Cell * Sight))) wide.AddRange(free);
            else narrow.Add((hole, free));
        }
        return [.. from gap in narrow
                   where !gap.FreeCorners.Any(corner => wide.Exists(other => SKPoint.Distance(corner, other) < Cell / 16))
                   select gap.Hole];
    }

    static SKPoint Between(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);

    static float Distance(SKPoint point, SKPoint[] outline)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < outline.Length; i++)
        {
            SKPoint from = outline[i], side = outline[(i + 1) % outline.Length] - from, way = point - from;
            float along = Math.Clamp((way.X * side.X + way.Y * side.Y) / side.LengthSquared, 0, 1);
            nearest = Math.Min(nearest, (way - new SKPoint(side.X * along, side.Y * along)).Length);
        }
        return nearest;
    }
}
