/*
 * Carries a swing from its start until the weapon rests. OnTick starts one when the last is idle
 * or at least 0.85 through; in the same tick Advance moves the stroke on, deals the hits once,
 * deflects shots during an early stretch and poses the sprite. StartSwing fixes aim, reach, arc
 * and the finisher flags for the whole stroke, and the hit and drawing methods read them from the
 * fields.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>
/// Swords, axes, scythes and the like sweep through an arc, to and fro. The third swing of a quick chain is the finisher, which is
/// stronger and carries most of the signatures.
/// </summary>
public sealed partial class SwingWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : WeaponController(def, owner, pivot, renderer)
{
    private const int SwingsToFinisher = 3;
    private const float ChainSeconds = 0.45f;
    private const float FinisherReach = 1.1f;
    private const float UsualArc = 100f;
    private const float FullTurn = 360f;
    private const float WidestSweepOfSprite = 200f;
    private const float Overshoot = 1.15f;

    // Shares of the stroke's length, after which the weapon needs another 0.55 of it to come to rest.
    private const float DeflectsFrom = 0.1f;
    private const float HitsAt = 0.28f;
    private const float DeflectsUntil = 0.42f;
    private const float NextSwingFrom = 0.85f;
    private const float RecoveryShare = 0.55f;

    private Stroke m_Stroke = new();
    /// <summary>
    /// Minus infinity makes the very first swing count as late, so that it opens a chain.
    /// </summary>
    private double m_LastSwing = double.NegativeInfinity;
    private int m_Chain;
    private bool m_IsFinisher;
    private bool m_IsSpin;
    private bool m_IsDrawCut;
    private Vector2 m_SwingAim;
    private float m_Reach;
    private float m_Arc;

    // 1 sweeps counter-clockwise while the hero faces right.
    private float m_Side = 1f;

    private float Turn => m_Side * FacingSign;

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        // Paying comes last in the condition, so a swing that may not start yet costs no energy.
        if (wantsFire && Ready && (m_Stroke.IsIdle || m_Stroke.Progress >= NextSwingFrom) && TryPayEnergy())
            StartSwing();
        if (!m_Stroke.IsIdle)
            Advance(dt);
    }

    protected override void OnUnequipped()
    {
        m_Stroke.End();
        // The next swing then gets 0 % 3 + 1 = 1, even if it follows quickly.
        m_Chain = 0;
    }

    private void StartSwing()
    {
        float seconds = BeginBlow(out m_IsDrawCut);

        // Measured from start to start, which is why the blow's own time is added: after a blow of
        // 0.4 s the next must start within 0.85 s.
        bool isQuick = Clock.PreciseTime - m_LastSwing <= seconds + ChainSeconds;
        m_LastSwing = Clock.PreciseTime;
        // Quick swings count 1, 2, 3, 1 and so on; a late one falls back to 1.
        m_Chain = isQuick ? m_Chain % SwingsToFinisher + 1 : 1;
        m_IsFinisher = m_Chain == SwingsToFinisher;
        m_IsSpin = m_IsFinisher && Signature == WeaponSignature.Whirlwind;

        m_Side = -m_Side;
        m_SwingAim = Aim;
        m_Reach = MeleeReach * (m_IsFinisher ? FinisherReach : 1f);
        // An arc of 5 or less is replaced by the usual 100 degrees.
        m_Arc = m_IsSpin ? FullTurn : Def.Arc > 5f ? Def.Arc : UsualArc;
        // A blow of 0.4 s gives a stroke of 0.22 s. The factors apply after the clamp, so a heavy
        // spin can last up to 0.26 * 1.15 * 1.35, about 0.4 s.
        m_Stroke.Begin(Maths.Clamp(0.55f * seconds, 0.1f, 0.26f) * (WeaponFeedback.IsHeavy(Def) ? 1.15f : 1f) * (m_IsSpin ? 1.35f : 1f));

        if (m_IsFinisher && Signature == WeaponSignature.Lunge)
            LungeHero(m_SwingAim, impulse: 11.5f);
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), HandPos, m_IsFinisher ? 1f : 0.85f, minInterval: 0.03f);
        if (m_IsFinisher && WeaponFeedback.IsHeavy(Def))
            CombatAudio.Play("sfx.swing_heavy", HandPos, volume: 0.6f, minInterval: 0.05f);
        PublishFired(m_SwingAim);
        ShowSlash();
    }

    private void Advance(float dt)
    {
        m_Stroke.Tick(dt);
        if (m_Stroke.Reaches(HitsAt))
            DealHits();
        if (Def.CanDeflect && m_Stroke.IsBetween(DeflectsFrom, DeflectsUntil))
            Deflect();
        // Must stay last, because it may end the stroke: a frame longer than the whole stroke
        // would otherwise deal no hit.
        Pose(m_Stroke.Progress);
    }

    private void Pose(float t)
    {
        // A spin is done after its full turn and has no way back to travel.
        if (t >= (m_IsSpin ? 1f : 1f + RecoveryShare))
        {
            m_Stroke.End();
            SetWeaponScale(1f);
            return;
        }

        float swell = MathF.Sin(MathF.PI * MathF.Min(t, 1f));
        SetWeaponScale(m_IsFinisher ? 1f + 0.25f * swell : 1f);
        AddWeaponOffset(along: m_IsSpin ? 0f : 0.1f * swell);
        AddPivotRotation(Turn * SweptAngle(t));
    }

    /// <summary>A swing starts behind the aim, goes a little too far and comes back to rest on the aim.</summary>
    private float SweptAngle(float t)
    {
        float swept = CombatUtil.EaseOutCubic(t);
        if (m_IsSpin)
            return FullTurn * swept;

        float half = MathF.Min(m_Arc, WidestSweepOfSprite) / 2f;
        // An arc of 100 takes the sprite from -50 to 57.5 degrees, then back to 0 when t reaches
        // 1.55.
        float end = Overshoot * half;
        return t <= 1f ? Maths.Lerp(-half, end, swept) : end * (1f - Maths.SmoothStep((t - 1f) / RecoveryShare));
    }

    private void Deflect()
    {
        // Without a projectile service the count is 0. The last argument below grows with the
        // count up to 0.18, at five shots.
        int turned = ProjectileService.Instance.OrNone()?.DeflectInArc(HandPos, m_SwingAim, m_Reach + 0.1f, m_Arc, OwnerObject, maxFx: 6) ?? 0;
        ShowDeflection(turned, HandPos, 0.08f + 0.02f * Math.Min(turned, 5));
    }
}
