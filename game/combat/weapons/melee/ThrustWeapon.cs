/*
 * Drives a stab from its start to its return. OnTick begins a thrust when the last is idle or at
 * least 0.8 through; Advance then ticks the stroke, has DealHits strike once at 0.3, deflects
 * shots for a short while and moves the sprite. StartThrust stores aim, length and width for hits,
 * deflection and drawing to share. The whip runs through the same cycle with its own timing, pose
 * and hits, and with the Sweep signature every third thrust strikes an arc instead of a box.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Spears, rapiers and whips stab straight along the aim.</summary>
public sealed partial class ThrustWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : WeaponController(def, owner, pivot, renderer)
{
    private const int ThrustsToSweep = 3;
    private const float SweepArc = 160f;
    private const float UsualWidth = 0.6f;

    // Shares of the thrust's length.
    private const float DeflectsFrom = 0.08f;
    /// <summary>
    /// Lies just before StretchedAt, so the hit lands while the sprite is still shooting forward.
    /// </summary>
    private const float HitsAt = 0.3f;
    private const float StretchedAt = 0.35f;
    private const float DeflectsUntil = 0.4f;
    private const float NextThrustFrom = 0.8f;
    /// <summary>
    /// Serves both as a share of time and as a distance: at t = 0.08 StretchAt gives -0.08, and the
    /// stab sets out from there without a jump. With a stretch of 0.5 the sprite then travels 0.58
    /// and ends at 0.5.
    /// </summary>
    private const float PullBack = 0.08f;

    private Stroke m_Stroke = new();
    private int m_Thrusts;
    private bool m_IsSweep;
    private bool m_IsDrawCut;
    private Vector2 m_ThrustAim;
    private float m_Length;
    private float m_Width;

    /// <summary>How far the weapon's sprite goes forward.</summary>
    private float m_Stretch;

    private bool IsLash => Signature == WeaponSignature.Lash;

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        // A new thrust may cut off the last fifth of the old one. Paying comes last, so a refused
        // thrust costs no energy.
        if (wantsFire && Ready && (m_Stroke.IsIdle || m_Stroke.Progress >= NextThrustFrom) && TryPayEnergy())
            StartThrust();
        if (!m_Stroke.IsIdle)
            Advance(dt);
    }

    protected override void OnUnequipped() => m_Stroke.End();

    private void StartThrust()
    {
        float seconds = BeginBlow(out m_IsDrawCut);
        // The count stands still for other signatures. Thrusts 3, 6 and 9 sweep, however long the
        // pauses between them, and OnUnequipped does not reset the count.
        m_IsSweep = Signature == WeaponSignature.Sweep && ++m_Thrusts % ThrustsToSweep == 0;

        m_ThrustAim = Aim;
        m_Length = MeleeReach + 0.2f;
        if (IsLash)
        {
            // The root makes the width grow more slowly than the area scale: 1.44 widens it by
            // 1.2.
            m_Width = 0.5f * MathF.Sqrt(AreaScale);
            m_Stroke.Begin(Maths.Clamp(0.7f * seconds, 0.18f, 0.3f));
            m_Stretch = 0.1f;
        }
        else
        {
            // An arc of 50 gives a width of 0.25 + 0.45 = 0.7; arcs outside the range get the
            // usual 0.6.
            float width = Def.Arc is > 5f and < 100f ? Maths.Clamp(Def.Arc / 200f + 0.45f, 0.45f, 1.1f) : UsualWidth;
            m_Width = width * MathF.Sqrt(AreaScale);
            // A blow of 0.3 s gives a stroke of 0.18 s, with the hit due after 0.054 s. The whip
            // would take 0.21 s for the same blow.
            m_Stroke.Begin(Maths.Clamp(0.6f * seconds, 0.1f, 0.24f));
            m_Stretch = Maths.Clamp(0.3f * m_Length, 0.2f, 0.6f);
        }

        if (Signature == WeaponSignature.Lunge)
            LungeHero(m_ThrustAim, impulse: 9f);
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), HandPos, volume: 0.8f, minInterval: 0.03f);
        PublishFired(m_ThrustAim);
    }

    private void Advance(float dt)
    {
        m_Stroke.Tick(dt);
        // Hits and deflection are checked before the stroke can end below, so one long frame
        // cannot swallow them.
        if (m_Stroke.Reaches(HitsAt))
            DealHits();
        if (Def.CanDeflect && m_Stroke.IsBetween(DeflectsFrom, DeflectsUntil))
            Deflect();

        if (m_Stroke.Progress >= 1f)
            m_Stroke.End();
        else if (IsLash)
            PoseLash(m_Stroke.Progress);
        else
            AddWeaponOffset(StretchAt(m_Stroke.Progress));
    }

    /// <summary>A short pull back, the stab, and the way home.</summary>
    private float StretchAt(float t) => t switch
    {
        < PullBack    => -t,
        < StretchedAt => (m_Stretch + PullBack) * CombatUtil.EaseOutCubic((t - PullBack) / (StretchedAt - PullBack)) - PullBack,
        _             => m_Stretch * (1f - Maths.SmoothStep((t - StretchedAt) / (1f - StretchedAt))),
    };

    /// <summary>The handle winds up, cracks over and comes home.</summary>
    private void PoseLash(float t)
    {
        const float WoundUpAt = 0.22f;
        float angle = t switch
        {
            < WoundUpAt   => -50f * CombatUtil.EaseOutCubic(t / WoundUpAt),
            < StretchedAt => Maths.Lerp(-50f, 28f, (t - WoundUpAt) / (StretchedAt - WoundUpAt)),
            _             => 28f * (1f - Maths.SmoothStep((t - StretchedAt) / (1f - StretchedAt))),
        };
        // The hit at t = 0.3 falls into the crack: -50 + 78 * 0.08 / 0.13 is about -2, so the lash
        // lands as the handle passes its rest angle.
        AddPivotRotation(FacingSign * angle);
        // The push peaks at t = 0.25 and is back to nothing at 0.5; past that the sine would pull
        // the handle backwards.
        if (t < 0.5f)
            AddWeaponOffset(m_Stretch * MathF.Sin(2f * MathF.PI * t));
    }

    private void DealHits()
    {
        if (!Owner.Exists())
            return;

        if (IsLash)
        {
            DealLash();
            return;
        }

        var hand = HandPos;
        ShowThrust(hand);
        using var targets = Borrowed<MeleeHits.Hit>.CopyOf(m_IsSweep
            ? MeleeHits.Arc(hand, m_ThrustAim, m_Length, SweepArc, Team.Player, OwnerObject)
            : MeleeHits.Box(hand, m_ThrustAim, m_Length, m_Width, Team.Player, OwnerObject));
        int landed = 0;
        foreach (var hit in targets.Items)
        {
            // A sweep pushes foes apart, away from the hand, while a stab pushes them along the
            // aim.
            var way = m_IsSweep ? CombatUtil.SafeDir(hit.Center - hand, m_ThrustAim) : m_ThrustAim;
            if (SignatureMeleeHit(hit, way, damageMultiplier: 1f, m_IsSweep ? 1.4f : 1f, m_IsDrawCut))
                landed++;
        }
        NoteLanded(landed);
        StrikeExtras(CombatUtil.ClampToWalls(hand, hand + m_ThrustAim * (0.85f * m_Length), skin: 0.2f), m_ThrustAim, m_Length);
    }

    private void ShowThrust(Vector2 hand)
    {
        var aim = m_ThrustAim;
        // A thrust 0.9 wide draws a streak of 0.33, and a narrow one stays at 0.22.
        float width = 0.22f * MathF.Max(1f, m_Width / UsualWidth);
        CombatFx.Streak(hand + aim * 0.35f, hand + aim * m_Length, Glow.WithAlpha(0.9f), width, duration: 0.12f);
        CombatFx.Streak(hand + aim * 0.5f, hand + aim * (0.92f * m_Length), Color.White.WithAlpha(0.8f), width: 0.07f, duration: 0.09f);
        if (!m_IsSweep)
            return;

        var glow = Glow.WithAlpha(0.9f);
        float scale = Maths.Clamp(1.2f * m_Length * Sprite.ArtPixelsPerUnit / 57f, 0.4f, 2.5f);
        // If the sheet cannot be spawned, a plain slash stands in for it.
        if (!SpawnSheet("fx.qo.slash_white", hand + aim * (0.6f * m_Length), aim.Angle + 90f * FacingSign, scale, glow, mirror: FacingSign < 0f))
            CombatFx.Slash(hand, aim.Angle, m_Length, sweepDeg: 80f, glow, duration: 0.2f, flip: FacingSign < 0f);
    }

    private void Deflect()
    {
        // Reaches 0.1 further and wider than the box for hits, and stays a box for a sweep too.
        int turned = ProjectileService.Instance.OrNone()?.DeflectInBox(
            HandPos, m_ThrustAim, m_Length + 0.1f, m_Width + 0.1f, OwnerObject, maxFx: 6) ?? 0;
        ShowDeflection(turned, HandPos, trauma: 0.08f);
    }
}
