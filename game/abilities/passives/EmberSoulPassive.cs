/*
 * Speeds up energy regeneration and leaves burning zones where the hero's fire strikes. Spell
 * impacts and weapon hits come in by separate ways, each with its own radius and duration, and
 * both end in LeaveEmbers.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The witch's energy returns faster, and where her fire strikes, embers go on burning.</summary>
[Effect("passive.ember_soul")]
internal sealed class EmberSoulPassive : EffectBase
{
    private const float FasterRegen = 0.3f;
    private const float SecondsBetweenWeaponEmbers = 0.7f;

    private static readonly Vector2 s_BodyToFloor = new(0f, -0.3f);

    /// <summary>
    /// Holds back only the embers of weapon hits; those of spells do not pass through it.
    /// </summary>
    private Gate m_WeaponEmbers;

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.EnergyRegenPerSec, FasterRegen * StackScale));
        Listen<SpellImpactEvent>(OnSpell);
        OnHitLanded(OnHit);
    }

    private void OnSpell(SpellImpactEvent spell)
    {
        // Impacts of other heroes and other elements leave nothing. The embers grow with the
        // spell: a radius of 2 gives 1.3, while very small and very large spells are held at 1 and
        // 2.2.
        if (Valid && ReferenceEquals(spell.Player, Player) && spell.Element == Element.Fire)
            LeaveEmbers(spell.Position, Maths.Clamp(0.65f * spell.Radius, 1f, 2.2f), seconds: 3f);
    }

    private void OnHit(DamageInfo hit, DamageResult result, IDamageable? target)
    {
        // The gate is asked last, so that a hit ruled out before, such as one by a skill, does not
        // use it up.
        if (hit.Element == Element.Fire && hit.IsDirect() && !hit.Has(DamageFlags.Skill) && m_WeaponEmbers.TryUse(SecondsBetweenWeaponEmbers))
            LeaveEmbers(CombatUtil.CenterOf(target) + s_BodyToFloor, radius: 0.9f, seconds: 2f);
    }

    private void LeaveEmbers(Vector2 at, float radius, float seconds)
    {
        Zones.Spawn(
            Player, at, radius, seconds, WeaponDamage * 0.22f * StackScale, Element.Fire, tickInterval: 0.5f, Palette.Ember.WithAlpha(0.5f),
            new StatusSpec(StatusType.Burn, 0.35f, Duration: 2f), "fx.fire");
        Cue.Fx("fx.fire", at, scale: 0.7f, tint: Palette.Ember);
    }
}
