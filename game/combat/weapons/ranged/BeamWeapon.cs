/*
 * Keeps a ray burning while fire is held. In each tick OnTick starts or ends the beam, Trace finds
 * its two ends, Burn deals damage when the interval falls due, and Show draws the result. Trace
 * has to come before the other two, as both work from m_From and m_To. Energy is paid at the start
 * and for each later burn, and the beam ends when it cannot be paid.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>A ray that lasts as long as fire is held, and burns what it touches at the weapon's rate.</summary>
public sealed partial class BeamWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : WeaponController(def, owner, pivot, renderer)
{
    private const int MostContacts = 16;
    private const float UsualLength = 7.5f;
    private const float ShortestLength = 0.05f;
    private const float DepthInTarget = 0.2f;
    private const float RestSeconds = 0.12f;
    private const float ChainRange = 3.6f;
    private const float ChainDamageShare = 0.55f;

    /// <summary>
    /// FindContacts returns a span over this buffer, so a result holds only until the next call.
    /// Several of its 16 contacts may belong to one foe.
    /// </summary>
    private readonly CastHit[] m_Contacts = new CastHit[MostContacts];
    private readonly List<IDamageable> m_Struck = new(8);
    private bool m_IsOn;
    private Interval m_Burn;
    private float m_Width;
    private Vector2 m_From;
    private Vector2 m_To;

    /// <summary>
    /// A Pierce of 2 with one extra gives 4 targets; a negative Pierce counts as 0.
    /// </summary>
    private int MaxTargets => Math.Max(0, Def.Pierce) + DamageCalc.ExtraPierce(Owner) + 1;

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        bool begins = !m_IsOn && held && Ready && dt > 0f && TryPayEnergy();
        if (begins)
            Begin();
        else if (m_IsOn && !held)
            End();

        if (m_IsOn)
        {
            // Runs even when dt is 0, so the ray follows the aim while nothing burns.
            Trace();
            m_Burn.Period = Interval;
            if (dt > 0f && m_Burn.TickEvenly(dt))
            {
                // The start has already paid for the first burn, which DueIn(0f) in Begin makes
                // due at once.
                if (begins || TryPayEnergy())
                    Burn();
                else
                    End();
            }
        }
        Show(dt);
    }

    protected override void OnUnequipped()
    {
        // Skips End, so putting the weapon away starts no rest, and Hide drops the ray without a
        // fade.
        m_IsOn = false;
        Hide();
    }

    private void Begin()
    {
        ConsumeBuffer();
        m_IsOn = true;
        m_Burn.DueIn(0f);
        // Fixed until the next Begin, whereas the length is worked out in every Trace. An area
        // scale of 1.44 gives 0.312.
        m_Width = 0.26f * MathF.Sqrt(AreaScale) * (WeaponFeedback.IsGun(Def) ? 0.8f : 1f);

        var muzzle = MuzzlePos(Aim);
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), muzzle, volume: 0.9f, minInterval: 0.05f);
        WeaponFeedback.MuzzleFlash(muzzle, Aim, Glow, size: 1.2f, light: true);
        PublishFired(Aim);
    }

    private void End()
    {
        m_IsOn = false;
        BeginCooldown(RestSeconds);
    }

    /// <summary>To the first wall, or a little way into the first foe if it cannot pierce.</summary>
    private void Trace()
    {
        m_From = MuzzlePos(Aim);
        float length = ProjectileRange(UsualLength);
        if (Physics.CastRay(m_From, Aim, length, CombatUtil.WallMask) is { } wall)
            length = MathF.Max(ShortestLength, wall.Distance);
        // With more targets the ray runs on to the wall or its full range, even past the last foe
        // it may burn.
        if (MaxTargets == 1)
        {
            foreach (var contact in FindContacts(length))
            {
                if (!CombatUtil.IsFoe(contact.Collider, Team.Player, out _))
                    continue;

                // A foe at 3 ends the ray at 3.2; the minimum keeps that extra depth from reaching
                // through a wall.
                length = MathF.Min(length, contact.Distance + DepthInTarget);
                break;
            }
        }
        m_To = m_From + length * Aim;
    }

    /// <summary>Nearest first.</summary>
    private ReadOnlySpan<CastHit> FindContacts(float length) => m_Contacts.AsSpan(
        0, Physics.CastCircle(m_From, m_Width / 2f, Aim, length, CombatUtil.HostileMask(Team.Player), m_Contacts));

    private void Burn()
    {
        if (!Owner.Exists())
            return;

        m_Struck.Clear();
        var firstHit = default(DamageInfo);
        // The small surplus keeps foes right at the ray's end within the cast.
        foreach (var contact in FindContacts(Vector2.Distance(m_From, m_To) + ShortestLength))
        {
            if (m_Struck.Count == MaxTargets)
                break;
            // A foe with several colliders is struck once and uses up one target.
            if (!CombatUtil.IsFoe(contact.Collider, Team.Player, out var foe) || m_Struck.Contains(foe))
                continue;

            var hit = MakeHit(DamageFlags.Beam | DamageFlags.NoHitStop, Aim, damageMultiplier: 1f, knockbackMultiplier: 0.25f);
            if (m_Struck.Count == 0)
                firstHit = hit;
            m_Struck.Add(foe);
            HitApplier.Apply(hit, foe, applyTargetMultipliers: true, contact.Point, Def.HitFxKey);
        }

        if (m_Struck is [var first, ..] && Def.ChainCount > 0)
        {
            // A first hit of 20 sends on 11, without the crit mark or any push.
            var jump = firstHit with { Amount = ChainDamageShare * firstHit.Amount, IsCrit = false, Knockback = 0f };
            WeaponEffects.Chain(first, jump, Def.ChainCount, ChainRange, Glow, Def.HitFxKey, m_Struck);
        }
        // Sounds at the ray's end even when the burn struck nobody.
        CombatAudio.Play(ElementSounds.Of(Def.Element) ?? WeaponFeedback.AttackSfx(Def), m_To, volume: 0.35f, minInterval: 0.18f);
    }
}
