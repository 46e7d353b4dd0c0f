namespace Veyldrift.Engine;

/// <summary>A point with a depth, for the few places where the depth counts.</summary>
public record struct Vector3(float X, float Y, float Z)
{
    public float X = X;
    public float Y = Y;
    public float Z = Z;

    public Vector3(Vector2 xy, float z) : this(xy.X, xy.Y, z) { }

    public readonly Vector2 XY => new(X, Y);

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Z})");
}
