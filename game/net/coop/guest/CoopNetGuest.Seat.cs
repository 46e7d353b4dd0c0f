using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Net;

// What the host tells of the hero and the run, as this device's own screens show it.
public sealed partial class CoopNetGuest
{
    /// <summary>The newest of the host's snapshots, once there is one.</summary>
    private GuestHud m_LastHud;
    private bool m_HasHud;

    private void OnHud(in GuestHud hud)
    {
        // Snapshots overtake each other on the way, and a late one would throw the hero back into the world before.
        if (m_HasHud && (int)(hud.HostMs - m_LastHud.HostMs) < 0)
            return;

        if (hud.InRun)
            TallyRun(hud);
        m_LastHud = hud;
        m_HasHud = true;
        m_Hud.OrNone()?.SetDown(hud.Down);
        ShowBoss(hud);
        HudControls.Remote = hud.InRun ? ActionsOf(hud) : null;
        ShowPrompt(hud);
        TakeSeatNumbers(hud);
        Follow(hud);
    }

    private static HudControls.RemoteHero ActionsOf(in GuestHud hud) => new()
    {
        Weapon0 = hud.Weapon0,
        Weapon1 = hud.Weapon1,
        Rarity0 = hud.Rarity0,
        Rarity1 = hud.Rarity1,
        ActiveSlot = hud.ActiveSlot,
        SkillId = hud.SkillId,
        Skill01 = hud.Skill01,
        SkillSeconds = hud.SkillSeconds,
        SkillAffordable = hud.SkillAffordable,
        DashCharges = hud.DashCharges,
        Dash01 = hud.Dash01,
        Flask = hud.Flask,
        PotionId = hud.PotionId,
    };

    private void TakeSeatNumbers(in GuestHud hud)
    {
        if (m_Seat is null)
            return;

        m_Seat.Gold = hud.Gold;
        m_Seat.Keys = hud.Keys;
        m_Seat.FlaskCharges = hud.Flask;
        m_Seat.PotionId = hud.PotionId;
        m_Seat.BiomeId = hud.BiomeId;
        m_Seat.Act = Math.Max(1, hud.Act);
        m_Seat.FloorInAct = Math.Max(1, hud.Floor);
        m_Seat.Kills = m_Run.Kills;
        m_Seat.ElapsedSeconds = hud.InRun ? m_Run.Seconds : 0f;
        if (!string.IsNullOrEmpty(hud.ClassId))
            m_Seat.Config.ClassId = hud.ClassId;

        bool inRun = hud.InRun && m_IsHeroInRun;
        if (inRun == GuestSeat.InRun)
            return;

        GuestSeat.InRun = inRun;
        GuestSeat.RaiseChanged();
    }
}
