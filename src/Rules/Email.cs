namespace Windlings.Rules;

/// <summary>What passes for an e-mail address. It is read by hand: a hostile text could keep a pattern busy for hours.</summary>
public static class Email
{
    public static bool IsEmail(string? text) =>
        text?.IndexOf('@') is > 0 and int at && IsLocalPart(text.AsSpan(0, at)) && IsDomain(text.AsSpan(at + 1));

    static bool IsLocalPart(ReadOnlySpan<char> local)
    {
        if (local.Length == 1) return char.IsAsciiLetter(local[0]);
        char before = '.';
        foreach (char letter in local)
        {
            if (letter == '.' ? before == '.' : !IsWordOrHyphen(letter)) return false;
            before = letter;
        }
        return before != '.';
    }

    static bool IsDomain(ReadOnlySpan<char> domain)
    {
        int lastDot = domain.LastIndexOf('.');
        return lastDot > 0 && (IsFourNumbers(domain) || IsTopLevel(domain[(lastDot + 1)..]) && AreLabels(domain[..(lastDot + 1)]));
    }

    /// <summary>Each has two characters or more, and ends with a dot.</summary>
    static bool AreLabels(ReadOnlySpan<char> labels)
    {
        int length = 0;
        foreach (char letter in labels)
        {
            if (!(letter == '.' ? length >= 2 : length == 0 ? char.IsAsciiLetterOrDigit(letter) : IsWordOrHyphen(letter))) return false;
            length = letter == '.' ? 0 : length + 1;
        }
        return true;
    }

    static bool IsTopLevel(ReadOnlySpan<char> label)
    {
        if (label.Length is < 2 or > 24 || !char.IsAsciiLetter(label[0])) return false;
        foreach (char letter in label)
            if (!char.IsAsciiLetterOrDigit(letter) && letter != '-') return false;
        return true;
    }

    static bool IsFourNumbers(ReadOnlySpan<char> domain)
    {
        if (domain.Count('.') != 3) return false;
        foreach (var part in domain.Split('.'))
            if (domain[part] is not { Length: >= 1 and <= 3 } digits || digits.ContainsAnyExceptInRange('0', '9')
                || !byte.TryParse(digits, out _))
                return false;
        return true;
    }

    static bool IsWordOrHyphen(char letter) => char.IsLetterOrDigit(letter) || letter is '_' or '-';
}
