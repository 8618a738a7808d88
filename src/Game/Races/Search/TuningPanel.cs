using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Races;

/// <summary>For those who make the game: the computer's strength in the next race, and its three values. Nothing of it is stored.</summary>
sealed class TuningPanel : Control
{
    static readonly string[] Labels = ["Strength", "IQ", "Min", "Max"];

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    static AILevel Level => (AILevel)Remote.multiplayer_AI;

    Button m_Dropdown = null!;
    Field iqTxt = null!, minTxt = null!, maxTxt = null!;

    protected override void OnCreated()
    {
        m_Dropdown = Object.Add("strength", new Button(Words.Plain(""), Tone.Quiet) { Tapped = DropdownValueChanged });
        (iqTxt, minTxt, maxTxt) = (Number("iq"), Number("min"), Number("max"));
        Show();
    }

    Field Number(string name) => Object.Add(name, new Field(Words.Plain(""), 3) { Edited = _ => ValueChangeCheck(), Delay = 0, Gate = 0 });

    void DropdownValueChanged()
    {
        Remote.multiplayer_AI = ((int)Level + 1) % 3;
        Show();
    }

    void Show()
    {
        var (iq, min, max) = Remote.RowOf(Level)!.Value;
        (m_Dropdown.Label, iqTxt.Value, minTxt.Value, maxTxt.Value) = (Words.Plain($"{Level}"), $"{iq}", $"{min}", $"{max}");
    }

    void ValueChangeCheck()
    {
        var (iq, min, max) = Remote.RowOf(Level)!.Value;
        Remote.SetRow(Level, (Read(iqTxt, iq), Read(minTxt, min), Read(maxTxt, max)));

        static int Read(Field field, int otherwise) => int.TryParse(field.Value, out int value) && value >= 0 ? value : otherwise;
    }

    public override void Put(SKRect where)
    {
        base.Put(where);
        new Side(m_Dropdown, iqTxt, minTxt, maxTxt).Put(new(20, 46, where.Width - 20, where.Height - 16));
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 28, Ui.Paper);
        foreach (var (i, label) in Labels.Index())
            Text.Draw(canvas, label, 12 + (r.Width - 24) * (i + .5f) / Labels.Length, 26, 19, Ui.InkSoft);
    }
}
