/*
 * Circles three orbs around an Arcane elite and hurts the hero on contact. TurnOrbs moves them and
 * runs down their rests in Tick, while HitWithOrbs tests them in FixedTick against the offsets
 * last written. Both share m_Orbs, which ResetOrbs clears at Setup.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

public sealed partial class EliteAffixBehaviour
{
    private const int OrbCount = 3;
    private const float OrbDegreesPerSecond = 150f;
    private const float OrbReach = 0.63f;
    private const float OrbDamageMul = 0.6f;
    private const float OrbKnockback = 3f;
    private const float OrbHitCooldown = 0.8f;
    private const float OrbRetry = 0.2f;

    private readonly Orb[] m_Orbs = new Orb[OrbCount];
    private float m_OrbAngle;

    private void ResetOrbs()
    {
        Array.Clear(m_Orbs);
        m_OrbAngle = SharedRandom.Range(0f, 360f);
        TurnOrbs(0f);
    }

    /// <summary>Chill slows them down, but never to a halt.</summary>
    private void TurnOrbs(float deltaTime)
    {
        // A full turn takes 2.4 seconds at normal speed; the floor of 0.3 limits it to 8 seconds.
        m_OrbAngle = Maths.Repeat(m_OrbAngle + OrbDegreesPerSecond * MathF.Max(0.3f, E.StatusSpeed) * deltaTime, 360f);
        float radius = MathF.Max(1.3f, 3.5f * E.Radius);
        var middle = new Vector2(0f, 0.45f * E.BodyHeight);
        float pulse = MathF.Sin(6f * Clock.Time);
        for (int index = 0; index < OrbCount; index++)
        {
            ref var orb = ref m_Orbs[index];
            // The orbs stand 120 degrees apart on an ellipse that is flattened to three quarters
            // of its width.
            orb.Offset = middle + radius * new Vector2(1f, 0.75f) * Vector2.FromAngle(m_OrbAngle + index * 360f / OrbCount);
            orb.Rest.Tick(deltaTime);
            m_Visuals.PlaceOrb(index, orb.Offset, pulse);
        }
    }

    private void HitWithOrbs()
    {
        // Orb is a struct, so it is taken by reference; a rest started on a copy would be lost.
        foreach (ref var orb in m_Orbs.AsSpan())
        {
            var place = E.Transform.Position + orb.Offset;
            var way = E.Senses.PlayerPos - place;
            if (orb.Rest.IsRunning || way.Length > OrbReach)
                continue;

            var hit = E.MakeDamage(OrbDamageMul * E.HeavyDamage, CombatUtil.SafeDir(way, Vector2.Up), OrbKnockback, DamageFlags.Contact);
            hit.Element = Element.Arcane;
            bool landed = E.ApplyToPlayer(hit);
            // Each orb rests on its own. A hit that did not land is tried again after 0.2 seconds
            // instead of 0.8.
            orb.Rest.Start(landed ? OrbHitCooldown : OrbRetry);
            if (landed)
                Cue.Fx("fx.hit", place, scale: 0.8f, tint: m_Color);
        }
    }

    private struct Orb
    {
        public Vector2 Offset;
        public Countdown Rest;
    }
}
