using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>
/// The ordered children of an object, or the roots of the scene. One that leaves only leaves a gap, closed when the list is next read,
/// so that thousands of siblings can go one by one in any order.
/// </summary>
internal sealed class ChildList
{
    private const int NoGap = int.MaxValue;

    private readonly List<SceneObject> m_Slots = [];
    private int m_FirstGap = NoGap;

    public ReadOnlySpan<SceneObject> Items
    {
        get
        {
            if (m_FirstGap != NoGap)
                CloseGaps();
            return CollectionsMarshal.AsSpan(m_Slots);
        }
    }

    public int IndexOf(SceneObject child) => Items.Length > 0 && child.Slot.List == this ? child.Slot.Index : -1;

    public void Add(SceneObject child)
    {
        // Half empty before it may grow, or a list that is never read would close its gaps at every arrival.
        if (m_Slots.Count == m_Slots.Capacity && m_FirstGap != NoGap)
            m_Slots.EnsureCapacity(2 * Items.Length);

        child.Slot = (this, m_Slots.Count);
        m_Slots.Add(child);
    }

    public void Insert(int index, SceneObject child)
    {
        index = Math.Clamp(index, 0, Items.Length);
        m_Slots.Insert(index, child);
        for (int i = index; i < m_Slots.Count; i++)
            m_Slots[i].Slot = (this, i);
    }

    public void Remove(SceneObject child)
    {
        m_FirstGap = Math.Min(m_FirstGap, child.Slot.Index);
        child.Slot = default;
    }

    private void CloseGaps()
    {
        int kept = m_FirstGap;
        for (int i = kept; i < m_Slots.Count; i++)
        {
            var child = m_Slots[i];
            if (child.Slot.List != this || child.Slot.Index != i)
                continue;

            child.Slot.Index = kept;
            m_Slots[kept++] = child;
        }

        m_Slots.RemoveRange(kept, m_Slots.Count - kept);
        m_FirstGap = NoGap;
    }
}
