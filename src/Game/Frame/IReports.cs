namespace Windlings.Game.Frame;

/// <summary>Who takes the game's reports.</summary>
public interface IReports
{
    void LogEvent(string name, params ReadOnlySpan<(string Name, string Value)> parameters);
    void SetUserProperty(string name, string value);

    /// <summary>The player's last steps and a few facts help to understand a crash.</summary>
    void LogStep(string step);
    void SetKey(string key, string value);
}
