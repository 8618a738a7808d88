namespace Windlings.Trial;

/// <summary>Somebody who starts the game for the first time finds into a level.</summary>
static class StrangerTrial
{
    public static void Run(string program, Screen screen)
    {
        using var game = new RealGame(program, screen);
        game.GoOnTo("Gameplay");
        game.Wait(4);
        game.SwipeOn();
        game.SwipeOn();
        game.End();
    }
}
