using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Headless;

namespace Windlings.Tests.Game.Services;

static class Steps
{
    /// <summary>Taps one control after the other, each in the window that is in front by then.</summary>
    public static void Go(this HeadlessGame game, params string[] controls)
    {
        foreach (var control in controls)
        {
            game.Await(() => InputController.Instance.canInput);
            Assert.True(game.Press($"{game.Front}/{control}"), $"{game.Front}/{control} can't be tapped.");
            game.Pass(1.05);
        }
    }

    public static void GoBack(this HeadlessGame game)
    {
        game.Await(() => InputController.Instance.canInput);
        game.Press(Key.Back);
        game.Pass(.1);
    }

    public static Preferences Stored(this HeadlessGame game) => game.World.The<Preferences>();

    public static string[] Reports(this HeadlessGame game) => (game.World.The<DataFolder>().Read("Reports.txt") ?? "").Split('\n');

    public static bool Shows(this HeadlessGame game, string control) =>
        game.Ask(() => StackManager.Instance.PeekScreen()!.Get<Window>()!.Find(control)!.Visible);

    /// <summary>The addresses that the game opens in the browser from now on.</summary>
    public static List<string> Links(this HeadlessGame game)
    {
        var links = new List<string>();
        game.World.Device.Browser = links.Add;
        return links;
    }
}
