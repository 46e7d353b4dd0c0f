namespace Veyldrift.Core;

/// <summary>The kinds of row in the <see cref="ServiceTable"/>. Where a row takes <c>keep</c>, that is handed the new service.</summary>
internal static class Install
{
    /// <summary>A component on a child of the root, not registered.</summary>
    public static InstallStep Child<T>(string name, Action<T>? keep = null) where T : Component, new() => root =>
    {
        var service = root.CreateServiceObject<T>(name);
        keep?.Invoke(service);
    };

    /// <summary>A component on a child of the root, registered under its interface.</summary>
    public static InstallStep Child<T, TContract>(string name, Action<T>? keep = null)
        where T : Component, TContract, new() where TContract : class =>
        Child<T>(name, service => Register<T, TContract>(service, keep));

    /// <summary>An ordinary object, registered under its interface.</summary>
    public static InstallStep Plain<T, TContract>() where T : TContract, new() where TContract : class =>
        _ => GameServices.Register<TContract>(new T());

    public static InstallStep Call(Action install) => _ => install();

    public static InstallStep InDevelopment(InstallStep step) => root =>
    {
        if (App.IsDevelopment)
            step(root);
    };

    /// <summary>Rows that the game can do without: a failure is logged after the given words and skips only the rest of these.</summary>
    public static InstallStep Guarded(string failureWords, params InstallStep[] steps) => root =>
    {
        try
        {
            foreach (var step in steps)
                step(root);
        }
        catch (Exception exception)
        {
            Log.Error(failureWords + exception);
        }
    };

    private static void Register<T, TContract>(T service, Action<T>? keep) where T : TContract where TContract : class
    {
        GameServices.Register<TContract>(service);
        keep?.Invoke(service);
    }
}
