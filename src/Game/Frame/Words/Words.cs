namespace Windlings.Game.Frame;

/// <summary>A place in a text and what is to stand there.</summary>
public readonly record struct TextFormation(string Key, string Value);

/// <summary>
/// What a control says: the id of a text, with values for its places. Ask it whenever the text is shown,
/// and it speaks the player's language of that moment.
/// </summary>
public readonly struct Words
{
    readonly string? id;
    readonly Func<string> say;

    Words(string? id, Func<string> say) => (this.id, this.say) = (id, say);

    /// <summary>The first value stands for ###, a second one for ##2. A value may be words itself.</summary>
    public Words(string id, params object[] values) : this(id, () => Say(id, values)) { }

    public static implicit operator Words(string id) => new(id);

    /// <summary>A text that is the same in all languages: a name, a number.</summary>
    public static Words Plain(string text) => new(null, () => text);

    /// <summary>Words that are chosen whenever they are shown.</summary>
    public static Words Live(Func<Words> choose) => new(null, () => choose().ToString());

    /// <summary>The first line of a text that has a heading and a note.</summary>
    public Words Heading => Part(0);
    public Words Note => Part(1);

    /// <summary>Words that no table knows must not take the place of others.</summary>
    public bool IsKnown => id == null || LocaleManager.Instance.GetTextFromID(id) != "";

    public override string ToString() => say?.Invoke() ?? "";

    static string Say(string id, object[] values)
    {
        var locale = LocaleManager.Instance;
        if (values.Length > 0)
            return locale.GetFormattedTextFromID(id, [.. values.Select((value, i) => new TextFormation(i == 0 ? "###" : $"##{i + 1}", $"{value}"))]);
        return locale.GetTextFromID(id) is var text && text != "@" ? text : "";
    }

    Words Part(int index)
    {
        var say = this.say;
        return new(id, () => say().Split('\n', 2).ElementAtOrDefault(index) ?? "");
    }
}
