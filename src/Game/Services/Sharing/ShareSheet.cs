using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <param name="Picture">An encoded one, if there is any.</param>
public sealed record Shared(byte[]? Picture, Words Title, string Message);

/// <summary>A desktop shares through its clipboard: the picture and the text each have a button that copies them.</summary>
public sealed class ShareSheet : Popup
{
    SKImage? picture;

    public Shared Offer { get; set; } = new(null, "txtNativeShareVia", "");

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        picture = Offer.Picture is { Length: > 0 } file ? SKImage.FromEncodedData(file) : null;
        IPart[] words = [Title(Offer.Title), Note("txtPasteIt")];
        var print = Add("picture", new Picture(PaintPicture, width => width * .56f) { Above = 22 });
        var copyPicture = Second("copyPicture", "txtCopyPicture", "picture", CopyPicture);
        print.Visible = copyPicture.Visible = picture != null;
        var message = Add("message", new Picture(PaintMessage, _ => 170) { Above = 22, Tall = true });
        var both = (IPart[])[new Column(print, copyPicture), new Column(message, Second("copyText", "txtCopyText", "copy", CopyText))];
        return new() { Mood = Moods.Ask, First = [.. words, new Either(() => Lying ? new Side(both) { Gap = 32 } : new Column(both))] };
    }

    void PaintPicture(SKCanvas canvas, SKRect r) => Widgets.Window(canvas, r, 26, () => Photos.Fill(canvas, picture!, r));

    /// <summary>A link has no blanks to be broken at, so its line is made as small as it must be.</summary>
    void PaintMessage(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 26);
        Text.Box(canvas, Offer.Message, SKRect.Inflate(r, -20, -12), 23, Ui.Ink);
    }

    void CopyText()
    {
        World.Device.Clipboard = Offer.Message;
        Toast.Show(Object, "CustomToast", "txtCopied");
    }

    void CopyPicture()
    {
        var file = Offer.Picture;
        Compute(() =>
        {
            using var image = SKImage.FromEncodedData(file);
            using var png = image.Encode(SKEncodedImageFormat.Png, 100) ?? throw new IOException("The picture is damaged.");
            return (Png: png.ToArray(), Bitmap: BitmapFile.Write(image));
        }, files =>
        {
            if (!files.Succeeded) return;
            World.Device.CopyPicture(files.Answer.Png, files.Answer.Bitmap);
            Toast.Show(Object, "CustomToast", "txtCopied");
        });
    }

    protected override void OnDestroyed() => picture?.Dispose();
}
