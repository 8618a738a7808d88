using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

public sealed partial class StackManager
{
    /// <param name="doSetAsLastSibling">It also comes in front of what its opening has brought up.</param>
    public void ShowMessage(string titleID, string messageID, bool doSetAsLastSibling)
    {
        var window = Open<CommonPopup>("CommonPopup")!;
        window.Message = (titleID, messageID);
        if (doSetAsLastSibling) window.Object.ToFront();
    }

    /// <summary>Opens a window. If it was placed in advance, nothing can be tapped for some seconds.</summary>
    public SceneObject? SpawnUIScreen(string _screenName, float loadTime)
    {
        if (Prespawned(_screenName) != null) InputController.Instance.DisableInputForDelay(loadTime);
        return SpawnUIScreen(_screenName);
    }

    /// <summary>Covers all windows. It isn't on the stack: whoever asked for it destroys it.</summary>
    public SceneObject LoadResolutionPauseScreen() => UICanvas.Add(nameof(ResolutionAlert)).With(new ResolutionAlert()).Object;

    /// <summary>The window that ends the path, off the stack. None if it is unknown, or is there and wanted only once.</summary>
    public SceneObject? SpawnPrefabFromResources(string path, bool SpawnIfDuplicate)
    {
        string name = path.Split('/')[^1];
        if (!Knows(name) || (!SpawnIfDuplicate && World.Scene.FindNamed(name) != null)) return null;
        return UICanvas.Add(name).With(templates[name]()).Object;
    }

    /// <summary>Tells the listeners of a window that the stack didn't open or close itself.</summary>
    public void InvokeScreenStatusUpdate(bool isSpawned, string popupName, bool HideInSomeCondition) =>
        OnScreenStatusChangedEvent.Raise(new(isSpawned, popupName) { HideInSomeCondition = HideInSomeCondition });

    public void invokeScreenStatusMethod(bool isSpawned, string name) => InvokeScreenStatusUpdate(isSpawned, name, false);
}

/// <summary>Any two texts, and a button that closes it.</summary>
public sealed class CommonPopup : Popup
{
    public (Words Title, Words Note) Message { get; set; } = (Words.Plain(""), Words.Plain(""));

    protected override Sheet Fill() => new()
    {
        Mood = Moods.News,
        First = [Scene(Themes.Dawn, Scenes.Flying)],
        Second = [Title(Message.Title), Note(Message.Note), Primary("ok", "txtAllRight", null, Close)],
    };
}

/// <summary>Says that the game rests, for as long as the window has a size that it can't be played in.</summary>
public sealed class ResolutionAlert : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Calm,
        First = [Scene(Themes.Lanterns, Scenes.Night)],
        Second = [Title("txtPause")],
    };
}
