namespace Windlings.Trial;

/// <summary>Somebody who starts the game for the first time agrees, looks at the settings and finds into a level.</summary>
static class StrangerTrial
{
    public static void Run(string program, Screen screen)
    {
        using var game = new RealGame(program, screen);
        Facts.Expect(game.Twin.Front == "GDPRPopup", "A stranger isn't asked for consent.");
        game.GoOnTo("MainMenu");
        game.Click("settings");
        Facts.Expect(game.Twin.Front == "SettingsPopup", "The settings don't open.");
        game.Click("music");
        game.Click("close");
        game.GoOnTo("Gameplay");
        game.Wait(4);
        game.SwipeOn();
        game.SwipeOn();
        game.End();
    }
}
