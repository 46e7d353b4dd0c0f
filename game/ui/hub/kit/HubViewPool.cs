namespace Veyldrift.UI;

/// <summary>
/// The rows or cells of a list. Each refresh takes as many as it needs, which then stand in that order; those left over are hidden, and
/// are taken up again before another is made.
/// </summary>
/// <param name="make">Builds one more view.</param>
/// <param name="objectOf">What is shown and hidden of a view.</param>
public sealed class HubViewPool<T>(Func<T> make, Func<T, SceneObject> objectOf) where T : class
{
    private readonly List<(object? Thing, T View)> m_Shown = [];

    // What the last refresh has shown, until this one asks for it.
    private readonly List<(object? Thing, T View)> m_Before = [];
    private readonly Stack<T> m_Spare = [];

    /// <summary>The views of the last refresh, in its order.</summary>
    public IEnumerable<T> Shown => m_Shown.Select(static shown => shown.View);

    public int Count => m_Shown.Count;

    public void Begin()
    {
        m_Before.AddRange(m_Shown);
        m_Shown.Clear();
    }

    /// <param name="thing">
    /// What the view will show, in a list that may sort itself anew: it keeps its view wherever it goes, and with it a gamepad's focus.
    /// </param>
    public T Next(object? thing = null)
    {
        int known = m_Before.FindIndex(before => Equals(before.Thing, thing));
        var view = known >= 0 ? m_Before[known].View : m_Spare.TryPop(out var spare) ? spare : make();
        if (known >= 0)
            m_Before.RemoveAt(known);

        m_Shown.Add((thing, view));
        var shown = objectOf(view);
        shown.Active = true;
        shown.MoveToLast();
        return view;
    }

    public void End()
    {
        foreach (var (_, view) in m_Before)
        {
            objectOf(view).Active = false;
            m_Spare.Push(view);
        }

        m_Before.Clear();
    }
}
