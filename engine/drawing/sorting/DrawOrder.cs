/*
 * Turns the live renderers into one list from back to front in which the members of a sorting
 * group stay together. Cull adds a key for each renderer in view and for each group around it, the
 * keys are sorted, and Unfold walks them from the root, putting a group's members in its place.
 * Group numbers last for one Sort, and the returned list is refilled by the next call.
 */
namespace Veyldrift.Engine;

/// <summary>Finds the renderers in a camera's view and puts them in order from back to front.</summary>
internal sealed class DrawOrder
{
    // Units; outlines reach a little beyond their renderer's bounds.
    private const float ViewMargin = 0.5f;

    /// <summary>
    /// Stands for the outermost level and also for a group without a number yet; the null that Sort
    /// adds first keeps real groups from getting it.
    /// </summary>
    private const int Root = 0;

    private readonly List<Renderer> m_Sorted = [];

    // By group number: the group, and where its members begin once the keys are sorted.
    private readonly List<SortingGroup?> m_Groups = [];
    private readonly List<int> m_GroupStarts = [];

    private readonly SortKeys m_Keys = new();
    private readonly List<Component> m_Members = [];

    public List<Renderer> Sort(Camera camera, Rect view)
    {
        m_Sorted.Clear();
        m_Groups.Add(null);
        try
        {
            Cull(camera, new Bounds(view.Center, view.Grown(ViewMargin).Size));
            Arrange(m_Keys.Sort());
            return m_Sorted;
        }
        finally
        {
            // Must run even after an exception: a group that kept its number would be taken for
            // already added next time, and would get no key.
            Forget();
        }
    }

    private void Cull(Camera camera, Bounds view)
    {
        foreach (ref var entry in RendererList.Live.Entries)
        {
            if (entry.IsStale)
                entry.Refresh();
            if (!entry.Bounds.Intersects(view) || !camera.Sees(entry.Renderer))
                continue;

            var renderer = entry.Renderer;
            int group = NumberOf(SortingGroup.Around(renderer.Owner));
            Add(renderer, group, renderer.SortingLayer, renderer.SortingOrder, renderer.IsBackdrop);
        }
    }

    /// <summary>A group joins the sorting when the first of its members is seen.</summary>
    private int NumberOf(SortingGroup? group)
    {
        if (group is not { Number: Root })
            return group?.Number ?? Root;

        // The outer group is numbered first, because that call may itself add to m_Groups and so
        // change the number this one gets.
        int outer = group.SortsAtRoot ? Root : NumberOf(SortingGroup.Around(group.Owner.Parent));
        group.Number = m_Groups.Count;
        m_Groups.Add(group);
        Add(group, outer, group.SortingLayer, group.SortingOrder, isBackdrop: false);
        return group.Number;
    }

    private void Add(Component member, int group, SortingLayer layer, int order, bool isBackdrop)
    {
        // Both lists grow together, since a key's Index is the place of its member in m_Members.
        m_Keys.Add(group, layer.Value, order, isBackdrop, member.Owner.Transform.Position.Y, member.Id);
        m_Members.Add(member);
    }

    private void Arrange(ReadOnlySpan<SortKeys.Key> keys)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            // A group is numbered only when something in it is added, so sorted keys have no gaps
            // in their group numbers. Groups 0, 0, 1, 2, 2 give the starts 0, 2, 3.
            if (keys[i].Group == m_GroupStarts.Count)
                m_GroupStarts.Add(i);
        }

        // The closing entry, 5 in that example, gives the last group an end.
        m_GroupStarts.Add(keys.Length);
        if (keys.Length > 0)
            Unfold(keys, Root);
    }

    private void Unfold(ReadOnlySpan<SortKeys.Key> keys, int group)
    {
        foreach (ref readonly var key in keys[m_GroupStarts[group]..m_GroupStarts[group + 1]])
        {
            if (m_Members[key.Index] is SortingGroup inner)
                Unfold(keys, inner.Number);
            else
                m_Sorted.Add((Renderer)m_Members[key.Index]);
        }
    }

    private void Forget()
    {
        foreach (var group in m_Groups)
            group?.Number = Root;
        m_Groups.Clear();
        m_GroupStarts.Clear();
        m_Members.Clear();
        m_Keys.Clear();
    }
}
