using System.Globalization;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>What the two say to each other, in a race and after it: a panel of emojis, and a bubble beside each face.</summary>
/// <param name="result">How the race stands for the player: 1 won, -1 lost, else 0. The computer's mood follows it.</param>
public sealed class GameplayChat(Func<int> result) : Behaviour
{
    const int Columns = 5;

    // What the computer may say when it has won, when it has lost, and otherwise.
    static readonly int[] EmojiIdWin = [1, 2, 4, 5, 8, 11], EmojiIdLos = [3, 5, 7], EmojiIdTied = [1, 2, 4, 5, 7, 8];

    Control panel = null!;
    Control[] choices = [];

    public static bool IsEnabled
    {
        get => World.Current.The<Preferences>().GetInt("isEmojiEnabled", 1) == 1;
        set => World.Current.The<Preferences>().SetInt("isEmojiEnabled", value ? 1 : 0);
    }

    /// <summary>Whether an emoji may be chosen now.</summary>
    public Func<bool>? When { get; init; }

    /// <summary>Whether the computer still listens.</summary>
    public Func<bool>? IsAnswered { get; init; }

    /// <summary>What lies under the panel, and makes way while that is open.</summary>
    public SceneObject? Covers { get; init; }

    public EmojiManage Emoji_MePlayer { get; private set; } = null!;
    public EmojiManage Emoji_Opponent { get; private set; } = null!;

    public bool IsOpen
    {
        get;
        private set
        {
            field = value;
            Covers?.Deaf = value;
            Covers?.FadeTo(value ? 0 : 1, .1);
        }
    }

    protected override void OnCreated()
    {
        Emoji_MePlayer = Object.Add("Emoji_MePlayer", new EmojiManage());
        Emoji_Opponent = Object.Add("Emoji_Opponent", new EmojiManage());
        panel = Object.Add("EmojiContainer", new Picture((c, r) => Widgets.Panel(c, r, Ui.Sky, 34)) { Border = 60 });
        panel.Object.With(new Catch());
        choices = [.. Enumerable.Range(1, Emojis.Count).Select(id => panel.Object.Add($"{id}", Choice(id)))];
        (panel.Visible, panel.Object.Scale) = (false, 0);
        GameController.Instance.OnChatMessageReceived.Tell(this,
            message => Emoji_Opponent.Show(int.TryParse(message, out int id) ? id : 1));
    }

    Card Choice(int id) => new((canvas, r, press) =>
    {
        if (press.HasFocus) Widgets.Focus(canvas, SKRect.Inflate(r, -8, -8), 22);
        Emojis.Draw(canvas, id, r.MidX, r.MidY, MathF.Min(r.Width, r.Height) * (.8f - .08f * press.Depth));
    })
    { When = When, Tapped = () => OnEmoji(id) };

    public void PutPanel(SKRect where)
    {
        panel.Put(where);
        float width = (where.Width - 32) / Columns, height = (where.Height - 32) / (choices.Length / Columns);
        foreach (var (i, choice) in choices.Index())
            choice.Put(SKRect.Create(16 + i % Columns * width, 16 + i / Columns * height, width, height));
    }

    public void OnEmojiBtn()
    {
        if (IsOpen)
        {
            OnEmojioff();
            return;
        }
        IsOpen = panel.Visible = true;
        panel.Object.Kill();
        panel.Object.ScaleTo(1, .2).With(Ease.OutCubic);
    }

    public void OnEmojioff()
    {
        if (!IsOpen) return;
        IsOpen = false;
        panel.Object.Kill();
        panel.Object.ScaleTo(0, .1).Then(() => panel.Visible = false);
    }

    void OnEmoji(int id)
    {
        GameController.Instance.SendChatMessage(id.ToString(CultureInfo.InvariantCulture));
        Emoji_MePlayer.Show(id);
        OnEmojioff();
        if (IsAnswered?.Invoke() != false) LetComputerSpeak(2, 7);
    }

    /// <summary>Within so many seconds, if the computer is the rival and talks in this race.</summary>
    public void LetComputerSpeak(float earliest, float latest)
    {
        if (Constants.Instance.isAIPlayer && UserProfile.Instance.AIEmojiDiplayFlag)
            Call(AIEmojiSend, World.Chance.Between(earliest, latest));
    }

    public void SilenceComputer() => Cancel(AIEmojiSend);

    void AIEmojiSend() => Emoji_Opponent.Show(World.Chance.OneOf(result() switch { -1 => EmojiIdWin, 1 => EmojiIdLos, _ => EmojiIdTied }));
}
