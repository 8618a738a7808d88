namespace Windlings.Server.Frame;

/// <summary>Makes a line of each warning and error, of the server and of its libraries.</summary>
sealed class FaultLog(Action<string> write, string source = "") : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => new FaultLog(write, categoryName);

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Warning;

    public void Log<T>(LogLevel logLevel, EventId eventId, T state, Exception? exception, Func<T, Exception?, string> formatter) =>
        write($"{DateTime.UtcNow:s}Z {source}: {formatter(state, exception)} {exception}".TrimEnd());

    public IDisposable? BeginScope<T>(T state) where T : notnull => null;

    public void Dispose() { }
}
