using Windlings.Game.Frame;
using Windlings.Headless;

namespace Windlings.Looking;

/// <summary>How each window is met. Most open over the menu; the others say what comes before.</summary>
static class Situations
{
    static readonly Dictionary<string, Action<HeadlessGame>> Special = new()
    {
        ["MainMenu"] = _ => { },
        ["Gameplay"] = game => game.Press("MainMenu/play"),
        ["AchievementNotification"] = game =>
        {
            game.Press("MainMenu/play");
            game.Pass(.5);
            game.Do(() => AchievementNotification.Show(((Words)"txtAward1").Heading, new Words("txtAwardDone", new Words("txtAward1", 25).Note)));
        },
    };

    static readonly Lazy<string[]> names = new(() =>
    {
        using var game = new HeadlessGame();
        return game.Ask(() => StackManager.Instance.KnownNames.Concat(Special.Keys).Distinct().Order().ToArray());
    });

    public static string[] Names => names.Value;

    public static void Arrange(string name, HeadlessGame game, int theme)
    {
        _ = theme;
        if (Special.TryGetValue(name, out var arrange)) arrange(game);
        else game.Do(() => StackManager.Instance.SpawnUIScreen(name));
    }
}
