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

    public SpriteTileMode TileMode { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Shows it only where a <see cref="SpriteMask"/> of the same sorting group covers it.</summary>
    public bool IsMasked { get => Read(field); set => field = CanWrite ? value : field; }

    public override Bounds Bounds
    {
        get
        {
            var area = Sprite is { } sprite ? AreaOf(sprite) : default;
            return Placement.Enclose(new Bounds(area.Center, Vector2.Abs(area.Size)));
        }
    }

    private Matrix2D Placement
    {
        get
        {
            ref readonly var world = ref Transform.WorldMatrix;
            return new Matrix2D(FlipX ? -world.AxisX : world.AxisX, FlipY ? -world.AxisY : world.AxisY, world.Origin);
        }
    }

    internal override void Draw(DrawList list)
    {
        var (brush, sprite) = (list.Brush, Sprite);
        if (sprite is null || !brush.Begin(this, IsMasked) || !brush.SetPicture(sprite))
            return;

        float outline = brush.OutlineTexels;
        if (DrawMode == SpriteDrawMode.Simple)
            brush.Add(Placement, sprite.Area.Grown(outline / sprite.PixelsPerUnit), sprite.Rect.Grown(outline), Color);
        else
            DrawSlices(brush, sprite);
    }

    private Rect AreaOf(Sprite sprite) => DrawMode == SpriteDrawMode.Simple ? sprite.Area : new Rect(-sprite.Pivot * Size, Size);
}
