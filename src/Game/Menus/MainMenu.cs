using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>Where everything begins: choose what to play.</summary>
public sealed class MainMenu : Window
{
    Ground ground = null!;
    Control name = null!, play = null!;

    protected override void Build()
    {
        ground = Ground(() => Themes.Dawn, () => Lying ? .50f : .36f);
        name = Add("name", new Picture((c, r) => Logo.Draw(c, r.MidX, r.MidY, 560, Themes.Dawn)) { Border = 60 });
        play = Primary("play", "txtPlay", "play", () => StackManager.Instance.SpawnUIScreen("Gameplay"));
    }

    protected override void Arrange()
    {
        ground.Ask();
        float x = Lying ? 348 : Room.MidX;
        name.Put(SKRect.Create(x - 300, Lying ? 162 : 146, 600, 200));
        play.Put(Lying ? new(724, 124, 1244, 234) : SKRect.Create(Room.MidX - 300, 556, 600, 116));
    }
}
