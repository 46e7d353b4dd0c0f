/*
 * Finds the colliders that overlap a circle or box by more than Shape.Tolerance. InCircle and
 * InBox take rough candidates from PhysicsWorld.Near, test each one exactly, pack those that pass
 * into the front of the same span and sort them by id. That span is a view of a list the next
 * search overwrites, so the public methods copy out of it before they return.
 */
namespace Veyldrift.Engine;

// Overlaps come in the order of the colliders' ids. Mere touching is no overlap.
public static partial class Physics
{
    /// <summary>
    /// Refilled for each candidate of InBox, so one box search must not run inside another.
    /// </summary>
    private static readonly List<Shape> s_Shapes = [];

    public static bool AnyInCircle(Vector2 center, float radius, QueryFilter filter) => !InCircle(center, radius, filter).IsEmpty;

    /// <summary>Returns how many were written.</summary>
    public static int FindInCircle(Vector2 center, float radius, QueryFilter filter, Span<Collider> results) =>
        CopyWhatFits(InCircle(center, radius, filter), results);

    /// <summary>Empties the list first.</summary>
    public static int FindInCircle(Vector2 center, float radius, QueryFilter filter, List<Collider> results) =>
        CopyAll(InCircle(center, radius, filter), results);

    /// <summary>The box is turned about its centre by the angle in degrees. Returns how many were written.</summary>
    public static int FindInBox(Vector2 center, Vector2 size, float angle, QueryFilter filter, Span<Collider> results) =>
        CopyWhatFits(InBox(center, size, Vector2.FromAngle(angle), filter), results);

    /// <summary>Empties the list first.</summary>
    public static int FindInRect(Rect area, QueryFilter filter, List<Collider> results) =>
        CopyAll(InBox(area.Center, area.Size, Vector2.Right, filter), results);

    private static int CopyAll(ReadOnlySpan<Collider> found, List<Collider> store)
    {
        store.Clear();
        store.AddRange(found);
        return store.Count;
    }

    private static ReadOnlySpan<Collider> InCircle(Vector2 center, float radius, QueryFilter filter)
    {
        if (!center.IsFinite)
            return [];

        // A negative or NaN radius becomes 0, and then only colliders that hold the centre deeper
        // than the tolerance are found.
        radius = radius > 0f ? radius : 0f;
        var near = PhysicsWorld.Near(Area.Around(center, radius), filter);
        int count = 0;
        foreach (var collider in near)
        {
            // With radius 1, a gap of 0.6 leaves an overlap of 0.4, while a gap of 1 leaves 0, a
            // mere touch. Writing into the span being read works because count never passes the
            // reading position.
            if (radius - collider.GapTo(center, radius).Distance > Shape.Tolerance)
                near[count++] = collider;
        }

        return ById(near[..count]);
    }

    private static ReadOnlySpan<Collider> InBox(Vector2 center, Vector2 size, Vector2 axis, QueryFilter filter)
    {
        if (!center.IsFinite || !size.IsFinite || !axis.IsFinite)
            return [];

        var extents = Vector2.Abs(size) / 2f;
        // Near takes only upright areas, so the turned box is searched by the upright one around
        // it; the exact test follows in Overlaps.
        var shadow = Shape.Shadow(extents, axis);
        var area = new Area(center - shadow, center + shadow);
        var near = PhysicsWorld.Near(area, filter);
        int count = 0;
        foreach (var collider in near)
        {
            if (Overlaps(collider))
                near[count++] = collider;
        }

        return ById(near[..count]);

        bool Overlaps(Collider collider)
        {
            s_Shapes.Clear();
            collider.AddShapes(area, s_Shapes);
            foreach (var shape in s_Shapes)
            {
                if (shape.OverlapsBox(center, extents, axis))
                    return true;
            }

            return false;
        }
    }

    private static Span<Collider> ById(Span<Collider> colliders)
    {
        // Sorting comes before the copy, so a store that is too short gets the lowest ids.
        colliders.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        return colliders;
    }
}
