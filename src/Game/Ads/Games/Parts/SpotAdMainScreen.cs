using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>Gives a button the icon of one of our other games, another one each time it comes into sight.</summary>
/// <param name="wear">Hears of each picture; of none while there is nothing to show.</param>
public sealed class SpotAdMainScreen(Action<Art?> wear) : Behaviour
{
    HeldPicture held = null!;

    protected override void OnCreated()
    {
        held = Object.With(new HeldPicture(() => wear(held.Image == null ? null : Draw)));
        SpotAdController.Instance.SpotAdStart.Tell(this, _ =>
        {
            if (!IsPending(IconChange)) Call(IconChange, 0);        // a stored catalogue tells it for each of its pictures
        });
    }

    protected override void OnShown() => IconChange();

    void IconChange()
    {
        var games = SpotAdController.Instance;
        var list = games.IsSpotAdAvailable ? games.ParentGameList : games.SpotAdDataList_Local;
        if (!games.IsSpotAdShow || list.Count == 0) return;
        if (games.LoadSpotAdRoundIcon(list[World.Chance.Next(list.Count)].IconName) is { } picture) held.Show(picture);
    }

    void Draw(SKCanvas canvas, float x, float y, float size)
    {
        if (held.Image is { } image) Avatars.Draw(canvas, image, x, y, size * 1.4f);
    }
}
