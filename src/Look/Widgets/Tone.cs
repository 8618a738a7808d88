namespace Windlings.Look;

/// <summary>What a button means: the next step, any other choice (on a landscape or on a panel), a gain, a loss.</summary>
public enum Tone { Primary, Secondary, Quiet, Confirm, Danger }

/// <summary>The colours of a thick part: its face, its cut side, and what is written on it.</summary>
readonly record struct CardColours(SKColor Face, SKColor Side, SKColor Ink)
{
    public static readonly CardColours Off = new(Ui.Off, Ui.OffSide, Ui.OffInk);

    public static CardColours Of(Tone tone, Press press = default) => press.IsOff ? Off : tone switch
    {
        Tone.Primary => new(Ui.Sun, Ui.SunSide, Ui.Ink),
        Tone.Confirm => new(Ui.Leaf, Ui.LeafSide, SKColors.White),
        Tone.Danger => new(Ui.Coral, Ui.CoralSide, SKColors.White),
        Tone.Quiet => new(Ui.PaperDeep, Ui.PaperDeepSide, Ui.Ink),
        _ => new(Ui.Paper, Ui.PaperSide, Ui.Ink),
    };
}
