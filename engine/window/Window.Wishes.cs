/*
 * Passes the game's wishes for sync, screen saver, mouse, cursor picture and text input on to SDL.
 * GrantWishes compares each wish with the value last passed on, which the fields keep, and calls
 * SDL only where the two differ. The cursor picture and the typing area need several steps, so
 * they have methods of their own. The window handle must exist before the first call.
 */
using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

// The game writes its wishes into plain properties, as often as it likes; the system hears only of changes, once a frame.
internal sealed unsafe partial class Window
{
    /// <summary>
    /// Null until the first call, so that even a wish of false counts as a change then and reaches
    /// the system.
    /// </summary>
    private bool? m_VerticalSync;
    private bool? m_KeepsAwake;
    private bool? m_ShowsCursor;
    private bool? m_ConfinesCursor;
    private CursorImage? m_CursorImage;
    private SDL_Cursor* m_Cursor;
    private Rect? m_TypingArea;

    public void GrantWishes()
    {
        if (Changed(ref m_VerticalSync, Pacing.VerticalSync))
            SDL_GL_SetSwapInterval(Pacing.VerticalSync ? 1 : 0);
        if (Changed(ref m_KeepsAwake, Display.KeepAwake))
            _ = Display.KeepAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        if (Changed(ref m_ShowsCursor, Cursor.IsVisible))
            _ = Cursor.IsVisible ? SDL_ShowCursor() : SDL_HideCursor();

        // The system itself lets go of the mouse while the window has no focus.
        if (Changed(ref m_ConfinesCursor, Cursor.IsConfined))
            SDL_SetWindowMouseGrab(m_Handle, Cursor.IsConfined);
        if (Changed(ref m_CursorImage, Cursor.Image))
            ChangeCursor(Cursor.Image);
        if (Changed(ref m_TypingArea, TextInput.IsActive ? TextInput.Area : null))
            ChangeTyping();
    }

    /// <summary>
    /// Stores the wish as it compares, so each wish may be asked about once per call of
    /// GrantWishes. With null stored and false wished it returns true; the next time false meets
    /// false and it returns false.
    /// </summary>
    private static bool Changed<T>(ref T granted, T wish)
    {
        bool changed = !EqualityComparer<T>.Default.Equals(granted, wish);
        granted = wish;
        return changed;
    }

    private static SDL_Cursor* MakeCursor(CursorImage image)
    {
        var (width, height) = image.Size;

        // A copy, because the rows are turned over in place.
        fixed (Color32* pixels = image.Pixels.ToArray())
        {
            var format = SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
            var surface = SDL_CreateSurfaceFrom(width, height, format, (nint)pixels, width * sizeof(Color32));
            SDL_FlipSurface(surface, SDL_FlipMode.SDL_FLIP_VERTICAL);
            var cursor = SDL_CreateColorCursor(surface, image.HotSpot.X, image.HotSpot.Y);
            if (cursor == null)
                Log.Warning($"[Input] The system refused the cursor's picture: {SDL_GetError()}");
            SDL_DestroySurface(surface);
            return cursor;
        }
    }

    private void ChangeCursor(CursorImage? image)
    {
        var old = m_Cursor;
        m_Cursor = image is null ? null : MakeCursor(image);
        // The new cursor is set before the old one is destroyed, so the one in use is never freed.
        // SDL takes null as a mere redraw, hence the explicit default.
        SDL_SetCursor(m_Cursor == null ? SDL_GetDefaultCursor() : m_Cursor);
        SDL_DestroyCursor(old);
    }

    private void ChangeTyping()
    {
        if (m_TypingArea is not { } field)
        {
            SDL_StopTextInput(m_Handle);
            return;
        }

        var area = ToWindow(field);
        SDL_SetTextInputArea(m_Handle, &area, 0);
        // While typing is already on, a moved field only updates the area, and the input session
        // goes on undisturbed.
        if (!SDL_TextInputActive(m_Handle))
            SDL_StartTextInput(m_Handle);
    }
}
