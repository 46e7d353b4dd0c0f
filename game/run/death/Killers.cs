/*
 * Answers who struck a blow, so that the results can name the killer and pick a tip. Classify
 * serves landed hits, while NameOf and KeyOf serve deaths; they look from the source up through
 * its parents for a boss first, then for an enemy. Where neither is found, the hazard flag
 * decides.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Run;

/// <summary>What stands behind a killing blow, as the results tell it.</summary>
internal static class Killers
{
    private const string UnknownKey = "ui.run.killer_unknown";
    private const string HazardKey = "ui.player.killer_hazard";
    private const string HiddenBossKey = "ui.bosses.unknown_name";
    private const string Reaper = "veyl_reaper";

    public static string UnknownName => Loc.T(UnknownKey);

    public static LastHit Classify(DamageInfo hit)
    {
        // What a foe has left on the floor is told as its deed.
        if (BossOf(hit.Source) is { } boss)
            return boss.Id == Reaper ? LastHit.Reaper : LastHit.Boss;
        if (EnemyOf(hit.Source).OrNone() is { } enemy)
            return enemy.IsElite ? LastHit.Elite : LastHit.Enemy;
        // With no boss, enemy or hazard flag the blow still counts as Enemy, so a classified hit
        // is never None.
        return hit.Has(DamageFlags.Hazard) ? LastHit.Hazard : LastHit.Enemy;
    }

    /// <summary>
    /// A hidden boss goes through KeyOf instead, which gives the placeholder key and so keeps its
    /// name secret.
    /// </summary>
    public static string NameOf(EntityDiedEvent death) =>
        DefOf(death.Killer) is { } def && !IsHidden(def) ? RunText.NameOf(def) : Loc.T(KeyOf(death));

    public static string KeyOf(EntityDiedEvent death) => DefOf(death.Killer) switch
    {
        { } def when IsHidden(def) => HiddenBossKey,
        { } def => def.NameKey,
        _ when death.Info.Has(DamageFlags.Hazard) => HazardKey,
        _ => UnknownKey,
    };

    private static bool IsHidden(Def def) => def is BossDef boss && SecretMinis.IsHidden(boss);

    private static Def? DefOf(SceneObject? killer) => BossOf(killer) ?? (Def?)EnemyOf(killer).OrNone()?.Def;

    private static BossDef? BossOf(SceneObject? source) => source.OrNone()?.GetInParents<IBoss>().OrNone()?.Def;

    private static IEnemy? EnemyOf(SceneObject? source) => source.OrNone()?.GetInParents<IEnemy>();
}
