namespace Veyldrift.Engine;

/// <summary>How the mouse cursor looks and where it may go.</summary>
public static class Cursor
{
    /// <summary>None means the system's arrow.</summary>
    public static CursorImage? Image { get; set; }

    public static bool IsVisible { get; set; } = true;

    /// <summary>Keeps it inside the window, as long as that has the focus.</summary>
    public static bool IsConfined { get; set; }

    internal static void ResetStatics() => (Image, IsVisible, IsConfined) = (null, true, false);
}
