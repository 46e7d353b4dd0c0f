/*
 * Reacts to the boss's own teleports and landings. The start of a teleport shows a popup, its
 * completion leaves a poison pool, and landings from phase 1 on spawn two rats.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Old Gullet: it sinks into a puddle, comes up elsewhere, and later brings rats with it.</summary>
[Flair("old_gullet")]
internal sealed class OldGulletFlair : BossFlair
{
    private const float SinkPopupPause = 8f;

    private static readonly Color s_Bile = new(0.72f, 1f, 0.38f);

    private double m_NextSinkPopupAt;

    public override void OnAttackStarted(BossAttackDef attack)
    {
        // Compares clock times, so the pause needs no Tick. It holds back only the popup, not the
        // teleport.
        if (attack.Kind != BossAttackKind.Teleport || Clock.PreciseTime < m_NextSinkPopupAt)
            return;

        m_NextSinkPopupAt = Clock.PreciseTime + SinkPopupPause;
        Boss.Popup("ui.bosses.sinks", s_Bile, 1f);
    }

    /// <summary>
    /// The pool lies at the place it left, not where it comes up.
    /// </summary>
    public override void OnTeleported(Vector2 from, Vector2 to) =>
        Pool(from, radius: 1.2f, seconds: 4f, raw: 0.3f, Element.Poison, s_Bile, "fx.poison");

    public override void OnLanded(Vector2 center, float radius)
    {
        if (Boss.Phase >= 1)
            SpawnAdds(2, center, spread: 1.2f, "plague_rat");
    }
}
