namespace Veyldrift.Engine;

/// <summary>The drawn picture, in pixels from its lower left corner.</summary>
public static class Screen
{
    /// <summary>May change in any frame.</summary>
    public static Vector2Int Size { get; internal set; }

    public static int Width => Size.X;

    public static int Height => Size.Y;

    public static Rect SafeArea => App.Options.SafeArea ?? new Rect(0f, 0f, Width, Height);
}
