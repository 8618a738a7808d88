using System.Globalization;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A place to type. A letter is what a reader takes for one, however many codes it needs.</summary>
public class Field(Words hint, int longest = 40) : Control
{
    string before = "", after = "";     // the caret stands between them
    string composing = "";
    bool typing;

    protected bool IsTyping => typing;

    /// <summary>The whole text is marked: the next letter takes its place.</summary>
    protected bool IsMarked { get; private set; }

    /// <summary>Typing begins with the whole text marked, as suits a number.</summary>
    public bool Marks { get; init; }

    /// <summary>Typing has changed the text.</summary>
    public Action<string>? Edited { get; init; }

    public string Value
    {
        get => before + after;
        set
        {
            (before, after) = (value, "");
            Refresh();
        }
    }

    /// <summary>Enter was pressed, or something else was touched.</summary>
    public Action<string>? Entered { get; init; }

    /// <summary>It takes several lines: Enter begins a new one.</summary>
    public bool HasLines { get; init; }

    public float Size { get; init; } = 27;

    /// <summary>What it holds can't be accepted.</summary>
    public bool IsWrong { get; set { field = value; Refresh(); } }

    protected override void OnCreated()
    {
        Tapped = Begin;
        World.Input.Typed.Tell(this, Type);
        World.Input.Composed.Tell(this, Compose);
        World.Input.Touched.Tell(this, touch => { if (touch.On != Object) End(); });
    }

    protected override void OnHidden() => End();

    /// <summary>Puts the caret into it.</summary>
    public void Begin()
    {
        foreach (var other in Object.Parent!.Children.Where(o => o != Object).ToArray()) other.Get<Field>()?.End();
        (typing, IsMarked) = (true, Marks);
        Focus.Instance.Set(this);
        World.Device.StartTyping();
        Refresh();
    }

    public void End()
    {
        if (!typing) return;
        (typing, IsMarked, composing) = (false, false, "");
        World.Device.StopTyping();
        Refresh();
        Entered?.Invoke(Value);
    }

    void Compose(string text)
    {
        if (!typing) return;
        composing = text;
        Refresh();
    }

    void Type(string text)
    {
        if (!typing) return;
        if (IsMarked) (Value, IsMarked) = ("", false);
        text = string.Concat(text.Where(c => !char.IsControl(c) || HasLines && c == '\n'));
        for (int letter; text != "" && Value.Length + (letter = First(text)) <= longest; text = text[letter..]) before += text[..letter];
        Compose("");
        Edited?.Invoke(Value);
    }

    public override bool Hears(Key key)
    {
        if (!typing) return false;
        if (composing != "") return true;       // the keys work on what is being composed
        switch (key)
        {
            case Key.Backspace or Key.Delete when IsMarked: Value = ""; break;
            case Key.Backspace: before = before[..Last(before)]; break;
            case Key.Delete: after = after[First(after)..]; break;
            case Key.Left: MoveCaret(Last(before)); break;
            case Key.Right: MoveCaret(before.Length + First(after)); break;
            case Key.Home: MoveCaret(0); break;
            case Key.End: MoveCaret(Value.Length); break;
            case Key.Copy: World.Device.Clipboard = Value; break;
            case Key.Cut: (World.Device.Clipboard, Value) = (Value, ""); break;
            case Key.Paste: Type(World.Device.Clipboard); break;
            case Key.Up when HasLines: MoveByRows(-1); break;
            case Key.Down when HasLines: MoveByRows(1); break;
            case Key.Enter when HasLines: Type("\n"); break;
            case Key.Enter or Key.Tab: End(); break;
        }
        IsMarked &= key is Key.Other or Key.Copy;
        if (key is Key.Backspace or Key.Delete or Key.Cut) Edited?.Invoke(Value);
        Refresh();
        return key != Key.Tab;
    }

    void MoveCaret(int to) => (before, after) = (Value[..to], Value[to..]);

    void MoveByRows(int step)
    {
        var rows = Widgets.RowsOfField(Value, Area.Width, Size);
        int row = rows.FindLastIndex(r => r.Start.Value <= before.Length);
        if (row + step < 0 || row + step >= rows.Count) return;
        var next = rows[row + step];
        int to = Math.Min(next.Start.Value + before.Length - rows[row].Start.Value, next.End.Value);
        MoveCaret(to == Value.Length ? to : Last(Value[..(to + 1)]));
    }

    /// <summary>Where the first letter ends, and where the last one begins.</summary>
    static int First(string text) => StringInfo.GetNextTextElementLength(text);
    static int Last(string text) => StringInfo.ParseCombiningCharacters(text).LastOrDefault();

    protected sealed override void Paint(SKCanvas canvas, SKRect r) => Paint(canvas, r, before + composing + after, after.Length);

    protected virtual void Paint(SKCanvas canvas, SKRect r, string shown, int behindCaret)
    {
        var press = typing ? default : Press;
        if (HasLines) Widgets.FieldOfLines(canvas, r, shown, typing, Size, IsWrong, press, behindCaret);
        else Widgets.Field(canvas, r, shown == "" && !typing ? $"{hint}" : shown, typing, shown == "", Size, IsWrong, press, behindCaret);
    }
}
