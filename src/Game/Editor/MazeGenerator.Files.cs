using System.Diagnostics.CodeAnalysis;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>Opening and saving levels, which lie at the top of the data folder, and the way back into the game.</summary>
public sealed partial class MazeGenerator
{
    /// <summary>The number under which the board was opened or saved last. One that is only typed doesn't count yet.</summary>
    int boardNumber;

    /// <summary>The sprite sheet that walls of the chosen width would come from.</summary>
    public string WallSheet { get; private set; } = "WallSheet";

    static int Number
    {
        get => UserProfile.Instance.CurrentLevel;
        set => UserProfile.Instance.SetCurrentLevel(value, LevelType.Regular);
    }

    static string FileName => LevelChoice.Name(Number, LevelType.Regular);
    DataFolder Folder => World.The<DataFolder>();

    // ---------- opening ----------

    /// <summary>A number was typed. Nothing is loaded: the next save goes there.</summary>
    internal void Renumber(string text) => Number = text == "" ? Number : Stepper.Parse(text);

    void LoadFirstLevel()
    {
        boardNumber = Math.Max(Number, 1);
        Level.CurruntMazeDifficulty = MazeDifficulty.Easy;
        if (!TryLoad(0) && TryRead(own: false, out var level, out _)) Take(level);
    }

    /// <summary>Opens the level with the present number, or one so many further. Unsaved work is dropped.</summary>
    public void LoadLevel(int levelChange) => TryLoad(levelChange);

    /// <summary>A file that can't be read changes nothing, not even the number: the next save must not go over it.</summary>
    bool TryLoad(int levelChange)
    {
        Number = Stepper.Sum(Number, levelChange, least: 1);
        if (TryRead(Folder.Has(FileName), out var level, out string? fault))
        {
            boardNumber = Number;
            Take(level);
            return true;
        }
        Tell($"{FileName} can't be read\n{fault}");
        Number = boardNumber;
        ShowState();
        return false;
    }

    bool TryRead(bool own, [NotNullWhen(true)] out Level? level, [NotNullWhen(false)] out string? fault)
    {
        try
        {
            using var file = own ? Folder.Open(FileName) : Package.Open("DefaultLevel");
            return LevelFile.TryRead(file, out level, out fault, leaveOutStrays: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            (level, fault) = (null, e.Message);
            return false;
        }
    }

    /// <summary>The author's notes that a file lacks stay as the last level had them.</summary>
    void Take(Level level)
    {
        level.CurruntMazeTimer ??= Level.CurruntMazeTimer;
        level.CurruntMazeDifficulty ??= Level.CurruntMazeDifficulty;
        if (level.LevelAlgoType == -1) level.LevelAlgoType = Level.LevelAlgoType;
        Blueprint = new(level);
        pointerOperation = PointerOperation.None;
        BeginBoard();
        Judge.MazeSolveAlgo();
    }

    // ---------- saving ----------

    /// <summary>Saves whatever the verdict is, and tells it.</summary>
    public void SaveLevel()
    {
        if (!TrySave(out string? objection)) return;
        string verdict = Judge.MazeResult switch
        {
            MazeResult.Single when objection == null => "Saved",
            MazeResult.Single => "Not For The Game\nSaved Anyway",
            MazeResult.Multiple => "Multiple Solutions\nSaved Anyway",
            MazeResult.Recursive => "Recursive Solutions\nSaved Anyway",
            _ => "No Solution\nSaved Anyway",
        };
        Tell($"{verdict}\n{Folder.PathOf(FileName)}" + (objection == null ? "" : $"\nThe game refuses it: {objection}"));
    }

    /// <summary>Chance fills in a missing start or goal. Only a failure is told; the old file is whole then.</summary>
    /// <param name="objection">Why the game won't play what was saved.</param>
    bool TrySave(out string? objection)
    {
        objection = null;
        if (!Blueprint.Complete(World.Chance)) return Fail("Every cell is cut out.");
        Judge.MazeSolveAlgo();
        Table.Show();

        using var file = new MemoryStream();
        LevelFile.Write(Level, file);

        // A damaged level may still be mended by hand.
        if (Folder.Has(FileName) && !TryRead(own: true, out _, out string? damage)) Folder.SetAside(FileName, damage);
        if (!Folder.TryWriteNow(FileName, file.ToArray(), out string? fault)) return Fail(fault);
        boardNumber = Number;
        file.Position = 0;
        LevelFile.TryLoad(file, World.Chance, out _, out objection);
        return true;

        bool Fail(string why)
        {
            Tell($"Not saved\n{why}");
            return false;
        }
    }

    // ---------- leaving ----------

    /// <summary>Saves, and leads to the menu, whose Play opens this level. One that the game would refuse keeps the author here.</summary>
    public void PlayInGame()
    {
        if (!TrySave(out string? objection)) return;
        if (objection != null)
        {
            Tell($"Saved, but the game refuses it\n{objection}");
            return;
        }
        if (!UserProfile.Instance.LoadPersistant) CreatorPopup.OnSoundBtnPressed();
        Play();
    }

    /// <summary>The way out. It saves only during a test.</summary>
    public void ShowWallSizeSetPopup()
    {
        if (!isPlaying || TrySave(out _)) Play();
    }

    public void PlayAfterWallSizeSet(int _wallSize)
    {
        WallSheet = _wallSize == WallSizePopup.Usual ? "WallSheet" : $"WallSheet{_wallSize}";
        Play();
    }

    /// <summary>The game begins anew, from its loading scene.</summary>
    public void Play() => Windling.Restart(World);
}
