namespace Veyldrift.Playtest;

/// <summary>The partner's footsteps. Where it has gone one can go, and nothing else of the floor is known to a guest.</summary>
internal sealed class Trail
{
    private const float StepLength = 0.5f;
    private const float ReachedWithin = 0.5f;
    private const float LostBeyond = 2.5f;

    // Nobody walks as fast: the partner has dashed, perhaps over a pit.
    private const float DashSpeed = 8.5f;

    // Nor dashes as far: it was out of sight, and how it got there is unknown.
    private const float GapLength = 1.5f;

    private readonly List<Footstep> m_Steps = [];
    private Vector2 m_Last;
    private double m_LastSeconds;
    private int m_Next;

    public void Note(Vector2 partner, double seconds)
    {
        float step = Vector2.Distance(m_Last, partner);
        bool isDash = step > DashSpeed * (seconds - m_LastSeconds);
        m_Last = partner;
        m_LastSeconds = seconds;
        if (m_Steps.Count == 0 || isDash || Vector2.Distance(m_Steps[^1].Place, partner) > StepLength)
            m_Steps.Add(new Footstep(partner, IsLeap: isDash && step < GapLength));
    }

    /// <summary>On another floor it leads nowhere.</summary>
    public void Forget()
    {
        m_Steps.Clear();
        m_Next = 0;
    }

    /// <summary>None once the partner is reached. A partner who comes back the same way saves the rest of it.</summary>
    public Footstep? NextFor(Vector2 feet)
    {
        m_Next = Math.Max(m_Next, 1 + m_Steps.FindLastIndex(step => Vector2.Distance(step.Place, feet) < ReachedWithin));

        // Between two steps with a gap one is far from both and yet not lost.
        if (m_Steps.Count > 0 && IsFar(m_Next, feet) && IsFar(m_Next - 1, feet) && !IsFar(m_Next, m_Steps[Math.Max(0, m_Next - 1)].Place))
            m_Next = NearestInSight(feet) ?? m_Next;
        return m_Next < m_Steps.Count ? m_Steps[m_Next] : null;
    }

    private bool IsFar(int step, Vector2 feet) =>
        Vector2.Distance(m_Steps[Math.Clamp(step, 0, m_Steps.Count - 1)].Place, feet) > LostBeyond;

    private int? NearestInSight(Vector2 feet)
    {
        (int? best, float nearest) = (null, float.PositiveInfinity);
        for (int i = 0; i < m_Steps.Count; i++)
        {
            var leg = m_Steps[i].Place - feet;
            if (leg.Length < nearest && Legs.IsFree(feet, leg, leg.Length))
                (best, nearest) = (i, leg.Length);
        }

        return best;
    }

    public readonly record struct Footstep(Vector2 Place, bool IsLeap);
}
