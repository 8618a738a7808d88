using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>There is a newer version.</summary>
public sealed class UpdateAvailablePopup : Popup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.News,
        First = [Scene(Themes.Tide, Scenes.Flock)],
        Second = [.. Say("txtUpdateAsk"), Primary("update", "txtUpdate", null, Update), Second("later", "txtNotNow", null, Close)],
    };

    void Update()
    {
        World.Device.OpenLink(UserProfile.RateUsURL);
        Close();
    }
}
