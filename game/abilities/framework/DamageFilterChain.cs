using System.Runtime.InteropServices;
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>
/// Shares the one <see cref="Health.PreDamageFilter"/> among any number of filters. They run by priority, lowest first, until one of them
/// has turned the hit into nothing. A filter that was there before runs ahead of all.
/// </summary>
internal sealed class DamageFilterChain
{
    private static readonly Dictionary<Health, DamageFilterChain> s_Chains = [];

    private readonly Health m_Health;
    private readonly Func<DamageInfo, DamageInfo> m_Run;
    private readonly List<Entry> m_Entries = new(4);
    private Func<DamageInfo, DamageInfo>? m_Original;
    private bool m_IsRunning;

    private DamageFilterChain(Health health)
    {
        m_Health = health;
        m_Run = Run;
    }

    /// <param name="owner">Names the filter when it is to be removed.</param>
    public static void Add(Health? health, object owner, Func<DamageInfo, DamageInfo> filter, int priority)
    {
        if (!health.Exists())
            return;

        ForgetDestroyed();
        if (!s_Chains.TryGetValue(health, out var chain))
            s_Chains[health] = chain = new DamageFilterChain(health);
        chain.Attach();
        chain.Insert(new Entry(owner, filter, priority));
    }

    public static void Remove(Health? health, object owner)
    {
        if (!health.Exists() || !s_Chains.TryGetValue(health, out var chain))
            return;

        foreach (ref var entry in CollectionsMarshal.AsSpan(chain.m_Entries))
        {
            if (ReferenceEquals(entry.Owner, owner))
                entry = entry with { Owner = null };
        }
        chain.Compact();
    }

    internal static void ResetStatics() => s_Chains.Clear();

    private static void ForgetDestroyed()
    {
        foreach (var health in s_Chains.Keys)
        {
            if (!health.Exists())
                s_Chains.Remove(health);
        }
    }

    private void Attach()
    {
        if (m_Health.PreDamageFilter == m_Run)
            return;

        m_Original = m_Health.PreDamageFilter;
        m_Health.PreDamageFilter = m_Run;
    }

    /// <summary>Puts it behind those of the same priority.</summary>
    private void Insert(Entry added)
    {
        int index = m_Entries.FindIndex(entry => entry.Owner is not null && entry.Priority > added.Priority);
        m_Entries.Insert(index < 0 ? m_Entries.Count : index, added);
    }

    /// <summary>A hit on the same health out of one of its filters passes as it is.</summary>
    private DamageInfo Run(DamageInfo hit)
    {
        if (m_IsRunning)
            return hit;

        m_IsRunning = true;
        try
        {
            hit = m_Original?.Invoke(hit) ?? hit;

            // A filter may add and remove others, so the list is read anew in every round.
            for (int index = 0; index < m_Entries.Count && hit.Amount > 0f; index++)
                hit = m_Entries[index].Apply(hit);
        }
        finally
        {
            m_IsRunning = false;
        }

        Compact();
        return hit;
    }

    private void Compact()
    {
        if (m_IsRunning)
            return;

        m_Entries.RemoveAll(static entry => entry.Owner is null);
        if (m_Entries.Count > 0)
            return;

        if (m_Health.Exists() && m_Health.PreDamageFilter == m_Run)
            m_Health.PreDamageFilter = m_Original;
        m_Original = null;
        s_Chains.Remove(m_Health);
    }

    /// <param name="Owner">None once it is removed; it stays in its place until the hit that runs is through.</param>
    private readonly record struct Entry(object? Owner, Func<DamageInfo, DamageInfo> Filter, int Priority)
    {
        public DamageInfo Apply(DamageInfo hit)
        {
            try
            {
                return Owner is null ? hit : Filter(hit);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
                return hit;
            }
        }
    }
}
