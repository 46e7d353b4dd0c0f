using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

// What this device's display shows for the host's world: a thing to use, a weapon to take, a pause.
public sealed partial class CoopNetGuest
{
    private GuestPrompt? m_Prompt;

    /// <summary>The weapon that the hero could take, and the one in hand that it was last compared with.</summary>
    private WeaponDef? m_Offered;
    private WeaponDef? m_ComparedWith;
    private bool m_IsOfferNew;

    /// <summary>What the display was last told of the host's pause.</summary>
    private bool? m_IsPauseShown;

    /// <summary>The display has been shown in this world.</summary>
    private bool m_IsDisplayShown;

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

        bool isShown = m_IsHostPaused && InputFocus.IsInWorld;
        if (m_IsPauseShown == isShown)
            return;

        m_IsPauseShown = isShown;
        m_Hud.OrNone()?.SetHostPaused(isShown);
    }

    private void ShowTouchControls()
    {
        if (m_IsDisplayShown || CinematicState.Playing || m_ResultsUp || GameServices.Get<IGameFlow>() is not { State: GameState.Remote })
            return;

        m_IsDisplayShown = true;
        NetRefs.Tell<IUIService>(static ui => ui.ShowHud(true), "Touch controls");
    }
}
