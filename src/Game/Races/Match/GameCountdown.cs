using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>
/// The seconds before a race, on a seal over the veiled board. Between two people they are the server's, so that both set out together.
/// </summary>
public sealed class GameCountdown : Behaviour
{
    Control veil = null!, seal = null!;

    /// <summary>What stands on the seal.</summary>
    public Words txtTimer { get; private set; } = "txt_loading";

    protected override void OnCreated()
    {
        veil = Object.Add("veil", new Shade(.45f));
        seal = Object.Add("count", new Picture((c, r) => Duel.Seal(c, r.MidX, r.MidY, r.Width / 2, txtTimer.ToString())) { Border = 90 });
    }

    public void Arrange(SKRect room, SKPoint board)
    {
        veil.Put(room);
        seal.Put(board.Around(280));
    }

    protected override void OnShown()
    {
        InputController.Instance.DisableInput(true);
        Run(Start(), World.RealTime);
    }

    protected override void OnHidden() => InputController.Instance.EnableInput(true);

    IEnumerator<Wait> Start()
    {
        bool alone = Constants.Instance.isAIPlayer;
        yield return 1;
        yield return Run(alone ? CountAlone() : CountTogether(), World.RealTime);
        yield return Until(() => Gameplay.Instance is { Start.levelloaded: true });     // a game that is minimised makes none
        GameController.Instance.onQVXInfoManaged();
        if (alone) AIManager.Instance.AIResetForSeedMode();
        veil.Object.FadeTo(0, 1).With(Ease.InCubic);
        seal.Object.ScaleTo(0, .3).After(.7).With(Ease.InBack);
        yield return 1;
        Object.Active = false;
    }

    IEnumerator<Wait> CountAlone()
    {
        for (int countdown = World.Chance.Next(4, 6); countdown >= 1; countdown--)
        {
            Tick(countdown - 1);
            yield return 1;
        }
    }

    /// <summary>Ticks fall on the server's whole seconds, so that they are the same moments on both devices.</summary>
    IEnumerator<Wait> CountTogether()
    {
        var rooms = Rooms.Instance;
        yield return Until(() => NetworkManager.Instance.StartTime != null || rooms.IsSound);       // a line that is lost may bring it yet
        double countdown = NetworkManager.Instance.StartTime is { } start
            ? Math.Ceiling(start)
            : Math.Floor(rooms.ServerTime) + World.Chance.Next(4, 7);
        double After(double second) => Math.Max(second, Math.Floor(rooms.ServerTime)) + 1;
        for (double second = After(0); second < countdown; second = After(second))
        {
            Tick((int)(countdown - second));
            yield return second - rooms.ServerTime;
        }
        Tick(0);
        yield return Math.Max(0, countdown - rooms.ServerTime);
    }

    void Tick(int left)
    {
        txtTimer = left > 0 ? Words.Plain($"{left}") : "txt_ready";
        UIAudioController.Instance.OnPlayAudioOneShot(left > 0 ? "Select_Difficulty_Swap_Sound" : "Ready_Sound");
        seal.Refresh();
        seal.Object.Scale = 1.15f;
        seal.Object.ScaleTo(1, .25).With(Ease.OutBack);
    }
}

/// <summary>Dims the whole window, also beyond the room that it is put on, and takes its touches.</summary>
sealed class Shade : Picture
{
    const float Beyond = 600;

    public Shade(float strength) : base((c, r) => c.DrawRect(SKRect.Inflate(r, Beyond, Beyond), Paper.Fill(Ui.Veil.Alpha(strength)))) =>
        Border = Beyond;

    public override bool Keeps => false;

    protected override void OnCreated() => Object.With(new Catch());
}
