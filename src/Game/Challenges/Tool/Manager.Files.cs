/*
 * Finds, reads and writes numbered puzzle files in the folder the maker has typed. Loading and
 * stepping both end in LoadHexaPuzzle, which reads the file, clears the table, sets the fields to
 * match the puzzle and then lays it with its picture. Saving puts the write into grouped, which
 * runs at once or, while groups are being made, at the end of that run. Refusals are thrown and
 * end up on the error line through GoOn.
 */
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The folder of puzzles: loading and saving.</summary>
public sealed partial class Manager
{
    const string NoLevelNumber = "Please input level no for save or load";

    /// <summary>Each look at the folder also renames the files of the old form.</summary>
    PuzzleFolder LevelsFolder()
    {
        var folder = Folder(pathForLevelsInp, "level save or load");
        // Complain doesn't throw, so the files that kept their old names are reported and the
        // operation still goes on.
        if (folder.Migrate() is [_, ..] stayed) Complain(string.Join("; ", stayed));
        return folder;
    }

    static PuzzleFolder Folder(Field path, string purpose) =>
        path.Value == "" ? throw new RefusedException($"Please input path for {purpose}")
        : !Directory.Exists(path.Value) ? throw new RefusedException($"Please input valid path for {purpose}")
        : new(path.Value);

    void OnPathForLevelsToggleCheck() => World.Device.OpenLink(LevelsFolder().Address);

    // ---------- loading ----------

    string LevelText => levelNoSelectionInp.Value is { Length: > 0 } text ? text : throw new RefusedException(NoLevelNumber);

    void OnLoadButtonPressed()
    {
        var (level, folder) = (LevelText, LevelsFolder());
        if (!folder.Has(level + ".xml")) throw new RefusedException("There is no file available for input level Number");
        LoadHexaPuzzle(folder, level);
    }

    /// <summary>Back from the first level leads to that one again.</summary>
    void OnLevelSelect(bool nextLevel)
    {
        int now = LevelText.TryParseInt(0);
        if (now <= 0) return;
        var folder = LevelsFolder();
        var levels = folder.Levels.ToList();
        // Levels come sorted by number, and a search that finds nothing gives a tuple whose Name
        // is null. With levels 1, 2 and 5, next from 2 is 5, and previous from 1 falls back to 1.
        string? chosen = nextLevel ? levels.Find(level => level.Number > now).Name
            : levels.FindLast(level => level.Number < now).Name ?? levels.Find(level => level.Number == now).Name;
        // The name is used and not the number, so level 007 still leads to 007.xml.
        levelNoSelectionInp.Value = chosen
            ?? throw new RefusedException($"There is no {(nextLevel ? "next" : "previous")} level available");
        LoadHexaPuzzle(folder, chosen);
    }

    /// <summary>A damaged file leaves the grid as it is.</summary>
    void LoadHexaPuzzle(PuzzleFolder folder, string levelNo)
    {
        if (!folder.Has(levelNo + ".xml")) throw new RefusedException("Level xml is not present on path");
        // Read throws on a damaged file, so it has to come before the grid is removed.
        var puzzle = folder.Read(levelNo + ".xml");
        RemoveMaingridAndGroupGenerate();
        if (puzzle.listOfPieces.Count == 0) return;

        isColoured = puzzle.IsColoured;
        if (!isColoured)
        {
            // Its picture comes from the folder, and must be saved under that name again.
            TakeSource(server: false);
            // Set before the images are listed, because the listing looks up this name to find its
            // index.
            pathForImagesInp.Value = puzzle.ImagePath ?? "";
            ListImagesIfLocal();
        }
        (gridSizeInp.Value, previousGridSize, groupInp.Value) = ($"{puzzle.Rows}", puzzle.Rows, $"{puzzle.totalGeneratedGroup}");
        ShowWithPicture(puzzle);
    }

    // ---------- saving ----------

    /// <summary>Waits for the groups that are being made; what was asked for at the tap counts.</summary>
    void OnSaveButtonPressed()
    {
        var folder = LevelsFolder();
        int level = levelNoSelectionInp.Value.TryParseInt(-1);
        if (level < 1) throw new RefusedException(NoLevelNumber);
        var puzzle = GridWithinLimits();
        (puzzle.IsColoured, puzzle.ImagePath) = (isColoured, pathForImagesInp.Value);

        if (!isColoured && isFromServer)
        {
            puzzle.ImagePath = Table.selectedImageBg == null ? "" : laid.Name;
            if (Table.selectedImageBg is { } picture && laid.IsFromServer && pathForImagesFolderInp.Value != "")
            {
                // Loading looks for pictures in the images folder and not on the server, so a copy
                // goes there under the name the puzzle records.
                using var jpeg = picture.Encode(SKEncodedImageFormat.Jpeg, 75);
                new PuzzleFolder(pathForImagesFolderInp.Value).Write(puzzle.ImagePath, jpeg.ToArray());
            }
        }
        // The puzzle is turned into bytes only when this runs, so groups finished after the tap
        // are in the file. Folder and level stay those of the tap.
        grouped = () => folder.Write($"{level}.xml", PuzzleFile.Write(puzzle, Package.Text("Level-Template")));
        if (!IsGrouping) grouped();
    }
}
