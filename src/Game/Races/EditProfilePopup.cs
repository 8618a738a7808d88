using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>How rivals see the player, face and name, and how the races have gone so far.</summary>
public sealed class EditProfilePopup : Popup
{
    const int LongestName = 20;

    static UserProfileData Record => UserProfile.Instance._UserProfileData;

    Control avatar = null!, brush = null!, clear = null!, save = null!;
    Field inputField = null!;

    string NickName => inputField.Value.Trim();
    static string KnownName => Record.DisplayName is var name && name != UserProfileData.NotSet ? name : "";

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        avatar = Scene(Themes.Dawn, PaintFace, 250);
        brush = Add("brush", new IconButton("brush") { Tapped = OnChangeAvatarButton, Gate = 1 });
        CustomizeShopPopup.OnAvatarChanged.Tell(this, _ => avatar.Refresh());
        var label = Free("label", 30, (c, r) =>
            Text.Draw(c, new Words("txtRaceName").ToString(), r.Left, r.MidY,
                25, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width), above: 26);
        inputField = Add("name",
            new Field("txtYou", LongestName) { Fixed = 76, Above = 12, Gate = 0, Edited = _ => Offer() }).After(0);
        inputField.Value = KnownName;
        clear = Add("clear", new Card(PaintCross) { Tapped = OnClearTextButton, Closes = true, Gate = 1 }, inputField.Object);
        var facts = Free("facts", 126, PaintFacts, above: 24);
        save = Add("save",
            new Button("txtSave", Tone.Primary, "check") { Tapped = OnSaveButton, Gate = 1, Fixed = 104, Side = 8, Above = 28 });
        save.Enabled = false;

        FacebookManager.Instance.OnChanged.Tell(this, _ => avatar.Refresh());       // a sign-in may be answered meanwhile, with a photo
        return new() { Mood = Moods.Calm, First = [avatar], Second = [label, inputField, facts, save] };
    }

    /// <summary>A name that the player is typing stays.</summary>
    protected override void ShowRecord()
    {
        if (!save.Enabled) inputField.Value = KnownName;
        base.ShowRecord();
    }

    protected override void Arrange()
    {
        base.Arrange();
        brush.Put(new SKPoint(avatar.Area.MidX + 80, avatar.Area.MidY + 62).Around(68));
        clear.Put(new SKPoint(inputField.Area.Width - 40, inputField.Area.Height / 2).Around(64));
    }

    static void PaintFace(SKCanvas canvas, SKPoint middle, float room)
    {
        var (face, photo) = UserProfile.Instance.GetProfilePicture();
        Avatars.Player(canvas, face, photo, middle.X, middle.Y - 6, 196);
    }

    static void PaintCross(SKCanvas canvas, SKRect r, Press press)
    {
        if (press.HasFocus) Widgets.Focus(canvas, SKRect.Inflate(r, -14, -14), 16);
        Icons.Draw(canvas, "close", r.MidX, r.MidY, 32, Ui.InkSoft);
    }

    /// <summary>Ties don't count for the share of wins.</summary>
    public static (string Value, Words Name)[] Facts
    {
        get
        {
            long won = Record._TotalMultiplayerWon, decided = won + Record._TotalMultiplayerLost, tied = Record._TotalMultiplayerTied;
            long share = decided > 0 ? won * 100 / decided : 0;
            return [($"{decided + tied}", "txtRaces"), ($"{won}", "txtWon"), ($"{tied}", "txtTied"), ($"{share}%", "txtWinRate")];
        }
    }

    static void PaintFacts(SKCanvas canvas, SKRect r)
    {
        float width = (r.Width - 36) / 4;
        foreach (var (i, (value, name)) in Facts.Index())
        {
            var well = SKRect.Create(r.Left + i * (width + 12), r.Top, width, r.Height);
            Widgets.Well(canvas, well);
            Text.Draw(canvas, value, well.MidX, r.Top + 48, 34, Ui.Ink, weight: Weight.Black, maxWidth: width - 14);
            Text.Draw(canvas, name.ToString(), well.MidX, r.Bottom - 30, 19, Ui.InkSoft, maxWidth: width - 10);
        }
    }

    void Offer() => save.Enabled = NickName != "";

    /// <summary>Who clears the name wants to type another.</summary>
    void OnClearTextButton()
    {
        inputField.Value = "";
        inputField.Begin();
        Offer();
    }

    void OnSaveButton()
    {
        Record.setUserNickName(NickName);
        Close();
    }

    static void OnChangeAvatarButton() => StackManager.Instance.Open<CustomizeShopPopup>("CustomizeShopPopup")!.setTab(Origin.profile);
}
