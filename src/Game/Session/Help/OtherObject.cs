using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>Something that was lifted above a veil, and the layer to which it goes back.</summary>
readonly record struct OtherObject(SceneObject Lifted, int preLayer)
{
    /// <summary>The layers of a lesson: its veil, what it speaks of, and its words.</summary>
    public const int Veil = 10, Bright = 11, Front = 12;

    public static OtherObject Lift(SceneObject o)
    {
        var before = new OtherObject(o, o.Layer);
        o.Layer = Bright;
        return before;
    }

    public void PutBack()
    {
        if (Lifted.Exists) Lifted.Layer = preLayer;
    }
}
