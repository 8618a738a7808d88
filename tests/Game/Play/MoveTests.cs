using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Play;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Rules;

namespace Windlings.Tests.Game.Play;

public class MoveTests
{
    [Theory]
    [InlineData(false, false, "7-1")]       // pressed long before the landing, and let go
    [InlineData(false, true, "7-3")]
    [InlineData(true, false, "7-3")]
    public void An_arrow_in_flight_counts_at_the_landing_if_it_is_held_or_fresh(bool late, bool held, string end)
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right Right Right Right Right Right; 7-1 Up Up Up; 7-3 Left; start 1-1; goal 1-4");
        game.Press(Key.Right);
        game.Pass(late ? 6 / Pace.Token - .15 : .05);
        game.World.Input.Press(new KeyPress(Key.Up, true));
        if (!held) game.World.Input.Press(new KeyPress(Key.Up, false));
        game.Pass(3);
        Assert.Equal(end, play.Player.Token.Cell.ToString());
    }

    [Fact]
    public void The_windling_is_seen_where_it_stands()
    {
        using var game = new TestGame();
        var token = game.Begin("1-1 Right; start 1-1; goal 8-4").Player.Token.Object;
        var at = game.PixelOf(game.Ask(() => token.OnCanvas));
        var seen = Around(at);
        game.Do(() => token.Active = false);
        Assert.InRange(seen.Zip(Around(at)).Count(pixel => pixel.First != pixel.Second), 100, 400);

        SKColor[] Around(SKPoint middle)
        {
            using var picture = game.Picture();
            using var pixels = SKBitmap.FromImage(picture);
            return [.. from y in Enumerable.Range(-10, 20) from x in Enumerable.Range(-10, 20)
                select pixels.GetPixel((int)middle.X + x, (int)middle.Y + y)];
        }
    }

    [Fact]
    public void A_drag_swipes_past_15_units_and_only_once()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Up Right; start 1-1; goal 8-4");
        float unit = game.World.View.Scale;
        void Move(float units) { game.World.Input.Move(1, new SKPoint(300 + units * unit, 600)); game.Pass(1 / 60.0); }
        game.World.Input.Press(1, new(300, 600));
        Move(14.9f);
        Assert.False(play.Player.Token.IsMoving);
        Move(15.2f);
        Assert.True(play.Player.Token.IsMoving && play.Player.Token.Object.Position.X > play.Board.At(new(1, 1)).X);    // within one frame
        game.Pass(1);
        Assert.Equal(new Cell(3, 2), play.Player.Token.Cell);
        Move(-80);
        Assert.False(play.Player.Token.IsMoving);
    }

    [Theory]
    [InlineData(BoardDesign.Hexa, "1-1 UpRight; 1-1 Right; start 1-1; goal 8-4", Key.Up, null, "1-2")]
    [InlineData(BoardDesign.Hexa, "3-1 LeftUp; 3-1 UpRight; start 3-1; goal 8-4", Key.Up, Key.Left, "2-2")]
    [InlineData(BoardDesign.Hexa, "3-1 LeftUp; start 3-1; goal 8-4", Key.Up, null, "2-2")]
    [InlineData(BoardDesign.Square, "1-1 Up; 1-1 Right; start 1-1; goal 8-4", Key.Up, Key.Right, "1-2")]        // no diagonals: the first key counts at once
    public void Two_arrows_are_a_diagonal_where_the_board_has_any(BoardDesign design, string maze, Key first, Key? second, string end)
    {
        using var game = new TestGame();
        var play = game.Begin(maze, design);
        game.World.Input.Press(new KeyPress(first, true));
        game.Pass(.02);
        if (second is { } key) game.World.Input.Press(new KeyPress(key, true));
        game.Pass(.5);
        Assert.Equal(end, play.Player.Token.Cell.ToString());
    }

    [Fact]
    public void Arrows_in_a_window_over_the_board_move_no_token()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right; start 1-1; goal 8-4");
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal("PausePopup", game.Front);
        game.Press(Key.Right);
        game.Uncover();
        game.Pass(1);
        Assert.Equal(new Cell(1, 1), play.Player.Token.Cell);
    }

    [Fact]
    public void A_coin_counts_when_the_token_gets_there_and_only_once()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right Right Right; 4-1 Up; start 1-1; goal 8-4", more: board => board.Coins.Add(new(5, 1)));
        game.Go(Direction.Right);
        game.Do(() => play.Player.Swipe(new(1, 0)));
        Assert.Equal(0, play.Bonus.bonuscoinscollected);
        game.Await(() => !play.Player.Token.IsMoving);
        game.Go(Direction.Left, Direction.Right);       // while it still bursts
        Assert.Equal(1, play.Bonus.bonuscoinscollected);
    }

    [Fact]
    public void A_match_hears_of_a_move_before_the_token_leaves_its_cell()
    {
        using var game = new TestGame();
        var play = game.Begin("3-2 Right Up; start 3-2; goal 8-4");
        game.Do(() =>
        {
            UserProfile.Instance.gameMode = GameModes.MultiplayerMode;
            play.Player.Swipe(new(0, 1));       // into a wall
            play.Player.Swipe(new(1, 0));
            Assert.Equal(["3-2@1"], GameController.Instance.QVXInfoRPCManaged);
        });
    }

    [Fact]
    public void A_rival_can_ask_how_far_both_have_to_go()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right Right Right; 2-1 Up; 4-1 Up; start 1-1; goal 5-1",
            more: board => board.lastStartPoint2 = new(4, 2));
        game.Do(() =>
        {
            var rival = play.Board.Put("rival", new(4, 2), new Token(play.Board));
            rival.StandOn(new(4, 2));
            var ways = new RemainingPaths(play.Board.Board, play.Player.Solver, play.Player.Token, rival);
            var (mine, theirs) = (ways.GetPlayerRemainingPath(), ways.GetAIRemainingPath());
            Assert.Equal((5, 2, 3, 1, true),
                (mine.Count, ways.GetRemainingMoves(mine), theirs.Count, ways.GetRemainingMoves(theirs), ways.isAIFirstMove()));
        });
    }

    [Fact]
    public void A_window_that_turns_in_mid_flight_changes_nothing_but_where_swipes_point()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right Right Right Up Up; 2-2 Right; start 1-1; goal 8-4",
            more: board => board.PlaceEnemyOnThisCell(new Enemy(new(2, 2))));
        game.Swipe(Direction.Right);
        game.Resize(1280, 800);
        game.Await(() => !play.Player.Token.IsMoving);
        Assert.Equal(0, Vector2.Distance(play.Board.At(new(5, 3)), play.Player.Token.Object.Position), .001);
        game.Press(Key.Right);      // what was down before
        game.Pass(1);
        Assert.Equal((new Cell(1, 1), false), (play.Player.Token.Cell, play.Hits.IsHit));
    }

    [Theory]
    [InlineData(1 / 60.0), InlineData(.1)]
    public void Painting_only_what_changed_leaves_no_scraps_of_ribbon_or_dots(double frame)
    {
        using var game = new TestGame(360, 640);
        var play = game.Begin("1-1 Right Right Right Right Right Right Right Up Left Left; "
            + "1-2 Right Right Up Left Left Up Right Right Right Right Right Right Down Left Up; "
            + "gates 6-2 1-2; start 1-1; goal 8-4");
        game.Do(play.Rearrange);
        foreach (var piece in play.Board.Object.Below.Where(o => o.Get<Piece>() != null)) piece.Alpha = 0;      // they turn between their pictures
        foreach (var way in (Vector2[])[new(1, 0), new(1, 0), new(-1, 0)])      // through the whirl, round a loop, and all the way back
        {
            game.Paint();
            game.Do(() => play.Player.Swipe(way));
            Assert.True(play.Player.Token.IsMoving);
            while (play.Player.Token.IsMoving)
            {
                for (int i = 0; i < 3; i++)
                {
                    game.Pass(frame, frame);
                    game.Paint();
                }
                var patched = Pixels(game);
                game.Do(game.World.Root.Changed);
                Assert.InRange(patched.Zip(Pixels(game)).Count(pair => Math.Abs(pair.First - pair.Second) > 40), 0, 8);
            }
        }

        static byte[] Pixels(TestGame game)
        {
            using var picture = game.Picture();
            using var pixels = picture.PeekPixels();
            return pixels.GetPixelSpan().ToArray();
        }
    }

    [Fact]
    public void Who_slides_in_circles_is_shown_where_to_begin_again()
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right; 2-1 Up; start 2-1; goal 8-4; ice 2-2");
        game.Go(Direction.Right, Direction.Left, Direction.Right, Direction.Left, Direction.Right);
        Assert.Equal("Gameplay", game.Front);
        game.Go(Direction.Left);
        Assert.Equal("IceStuckPopup", game.Front);
        game.Pass(1);
        Assert.True(game.Press("IceStuckPopup/again"));
        game.Pass(1.5);
        Assert.Equal(("Gameplay", new Cell(2, 1)), (game.Front, play.Player.Token.Cell));
        Assert.True(play.Player.isTouchBoard);
    }
}
