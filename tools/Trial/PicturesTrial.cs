using Windlings.Engine;
using Windlings.Game.Challenges;
using Windlings.Game.Frame;
using Windlings.Headless;
using static Windlings.Trial.Facts;

namespace Windlings.Trial;

/// <summary>The picture tool saves a puzzle, loads it, and saves the same. Groups are made by hand: the twin has other dice.</summary>
static class PicturesTrial
{
    const string Picture = "1.webp";

    public static void Run(string program, Screen screen)
    {
        using var game = new RealGame(program, screen, ["--pictures"], new() { Pictures = true });
        var maker = new Designer(game.Twin);
        string own = Folder("real"), twins = Folder("twin");
        Type("levels folder", own, twins);
        Type("images folder", own, twins);
        Type("image", Picture);
        Type("grid size", "6");
        Click("Generate", "Hide or show");
        Touch(1, 31);
        Click("Group by hand", "group 4");
        Touch(15, 16);
        Save(7);

        Click("Reset", "Load");
        game.ExpectSame();      // the picture is read in the background
        Save(8);
        game.End();

        string Folder(string name)
        {
            string folder = Directory.CreateDirectory(Path.Combine(game.Folder, name)).FullName;
            File.WriteAllBytes(Path.Combine(folder, Picture), Package.Bytes($"WeeklyLevel/1/{Picture}"));
            return folder;
        }

        void Save(int level)
        {
            Type("level", $"{level}");
            Click("Save");
            string saved = Path.Combine(own, $"{level}.xml"), drawn = File.ReadAllText(Path.Combine(twins, "7.xml"));
            Await(() => File.Exists(saved) && File.ReadAllText(saved) == drawn, $"Puzzle {level} is not what was drawn.");
        }

        void Type(string field, string text, string? other = null)
        {
            Click($"{field} field");
            game.Type(text, other);
        }

        void Click(params string[] keys)
        {
            foreach (string key in keys) game.Click(maker.PixelOf(key));
        }

        void Touch(params int[] cells)
        {
            var tool = game.Twin.Ask(() => StackManager.Instance.Find<Manager>()!);
            foreach (int cell in cells)
                game.Click(game.Twin.Ask(() => game.Twin.PixelOf(tool.Table.Where(tool.Puzzle!.listOfPieces[cell - 1]))));
        }
    }
}
