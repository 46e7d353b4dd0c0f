/*
 * Splits every fourth weapon hit into at most four echoes of different elements. The hit handler
 * counts and resets, Split hands out the colours to living enemies around the struck one, and
 * Strike deals the echo together with the status that StatusOf picks for the element.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every fourth weapon hit splits into a rainbow: each colour strikes somebody else, in its own way.</summary>
[Effect("rift.prism_band")]
internal sealed class PrismBand : EffectBase
{
    private const int HitsToRainbow = 4;
    private const float Range = 5f;
    private const float DamageShare = 0.4f;
    private const float DoseFactor = 0.15f;
    private const float LeastDose = 2f;

    /// <summary>
    /// The order decides which colours are seen: two enemies near get fire and ice only. The length
    /// also caps the number of strikes.
    /// </summary>
    private static readonly Element[] s_Rainbow = [Element.Fire, Element.Ice, Element.Poison, Element.Arcane];

    private int m_Hits;

    protected override void OnActivate() => OnHitLanded((hit, _, target) =>
    {
        if (!Alive || !hit.IsWeaponHit() || ++m_Hits < HitsToRainbow)
            return;

        m_Hits = 0;
        Split(hit, CombatUtil.CenterOf(target), CombatUtil.HealthOf(target));
    });

    private void Split(in DamageInfo hit, Vector2 from, Health? struck)
    {
        int strikes = 0;
        using var near = Targets.InRadius(from, Range);
        foreach (var target in near.Items)
        {
            // The index moves on only with a strike, so the struck enemy and the dead use up no
            // colour.
            if (strikes < s_Rainbow.Length && target != struck && CombatUtil.IsAlive(target))
                Strike(hit, from, target, s_Rainbow[strikes++]);
        }
        // When nobody else could be hit, the struck enemy takes the fire strike itself, if it
        // still lives.
        if (strikes == 0 && CombatUtil.IsAlive(struck))
            Strike(hit, from, struck, s_Rainbow[0]);
        Cue.Fx("fx.sparkle", from, scale: 1.1f, tint: Color.White);
    }

    private void Strike(in DamageInfo hit, Vector2 from, Health target, Element element)
    {
        var at = Targets.Point(target);
        var (status, power, seconds) = StatusOf(element);
        Hit.Echo(Player, hit, target, element, DamageShare * StackScale, at - from);
        Hit.ApplyStatus(Player, target, status, power, seconds);
        LightningArc.Show(from, at, Palette.Of(element), life: 0.25f, width: 0.12f);
        Cue.Fx("fx.sparkle", at, scale: 0.8f, tint: Palette.Of(element));
    }

    private (StatusType Status, float Power, float Seconds) StatusOf(Element element)
    {
        // WeaponDamage 10 gives 1.5, so the floor of 2 holds; 40 gives 6. Chill and curse have
        // fixed powers instead.
        float dose = MathF.Max(LeastDose, DoseFactor * WeaponDamage);
        return element switch
        {
            Element.Fire   => (StatusType.Burn,   dose,  3f),
            Element.Ice    => (StatusType.Chill,  0.35f, 2f),
            Element.Poison => (StatusType.Poison, dose,  4f),
            _              => (StatusType.Curse,  0.1f,  4f),
        };
    }
}
