using Windlings.Game.Frame;

namespace Windlings.Game.Services;

public enum DependencyStatus { Available, UnavailableOther }

/// <summary>The service that takes the reports, as those see it who start it and set it up.</summary>
public interface IStatistics : IReports
{
    /// <summary>Whether it can work on this machine. It is the work of an errand.</summary>
    Task<DependencyStatus> CheckDependencies(CancellationToken cancel);

    /// <summary>The player has agreed: reports may leave the machine from now on.</summary>
    void Begin();

    /// <summary>Counts this device among the players, whose session ends when they stay away for so long.</summary>
    void Collect(TimeSpan sessionTimeout);

    void SetUserId(string userId);
}
