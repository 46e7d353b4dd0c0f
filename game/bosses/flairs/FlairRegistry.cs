namespace Veyldrift.Bosses;

/// <summary>Makes the flair of a boss; most have none of their own. The compiler lists the classes with a <see cref="FlairAttribute"/>.</summary>
internal static partial class FlairRegistry
{
    private static readonly Dictionary<string, Func<BossFlair>> s_Flairs =
        FindAll().ToDictionary(static it => it.Says.Boss, static it => it.Make);

    public static IEnumerable<string> Bosses => s_Flairs.Keys;

    public static BossFlair Create(string bossId) => s_Flairs.TryGetValue(bossId, out var make) ? make() : new NeutralFlair();

    private static partial Registered<FlairAttribute, BossFlair>[] FindAll();
}
