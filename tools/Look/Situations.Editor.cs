using Windlings.Game.Editor;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Editor = new(new()
    {
        ["CreatorPopup"] = game => game.Press("MainMenu/CreatorButton"),
        ["Gameplay-creator"] = game =>
        {
            game.Do(() => UserProfile.Instance.LoadPersistant = false);
            game.Play(27);
        },
        ["GameEditor"] = game => Draft(game).Click("New board", "Regions", "Place", "3-6", "Done", "Back", "On the board", "Whirls"),
        ["GameEditor-menu"] = game => new Designer(game).Open(),
        ["GameEditor-new"] = game => Draft(game).Click("New board", "Rows field"),
        ["GameEditor-regions"] = game =>
            new Designer(game).Open().NewBoard(BoardDesign.Hexa, 10, 9).Click("New board", "Regions", "Place", "2-2", "6-5"),
        ["GameEditor-walls"] = game => Draft(game).Click("On the board", "Walls", "side Right", "3-3", "6-5", "8-7", "9-2"),
        ["GameEditor-walls-rings"] = game => Draft(game, BoardDesign.Circle).Click("On the board", "Walls", "side LeftUp"),
        ["GameEditor-burrs"] = game => Limited(game).Click("close", "Show their ground"),
        ["GameEditor-traps"] = game => Traps(game, BoardDesign.Square),
        ["GameEditor-traps-hexagons"] = game => Traps(game, BoardDesign.Hexa),
        ["GameEditor-traps-triangles"] = game => Traps(game, BoardDesign.Triangle),
        ["GameEditor-coins"] = game => Draft(game).Click("On the board", "Coins", "Place", "1-9", "12-5").Type("At random", "3"),
        ["GameEditor-time"] = game => Draft(game).Click("On the board", "Time").Type("Seconds", "90"),
        ["GameEditor-test"] = game => Draft(game).Click("Play here"),
        ["GameEditor-design"] = game => Draft(game).Click("New board", "Design"),
        ["GameEditor-burr-speed"] = game => Draft(game).Click("On the board", "Burrs", "Speed", "12-5"),
        ["GameEditor-burr-limits"] = game => Limited(game),
        ["GameEditor-shot-speed"] = game => Traps(game, BoardDesign.Square).Click("Speed", "1-9", "Left plus"),
        ["GameEditor-shot-delay"] = game => Traps(game, BoardDesign.Square).Click("Delay", "1-9", "Left minus"),
        ["GameEditor-message"] = game => Draft(game).Click("On the board", "Home", "1-1", "Save"),
        ["GameEditor-wall-size"] = game =>
        {
            var editor = Draft(game).Editor;
            game.Do(() => editor.Open(new WallSizePopup()));
        },
    }, _ => new() { Creator = true });

    /// <summary>A level with one of everything but traps; the first panel is open.</summary>
    static Designer Draft(HeadlessGame game, BoardDesign design = BoardDesign.Square)
    {
        var designer = new Designer(game).Open(27).NewBoard(design, 12, 9);
        designer.Click("On the board", "Cut out", "1-1", "2-1", "Back", "Make the walls");
        game.Pass(1.1);
        designer.Click("On the board", "Whirls", "12-1", "3-2", "Ice", "10-7", "10-8", "Coins", "Place", "10-9", "Done");
        designer.Click("On the board", "Burrs", "Place", "12-5", "Done", "On the board");
        return designer.Click("Start", design == BoardDesign.Circle ? "12-40" : "1-8", "Rival's start", "12-9", "Home", "7-4", "Back");
    }

    static Designer Limited(HeadlessGame game) =>
        Draft(game).Click("On the board", "Burrs", "Limits", "12-5").Type("Left", "3").Type("Down", "2");

    static Designer Traps(HeadlessGame game, BoardDesign design) => Draft(game, design)
        .Click("On the board", "Traps", "side Left", "1-9", design == BoardDesign.Square ? "side Up" : "side Right", "1-9", "12-3");
}
