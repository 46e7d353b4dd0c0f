/*
 * Settles what happens at the moment a swing connects. Advance calls DealHits once per stroke; it
 * strikes the foes in the arc through Strike, lets an axe's kills carry on through Cleave, and
 * closes a finisher with the area effect of its signature. Aim, reach, arc and the finisher flag
 * come from the fields that StartSwing filled for this stroke.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

public sealed partial class SwingWeapon
{
    private const float FinisherDamage = 1.35f;
    private const float DamagePerRend = 0.1f;
    private const int MostCleaves = 2;

    /// <summary>
    /// Null for anything but an axe, which leaves other weapons without both the bonus per stack
    /// and the cleaves.
    /// </summary>
    private readonly Rending? m_Rending = def.Archetype == WeaponArchetype.Axe ? new Rending() : null;

    private float SwingDamage => m_IsFinisher ? FinisherDamage : 1f;

    private void DealHits()
    {
        if (!Owner.Exists())
            return;

        var hand = HandPos;
        // Copied, because Cleave runs a query of its own and still needs this list to know whom
        // the swing touched.
        using var swung = Borrowed<MeleeHits.Hit>.CopyOf(MeleeHits.Arc(hand, m_SwingAim, m_Reach, m_Arc, Team.Player, OwnerObject));
        Span<Vector2> kills = stackalloc Vector2[MostCleaves];
        int killed = 0, landed = 0;
        foreach (var hit in swung.Items)
        {
            if (!Strike(hit, hand))
                continue;

            if (landed++ == 0)
                ShowExtra(hit.Center);
            // Comes after the strike, so a blow profits from the stacks of earlier blows and not
            // from its own.
            m_Rending?.Tear(hit.Target, hit.Center);
            // The count check also keeps the write inside the two slots of the stack buffer.
            if (m_Rending is not null && killed < MostCleaves && !CombatUtil.IsAlive(hit.Target))
                kills[killed++] = hit.Center;
        }
        foreach (var from in kills[..killed])
            Cleave(from, swung.Items);

        // Counts the swing's own hits and leaves cleaves out. Apart from the shake, the steps
        // below also run for a swing that hit nothing.
        NoteLanded(landed);
        if (landed > 0 && m_IsFinisher)
            Cue.Shake(0.12f);
        var strikePoint = hand + m_SwingAim * (0.65f * m_Reach);
        StrikeExtras(strikePoint, m_SwingAim, m_Reach);
        if (m_IsFinisher)
            FinishWithSignature(CombatUtil.ClampToWalls(hand, strikePoint, skin: 0.2f));
    }

    private bool Strike(in MeleeHits.Hit hit, Vector2 hand)
    {
        var away = CombatUtil.SafeDir(hit.Center - hand, m_SwingAim);
        // A finisher on a foe with 3 stacks deals 1.35 * (1 + 0.3) = 1.755 times the plain damage.
        float damage = SwingDamage * (1f + DamagePerRend * (m_Rending?.StacksOn(hit.Target) ?? 0));
        float knockback = m_IsFinisher ? 1.5f : 1f;
        // Reap turns the push round, so that foes are drawn towards the hand, with 1.65 on a
        // finisher.
        return Signature == WeaponSignature.Reap
            ? SignatureMeleeHit(hit, -away, damage, 1.1f * knockback, m_IsDrawCut)
            : SignatureMeleeHit(hit, away, damage, knockback, m_IsDrawCut);
    }

    /// <summary>An axe that kills carries on into the nearest foe that this swing has not touched.</summary>
    private void Cleave(Vector2 from, List<MeleeHits.Hit> swung)
    {
        MeleeHits.Hit? nearest = null;
        float shortest = float.PositiveInfinity;
        foreach (var hit in MeleeHits.Circle(from, 2.8f * MathF.Sqrt(AreaScale), Team.Player, OwnerObject))
        {
            float distance = Vector2.Distance(from, hit.Center);
            // Passing over the whole swung list also rules out the foe whose death started the
            // cleave.
            if (distance >= shortest || IsAmong(swung, hit.Target))
                continue;

            nearest = hit;
            shortest = distance;
        }
        if (nearest is not { } next)
            return;

        var way = CombatUtil.SafeDir(next.Center - from, m_SwingAim);
        ShowCleave(from, next.Center, way);
        SignatureMeleeHit(next, way, 0.6f * SwingDamage, knockbackMultiplier: 0.8f);
        CombatAudio.Play("sfx.swing_heavy", next.Center, volume: 0.4f, minInterval: 0.08f);
    }

    private static bool IsAmong(List<MeleeHits.Hit> hits, IDamageable target)
    {
        foreach (var hit in hits)
        {
            if (ReferenceEquals(hit.Target, target))
                return true;
        }
        return false;
    }

    private void FinishWithSignature(Vector2 at)
    {
        if (Signature == WeaponSignature.Quake)
        {
            SignatureRing(at, 1.8f * AreaScale, damageMultiplier: 0.7f);
            Cue.Shake(0.16f);
        }
        else if (Signature == WeaponSignature.Crush)
        {
            float radius = 2.1f * AreaScale;
            // The stun goes out before the damage, over the same radius.
            StunRing(at, radius, seconds: 0.7f);
            SignatureRing(at, radius, damageMultiplier: 0.9f);
            CombatFx.Pop(at, new Color(1f, 0.93f, 0.8f, 0.6f), fromSize: 0.2f, toSize: 0.7f, duration: 0.1f);
            CombatFx.Sparks(at, new Color(0.62f, 0.55f, 0.46f), count: 14, speed: 5.5f, duration: 0.42f);
            CombatAudio.Play("sfx.explosion_small", at, volume: 0.55f, minInterval: 0.05f);
            Cue.Shake(0.3f);
        }
    }
}
