namespace Windlings.Game.Races;

/// <summary>Where the rooms are. A game that has none races only the computer.</summary>
public interface IRoomsServer
{
    /// <summary>Begins to open a line, which takes texts at once. Both callbacks come from any thread, in order.</summary>
    /// <param name="ended">Once: the line couldn't be opened, broke or was closed.</param>
    ILine Open(Action<string> heard, Action ended);
}

/// <summary>Carries texts to the server, in order.</summary>
public interface ILine
{
    void Send(string text);

    /// <summary>Sends, and ends when the server has it or the line has ended.</summary>
    Task Deliver(string text);

    /// <summary>What was sent still gets out, if it can soon.</summary>
    void Close();
}
