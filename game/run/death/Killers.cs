using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Run;

/// <summary>What stands behind a killing blow, as the results tell it.</summary>
internal static class Killers
{
    private const string UnknownKey = "ui.run.killer_unknown";
    private const string HiddenBossKey = "ui.bosses.unknown_name";
    private const string Reaper = "veyl_reaper";

    public static string UnknownName => Loc.T(UnknownKey);

    public static LastHit Classify(DamageInfo hit)
    {
        if (hit.Has(DamageFlags.Hazard))
            return LastHit.Hazard;
        if (BossOf(hit.Source) is { } boss)
            return boss.Id == Reaper ? LastHit.Reaper : LastHit.Boss;
        return EnemyOf(hit.Source).OrNone() is { IsElite: true } ? LastHit.Elite : LastHit.Enemy;
    }

    public static string NameOf(SceneObject? killer) => DefOf(killer) switch
    {
        BossDef boss when SecretMinis.IsHidden(boss) => Loc.T(HiddenBossKey),
        { } def => RunText.NameOf(def),
        _ => UnknownName,
    };

    public static string KeyOf(SceneObject? killer) => DefOf(killer) switch
    {
        BossDef boss when SecretMinis.IsHidden(boss) => HiddenBossKey,
        { } def => def.NameKey,
        _ => UnknownKey,
    };

    private static Def? DefOf(SceneObject? killer) => BossOf(killer) ?? (Def?)EnemyOf(killer).OrNone()?.Def;

    private static BossDef? BossOf(SceneObject? source) => source.OrNone()?.GetInParents<IBoss>().OrNone()?.Def;

    private static IEnemy? EnemyOf(SceneObject? source) => source.OrNone()?.GetInParents<IEnemy>();
}
