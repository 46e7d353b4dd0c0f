namespace Veyldrift.Abilities;

/// <summary>Where an effect is still to go off, oldest first. When it is full, what comes is dropped.</summary>
internal sealed class ProcQueue(int capacity)
{
    private readonly Queue<Vector2> m_Waiting = new(capacity);

    public void Enqueue(Vector2 position)
    {
        if (m_Waiting.Count < capacity)
            m_Waiting.Enqueue(position);
    }

    public bool TryDequeue(out Vector2 position) => m_Waiting.TryDequeue(out position);
}
