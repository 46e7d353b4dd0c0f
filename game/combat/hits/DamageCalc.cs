/*
 * Turns base values, hero stats and a weapon into finished DamageInfo values, and into fire rates,
 * energy costs and scale factors. The short FromPlayer overload fills a PlayerHitSpec from the
 * weapon in hand and passes it to the full one, which applies bonuses, crit, status and target
 * multipliers. FromEnemy uses the run's multiplier and the source's status instead. Single stats
 * are read through Stat, which supplies a fallback when the player or the stats are missing. No
 * state is kept here, though crits draw from the shared random source.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.CombatSystems;

/// <summary>Every damage formula, and what a hero's stats do to a weapon.</summary>
public static class DamageCalc
{
    private const float SmallestDamageFactor = 0.1f;
    private const float AffinityFactor = 1.1f;
    private const float CritChanceWithoutStats = 0.05f;
    private const float CritDamageWithoutStats = 1.5f;
    private const float DefaultAttacksPerSecond = 2f;
    private const float FewestAttacksPerSecond = 0.05f;
    private const float MostAttacksPerSecond = 30f;
    private const float SlowestAttackFactor = 0.2f;
    private const float SlowestStatusFactor = 0.05f;
    private const float SmallestScale = 0.3f;

    /// <summary>A known target adds the boss and elite bonuses.</summary>
    public static DamageInfo FromPlayer(IPlayer? player, in PlayerHitSpec spec, IDamageable? target = null)
    {
        // Stat bonuses are summed before they multiply, and the later steps multiply in turn: base
        // 10 with bonuses of 0.5 gives 15, affinity makes it 16.5, and a crit at 1.5 makes it
        // 24.75. Bonuses below -0.9 stop at a tenth of the base.
        var hit = new DamageInfo
        {
            Amount = MathF.Max(0f, spec.BaseDamage) * MathF.Max(SmallestDamageFactor, 1f + DamageBonus(player, spec)),
            Element = spec.Element,
            IsCrit = RollsCrit(player, spec),
            Direction = spec.Direction,
            Knockback = Knockback(player, spec.Knockback),
            SourceTeam = Team.Player,
            Source = player.OrNone()?.SceneObject,
            Flags = spec.Flags,
        };
        if (HasAffinity(player, spec.Weapon))
            hit.Amount *= AffinityFactor;
        // The floor of 1 keeps a crit from being weaker than a plain hit.
        if (hit.IsCrit)
            hit.Amount *= MathF.Max(1f, Stat(player, StatType.CritDamage, CritDamageWithoutStats));
        if (spec.Status != StatusType.None)
            AddStatus(ref hit, player, spec.Status, spec.StatusChance, spec.StatusPower, spec.StatusDuration);
        return ApplyTargetMultipliers(hit, player, target);
    }

    /// <summary>A blow or a shot that is no skill borrows knockback, crit chance and status from the weapon in hand.</summary>
    public static DamageInfo FromPlayer(
        IPlayer? player, float baseDamage, Element element, DamageFlags flags, float extraCritChance = 0f, IDamageable? target = null)
    {
        // A skill gets no weapon even when it is also flagged as melee, and without a weapon there
        // is no affinity bonus either.
        bool isWeaponHit = (flags & (DamageFlags.Melee | DamageFlags.Projectile)) != 0 && (flags & DamageFlags.Skill) == 0;
        var weapon = isWeaponHit ? player.OrNone()?.Weapons?.Current : null;
        var spec = new PlayerHitSpec
        {
            BaseDamage = baseDamage,
            Element = element,
            Flags = flags,
            ExtraCritChance = extraCritChance,
            Weapon = weapon,
            Knockback = weapon?.Knockback ?? 0f,
        };
        // A hit of another element than the weapon's doesn't carry the weapon's status, though it
        // keeps the knockback and crit chance.
        if (weapon is not null && weapon.Element == element)
        {
            spec.Status = weapon.Status;
            spec.StatusChance = weapon.StatusChance;
            spec.StatusPower = weapon.StatusPower;
            spec.StatusDuration = weapon.StatusDuration;
        }
        return FromPlayer(player, spec, target);
    }

    /// <summary>A power or duration of 0 or less stands for the status's default.</summary>
    public static void AddStatus(ref DamageInfo hit, IPlayer? player, StatusType status, float chance, float power, float duration)
    {
        hit.Status = status;
        hit.StatusChance = Maths.Clamp01(chance + Stat(player, StatType.StatusChance));
        // The default is put in before the hero's stats are applied, so they act on it too; the
        // duration is not changed by stats.
        hit.StatusPower = StatRules.HeroStatusPower(player.OrNone()?.Stats, status, power > 0f ? power : StatusRules.DefaultPower(status));
        hit.StatusDuration = duration > 0f ? duration : StatusRules.DefaultDuration(status);
    }

    /// <summary>What the hero's stats make of a push.</summary>
    public static float Knockback(IPlayer? player, float knockback) =>
        knockback > 0f ? knockback * Factor(player, StatType.Knockback, least: 0f) : knockback;

    /// <summary>
    /// FromPlayer has already run this for the target it was given, so running it again on that hit
    /// multiplies twice. A boss that is also elite gets both factors.
    /// </summary>
    public static DamageInfo ApplyTargetMultipliers(DamageInfo info, IPlayer? player, IDamageable? target)
    {
        var health = CombatUtil.HealthOf(target);
        if (health.Exists() && health.IsBoss)
            info.Amount *= Factor(player, StatType.BossDamage, least: 0f);
        if (health.Exists() && health.IsElite)
            info.Amount *= Factor(player, StatType.EliteDamage, least: 0f);
        return info;
    }

    /// <summary>The hero's class prefers the weapon's kind, or the weapon was made for the class.</summary>
    public static bool HasAffinity(IPlayer? player, WeaponDef? weapon)
    {
        if (!player.Exists() || weapon is null)
            return false;

        // The empty check keeps a weapon made for no class from matching a hero whose class id is
        // empty too.
        return player.Class?.PreferredArchetypes.Contains(weapon.Archetype) == true
            || (!string.IsNullOrEmpty(weapon.ClassAffinity) && weapon.ClassAffinity == player.ClassId);
    }

    public static DamageInfo FromEnemy(SceneObject? source, float baseDamage, Element element, DamageFlags flags)
    {
        // Base 10 with a run multiplier of 1.5 and a status multiplier of 0.8 ends as 12.
        float amount = MathF.Max(0f, baseDamage) * RunDamageMultiplier();
        if (CombatUtil.StatusOf(source).OrNone() is { } status)
            amount *= MathF.Max(0f, status.OutgoingDamageMultiplier);
        return DamageInfo.Simple(amount, Team.Enemy, source, element: element) with { Flags = flags };
    }

    /// <summary>
    /// Falls back to 1 outside a run and for a multiplier of 0 or less, so enemies then keep their
    /// base damage.
    /// </summary>
    public static float RunDamageMultiplier() =>
        GameServices.Get<IRunService>() is { InRun: true, EnemyDamageMultiplier: > 0f and var multiplier } ? multiplier : 1f;

    /// <summary>Attacks a second; chill and haste count.</summary>
    public static float FireRate(WeaponDef? def, IPlayer? owner)
    {
        float rate = Rate(def);
        rate *= Factor(owner, StatType.AttackSpeed, SlowestAttackFactor);
        // Applied after attack speed and with its own floor: 4 attacks a second with an attack
        // speed bonus of 0.25 make 5, and a speed multiplier of 0.5 makes that 2.5.
        if (OwnStatus(owner).OrNone() is { } status)
            rate *= MathF.Max(SlowestStatusFactor, status.SpeedMultiplier);
        return Maths.Clamp(rate, FewestAttacksPerSecond, MostAttacksPerSecond);
    }

    /// <summary>What the weapon would do if nothing had been rolled on it.</summary>
    public static float BaseFireRate(WeaponDef? def) => Rate(def?.Base);

    public static IStatusReceiver? OwnStatus(IPlayer? player) => CombatUtil.StatusOf(player.OrNone()?.SceneObject);

    /// <summary>
    /// The clamp keeps a negative reduction from raising the cost: a cost of 8 becomes 6 at 0.25,
    /// stays 8 at -0.5 and is 0 from 1 upwards.
    /// </summary>
    public static float EnergyCost(WeaponDef? def, IPlayer? owner) =>
        def is { EnergyCost: > 0f } ? def.EnergyCost * (1f - Maths.Clamp01(Stat(owner, StatType.EnergyCostReduction))) : 0f;

    public static float AreaScale(IPlayer? owner) => Factor(owner, StatType.AreaSize, SmallestScale);

    public static float ProjectileSpeedScale(IPlayer? owner) => Factor(owner, StatType.ProjectileSpeed, SmallestScale);

    public static int ExtraProjectiles(IPlayer? owner) => Count(owner, StatType.ExtraProjectiles);

    public static int ExtraPierce(IPlayer? owner) => Count(owner, StatType.Pierce);

    private static float Rate(WeaponDef? def) => def is { AttacksPerSecond: > 0f } ? def.AttacksPerSecond : DefaultAttacksPerSecond;

    /// <summary>
    /// The fallback counts only when the player or the stats are missing; a stat that is 0 stays 0.
    /// </summary>
    private static float Stat(IPlayer? player, StatType stat, float withoutStats = 0f) => player.OrNone()?.Stats?.Get(stat) ?? withoutStats;

    private static float Factor(IPlayer? player, StatType bonus, float least) => MathF.Max(least, 1f + Stat(player, bonus));

    private static int Count(IPlayer? player, StatType stat) => Math.Max(0, Maths.RoundToInt(Stat(player, stat)));

    private static float DamageBonus(IPlayer? player, in PlayerHitSpec spec)
    {
        float bonus = Stat(player, StatType.Damage);
        if (spec.Element != Element.Physical)
            bonus += Stat(player, StatRules.ElementStat(spec.Element));
        if ((spec.Flags & DamageFlags.Skill) != 0)
            bonus += Stat(player, StatType.SkillDamage);
        return bonus;
    }

    private static bool RollsCrit(IPlayer? player, in PlayerHitSpec spec)
    {
        float chance = Stat(player, StatType.CritChance, CritChanceWithoutStats) + (spec.Weapon?.CritChance ?? 0f) + spec.ExtraCritChance;
        // NoCrit wins over ForceCrit, and the random draw is made only when neither is set.
        return !spec.NoCrit && (spec.ForceCrit || SharedRandom.Value < chance);
    }
}
