using System.Runtime.InteropServices;

namespace Veyldrift.FX;

/// <summary>
/// Effects of one kind that are made in code and used again. Each ends by switching its own object off; taken anew, it is switched on
/// by whoever has set it up.
/// </summary>
internal sealed class OneShots<T>(SceneObject root, string name, int capacity) where T : Component, new()
{
    private readonly List<T> m_Live = new(capacity);
    private readonly Stack<T> m_Free = new(capacity);

    /// <summary>Oldest first.</summary>
    public ReadOnlySpan<T> Live
    {
        get
        {
            CollectEnded();
            return CollectionsMarshal.AsSpan(m_Live);
        }
    }

    public T Take()
    {
        CollectEnded();
        var shot = m_Free.TryPop(out var free) && free.Exists() ? free : Make();
        m_Live.Add(shot);
        return shot;
    }

    public void EndOldest()
    {
        if (Live is [var oldest, ..])
            oldest.SceneObject.Active = false;
    }

    public void EndAll()
    {
        foreach (var shot in Live)
            shot.SceneObject.Active = false;
    }

    public void Prewarm(int count)
    {
        while (m_Free.Count < count)
            m_Free.Push(Make());
    }

    private T Make()
    {
        var shot = new SceneObject(name, root).Add<T>();
        shot.SceneObject.Active = false;
        return shot;
    }

    private void CollectEnded()
    {
        for (int index = m_Live.Count - 1; index >= 0; index--)
        {
            var shot = m_Live[index];
            if (shot.Exists() && shot.SceneObject.Active)
                continue;

            m_Live.RemoveAt(index);
            if (shot.Exists())
                m_Free.Push(shot);
        }
    }
}
