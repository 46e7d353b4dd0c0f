using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Makes the brain of an archetype. The compiler lists the classes with a <see cref="BrainAttribute"/>.</summary>
internal static partial class BrainRegistry
{
    private static readonly Dictionary<EnemyArchetype, Func<EnemyBrain>> s_Brains =
        FindAll().ToDictionary(static it => it.Says.Archetype, static it => it.Make);

    public static EnemyBrain Create(EnemyArchetype archetype) =>
        s_Brains.TryGetValue(archetype, out var make) ? make() : throw new InvalidOperationException($"No class has [Brain({archetype})].");

    private static partial Registered<BrainAttribute, EnemyBrain>[] FindAll();
}
