namespace Veyldrift.Abilities;

/// <summary>What is ticked together. It may change meanwhile: who comes waits for the next tick, who goes is passed over at once.</summary>
internal sealed class TickList<T>(Action<T, float> tick) where T : class
{
    private readonly List<T?> m_Items = new(64);
    private bool m_HasGaps;

    /// <summary>Nothing is in it twice.</summary>
    public void Add(T item)
    {
        if (!m_Items.Contains(item))
            m_Items.Add(item);
    }

    public void Remove(T item)
    {
        int index = m_Items.IndexOf(item);
        if (index < 0)
            return;

        m_Items[index] = null;
        m_HasGaps = true;
    }

    public void Tick(float deltaTime)
    {
        int count = m_Items.Count;
        for (int index = 0; index < count; index++)
        {
            if (m_Items[index] is not { } item)
                continue;

            try
            {
                tick(item, deltaTime);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }

        if (m_HasGaps)
            m_Items.RemoveAll(static item => item is null);
        m_HasGaps = false;
    }
}
