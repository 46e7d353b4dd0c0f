/*
 * Registers a filter on incoming hits that spends the ward's charge, sets the time to the next one
 * and returns the hit with no damage left.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A ward takes one hit whole, and returns after a while.</summary>
[Effect("boon.hearthward")]
internal sealed class Hearthward() : ChargedEffect(Palette.Ember, glowSize: 1.4f, secondsToFirst: 1f)
{
    private const int FilterPriority = 14;
    private const float SecondsBetweenWards = 15f;
    private const float SecondsSavedPerStack = 3f;
    private const float FewestSeconds = 6f;

    protected override void OnActivate()
    {
        base.OnActivate();
        IncomingFilter(Block, FilterPriority);
    }

    private DamageInfo Block(DamageInfo hit)
    {
        // One stack waits 15 seconds, two 12, three 9, and from four on it stays at 6.
        float secondsToNext = MathF.Max(FewestSeconds, SecondsBetweenWards - SecondsSavedPerStack * (Stacks - 1));
        // TrySpend comes last, because it uses up the charge: a hit that the ward lets through
        // must not cost one.
        if (hit.Has(DamageFlags.TrueDamage | DamageFlags.DamageOverTime) || !TrySpend(secondsToNext))
            return hit;

        Cue.Fx("fx.shield_break", Center, scale: 1.1f, tint: Palette.Ember);
        Cue.Sfx("sfx.deflect", Center, volume: 0.9f);
        Popup("msg.abilities.blocked", Palette.Ember, scale: 0.9f);
        return hit with { Amount = 0f };
    }
}
