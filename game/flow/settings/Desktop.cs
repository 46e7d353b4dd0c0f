namespace Veyldrift.Flow;

/// <summary>The room that a window has: the display, what task bars leave of it (empty when unknown), and its pixel density.</summary>
internal readonly record struct Desktop(Vector2Int NativeSize, RectInt WorkArea, float Dpi)
{
    private const float WindowShareOfDisplay = 0.8f;
    private const float PlainDpi = 96f;
    private const float MaxFrameScale = 3f;

    private static readonly Vector2 s_PlainFrame = new(16f, 40f);
    private static readonly Vector2Int s_SmallestWindow = new(640, 360);

    private bool KnowsWorkArea => WorkArea is { Width: > 0, Height: > 0 };

    /// <summary>The largest inside that leaves room for the window's border and title bar.</summary>
    private Vector2Int Available
    {
        get
        {
            var area = KnowsWorkArea ? new Vector2Int(WorkArea.Width, WorkArea.Height) : NativeSize;
            var frame = s_PlainFrame * Maths.Clamp(Dpi / PlainDpi, 1f, MaxFrameScale);
            return area - new Vector2Int(Maths.CeilToInt(frame.X), Maths.CeilToInt(frame.Y));
        }
    }

    public static Desktop Current(Vector2Int nativeSize) => new(nativeSize, Display.WorkArea, Display.Dpi);

    /// <summary>The size nearest to the wanted one, in its aspect, at which the whole window is on the desktop.</summary>
    public Vector2Int FitWindow(Vector2Int size)
    {
        if (size.X >= NativeSize.X || size.Y >= NativeSize.Y)
            size = new(Maths.RoundToInt(NativeSize.X * WindowShareOfDisplay), Maths.RoundToInt(NativeSize.Y * WindowShareOfDisplay));

        var room = Available;
        if (room is { X: > 0, Y: > 0 } && (size.X > room.X || size.Y > room.Y))
            size = new(Math.Min(room.X, size.X * room.Y / size.Y), Math.Min(room.Y, size.Y * room.X / size.X));
        return new(Math.Max(size.X, s_SmallestWindow.X), Math.Max(size.Y, s_SmallestWindow.Y));
    }

    /// <summary>The middle of the work area for a window that reaches out of it; none for one that may stay.</summary>
    public Vector2Int? BetterPlace(Vector2Int position, Vector2Int size)
    {
        var corner = new Vector2Int(WorkArea.X, WorkArea.Y);
        var (offset, slack) = (position - corner, Available - size);
        bool fits = offset.X >= 0 && offset.Y >= 0 && offset.X <= slack.X && offset.Y <= slack.Y;
        return fits || !KnowsWorkArea ? null : corner + new Vector2Int(Math.Max(0, slack.X / 2), Math.Max(0, slack.Y / 2));
    }
}
