using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>A behaviour that does nothing, for an object that is only there to be looked at.</summary>
public sealed class demo : Behaviour;
