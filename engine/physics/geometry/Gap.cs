namespace Veyldrift.Engine;

/// <summary>How far a point is from an outline (negative inside), the nearest point of that, and the way out there.</summary>
internal readonly record struct Gap(float Distance, Vector2 Point, Vector2 Normal)
{
    public static Gap None => new(float.PositiveInfinity, Vector2.Zero, Vector2.Zero);
}
