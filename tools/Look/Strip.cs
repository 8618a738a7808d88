using System.Numerics;
using SkiaSharp;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>A short run through a level, picture by picture, to judge how things move.</summary>
sealed class Strip(SKSizeI size, GameModes mode, int level)
{
    const int Columns = 6, Width = 2400, Gap = 6;

    /// <summary>So many pictures follow each stop.</summary>
    public const int AtRest = 6;

    public List<SKImage> Pictures { get; } = [];

    /// <summary>Where on them something happens.</summary>
    public SKRect Area { get; private set; }

    /// <summary>
    /// Swipes along the way home and keeps every second picture, as far as the run reaches. Without swipes it watches the
    /// first burr or pod.
    /// </summary>
    /// <param name="skip">Swipes that are made before.</param>
    /// <param name="then">What happens after the last swipe: a "hint" or a "hit".</param>
    public void Record(int skip, int swipes, string then)
    {
        using var game = new HeadlessGame(size.Width, size.Height);
        game.KnowLessons();
        var play = game.Play(level, mode: mode);
        Situations.Fly(game, skip);
        var home = Solver.FindWay(play.Board.Board, play.Player.Token.Cell);
        var way = home.Take(swipes).ToArray();
        Area = game.Ask(() => Around(play, then == "" ? way : [.. home.Take(swipes + 2)]));
        Pictures.Add(game.Picture());
        foreach (var walk in way)
        {
            game.Swipe(walk.Steps[0].Side);
            for (int rest = 0; rest < AtRest && Pictures.Count < 400; rest += play.Player.Token.IsMoving ? 0 : 1)
            {
                game.Pass(2 / 60.0);
                Pictures.Add(game.Picture());
            }
        }
        if (then == "hint") game.Press("Gameplay/hint");
        if (then == "hit") game.Do(() => play.Hits.Touch("Enemy"));
        for (int i = 0; (way.Length == 0 || then != "") && i < 6 * Columns; i++)
        {
            game.Pass(4 / 60.0);
            Pictures.Add(game.Picture());
        }
        foreach (var line in game.Log) Console.Error.WriteLine(line);
    }

    /// <summary>The part of the window in which the run takes place.</summary>
    static SKRect Around(Gameplay play, Walk[] way)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        var view = play.World.View;
        var board = play.Board.Board;
        var cells = way.Length > 0 ? way.SelectMany(walk => walk.Steps.Select(step => step.Cell).Prepend(walk.From))
            : board.EnemyCell.Count > 0 ? board.EnemyCell[0].Area(board) : board.trapList.Count > 0 ? board.trapList[0].Track(board) : board.allCells;
        foreach (var cell in cells)
        {
            var at = play.Board.Object.ToCanvas(play.Board.Board.Geometry.Centre(cell) + new Vector2(.5f)) * view.Scale;
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        }
        float rim = play.Board.Object.Zoom * view.Scale * .9f;
        return new(low.X - rim, view.Pixels.Height - high.Y - rim, high.X + rim, view.Pixels.Height - low.Y + rim);
    }

    public string Save(string folder)
    {
        float width = Width / Columns, height = width * Area.Height / Area.Width;
        using var surface = SKSurface.Create(new SKImageInfo(Width, (int)MathF.Ceiling(height * ((Pictures.Count + Columns - 1) / Columns))));
        for (int i = 0; i < Pictures.Count; i++)
            surface.Canvas.DrawImage(Pictures[i], Area,
                SKRect.Create(i % Columns * width, i / Columns * height, width - Gap, height - Gap),
                new SKSamplingOptions(SKCubicResampler.Mitchell));
        using var image = surface.Snapshot();
        return image.Save(Path.Combine(folder, $"play-{mode}-{level}-{(size.Width > size.Height ? "lying" : "upright")}.png"));
    }
}
