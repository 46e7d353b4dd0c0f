namespace Veyldrift.CombatSystems;

/// <summary>How far a blow has come, as a share of its own length. Keep it in a field that is not readonly, or it ticks a copy.</summary>
internal struct Stroke()
{
    private const float Idle = -1f;

    private float m_Before;

    public float Seconds { get; private set; }

    public float Progress { get; private set; } = Idle;

    public readonly bool IsIdle => Progress < 0f;

    public void Begin(float seconds)
    {
        Seconds = seconds;
        Progress = 0f;
    }

    public void Tick(float deltaTime)
    {
        m_Before = Progress;
        Progress += deltaTime / Seconds;
    }

    public void End() => Progress = Idle;

    /// <summary>True in the one tick in which the blow comes so far.</summary>
    public readonly bool Reaches(float share) => m_Before < share && Progress >= share;

    /// <summary>True in every tick that touches the stretch, so that a slow frame cannot jump over it.</summary>
    public readonly bool IsBetween(float from, float to) => Progress >= from && m_Before <= to;
}
