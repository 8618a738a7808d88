using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>How the sheets of one map look and lie.</summary>
/// <param name="Origin">The lower left corner of the first sheet on the strip.</param>
public sealed record MapLook(GameModes Mode, Theme Theme, SKPoint Origin, bool Lying);

/// <summary>A sheet of eight levels, with its part of the road.</summary>
public sealed class LevelSheet(EpisodeScreen screen, int number) : Behaviour
{
    const float Tile = 96, Now = 112;

    LevelMap Map => screen.Map;
    MapLook Look => screen.Look;

    /// <summary>It lies over all sheets, since it may reach from this one to the one before.</summary>
    Button? skip;

    protected override void OnCreated()
    {
        var paper = LevelRoad.Sheet(number, Look.Origin, Look.Lying);
        Object.Place = Place.At(paper);
        var ground = Object.Add("paper");
        ground.Kept = true;
        ground.With(new Picture((c, r) => Paint(c, paper)) { Border = 48 });

        int first = number * LevelRoad.Slots, end = Math.Min(first + LevelRoad.Slots, Map.Slots.Count), now = Map.Now;
        for (int i = first; i < end; i++) if (i != now) Add(i, paper);
        if (now >= first && now < end) Add(now, paper);
    }

    void Add(int index, SKRect paper)
    {
        var slot = Map.Slots[index];
        var state = LevelMap.StateOf(slot);
        var at = LevelRoad.At(index, Look.Origin, Look.Lying) - paper.Location;
        var tile = Object.Add($"{slot}", new Card((c, r, press) => PaintTile(c, r, slot, state, press))
        {
            Tapped = LevelMap.CanPlay(slot) ? () => screen.Play(slot) : null,
            IsPrimary = state == LevelTile.State.Now,
            Delay = 0,
            Gate = 1,
            Border = 60,
        });
        float size = state == LevelTile.State.Now ? Now : Tile;
        tile.Put(SKRect.Create(at.X - size / 2, at.Y - size / 2, size, state == LevelTile.State.Now ? size : size + 6));
        if (!screen.OffersSkip || !Map.CanSkip(slot)) return;
        skip = screen.Strip.Add("skip", new Button("txtSkip", icon: "video") { Tapped = () => screen.Skip(slot) });
        var (width, below) = (132 / screen.RoadScale, paper.Location + at);
        skip.Put(SKRect.Create(below.X - width / 2, below.Y + 55, width, 48 / screen.RoadScale));
    }

    protected override void OnDestroyed() => skip?.Object.Destroy();

    void PaintTile(SKCanvas canvas, SKRect r, Slot slot, LevelTile.State state, Press press)
    {
        var kind = slot.IsBonus ? LevelTile.Kind.Bonus
            : UserProfile.Instance.GetLevelType(slot.Number) == LevelType.Hard ? LevelTile.Kind.Hard
            : LevelTile.Kind.Plain;
        string? note = state == LevelTile.State.Skipped ? ((Words)"txtSkipped").ToString() : null;
        float x = r.MidX, y = r.Top + r.Width / 2;
        LevelTile.Draw(canvas, x, y, r.Width, slot.IsBonus ? "" : $"{slot}", state, Look.Theme, kind, note, press);
        if (state != LevelTile.State.Now) return;
        if (Look.Lying) Shapes.Draw(canvas, Wears, x + 68, y - 8, 28, Look.Theme, 8);
        else Shapes.Draw(canvas, Wears, x, y - 68, 28, Look.Theme);
    }

    static Shapes.Kind Wears => (Shapes.Kind)UserProfile.Instance.playerShapeId;

    // ---------- paper ----------

    void Paint(SKCanvas canvas, SKRect paper)
    {
        canvas.Translate(-paper.Left, -paper.Top);
        LevelRoad.DrawSheet(canvas, paper, Look.Theme);
        var corner = LevelRoad.Corner(number, Look.Origin, Look.Lying);
        if (number * LevelRoad.Slots < Map.Slots.Count) PaintGuest(canvas, corner);
        canvas.Save();
        canvas.ClipRect(Look.Lying ? SKRect.Create(paper.Left, paper.Top - 20, LevelRoad.Pitch, paper.Height + 40)
            : SKRect.Create(paper.Left - 20, paper.Bottom - LevelRoad.Pitch, paper.Width + 40, LevelRoad.Pitch));
        LevelRoad.Draw(canvas, 0, Map.Slots.Count - 1, Map.Now, Look.Origin, Look.Lying, Look.Theme);
        canvas.Restore();
        if (Map.Slots.Count / LevelRoad.Slots != number) return;
        var end = LevelRoad.At(Map.Slots.Count, Look.Origin, Look.Lying);
        LevelRoad.DrawEnd(canvas, Math.Clamp(end.X + 44, paper.Left + 120, paper.Right - 120), end.Y, ((Words)"txtMoreSoon").ToString());
    }

    /// <summary>The corner that the road leaves free belongs to the mode: burrs and pods watch from there.</summary>
    void PaintGuest(SKCanvas canvas, SKPoint p)
    {
        switch (Look.Mode)
        {
            case GameModes.EnemyMode: Creatures.Burr(canvas, p, 44, number * 20); break;
            case GameModes.TrapMode:
                Creatures.Pod(canvas, p, 42, -12);       // no nearer to the sheet's first level, beside which the windling may stand
                Creatures.Spinner(canvas, new(p.X + 68, p.Y - 58), 22, 20);
                break;
            default: Backdrops.Gust(canvas, p.X, p.Y, 62, Ui.PaperDeep.Mix(Ui.PaperSide, .25f)); break;
        }
    }
}
