namespace Veyldrift.Engine;

/// <summary>The drawn picture, in pixels from its lower left corner, and the window that shows it.</summary>
public static class Screen
{
    internal static readonly Vector2Int SmallestWindow = new(640, 360);

    // No display is larger, and drivers fail on pictures far beyond it.
    private const int MaxSide = 8192;

    private static Vector2Int s_AnnouncedSize;
    private static Vector2Int s_WindowedSize;

    /// <summary>Raised before the ticks of a frame whose picture has another size than the last.</summary>
    public static event Action? Resized;

    /// <summary>May change in any frame.</summary>
    public static Vector2Int Size { get; internal set; }

    public static int Width => Size.X;

    public static int Height => Size.Y;

    public static Rect SafeArea => OwnSafeArea ?? new Rect(0f, 0f, Width, Height);

    /// <summary>The mode now in force, which the player can change behind the game's back.</summary>
    public static WindowMode Mode { get; internal set; }

    /// <summary>The upper left corner of the window with its frame, in the coordinates of <see cref="Display.WorkArea"/>.</summary>
    public static Vector2Int WindowPosition
    {
        get => Window.Current?.Position ?? Vector2Int.Zero;
        set => Window.Current?.Position = value;
    }

    internal static Rect? OwnSafeArea { get; set; }

    private static (Vector2Int Size, WindowMode Mode)? Wish { get; set; }

    /// <summary>Whether the driver can draw a picture of this size.</summary>
    public static bool IsPossible(Vector2Int size) =>
        Math.Min(size.X, size.Y) > 0 && Math.Max(size.X, size.Y) <= Math.Min(MaxSide, Graphics.Device?.MaxTextureSide ?? MaxSide);

    /// <summary>Asks for a size of the picture and a mode. It may take some frames, and the system may grant something else.</summary>
    public static void Request(int width, int height, WindowMode mode)
    {
        if (!IsPossible(new(width, height)))
            throw new ArgumentOutOfRangeException(nameof(width), $"There can be no picture of {width} x {height}.");

        Wish = (new(width, height), mode);
    }

    internal static void SwitchFullScreen()
    {
        bool isWindow = Mode is WindowMode.Windowed or WindowMode.Maximized;
        Wish = isWindow ? (Display.DesktopSize, WindowMode.FullScreenWindow) : (s_WindowedSize, WindowMode.Windowed);
    }

    internal static void ResetStatics()
    {
        Size = s_AnnouncedSize = s_WindowedSize = App.Options.Size;
        Mode = WindowMode.Windowed;
        OwnSafeArea = App.Options.SafeArea;
        Wish = null;
        Resized = null;
    }

    internal static void GrantWish()
    {
        if (Wish is not var (size, mode))
            return;

        Wish = null;
        if (Mode == WindowMode.Windowed)
            s_WindowedSize = Size;
        if (Window.Current is { } window)
            window.Change(size, mode);
        else
            (Size, Mode) = (size, mode);
    }

    internal static void AnnounceSize()
    {
        if (Size == s_AnnouncedSize)
            return;

        s_AnnouncedSize = Size;
        Notice.Raise(Resized);
    }
}
