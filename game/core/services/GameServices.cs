using Veyldrift.Contracts;

namespace Veyldrift.Core;

/// <summary>Where subsystems find each other. Look a service up when it is needed, and carry on without it when there is none.</summary>
public static class GameServices
{
    private static readonly Dictionary<Type, object> s_Map = [];

    /// <summary>The service is found under <typeparamref name="T"/> alone, and replaces whatever served it before.</summary>
    public static void Register<T>(T service) where T : class
    {
        ArgumentNullException.ThrowIfNull(service);
        s_Map[typeof(T)] = service;
    }

    public static void Unregister<T>() where T : class => s_Map.Remove(typeof(T));

    /// <summary>The acting player's own service comes before the shared one. A destroyed service counts as none.</summary>
    public static T? Get<T>() where T : class
    {
        if (!Party.TryGetActingService(typeof(T), out object? service))
            service = s_Map.GetValueOrDefault(typeof(T));
        return service is IDestroyable { IsDestroyed: true } ? null : (T?)service;
    }

    internal static void ResetStatics() => s_Map.Clear();
}
