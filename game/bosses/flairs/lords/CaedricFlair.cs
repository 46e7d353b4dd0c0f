/*
 * Queues the first shield attack when the fight starts and again in phase 1. FilterIncoming
 * weakens frontal projectiles in phase 0 while he is calm, and Tick runs down the pause that keeps
 * its feedback from repeating too fast.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Sir Caedric: he fights behind a shield. While he still holds it, shots at his front lose much of their force.</summary>
[Flair("caedric")]
internal sealed class CaedricFlair : BossFlair
{
    private const float LeastFrontal = 0.35f;
    /// <summary>
    /// The share that gets through, not the share held back: a hit of 100 becomes 65.
    /// </summary>
    private const float BlockedShare = 0.65f;
    private const float BrokenStun = 2f;
    private const float FeedbackPause = 0.8f;

    private static readonly Color s_Steel = new(0.85f, 0.85f, 0.95f);

    private Countdown m_FeedbackPause;

    public override void OnFightStarted() => QueueFirst(BossAttackKind.Shield);

    public override void OnPhaseEntered(int phase)
    {
        if (phase == 1)
            QueueFirst(BossAttackKind.Shield);
    }

    public override void Tick(float deltaTime) => m_FeedbackPause.Tick(deltaTime);

    public override DamageInfo FilterIncoming(DamageInfo info)
    {
        // The product is negative when the shot flies against his gaze: facing 1 and direction X
        // -0.9 count as the front, a shot straight from above with X 0 does not.
        bool hitsFront = info.Has(DamageFlags.Projectile) && info.Direction.X * Boss.Figure.FacingSign <= -LeastFrontal;
        if (Boss.Phase > 0 || !Calm || !hitsFront)
            return info;

        // Only the feedback is limited; the damage is cut for every frontal shot.
        if (m_FeedbackPause.IsOver)
            ShowBlock();
        return info with { Amount = BlockedShare * info.Amount };
    }

    public override void OnShieldBroken() => Boss.Brain.Stun(BrokenStun);

    private void ShowBlock()
    {
        m_FeedbackPause.Start(FeedbackPause);
        Cue.Fx("fx.deflect", Boss.Center + new Vector2(Boss.Figure.FacingSign * Boss.BodyRadius, 0f));
        Boss.Sfx("sfx.hit_armor", 0.6f);
        Boss.Popup("ui.bosses.blocked", s_Steel, 0.85f);
    }
}
