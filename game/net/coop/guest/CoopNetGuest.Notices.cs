using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;

namespace Veyldrift.Net;

// What this device's display shows for the host's world: a thing to use, a weapon to take, a pause.
public sealed partial class CoopNetGuest
{
    private const float MostlyBlack = 0.5f;

    private GuestPrompt? m_Prompt;
    private GuestBoss? m_Boss;

    /// <summary>The display has been shown in this world.</summary>
    private bool m_IsDisplayShown;

    /// <summary>Something lies over the fight, so that this device's player sees no blow coming.</summary>
    private static bool IsCovered => !InputFocus.IsInWorld || FlowRuntime.Overlay.OrNone()?.Alpha > MostlyBlack;

    /// <summary>The host's boss, as this device would show one of its own.</summary>
    private GuestBoss? BossOf(in GuestHud hud)
    {
        if (!ContentDB.Bosses.TryGet(hud.BossId, out var def))
            return null;

        if (m_Boss.OrNone()?.Def != def)
        {
            m_Boss.OrNone()?.SceneObject.Destroy();
            m_Boss = new SceneObject("[GuestBoss]", SceneObject).Add<GuestBoss>();
        }

        m_Boss!.Follow(def, hud);
        return m_Boss;
    }

    private GuestPrompt? PromptOf(in GuestHud hud)
    {
        if (string.IsNullOrEmpty(hud.Prompt))
            return null;

        m_Prompt = m_Prompt.OrNone() ?? new SceneObject("[GuestPrompt]", SceneObject).Add<GuestPrompt>();
        m_Prompt.Transform.Position = hud.PromptAt;
        m_Prompt.Prompt = hud.Prompt;
        m_Prompt.NameHeight = hud.PromptNameHeight;
        return m_Prompt;
    }

    private void TickNotices()
    {
        m_Hud.OrNone()?.SetShown(!m_ResultsUp && !CinematicState.Playing);
        m_Hud.OrNone()?.SetDown(m_LastHud is { Down: true, Lost: false } && !m_IsWorldGone);
        m_Hud.OrNone()?.SetHostPause(InputFocus.IsInWorld ? m_HostPause : HostPause.None);
    }

    /// <summary>The hero stands in the host's world, and its player can see it.</summary>
    private void ShowDisplay()
    {
        if (m_IsDisplayShown || !m_Hero.Exists() || CinematicState.Playing || m_ResultsUp || GameServices.Get<IGameFlow>() is not { State: GameState.Remote })
            return;

        m_IsDisplayShown = true;
        NetRefs.Tell<IUIService>(static ui => ui.ShowAwaitedPartner(null), "Waiting");

        // When the host is in a new run already, the ending comes after that one.
        if (m_LastHud.InRun || !PlayEnding())
            NetRefs.Tell<IUIService>(static ui => ui.ShowHud(true), "HUD");
    }
}
