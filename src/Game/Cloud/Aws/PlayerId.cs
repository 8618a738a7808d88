using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>The forms in which an identity ("region:guid") is shown to its player. They disguise it and protect nothing.</summary>
public static class PlayerId
{
    const string Letters = "abcdefghijklmnopqrstuvwxyz0123456789", Images = "q7wm2ek9zr4ta0xy5ubn8ic3ovp6sd1fghjl";

    public static string GetShortUniqueId(string UID) =>
        UID.Length > 14 && UID.Split(':') is [_, var guid, ..] ? string.Join('-', guid.Split('-').TakeLast(2)) : "";

    /// <summary>The length of its last group tells the region.</summary>
    public static string GetEncryptedUniqueId(string UID)
    {
        if (UID.Split(':') is not [var region, _, ..] parts) return UID;
        var extra = Extra().Take(region == Wire.LiveRegion ? 5 : 4);
        return Substitute([.. string.Concat(parts[1..]).Reverse(), '-', .. extra], Letters, Images);
    }

    public static string GetDecryptedUniqueId(string UID)
    {
        if (UID == "" || UID.Contains(':')) return UID;
        var groups = Substitute(UID, Images, Letters).Split('-');
        string region = groups[^1].Length == 5 ? Wire.LiveRegion : Wire.TestRegion;
        return $"{region}:{string.Concat(string.Join('-', groups[..^1]).Reverse())}";
    }

    static string Extra()
    {
        var preferences = World.Current.The<Preferences>();
        if (preferences.GetString("EncryptedUIDExtra", "NA") == "NA")
            preferences.SetString("EncryptedUIDExtra", World.Current.Chance.GetString(Letters, 5));
        return preferences.GetString("EncryptedUIDExtra");
    }

    static string Substitute(IEnumerable<char> text, string from, string to) =>
        string.Concat(text.Select(letter => from.IndexOf(letter) is >= 0 and var place ? to[place] : letter));
}
