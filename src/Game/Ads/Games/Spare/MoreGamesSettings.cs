using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>A row of games under a title. Upright it scrolls; lying it stands still in the middle.</summary>
public sealed class MoreGamesSettings : Control
{
    const float TitleHeight = 60, Pitch = 104;

    readonly List<GameIcon> icons = [];
    Scroller gameIconParent = null!;

    public override bool Keeps => false;

    public override float Height(float width) => TitleHeight + Pitch + 8;

    protected override void OnCreated()
    {
        gameIconParent = Object.Add("games", new Scroller());
        gameIconParent.Sideways = true;
        foreach (var app in MoreAppsDetails.All())
        {
            var icon = new GameIcon(app.icon) { Tapped = () => OnGameIconClick(app), Delay = 0, Gate = .7f };
            icons.Add(gameIconParent.Strip.Add(app.appName, icon));
        }
    }

    public override void Put(SKRect where)
    {
        base.Put(where);
        bool lying = OrientationDetector.Instance.Lying;
        float pitch = lying ? MathF.Min(Pitch, where.Width / icons.Count) : Pitch, length = pitch * icons.Count;
        foreach (var (i, icon) in icons.Index()) icon.PutInto(SKRect.Create(i * pitch, 0, pitch, Pitch));
        gameIconParent.Put(SKRect.Create(lying ? (where.Width - length) / 2 : 0, TitleHeight, MathF.Min(where.Width, length), Pitch));
        (gameIconParent.Length, gameIconParent.Offset, gameIconParent.Enabled) = (length, 0, !lying);
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, colour: Ui.Ink);
        string title = new Words("txtMoreGames").ToString();
        Text.Draw(canvas, title, r.MidX, r.Top + 28, 24, SKColors.White, weight: Weight.Black, maxWidth: r.Width);
        canvas.DrawRoundRect(r.MidX - 60, r.Top + TitleHeight - 8, 120, 3, 2, 2, Paper.Fill(SKColors.White));
    }

    static void OnGameIconClick(MoreAppsDetails app)
    {
        if (UserProfile.Instance.CheckInternet())
            StackManager.Instance.Open<RedirectToStorePopup>("RedirectHouseAdPopup")!.RedirectHouseAd = app;
    }
}
