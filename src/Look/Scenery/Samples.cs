namespace Windlings.Look;

/// <summary>How a theme, a windling or a face looks, for the cards that offer them.</summary>
public static class Samples
{
    /// <summary>A theme: its landscape, and a small board with a windling on it.</summary>
    public static void Theme(SKCanvas canvas, SKRect r, Theme t, Shapes.Kind kind, float? board = null)
    {
        Backdrops.View(canvas, t, r, .42f, scale: .36f);
        SmallBoards.Sample(canvas, r.MidX, r.MidY + 2, board ?? Math.Min(r.Width, r.Height) * .93f, t, kind);
    }

    static readonly int[] Way = [0, 5, 10, 11, 6, 1, 2, 7, 12, 17, 16, 21, 26, 27, 22, 23];
    static readonly BoardShape Thirty = SmallBoards.Squares(5, 6, Way, [2, 3, 4, 9, 8, 13, 14], [23, 18, 19], [23, 24, 29, 28], [10, 15, 20, 25]);

    /// <summary>A maze in which a windling is on its way home.</summary>
    public static void Maze(SKCanvas canvas, SKRect r, Theme t, Shapes.Kind kind)
    {
        var board = Thirty.Placed(new(r.MidX, r.MidY), Math.Min(r.Width / 6, r.Height / 7));
        var painter = new BoardPainter(board, t);
        painter.DrawStill(canvas);
        painter.DrawHome(canvas, board.Centres[28], kind);
        SmallBoards.Fly(canvas, board, t, Way);
        painter.DrawToken(canvas, board.Centres[Way[^1]], kind);
    }

    /// <summary>A windling beside its flower.</summary>
    public static void Windling(SKCanvas canvas, SKRect r, Shapes.Kind kind)
    {
        var t = Themes.Dawn;
        canvas.DrawRect(r, Paper.Fill(t.SkyLow, Paper.Down(r.Top, r.Bottom, t.SkyTop, t.SkyLow)));
        canvas.Oval(r.Left + r.Width * .2f, r.Bottom + r.Height * .16f, r.Width * .75f, r.Height * .40f, t.Land[1]);
        canvas.Oval(r.Right, r.Bottom + r.Height * .26f, r.Width * .9f, r.Height * .42f, t.Land[2]);
        float size = Math.Min(r.Width * .24f, r.Height * .29f);
        Shapes.Draw(canvas, kind, r.Left + r.Width * .35f, r.MidY + 2, size, t);
        var home = new SKPoint(r.Left + r.Width * .76f, r.MidY + size * .475f);
        new BoardPainter(SmallBoards.Squares(1, 1).Placed(home, size * 1.55f), t).DrawHome(canvas, home, kind);
    }

    /// <param name="photo">Takes the place of the face.</param>
    public static void Face(SKCanvas canvas, SKRect r, int face, SKImage? photo = null)
    {
        canvas.DrawRect(r, Paper.Fill(Ui.PaperDeep));
        float size = Math.Min(r.Width, r.Height) - 14;
        Avatars.Player(canvas, face, photo, r.MidX, r.MidY - 2, size);
    }
}
