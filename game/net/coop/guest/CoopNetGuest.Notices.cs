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

    /// <summary>The weapon that the hero could take, and the one in hand that it was last compared with.</summary>
    private WeaponDef? m_Offered;
    private WeaponDef? m_ComparedWith;
    private bool m_IsOfferNew;

    /// <summary>What the display was last told of the host's pause.</summary>
    private HostPause? m_PauseShown;

    /// <summary>The display has been shown in this world.</summary>
    private bool m_IsDisplayShown;

    /// <summary>Something lies over the fight, so that this device's player sees no blow coming.</summary>
    private static bool IsCovered => !InputFocus.IsInWorld || FlowRuntime.Overlay.OrNone()?.Alpha > MostlyBlack;

    /// <summary>Shows the host's boss as this device would show one of its own.</summary>
    private void ShowBoss(in GuestHud hud)
    {
        if (!ContentDB.Bosses.TryGet(hud.BossId, out var def))
        {
            // The bar of one that was beaten takes its leave by itself.
            if (m_Boss.OrNone() is { Def: not null, IsAlive: true })
                HideBoss();
            m_Boss.OrNone()?.Forget();
            return;
        }

        m_Boss = m_Boss.OrNone() ?? new SceneObject("[GuestBoss]", SceneObject).Add<GuestBoss>();
        bool isNew = m_Boss.Def != def;
        m_Boss.Follow(def, hud);
        if (isNew)
            NetRefs.Tell<IUIService>(ui => ui.ShowBossBar(m_Boss), "Boss bar");
    }

    private void HideBoss()
    {
        m_Boss.OrNone()?.Forget();
        NetRefs.Tell<IUIService>(static ui => ui.HideBossBar(), "Boss bar");
    }

    private void ShowPrompt(in GuestHud hud)
    {
        if (string.IsNullOrEmpty(hud.Prompt))
        {
            HidePrompt();
            return;
        }

        m_Prompt = m_Prompt.OrNone() ?? new SceneObject("[GuestPrompt]", SceneObject) { Active = false }.Add<GuestPrompt>();
        m_Prompt.Transform.Position = hud.PromptAt;
        if (m_Prompt.SceneObject.Active && m_Prompt.Prompt == hud.Prompt)
            return;

        m_Prompt.Prompt = hud.Prompt;
        m_Prompt.SceneObject.Active = true;
        NetRefs.Tell<IUIService>(ui => ui.SetInteractPrompt(m_Prompt), "Prompt");
    }

    private void HidePrompt()
    {
        if (!m_Prompt.Exists() || !m_Prompt.SceneObject.Active)
            return;

        m_Prompt.SceneObject.Active = false;
        NetRefs.Tell<IUIService>(static ui => ui.SetInteractPrompt(null), "Prompt");
    }

    /// <summary>The hero could take this weapon; none when it has gone on.</summary>
    private void OfferWeapon(WeaponDef? weapon)
    {
        m_Offered = weapon;
        m_IsOfferNew = true;
    }

    private void TickCompare()
    {
        var held = m_Hero.OrNone()?.Weapons.Current;
        if (!m_IsOfferNew && (m_Offered is null || held == m_ComparedWith))
            return;

        m_IsOfferNew = false;
        m_ComparedWith = held;
        NetRefs.Tell<IUIService>(ui => ui.ShowWeaponPickupPrompt(m_Offered, m_Offered is null ? null : m_ComparedWith), "Weapon card");
    }

    /// <summary>Puts away what the host's world offered the hero.</summary>
    private void HidePrompts()
    {
        HidePrompt();
        if (m_Offered is null)
            return;

        OfferWeapon(null);
        TickCompare();
    }

    private void TickNotices()
    {
        m_Hud.OrNone()?.SetShown(!m_ResultsUp && !CinematicState.Playing);

        var shown = InputFocus.IsInWorld ? m_HostPause : HostPause.None;
        if (m_PauseShown == shown)
            return;

        m_PauseShown = shown;
        m_Hud.OrNone()?.SetHostPause(shown);
    }

    private void ShowTouchControls()
    {
        if (m_IsDisplayShown || CinematicState.Playing || m_ResultsUp || GameServices.Get<IGameFlow>() is not { State: GameState.Remote })
            return;

        m_IsDisplayShown = true;
        NetRefs.Tell<IUIService>(static ui => ui.ShowHud(true), "Touch controls");
    }
}
