namespace Veyldrift.Net.Mirror;

/// <summary>The way from one of the host's states to the next, in the host's time.</summary>
internal readonly record struct MirrorGlide(Vector2 From, Vector2 To, float FromRotation, float Turn, double Start, float Duration)
{
    public double End => Start + Duration;

    public float ToRotation => FromRotation + Turn;

    public float ShareAt(double time) => (float)((time - Start) / Duration);

    /// <summary>Beyond 1 it goes on in the same direction.</summary>
    public Vector2 PositionAt(float share) => Vector2.LerpUnclamped(From, To, share);

    public float RotationAt(float share) => FromRotation + Turn * Maths.Clamp01(share);
}
