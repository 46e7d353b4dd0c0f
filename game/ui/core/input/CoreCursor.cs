namespace Veyldrift.UI;

/// <summary>The mouse cursor: a crosshair that stays in the window while the player aims, else the system's; none beside a gamepad.</summary>
public static class CoreCursor
{
    // The lengths of the crosshair are those of a picture with this side.
    private const float DesignSide = 32f;
    private const float DotRadius = 1.5f;
    private const float RingRadius = 8f;
    private const float ArmStart = 10f;
    private const float ArmEnd = 14.5f;
    private const float HalfLine = 1.1f;
    private const float Outline = 1.3f;

    private static readonly Color32 s_Dot     = new(255, 246, 220);
    private static readonly Color32 s_Gold    = new(255, 214, 140);
    private static readonly Color32 s_Outline = new(12, 6, 10, 240);

    private static CursorImage? s_Crosshair;

    /// <summary>The crosshair's side in pixels, so that it looks alike on all screens.</summary>
    public static int WantedSize => Screen.Height switch
    {
        < 1300 => 48,
        < 1900 => 56,
        _      => 64,
    };

    /// <summary>To be called every frame.</summary>
    public static void Tick(bool aiming)
    {
        if (!GamePlatform.IsDesktop)
            return;

        Cursor.Image = aiming ? Crosshair(WantedSize) : null;
        Cursor.IsConfined = aiming;
        Cursor.IsVisible = !CoreKeys.PadActive;
    }

    public static void Reset()
    {
        Cursor.Image = null;
        Cursor.IsConfined = false;
        Cursor.IsVisible = true;
    }

    internal static void ResetStatics() => s_Crosshair = null;

    private static CursorImage Crosshair(int side)
    {
        if (s_Crosshair?.Size.X == side)
            return s_Crosshair;

        var pixels = new Color32[side * side];
        for (int i = 0; i < pixels.Length; i++)
        {
            var fromMiddle = new Vector2(i % side + 0.5f, i / side + 0.5f) - Vector2.One * (side / 2f);
            pixels[i] = ColorAt(Vector2.Abs(fromMiddle) * (DesignSide / side));
        }

        return s_Crosshair = new CursorImage(new(side, side), pixels, new(side / 2, side / 2));
    }

    /// <param name="point">From the middle; all four quarters are alike.</param>
    private static Color32 ColorAt(Vector2 point)
    {
        if (point.Length < DotRadius)
            return s_Dot;
        if (IsOnLines(point, margin: 0f))
            return s_Gold;
        return point.Length < DotRadius + Outline || IsOnLines(point, Outline) ? s_Outline : default;
    }

    /// <summary>Whether the point lies on the ring or one of the arms.</summary>
    private static bool IsOnLines(Vector2 point, float margin)
    {
        return MathF.Abs(point.Length - RingRadius) < HalfLine + margin || IsOnArm(point.X, point.Y) || IsOnArm(point.Y, point.X);

        bool IsOnArm(float along, float across) =>
            along > ArmStart - margin && along < ArmEnd + margin && across < HalfLine + margin;
    }
}
