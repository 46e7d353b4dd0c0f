namespace Veyldrift.FX;

/// <summary>Remembers for a moment what gameplay has shown by itself, so that the automatic feedback does not show it twice.</summary>
internal sealed class ExplicitFxLog
{
    private const int Capacity = 64;

    private readonly Entry[] m_Entries = new Entry[Capacity];
    private int m_Next;
    private int m_TraumaFrame = -1;
    private float m_Trauma;

    [Flags]
    public enum Group { None = 0, Hit = 1, Heal = 2, Shield = 4, Other = 8 }

    public float TraumaThisFrame => m_TraumaFrame == Clock.Frame ? m_Trauma : 0f;

    public void RecordSpawn(string key, Vector2 position)
    {
        m_Entries[m_Next] = new Entry(GroupOf(key), position, Clock.PreciseRealTime);
        m_Next = (m_Next + 1) % Capacity;
    }

    public void RecordTrauma(float trauma)
    {
        m_Trauma = TraumaThisFrame + trauma;
        m_TraumaFrame = Clock.Frame;
    }

    /// <summary>Whether an effect of one of the groups was shown near the point within the last seconds.</summary>
    public bool HasRecent(Group groups, Vector2 position, float radius, float seconds)
    {
        foreach (ref readonly var entry in m_Entries.AsSpan())
        {
            if ((entry.Group & groups) != 0 &&
                Clock.PreciseRealTime - entry.At <= seconds &&
                (entry.Position - position).LengthSquared <= radius * radius)
                return true;
        }

        return false;
    }

    public void Clear()
    {
        Array.Clear(m_Entries);
        m_Trauma = 0f;
    }

    internal static Group GroupOf(string key)
    {
        if (Has("hit") || Has("slash") || Has("deflect"))
            return Group.Hit;
        return Has("heal") ? Group.Heal : Has("shield") ? Group.Shield : Group.Other;

        bool Has(string word) => key.Contains(word, StringComparison.Ordinal);
    }

    private readonly record struct Entry(Group Group, Vector2 Position, double At);
}
