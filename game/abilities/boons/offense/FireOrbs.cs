/*
 * Each tick adds orbs that are missing, turns the shared angle and moves every orb to its place on
 * the ellipse. Ten times a second it then looks for targets at the orbs' new places and burns
 * those without a fresh mark. Death and disposal both release the orbs; while the effect still
 * ticks, a living hero gets them back on the next one.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Embers circle the hero, one for each stack, and burn what they touch.</summary>
[Effect("boon.fire_orb")]
internal sealed class FireOrbs : EffectBase
{
    private const int MostOrbs = 3;
    private const float DegreesPerSecond = 200f;
    private const float SecondsBetweenLooks = 0.1f;
    private const float SecondsBetweenBurns = 0.5f;
    private const float TouchRadius = 0.5f;

    private static readonly Vector2 s_Orbit = new(1.6f, 1.28f);

    private readonly List<FireOrb> m_Orbs = new(MostOrbs);
    /// <summary>
    /// Shared by all orbs, so a target that two of them touch in one look burns once, and not again
    /// for half a second.
    /// </summary>
    private readonly Marks m_Burnt = new();
    private Interval m_Look = new(SecondsBetweenLooks);
    private float m_Angle;

    private int Count => Math.Min(Stacks, MostOrbs);

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            Hide();
            return;
        }

        m_Angle += DegreesPerSecond * deltaTime;
        // Stacks may have grown since the last tick. The first orb is the bright one.
        while (m_Orbs.Count < Count)
            m_Orbs.Add(new FireOrb(PlaceOf(m_Orbs.Count), isBright: m_Orbs.Count == 0));
        // Every orb moves, since one more orb changes the spacing of all.
        for (int number = 0; number < Count; number++)
            m_Orbs[number].MoveTo(PlaceOf(number));

        if (m_Look.Tick(deltaTime))
            BurnTouched();
    }

    protected override void OnDispose() => Hide();

    private void Hide()
    {
        foreach (var orb in m_Orbs)
            orb.Release();
        m_Orbs.Clear();
    }

    /// <summary>
    /// Spreads the orbs evenly: three stand 120 degrees apart. Count is also the divisor, so it
    /// must not be zero here.
    /// </summary>
    private Vector2 PlaceOf(int number) => Center + s_Orbit * Vector2.FromAngle(m_Angle + number * 360f / Count);

    private void BurnTouched()
    {
        foreach (var orb in m_Orbs)
        {
            using var touched = Targets.InRadius(orb.Position, TouchRadius, includeNeutral: true);
            foreach (var target in touched.Items)
                Burn(target, orb.Position);
        }
    }

    private void Burn(Health target, Vector2 from)
    {
        if (m_Burnt.Has(target))
            return;

        m_Burnt.Put(target, SecondsBetweenBurns);

        // All orbs together do what a single one would.
        ProcHit(
            target, WeaponDamage * 0.5f * StackScale / Count, Element.Fire, target.Transform.Position - from, knockback: 1.5f,
            new StatusSpec(StatusType.Burn, 0.4f, Duration: 2f), DamageFlags.NoHitStop);
        Cue.Fx("fx.fire", Targets.Point(target), scale: 0.6f, tint: Palette.Fire);
    }
}
