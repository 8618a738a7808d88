using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>A band of paper with the icons of the games for everyone, which scroll where they don't fit. It is filled once.</summary>
public abstract class GameStrip : Control
{
    readonly float pitch, margin;
    readonly string asks;
    Scroller ScrollRect = null!;

    /// <param name="asks">The window that a tap opens.</param>
    protected GameStrip(float height, float pitch, float margin, string asks) =>
        (Fixed, this.pitch, this.margin, this.asks) = (height, pitch, margin, asks);

    public override bool Keeps => false;

    protected override void OnCreated()
    {
        Object.With(new Catch());
        ScrollRect = Object.Add("games", new Scroller());
        ScrollRect.Sideways = true;
        World.Resized.Tell(this, _ => SetScrollWidth());
    }

    protected override void OnStarted()
    {
        var games = SpotAdController.Instance;
        foreach (var (i, game) in games.ParentGameList.Index())
        {
            var icon = new GameIcon(games.LoadSpotAdIcon(game.IconName)) { Tapped = () => Store.Ask(game.GameId, asks), Delay = .3f };
            ScrollRect.Strip.Add(game.GameId, icon).PutInto(SKRect.Create(margin / 2 + i * pitch, 0, pitch, Fixed));
        }
        SetScrollWidth();
    }

    protected override void OnShown() => SetScrollWidth();

    public override void Put(SKRect where)
    {
        base.Put(where);
        SetScrollWidth();
    }

    void SetScrollWidth()
    {
        float length = pitch * ScrollRect.Strip.Children.Count + margin;
        ScrollRect.Object.Place = Place.Middle(MathF.Min(Object.Size.X, length), Fixed);
        ScrollRect.Length = length;
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Adverts.Band(canvas, r);
}

/// <summary>Stands in for the banner below a popup.</summary>
public sealed class LevelcompleteAds() : GameStrip(BannerRoom.Games, 135, 30, "RedirectHouseAdPopup");

/// <summary>A lower one, for below a board.</summary>
public sealed class GamePlayAds() : GameStrip(100, 105, 40, "RedirectHouseAdPopup");

/// <summary>One for the settings.</summary>
public sealed class SpotAdsSetting() : GameStrip(100, 105, 0, "RedirectionWarningScreen");
