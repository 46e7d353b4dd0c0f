/*
 * Runs an enemy that alternates between the surface and the ground, with m_Phase as a second state
 * machine beside the inherited State. Think counts the surface time down during Engage and then
 * calls BeginDive, which sets State to Special. From there TickSpecial walks the phases Diving,
 * Tunneling, Emerging and Rising by means of m_PhaseTimer, while ThinkSpecial steers. Surface
 * closes the circle: it returns to Surfaced and Engage and allows one pattern shot. Whatever
 * breaks the circle early has to put phase and sink back by hand.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Dives into the ground, digs its way to the hero and bursts out under its feet. Above ground it fires once.</summary>
[Brain(EnemyArchetype.Burrower)]
public sealed class BurrowerBrain : EnemyBrain
{
    private const float DiveSeconds = 0.35f;
    private const float RiseSeconds = 0.18f;

    /// <summary>How long it stays above ground when it has just noticed a hero.</summary>
    private const float FirstDiveAfter = 0.8f;

    private static readonly Color s_DirtColor = new(0.55f, 0.42f, 0.3f, 0.9f);

    private float m_BurrowSpeed;
    private float m_BurrowTime;
    private float m_SurfaceTime;
    private float m_EmergeRadius;
    private float m_EmergeMul;
    private float m_EmergeRange;
    private float m_EmergeTelegraph;

    private Phase m_Phase;
    private Countdown m_PhaseTimer;
    private Countdown m_SurfaceTimer;
    private Interval m_NextTrail;
    /// <summary>
    /// Guards the single shot of a stay above ground: ExecuteAttack sets it and Surface clears it.
    /// </summary>
    private bool m_FiredThisSurface;

    private enum Phase { Surfaced, Diving, Tunneling, Emerging, Rising }

    /// <summary>
    /// Covers Diving and Rising too, when the body is still visible, so it is wider than
    /// IsUnderground.
    /// </summary>
    public override bool SuppressContact => m_Phase != Phase.Surfaced;

    public override bool CanFlinch => m_Phase == Phase.Surfaced;

    /// <summary>
    /// Stays true during Diving and Rising; the body drops out of targeting just for the two phases
    /// in which it is hidden.
    /// </summary>
    public override bool IsTargetable => !IsUnderground;

    public override bool IgnoresDisable => IsUnderground;

    protected override bool HasTemper => false;

    protected override float DefaultWindup => 0.45f;

    protected override float DefaultRecover => 0.4f;

    protected override WindupStyle WindupStyle => WindupStyle.Swell;

    private bool IsUnderground => m_Phase is Phase.Tunneling or Phase.Emerging;

    public override void IdleThink(float elapsed)
    {
        if (m_Phase == Phase.Surfaced)
            base.IdleThink(elapsed);
        else
            Motor.Stop();
    }

    public override void Think(float elapsed)
    {
        if (State == BrainState.Engage)
        {
            // This timer runs in Engage alone, so a windup or recovery that has begun is not cut
            // off by the dive; the dive waits until State is Engage again.
            m_SurfaceTimer.Tick(elapsed);
            if (m_SurfaceTimer.IsOver)
            {
                BeginDive();
                // BeginDive has already changed State to Special, so the ordinary thinking for
                // Engage must not run on top of it.
                return;
            }
        }

        base.Think(elapsed);
    }

    public override void Interrupt()
    {
        // Outside Surfaced the interrupt is swallowed. Otherwise it could break the chain of
        // phases and leave the body sunk or hidden.
        if (m_Phase == Phase.Surfaced)
            base.Interrupt();
    }

    public override void OnDeaggro()
    {
        // Losing the hero halfway through a dive skips Burst and Surface, so their work is done
        // here: phase, visibility and sink go back to the surface values before the base class
        // takes over.
        if (m_Phase != Phase.Surfaced)
        {
            StaySurfaced(FirstDiveAfter);
            E.SetHidden(false);
            E.SetSink(0f);
        }

        base.OnDeaggro();
    }

    public override void OnDespawn()
    {
        m_Phase = Phase.Surfaced;
        E.SetSink(0f);
    }

    protected override void OnBind()
    {
        m_BurrowSpeed = Habit("burrow_speed", 4.5f, min: 0.5f);
        m_BurrowTime = Habit("burrow_time", 2.2f, min: 0.3f);
        m_SurfaceTime = Habit("surface_time", 2.5f, min: 0.5f);
        // Size can widen the burst but not narrow it: at the default 1.3, a ScaleMul of 1.5 gives
        // 1.95, while 0.7 still gives 1.3.
        m_EmergeRadius = Habit("emerge_radius", 1.3f, min: 0.4f) * MathF.Max(1f, E.ScaleMul);
        m_EmergeMul = Habit("emerge_damage_mult", 1.2f);
        m_EmergeRange = Habit("emerge_range", 1.2f, min: 0.3f);
        m_EmergeTelegraph = Habit("emerge_telegraph", 0.55f, 0.2f, 2f);
        StaySurfaced(FirstDiveAfter);
        // Starts as already fired, so the first stay above ground brings no shot; the first
        // Surface call unlocks it.
        m_FiredThisSurface = true;
    }

    protected override void Position(float elapsed) => Motor.MoveToPlayer(0.6f);

    protected override bool WantsAttack() =>
        !m_FiredThisSurface && E.Pattern is not null && E.CanShoot && Senses.HasLos && IsInRange;

    protected override float WindupDuration() => PatternWindup();

    protected override void OnWindupBegin(float seconds) => Motor.Stop();

    protected override float ExecuteAttack()
    {
        m_FiredThisSurface = true;
        return E.FirePattern();
    }

    protected override void ThinkSpecial(float elapsed)
    {
        // MoveToPlayer takes a multiple of the base speed, so the wanted speed is divided by it:
        // 4.5 over a base of 3 gives 1.5. The floor of 0.1 keeps a base speed of zero from
        // dividing by zero.
        if (m_Phase == Phase.Tunneling && Senses.HasPlayer)
            Motor.MoveToPlayer(m_BurrowSpeed / MathF.Max(0.1f, Motor.BaseMoveSpeed));
        else
            Motor.Stop();
    }

    protected override void TickSpecial(float deltaTime)
    {
        m_PhaseTimer.Tick(deltaTime);
        switch (m_Phase)
        {
            case Phase.Diving:
                // Sink follows the timer from 0 at the surface to 1 fully below; Rising runs the
                // same scale backwards.
                E.SetSink(m_PhaseTimer.Progress);
                if (m_PhaseTimer.IsOver)
                    BeginTunnel();
                break;

            case Phase.Tunneling:
                TrailFx(deltaTime, scale: 0.55f);
                // The tunnel ends on whichever comes first, the time limit or the hero within
                // m_EmergeRange. Without a hero the time limit alone ends it.
                if (m_PhaseTimer.IsOver || (Senses.HasPlayer && Senses.LiveDistToPlayer <= m_EmergeRange))
                    BeginEmerge();
                break;

            case Phase.Emerging:
                TrailFx(deltaTime, scale: 0.9f);
                if (m_PhaseTimer.IsOver)
                    Burst();
                break;

            case Phase.Rising:
                E.SetSink(1f - m_PhaseTimer.Progress);
                if (m_PhaseTimer.IsOver)
                    Surface();
                break;
        }
    }

    private void Enter(Phase phase, float seconds)
    {
        m_Phase = phase;
        m_PhaseTimer.Start(seconds);
    }

    private void StaySurfaced(float seconds)
    {
        Enter(Phase.Surfaced, 0f);
        m_SurfaceTimer.Start(seconds);
    }

    private void BeginDive()
    {
        // Leaving Engage also stops the surface timer in Think, so a second dive can't start
        // during this one.
        State = BrainState.Special;
        Enter(Phase.Diving, DiveSeconds);
        Motor.Stop();
        Cue.Fx("fx.dust", E.Pos, scale: MathF.Max(0.8f, E.VisualScale), tint: s_DirtColor);
        E.Sfx("sfx.footstep", 0.8f, 0.1f);
    }

    private void BeginTunnel()
    {
        Enter(Phase.Tunneling, m_BurrowTime);
        // A fresh interval brings back the slow trail, since BeginEmerge shortens the period to
        // 0.09 for denser dust.
        m_NextTrail = new Interval(0.16f);
        E.SetHidden(true);
    }

    private void BeginEmerge()
    {
        // Phase and warning circle share one duration, so the burst comes as the warning runs out.
        // The motor stays stopped meanwhile, which keeps the body in the middle of the circle it
        // has shown.
        Enter(Phase.Emerging, m_EmergeTelegraph);
        m_NextTrail.Period = 0.09f;
        Motor.Stop();
        WarnAround(m_EmergeRadius, m_EmergeTelegraph);
        E.Sfx("sfx.telegraph", 0.7f, 0.1f);
        E.ShakeNear(E.Pos, 0.08f);
    }

    private void Burst()
    {
        Enter(Phase.Rising, RiseSeconds);
        E.SetHidden(false);
        // Begins Rising fully sunk; TickSpecial then lifts it to 0 over RiseSeconds.
        E.SetSink(1f);
        E.Punch(-0.2f, 0.35f);
        E.Explode(E.Pos, m_EmergeRadius, m_EmergeMul, "fx.dust", "sfx.wall_break", 0.22f);
        E.ShowBlow();
    }

    private void Surface()
    {
        StaySurfaced(m_SurfaceTime);
        m_FiredThisSurface = false;
        State = BrainState.Engage;
        // Caps the wait for the shot, so that it fits into the surface time: a cooldown of 2
        // becomes 0.35, and one of 0.1 stays 0.1.
        E.SetCooldown(MathF.Min(0.35f, E.Def.AttackCooldown));
    }

    private void TrailFx(float deltaTime, float scale)
    {
        if (m_NextTrail.Tick(deltaTime))
        {
            Cue.Fx(
                "fx.dust", E.Pos + 0.15f * SharedRandom.InsideUnitDisc, scale: scale * MathF.Max(0.7f, E.VisualScale), tint: s_DirtColor);
        }
    }
}
