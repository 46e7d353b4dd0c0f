/*
 * Supplies the revival for CheatDeath, whose filter calls Rise once a use has been counted and
 * then empties the deadly hit. The count lives in the run, and the start of an act sets it back to
 * zero.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Once in an act, for each stack, the hero rises from death in a burst of flame.</summary>
[Effect("boon.phoenix")]
internal sealed class Phoenix() : CheatDeath(filterPriority: 1001)
{
    private const float HealedTo = 0.5f;
    private const float Radius = 3.5f;
    private const float DamageFactor = 4f;
    private const float ClearsShotsWithin = 6f;

    protected override void OnActivate()
    {
        // The base registers the filter that catches deadly hits; without this call the hero would
        // never rise.
        base.OnActivate();
        Listen<FloorStartedEvent>(floor =>
        {
            // Uses returns a reference, so this writes straight into the run's count. Rifts are
            // left out, so entering one does not give the boon back.
            if (floor is { FloorInAct: <= 1, IsRift: false })
                Uses() = 0;
        });
    }

    protected override ref int UsesIn(RunState run) => ref run.PhoenixesUsed;

    protected override void Rise()
    {
        // Fills up to half rather than adding half: with 100 at most and 20 left, it heals 30.
        Heal(HealedTo * MaxHealth - PlayerHealth.Current);
        PlayerHealth.GrantInvulnerability(2f);
        ProcArea(
            Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Fire, knockback: 9f,
            new StatusSpec(StatusType.Burn, 1f, Duration: 3f));
        // Shots are cleared from a wider circle than the flames reach, 6 against 3.5.
        using var shots = Shots.EnemyProjectilesIn(Center, ClearsShotsWithin);
        foreach (var shot in shots.Items)
            shot.Despawn();

        Shockwave.Ring(Player.Position, Radius, Palette.Fire, alpha: 0.5f);
        Cue.Fx("fx.explosion", Center, scale: 2.6f, tint: Palette.Fire);
        Cue.Fx("fx.fire", Center, scale: 1.8f, tint: Palette.Ember);
        Cue.LightFlash(Center, Palette.Fire, intensity: 3f, radius: 8f, seconds: 0.5f);
        Cue.SlowMo(0.3f, realSeconds: 0.6f);
        Cue.ScreenFlash(Palette.Ember.WithAlpha(0.35f), seconds: 0.2f);
        Cue.Shake(0.6f);
        Cue.Vibrate(0.8f, seconds: 0.2f);
        Cue.Sfx("sfx.revive", Center);
        Cue.Sfx("sfx.explosion", Center);
        Popup("msg.abilities.phoenix", Palette.Fire, scale: 1.2f);
    }
}
