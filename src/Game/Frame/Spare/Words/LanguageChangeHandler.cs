using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Steps from language to language. The language window has taken its place, so it takes its object away wherever it is put.</summary>
public sealed class LanguageChangeHandler : Behaviour
{
    protected override void OnCreated() => Object.Destroy();

    public void OnNextButtonPressed() => Step(1);
    public void OnPreviousButtonPressed() => Step(-1);

    static void Step(int by)
    {
        var languages = LocaleManager.Instance;
        var offered = languages.locales.Where(l => l.isAvailable).ToList();
        int now = offered.IndexOf(languages.currentLocale);
        if (now >= 0) languages.ChangeLocale(offered[(now + by + offered.Count) % offered.Count]);
    }
}
