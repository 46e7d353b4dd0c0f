using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

// The game counts in pixels everywhere; some systems count windows in points, of which one may cover several pixels.
internal sealed unsafe partial class Window
{
    private Vector2Int m_FullScreenPicture;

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

    /// <summary>Where the picture lies in the window's pixels: as large as fits, in the middle, with its aspect kept.</summary>
    public RectInt PictureArea
    {
        get
        {
            var (inside, picture) = (PixelSize, Screen.Size);
            float scale = MathF.Min((float)inside.X / picture.X, (float)inside.Y / picture.Y);
            var size = Round((Vector2)picture * scale);
            return new((inside.X - size.X) / 2, (inside.Y - size.Y) / 2, size.X, size.Y);
        }
    }

    public Vector2Int Position
    {
        get
        {
            Vector2Int inside;
            SDL_GetWindowPosition(m_Handle, &inside.X, &inside.Y);
            return ToPixels(inside - FrameCorner);
        }
        set
        {
            var inside = ToPoints(value) + FrameCorner;
            SDL_SetWindowPosition(m_Handle, inside.X, inside.Y);
        }
    }

    public SDL_DisplayID DisplayId => SDL_GetDisplayForWindow(m_Handle);

    public float DisplayScale => SDL_GetWindowDisplayScale(m_Handle);

    public RectInt WorkArea
    {
        get
        {
            SDL_Rect area;
            if (!SDL_GetDisplayUsableBounds(DisplayId, &area))
                return default;

            var (corner, size) = (ToPixels(new(area.x, area.y)), ToPixels(new(area.w, area.h)));
            return new(corner.X, corner.Y, size.X, size.Y);
        }
    }

    private float PixelsPerPoint => SDL_GetWindowPixelDensity(m_Handle) is > 0f and var density ? density : 1f;

    private Vector2Int FrameCorner
    {
        get
        {
            var corner = Vector2Int.Zero;
            SDL_GetWindowBordersSize(m_Handle, &corner.Y, &corner.X, null, null);
            return corner;
        }
    }

    private WindowMode Mode
    {
        get
        {
            if (Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
                return SDL_GetWindowFullscreenMode(m_Handle) == null ? WindowMode.FullScreenWindow : WindowMode.ExclusiveFullScreen;
            return Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? WindowMode.Maximized : WindowMode.Windowed;
        }
    }

    public void Change(Vector2Int size, WindowMode mode)
    {
        m_FullScreenPicture = mode == WindowMode.FullScreenWindow ? size : default;
        bool accepted = mode switch
        {
            WindowMode.ExclusiveFullScreen => TakeDisplay(size),
            WindowMode.FullScreenWindow => SDL_SetWindowFullscreenMode(m_Handle, null) && SDL_SetWindowFullscreen(m_Handle, true),
            WindowMode.Maximized => LeaveFullScreen() && SDL_MaximizeWindow(m_Handle),
            _ => LeaveFullScreen() && Resize(size),
        };
        if (!accepted)
            Log.Warning($"[Display] The system refused {mode} at {size.X} x {size.Y}: {SDL_GetError()}");
    }

    private static Vector2Int Round(Vector2 value) => new(Maths.RoundToInt(value.X), Maths.RoundToInt(value.Y));

    private Vector2Int ToPixels(Vector2Int points) => Round((Vector2)points * PixelsPerPoint);

    private Vector2Int ToPoints(Vector2Int pixels) => Round((Vector2)pixels / PixelsPerPoint);

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(m_Handle) & flag) != 0;

    private void SetUpSize(Vector2Int size)
    {
        // Tools may open a window smaller than a player could drag it.
        var smallest = ToPoints(new(Math.Min(size.X, Screen.SmallestWindow.X), Math.Min(size.Y, Screen.SmallestWindow.Y)));
        SDL_SetWindowMinimumSize(m_Handle, smallest.X, smallest.Y);
        if (PixelSize != size)
            Resize(size);
        ReadSize();
    }

    private void ReadSize()
    {
        // A minimised window has left its display mode for the time being, and may have no inside.
        if (App.IsMinimized || PixelSize is not { X: > 0, Y: > 0 } inside)
            return;

        Screen.Mode = Mode;
        Screen.Size = Screen.Mode == WindowMode.FullScreenWindow && m_FullScreenPicture != default ? m_FullScreenPicture : inside;
    }

    private bool TakeDisplay(Vector2Int size)
    {
        SDL_DisplayMode nearest;
        bool found = SDL_GetClosestFullscreenDisplayMode(DisplayId, size.X, size.Y, 0f, false, &nearest);
        return SDL_SetWindowFullscreenMode(m_Handle, found ? &nearest : SDL_GetDesktopDisplayMode(DisplayId)) &&
               SDL_SetWindowFullscreen(m_Handle, true);
    }

    /// <summary>Waits for the system, which drops a new size as long as the window fills the display.</summary>
    private bool LeaveFullScreen()
    {
        if (!Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
            return true;

        bool accepted = SDL_SetWindowFullscreen(m_Handle, false);
        SDL_SyncWindow(m_Handle);
        return accepted;
    }

    private bool Resize(Vector2Int size)
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) && SDL_RestoreWindow(m_Handle))
            SDL_SyncWindow(m_Handle);

        var points = ToPoints(size);
        return SDL_SetWindowSize(m_Handle, points.X, points.Y);
    }

    private Vector2 ToPicture(Vector2 pointFromUpperLeft)
    {
        var area = PictureArea;

        // PixelsPerPoint is that of the width. At a scale such as 1.5 the height is rounded for itself, and its last row could lie outside.
        Vector2Int points;
        SDL_GetWindowSize(m_Handle, &points.X, &points.Y);
        var pixel = pointFromUpperLeft * ((Vector2)PixelSize / points);

        // The top row of the window is row height - 1 of the picture, not one above it. Some systems tell parts of a pixel.
        var fromLowerLeft = new Vector2(pixel.X - area.X, PixelSize.Y - 1f - MathF.Floor(pixel.Y) - area.Y);
        return fromLowerLeft * Screen.Size / new Vector2(area.Width, area.Height);
    }

    private SDL_Rect ToWindow(Rect inPicture)
    {
        var area = PictureArea;
        float scale = (float)area.Width / Screen.Width;
        var corner = ToPoints(Round(new(area.X + inPicture.X * scale, PixelSize.Y - area.Y - inPicture.YMax * scale)));
        var size = ToPoints(Round(inPicture.Size * scale));
        return new SDL_Rect { x = corner.X, y = corner.Y, w = size.X, h = size.Y };
    }
}
