namespace Veyldrift.Dungeon;

/// <summary>A crack that wanders down through the square from -1 to 1, with one branch.</summary>
internal sealed class CrackPath
{
    private const int Steps = 12;
    private const int BranchPoint = 5;
    private const float BranchShare = 0.45f;

    // Radians; it never runs flatter than this.
    private const float MinSlope = 0.15f * MathF.PI;

    private readonly List<(Vector2 From, Vector2 To)> m_Segments = [];

    /// <param name="reach">How far above the middle it starts, and half its length.</param>
    public CrackPath(Rng rng, float reach)
    {
        var point = new Vector2(rng.Range(-0.2f, 0.2f), reach);
        float heading = rng.Range(-0.4f, 0.4f) - MathF.PI / 2f;
        for (int i = 0; i < Steps; i++)
        {
            heading = Maths.Clamp(heading + rng.Range(-0.7f, 0.7f), MinSlope - MathF.PI, -MinSlope);
            point = Extend(point, heading, 2f * reach / Steps);
        }

        Extend(m_Segments[BranchPoint].From, heading + (rng.Chance(0.5f) ? 1f : -1f), BranchShare * reach);
    }

    public float DistanceTo(Vector2 point)
    {
        float nearest = float.MaxValue;
        foreach (var (from, to) in m_Segments)
        {
            float along = Vector2.Dot(point - from, to - from) / (to - from).LengthSquared;
            nearest = MathF.Min(nearest, Vector2.Distance(point, Vector2.Lerp(from, to, along)));
        }

        return nearest;
    }

    private Vector2 Extend(Vector2 from, float radians, float length)
    {
        m_Segments.Add((from, from + Vector2.FromAngle(radians * Maths.RadiansToDegrees) * length));
        return m_Segments[^1].To;
    }
}
