using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>The one question to ask of a reference to a scene object, component or asset.</summary>
public static class Existence
{
    /// <summary>False for none and for destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this IDestroyable? thing) => thing is { IsDestroyed: false };

    /// <summary>The thing, or none if it has been destroyed. A test for null may follow this call directly.</summary>
    public static T? OrNone<T>(this T? thing) where T : class, IDestroyable => thing.Exists() ? thing : null;

    /// <summary><see cref="Exists"/> for a reference of any type, such as an owner or a service.</summary>
    public static bool IsPresent([NotNullWhen(true)] object? thing) => thing is not (null or IDestroyable { IsDestroyed: true });
}
