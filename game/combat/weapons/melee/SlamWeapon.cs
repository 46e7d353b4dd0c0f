/*
 * Runs an overhead blow as a chain of timed phases: windup, strike, recovery, then idle. StartSlam
 * fixes the aim, spot and radius at once, so the circle shown as a warning is the one that Land
 * later hurts, even if the hero turns or walks on. Each tick, OnTick may start a blow, then moves
 * the fissure on, then lets Advance pose the weapon and change phase. Damage falls in one moment
 * only, between strike and recovery.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Mauls and the like rise over the hero's head and come down on a spot ahead, which hurts all around it.</summary>
public sealed partial class SlamWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : WeaponController(def, owner, pivot, renderer)
{
    private const float StrikeSeconds = 0.07f;
    private const float RecoverSeconds = 0.22f;
    private const float RaisedAngle = 105f;
    private const float LandedAngle = -30f;
    private const float RaisedScale = 1.15f;

    // So far from the hand the impact must reach back, or it would miss whoever stands right before the hero.
    private const float NearestFoe = 0.3f;

    private Phase m_Phase;
    private Countdown m_PhaseLeft;
    private bool m_IsDrawCut;
    private Vector2 m_SlamAim;
    private Vector2 m_Point;
    private float m_Radius;

    /// <summary>The side on which the weapon is raised.</summary>
    private float m_Side;

    private enum Phase { Idle, Windup, Strike, Recover }

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        // The "or" belongs to the pattern, so a new slam may start from idle or cut a recovery
        // short. Energy is asked for last, so that it is paid only when the slam really starts.
        if (wantsFire && Ready && m_Phase is Phase.Idle or Phase.Recover && TryPayEnergy())
            StartSlam();
        // Comes before Advance, so a fissure that begins in this tick's landing waits for the next
        // tick to count its gap.
        TickFissure(dt);
        if (m_Phase != Phase.Idle)
            Advance(dt);
    }

    /// <summary>
    /// Advance no longer runs once idle, so a blow still in the air does not land.
    /// </summary>
    protected override void OnUnequipped() => m_Phase = Phase.Idle;

    private void StartSlam()
    {
        float seconds = BeginBlow(out m_IsDrawCut);

        m_SlamAim = Aim;
        m_Side = FacingSign;
        // A radius of 0.1 or less in the row counts as not set and becomes 1.1, before the area
        // scale.
        m_Radius = AreaScale * (Def.AoeRadius > 0.1f ? Def.AoeRadius : 1.1f);
        // With radius 1.1 and reach 2, the wished 1.6 is cut to 1.4, so the circle still comes
        // back to 0.3 from the hand.
        float ahead = Maths.Clamp(0.8f * MeleeReach, 0.6f, m_Radius + NearestFoe);
        m_Point = CombatUtil.ClampToWalls(HandPos, HandPos + m_SlamAim * ahead, skin: 0.25f);
        // Follows the pace of the blow within limits: 0.6 seconds give a windup of 0.27.
        Enter(Phase.Windup, Maths.Clamp(0.45f * seconds, 0.14f, 0.32f));
        // Lasts for windup and strike together, so it ends as the blow lands. The length is that
        // of the windup just entered.
        CombatFx.TelegraphCircle(m_Point, m_Radius, m_PhaseLeft.Length + StrikeSeconds, Glow.WithAlpha(0.45f));
        CombatAudio.Play("sfx.swing_heavy", HandPos, volume: 0.7f, minInterval: 0.05f);
    }

    private void Enter(Phase phase, float seconds)
    {
        m_Phase = phase;
        m_PhaseLeft.Start(seconds);
    }

    private void Advance(float dt)
    {
        bool isOver = m_PhaseLeft.Tick(dt);
        // Posed before the phase changes, so the last pose of each phase is drawn too.
        Pose(m_PhaseLeft.Progress);
        if (!isOver)
            return;

        switch (m_Phase)
        {
            case Phase.Windup:
                Enter(Phase.Strike, StrikeSeconds);
                break;

            case Phase.Strike:
                Land();
                Enter(Phase.Recover, RecoverSeconds);
                break;

            default:
                SetWeaponScale(1f);
                m_Phase = Phase.Idle;
                break;
        }
    }

    private void Pose(float t)
    {
        switch (m_Phase)
        {
            case Phase.Windup:
                // Shakes in the last fifth of the windup. Length times progress is the time
                // passed, so the shaking is equally quick in short and long windups.
                float tremble = t > 0.8f ? 2.5f * MathF.Sin(90f * m_PhaseLeft.Length * t) : 0f;
                AddPivotRotation(m_Side * (RaisedAngle * CombatUtil.EaseOutCubic(t) + tremble));
                SetWeaponScale(Maths.Lerp(1f, RaisedScale, t));
                break;

            case Phase.Strike:
                AddPivotRotation(m_Side * Maths.Lerp(RaisedAngle, LandedAngle, CombatUtil.EaseInQuad(t)));
                AddWeaponOffset(0.12f * t);
                break;

            case Phase.Recover:
                // Starts at the angle where the strike ended and eases back to 0.
                AddPivotRotation(m_Side * LandedAngle * (1f - Maths.SmoothStep(t)));
                SetWeaponScale(Maths.Lerp(RaisedScale, 1f, t));
                break;
        }
    }

    private void Land()
    {
        // The owner may have gone during the windup; then nothing is hit, shown or heard.
        if (!Owner.Exists())
            return;

        PublishFired(m_SlamAim);
        using var targets = Borrowed<MeleeHits.Hit>.CopyOf(MeleeHits.Circle(m_Point, m_Radius, Team.Player, OwnerObject));
        int landed = 0;
        foreach (var hit in targets.Items)
        {
            if (SignatureMeleeHit(hit, Outwards(hit.Center), damageMultiplier: 1f, knockbackMultiplier: 1.3f, m_IsDrawCut))
                landed++;
        }
        NoteLanded(landed);

        if (Signature == WeaponSignature.Fissure)
            BeginFissure();
        StrikeExtras(m_Point, m_SlamAim, m_Radius, ringBase: 0.6f * m_Radius);
        SpawnImpactZone(m_Point);
        if (Def.CanDeflect)
        {
            // 360 degrees make the arc a full circle, so the aim does not narrow it. Without the
            // service nothing is turned.
            int turned = ProjectileService.Instance.OrNone()?.DeflectInArc(m_Point, m_SlamAim, m_Radius + 0.3f, 360f, OwnerObject, maxFx: 6) ?? 0;
            ShowDeflection(turned, m_Point, trauma: 0f);
        }
        ShowImpact();
    }

    /// <summary>Away from the impact, but never onto the hero, who may have struck over a foe at arm's length.</summary>
    private Vector2 Outwards(Vector2 foe)
    {
        var away = CombatUtil.SafeDir(foe - m_Point, m_SlamAim);
        // With the hand at 0, the impact at 1 and a foe at 0.5, away from the impact would be back
        // towards the hero. The product is negative, so the foe is pushed away from the hand
        // instead.
        return Vector2.Dot(away, foe - HandPos) < 0f ? CombatUtil.SafeDir(foe - HandPos, m_SlamAim) : away;
    }
}
