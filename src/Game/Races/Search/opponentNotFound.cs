using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>Nobody has come. The search below closes with it.</summary>
public sealed class opponentNotFound : Popup, IPlayFlow
{
    protected override Sheet Fill()
    {
        var scene = Scene(Themes.Lanterns, Scenes.Nobody, horizon: .64f);
        var ok = Primary("ok", "txtAllRight", null, Close);
        ok.Closes = true;
        return new() { Mood = Moods.Ask, First = [scene], Second = [.. Say("txtNobody"), ok] };
    }

    public bool Leave()
    {
        StackManager.Instance.PopScreeen();
        StackManager.Instance.Find<opponentFindScreen>()?.Close();
        return true;
    }
}
