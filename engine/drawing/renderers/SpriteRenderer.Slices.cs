/*
 * Builds the quads of a sprite that is sliced or tiled. DrawSlices cuts width and height
 * independently with Cut, then pairs each row with each column to make one quad. Cut yields the
 * near border, the middle and the far border, and RepeatsOf says how many times the middle is laid
 * down.
 */
namespace Veyldrift.Engine;

public sealed partial class SpriteRenderer
{
    // A size from a peer, or a tiny pattern, must not ask for millions of quads; beyond this the repeats are stretched.
    private const int MaxRepeats = 128;

    private void DrawSlices(SpriteBrush brush, Sprite sprite)
    {
        // Cut needs lengths that are not negative, so the area takes the absolute size and the
        // signs go into the placement, where they mirror about the pivot.
        var area = new Rect(-sprite.Pivot * Vector2.Abs(Size), Vector2.Abs(Size));
        var placement = Placement * Matrix2D.From(Vector2.Zero, 0f, new Vector2(Maths.Sign(Size.X), Maths.Sign(Size.Y)));
        var (pixels, border) = (sprite.Rect, sprite.Border);

        // Room for the two borders and at most MaxRepeats pieces between them; a fraction of a
        // repeat takes a whole slot.
        Span<Slice> columns = stackalloc Slice[MaxRepeats + 2];
        Span<Slice> rows = stackalloc Slice[MaxRepeats + 2];
        columns = Cut(columns, new Slice(area.X, area.Width, pixels.X, pixels.Width), border.Left, border.Right, sprite.PixelsPerUnit);
        rows = Cut(rows, new Slice(area.Y, area.Height, pixels.Y, pixels.Height), border.Bottom, border.Top, sprite.PixelsPerUnit);
        foreach (var row in rows)
        {
            foreach (var column in columns)
            {
                var part = new Rect(column.Start, row.Start, column.Length, row.Length);
                brush.Add(placement, part, new Rect(column.FirstPixel, row.FirstPixel, column.Pixels, row.Pixels), Color);
            }
        }
    }

    /// <summary>Cuts one axis into its two borders and what lies between. Borders that do not fit shrink alike.</summary>
    private Span<Slice> Cut(Span<Slice> slices, Slice whole, float nearPixels, float farPixels, float pixelsPerUnit)
    {
        float borderPixels = nearPixels + farPixels;
        // Borders of 10 and 30 pixels at 10 pixels per unit want 4 units. On a length of 2 the
        // scale becomes 2 / 40 = 0.05, giving 0.5 and 1.5 units and no middle.
        float unitsPerPixel = borderPixels > whole.Length * pixelsPerUnit ? whole.Length / borderPixels : 1f / pixelsPerUnit;
        float near = nearPixels * unitsPerPixel, far = farPixels * unitsPerPixel;
        var middle = new Slice(whole.Start + near, whole.Length - near - far, whole.FirstPixel + nearPixels, whole.Pixels - borderPixels);

        int count = 0;
        if (near > 0f)
            slices[count++] = whole with { Length = near, Pixels = nearPixels };
        if (middle is { Length: > 0f, Pixels: > 0f })
        {
            float repeats = RepeatsOf(middle.Length * pixelsPerUnit / middle.Pixels);
            for (int i = 0; i < repeats; i++)
            {
                // With 2.5 repeats over 5 units each full one is 2 long; the shares are 1, 1 and
                // 0.5, so the last is 1 long and shows half the pixels.
                float share = MathF.Min(1f, repeats - i), length = middle.Length / repeats;
                slices[count++] = new Slice(middle.Start + i * length, share * length, middle.FirstPixel, share * middle.Pixels);
            }
        }

        if (far > 0f)
            slices[count++] = new Slice(whole.Start + whole.Length - far, far, whole.FirstPixel + whole.Pixels - farPixels, farPixels);
        return slices[..count];
    }

    /// <summary>
    /// Adaptive rounds 2.6 to 3 and never goes below one; Continuous keeps the fraction, which Cut
    /// turns into a partial last piece.
    /// </summary>
    private float RepeatsOf(float fitting) =>
        DrawMode == SpriteDrawMode.Sliced ? 1f
        : MathF.Min(MaxRepeats, TileMode == SpriteTileMode.Adaptive ? MathF.Max(1f, MathF.Round(fitting)) : fitting);

    /// <summary>A stretch of one axis in units, and the pixels that it shows.</summary>
    private readonly record struct Slice(float Start, float Length, float FirstPixel, float Pixels);
}
