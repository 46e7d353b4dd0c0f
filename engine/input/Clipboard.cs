using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>The system's clipboard; a host without a window keeps one of its own.</summary>
public static class Clipboard
{
    private static string s_OwnText = "";

    /// <summary>Empty when the clipboard holds no text.</summary>
    public static string Text
    {
        get => Window.Current is null ? s_OwnText : SDL_GetClipboardText() ?? "";
        set
        {
            if (Window.Current is null)
                s_OwnText = value;
            else if (!SDL_SetClipboardText(value))
                Log.Warning($"[Input] Could not write to the clipboard: {SDL_GetError()}");
        }
    }

    internal static void ResetStatics() => s_OwnText = "";
}
