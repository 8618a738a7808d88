namespace Windlings.Game.Profile;

/// <summary>Who somebody is in a race.</summary>
public sealed class OtherPlayerData
{
    public string userId { get; set; } = "";
    public string nikName { get; set; } = "";
    public int score { get; set; }

    /// <summary>How well the computer flies, if it is the rival.</summary>
    public int aiLevel { get; set; }
    public int UserRank { get; set; }
    public int UserLeauge { get; set; }

    /// <summary>The windling and its colour, as "2_5".</summary>
    public string ShapeAndColor { get; set; } = "";
    public Portrait? PlayerDP { get; set; }
}
