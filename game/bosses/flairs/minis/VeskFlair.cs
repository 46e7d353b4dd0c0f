/*
 * Weakens incoming damage by the number of living summons, and measures how long the hero stays
 * close in order to queue a teleport. Entering phase 1 puts a summon first in the queue, which
 * feeds the ward. Tick drives the countdowns for both parts, and FilterIncoming only reads and
 * restarts the one for its feedback.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Vesk: his dead shield him as long as they stand, and he blinks away from a hero who stays too close.</summary>
[Flair("vesk")]
internal sealed class VeskFlair : BossFlair
{
    private const float TooClose = 2.4f;
    private const float Patience = 1.1f;
    private const float BlinkPause = 5f;
    private const float WardOfOne = 0.15f;
    private const float StrongestWard = 0.45f;
    private const float FeedbackPause = 1.2f;

    private static readonly Color s_Ward = new(0.55f, 1f, 0.65f);

    private static readonly BossAttackDef s_Blink = new()
    {
        Kind = BossAttackKind.Teleport,
        Weight = 0f,
        Radius = 6f,
        PatternId = "boss_vesk_bolts",
        Damage = 1f,
        Telegraph = 0f,
        Recovery = 0.4f,
    };

    /// <summary>
    /// No blink can come in the first four seconds.
    /// </summary>
    private Countdown m_BlinkPause = new(4f);
    private Countdown m_FeedbackPause;
    private float m_CloseSeconds;

    public override void OnPhaseEntered(int phase)
    {
        if (phase == 1)
            QueueFirst(BossAttackKind.Summon);
    }

    public override void Tick(float deltaTime)
    {
        m_BlinkPause.Tick(deltaTime);
        m_FeedbackPause.Tick(deltaTime);
        if (!Calm || !Boss.PlayerAlive)
        {
            m_CloseSeconds = 0f;
            return;
        }

        bool isClose = Vector2.Distance(Boss.PlayerPosition, Boss.Position) < TooClose;
        // Time apart is taken off at the rate at which time close is added, so a short step back
        // does not clear it: 0.8 seconds close and 0.3 away leave 0.5.
        m_CloseSeconds = MathF.Max(0f, m_CloseSeconds + (isClose ? deltaTime : -deltaTime));
        // Closeness goes on adding up while the pause runs, so a hero who stays near is answered
        // as soon as it ends.
        if (m_CloseSeconds < Patience || m_BlinkPause.IsRunning)
            return;

        m_CloseSeconds = 0f;
        m_BlinkPause.Start(BlinkPause);
        Boss.Brain.QueueAttack(s_Blink);
    }

    public override DamageInfo FilterIncoming(DamageInfo info)
    {
        int guards = Boss.AliveSummons;
        if (guards == 0 || info.Amount <= 0f)
            return info;

        // The pause holds back only effect and popup; the ward below weakens every hit.
        if (m_FeedbackPause.IsOver)
        {
            m_FeedbackPause.Start(FeedbackPause);
            Cue.Fx("fx.shadow", Boss.Center, tint: s_Ward);
            Boss.Popup("ui.bosses.warded", s_Ward, 0.9f);
        }

        // One guard lets 85 percent through, two 70, and three or more 55, as the cap of 0.45 is
        // reached at three.
        return info with { Amount = info.Amount * (1f - MathF.Min(StrongestWard, WardOfOne * guards)) };
    }
}
