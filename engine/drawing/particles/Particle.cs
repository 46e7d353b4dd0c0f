namespace Veyldrift.Engine;

/// <summary>One living particle of a system, in the world's space.</summary>
public struct Particle
{
    public Vector2 Position;

    /// <summary>Its own: what it was born with, changed since by gravity, damping and force fields.</summary>
    public Vector2 Velocity;

    /// <summary>Drawn at birth and added to its own velocity; nothing slows it.</summary>
    public Vector2 Drift;

    /// <summary>As at birth, like <see cref="Color"/>.</summary>
    public float Size;

    public Color Color;

    public float Age;

    public float Life;
}
