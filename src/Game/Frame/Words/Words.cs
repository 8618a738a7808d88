namespace Windlings.Game.Frame;

/// <summary>A place in a text and what is to stand there.</summary>
public readonly record struct TextFormation(string Key, string Value);

/// <summary>
/// What a control says: the id of a text, with values for its places. Ask it whenever the text is shown,
/// and it speaks the player's language of that moment.
/// </summary>
public readonly struct Words
{
    readonly Func<string> say;

    /// <summary>None for words that come from no table.</summary>
    public string? Id { get; }

    Words(string? id, Func<string> say) => (Id, this.say) = (id, say);

    /// <summary>The first value stands for ###, a second one for ##2; a <see cref="TextFormation"/> names its own place. A value may be words itself.</summary>
    public Words(string id, params object[] values) : this(id, () => Say(id, values)) { }

    public static implicit operator Words(string id) => new(id);

    /// <summary>A text that is the same in all languages: a name, a number.</summary>
    public static Words Plain(string text) => new(null, () => text);

    /// <summary>A text as it reads in the present language. If a table knows it, it follows the language from now on.</summary>
    public static Words Written(string text) => LocaleManager.Instance.GetIDFromText(text) is { Length: > 0 } id ? new(id) : Plain(text);

    /// <summary>Words that are chosen whenever they are shown.</summary>
    public static Words Live(Func<Words> choose) => new(null, () => choose().ToString());

    /// <summary>The first line of a text that has a heading and a note.</summary>
    public Words Heading => Part(0);
    public Words Note => Part(1);

    /// <summary>Words that no table knows must not take the place of others.</summary>
    public bool IsKnown => Id == null || LocaleManager.Instance.GetTextFromID(Id) != "";

    public override string ToString() => say?.Invoke() ?? "";

    static string Say(string id, object[] values)
    {
        var locale = LocaleManager.Instance;
        if (values.Length > 0) return locale.GetFormattedTextFromID(id, [.. values.Select(Formation)]);
        return locale.GetTextFromID(id) is var text && text != "@" ? text : "";
    }

    static TextFormation Formation(object value, int place) => value as TextFormation? ?? new(place == 0 ? "###" : $"##{place + 1}", $"{value}");

    Words Part(int index)
    {
        var say = this.say;
        return new(Id, () => say().Split('\n', 2).ElementAtOrDefault(index) ?? "");
    }
}
