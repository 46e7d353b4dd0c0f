namespace Veyldrift.Core;

/// <summary>Reuses scene objects that come and go often. It has no limit, and never destroys what it made.</summary>
public static class Pool
{
    private static readonly Dictionary<SceneObject, Stack<SceneObject>> s_FreeByTemplate = [];

    // A listener may spawn or despawn in its turn, so every depth of the call needs a list of its own.
    private static readonly Stack<List<IPoolable>> s_SpareLists = [];

    private static SceneObject? s_Root;

    /// <summary>Where the free instances wait, inactive.</summary>
    public static SceneObject Root => s_Root.Exists() ? s_Root : s_Root = new SceneObject("[Pool]");

    /// <summary>The instance that came back last, activated; else a new copy, which is active only if the template is.</summary>
    public static SceneObject? Spawn(SceneObject? template, Vector2 position, float rotation = 0f, SceneObject? parent = null)
    {
        if (!template.Exists())
            return null;

        if (!s_FreeByTemplate.TryGetValue(template, out var free))
            s_FreeByTemplate[template] = free = [];

        var instance = TakeFrom(free);
        if (instance.Exists())
        {
            instance.SetParent(parent);
            instance.Transform.Position = position;
            instance.Transform.Rotation = rotation;
            instance.Active = true;
        }
        else
        {
            instance = template.Copy(parent, position, rotation);
            instance.GetOrAdd<Ticket>().Home = free;
        }

        Tell(instance, static listener => listener.OnSpawned());
        return instance;
    }

    /// <summary>Releases an object of any origin: what the pool made goes back, anything else is destroyed.</summary>
    public static void Despawn(SceneObject? instance)
    {
        if (!instance.Exists() || !App.IsRunning)
            return;

        var ticket = instance.Get<Ticket>();
        if (!ticket.Exists() || ticket.Home is not { } free)
        {
            instance.Destroy();
            return;
        }

        if (!instance.Active)
            return;

        Tell(instance, static listener => listener.OnDespawned());
        instance.Active = false;
        instance.SetParent(Root);
        free.Push(instance);
    }

    internal static void ResetStatics()
    {
        s_FreeByTemplate.Clear();
        s_Root = null;
    }

    private static SceneObject? TakeFrom(Stack<SceneObject> free)
    {
        while (free.TryPop(out var instance))
        {
            if (instance.Exists())
                return instance;
        }

        return null;
    }

    private static void Tell(SceneObject instance, Action<IPoolable> news)
    {
        var listeners = s_SpareLists.TryPop(out var spare) ? spare : [];
        instance.GetAllInChildren(listeners, includeInactive: true);
        foreach (var listener in listeners)
        {
            // One that an earlier listener has released, such as a pickup's beam, has heard already.
            if (listener.Exists() && listener.SceneObject.IsAtOrBelow(instance))
                news(listener);
        }

        listeners.Clear();
        s_SpareLists.Push(listeners);
    }

    /// <summary>An instance carries its own way home, so the pool holds nothing of one that is destroyed while in use.</summary>
    private sealed class Ticket : Component
    {
        public Stack<SceneObject>? Home { get; set; }
    }
}
