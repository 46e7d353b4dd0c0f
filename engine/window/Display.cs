using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>Facts of the display that holds the window. Without a window it is an ordinary one of 1920 x 1080 at 60 Hz.</summary>
public static unsafe class Display
{
    private const float DpiAtScaleOne = 96f;

    private static readonly DisplayMode s_Ordinary = new(new(1920, 1080), 60);

    /// <summary>The desktop's size in pixels on the main display.</summary>
    public static Vector2Int NativeSize =>
        (Window.Current is null ? s_Ordinary : Describe(SDL_GetDesktopDisplayMode(SDL_GetPrimaryDisplay()))).Size;

    /// <summary>The refresh rate in hertz; 0 when unknown.</summary>
    public static double RefreshRate =>
        (Window.Current is { } window ? Describe(SDL_GetCurrentDisplayMode(window.DisplayId)) : s_Ordinary).RefreshRate;

    /// <summary>0 when unknown.</summary>
    public static float Dpi => Window.Current is { } window ? DpiAtScaleOne * window.DisplayScale : 0f;

    /// <summary>What task bars leave free, in pixels of the desktop with y down; empty when unknown.</summary>
    public static RectInt WorkArea => Window.Current?.WorkArea ?? new RectInt(0, 0, s_Ordinary.Size.X, s_Ordinary.Size.Y);

    /// <summary>Keeps the screen from going to sleep; otherwise the system's own setting holds.</summary>
    public static bool KeepAwake { get; set; }

    /// <summary>Like <see cref="NativeSize"/>, but of the display that holds the window, which need not be the main one.</summary>
    internal static Vector2Int DesktopSize =>
        Window.Current is { } window ? Describe(SDL_GetDesktopDisplayMode(window.DisplayId)).Size : s_Ordinary.Size;

    /// <summary>From small to large; a size comes once for each of its refresh rates.</summary>
    public static DisplayMode[] ListModes()
    {
        if (Window.Current is not { } window)
            return [s_Ordinary];

        using var listed = SDL_GetFullscreenDisplayModes(window.DisplayId);
        var modes = new HashSet<DisplayMode> { Describe(SDL_GetDesktopDisplayMode(window.DisplayId)) };
        for (int i = 0; i < listed?.Count; i++)
        {
            var mode = listed[i];
            modes.Add(Describe(&mode));
        }

        return [.. modes.Where(mode => mode != default).OrderBy(mode => (mode.Size.X, mode.Size.Y, mode.RefreshRate))];
    }

    internal static void ResetStatics() => KeepAwake = false;

    private static DisplayMode Describe(SDL_DisplayMode* mode)
    {
        if (mode == null)
            return default;

        var size = new Vector2Int(Maths.RoundToInt(mode->w * mode->pixel_density), Maths.RoundToInt(mode->h * mode->pixel_density));
        return new(size, mode->refresh_rate_denominator > 0 ? (double)mode->refresh_rate_numerator / mode->refresh_rate_denominator : 0);
    }
}
