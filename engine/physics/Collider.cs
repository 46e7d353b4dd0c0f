namespace Veyldrift.Engine;

/// <summary>
/// A shape that queries find and, unless it is a trigger, bodies run into. It follows its object's position and size, but never turns.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Only <see cref="ColliderGrid"/> writes it.</summary>
    internal (ColliderGrid Grid, RectInt Cells)? FiledUnder;

    /// <summary>The search that came across it last, so that none reports it twice.</summary>
    internal long LastSearch;

    private bool m_IsOutdated;

    private protected Collider() { }

    /// <summary>A trigger is found by queries, but stops nothing.</summary>
    [TemplateValue]
    public bool IsTrigger { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The box around it in the world; also right while the collider is switched off.</summary>
    public Bounds Bounds
    {
        get
        {
            CatchUp();
            return WorldBounds;
        }
    }

    /// <summary>The nearest body on the object or an ancestor.</summary>
    public PhysicsBody? AttachedBody => PhysicsWorld.BodyAtOrAbove(SceneObject);

    /// <summary><see cref="AttachedBody"/> as of the last <see cref="Update"/>.</summary>
    internal PhysicsBody? Body { get; private set; }

    internal int LayerBit => 1 << Owner.Layer;

    /// <summary>False for a collider without edges of its own, which every search must ask.</summary>
    private protected virtual bool HasFixedBounds => true;

    private protected abstract Bounds WorldBounds { get; }

    /// <summary>The nearest point of the collider; a point inside it is its own.</summary>
    public Vector2 ClosestPoint(Vector2 point)
    {
        CatchUp();
        var gap = GapTo(point, reach: float.PositiveInfinity);
        return gap.Distance > 0f && float.IsFinite(gap.Distance) ? gap.Point : point;
    }

    internal static void OutdateAll(SceneObject root)
    {
        foreach (var component in root.Components)
            (component as Collider)?.Outdate();
        foreach (var child in root.Children)
            OutdateAll(child);
    }

    /// <summary>Appends those of its shapes that touch the area.</summary>
    internal abstract void AddShapes(in Area area, List<Shape> shapes);

    /// <summary>From the point to the collider's outline. What lies beyond the reach may be overlooked.</summary>
    internal abstract Gap GapTo(Vector2 point, float reach);

    /// <summary>The first contact of a circle that starts free.</summary>
    internal abstract bool Sweep(in Sweep sweep, out Impact impact);

    internal sealed override void OnMoved() => Outdate();

    internal sealed override void OnLiveChanged(bool live)
    {
        if (live)
        {
            Outdate();
            return;
        }

        FiledUnder?.Grid.Remove(this);
        JoinBody(null);
    }

    /// <summary>Brings the world's picture of this collider up to date.</summary>
    internal void Update()
    {
        m_IsOutdated = false;
        if (!IsLive)
            return;

        Place();
        JoinBody(PhysicsWorld.BodyAtOrAbove(Owner));
        PhysicsWorld.File(this, HasFixedBounds ? Area.Of(WorldBounds) : null);
    }

    private protected abstract void Place(Vector2 origin, Vector2 scale);

    /// <summary>The setter of a value that changes the shape.</summary>
    private protected void Reshape<T>(ref T setting, T value)
    {
        if (!CanWrite)
            return;

        setting = value;
        Outdate();
    }

    private void Outdate()
    {
        if (m_IsOutdated || !IsLive)
            return;

        m_IsOutdated = true;
        PhysicsWorld.NoteOutdated(this);
    }

    private void CatchUp()
    {
        if (Read(m_IsOutdated) || !IsLive)
            Place();
    }

    private void Place()
    {
        ref readonly var world = ref Owner.Transform.WorldMatrix;
        Place(world.Origin, new Vector2(world.AxisX.Length, world.AxisY.Length));
    }

    private void JoinBody(PhysicsBody? body)
    {
        if (body != Body && this is CircleCollider circle)
        {
            Body?.Circles.Remove(circle);
            body?.Circles.Add(circle);
        }

        Body = body;
    }
}
