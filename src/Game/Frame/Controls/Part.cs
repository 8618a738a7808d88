using SkiaSharp;

namespace Windlings.Game.Frame;

/// <summary>Something that takes room in a column: a control, or several beside each other.</summary>
public interface IPart
{
    /// <summary>How high it wants to be at a width.</summary>
    float Height(float width);

    /// <summary>The gap to what stands above it.</summary>
    float Above { get; }

    /// <summary>It takes the room that is left.</summary>
    bool Tall { get; }

    /// <summary>It is there at all; what is switched off leaves no gap.</summary>
    bool Takes { get; }

    void Put(SKRect where);
}

/// <summary>Parts beside each other, equally wide.</summary>
public sealed class Side(params IPart[] parts) : IPart
{
    public float Gap { get; init; } = 16;

    IPart[] There => [.. parts.Where(p => p.Takes)];

    public float Height(float width) => There is { Length: > 0 } there ? there.Max(p => p.Height(Share(width, there.Length))) : 0;
    public float Above => parts.Max(p => p.Above);
    public bool Tall => false;
    public bool Takes => There.Length > 0;

    public void Put(SKRect where)
    {
        var there = There;
        float width = Share(where.Width, there.Length);
        for (int i = 0; i < there.Length; i++)
            there[i].Put(SKRect.Create(where.Left + i * (width + Gap), where.Top, width, where.Height));
    }

    float Share(float width, int count) => (width - Gap * (count - 1)) / count;
}

/// <summary>Parts below each other, from the top down. A tall one takes the room that is left.</summary>
public sealed class Column(params IPart[] parts) : IPart
{
    IPart[] There => [.. parts.Where(p => p.Takes)];

    public float Height(float width) => There.Select((part, i) => part.Height(width) + (i == 0 ? 0 : part.Above)).Sum();
    public float Above => There.FirstOrDefault()?.Above ?? 0;
    public bool Tall => false;
    public bool Takes => There.Length > 0;

    public void Put(SKRect where)
    {
        float rest = where.Height - Height(where.Width), y = where.Top - Above;
        foreach (var part in There)
        {
            var place = SKRect.Create(where.Left, y + part.Above, where.Width, part.Height(where.Width) + (part.Tall ? rest : 0));
            part.Put(place);
            y = place.Bottom;
        }
    }
}

/// <summary>Parts in as many columns as stated, row by row.</summary>
public sealed class Grid(int columns, float gap, params IPart[] parts) : IPart
{
    public float Above { get; init; } = 16;
    public bool Tall => false;
    public bool Takes => parts.Any(p => p.Takes);

    public float Height(float width)
    {
        var rows = Rows(width).ToArray();
        return rows.Sum(r => r.Height) + gap * Math.Max(0, rows.Length - 1);
    }

    public void Put(SKRect where)
    {
        float y = where.Top, width = Share(where.Width);
        foreach (var (row, height) in Rows(where.Width))
        {
            for (int i = 0; i < row.Length; i++) row[i].Put(SKRect.Create(where.Left + i * (width + gap), y, width, height));
            y += height + gap;
        }
    }

    float Share(float width) => (width - gap * (columns - 1)) / columns;

    IEnumerable<(IPart[] Parts, float Height)> Rows(float width) =>
        parts.Where(p => p.Takes).Chunk(columns).Select(row => (row, row.Max(p => p.Height(Share(width)))));
}

/// <summary>Something between two square buttons that lead back and on. One that is missing leaves its place free.</summary>
public sealed class Between(IPart back, IPart middle, IPart next) : IPart
{
    const float Size = 80, Gap = 22;

    public float Height(float width) => middle.Height(width - 2 * (Size + Gap));
    public float Above => middle.Above;
    public bool Tall => middle.Tall;
    public bool Takes => middle.Takes;

    public void Put(SKRect where)
    {
        back.Put(SKRect.Create(where.Left, where.MidY - Size / 2, Size, Size));
        middle.Put(SKRect.Inflate(where, -Size - Gap, 0));
        next.Put(SKRect.Create(where.Right - Size, where.MidY - Size / 2, Size, Size));
    }
}

/// <summary>One of several arrangements of the same controls, chosen each time they are placed.</summary>
public sealed class Either(Func<IPart> choose) : IPart
{
    public float Height(float width) => choose().Height(width);
    public float Above => choose().Above;
    public bool Tall => choose().Tall;
    public bool Takes => choose().Takes;
    public void Put(SKRect where) => choose().Put(where);
}
