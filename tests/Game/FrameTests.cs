/*
 * Checks the back key on the main menu: one press opens the quit question, the next closes it, and
 * a third in the same moment opens nothing.
 */
using Windlings.Engine;

namespace Windlings.Tests.Game;

public class FrameTests
{
    [Fact]
    public void Escape_on_the_menu_asks_before_leaving_and_closes_the_question_again()
    {
        using var game = new TestGame();
        Assert.Equal("MainMenu", game.Front);
        game.Press(Key.Back);
        Assert.Equal("QuitGamePopup", game.Front);
        game.Press(Key.Back);
        Assert.Equal("MainMenu", game.Front);
        game.Press(Key.Back);
        Assert.Equal("MainMenu", game.Front);       // going back has closed the gate for a moment
    }
}
