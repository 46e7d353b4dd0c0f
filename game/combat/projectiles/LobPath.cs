namespace Veyldrift.CombatSystems;

/// <summary>The way of a shot that is thrown over everything and hits only where it lands. It leaves at 0 and lands at 1.</summary>
internal readonly struct LobPath
{
    private const float ShortestSeconds = 0.3f;
    private const float LongestSeconds = 1.6f;
    private const float SlowestSpeed = 2f;

    private readonly Vector2 m_From;
    private readonly Vector2 m_To;
    private readonly float m_Height;

    public LobPath(Vector2 from, Vector2 to, float speed)
    {
        float distance = Vector2.Distance(from, to);
        m_From = from;
        m_To = to;
        m_Height = Maths.Clamp(0.22f * distance + 0.5f, 0.6f, 2.4f);
        Seconds = Maths.Clamp(distance / MathF.Max(SlowestSpeed, speed), ShortestSeconds, LongestSeconds);
    }

    public float Seconds { get; }

    /// <summary>The point on the floor under the shot.</summary>
    public Vector2 GroundAt(float t) => Vector2.Lerp(m_From, m_To, t);

    public float HeightAt(float t) => 4f * m_Height * t * (1f - t);

    /// <summary>The angle at which it is seen to rise or fall.</summary>
    public float AngleAt(float t) => ((m_To - m_From + Vector2.Up * (4f * m_Height * (1f - 2f * t))) / Seconds).Angle;
}
