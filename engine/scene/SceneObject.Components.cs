namespace Veyldrift.Engine;

public sealed partial class SceneObject
{
    // What is in use never changes in place, so that hooks may add and destroy while it is walked.
    private ArraySegment<Component> m_Components = ArraySegment<Component>.Empty;
    private bool m_HasLostComponents;

    /// <summary>All components in order of adding.</summary>
    public ReadOnlySpan<Component> Components
    {
        get
        {
            if (Read(m_HasLostComponents))
                DropLostComponents();
            return m_Components;
        }
    }

    /// <summary>Adds a component. On an active object its created and enabled hooks run at once, and their failure is thrown.</summary>
    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        component.UpdatePresence();
        component.CallLifeHooks(handOnFailure: true);
        return component;
    }

    /// <summary>The first component of the class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in Components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest one on this object or an ancestor, inactive ones included.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? m_Parent?.GetInParents<T>();

    /// <summary>The first one on this object or below it, parents before children.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInScene)
            return null;
        if (Get<T>() is { } own)
            return own;

        foreach (var child in Children)
        {
            if (child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Empties the list and fills it with the object's components of the class or interface.</summary>
    public void GetAll<T>(List<T> results) where T : class
    {
        results.Clear();
        AppendOwn(results);
    }

    /// <summary>Empties the list and fills it from this object and all below it, parents before children.</summary>
    public void GetAllInChildren<T>(List<T> results, bool includeInactive = false) where T : class
    {
        results.Clear();
        AppendSubtree(results, includeInactive);
    }

    internal void AppendSubtree<T>(List<T> results, bool includeInactive) where T : class
    {
        if (!includeInactive && !IsActiveInScene)
            return;

        AppendOwn(results);
        foreach (var child in Children)
            child.AppendSubtree(results, includeInactive);
    }

    internal void Attach(Component component)
    {
        bool alive = CanWrite;
        int count = Components.Length;
        var store = m_Components.Array!;
        if (count == store.Length)
            Array.Resize(ref store, 2 * count + 1);
        store[count] = component;
        m_Components = new(store, 0, count + 1);
        component.Attach(this, ComponentKind.Of(component.GetType()));
        m_Transform.IsWatched |= component.Kind.WatchesPlace;
        if (!alive)
            component.Destroy();
    }

    /// <summary>A destroyed object keeps its components, so that their last hooks still find each other.</summary>
    internal void NoteLostComponent() => m_HasLostComponents |= !IsDestroyed;

    /// <summary>Not before the next look, so that thousands of colliders can leave one object one by one.</summary>
    private void DropLostComponents()
    {
        m_Components = m_Components.Where(static component => !component.IsDestroyed).ToArray();
        m_HasLostComponents = false;
    }

    private void AppendOwn<T>(List<T> results) where T : class
    {
        foreach (var component in Components)
        {
            if (component is T found)
                results.Add(found);
        }
    }
}
