namespace Windlings.Rules;

/// <summary>Hearts that grow back one after the other until there are as many as there can be.</summary>
/// <param name="Since">When the next one began to grow. While all are there it is always now.</param>
public readonly record struct Hearts(int Count, DateTime Since)
{
    /// <summary>
    /// The hearts at a later moment. Time that has made a heart makes no other one; a clock that was set back makes none, and the next
    /// heart begins anew.
    /// </summary>
    /// <param name="seconds">In which one grows.</param>
    public Hearts At(DateTime now, int most, int seconds)
    {
        var since = Since > now ? now : Since;
        long grown = (long)(now - since).TotalSeconds / seconds;
        return Count + grown >= most ? new(most, now) : new(Count + (int)grown, since.AddSeconds(grown * seconds));
    }

    /// <summary>Seconds until the next one is there.</summary>
    public int Rest(DateTime now, int seconds) => seconds - (int)(now - Since).TotalSeconds;
}
