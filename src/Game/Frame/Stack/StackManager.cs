using Windlings.Engine;
using Windlings.Game.Services;

namespace Windlings.Game.Frame;

/// <summary>What the stack tells about a window that was opened (isSpawned) or closed.</summary>
public readonly record struct ScreenStatus(bool isSpawned, string screenName);

/// <summary>A window that was placed in advance. A full screen hides what it covers, a popup doesn't.</summary>
public sealed record PrespawedScreen(SceneObject screenObject, bool isScreen);

/// <summary>
/// The open windows, opened and closed by name. Only the top one and "MainMenu", which stays at the bottom, take touches.
/// </summary>
public sealed class StackManager : Singleton<StackManager>
{
    readonly Dictionary<string, Func<Window>> templates = [];
    readonly List<SceneObject> GameWindowStack = [];
    readonly Dictionary<string, PrespawedScreen> prespawedScreens = [];

    /// <summary>Raised for every window that opens or closes.</summary>
    public Signal<ScreenStatus> OnScreenStatusChangedEvent { get; } = new();

    /// <summary>Under which all windows stand.</summary>
    public SceneObject UICanvas
    {
        get
        {
            if (field is { Exists: true }) return field;
            GameWindowStack.Clear();        // another scene has begun
            return field = World.Scene.Add("UICanvas");
        }
    }

    protected override void OnCreated() => InputController.Instance.OnBackButtonPressedEvent.Tell(this, OnBackButtonPressed);

    /// <summary>Makes a window known by its name.</summary>
    public void Know(string name, Func<Window> template) => templates[name] = template;

    public bool Knows(string name) => templates.ContainsKey(name);
    public IEnumerable<string> KnownNames => templates.Keys;

    /// <summary>Places a window in advance: going back only hides it, and opening it shows it again.</summary>
    public SceneObject Prespawn(string name)
    {
        var window = UICanvas.Add(name);
        window.Active = false;
        prespawedScreens[name] = new(window, isScreen: window.With(templates[name]()) is not Popup);
        return window;
    }

    PrespawedScreen? Prespawned(string name) => prespawedScreens.GetValueOrDefault(name) is { screenObject.Exists: true } placed ? placed : null;

    // ---------- the top ----------

    public SceneObject? PeekScreen()
    {
        if (GameWindowStack.Count == 0) return null;
        var top = GameWindowStack[^1];
        return top.Exists ? top : null;
    }

    public string PeekScreenName() => PeekScreen()?.Name ?? "";

    /// <summary>The topmost open window of a kind.</summary>
    public T? Find<T>() where T : Window => GameWindowStack.AsEnumerable().Reverse().Where(o => o.Exists).Select(o => o.Get<T>()).FirstOrDefault(w => w != null);

    public bool IsOpen(string name) => GameWindowStack.Exists(o => o.Exists && o.Name == name);

    public SceneObject? PopScreeen()
    {
        if (GameWindowStack.Count == 0) return null;
        var top = GameWindowStack[^1];
        GameWindowStack.RemoveAt(GameWindowStack.Count - 1);
        return top;
    }

    public void PushScreen(SceneObject PushObject)
    {
        if (GameWindowStack.Contains(PushObject)) return;
        World.The<IReports>().SetKey("CurrentScreen", PushObject.Name);
        GameWindowStack.Add(PushObject);
    }

    // ---------- opening ----------

    /// <summary>Opens a window; none if nobody knows the name.</summary>
    public SceneObject? SpawnUIScreen(string _screenName)
    {
        SceneObject window;
        if (Prespawned(_screenName) is { } placed)
        {
            window = placed.screenObject;
            if (placed.isScreen && !GameWindowStack.Contains(window) && PeekScreen() is { } below) below.Active = false;
            window.Active = true;
        }
        else
        {
            if (!templates.TryGetValue(_screenName, out var template)) return null;
            var made = template();
            if (made is FullScreen) FullScreen.Melt(UICanvas);
            window = UICanvas.Add(_screenName);
            window.With(made);
        }
        OnScreenStatusChangedEvent.Raise(new(true, _screenName));
        PushScreen(window);
        ManageUIInput(true);
        return window;
    }

    /// <summary>Opens a window and hands back what drives it, to be set up before it starts.</summary>
    public T? Open<T>(string name) where T : Window => SpawnUIScreen(name)?.Get<T>();

    void ManageUIInput(bool isSpawning)
    {
        var top = PeekScreen();
        if (!isSpawning) { if (top != null) top.Deaf = false; return; }
        foreach (var window in GameWindowStack)
            if (window != top && window.Name != "MainMenu") window.Deaf = true;
    }

    // ---------- going back ----------

    /// <summary>The back key, and the way every popup closes itself: those pass by the gate, which their own tap has closed.</summary>
    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.Instance.canInput) return;
        InputController.Instance.DisableInputForDelay(.5f);
        if (PeekScreen() is not { } top) { ManageUIInput(false); return; }
        bool remove = top.Name == "MainMenu";       // it only hides, and stays at the bottom
        if (!remove && (top.Get<Window>()?.AllowsBack() ?? true))
        {
            remove = HandleGamePlayFlow(top);
            OnScreenStatusChangedEvent.Raise(new(false, top.Name));
        }
        ManageUIInput(false);
        if (remove) Remove(top);
    }

    /// <summary>Where leaving a window leads: most just go; the play screen and the level-end popups lead back to the map or the menu.</summary>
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

    /// <summary>Takes the top window away, without asking it and without a step back.</summary>
    public void RemoveTop()
    {
        if (PopScreeen() is { } top) Remove(top);
    }

    /// <summary>Closes the top window without the rules of going back.</summary>
    public void DeSpawnUIScreen(float delayTime = 0)
    {
        if (PopScreeen() is { } top)
        {
            Remove(top);
            if (top.Name == "opponentFindScreen") RemoveTop();      // what lay below it belonged to it
            else OnScreenStatusChangedEvent.Raise(new(false, top.Name));
        }
        ManageUIInput(false);
    }

    /// <summary>Closes all that is open in front of a window.</summary>
    public void CloseDownTo(string name)
    {
        while (GameWindowStack.Count > 1 && PeekScreenName() != name) DeSpawnUIScreen();
    }

    /// <summary>Opens a full screen in the place of all others; the menu waits behind it. None, and nothing closes, if nobody knows the name.</summary>
    public SceneObject? ChangeTo(string name)
    {
        if (!Knows(name)) return null;
        FullScreen.Melt(UICanvas);
        CloseDownTo("MainMenu");
        if (PeekScreen() is { } menu) menu.Active = false;
        return SpawnUIScreen(name);
    }

    public SceneObject? DespawnLastScreenAndSpawningNewScreen(string _ScreenName, float despawnDelay)
    {
        InputController.Instance.DisableInputForDelay(despawnDelay + .5f);
        DeSpawnUIScreen(despawnDelay);
        return SpawnUIScreen(_ScreenName);
    }

    /// <summary>Leaves the game as closing its window does.</summary>
    public void QuitGame(float delay) => Call(World.Device.Quit, delay);
}

/// <summary>A window whose leaving leads somewhere else; it says whether it is to be removed afterwards.</summary>
public interface IPlayFlow
{
    bool Leave();
}
