using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>
/// What the player meets under one name. It makes its controls once, when whoever opened it has set it up,
/// and places them anew whenever the window turns or grows and when the language changes.
/// </summary>
public abstract partial class Window : Behaviour
{
    /// <summary>Under which its controls hang, in design units.</summary>
    protected SceneObject Content { get; private set; } = null!;
    protected Room Room { get; private set; }
    protected bool Lying => Room.Lying;

    /// <summary>Makes the controls.</summary>
    protected abstract void Build();

    /// <summary>Places them in the room there is.</summary>
    protected abstract void Arrange();

    /// <summary>After its controls have been made and placed for the first time.</summary>
    protected virtual void OnOpened() { }

    /// <summary>Whether the back key or <see cref="Close"/> may close it; one that refuses decides itself what happens instead.</summary>
    public virtual bool AllowsBack() => true;

    /// <summary>It uses the arrow keys itself.</summary>
    public virtual bool TakesArrows => false;

    /// <summary>Enter was pressed while no control has the ring; true if it knows what to do with that.</summary>
    public virtual bool Confirm() => false;

    /// <summary>Its last moment in sight, if it ever came into sight.</summary>
    public virtual void Depart() { }

    /// <summary>Leaves a picture of one of its parts that fades when the window has gone.</summary>
    protected internal static SceneObject? Fade(SceneObject part)
    {
        if (part.Alpha <= 0 || Still.Of(part) is not { } still) return null;
        still.MoveTo(StackManager.Instance.UICanvas);
        still.Scale *= part.Zoom / still.Zoom;      // it has left the window's units behind
        still.Alpha = part.Alpha;
        still.Deaf = true;
        still.FadeTo(0, .1).With(Ease.InSine).Then(still.Destroy);
        return still;
    }

    /// <summary>The step back for this window, whatever has opened over it. <see cref="AllowsBack"/> is asked first.</summary>
    public void Close() => StackManager.Instance.Close(Object);

    /// <summary>Once this window has been closed: closes the one that lay below it, too. Nothing, if this one has refused.</summary>
    protected void CloseBelow()
    {
        if (LayOn is { } below) StackManager.Instance.Close(below);
    }

    /// <summary>What lay below it when it was taken off the stack.</summary>
    internal SceneObject? LayOn { get; set; }

    protected override void OnCreated()
    {
        Content = Object.Add("content");
        World.Resized.Tell(this, _ => Rearrange());
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => Rearrange());
        LocaleManager.Instance.OnLocaleChangedEvent.Tell(this, _ => Renew());
        UserProfile.Instance.OnRecordReplaced.Tell(this, _ => { if (IsBuilt) ShowRecord(); });
    }

    protected sealed override void OnStarted()
    {
        Build();
        IsBuilt = true;
        Rearrange();
        OnOpened();
    }

    /// <summary>While it was hidden, the window may have turned and the language changed.</summary>
    protected override void OnShown()
    {
        if (spoken == LocaleManager.Instance.currentLocale) Rearrange();
        else Renew();
    }

    /// <summary>Its controls are made in the frame after it was opened.</summary>
    public bool IsBuilt { get; private set; }
    Locale? spoken;

    /// <summary>Call it when a part has come, gone or grown.</summary>
    public void Rearrange()
    {
        if (!IsBuilt) return;
        (Room, float scale) = Room.In(World.View, OrientationDetector.Instance.Lying);
        Content.Place = Room.Place(scale);
        Arrange();
    }

    /// <summary>Shows everything anew, in the language and with the numbers of now.</summary>
    protected void Renew()
    {
        spoken = LocaleManager.Instance.currentLocale;
        if (!IsBuilt) return;
        foreach (var o in Object.Below) o.Changed();
        Rearrange();
    }

    /// <summary>The player's record has changed. A window that has made parts from the old one makes them anew.</summary>
    protected virtual void ShowRecord() => Renew();

    /// <summary>A control of this window by its name.</summary>
    public Control? Find(string name) => Object.Below.Where(o => o.Name == name).Select(o => o.Get<Control>()).FirstOrDefault(c => c != null);

    /// <summary>Where new controls hang.</summary>
    protected virtual SceneObject Holder => Content;

    protected T Add<T>(string name, T control, SceneObject? holder = null) where T : Control => (holder ?? Holder).Add(name, control);

    /// <summary>Dims what lies below and takes its touches. It is to be added before the content, which lies on it.</summary>
    protected SceneObject AddVeil()
    {
        var veil = Object.Add("BlackBg");
        veil.With(new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 2), Paper.Fill(Ui.Veil))));
        veil.With(new Catch());
        return veil;
    }

    /// <summary>The landscape behind a full screen.</summary>
    protected Ground Ground(Func<Theme> theme, Func<float> horizon, Func<Action<SKCanvas, Theme, SKRect>?>? scenery = null)
    {
        var o = Object.Add("ground");
        o.Order = 0;
        return o.With(new Ground(theme, horizon, scenery));
    }

    protected static void Put(Control control, float left, float top, float right, float bottom) =>
        control.Put(new SKRect(left, top, right, bottom));
}
