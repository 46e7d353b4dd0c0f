/*
 * Tolls on a repeating countdown, and each toll places delayed blasts around the hero's position.
 * The pattern depends on the phase: one burst in the middle, two more at the sides in phase 1, or
 * four around it from phase 2 on.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Tithe-Taker: its bell tolls, and the ground bursts where the hero stood, later also on both sides and all around.</summary>
[Flair("tithe_taker")]
internal sealed class TitheTakerFlair : BossFlair
{
    private const float Aside = 2.6f;

    private static readonly Color s_Blood = new(1f, 0.25f, 0.35f);

    private Countdown m_Next = new(5f);

    public override void Tick(float deltaTime)
    {
        if (!IsDue(ref m_Next, deltaTime))
            return;

        m_Next.Start(ByPhase(12f, 10f, 8f));
        Toll();
    }

    private void Toll()
    {
        // Read once, so all bursts of a toll share the same centre and the hero has 1.4 seconds to
        // leave it.
        var at = Boss.PlayerPosition;
        Boss.Sfx("sfx.boss_phase", 0.6f);
        Boss.Popup("ui.bosses.bell_tolls", s_Blood, 1f);
        Boss.Figure.Punch(1.12f, 0.9f);
        Burst(at, radius: 1.8f, authored: 12f);
        if (Boss.Phase == 1)
        {
            // At right angles to the line from boss to hero, so the side bursts do not lie on that
            // line. Up stands in when both are at the same spot and there is no direction.
            var across = Aside * CombatUtil.SafeDir(at - Boss.Position, Vector2.Up).Perpendicular;
            Burst(at + across, radius: 1.6f, authored: 10f);
            Burst(at - across, radius: 1.6f, authored: 10f);
        }

        for (int i = 0; i < 4 && Boss.Phase >= 2; i++)
            Burst(at + Aside * Vector2.FromAngle(90f * i), radius: 1.4f, authored: 10f);
    }

    /// <summary>
    /// The arena clamp gets half the radius as its margin, 0.9 for the middle burst of 1.8.
    /// </summary>
    private void Burst(Vector2 at, float radius, float authored) => Blast(
        Boss.ClampToArena(at, 0.5f * radius), radius, delay: 1.4f, SecretMinis.Raw(authored, BossTuning.CurrentAct()), Element.Physical,
        knockback: 2f, s_Blood, "fx.slash_big", profileStatus: true);
}
