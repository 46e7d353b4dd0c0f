namespace Veyldrift.Monetization;

/// <summary>Raises a service's change event, at most once a frame however much changed.</summary>
internal sealed class ChangeNotice
{
    private readonly Action m_Raise;
    private bool m_IsQueued;
    private bool m_IsDueAtTick;

    /// <param name="what">Names the event in the log when a listener fails.</param>
    public ChangeNotice(string what) => m_Raise = () =>
    {
        m_IsQueued = false;
        Mz.Invoke(Raised, what);
    };

    public event Action? Raised;

    public void Mark()
    {
        if (m_IsQueued)
            return;

        m_IsQueued = true;
        if (MonetizationRuntime.Instance.Exists())
            MonetizationRuntime.Instance.FlushNextFrame(m_Raise);
        else
            m_Raise();
    }

    /// <summary>For progress that may come with every blow: the next <see cref="Tick"/> tells of it.</summary>
    public void MarkSoon() => m_IsDueAtTick = true;

    public void Tick()
    {
        if (!m_IsDueAtTick)
            return;

        m_IsDueAtTick = false;
        Mark();
    }
}
