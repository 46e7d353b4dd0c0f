namespace Veyldrift.Engine;

/// <summary>An upright box given by its centre and size; all its edges belong to it.</summary>
public readonly record struct Bounds(Vector2 Center, Vector2 Size)
{
    public Vector2 Extents => Size / 2f;
    public Vector2 Min => Center - Extents;
    public Vector2 Max => Center + Extents;

    public static Bounds FromCorners(Vector2 min, Vector2 max) => new((min + max) / 2f, max - min);

    /// <summary>The smallest box that holds all the points; empty at the origin if there are none.</summary>
    public static Bounds Around(ReadOnlySpan<Vector2> points)
    {
        if (points.IsEmpty)
            return default;

        Vector2 min = points[0], max = points[0];
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return FromCorners(min, max);
    }

    public bool Contains(Vector2 point) => Intersects(new Bounds(point, Vector2.Zero));

    public bool Intersects(Bounds other) =>
        2f * MathF.Abs(Center.X - other.Center.X) <= Size.X + other.Size.X &&
        2f * MathF.Abs(Center.Y - other.Center.Y) <= Size.Y + other.Size.Y;

    /// <summary>The smallest box that covers both.</summary>
    public Bounds Union(Bounds other) => FromCorners(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public override string ToString() => $"({Min} to {Max})";
}
