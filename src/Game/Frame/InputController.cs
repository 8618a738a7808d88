using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// The gate for all taps. Whoever acts on a tap closes it for a while, so that nothing runs into what is under way.
/// It also turns the back key into the step back of the window stack.
/// </summary>
public sealed class InputController : Singleton<InputController>
{
    bool _canInput = true;
    Routine? reopening;
    (float Delay, Func<bool> IsDue)? guarded;

    /// <summary>Something of unknown length is under way; taps wait for its end.</summary>
    public bool isLoading { get; set; }
    public bool canInput => _canInput && !isLoading;

    /// <summary>The back key was pressed and nobody keeps it from going back.</summary>
    public Signal<bool> OnBackButtonPressedEvent { get; } = new();

    protected override void OnCreated()
    {
        World.Input.Keys.Tell(this, press => { if (press is { Key: Key.Back, Down: true, Again: false }) GoBack(); });
        World.Paused.Tell(this, away => { if (!away && guarded is var (delay, isDue) && isDue()) DisableInputForDelay(delay); });
    }

    /// <summary>Nobody would open a gate that has gone, nor free the layout that it holds.</summary>
    protected override void OnHidden()
    {
        _canInput = true;
        World.Get<OrientationDetector>()?.UnlockOrientation(false);
    }

    /// <summary>Closes the gate until <see cref="EnableInput"/>.</summary>
    public void DisableInput(bool isUpdateOrientation)
    {
        reopening?.Stop();
        _canInput = false;
        if (isUpdateOrientation) OrientationDetector.Instance.LockOrientation(false);
    }

    public void EnableInput(bool isUpdateOrientation)
    {
        reopening?.Stop();
        _canInput = true;
        if (isUpdateOrientation) OrientationDetector.Instance.UnlockOrientation(false);
    }

    /// <summary>Closes the gate for some seconds of real time. The latest closing decides when it opens, even if it ends sooner.</summary>
    public void DisableInputForDelay(float delay)
    {
        if (!IsShown) return;
        DisableInput(true);
        reopening = Run(EnableInputAfterDelay(delay), World.RealTime);
    }

    /// <summary>
    /// Closes the gate before work that waits on the game's clock. That stands still in a minimised game while the gate opens,
    /// so it closes again on the player's return if the work is still due.
    /// </summary>
    public void Guard(float delay, Func<bool> isDue)
    {
        guarded = (delay, isDue);
        DisableInputForDelay(delay);
    }

    IEnumerator<Wait> EnableInputAfterDelay(float delay)
    {
        if (delay > 0) yield return delay;
        _canInput = true;
        OrientationDetector.Instance.UnlockOrientation(false);
    }

    void GoBack()
    {
        if (!canInput || StackManager.Instance.PeekScreen() is not { } top) return;
        if (top.Name == "MainMenu") StackManager.Instance.SpawnUIScreen("QuitGamePopup");
        else if (top.Name != "GDPRPopup") OnBackButtonPressedEvent.Raise(false);
    }
}
