namespace Veyldrift.UI;

/// <summary>
/// The rows or cells of a list. Each refresh takes as many as it needs, which then stand in that order; those left over are hidden, and
/// none is made twice.
/// </summary>
/// <param name="make">Builds one more view.</param>
/// <param name="objectOf">What is shown and hidden of a view.</param>
public sealed class HubViewPool<T>(Func<T> make, Func<T, SceneObject> objectOf) where T : class
{
    private readonly List<T> m_Views = [];
    private int m_Used;

    /// <summary>The views of the last refresh, in its order.</summary>
    public IEnumerable<T> Shown => m_Views.Take(m_Used);

    public int Count => m_Used;

    public void Begin() => m_Used = 0;

    public T Next()
    {
        if (m_Used == m_Views.Count)
            m_Views.Add(make());

        var view = m_Views[m_Used++];
        var shown = objectOf(view);
        shown.Active = true;
        shown.MoveToLast();
        return view;
    }

    public void End()
    {
        for (int i = m_Used; i < m_Views.Count; i++)
            objectOf(m_Views[i]).Active = false;
    }
}
