using System.Globalization;
using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>One of the two who race: the face in its place, the name on a plate below, and for the rival a league's star.</summary>
public sealed class UpdatePlayerInfo : Control
{
    const int LongestName = 20;

    readonly bool isOtherPlayer;

    public UpdatePlayerInfo(bool isOtherPlayer) => (this.isOtherPlayer, Border) = (isOtherPlayer, 84);

    /// <summary>Beside a board it is small, and wears a ring in the colours of its ribbon.</summary>
    public Func<Theme>? Ribbon { get; init; }

    static OtherPlayerData Rival => UserProfile.Instance.otherPlayerProfileData;

    public string Name => Cut(isOtherPlayer ? Rival.nikName : new Words("txtYou").ToString());

    static string Cut(string name) =>
        new StringInfo(name) is { LengthInTextElements: > LongestName } letters
            ? letters.SubstringByTextElements(0, LongestName) + "..."
            : name;

    protected override void OnCreated() => GameController.Instance.OnPlayerDataUpdate.Tell(this, _ => Refresh());

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        var (face, photo) =
            isOtherPlayer ? Rival.PlayerDP ?? UserProfile.OtherPlayerDefaultImage : UserProfile.Instance.GetProfilePicture();
        void Face(SKCanvas c, float x, float y, float size) => Avatars.Player(c, face, photo, x, y, size);
        int league = isOtherPlayer ? Math.Clamp(Rival.UserLeauge, 1, League.Count) : 0;
        if (Ribbon == null) Duel.Racer(canvas, r.MidX, r.MidY, r.Width, Face, Name, league);
        else Duel.Beside(canvas, r.MidX, r.MidY, r.Width, Face, Name, Ribbon(), league);
    }
}
