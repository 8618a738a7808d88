using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>A present before a level that ends with a review. It is the player's as the window opens; unwrapping only shows it.</summary>
public sealed class ReviewRewardPopup : Popup
{
    /// <summary>The levels at which there was a gift, and a word once it was the one for the second review.</summary>
    const string Collected = "collectedgift", ForSecond = "second";

    GiftItem[] items = [];
    Control[] wrapped = [], unwrapped = [];
    Control scene = null!;
    float lift, risen;

    /// <summary>The first review has a level in each way to play. The second is due from some level on until one is won, with one gift.</summary>
    public static bool WasCollected(int level)
    {
        var collected = World.Current.The<Preferences>().GetString(Collected).Split(',');
        return collected.Contains($"{level}") || !IsForFirst(level) && collected.Contains(ForSecond);
    }

    static bool IsForFirst(int level) => NativeReview_Manager.Instance.IsFirstReviewAvailable(level);

    protected override void OnCreated()
    {
        base.OnCreated();
        int level = PlayKind.Current.Reached;
        var remote = RemoteConfig.Instance.remoteConfigData;
        bool first = IsForFirst(level);
        string reward = first ? remote.first_review_reward : remote.second_review_reward;
        items = [.. Last(reward, "Coin_"), .. Last(reward, "HintPower_")];
        World.The<DataFolder>().Together(() =>
        {
            foreach (var item in items) item.Pay();
            var known = World.The<Preferences>();
            known.SetString(Collected, known.GetString(Collected) + (first ? $"{level}," : $"{level},{ForSecond},"));
        });
    }

    /// <summary>Of two things of a kind the later one counts.</summary>
    static List<GiftItem> Last(string reward, string kind) =>
        Gift.Read(reward.Split(',').LastOrDefault(item => item.StartsWith(kind, StringComparison.Ordinal)) ?? "");

    protected override Sheet Fill()
    {
        scene = Scene(Themes.Blossom, (c, p, r) => (lift > 0 ? Scenes.Opened(Gifts.Papers[2], lift) : Scenes.Present)(c, p, r), 270);
        var text = new Words("txtForYou");
        wrapped = [Title(text.Heading), Note(text.Note), Primary("claim", "txtOpenIt", null, () => Run(Claim())).After(0).Blocking(2)];
        unwrapped = [Title("txtEnjoy"), Well("won", 150, PaintItems), Primary("great", "txtLovely", null, Close)];
        foreach (var part in unwrapped) part.Visible = false;
        return new() { Mood = Moods.Treat, First = [scene], Second = [.. wrapped, .. unwrapped] };
    }

    IEnumerator<Wait> Claim()
    {
        UIAudioController.Instance.OnPlayAudioOneShot("Claim");
        yield return .5;
        foreach (var part in wrapped) part.Visible = false;
        foreach (var part in unwrapped) part.Visible = true;
        Rearrange();
        UIAudioController.Instance.OnPlayAudioOneShot("giftSoundClip");
        Object.Number(.24, .01f, 1, high => { lift = high; scene.Refresh(); }).With(Ease.OutBack);
        var petals = Object.Add("petals");
        petals.Order = Veil.Order + 1;
        petals.With(new PopupDecoration());
        Object.Number(2.7, 0, 6, share => { risen = share; unwrapped[1].Refresh(); });
    }

    /// <summary>They grow out of the box one by one.</summary>
    void PaintItems(SKCanvas canvas, SKRect r)
    {
        foreach (var (i, item) in items.Index())
        {
            float x = r.Left + r.Width * (i + .5f) / items.Length, share = Math.Clamp(risen - i - .5f, 0, 1);
            if (share == 0) continue;
            item.Picture()(canvas, x, r.Top + 56, 76 * MathF.Sin(share * MathF.PI / 2));
            Text.Draw(canvas, $"+{item.Amount}", x, r.Bottom - 30, 30, Ui.Ink.Alpha(share), weight: Weight.Black);
        }
    }
}
