namespace Veyldrift.Engine;

/// <summary>A circle on a straight way; the direction has length 1, and radius 0 is a ray.</summary>
internal readonly record struct Sweep(Vector2 Origin, float Radius, Vector2 Direction, float Length)
{
    public Area Area => AreaBetween(0f, Length);

    public Vector2 CenterAt(float distance) => Origin + Direction * distance;

    public Area AreaBetween(float from, float to)
    {
        var (start, end) = (CenterAt(from), CenterAt(to));
        return new Area(Vector2.Min(start, end), Vector2.Max(start, end)).Grown(Radius + 2f * Shape.Tolerance);
    }
}
