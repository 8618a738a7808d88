namespace Windlings.Server.Signing;

/// <summary>A request that isn't served, under the name that the real service gives to its fault.</summary>
public sealed class RefusalException(string code, string message, int status = 400) : Exception(message)
{
    public string Code => code;
    public int Status => status;

    public static RefusalException Invalid(string message) => new("ValidationException", message);
    public static RefusalException Denied(string message) => new("AccessDeniedException", message);
}
