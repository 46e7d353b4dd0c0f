namespace Veyldrift.Engine;

/// <summary>A solid that a body touches: the way out of it, its layers as a mask, and the gap that is left.</summary>
internal readonly record struct Contact(Vector2 Normal, int Layers, float Distance)
{
    // The cosine of 45 degrees: the corner of the next box in a flush row looks a little tilted, a second wall much more.
    private const float SameSurface = 0.7f;

    public bool IsSameSurface(Contact other) => Vector2.Dot(Normal, other.Normal) > SameSurface;

    /// <summary>The motion without its part that points into the solid.</summary>
    public Vector2 Restrain(Vector2 motion) => motion - Normal * MathF.Min(0f, Vector2.Dot(motion, Normal));
}
