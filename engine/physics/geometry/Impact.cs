namespace Veyldrift.Engine;

/// <summary>How far a sweep came, and the normal of what stopped it.</summary>
internal readonly record struct Impact(float Distance, Vector2 Normal)
{
    public static Impact None => new(float.PositiveInfinity, Vector2.Zero);
}
