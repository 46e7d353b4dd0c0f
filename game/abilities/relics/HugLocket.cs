/*
 * Heals the hero, grants brief invulnerability and knocks enemies back when health falls below 35
 * percent. OnTick watches the health, while the base class turns on the ticking, holds the charge
 * and gives it back for new fights and floors.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Once in each fight, when all seems lost, somebody gives the hero a very big hug.</summary>
[Effect("rift.hug_locket")]
internal sealed class HugLocket() : OncePerFight(s_Pink, glowSize: 1.3f)
{
    private const float NeededBelow = 0.35f;
    private const float HealedShare = 0.15f;
    private const float Radius = 2.6f;
    private const float DamageFactor = 0.5f;

    private static readonly Color s_Pink = new(1f, 0.55f, 0.82f);

    protected override void OnTick(float deltaTime)
    {
        // Health is tested first because a successful TrySpend uses up the charge. TrySpend also
        // turns down a dead hero.
        if (HealthFraction < NeededBelow && TrySpend())
            Hug();
    }

    private void Hug()
    {
        // With 200 MaxHealth and a StackScale of 1, this heals 30.
        Heal(HealedShare * MaxHealth * StackScale);
        PlayerHealth.GrantInvulnerability(1f);
        ProcArea(
            Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Holy, knockback: 9f,
            new StatusSpec(StatusType.Weaken, 1f, 0.2f, 3f));

        Shockwave.Ring(Player.Position, Radius, s_Pink, alpha: 0.45f);
        Cue.Fx("fx.heal", Center, scale: 1.5f, tint: s_Pink);
        Cue.Fx("fx.sparkle", Center, scale: 1.4f, tint: Color.White);
        Cue.LightFlash(Center, s_Pink, intensity: 1.5f, radius: 3.5f, seconds: 0.3f);
        Cue.Sfx("sfx.heal", Center, volume: 0.9f);
        Cue.ScreenFlash(s_Pink.WithAlpha(0.18f), seconds: 0.12f);
        Popup("msg.rift.hug", s_Pink, scale: 1.05f);
    }
}
