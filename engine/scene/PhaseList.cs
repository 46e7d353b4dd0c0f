/*
 * Runs one phase over entries kept sorted by a single key. Add only queues an arrival and NoteIdle
 * only sets a flag, so hooks may switch components on and off while Run walks the entries. The
 * next Run merges and drops first, then calls what is live.
 */
namespace Veyldrift.Engine;

/// <summary>The components that run in one phase, in their order. Changes wait until the phase begins again.</summary>
internal sealed class PhaseList(Phase phase)
{
    private static readonly Comparison<Entry> s_ByPlace = (a, b) => a.Place.CompareTo(b.Place);

    private readonly int m_Bit = 1 << (int)phase;
    private readonly List<Entry> m_Entries = [];
    private readonly List<Entry> m_Arrivals = [];
    private bool m_HasIdle;

    /// <summary>Counts the runs of all phases; a component that went live during a run sits that one out.</summary>
    public static long Runs { get; private set; }

    public void Add(Component component)
    {
        // A component switched off and on again between runs still has its entry; a second one
        // would run it twice.
        if ((component.ListedPhases & m_Bit) != 0)
            return;

        component.ListedPhases |= m_Bit;
        // The order fills the upper half and the id breaks ties: order 1 with id 7 gives
        // 4294967303, while order -1 stays below zero.
        m_Arrivals.Add(new Entry(((long)component.Kind.Orders[(int)phase] << 32) + component.Id, component));
    }

    public void NoteIdle() => m_HasIdle = true;

    public void Run(float deltaTime)
    {
        // Merged before dropping, since an arrival may have gone idle while it waited.
        MergeArrivals();
        DropIdle();
        long run = ++Runs;
        foreach (var (_, component) in m_Entries)
        {
            if (component.IsLive && component.LiveSinceRun < run)
                component.Run(phase, deltaTime);
        }
    }

    private void MergeArrivals()
    {
        if (m_Arrivals.Count == 0)
            return;

        m_Arrivals.Sort(s_ByPlace);
        int old = m_Entries.Count - 1;
        m_Entries.AddRange(m_Arrivals);
        // Fills from the back, so no old entry is overwritten before it has moved: with 1, 4 and
        // arrival 2, the 4 moves up and 2 takes its slot.
        for (int fresh = m_Arrivals.Count - 1, slot = m_Entries.Count - 1; fresh >= 0; slot--)
            m_Entries[slot] = old >= 0 && m_Entries[old].Place > m_Arrivals[fresh].Place ? m_Entries[old--] : m_Arrivals[fresh--];
        m_Arrivals.Clear();
    }

    private void DropIdle()
    {
        if (!m_HasIdle)
            return;

        // Closes the gaps without changing the order; a cleared bit lets Add list the component
        // again.
        int kept = 0;
        for (int i = 0; i < m_Entries.Count; i++)
        {
            var entry = m_Entries[i];
            if (entry.Component.IsLive)
                m_Entries[kept++] = entry;
            else
                entry.Component.ListedPhases &= ~m_Bit;
        }

        m_Entries.RemoveRange(kept, m_Entries.Count - kept);
        m_HasIdle = false;
    }

    private readonly record struct Entry(long Place, Component Component);
}
