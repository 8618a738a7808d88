namespace Windlings.Game.Reminders;

/// <param name="FireTime">In UTC.</param>
public sealed record Reminder(string Title, string Text, DateTime FireTime, string IntentData, string ChannelId);

/// <summary>How the system tells its user something. All of it may take a moment, and a system that can't says nothing.</summary>
public interface INotices
{
    Task Show(Reminder reminder, CancellationToken cancel);

    /// <summary>Takes those that were shown off the screen.</summary>
    Task Withdraw(CancellationToken cancel);

    /// <summary>The system shows these at their times, though the game has ended, in the place of all that it was handed before.</summary>
    Task HandOver(IReadOnlyList<Reminder> reminders, CancellationToken cancel);
}
