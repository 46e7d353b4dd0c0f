/*
 * Runs a shooter that changes place by a blink in three timed phases: FadeOut, Hidden and FadeIn.
 * BeginBlink is reached from Think, from OnDamaged and from the end of a recovery; it sets State
 * to Special, and TickSpecial then leads through Vanish, Appear and Arrive. Vanish picks
 * m_Destination and marks it, and Appear moves there. Arrive returns State to Engage and restarts
 * the timers that hold back the next attack and the next blink out of boredom.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Fires its pattern and is gone: it blinks to another place after every attack, and whenever the hero gets too close.</summary>
[Brain(EnemyArchetype.Teleporter)]
public sealed class TeleporterBrain : EnemyBrain
{
    private const float FadeSeconds = 0.22f;
    private const float BlinkCooldown = 2f;
    private const float TooClose = 1.8f;
    private const float LongestUnseen = 1.6f;

    private float m_MinDist;
    private float m_MaxDist;
    private float m_HiddenTime;
    private float m_Linger;
    private float m_OnHitChance;
    private Color m_Color;

    private Phase m_Phase;
    private Countdown m_PhaseTimer;
    private Countdown m_LingerTimer;
    private Countdown m_BlinkCooldown;
    /// <summary>
    /// Measures how long the hero has been out of sight during Engage; once it is over, the enemy
    /// blinks to find a better place.
    /// </summary>
    private Countdown m_Unseen;
    private Vector2 m_Destination;

    private enum Phase { None, FadeOut, Hidden, FadeIn }

    public override bool CanFlinch => !IsBlinking;

    protected override bool HasTemper => false;

    protected override float DefaultWindup => 0.45f;

    protected override float DefaultRecover => 0.35f;

    protected override WindupStyle WindupStyle => WindupStyle.Swell;

    protected override Color WindupColor => m_Color;

    private bool IsBlinking => m_Phase != Phase.None;

    public override void IdleThink(float elapsed)
    {
        if (!IsBlinking)
            base.IdleThink(elapsed);
    }

    public override void Think(float elapsed)
    {
        m_BlinkCooldown.Tick(elapsed);
        m_LingerTimer.Tick(elapsed);
        if (State == BrainState.Engage)
        {
            m_Unseen.Tick(elapsed);
            // Each thought with a clear view restarts the count, so it runs out after 1.6 seconds
            // of Engage without sight, not after 1.6 seconds in total.
            if (Senses.HasLos)
                m_Unseen.Start(LongestUnseen);
            if (m_BlinkCooldown.IsOver && (Senses.DistToPlayer < TooClose || m_Unseen.IsOver))
            {
                // The base class is skipped after this, because State is no longer Engage.
                BeginBlink();
                return;
            }
        }

        base.Think(elapsed);
    }

    public override void OnDamaged(DamageInfo info, DamageResult result)
    {
        // A hit during a windup, a recovery or a running blink does not start one, and neither
        // does damage over time, which would otherwise roll the chance again with each of its
        // ticks.
        bool mayBlink = State == BrainState.Engage && m_BlinkCooldown.IsOver && !result.Killed && !info.Has(DamageFlags.DamageOverTime);
        if (mayBlink && SharedRandom.Value < m_OnHitChance)
            BeginBlink();
    }

    public override void OnDeaggro()
    {
        // Breaks off a blink at any phase. Visibility and sink are put back here, since Appear and
        // Arrive will not come to do it.
        if (IsBlinking)
        {
            m_Phase = Phase.None;
            E.SetHidden(false);
            E.SetSink(0f);
        }

        base.OnDeaggro();
    }

    public override void OnDespawn()
    {
        m_Phase = Phase.None;
        E.SetSink(0f);
    }

    protected override void OnBind()
    {
        m_MinDist = Habit("teleport_min", 3.5f, min: 1.5f);
        // Needs m_MinDist to be read first: a minimum of 8 forces the maximum to at least 8.5, so
        // the ring searched for a spot has some width.
        m_MaxDist = Habit("teleport_max", 7f, min: m_MinDist + 0.5f);
        m_HiddenTime = Habit("teleport_hidden", 0.45f, 0.1f, 3f);
        m_Linger = Habit("linger", 0.5f);
        m_OnHitChance = Habit("teleport_on_hit", 0.25f, 0f, 1f);
        m_Color = EnemyTuning.ElementTint(E.Def.Element, magical: true);
        Enter(Phase.None, 0f);
        m_LingerTimer.Stop();
        m_BlinkCooldown.Stop();
        m_Unseen.Start(LongestUnseen);
    }

    /// <summary>
    /// Keeps to the middle of the blink ring: 3.5 and 7 give 5.25.
    /// </summary>
    protected override void Position(float elapsed) => Kite((m_MinDist + m_MaxDist) / 2f, band: 1.5f, strafe: false, 0.6f);

    protected override bool WantsAttack() => m_LingerTimer.IsOver && Senses.HasLos && IsInRange;

    protected override float WindupDuration() => PatternWindup();

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        Cue.LightFlash(E.Center, m_Color, 1.1f, 1.5f, LightSeconds(seconds));
    }

    protected override float ExecuteAttack() => E.FirePattern();

    /// <summary>
    /// The blink after an attack does not ask for m_BlinkCooldown, but it restarts it like the
    /// others.
    /// </summary>
    protected override void EndRecover() => BeginBlink();

    protected override void TickSpecial(float deltaTime)
    {
        m_PhaseTimer.Tick(deltaTime);
        switch (m_Phase)
        {
            case Phase.FadeOut:
                E.SetSink(m_PhaseTimer.Progress);
                if (m_PhaseTimer.IsOver)
                    Vanish();
                break;

            case Phase.Hidden:
                if (m_PhaseTimer.IsOver)
                    Appear();
                break;

            case Phase.FadeIn:
                E.SetSink(1f - m_PhaseTimer.Progress);
                if (m_PhaseTimer.IsOver)
                    Arrive();
                break;
        }
    }

    private void Enter(Phase phase, float seconds)
    {
        m_Phase = phase;
        m_PhaseTimer.Start(seconds);
    }

    private void BeginBlink()
    {
        State = BrainState.Special;
        // Counts from the start of the blink. With the defaults the blink itself takes 0.22 + 0.45
        // + 0.22, or 0.89 seconds, so about 1.1 seconds remain after arrival.
        m_BlinkCooldown.Start(BlinkCooldown);
        Enter(Phase.FadeOut, FadeSeconds);
        Motor.Stop();
        E.ClearFace();
        E.Ghost(m_Color.WithAlpha(0.6f), 0.3f);
        PuffOfShadow();
    }

    private void Vanish()
    {
        Enter(Phase.Hidden, m_HiddenTime);
        E.SetHidden(true);
        // Chosen at this moment and not again, so the warning and the arrival match even if the
        // hero moves meanwhile.
        m_Destination = PickDestination();
        // The mark outlasts the hidden time by half the fade-in: 0.45 + 0.11 is 0.56 seconds.
        WarnAt(m_Destination, MathF.Max(0.45f, 1.8f * E.Radius), m_HiddenTime + FadeSeconds / 2f, EnemyTuning.SummonViolet);
    }

    private void Appear()
    {
        Enter(Phase.FadeIn, FadeSeconds);
        // Moves before it is shown again, so it isn't seen at the old place; the puff and the
        // light then also appear at the new one.
        Motor.TeleportTo(m_Destination);
        E.SetHidden(false);
        PuffOfShadow();
        Cue.LightFlash(E.Center, m_Color, 1.2f, 1.8f, 0.2f);
    }

    private void Arrive()
    {
        m_Phase = Phase.None;
        m_Unseen.Start(LongestUnseen);
        // With the default linger of 0.5 this, and not the cooldown of at most 0.2 set below,
        // decides when it may attack.
        m_LingerTimer.Start(m_Linger);
        State = BrainState.Engage;
        E.Punch(-0.12f, 0.2f);
        E.SetCooldown(MathF.Min(0.2f, E.Def.AttackCooldown));
    }

    private Vector2 PickDestination()
    {
        var around = Senses.HasPlayer ? Senses.PlayerPos : Senses.Home;
        // First a spot in the ring around the hero, or around home without one; then anything 1.5
        // to 4 from where it stands, in view or not. If both fail it reappears on the spot, so a
        // blink can finish in any room.
        if (Senses.FindSpot(around, m_MinDist, m_MaxDist, needLos: Senses.HasPlayer, out var spot, tries: 14) ||
            Senses.FindSpot(E.Pos, 1.5f, 4f, needLos: false, out spot, tries: 8))
            return spot;

        return E.Pos;
    }

    private void PuffOfShadow()
    {
        Cue.Fx("fx.shadow", E.Center, scale: 0.9f, tint: m_Color);
        E.Sfx("sfx.shadow", 0.6f, 0.12f);
    }
}
