using SkiaSharp;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>A maze over the player's own photo. It is played for its own sake.</summary>
sealed class PhotoMaze : PlayKind
{
    public override bool IsChosen => Player.gameType == GameType.OwnPuzzleMode;

    public override SKImage? Backdrop => Player.ownPuzzleTexture;

    public override int Coins => 0;
}
