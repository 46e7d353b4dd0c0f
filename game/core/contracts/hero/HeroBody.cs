namespace Veyldrift.Contracts;

/// <summary>The two places on a hero that all others reckon with, seen from its feet.</summary>
public static class HeroBody
{
    /// <summary>The middle of the circle that is hit, and that bumps into things.</summary>
    public static readonly Vector2 Middle = new(0f, 0.3f);

    /// <summary>The middle of the figure that is seen. It holds its weapon there.</summary>
    public static readonly Vector2 Chest = new(0f, 0.525f);
}
