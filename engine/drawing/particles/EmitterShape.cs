namespace Veyldrift.Engine;

/// <summary>Where around its object a system's particles are born, and which way they set out.</summary>
public readonly record struct EmitterShape(Vector2 Size, float Rotation, bool IsRound)
{
    /// <summary>Its particles set out along its own upward axis.</summary>
    public static EmitterShape Box(Vector2 size, float rotation = 0f) => new(size, rotation, IsRound: false);

    /// <summary>Its particles set out away from the middle.</summary>
    public static EmitterShape Disc(float radius) => new(Vector2.One * (2f * radius), 0f, IsRound: true);

    internal Bounds Bounds => Matrix2D.From(Vector2.Zero, Rotation, Vector2.One).Enclose(new Bounds(Vector2.Zero, Vector2.Abs(Size)));

    internal (Vector2 Point, Vector2 Direction) Pick()
    {
        var direction = IsRound ? Vector2.FromAngle(SharedRandom.Range(0f, 360f)) : Vector2.Up;
        var share = IsRound
            ? direction * (MathF.Sqrt(SharedRandom.Value) / 2f)
            : new Vector2(SharedRandom.Value, SharedRandom.Value) - Vector2.Half;
        return ((share * Size).Rotated(Rotation), direction.Rotated(Rotation));
    }
}
