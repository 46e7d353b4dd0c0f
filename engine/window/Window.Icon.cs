using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

internal sealed unsafe partial class Window
{
    private const int BytesPerPixel = 4;

    /// <summary>Also shown by the task bar, where the program file does not bring an icon of its own.</summary>
    public void ShowIcon(Sprite picture)
    {
        int width = (int)picture.Rect.Width, height = (int)picture.Rect.Height;
        var pixels = picture.GetPixels();

        // The system counts rows from the top.
        var rows = new Color32[pixels.Length];
        for (int y = 0; y < height; y++)
            pixels.AsSpan(y * width, width).CopyTo(rows.AsSpan((height - 1 - y) * width));

        fixed (Color32* first = rows)
        {
            var surface = SDL_CreateSurfaceFrom(width, height, SDL_PIXELFORMAT_RGBA32, (nint)first, width * BytesPerPixel);
            if (surface == null || !SDL_SetWindowIcon(m_Handle, surface))
                Log.Warning($"[Window] The icon cannot be shown: {SDL_GetError()}");
            SDL_DestroySurface(surface);
        }
    }
}
