using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>What the stack tells about a window that was opened (isSpawned) or closed.</summary>
public readonly record struct ScreenStatus(bool isSpawned, string screenName)
{
    public bool HideInSomeCondition { get; init; }
}

/// <summary>A window that was placed in advance. A full screen hides what it covers, a popup doesn't.</summary>
public sealed record PrespawedScreen(SceneObject screenObject, bool isScreen);

/// <summary>
/// The open windows, opened by name. Only the top one and "MainMenu" take touches.
/// The menu usually waits at the bottom; a race takes it away.
/// </summary>
public sealed partial class StackManager : Singleton<StackManager>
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
    public T? Find<T>() where T : Window =>
        GameWindowStack.AsEnumerable().Reverse().Where(o => o.Exists).Select(o => o.Get<T>()).FirstOrDefault(w => w != null);

    public bool IsOpen(string name) => GameWindowStack.Exists(o => o.Exists && o.Name == name);

    /// <summary>It is open, and no full screen hides it.</summary>
    public bool Shows(string name) => GameWindowStack.Exists(o => o.IsShown && o.Name == name);

    public SceneObject? PopScreeen()
    {
        if (GameWindowStack.Count == 0) return null;
        var top = GameWindowStack[^1];
        GameWindowStack.RemoveAt(GameWindowStack.Count - 1);
        if (top.Exists) top.Get<Window>()?.LayOn = PeekScreen();
        return top;
    }

    public void PushScreen(SceneObject PushObject)
    {
        if (GameWindowStack.Contains(PushObject)) return;
        World.The<IReports>().SetKey("CurrentScreen", PushObject.Name);
        PushObject.Get<Window>()?.LayOn = null;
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
            if (!GameWindowStack.Contains(window))
            {
                if (placed.isScreen) PeekScreen()?.Active = false;
                window.ToFront();
            }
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
        ManageUIInput();
        return window;
    }

    /// <summary>Opens a window and hands back what drives it, to be set up before it starts.</summary>
    public T? Open<T>(string name) where T : Window => SpawnUIScreen(name)?.Get<T>();

    void ManageUIInput()
    {
        var top = PeekScreen();
        foreach (var window in GameWindowStack) window.Deaf = window != top && window.Name != "MainMenu";
    }

    /// <summary>Leaves the game as closing its window does.</summary>
    public void QuitGame(float delay) => Call(World.Device.Quit, delay);
}
