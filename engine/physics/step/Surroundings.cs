using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The solid shapes around one body, gathered once for all that it asks of them.</summary>
internal sealed class Surroundings
{
    /// <summary>
    /// A body halts this far before a solid: room for rounding, so that it slides past flush corners without meeting them.
    /// </summary>
    private const float Skin = 0.001f;
    private const float TouchingDistance = 3f * Skin;
    private const int MaxClearingPushes = 6;

    // The sine of about one degree.
    private const float NarrowestWedge = 0.02f;

    private readonly List<Shape> m_Shapes = [];

    public ReadOnlySpan<Shape> Shapes => CollectionsMarshal.AsSpan(m_Shapes);

    /// <summary>Takes up the solids in the area that stop a body of the given layer, and tells whether there are any.</summary>
    public bool Gather(in Area area, int solidLayers, int bodyLayerBit)
    {
        m_Shapes.Clear();
        foreach (var collider in PhysicsWorld.Near(area, new QueryFilter(solidLayers, SeesTriggers: false), withMoving: false))
        {
            if (collider.Body is not { } body || (body.ExcludedLayers & bodyLayerBit) == 0)
                collider.AddShapes(area, m_Shapes);
        }

        return m_Shapes.Count > 0;
    }

    public bool Contain(Vector2 point) => Nearest(point).Distance <= Shape.Tolerance;

    /// <summary>
    /// The move that frees a circle whose centre is outside all solids. Where it is too large to fit, it goes to the middle.
    /// </summary>
    public Vector2 WayClear(Vector2 center, float radius, float maxLength)
    {
        var place = center;
        for (int push = 0; push < MaxClearingPushes && Nearest(place) is var gap && gap.Distance < radius + Skin / 2f; push++)
        {
            // Never further than the centre is from the nearest solid, so that no push carries it into another.
            place += PushOut(gap, Nearest(place, facing: gap.Normal), radius + Skin).Limited(gap.Distance);
        }

        return (place - center).Limited(maxLength);
    }

    /// <summary>A circle that still overlaps something moves as the smaller one that fits, and so gets no deeper.</summary>
    public float FittingRadius(Vector2 center, float radius) => Maths.Clamp(Nearest(center).Distance - Skin / 4f, 0f, radius);

    /// <summary>Moves a free circle along the way. False if a solid halts it; the way is then what is left to go.</summary>
    public bool Move(ref Vector2 center, float radius, ref Vector2 way, out Contact contact)
    {
        float length = way.Length;
        var sweep = new Sweep(center, radius, way / length, length);
        float free = float.PositiveInfinity;
        contact = default;
        foreach (ref readonly var shape in Shapes)
        {
            if (shape.Stops(sweep, out var impact) && impact.Distance < free)
                (free, contact) = (impact.Distance, new Contact(impact.Normal, shape.LayerBit, 0f));
        }

        if (float.IsInfinity(free))
        {
            center += way;
            return true;
        }

        // The skin is won by halting earlier, because only the way itself is known to be free.
        free = MathF.Max(0f, free - Skin / MathF.Abs(Vector2.Dot(sweep.Direction, contact.Normal)));
        center = sweep.CenterAt(free);
        way = sweep.Direction * (length - free);
        return false;
    }

    public void FindContacts(Vector2 center, float radius, Contacts contacts)
    {
        foreach (ref readonly var shape in Shapes)
        {
            var gap = shape.GapTo(center);
            if (gap.Distance <= radius + TouchingDistance)
                contacts.Add(new Contact(gap.Normal, shape.LayerBit, gap.Distance));
        }
    }

    /// <summary>The push that wins the clearance from the nearest solid without losing it to the one opposite.</summary>
    private static Vector2 PushOut(Gap near, Gap opposite, float clearance)
    {
        var (nearLack, oppositeLack) = (clearance - near.Distance, clearance - opposite.Distance);
        if (oppositeLack <= nearLack * Vector2.Dot(near.Normal, opposite.Normal))
            return near.Normal * nearLack;

        // A wedge has a place that is clear of both; between parallel walls there is only the middle.
        float opening = Vector2.Cross(near.Normal, opposite.Normal);
        return MathF.Abs(opening) < NarrowestWedge
            ? near.Normal * ((nearLack - oppositeLack) / 2f)
            : (near.Normal.Perpendicular * oppositeLack - opposite.Normal.Perpendicular * nearLack) / opening;
    }

    /// <summary>With a direction, only solids that stand against it count.</summary>
    private Gap Nearest(Vector2 point, Vector2? facing = null)
    {
        var nearest = Gap.None;
        foreach (ref readonly var shape in Shapes)
        {
            var gap = shape.GapTo(point);
            if (gap.Distance < nearest.Distance && (facing is not { } way || Vector2.Dot(gap.Normal, way) < 0f))
                nearest = gap;
        }

        return nearest;
    }
}
