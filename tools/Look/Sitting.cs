using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Headless;

namespace Windlings.Looking;

/// <summary>
/// A window sits for its pictures: it is opened once, then turned, stretched and made to speak each language, as a player could.
/// </summary>
sealed class Sitting(string name, int theme)
{
    /// <summary>So many pictures of one window's faults are enough to see what is the matter.</summary>
    const int MostFaulty = 3;

    public static string[] Languages()
    {
        using var game = new HeadlessGame();
        return game.Ask(() => LocaleManager.Instance.locales.Select(l => l.languageName).ToArray());
    }

    public List<Shot> Take(SKSizeI[] sizes, string[] languages, bool onlyFaults)
    {
        var shots = new List<Shot>();
        foreach (var alike in sizes.GroupBy(size => size.Width > size.Height))      // not every window turns while it is open
        {
            using var game = new HeadlessGame(alike.First().Width, alike.First().Height, outside: Situations.OutsideOf(name));
            game.Do(() => LocaleManager.Instance.ChangeLocale(languages[0]));
            Situations.Arrange(name, game, theme);
            game.Pass(2);
            foreach (var size in alike)
            {
                game.Resize(size.Width, size.Height);
                using var proof = new ProofSheet(game.World);
                foreach (var language in languages)
                {
                    game.Do(() => LocaleManager.Instance.ChangeLocale(language));
                    string[] faults = [.. game.Ask(() => Faults.Of(proof.Print()).Distinct().ToArray()), .. game.Log];
                    game.Log.Clear();
                    bool pictured = !onlyFaults || faults.Length > 0 && shots.Count(shot => shot.Picture != null) < MostFaulty;
                    shots.Add(new(name, size, language, faults, pictured ? game.Picture() : null));
                }
            }
        }
        return shots;
    }
}
