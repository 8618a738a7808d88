using System.Globalization;
using System.Text;

namespace Windlings.Engine;

/// <summary>
/// Small things to remember by name. Each change is stored at once. The file has a line for each, name and value with a tab between,
/// and a last line by which one sees that nothing is missing.
/// </summary>
public sealed class Preferences
{
    public const string FileName = "preferences.txt";
    const string LastLine = "end";

    readonly DataFolder folder;
    readonly Dictionary<string, string> all = [];

    public Preferences(DataFolder folder)
    {
        this.folder = folder;
        if (folder.Read(FileName) is not { } text || TryRead(text)) return;
        all.Clear();
        folder.SetAside(FileName, "it is damaged");
    }

    public bool HasKey(string key) => all.ContainsKey(key);

    /// <summary>A whole number, or what is given for one that is missing or makes no sense.</summary>
    public int GetInt(string key, int missing = 0) =>
        int.TryParse(all.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int value) ? value : missing;
    public float GetFloat(string key, float missing = 0) =>
        float.TryParse(all.GetValueOrDefault(key), CultureInfo.InvariantCulture, out float value) ? value : missing;
    public string GetString(string key, string missing = "") => all.GetValueOrDefault(key, missing);

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));
    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>A moment, in UTC; the earliest one if none is stored. The file holds the ticks, with a bit that marks a local time.</summary>
    public DateTime GetTime(string key) =>
        long.TryParse(all.GetValueOrDefault(key), CultureInfo.InvariantCulture, out long value) && (value & Ticks) <= DateTime.MaxValue.Ticks
            ? new(value & Ticks, DateTimeKind.Utc) : new(0, DateTimeKind.Utc);

    public void SetTime(string key, DateTime utc) => SetString(key, (utc.Ticks | long.MinValue).ToString(CultureInfo.InvariantCulture));

    const long Ticks = 0x3FFF_FFFF_FFFF_FFFF;

    public void SetString(string key, string value)
    {
        if (all.TryGetValue(key, out var old) && old == value) return;
        all[key] = value;
        Store();
    }

    public void DeleteKey(string key)
    {
        if (all.Remove(key)) Store();
    }

    /// <summary>Forgets all whose names begin so.</summary>
    public void DeleteKeys(string beginning)
    {
        string[] found = [.. all.Keys.Where(key => key.StartsWith(beginning, StringComparison.Ordinal))];
        foreach (var key in found) all.Remove(key);
        if (found.Length > 0) Store();
    }

    public void DeleteAll()
    {
        all.Clear();
        Store();
    }

    void Store()
    {
        var text = new StringBuilder();
        foreach (var (key, value) in all) text.Append(Pack(key)).Append('\t').Append(Pack(value)).Append('\n');
        folder.Write(FileName, text.Append(LastLine).Append('\n').ToString());
    }

    bool TryRead(string text)
    {
        foreach (var line in text.Split('\n'))
        {
            if (line.TrimEnd('\r') == LastLine) return true;
            if (line.TrimEnd('\r').Split('\t') is not [var key, var value]) return false;
            all[Unpack(key)] = Unpack(value);
        }
        return false;
    }

    /// <summary>Keeps names and values on their line.</summary>
    static string Pack(string text) => text.Replace("\\", "\\s").Replace("\n", "\\n").Replace("\r", "\\r").Replace("\t", "\\t");
    static string Unpack(string text) => text.Replace("\\t", "\t").Replace("\\r", "\r").Replace("\\n", "\n").Replace("\\s", "\\");
}
