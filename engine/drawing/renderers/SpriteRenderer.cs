/*
 * Draws a sprite as slices, as one quad, or as three shifted bands when the brush leans. Draw
 * stops early if there is no sprite or the brush refuses the renderer or the picture. The three
 * ways share Placement, which holds the flips, so they mirror alike. Setters of values that Bounds
 * depends on go through Reshape, which marks the box stored in the renderer list as stale.
 */
namespace Veyldrift.Engine;

/// <summary>Shows a sprite with its pivot at the object.</summary>
[TemplateSettings]
public sealed partial class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get => Read(field); set => Reshape(ref field, value); }

    /// <summary>Reaches the program exactly as given, also above 1.</summary>
    public Color Color { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    public bool FlipX { get => Read(field); set => Reshape(ref field, value); }

    public bool FlipY { get => Read(field); set => Reshape(ref field, value); }

    public SpriteDrawMode DrawMode { get => Read(field); set => Reshape(ref field, value); }

    /// <summary>In units; counts only when sliced or tiled.</summary>
    public Vector2 Size { get => Read(field); set => Reshape(ref field, value); } = Vector2.One;

    /// <summary>
    /// Changes only how the repeats fall within Size, so the bounds stay valid and Reshape is not
    /// needed.
    /// </summary>
    public SpriteTileMode TileMode { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Shows it only where a <see cref="SpriteMask"/> of the same sorting group covers it.</summary>
    public bool IsMasked { get => Read(field); set => field = CanWrite ? value : field; }

    public override Bounds Bounds
    {
        get
        {
            var area = Sprite is { } sprite ? AreaOf(sprite) : default;
            // A negative Size gives an area of negative extent; the absolute value makes a proper
            // box about the same centre.
            return Placement.Enclose(new Bounds(area.Center, Vector2.Abs(area.Size)));
        }
    }

    private Matrix2D Placement
    {
        get
        {
            ref readonly var world = ref Transform.WorldMatrix;
            // Negating an axis while keeping the origin mirrors the sprite about its pivot, not
            // about its middle.
            return new Matrix2D(FlipX ? -world.AxisX : world.AxisX, FlipY ? -world.AxisY : world.AxisY, world.Origin);
        }
    }

    internal override void Draw(DrawList list)
    {
        var (brush, sprite) = (list.Brush, Sprite);
        if (sprite is null || !brush.Begin(this, IsMasked) || !brush.SetPicture(sprite))
            return;

        if (DrawMode != SpriteDrawMode.Simple)
            DrawSlices(brush, sprite);
        else if (brush.Lean is { X: 0f, Y: 0f })
            brush.Add(Placement, sprite.Area.Grown(brush.OutlineTexels / sprite.PixelsPerUnit), sprite.Rect.Grown(brush.OutlineTexels), Color);
        else
            DrawLeaning(brush, sprite, brush.Lean);
    }

    /// <summary>
    /// Z and W of the lean are the rows where the middle and top bands begin, X and Y their shifts
    /// in pixels; the bottom band stays put. Clamping keeps the bands in order without overlap: for
    /// height 32, Z 8 and W 40 they are 0 to 8, 8 to 32 and an empty one.
    /// </summary>
    private void DrawLeaning(SpriteBrush brush, Sprite sprite, Vector4 lean)
    {
        float height = sprite.Rect.Height, first = Maths.Clamp(lean.Z, 0f, height), second = Maths.Clamp(lean.W, first, height);
        DrawBand(brush, sprite, shift: 0f, from: 0f, first);
        DrawBand(brush, sprite, lean.X, first, second);
        DrawBand(brush, sprite, lean.Y, second, height);
    }

    /// <summary>Some rows of the sprite, counted from the bottom, so many pixels to the right of their place.</summary>
    private void DrawBand(SpriteBrush brush, Sprite sprite, float shift, float from, float to)
    {
        float outline = brush.OutlineTexels, pixel = 1f / sprite.PixelsPerUnit;
        if (to <= from)
            return;

        // Only the sprite's outer edges grow by the outline, since growing inner edges would draw
        // rows twice. Testing the row and not the band matters when the bottom band is empty: the
        // next one then starts at 0 and carries the lower outline.
        float bottom = from <= 0f ? -outline : from, top = to >= sprite.Rect.Height ? to + outline : to;
        var band = Rect.FromCorners(new(-outline, bottom), new(sprite.Rect.Width + outline, top));
        var area = new Rect(sprite.Area.Min + pixel * (band.Min + new Vector2(shift, 0f)), pixel * band.Size);
        brush.Add(Placement, area, new Rect(band.Min + sprite.Rect.Min, band.Size), Color);
    }

    private Rect AreaOf(Sprite sprite) => DrawMode == SpriteDrawMode.Simple ? sprite.Area : new Rect(-sprite.Pivot * Size, Size);
}
