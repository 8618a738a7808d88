using System.Diagnostics;

namespace Windlings.Trial;

static class Facts
{
    /// <summary>Only a trial that fails waits so long.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    public static void Expect(bool fact, string otherwise)
    {
        if (!fact) throw new InvalidOperationException(otherwise);
    }

    public static bool Comes(Func<bool> fact)
    {
        for (var waited = Stopwatch.StartNew(); !fact(); Thread.Sleep(100))
            if (waited.Elapsed > Patience) return false;
        return true;
    }

    public static void Await(Func<bool> fact, string otherwise) => Expect(Comes(fact), otherwise);
}
