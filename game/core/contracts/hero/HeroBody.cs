namespace Veyldrift.Contracts;

/// <summary>What all others reckon with on a hero, seen from its feet.</summary>
public static class HeroBody
{
    /// <summary>The middle of the circle that is hit, and that bumps into things.</summary>
    public static readonly Vector2 Middle = new(0f, 0.3f);

    /// <summary>The middle of the figure that is seen. It holds its weapon there.</summary>
    public static readonly Vector2 Chest = new(0f, 0.525f);

    /// <summary>From the chest to the rim of that figure.</summary>
    public static readonly Vector2 HalfSize = new(0.4f, 0.6f);
}
