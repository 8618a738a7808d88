using Windlings.Engine;
using Windlings.Headless;
using static Windlings.Trial.Facts;

namespace Windlings.Trial;

/// <summary>The editor makes and saves a level, and the game plays it. Walls are opened by hand: the twin has other dice.</summary>
static class EditorTrial
{
    const string Level = "Level-2.xml";

    public static void Run(string program, Screen screen)
    {
        using var game = new RealGame(program, screen, ["--creator"], new() { Creator = true });
        var designer = new Designer(game.Twin);
        game.GoOnTo("MainMenu");
        Click("CreatorButton");
        game.Wait(2);
        game.GoOnTo("GameEditor");

        Click("Level plus", "New board", "Columns minus", "Columns minus", "Design", "Hexagons", "Back");
        Click("On the board", "Start", "2-5", "Home", "5-6", "Ice", "3-5", "Burrs", "Place", "8-2", "Done");
        Click("On the board", "Walls", "side Right", "2-5", "3-5", "4-5", "side UpRight", "5-5", "Done", "Save");
        string saved = Path.Combine(game.Folder, Level);
        string? drawn = game.Twin.World.The<DataFolder>().Read(Level);
        Await(() => File.Exists(saved) && File.ReadAllText(saved) == drawn, $"{Level} is not what was drawn.");

        Click("ok", "Play in game");
        game.Wait(3);
        game.GoOnTo("Gameplay");
        game.Wait(4);
        game.SwipeOn();
        game.Wait(3);
        Expect(game.Twin.Front == "LevelCompletedPopup", "One swipe doesn't win the level that was drawn.");
        game.End();

        void Click(params string[] targets)
        {
            foreach (string target in targets) game.Click(designer.PixelOf(target));
        }
    }
}
