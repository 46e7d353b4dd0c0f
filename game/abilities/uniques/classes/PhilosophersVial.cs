/*
 * Answers the player's own flask and potion events with a poison burst around the player. Both
 * listeners share Burst and differ in radius and strength; only the flask also heals and cleanses.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>The plague doctor's flask heals more, cleanses and bursts into poison. A potion bursts too, but weaker.</summary>
[Effect("unique.philosophers_vial")]
internal sealed class PhilosophersVial : EffectBase
{
    private const float HealedShare = 0.15f;
    private const float DamageFactor = 2f;

    protected override void OnActivate()
    {
        ListenOwn<FlaskUsedEvent>(_ =>
        {
            if (!Alive)
                return;

            // With 200 maximum health and a stack scale of 1 this heals 30.
            Heal(HealedShare * MaxHealth * StackScale);
            StatusUtil.Cleanse(Player.SceneObject);
            Burst(radius: 2.5f, strength: 1f);
        });
        ListenOwn<PotionUsedEvent>(_ =>
        {
            if (Alive)
                Burst(radius: 2f, strength: 0.5f);
        });
    }

    private void Burst(float radius, float strength)
    {
        // At 40 weapon damage and a stack scale of 1, a flask deals 80 and a potion 40. The poison
        // status is specified alike for both, as strength scales only the direct damage.
        ProcArea(
            Center, radius, DamageFactor * WeaponDamage * strength * StackScale, Element.Poison, knockback: 5f,
            new StatusSpec(StatusType.Poison, 1f, Duration: 4f));
        Shockwave.Ring(Player.Position, radius, Palette.Poison, alpha: 0.4f);
        Cue.Fx("fx.poison", Center, scale: radius / 1.2f, tint: Palette.Poison);
        Cue.LightFlash(Center, Palette.Heal, intensity: 1.8f, 2.2f * radius, seconds: 0.25f);
        Cue.Sfx("sfx.poison", Center, volume: 0.8f);
        Cue.Shake(0.15f);
    }
}
