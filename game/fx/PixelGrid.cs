namespace Veyldrift.FX;

/// <summary>The pixels of the world's art, to which small effects keep so that they look drawn.</summary>
public static class PixelGrid
{
    public static Vector2 Nearest(Vector2 point) =>
        new Vector2(MathF.Round(point.X * Sprite.ArtPixelsPerUnit), MathF.Round(point.Y * Sprite.ArtPixelsPerUnit)) / Sprite.ArtPixelsPerUnit;
}
