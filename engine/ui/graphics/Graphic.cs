namespace Veyldrift.Engine;

/// <summary>What all pictures on a canvas share: two colours, a material, and whether the pointer hits them.</summary>
[TemplateSettings]
public abstract class Graphic : UIComponent, IGraphic
{
    private protected Graphic() { }

    /// <summary>Its colour, picture or fill changed; raised inside the setter.</summary>
    public event Action? LookChanged;

    public Color Color { get => Read(field); set => ChangeLook(ref field, value); } = Color.White;

    public Color Tint { get => Read(field); set => Change(ref field, value); } = Color.White;

    public bool IsPointerTarget { get => Read(field); set => Change(ref field, value); } = true;

    /// <summary>None draws with all other images and texts; an own one costs a draw.</summary>
    public Material? Material { get => Read(field); set => Change(ref field, value); }

    void IGraphic.Draw(CanvasBatch batch)
    {
        var area = Rect.Area;
        if (area.Width > 0f && area.Height > 0f && batch.Shows(new Bounds(area.Center, area.Size), Transform.WorldMatrix))
            Draw(batch, area);
    }

    private protected abstract void Draw(CanvasBatch batch, Rect area);

    private protected void Submit(CanvasBatch batch, in QuadList quads, Texture texture, Rect? part) =>
        batch.AddPicture(quads.Vertices, Transform.WorldMatrix, Color * Tint, texture, part, Material);

    private protected bool ChangeLook<T>(ref T field, T value)
    {
        if (!Change(ref field, value))
            return false;

        Notice.Raise(LookChanged);
        return true;
    }
}
