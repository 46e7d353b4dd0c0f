/*
 * Supplies the revival for CheatDeath, which catches the deadly hit, counts the use in the run and
 * calls Rise. Nothing here sets the count back, so it holds across acts.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Once in a run, for each stack, the hero survives the blow that should have killed.</summary>
[Effect("boon.second_wind")]
internal sealed class SecondWind() : CheatDeath(filterPriority: 1000)
{
    private const float HealedShare = 0.3f;
    private const float Radius = 3f;

    protected override ref int UsesIn(RunState run) => ref run.SecondWindsUsed;

    protected override void Rise()
    {
        // Adds to what health is left, unlike Phoenix, which fills up to a share: with 100 at most
        // and 20 left, the hero gets 30 more.
        Heal(HealedShare * MaxHealth);
        PlayerHealth.GrantInvulnerability(1.5f);
        ProcArea(Center, Radius, WeaponDamage, Element.Holy, knockback: 9f);

        Shockwave.Ring(Player.Position, Radius, Palette.Heal, alpha: 0.45f);
        Cue.Fx("fx.holy", Center, scale: 1.5f, tint: Palette.Heal);
        Cue.SlowMo(0.4f, realSeconds: 0.5f);
        Cue.ScreenFlash(Palette.Heal.WithAlpha(0.25f), seconds: 0.15f);
        Cue.Sfx("sfx.revive", Center, volume: 0.9f);
        Popup("msg.abilities.second_wind", Palette.Heal, scale: 1.1f);
    }
}
