namespace Veyldrift.Engine;

/// <summary>Shows a sprite on a canvas, or a plain quad when it has none.</summary>
[TemplateSettings]
public sealed class Image : Graphic, ILayoutSource
{
    private const float MinBorderMultiplier = 0.01f;

    public Sprite? Sprite
    {
        get => Read(field);
        set
        {
            var oldSize = PreferredSize;
            if (ChangeLook(ref field, value) && PreferredSize != oldSize)
                Rect.InvalidateLayout();
        }
    }

    public ImageType Type
    {
        get => Read(field);
        set
        {
            if (ChangeLook(ref field, value))
                Rect.InvalidateLayout();
        }
    }

    /// <summary>Shrinks the picture about the pivot until it has the sprite's shape. Sliced images ignore it.</summary>
    public bool PreservesAspect { get => Read(field); set => ChangeLook(ref field, value); }

    /// <summary>Divides the size of a sliced image's borders: 2 draws them half as thick.</summary>
    public float BorderMultiplier { get => Read(field); set => ChangeLook(ref field, MathF.Max(MinBorderMultiplier, value)); } = 1f;

    /// <summary>How much of a filled image shows, 0 to 1.</summary>
    public float FillAmount { get => Read(field); set => ChangeLook(ref field, Maths.Clamp01(value)); } = 1f;

    /// <summary>The sprite's size in canvas units; 0 when sliced or without a sprite.</summary>
    public Vector2 PreferredSize => Sprite.Exists() && Type != ImageType.Sliced ? Sprite.Rect.Size * UnitsPerPixel(Sprite) : Vector2.Zero;

    LayoutRequest ILayoutSource.Measure(Axis axis) => new(0f, PreferredSize.Along(axis));

    private protected override void Draw(CanvasBatch batch, Rect area)
    {
        if (Sprite is not { } sprite)
            DrawPart(batch, area, Texture.White, new Rect(Vector2.Zero, Vector2.One), Vector2.One);
        else if (!sprite.IsDestroyed && sprite.Texture.Exists())
            DrawSprite(batch, area, sprite, sprite.Texture);
    }

    private static float UnitsPerPixel(Sprite sprite) => Sprite.ArtPixelsPerUnit / sprite.PixelsPerUnit;

    /// <summary>The factor by which both borders of an axis shrink when they do not fit.</summary>
    private static float Squeeze(float borders, float room) => borders > room ? room / borders : 1f;

    private void DrawSprite(CanvasBatch batch, Rect area, Sprite sprite, Texture texture)
    {
        if (PreservesAspect && Type != ImageType.Sliced)
        {
            var size = sprite.Rect.Size * MathF.Min(area.Width / sprite.Rect.Width, area.Height / sprite.Rect.Height);
            area = new Rect(-size * Rect.Pivot, size);
        }

        switch (Type)
        {
            case ImageType.Simple: DrawPart(batch, area, texture, sprite.Rect, Vector2.One); break;
            case ImageType.Sliced: DrawSliced(batch, area, texture, sprite); break;
            case ImageType.FilledHorizontal: DrawPart(batch, area, texture, sprite.Rect, new Vector2(FillAmount, 1f)); break;
            case ImageType.FilledVertical: DrawPart(batch, area, texture, sprite.Rect, new Vector2(1f, FillAmount)); break;
            default: DrawSector(batch, area, texture, sprite.Rect); break;
        }
    }

    private void DrawPart(CanvasBatch batch, Rect area, Texture texture, Rect pixels, Vector2 share)
    {
        var quads = new QuadList(stackalloc CanvasVertex[4]);
        quads.Add(area.Min, area.Min + area.Size * share, pixels.Min, pixels.Min + pixels.Size * share);
        Submit(batch, quads, texture, pixels);
    }

    private void DrawSliced(CanvasBatch batch, Rect area, Texture texture, Sprite sprite)
    {
        var pixels = sprite.Rect;
        var (low, high) = (new Vector2(sprite.Border.Left, sprite.Border.Bottom), new Vector2(sprite.Border.Right, sprite.Border.Top));
        float units = UnitsPerPixel(sprite) / BorderMultiplier;
        var borders = (low + high) * units;
        var scale = new Vector2(Squeeze(borders.X, area.Width), Squeeze(borders.Y, area.Height)) * units;

        // Neighbours take their shared edge from the same number, so that no gap can open between them.
        ReadOnlySpan<Vector2> cuts = [area.Min, area.Min + low * scale, area.Max - high * scale, area.Max];
        ReadOnlySpan<Vector2> pixelCuts = [pixels.Min, pixels.Min + low, pixels.Max - high, pixels.Max];
        var quads = new QuadList(stackalloc CanvasVertex[9 * 4]);
        for (int y = 0; y < 3; y++)
        {
            for (int x = 0; x < 3; x++)
                quads.Add(Cut(cuts, x, y), Cut(cuts, x + 1, y + 1), Cut(pixelCuts, x, y), Cut(pixelCuts, x + 1, y + 1));
        }

        Submit(batch, quads, texture, pixels);

        static Vector2 Cut(ReadOnlySpan<Vector2> cuts, int column, int row) => new(cuts[column].X, cuts[row].Y);
    }

    /// <summary>One quad for each quarter that the sector reaches; in the last one a corner slides along the rim.</summary>
    private void DrawSector(CanvasBatch batch, Rect area, Texture texture, Rect pixels)
    {
        var quads = new QuadList(stackalloc CanvasVertex[4 * 4]);
        var center = Vector2.Half;
        var from = Vector2.Up / 2f;
        for (float quarters = FillAmount * 4f; quarters > 0f; quarters--)
        {
            var to = Type == ImageType.FilledClockwise ? -from.Perpendicular : from.Perpendicular;
            var (sin, cos) = float.SinCosPi(MathF.Min(quarters, 1f) / 2f);
            var end = (from * cos + to * sin) / MathF.Max(sin, cos);
            quads.AddPiece(area, pixels, center, center + from, center + (sin > cos ? from + to : end), center + end);
            from = to;
        }

        Submit(batch, quads, texture, pixels);
    }
}
