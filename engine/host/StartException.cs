using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>The program cannot start; the message is meant for the player.</summary>
public sealed class StartException(ExitCode code, string message, Exception? cause = null) : Exception(message, cause)
{
    public ExitCode Code { get; } = code;

    /// <summary>Tells a player who sees no console, and waits until the box is closed.</summary>
    public unsafe void ShowMessageBox(string title) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Message, null);
}
