namespace Veyldrift.Engine;

/// <summary>
/// A picture for the mouse cursor: rows from the bottom up, as in a texture, and the pixel that points, from the upper left.
/// </summary>
public sealed class CursorImage
{
    public CursorImage(Vector2Int size, ReadOnlySpan<Color32> pixels, Vector2Int hotSpot)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, size.X * size.Y, nameof(pixels));
        (Size, Pixels, HotSpot) = (size, pixels.ToArray(), hotSpot);
    }

    public Vector2Int Size { get; }

    public Vector2Int HotSpot { get; }

    internal Color32[] Pixels { get; }
}
