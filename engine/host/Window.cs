/*
 * Opens an SDL window with an OpenGL 3.3 core context. The constructor starts SDL, then makes the
 * window, then the context, and throws with SDL's error text when one of these fails. PumpEvents
 * and Show then serve the frames, and Dispose undoes it all.
 */
using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>The system's window with its OpenGL context.</summary>
internal sealed unsafe class Window : IDisposable
{
    private readonly SDL_Window* m_Handle;
    private readonly SDL_GLContextState* m_Context;

    public Window(HostOptions options)
    {
        Require(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        // SDL reads these attributes when it creates the window and context, so they must be set
        // before both.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        m_Handle = SDL_CreateWindow(options.Title, options.Size.X, options.Size.Y, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        Require(m_Handle != null);
        m_Context = SDL_GL_CreateContext(m_Handle);
        Require(m_Context != null);
        // Swaps do not wait for the screen's refresh; Host.Run paces its frames through Pacing.
        SDL_GL_SetSwapInterval(0);
    }

    /// <summary>The inside of the window in pixels, which the picture may fill only after scaling.</summary>
    public Vector2Int PixelSize
    {
        get
        {
            Vector2Int size;
            SDL_GetWindowSizeInPixels(m_Handle, &size.X, &size.Y);
            return size;
        }
    }

    public static nint FindGraphicsFunction(string name) => SDL_GL_GetProcAddress(name);

    public void PumpEvents()
    {
        for (SDL_Event message; SDL_PollEvent(&message);)
        {
            if (message.Type == SDL_EventType.SDL_EVENT_QUIT)
                App.Quit();
        }

        // Read once the queue is empty, so a resize among these events already counts.
        Screen.Size = PixelSize;
    }

    public void Show() => SDL_GL_SwapWindow(m_Handle);

    public void Dispose()
    {
        // The context goes before its window, and SDL itself last, since both rest on it.
        SDL_GL_DestroyContext(m_Context);
        SDL_DestroyWindow(m_Handle);
        SDL_Quit();
    }

    private static void Require(bool succeeded)
    {
        if (!succeeded)
            throw new InvalidOperationException(SDL_GetError());
    }
}
