/*
 * Gives direct hits a small chance to deal triple damage and heal the hero by 2. The outgoing hook
 * rolls, and Devour heals, shows the bite and returns the raised hit.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Now and then a hit takes a great bite, and the hero keeps a morsel.</summary>
[Effect("unique.mimics_tongue")]
internal sealed class MimicsTongue : EffectBase
{
    private const float Chance = 0.05f;
    private const float DamageFactor = 3f;
    private const float Morsel = 2f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.8f);

    /// <summary>
    /// Stacks raise the chance, not the bite: a StackScale of 2 means 10 percent, still for triple
    /// damage.
    /// </summary>
    protected override void OnActivate() => Outgoing((hit, target) =>
        hit.IsDirect() && SharedRandom.Value < Chance * StackScale ? Devour(hit, CombatUtil.CenterOf(target)) : hit);

    private DamageInfo Devour(DamageInfo hit, Vector2 at)
    {
        Heal(Morsel, showNumber: false);
        Cue.Fx("fx.blood", at, scale: 1.2f, tint: Palette.Blood);
        Cue.Popup(at + s_OverTarget, "msg.abilities.devour", Palette.Gold, scale: 0.9f, minInterval: 0.3f);
        CombatAudio.Play("sfx.hit_crit", at, volume: 0.8f, minInterval: 0.1f);
        return hit with { Amount = DamageFactor * hit.Amount };
    }
}
