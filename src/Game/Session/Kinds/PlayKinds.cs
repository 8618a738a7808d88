using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>The kinds of play that subsystems have made known. Where none of them is chosen, the levels of a map are played.</summary>
public sealed class PlayKinds : Singleton<PlayKinds>
{
    readonly List<PlayKind> kinds = [new Levels()];

    public PlayKind Current => kinds.FindLast(kind => kind.IsChosen)!;

    public void Know(PlayKind kind) => kinds.Add(kind);
}
