using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Editor;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>Works in the editor of a creator's game as a person does: with a mouse, on what is in sight.</summary>
public sealed class Designer(HeadlessGame game)
{
    public MazeGenerator Editor => game.Ask(() => MazeGenerator.Instance);
    public Board Board => Editor.Board;

    /// <summary>What the message window says, if it is open.</summary>
    public string? Message => (Editor.Small as popUpScript)?.popupTxt;

    public Designer Open(int level = 1)
    {
        game.Do(() =>
        {
            UserProfile.Instance.SetCurrentLevel(level, LevelType.Regular);
            StackManager.Instance.ChangeTo("GameEditor");
        });
        game.Pass(.5);
        return this;
    }

    /// <summary>Clicks on one after the other: controls by their names, and cells by theirs, as "3-5".</summary>
    public Designer Click(params string[] targets)
    {
        foreach (string target in targets)
        {
            var at = PixelOf(target);
            game.World.Input.Press(1, at);
            game.World.Input.Release(1, at);
            game.Pass(.05);
        }
        return this;
    }

    /// <summary>Types over what stands in the field with this name.</summary>
    public Designer Type(string field, string text)
    {
        Click($"{field} field");
        game.Press(Key.Backspace);
        game.World.Input.Type(text);
        game.Press(Key.Enter);
        return this;
    }

    /// <summary>From the first panel to an empty board, and back to that panel.</summary>
    public Designer NewBoard(BoardDesign design, int columns, int rows) =>
        Click("New board").Type("Columns", $"{columns}").Type("Rows", $"{rows}").Click("Design", GridSelectionPopup.Name(design), "Back");

    /// <summary>Where in the window a cell lies, or the frontmost control of a name.</summary>
    public SKPoint PixelOf(string target) => game.Ask(() =>
    {
        var named = StackManager.Instance.PeekScreen()!.Below.LastOrDefault(o => o.IsShown && o.Name == target);
        return game.PixelOf(named?.ToCanvas(named.Size / 2) ?? Editor.Table.OnCanvas(CellNamed(target)));
    });

    Cell CellNamed(string name) => Board.allCells.FirstOrDefault(cell => $"{cell}" == name) is { Exists: true } found ? found
        : throw new InvalidOperationException($"There is no {name} in sight.");
}
