/*
 * Chooses what the statuses look like on the body. OnLateTick calls Show after the statuses have
 * changed in the tick; it picks one status for the tint and one for the motes, and creates
 * m_Visuals only when a first status is there to be shown.
 */
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

public sealed partial class StatusController
{
    // Of several statuses the first one here tints the body. A stun shows as stars.
    private static readonly StatusType[] s_OverlayOrder =
    [
        StatusType.Freeze, StatusType.Shock, StatusType.Burn, StatusType.Poison, StatusType.Bleed,
        StatusType.Chill, StatusType.Curse, StatusType.Weaken, StatusType.Haste, StatusType.Regen,
    ];

    /// <summary>
    /// Ordered apart from the tint, so two statuses can both be seen: a frozen, burning body is
    /// tinted by Freeze and gives off motes of Burn.
    /// </summary>
    private static readonly StatusType[] s_MoteOrder =
    [
        StatusType.Burn, StatusType.Poison, StatusType.Shock, StatusType.Freeze, StatusType.Chill,
        StatusType.Bleed, StatusType.Curse, StatusType.Weaken, StatusType.Regen, StatusType.Haste,
    ];

    private StatusVisuals? m_Visuals;
    private bool m_IsShown;

    private StatusType Dominant(StatusType[] order)
    {
        foreach (var type in order)
        {
            if (HasStatus(type))
                return type;
        }
        return StatusType.None;
    }

    private void Show()
    {
        if (m_Active == 0)
        {
            // Hides once, when the last status goes, and not in every idle frame.
            if (m_IsShown)
                m_Visuals?.Hide();
            m_IsShown = false;
            return;
        }

        m_IsShown = true;
        m_Visuals ??= new StatusVisuals(SceneObject);
        // Poison takes the pips from two stacks up. With one stack of poison and two of chill, the
        // two chills are shown.
        var (pips, count) = PoisonStacks > 1 ? (StatusType.Poison, PoisonStacks) : (StatusType.Chill, ChillStacks);
        m_Visuals.Refresh(Dominant(s_OverlayOrder), Dominant(s_MoteOrder), HasStatus(StatusType.Stun), pips, count);
    }
}
