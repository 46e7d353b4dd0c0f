using Veyldrift.Contracts;
using Veyldrift.Data;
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

        // Which run it is comes on the channel that loses nothing, and may be on its way.
        if (hud.InRun && m_Run is null)
            return;

        if (hud.InRun)
            TakeClassOfRun(hud.ClassId);
        m_LastHud = hud;
        GuestSeat.IsFighting = hud.Fighting;
        m_HasHud = true;
        GuestSeat.Boss = BossOf(hud);
        GuestSeat.Prompt = PromptOf(hud);
        GuestSeat.IsUseReady = !hud.UseWaits && !(hud.UseIsForGood && m_Habit.IsRunning);
        HudControls.Remote = hud.InRun ? ActionsOf(hud) : null;
        TakeSeatNumbers(hud);
        Follow(hud);
    }

    /// <summary>Whoever comes back into a run goes on as the hero that they were there, whatever they have chosen since.</summary>
    private void TakeClassOfRun(string? classId)
    {
        if (classId != m_ClassId && ContentDB.Classes.Has(classId)
            && NetRefs.Ask<IProgressionService, bool>(classes => classes.IsClassUnlocked(classId), "Class of the run", false))
        {
            m_ClassId = classId;
        }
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
        m_Seat.Sigils = hud.Sigils;
        m_Seat.FlaskCharges = hud.Flask;
        m_Seat.PotionId = hud.PotionId;
        m_Seat.BiomeId = hud.BiomeId;
        m_Seat.Act = Math.Max(1, hud.Act);
        m_Seat.FloorInAct = Math.Max(1, hud.Floor);
        m_Seat.Kills = m_Run?.Standing?.Kills ?? 0;
        m_Seat.ElapsedSeconds = m_Run?.Standing?.Seconds ?? 0f;
        if (!string.IsNullOrEmpty(hud.ClassId))
            m_Seat.Config.ClassId = hud.ClassId;

        bool inRun = hud.InRun && m_IsHeroInRun;
        if (inRun == GuestSeat.InRun)
            return;

        GuestSeat.InRun = inRun;
        GuestSeat.RaiseChanged();
    }
}
