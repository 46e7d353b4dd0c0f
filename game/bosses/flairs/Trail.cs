namespace Veyldrift.Bosses;

/// <summary>Tells at which points of its way a boss leaves something behind. Keep it in a field that is not readonly.</summary>
internal struct Trail(float spacing)
{
    private Vector2? m_Last;

    /// <summary>The next point starts a new way, on which nothing lies yet.</summary>
    public void Restart() => m_Last = null;

    public bool IsDue(Vector2 at)
    {
        bool isFirst = m_Last is null;
        if (!isFirst && Vector2.Distance(at, m_Last!.Value) < spacing)
            return false;

        m_Last = at;
        return !isFirst;
    }
}
