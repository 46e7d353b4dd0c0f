/*
 * Counts how often the same target was hit in quick succession, in a small fixed table of wounds.
 * Tear adds a stack, renews the time and shows it; StacksOn reads the count, which drops to 0 once
 * the time is up. Both find their entry through SlotOf.
 */
using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <summary>The wounds that an axe tears wider with every hit on the same target.</summary>
internal sealed class Rending
{
    public static readonly Color WoundColor = new(1f, 0.25f, 0.2f);

    private const int MostTargets = 8;
    private const int MostStacks = 4;
    private const float StackSeconds = 3f;

    private readonly Wound[] m_Wounds = new Wound[MostTargets];

    public int StacksOn(IDamageable target) =>
        m_Wounds[SlotOf(target)] is var wound && ReferenceEquals(wound.Target, target) && Clock.PreciseTime <= wound.Until ? wound.Stacks : 0;

    public void Tear(IDamageable target, Vector2 at)
    {
        // Must be read before the slot is overwritten. A healed wound reads 0, so tearing starts
        // again at 1.
        int before = StacksOn(target);
        int stacks = Math.Min(before + 1, MostStacks);
        m_Wounds[SlotOf(target)] = new Wound(target, stacks, Clock.PreciseTime + StackSeconds);

        using var turn = NetHooks.Turn(isGuests: false);
        if (stacks > 1)
            CombatFx.Sparks(at, WoundColor, stacks + 1, speed: 2.2f, duration: 0.22f);
        // Pops only on the step from 3 to 4; later hits keep 4 stacks and just renew the three
        // seconds.
        if (stacks == MostStacks && before < MostStacks)
            CombatFx.Pop(at, WoundColor.WithAlpha(0.7f), fromSize: 0.15f, toSize: 0.7f, duration: 0.12f);
    }

    /// <summary>A new target takes the place of the wound that heals first.</summary>
    private int SlotOf(IDamageable target)
    {
        int oldest = 0;
        for (int slot = 0; slot < MostTargets; slot++)
        {
            if (ReferenceEquals(m_Wounds[slot].Target, target))
                return slot;
            if (m_Wounds[slot].Until < m_Wounds[oldest].Until)
                oldest = slot;
        }
        // Unused slots end at time 0, so they are taken before running wounds.
        return oldest;
    }

    private readonly record struct Wound(IDamageable? Target, int Stacks, double Until);
}
