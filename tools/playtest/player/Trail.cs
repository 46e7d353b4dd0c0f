namespace Veyldrift.Playtest;

/// <summary>The partner's footsteps. Where it has gone one can go, and nothing else of the floor is known to a guest.</summary>
internal sealed class Trail
{
    private const float StepLength = 0.5f;
    private const float ReachedWithin = 0.5f;
    private const float LostBeyond = 2.5f;

    // Nobody walks as fast: the partner has dashed, perhaps over a pit, or gone to another place altogether.
    private const float DashLength = 0.42f;
    private const float JourneyLength = 8f;

    private readonly List<Footstep> m_Steps = [];
    private Vector2 m_Last;
    private int m_Next;

    /// <summary>Call it twenty times a second.</summary>
    public void Note(Vector2 partner)
    {
        float step = Vector2.Distance(m_Last, partner);
        m_Last = partner;
        if (step > JourneyLength)
        {
            m_Steps.Clear();
            m_Next = 0;
        }

        if (m_Steps.Count == 0 || step > DashLength || Vector2.Distance(m_Steps[^1].Place, partner) > StepLength)
            m_Steps.Add(new Footstep(partner, IsLeap: step > DashLength));
    }

    /// <summary>None once the partner is reached. A partner who comes back the same way saves the rest of it.</summary>
    public Footstep? NextFor(Vector2 feet)
    {
        m_Next = Math.Max(m_Next, 1 + m_Steps.FindLastIndex(step => Vector2.Distance(step.Place, feet) < ReachedWithin));
        if (m_Steps.Count > 0 && Vector2.Distance(m_Steps[Math.Min(m_Next, m_Steps.Count - 1)].Place, feet) > LostBeyond)
            m_Next = NearestInSight(feet) ?? m_Next;
        return m_Next < m_Steps.Count ? m_Steps[m_Next] : null;
    }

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
