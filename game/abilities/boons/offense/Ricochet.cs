/*
 * A landed shot puts a first leap on the waiting list, and the tick takes each leap when its time
 * has come. A leap that hits without killing puts the next one on the list, with one fewer left.
 * Three stacks thus give up to three leaps, due about 0.04, 0.1 and 0.16 seconds after the shot.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The hero's shots leap on to the next enemy as small bolts of lightning, once for each stack.</summary>
[Effect("boon.ricochet")]
internal sealed class Ricochet : EffectBase
{
    private const float LeapRange = 5f;
    private const float SecondsToFirstLeap = 0.04f;
    private const float SecondsBetweenLeaps = 0.06f;
    private const float DamageFactor = 0.5f;
    private const float MostStackScale = 1.5f;
    private const int MostWaiting = 12;

    private readonly List<Leap> m_Waiting = new(MostWaiting);
    private Quota m_Chains = new(most: 6, seconds: 0.5f);

    protected override void OnActivate()
    {
        OnHitLanded(BeginChain);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        // Runs backwards because leaps are removed and added on the way. What Take adds lands at
        // the end, behind the index, and waits for a later tick.
        for (int index = m_Waiting.Count - 1; index >= 0; index--)
        {
            var leap = m_Waiting[index];
            if (Clock.PreciseTime < leap.At)
                continue;

            m_Waiting.RemoveAt(index);
            if (Alive && leap.From.Exists())
                Take(leap);
        }
    }

    private void BeginChain(DamageInfo hit, DamageResult result, IDamageable? target)
    {
        // Leaps are projectiles too, but ProcHit marks them as side hits, so IsDirect keeps them
        // from starting chains of their own.
        if (!Alive || !hit.Has(DamageFlags.Projectile) || !hit.IsDirect() || m_Waiting.Count >= MostWaiting)
            return;

        // The quota is asked last, so a target without health uses none of it up.
        if (CombatUtil.HealthOf(target).OrNone() is { } struck && m_Chains.TryUse())
            m_Waiting.Add(new Leap(struck, Stacks, hit.Element, Clock.PreciseTime + SecondsToFirstLeap));
    }

    private void Take(in Leap leap)
    {
        var from = Targets.Point(leap.From);
        // Only the enemy it comes from is left out, so a bolt may go back and forth between two.
        if (Targets.Nearest(from, LeapRange, except: leap.From).OrNone() is not { } next)
            return;

        var to = Targets.Point(next);
        LightningArc.Show(from, to, Palette.Spark, life: 0.12f, width: 0.07f, isJagged: false);
        // The cap holds a leap to 0.5 * 1.5 = 0.75 of the weapon's damage.
        float damage = WeaponDamage * DamageFactor * MathF.Min(StackScale, MostStackScale);
        var result = ProcHit(next, damage, leap.Element, to - from, knockback: 1f, flags: DamageFlags.Projectile | DamageFlags.NoHitStop);
        if (!result.Ignored)
            Cue.Fx("fx.hit", to, (to - from).Angle, scale: 0.8f);
        if (leap.Left > 1 && !result.Killed)
            m_Waiting.Add(new Leap(next, leap.Left - 1, leap.Element, Clock.PreciseTime + SecondsBetweenLeaps));
    }

    /// <param name="Left">This one included.</param>
    /// <param name="At">In seconds of the game's clock.</param>
    private readonly record struct Leap(Health From, int Left, Element Element, double At);
}
