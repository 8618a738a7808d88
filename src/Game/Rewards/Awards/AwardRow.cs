using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>One award in the list: its stars, what is to be done for the next one, and what that brings.</summary>
sealed class AwardRow(Achievements award) : Control
{
    const int Stars = 3;

    Ach_Target target = award.Current;
    bool finished = award.completed, waits = award.IsReady;
    int lit = award.completed ? Stars : award.star;
    float flash;        // of the star that was lit last
    float fill = award.Current.currentScore / award.Current.totalScore;

    public Achievements Award => award;

    /// <summary>Collects the reward. It shows while one waits.</summary>
    public Control Button { get; set; } = null!;

    public override float Height(float width) => 134;

    public override void Put(SKRect where)
    {
        base.Put(where);
        Button.Put(SKRect.Create(where.Width - 150, 31, 130, 74));
        Button.Visible = waits;
    }

    /// <summary>The reward has been collected: the bar empties, a star lights up, and the next target stands there, or a check.</summary>
    public void OnAchievementCollectAnim(Action done) => Run(GoOn(done));

    IEnumerator<Wait> GoOn(Action done)
    {
        yield return .5;
        Button.Visible = waits = false;
        if (award.completed)
        {
            LightStar();
            yield return .3;
            double rest = .7;
            for (; lit < Stars; rest -= .3)
            {
                LightStar();
                yield return .3;
            }
            yield return rest;
            UIAudioController.Instance.OnPlayAudioOneShot("Green_Check_mark");
        }
        else
        {
            UIAudioController.Instance.OnPlayAudioOneShot("Level_Completes_Coins_collect");
            Object.Number(1, 1, 0, value => { fill = value; Refresh(); }).With(Ease.InSine);
            yield return .5;
            LightStar();
            yield return .5;
        }
        (target, finished) = (award.Current, award.completed);
        Refresh();
        if (!finished) yield return .5;
        done();
    }

    void LightStar()
    {
        lit++;
        UIAudioController.Instance.OnPlayAudioOneShot("Star_Sound", .1f);
        Object.Kill("star");
        Object.Number(.5, 0, MathF.PI, turn => { flash = MathF.Sin(turn); Refresh(); }).With(Ease.OutCubic).Named("star");
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 26, finished ? Ui.LeafPale : waits ? Ui.SunPale : null);
        float left = r.Left + 24, end = r.Right - 164;
        string title = new Words(award.title).Heading.ToString();
        Text.Draw(canvas, title, left, r.Top + 32, 24, Ui.Ink, SKTextAlign.Left, Weight.Black, end - left - Stars * 29);
        float star = Math.Min(left + Text.Measure(title, 24, Weight.Black) + 28, end - Stars * 29 + 14);
        for (int i = 0; i < Stars; i++)
        {
            if (i < lit) Treasures.GoldStar(canvas, star + i * 29, r.Top + 31, i == lit - 1 ? 27 + 30 * flash : 27);
            else Treasures.StarToCome(canvas, star + i * 29, r.Top + 31, 27);
        }
        Text.Draw(canvas, new Words(target.desc, target.totalScore).Note.ToString(), left,
            r.Top + 65, 20, Ui.InkSoft, SKTextAlign.Left, Weight.Bold, end - left);
        Widgets.Progress(canvas, new(left, r.Bottom - 40, end - 86, r.Bottom - 20), fill);
        Text.Draw(canvas, $"{MathF.Round(fill * target.totalScore)} / {target.totalScore}",
            end - 2, r.Bottom - 30, 19, Ui.Ink, SKTextAlign.Right, Weight.Black);

        float x = r.Right - 84;
        if (finished) Widgets.Sign(canvas, x, r.MidY, "check", Ui.Leaf, 32);
        else if (!waits)
        {
            Widgets.Amount(canvas, x, r.MidY - 8, 27, $"{target.Coins}", Treasures.Coin);
            Text.Draw(canvas, ((Words)"txtNextStar").ToString(), x, r.MidY + 25, 18, Ui.InkSoft, weight: Weight.Bold, maxWidth: 140);
        }
    }
}
