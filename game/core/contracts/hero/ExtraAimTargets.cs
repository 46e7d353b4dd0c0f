namespace Veyldrift.Contracts;

/// <summary>What the aim assist may lock on to besides enemies and bosses, such as the treasure goblin.</summary>
public static class ExtraAimTargets
{
    /// <summary>The aim assist drops the entries that have been destroyed.</summary>
    public static List<Transform> All { get; } = [];

    internal static void ResetStatics() => All.Clear();
}
