namespace Veyldrift.Engine;

/// <summary>What circles and boxes share: each is one plain shape, at an offset from its object.</summary>
public abstract class ShapeCollider : Collider
{
    private Shape m_Shape;

    private protected ShapeCollider() { }

    /// <summary>The way from the object to the centre, before the object's scale.</summary>
    [TemplateValue]
    public Vector2 Offset { get => Read(field); set => Reshape(ref field, value); }

    internal ref readonly Shape Shape => ref m_Shape;

    private protected sealed override Bounds WorldBounds => m_Shape.Bounds;

    internal sealed override void AddShapes(in Area area, List<Shape> shapes)
    {
        if (area.Touches(m_Shape.Area))
            shapes.Add(m_Shape with { LayerBit = LayerBit });
    }

    internal sealed override Gap GapTo(Vector2 point, float reach) => m_Shape.GapTo(point);

    internal sealed override bool Sweep(in Sweep sweep, out Impact impact) => m_Shape.Stops(sweep, out impact);

    private protected abstract Shape MakeShape(Vector2 center, Vector2 scale);

    private protected sealed override void Place(Vector2 origin, Vector2 scale) => m_Shape = MakeShape(origin + Offset * scale, scale);
}
