using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Rules;

namespace Windlings.Game.Boards;

/// <summary>The level on the board.</summary>
public sealed record PlayedLevel(Board Board, LevelType Type)
{
    /// <summary>
    /// Reads the level that the player is to play. Whatever is wrong with its file, there is always a board: the level that
    /// comes with the game takes its place, as a plain one.
    /// </summary>
    public static PlayedLevel Load(World world)
    {
        var player = UserProfile.Instance;
        var source = player.LevelFiles.Find(player.CurrentLevel, player.CurrentLevelType);
        if (source.Type == LevelType.NoLevel || Read(world, source) is not { } board)
            return new(Read(world, new(LevelType.Regular, "DefaultLevel.xml", true))!, LevelType.Regular);
        board.IsBonus |= source.Type == LevelType.Bonus;
        return new(board, board.IsBonus ? LevelType.Bonus : source.Type);
    }

    static Board? Read(World world, LevelSource source)
    {
        string? fault;
        try
        {
            using var file = source.IsPackaged ? Package.Open(source.Path) : new MemoryStream(world.The<DataFolder>().ReadBytes(source.Path) ?? []);
            if (LevelFile.TryLoad(file, world.Chance, out var board, out fault))
            {
                if (BeginsSecond) (board.Start, board.SecondStart) = (board.SecondStart, board.Start);
                return board;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { fault = e.Message; }
        world.Log($"{source.Path}: {fault}");
        return null;
    }

    /// <summary>In a match between two players, each device shows its own player at a start of their own.</summary>
    static bool BeginsSecond => UserProfile.Instance.gameMode == GameModes.MultiplayerMode && !Rooms.Instance.BeginsFirst;
}
