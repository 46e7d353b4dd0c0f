/*
 * Turns one hit into nothing when a charge is ready, hiding the hero for 1.5 seconds. It also
 * lengthens the cloud of SmokeVeilSkill through the smoke.duration modifier.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The cloak swallows a hit and hides the stalker for a moment. The smoke veil lasts longer.</summary>
[Effect("unique.cloak_of_shades")]
internal sealed class CloakOfShades() : ChargedEffect(Palette.Shadow, glowSize: 1.2f, secondsToFirst: 2f)
{
    private const int FilterPriority = 12;
    private const float SecondsBetweenHits = 12f;
    private const float HiddenSeconds = 1.5f;

    protected override void OnActivate()
    {
        base.OnActivate();
        SkillMod("smoke.duration", 1f);
        IncomingFilter(Swallow, FilterPriority);
    }

    private DamageInfo Swallow(DamageInfo hit)
    {
        // Flags are tested first, so a hit they let through spends no charge. A HasteScale of 1.5
        // cuts the 12 seconds to 8.
        if (hit.Has(DamageFlags.TrueDamage | DamageFlags.DamageOverTime) || !TrySpend(SecondsBetweenHits / HasteScale))
            return hit;

        PlayerStealth.Enter(Player, HiddenSeconds, breakOnAttack: true);
        Popup("msg.abilities.shadow_ward", Palette.Shadow, scale: 0.9f);
        EventBus.Publish(new EvadedEvent(Player));
        return hit with { Amount = 0f };
    }
}
