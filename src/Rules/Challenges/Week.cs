namespace Windlings.Rules;

/// <summary>Whether the next piece of the week has to be waited for. The numbers are stored.</summary>
public enum NextPiece { Open = 0, CanBeHadEarly = 1, MustWait = 2 }

/// <summary>Why a piece can be played. All but a free one cost a video or coins.</summary>
public enum PieceTerms { Free = 1, Missed = 2, Early = 3 }

public readonly record struct PieceOffer(int Day, PieceTerms Terms);

/// <summary>The calendar of a picture in seven pieces, one for each day. Days are counted from 1.</summary>
public sealed record Week
{
    public const int Days = 7;
    static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>Which picture it is.</summary>
    public int Number { get; init; } = 1;

    /// <summary>None between two weeks.</summary>
    public DateTime? Start { get; init; }

    /// <summary>When the schedule last noticed that a whole day had gone by.</summary>
    public DateTime? LastOpen { get; init; }

    /// <summary>When the 24 hours to the next piece began.</summary>
    public DateTime? WaitSince { get; init; }

    public NextPiece Next { get; init; }

    /// <summary>The last day that was won or has gone by.</summary>
    public int LastDay { get; init; }

    /// <summary>For each day "1" if its piece was found, else "0", joined by "_".</summary>
    public string Flags { get; init; } = "0_0_0_0_0_0_0";

    // ---------- what it offers ----------

    public bool Has(int day) => Flags[2 * (day - 1)] == '1';

    public int[] Found => [.. Enumerable.Range(1, Days).Where(Has)];

    /// <summary>The day whose turn it is. Its number is also that of the maze, whichever piece that is played for.</summary>
    public int CurrentDay => LastDay + 1;

    public bool IsWhole => Found.Length == Days;

    public bool IsWaiting => Next != NextPiece.Open || LastDay == Days;

    /// <summary>A missed piece can be had only while another one is waited for, and comes before that.</summary>
    public PieceOffer? Offer =>
        !IsWaiting ? new(CurrentDay, PieceTerms.Free)
        : FirstGap is { } missed ? new(missed, PieceTerms.Missed)
        : Next == NextPiece.CanBeHadEarly && LastDay < Days ? new(CurrentDay, PieceTerms.Early)
        : null;

    int? FirstGap => Flags.IndexOf('0') is >= 0 and var open && open < Flags.LastIndexOf('1') ? open / 2 + 1 : null;

    /// <summary>To the next piece, or the next picture. More than a day on a clock that was set back.</summary>
    public TimeSpan Left(DateTime now) => Day - (now - (WaitSince ?? now));

    /// <summary>The flags are readable, no piece lies ahead of the days that were reached, and only piece 7 leads past day 7.</summary>
    public bool MakesSense =>
        Flags.Split('_') is { Length: Days } flags && flags.All(flag => flag is "0" or "1")
        && LastDay is >= 0 and <= Days && Found.All(day => day <= LastDay) && (LastDay < Days || Has(Days)) && Enum.IsDefined(Next);

    // ---------- how it goes on ----------

    /// <summary>The week as a player finds it now. Where one has just ended, the next begins.</summary>
    public Week Visit(DateTime now) => Step(now) is var week && week.Start == null ? week.Step(now) : week;

    /// <summary>One step of the schedule: it begins a week, moves it on, or ends it.</summary>
    public Week Step(DateTime now)
    {
        if (Start is not { } start)
            return new() { Number = Has(Days) ? Number + 1 : Number, Start = now, LastOpen = LastOpen, WaitSince = WaitSince };
        var week = now - LastOpen >= Day ? Opened with { LastOpen = now } : this;
        int days = (now - start).Days;

        if (LastDay == 0) return week.Opened with { Start = null };     // it counts from the first piece on
        if (days >= Days && LastDay < Days) return week.Opened with { LastDay = Days - 1 };     // the last piece stays open
        if (LastDay < Days) week = week with { LastDay = Math.Max(LastDay, days) };
        return week.WaitSince == null ? week with { WaitSince = now }
            : now - week.WaitSince > Day ? week.Opened with { Start = LastDay == Days ? null : start }
            : week;
    }

    Week Opened => this with { WaitSince = null, Next = NextPiece.Open };

    /// <summary>A piece was won. The next opens at the hour at which the week began, so nobody loses one by playing late.</summary>
    public Week Win(int day, DateTime now)
    {
        var week = this with { Flags = Flags.Remove(2 * (day - 1), 1).Insert(2 * (day - 1), "1") };
        if (day <= LastDay) return week;
        var start = Start ?? now;
        return week with
        {
            LastDay = day,
            Next = day < Days && Next == NextPiece.Open ? NextPiece.CanBeHadEarly : NextPiece.MustWait,
            WaitSince = day < Days ? start.AddDays(Math.Min((now - start).Days, day - 1)) : now,
        };
    }
}
