namespace Veyldrift.Engine;

/// <summary>
/// A circle or an upright box in the world; a circle is a box of no size with a radius around it.
/// A box that is a cell of a wall has no faces and no corners towards its neighbours, so that nothing catches on a seam.
/// </summary>
internal readonly record struct Shape(Vector2 Min, Vector2 Max, float Radius, Faces OpenFaces)
{
    /// <summary>Shapes that go no further than this into each other only touch.</summary>
    public const float Tolerance = 0.0001f;

    // A way that is closer than this to running along a surface does not lead into it.
    private const float Parallel = 1e-6f;

    /// <summary>The layer of its collider, as a mask.</summary>
    public int LayerBit { get; init; }

    public bool IsCircle => Min == Max;

    public Area Area => new Area(Min, Max).Grown(Radius);

    public Bounds Bounds => new((Min + Max) / 2f, Max - Min + new Vector2(Radius, Radius) * 2f);

    public static Shape Circle(Vector2 center, float radius) => new(center, center, radius, Faces.All);

    public static Shape Box(Vector2 min, Vector2 max, Faces openFaces = Faces.All) => new(min, max, 0f, openFaces);

    public bool IsOpen(Faces faces) => (OpenFaces & faces) == faces;

    public Gap GapTo(Vector2 point)
    {
        var nearest = new Vector2(Maths.Clamp(point.X, Min.X, Max.X), Maths.Clamp(point.Y, Min.Y, Max.Y));
        float distance = Vector2.Distance(point, nearest);
        if (distance == 0f)
            return GapFromInside(point);

        var normal = (point - nearest) / distance;
        return new Gap(distance - Radius, nearest + normal * Radius, normal);
    }

    /// <summary>The first contact of a sweep that starts outside or in touch. Brushing past is no contact.</summary>
    public bool Stops(in Sweep sweep, out Impact impact)
    {
        // Seen from the origin, where floats are finest, the circle is a point and this shape is grown by its radius.
        var (min, max, reach, way) = (Min - sweep.Origin, Max - sweep.Origin, Radius + sweep.Radius, sweep.Direction);
        impact = Impact.None;
        if (IsCircle)
        {
            MeetCorner(min, reach, way, ref impact);
            return impact.Distance <= sweep.Length;
        }

        if (way.X > Parallel && IsOpen(Faces.Left))
            MeetFace(min.X - reach, way.X, way.Y, min.Y, max.Y, Vector2.Left, ref impact);
        else if (way.X < -Parallel && IsOpen(Faces.Right))
            MeetFace(-max.X - reach, -way.X, way.Y, min.Y, max.Y, Vector2.Right, ref impact);
        if (way.Y > Parallel && IsOpen(Faces.Bottom))
            MeetFace(min.Y - reach, way.Y, way.X, min.X, max.X, Vector2.Down, ref impact);
        else if (way.Y < -Parallel && IsOpen(Faces.Top))
            MeetFace(-max.Y - reach, -way.Y, way.X, min.X, max.X, Vector2.Up, ref impact);

        if (reach > Tolerance && impact == Impact.None)
            MeetCorners(min, max, reach, way, ref impact);
        return impact.Distance <= sweep.Length;
    }

    /// <summary>Whether it overlaps a box whose own x axis points along the given unit vector.</summary>
    public bool OverlapsBox(Vector2 center, Vector2 extents, Vector2 axis)
    {
        var offset = (Min + Max) / 2f - center;
        var inBox = Vector2.Abs(new(Vector2.Dot(offset, axis), Vector2.Cross(axis, offset)));
        if (IsCircle)
            return Radius - Box(-extents, extents).GapTo(inBox).Distance > Tolerance;

        // Two boxes overlap when their shadows do on all four of their axes.
        var own = (Max - Min) / 2f;
        var alongWorld = own + Shadow(extents, axis) - Vector2.Abs(offset);
        var alongBox = extents + Shadow(own, axis) - inBox;
        return Vector2.Min(alongWorld, alongBox) is { X: > Tolerance, Y: > Tolerance };
    }

    /// <summary>The extents of the upright box around a turned one.</summary>
    public static Vector2 Shadow(Vector2 extents, Vector2 axis) =>
        Vector2.Abs(axis) * extents.X + Vector2.Abs(axis.Perpendicular) * extents.Y;

    private static void MeetFace(float gap, float approach, float drift, float from, float to, Vector2 normal, ref Impact first)
    {
        if (gap < -Tolerance)
            return;

        float distance = gap <= Tolerance ? 0f : gap / approach;

        // Faces reach a hair past their ends, or rounding would let a ray through where two of them meet.
        float along = drift * distance;
        if (along >= from - Tolerance && along <= to + Tolerance && distance < first.Distance)
            first = new Impact(distance, normal);
    }

    private static void MeetCorner(Vector2 corner, float reach, Vector2 way, ref Impact first)
    {
        float ahead = Vector2.Dot(corner, way);
        float aside = MathF.Abs(Vector2.Cross(way, corner));
        if (ahead <= 0f || aside >= reach - Tolerance)
            return;

        float distance = corner.Length <= reach + Tolerance ? 0f : ahead - MathF.Sqrt(reach * reach - aside * aside);
        if (distance < first.Distance)
            first = new Impact(distance, (way * distance - corner).Normalized);
    }

    private void MeetCorners(Vector2 min, Vector2 max, float reach, Vector2 way, ref Impact first)
    {
        if (IsOpen(Faces.Left | Faces.Bottom))
            MeetCorner(min, reach, way, ref first);
        if (IsOpen(Faces.Right | Faces.Bottom))
            MeetCorner(new(max.X, min.Y), reach, way, ref first);
        if (IsOpen(Faces.Left | Faces.Top))
            MeetCorner(new(min.X, max.Y), reach, way, ref first);
        if (IsOpen(Faces.Right | Faces.Top))
            MeetCorner(max, reach, way, ref first);
    }

    private Gap GapFromInside(Vector2 point)
    {
        var (below, above) = (point - Min, Max - point);
        var (depth, normal) = (above.Y, Vector2.Up);
        if (below.Y < depth)
            (depth, normal) = (below.Y, Vector2.Down);
        if (above.X < depth)
            (depth, normal) = (above.X, Vector2.Right);
        if (below.X < depth)
            (depth, normal) = (below.X, Vector2.Left);
        return new Gap(-depth - Radius, point + normal * (depth + Radius), normal);
    }
}
