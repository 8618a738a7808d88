namespace Windlings.Game.Races;

/// <summary>Where the rooms are. A game that has none races only the computer.</summary>
public interface IRoomsServer
{
    /// <summary>
    /// Begins to connect. The line takes texts at once and sends them when it can. Both callbacks may come on any thread, one after the
    /// other.
    /// </summary>
    /// <param name="ended">Called once: it couldn't connect, or the connection broke or was closed.</param>
    ILine Open(Action<string> heard, Action ended);
}

/// <summary>A connection to the race server. Texts arrive in the order in which they were sent.</summary>
public interface ILine
{
    void Send(string text);

    /// <summary>Sends a text. The task ends when the server has received it, or with the connection.</summary>
    Task Deliver(string text);

    /// <summary>Closes the connection after a short wait for texts that are still going out.</summary>
    void Close();
}
