using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>
/// The hits of effects and skills. They are the hero's own: its stats are in them, its effects may change them, and they count as landed
/// by it. Each target has a crit roll of its own.
/// </summary>
internal static class Hit
{
    private const float ShortestDirection = 0.01f;
    private const float NoCritChance = -10f;

    /// <summary>A finished hit that brings no status of its own. One for a known target holds the boss and elite bonuses.</summary>
    public static DamageInfo Make(
        IPlayer player, float damage, Element element, DamageFlags flags, Health? target = null, float extraCrit = 0f,
        bool allowCrit = true) =>
        DamageCalc.FromPlayer(player, damage, element, flags, allowCrit ? extraCrit : NoCritChance, target);

    public static void WithStatus(ref DamageInfo hit, IPlayer player, StatusSpec status)
    {
        if (!status.IsNone)
            DamageCalc.AddStatus(ref hit, player, status.Type, status.Chance, status.Power, status.Duration);
    }

    /// <summary>The direction may have any length; without one it pushes upwards. Without a knockback the hit keeps its own.</summary>
    public static void Knock(ref DamageInfo hit, IPlayer player, Vector2 direction, float knockback)
    {
        hit.Direction = direction.Length > ShortestDirection ? direction.Normalized : Vector2.Up;
        if (knockback > 0f)
            hit.Knockback = DamageCalc.Knockback(player, knockback);
    }

    public static DamageResult Apply(Health? target, in DamageInfo hit) =>
        HitApplier.Apply(hit, target, applyTargetMultipliers: false, hitPoint: default, spawnFx: false);

    /// <summary>A crit is left as it is.</summary>
    public static DamageInfo ForceCrit(IPlayer player, DamageInfo hit)
    {
        if (!hit.IsCrit)
            hit.Amount *= MathF.Max(1f, player.Stats.Get(StatType.CritDamage));
        hit.IsCrit = true;
        return hit;
    }

    public static DamageResult Single(
        IPlayer? player, Health? target, float damage, Element element, DamageFlags flags, Vector2 direction = default,
        float knockback = 0f, StatusSpec status = default, float extraCrit = 0f)
    {
        if (!player.Exists() || !CombatUtil.IsAlive(target))
            return new() { Ignored = true };

        var hit = Make(player, damage, element, flags, target, extraCrit);
        WithStatus(ref hit, player, status);
        Knock(ref hit, player, direction, knockback);
        return Apply(target, hit);
    }

    /// <summary>Deals a share of a hit that has landed to somebody else. A crit stays one, a status is left out.</summary>
    public static void Echo(IPlayer player, DamageInfo landed, Health target, Element element, float share, Vector2 direction)
    {
        var echo = landed with
        {
            Amount = share * landed.Amount,
            Element = element,
            Status = StatusType.None,
            StatusChance = 0f,
            Flags = landed.Flags | AbilityFlags.Proc,
        };
        Knock(ref echo, player, direction, knockback: 1f);
        Apply(target, echo);
    }

    /// <summary>Hits everything around a point, breakable things included, and pushes it away. Returns how many took the hit.</summary>
    public static int Area(
        IPlayer? player, Vector2 center, float radius, float damage, Element element, DamageFlags flags, float knockback = 0f,
        StatusSpec status = default)
    {
        int landed = 0;
        using var targets = Targets.InRadius(center, radius, includeNeutral: true);
        foreach (var target in targets.Items)
        {
            if (!target.Exists())
                continue;

            var outwards = target.Transform.Position - center;
            if (!Single(player, target, damage, element, flags, outwards, knockback, status).Ignored)
                landed++;
        }
        return landed;
    }

    /// <summary>Puts a status on a target without a hit. A power or duration of 0 stands for the status's default.</summary>
    public static void ApplyStatus(IPlayer player, Health? target, StatusType type, float power = 0f, float duration = 0f)
    {
        if (!CombatUtil.IsAlive(target) || CombatUtil.StatusOf(target.SceneObject).OrNone() is not { } receiver)
            return;

        receiver.ApplyStatus(type, power, duration, player.OrNone()?.SceneObject);
        StatusTracker.Note(target, type, duration);
    }

    /// <summary>The power of a status, or of another small harm, with the hero's stats in it.</summary>
    public static float ProcPower(IPlayer player, float basePower, Element element)
    {
        float bonus = player.Stats.Get(StatType.Damage);
        if (element != Element.Physical)
            bonus += player.Stats.Get(StatRules.ElementStat(element));
        return basePower * MathF.Max(0.1f, 1f + bonus) * MathF.Max(0f, 1f + player.Stats.Get(StatType.StatusPower));
    }
}
