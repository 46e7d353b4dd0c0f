/*
 * Repeats every third weapon hit on the nearest other enemy in range, for a share of its damage.
 * The hit handler counts, and Echo picks the target and strikes.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every third weapon hit strikes somebody else as well.</summary>
[Effect("rift.mirror_of_echoes")]
internal sealed class MirrorOfEchoes : EffectBase
{
    private const int HitsToEcho = 3;
    private const float Range = 6f;
    private const float DamageShare = 0.6f;

    private int m_Hits;

    protected override void OnActivate() => OnHitLanded((hit, _, target) =>
    {
        // The counter stands last, so hits that are not weapon hits do not count.
        if (!Alive || !hit.IsWeaponHit() || ++m_Hits < HitsToEcho)
            return;

        m_Hits = 0;
        Echo(hit, CombatUtil.CenterOf(target), CombatUtil.HealthOf(target));
    });

    private void Echo(in DamageInfo hit, Vector2 from, Health? struck)
    {
        // With nobody else near, the echo is lost: the count is already back at zero.
        if (Targets.Nearest(from, Range, except: struck).OrNone() is not { } target)
            return;

        var at = Targets.Point(target);
        Hit.Echo(Player, hit, target, Element.Arcane, DamageShare * StackScale, at - from);
        LightningArc.Show(from, at, Palette.Arcane, life: 0.25f, width: 0.12f);
        Cue.Fx("fx.sparkle", at, scale: 0.9f, tint: Palette.Arcane);
    }
}
