using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>A window that hides all others. It slides into its place while what was seen before melts away.</summary>
public abstract class FullScreen : Window
{
    const double Seconds = .36;

    protected override void OnShown()
    {
        base.OnShown();
        Content.Kill("slide");
        Content.ComeFrom(new(40, 0), Seconds).With(Ease.OutCubic).Named("slide");
    }

    /// <summary>Leaves a picture of all windows that fades. Several changes at one moment need only one, and those behind the cover none.</summary>
    internal static void Melt(SceneObject windows)
    {
        const string name = "last screen";
        if (windows.Parent!.Children.Any(o => o is { Name: name, Alpha: 1 }) || windows.World.Root.FindShown<LoadingCover>() != null) return;
        if (Still.Of(windows) is not { } last) return;
        (last.Name, last.Kept, last.Deaf) = (name, true, true);
        last.FadeTo(0, Seconds).With(Ease.InOutCubic).Then(last.Destroy);
    }
}
