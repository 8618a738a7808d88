using System.Diagnostics;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Headless;

namespace Windlings.Bench;

/// <summary>The looks: how soon they show, and what a frame costs while their list moves.</summary>
static class Shop
{
    const string Window = "CustomizeShopPopup";
    const int Tabs = 3, Faces = 2, Visits = 8;

    /// <summary>A list that slides in is drawn in these frames after the first, so the longest of them all counts.</summary>
    const int Sliding = 12;

    /// <summary>The screen must be upright, or all cards have room and nothing scrolls.</summary>
    public static Row[] At(int width, int height)
    {
        using var game = new HeadlessGame(width, height);
        game.Do(() => SlowPictures.Instance.AtOnce = false);
        game.WaitsForErrands = false;
        game.Pass(10);
        Rest(game);
        List<double> opening = [], scrolling = [];
        for (int visit = 0; visit < Visits * Tabs; visit++)
        {
            int tab = visit % Tabs;
            game.World.The<Preferences>().SetInt("LastOpenedCustomiseTab", tab);
            long start = Stopwatch.GetTimestamp();
            game.Open<Window>(Window);
            Frames.Frame(game);
            double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            opening.Add(Math.Max(first, Enumerable.Range(0, Sliding).Max(_ => Frames.Frame(game))));
            Rest(game);
            if (tab == Faces) scrolling.AddRange(Scroll(game));
            game.Press(Key.Back);
            Rest(game);
        }
        return [Row.Of($"looks open at {width} x {height}", "ms", opening), Row.Of($"looks scroll at {width} x {height}", "ms", scrolling)];
    }

    /// <summary>Long enough for what is drawn in the background.</summary>
    static void Rest(HeadlessGame game)
    {
        for (int i = 0; i < 10; i++)
        {
            Thread.Sleep(20);
            game.Pass(.1);
            game.Paint();
        }
    }

    static IEnumerable<double> Scroll(HeadlessGame game)
    {
        var list = game.Ask(() => StackManager.Instance.PeekScreen()!.FindShown<Scroller>()!);
        game.Do(() => list.ScrollTo(list.Length - list.Window, .5));
        for (int i = 0; i < 30; i++) yield return Frames.Frame(game);
    }
}
