using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Makes what an affix does. The compiler lists the classes with an <see cref="AffixAttribute"/>.</summary>
internal static partial class AffixRegistry
{
    private static readonly Dictionary<EliteAffix, Func<EliteAffixBehaviour>> s_Affixes =
        FindAll().ToDictionary(static it => it.Says.Affix, static it => it.Make);

    public static EliteAffixBehaviour Create(EliteAffix affix) =>
        s_Affixes.TryGetValue(affix, out var make) ? make() : throw new InvalidOperationException($"No class has [Affix({affix})].");

    private static partial Registered<AffixAttribute, EliteAffixBehaviour>[] FindAll();
}
