using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>The one question to ask of a reference to a scene object, component or asset.</summary>
public static class Existence
{
    /// <summary>False for none and for destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this IDestroyable? thing) => thing is { IsDestroyed: false };
}
