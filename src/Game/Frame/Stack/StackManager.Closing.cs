using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// How windows go. A notice can arrive at any moment, and a window can open another as it goes, so whoever closes names the window that
/// is meant. Only the back key takes whatever is on top.
/// </summary>
public sealed partial class StackManager
{
    /// <summary>
    /// Does something as if an open window were the top one. What lies over it is left alone, and stays in front of whatever opens
    /// meanwhile. Nothing happens if the window has gone.
    /// </summary>
    public void AsTop(SceneObject window, Action change)
    {
        int place = GameWindowStack.IndexOf(window);
        if (place >= 0) Beneath(GameWindowStack[(place + 1)..], change);
    }

    void Beneath(List<SceneObject> front, Action change)
    {
        GameWindowStack.RemoveAll(front.Contains);
        try { change(); }
        finally
        {
            foreach (var window in front.Where(o => o.Exists))
            {
                PushScreen(window);
                window.ToFront();
            }
            ManageUIInput();
        }
    }

    // ---------- going back ----------

    /// <summary>The back key. A window's own buttons call <see cref="Window.Close"/>.</summary>
    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.Instance.canInput) return;
        if (PeekScreen() is { } top) Close(top);
        else InputController.Instance.DisableInputForDelay(.5f);
    }

    /// <summary>The step back for one window, wherever it lies. It may refuse.</summary>
    internal void Close(SceneObject window)
    {
        if (!window.Exists || !GameWindowStack.Contains(window)) return;
        InputController.Instance.DisableInputForDelay(.5f);
        bool remove = window.Name == "MainMenu", allowed = false;       // the menu only hides, and keeps its place
        if (!remove) AsTop(window, () => allowed = window.Get<Window>()?.AllowsBack() ?? true);
        if (allowed)
        {
            AsTop(window, () => remove = HandleGamePlayFlow(window));
            OnScreenStatusChangedEvent.Raise(new(false, window.Name));
        }
        if (remove) Remove(window);
    }

    /// <summary>Where leaving a window leads: most just go; the play screen and the map lead back to the map or the menu.</summary>
    bool HandleGamePlayFlow(SceneObject window)
    {
        if (window.Get<Window>() is IPlayFlow flow) return flow.Leave();
        PopScreeen();
        if (Prespawned(window.Name) is { isScreen: true } && PeekScreen() is { } below)
        {
            below.Active = true;
            OnScreenStatusChangedEvent.Raise(new(true, below.Name));
        }
        return true;
    }

    void Remove(SceneObject window)
    {
        if (!window.Exists) return;
        if (window.Get<FullScreen>() != null) FullScreen.Melt(UICanvas);
        if (Prespawned(window.Name) != null) { window.Active = false; return; }
        if (window.Get<Window>() is { IsBuilt: true } shown) shown.Depart();
        window.Destroy();
    }

    // ---------- without asking ----------

    /// <summary>Takes the top window away, without asking it and without telling anybody.</summary>
    public void RemoveTop()
    {
        if (PopScreeen() is { } top) Remove(top);
    }

    /// <summary>Closes the top window without the rules of going back. The search for a rival takes along the window below it.</summary>
    public void DeSpawnUIScreen(float delayTime = 0)
    {
        if (GameWindowStack is [.., var top] && top.Name != "opponentFindScreen") Dismiss(top);
        else foreach (var window in GameWindowStack.TakeLast(2).Reverse().ToArray()) AsTop(window, RemoveTop);
    }

    public SceneObject? DespawnLastScreenAndSpawningNewScreen(string _ScreenName, float despawnDelay)
    {
        InputController.Instance.DisableInputForDelay(despawnDelay + .5f);
        DeSpawnUIScreen(despawnDelay);
        return SpawnUIScreen(_ScreenName);
    }

    /// <summary>Closes all that lies in front of a window now; nothing, if that isn't open. What they open as they go stays.</summary>
    public void CloseDownTo(string name)
    {
        int place = GameWindowStack.FindLastIndex(o => o.Exists && o.Name == name);
        if (place >= 0) Dismiss(GameWindowStack[(place + 1)..]);
    }

    /// <summary>
    /// Opens a full screen in the place of all windows; the menu, if it is there, waits behind it. What they open as they go stays in
    /// front. None, and nothing closes, if nobody knows the name.
    /// </summary>
    public SceneObject? ChangeTo(string name)
    {
        if (!Knows(name)) return null;
        FullScreen.Melt(UICanvas);
        var before = GameWindowStack.ToArray();
        Dismiss(GameWindowStack.FindAll(o => o.Name != "MainMenu"));
        SceneObject? opened = null;
        Beneath([.. GameWindowStack.Except(before)], () =>
        {
            PeekScreen()?.Active = false;
            opened = SpawnUIScreen(name);
        });
        return opened;
    }

    void Dismiss(params List<SceneObject> windows)
    {
        foreach (var window in Enumerable.Reverse(windows))
        {
            if (!GameWindowStack.Contains(window)) continue;        // one before it took it along
            AsTop(window, RemoveTop);
            OnScreenStatusChangedEvent.Raise(new(false, window.Name));
        }
    }
}

/// <summary>A window whose leaving leads somewhere else. It counts as the top one meanwhile, and says whether to remove it then.</summary>
public interface IPlayFlow
{
    bool Leave();
}
