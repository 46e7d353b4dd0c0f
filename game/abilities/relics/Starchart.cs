/*
 * Drops a star on the enemy with the most current health in range. OnTick looks for a target
 * whenever m_Star is due, DropStarOn fixes the spot and the damage, and Land strikes there after a
 * short delay. The spot does not follow the enemy, so one that moves on may escape.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every few seconds a star falls on the toughest enemy around, or on where it has just been.</summary>
[Effect("rift.starchart")]
internal sealed class Starchart : EffectBase
{
    private const float SecondsToFirstStar = 2f;
    private const float SecondsBetweenStars = 6f;
    private const float SecondsBetweenLooks = 0.5f;
    private const float FallSeconds = 0.35f;
    private const float Range = 9f;
    private const float Radius = 1.3f;
    private const float DamageFactor = 2.2f;

    private static readonly Vector2 s_Sky = new(0f, 2.2f);

    private Interval m_Star = new(SecondsBetweenLooks, SecondsToFirstStar);

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        // The timer is ticked first, so it runs on while the hero is dead or nobody is near.
        if (!m_Star.Tick(deltaTime) || !Alive || FindToughest().OrNone() is not { } target)
            return;

        // Only a look that found somebody puts the next one off for six seconds; a look in vain is
        // repeated after half a second.
        m_Star.DueIn(SecondsBetweenStars);
        DropStarOn(target);
    }

    private void DropStarOn(Health target)
    {
        var at = Targets.Point(target);
        float damage = DamageFactor * WeaponDamage;
        Cue.Fx("fx.sparkle", at + s_Sky, scale: 1.4f, tint: Palette.Star);
        Cue.Fx("fx.sparkle", at, tint: Palette.Star);
        Delay.Run(FallSeconds, () => Land(at, damage), Player);
    }

    private Health? FindToughest()
    {
        using var near = Targets.InRadius(Center, Range);
        Health? toughest = null;
        foreach (var target in near.Items)
        {
            // Current health counts, not the maximum: a wounded giant at 50 loses to a fresh enemy
            // with 80. On a tie the one found first stays.
            if (!toughest.Exists() || target.Current > toughest.Current)
                toughest = target;
        }
        return toughest;
    }

    private void Land(Vector2 at, float damage)
    {
        // Asked again because the effect may have ended while the star was falling.
        if (!Valid)
            return;

        ProcArea(at, Radius, damage, Element.Arcane, knockback: 3f);
        Shockwave.Ring(at - CombatUtil.FeetToBody, Radius, Palette.Star, alpha: 0.5f);
        Cue.Fx("fx.deflect", at, scale: 1.5f, tint: Palette.Star);
        Cue.LightFlash(at, Palette.Star, intensity: 1.8f, radius: 4f, seconds: 0.35f);
        CombatAudio.Play("sfx.magic_shot", at, volume: 0.6f, minInterval: 0.2f);
    }
}
