using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Races;

/// <summary>Two windlings, one maze. It waits for nobody and helps nobody.</summary>
public sealed class Race : PlayKind
{
    /// <summary>Seconds from the end of a race to its result.</summary>
    public const float EndDelay = .5f;

    public static bool IsOn => Current is Race;

    /// <summary>Between two people, the one whose device leads the room has the first start.</summary>
    static bool BeginsSecond => !Constants.Instance.isAIPlayer && !Rooms.Instance.IsMasterClient;

    public override bool IsChosen => Player.gameMode == GameModes.MultiplayerMode;

    public override void Prepare(Board board)
    {
        if (BeginsSecond) (board.lastStartPoint, board.lastStartPoint2) = (board.lastStartPoint2, board.lastStartPoint);
    }

    public override void Begin(Gameplay play)
    {
        if (!BeginsSecond) Preferences.SetInt("multiplayer_isPlayFirstTime", Preferences.GetInt("multiplayer_isPlayFirstTime") + 1);
    }

    public override bool Pauses => false;
    public override bool Helps => false;
    public override bool HasRival => true;
    public override int Music(Gameplay play) => 2;
    public override void Moved(Move move) => GameController.Instance.SendQVXInfo(move.ToString());

    public override int Coins => 0;

    public override void Won() => GamePlayContoller.Instance.OnGameComplete(_isPlayerWon: true, matchTie: false, EndDelay);

    public override void Lost(LevelFailedType reason) =>
        GamePlayContoller.Instance.OnGameComplete(_isPlayerWon: false, matchTie: reason == LevelFailedType.Timer, EndDelay);

    public override void GiveUp()
    {
        if (!Constants.Instance.isAIPlayer) Rooms.Instance.LeaveRoom();
    }
}
