/*
 * Raises attack speed and counts the weapon hits that land; the fifth starts the count again and
 * throws three poisoned daggers. They seek targets in range of the hero's centre, or fan out along
 * the aim if there are none.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The stalker attacks faster, and every fifth weapon hit throws three daggers.</summary>
[Effect("keystone.stalker.blades")]
internal sealed class ThousandCuts : EffectBase
{
    private const int HitsToVolley = 5;
    private const float Range = 8f;
    private const float DamageFactor = 0.6f;
    private const float DegreesApart = 6f;
    private const float DegreesApartWithoutTarget = 26f;

    private int m_Hits;

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.AttackSpeed, 0.1f * StackScale));
        OnHitLanded((hit, _, _) =>
        {
            // The counter stands last in the condition, so hits that are not a weapon's, or land
            // after the hero's death, do not bring the volley nearer.
            if (!Alive || !hit.IsWeaponHit() || ++m_Hits < HitsToVolley)
                return;

            // Back to zero before the throw, so that the volley starts from a fresh count.
            m_Hits = 0;
            Throw();
        });
    }

    private void Throw()
    {
        using var targets = Targets.InRadius(Center, Range);
        int count = targets.Items.Count;
        for (int dagger = 0; dagger < 3; dagger++)
        {
            int side = dagger - 1;
            // The daggers take the targets in turn: two targets get daggers 0, 1, 0, and a single
            // one gets all three, turned by -6, 0 and 6 degrees. The remainder is taken only when
            // there is a target, so it never divides by zero.
            var direction = count > 0
                ? (Targets.Point(targets.Items[dagger % count]) - Center).Normalized.Rotated(side * DegreesApart)
                : Player.AimDirection.Rotated(side * DegreesApartWithoutTarget);
            Shots.Fire(SkillFx.Shot(
                Player, Muzzle(0.3f * direction), direction, WeaponDamage * DamageFactor * StackScale, Element.Physical, speed: 15f, Range,
                "proj.dagger", Color.White, new StatusSpec(StatusType.Poison, 0.3f, 2f, 4f), AbilityFlags.Proc));
        }
        CombatAudio.Play("sfx.swing", Center, volume: 0.5f, minInterval: 0.08f);
    }
}
