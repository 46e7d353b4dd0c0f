namespace Veyldrift.Bosses;

/// <summary>The way on which the wyrm's head has come, and along which its body lies.</summary>
internal sealed class WyrmTrail
{
    private const float Step = 0.08f;
    private const float Length = 11.95f;

    /// <summary>The newest first.</summary>
    private readonly List<Vector2> m_Points = new(256);

    public WyrmTrail(IEnumerable<Vector2> path) => m_Points.AddRange(path);

    /// <summary>Forgets what lies behind the end of the tail.</summary>
    public void Follow(Vector2 head)
    {
        if (Vector2.Distance(head, m_Points[0]) < Step)
            return;

        m_Points.Insert(0, head);
        float length = 0f;
        for (int i = 1; i < m_Points.Count; i++)
        {
            length += Vector2.Distance(m_Points[i - 1], m_Points[i]);
            if (length > Length)
                m_Points.RemoveRange(i + 1, m_Points.Count - i - 1);
        }
    }

    /// <summary>The point that far behind the head. A way that is too short goes on straight.</summary>
    public Vector2 At(float distance)
    {
        for (int i = 1; i < m_Points.Count; i++)
        {
            float length = Vector2.Distance(m_Points[i - 1], m_Points[i]);
            if (distance <= length)
                return Vector2.Lerp(m_Points[i - 1], m_Points[i], length > 0f ? distance / length : 1f);

            distance -= length;
        }

        return m_Points[^1] + distance * (m_Points[^1] - m_Points[^2]).Normalized;
    }
}
