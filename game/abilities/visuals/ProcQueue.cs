namespace Veyldrift.Abilities;

/// <summary>Where an effect is still to go off, oldest first. When it is full, what comes is dropped.</summary>
internal sealed class ProcQueue(int capacity)
{
    private readonly Queue<(Vector2 Position, float Value)> m_Waiting = new(capacity);

    public bool Enqueue(Vector2 position, float value = 0f)
    {
        if (m_Waiting.Count >= capacity)
            return false;

        m_Waiting.Enqueue((position, value));
        return true;
    }

    public bool TryDequeue(out Vector2 position, out float value)
    {
        bool hasOne = m_Waiting.TryDequeue(out var next);
        (position, value) = next;
        return hasOne;
    }
}
