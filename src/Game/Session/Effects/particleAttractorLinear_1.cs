using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>Draws the particles of an effect, which hang below its object, towards a target: the nearer, the slower.</summary>
public sealed class particleAttractorLinear_1(SceneObject target) : Behaviour
{
    /// <summary>How many times its distance a particle would fly in a second.</summary>
    public float speed { get; init; } = 5;

    /// <summary>Its object holds whole effects, and the particles of all of them are drawn.</summary>
    public bool AttractRecursive { get; init; }

    IEnumerable<SceneObject> Particles => (AttractRecursive ? Object.Below : Object.Children).Where(o => o.Get<Drawn>() != null);

    protected override void OnShown() => Run(Attract());

    IEnumerator<Wait> Attract()
    {
        while (target.Exists)
        {
            double before = Object.Clock.Now;
            yield return Wait.Frame;
            float pull = speed * (float)(Object.Clock.Now - before);
            foreach (var particle in Particles) particle.OnCanvas = Vector2.Lerp(particle.OnCanvas, target.OnCanvas, pull);
        }
    }
}
