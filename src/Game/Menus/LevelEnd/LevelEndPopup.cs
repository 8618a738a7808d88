using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>Stands at the end of a level. It can't just be closed: every way out of it leads somewhere, the step back to where the level was chosen.</summary>
public abstract class LevelEndPopup : Popup
{
    protected static Gameplay Play => Gameplay.Instance!;
    protected static StackManager Stack => StackManager.Instance;
    protected static UserProfile Player => UserProfile.Instance;

    /// <summary>Why the level was lost, in words and as a scene.</summary>
    protected (Words Text, Control Scene) Reason() => Play.CurruntLevelFailedType switch
    {
        LevelFailedType.Enemy => ("txtEnemyKill", Scene(Themes.Blossom, Scenes.OnBurr)),
        LevelFailedType.Trap => ("txtTrapKill", Scene(Themes.Canyon, Scenes.HitBySpinner)),
        _ => ("txt_outOfTimeRun", Scene(Themes.Tide, Scenes.OutOfTime)),
    };

    public override bool AllowsBack()
    {
        Leave();
        return false;
    }

    /// <summary>Closes the play screen, too.</summary>
    public void Leave()
    {
        Play.isHomeButtonPressed = true;
        Stack.CloseDownTo("Gameplay");
        Stack.OnBackButtonPressed(true);
    }

    /// <summary>On to the next level, if there is one.</summary>
    protected void GoOn()
    {
        if (Journey.Instance.GoOn()) Load();
    }

    /// <summary>Begins the current level behind the cover.</summary>
    protected static void Load() => Player.BehindLoadingScreen(() => Continue(fromRescue: false));

    /// <summary>Closes all that lies over the play screen and goes on there.</summary>
    protected static void Continue(bool fromRescue)
    {
        Stack.CloseDownTo("Gameplay");
        Play.NextLevelFromLevelComplete(fromRescue);
    }

    /// <summary>Takes coins for something, or leads to more of them if they don't suffice.</summary>
    protected static bool Pay(int coins, string what)
    {
        if (Player.GetTotalCoin() < coins)
        {
            Stack.SpawnUIScreen("CoinShopPopup");
            return false;
        }
        Player.UpdateTotalCoin(-coins, CoinType.spentCoins, false);
        Player.OnSpentCoinUpdate(what, coins);
        return true;
    }
}
