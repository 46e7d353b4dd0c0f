namespace Veyldrift.Engine;

/// <summary>The program cannot start; the message is meant for the player.</summary>
public sealed class StartException(ExitCode code, string message, Exception? cause = null) : Exception(message, cause)
{
    public ExitCode Code { get; } = code;
}
