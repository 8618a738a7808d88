using System.Diagnostics.CodeAnalysis;

namespace Windlings.Engine;

/// <summary>
/// How an errand ended: with its answer, or with the reason why there is none. A time-out is a <see cref="TimeoutException"/>.
/// </summary>
public readonly record struct Outcome<T>(T? Answer, Exception? Failure)
{
    [MemberNotNullWhen(true, nameof(Answer))]
    [MemberNotNullWhen(false, nameof(Failure))]
    public bool Succeeded => Failure == null;
}

/// <summary>
/// The other side said no, or nonsense. An errand that throws it has failed, and nobody here has made a mistake: nothing is logged.
/// </summary>
public sealed class RefusedException(string why, Exception? cause = null) : Exception(why, cause);
