using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>The system's window with its OpenGL context.</summary>
internal sealed unsafe partial class Window : IDisposable
{
    private const SDL_WindowFlags Kind =
        SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    private readonly SDL_Window* m_Handle;
    private readonly SDL_GLContextState* m_Context;

    public Window(HostOptions options)
    {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");

        // The pads' true state is followed also without focus, so that it is right when the focus returns.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
        Require(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        m_Handle = SDL_CreateWindow(options.Title, options.Size.X, options.Size.Y, Kind);
        Require(m_Handle != null);
        m_Context = SDL_GL_CreateContext(m_Handle);
        Require(m_Context != null);

        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD))
            Log.Warning($"[Input] No gamepads: {SDL_GetError()}");
        FindTouchScreen();
        ReadLayout();
        SetUpSize(options.Size);
        GrantWishes();
        SDL_AddEventWatch(&WatchForHold, 0);
        Current = this;
    }

    /// <summary>The window of the living host; none when that has no window.</summary>
    public static Window? Current { get; private set; }

    public static nint FindGraphicsFunction(string name) => SDL_GL_GetProcAddress(name);

    public void Show() => SDL_GL_SwapWindow(m_Handle);

    public void Dispose()
    {
        Current = null;
        ShiftShortcut.Suspend(false);
        SDL_GL_DestroyContext(m_Context);
        SDL_DestroyWindow(m_Handle);
        SDL_Quit();
    }

    private static void Require(bool succeeded)
    {
        if (succeeded)
            return;

        // Or an empty window would stand dead behind the message that tells why.
        string? reason = SDL_GetError();
        SDL_Quit();
        throw new InvalidOperationException(reason);
    }
}
