using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What is shown without a question.
public sealed partial class UIService
{
    private static readonly Vector2 s_OverHero = new(0f, 2f);

    /// <summary>By the seat of the hero who has risen.</summary>
    private readonly (string? ClassId, int Level, int Levels)?[] m_NewLevels = new (string?, int, int)?[2];

    public void ShowTitle(Action? onStart) => Safe(() => Title.Present(onStart), "ShowTitle");

    public void ShowHud(bool show) => Safe(show ? Hud.Show : Hud.Hide, "ShowHud");

    public void ShowBossBar(IBoss? boss) => Safe(() => Hud.ShowBossBar(boss), "ShowBossBar");

    public void HideBossBar() => Safe(Hud.HideBossBar, "HideBossBar");

    /// <summary>Fades the HUD out for a scene that is only to be watched, and back in.</summary>
    public void HudCinematic(bool on) => Hud.SetCinematic(on);

    public void SetInteractPrompt(IInteractable? target)
    {
        if (!Party.Friend.IsActing)
            Safe(() => Hud.SetInteractTarget(target), "SetInteractPrompt");
    }

    public void ShowWeaponPickupPrompt(WeaponDef? weapon, WeaponDef? current)
    {
        if (!Party.IsGuestActing)
            Safe(() => Hud.ShowWeaponPrompt(Party.Acting, weapon, current), "ShowWeaponPickupPrompt");
    }

    public void ShowToast(string? text, Sprite? icon = null, Color? color = null)
    {
        if (GuestUI is { } guest)
        {
            if (!string.IsNullOrEmpty(text))
                Safe(() => guest.ShowToast(text, color, icon), "ShowToast");
            return;
        }

        NetHooks.Raise(new ToastCue(text, color, Art.KeyOf(icon)));
        Safe(() => m_Toasts.Enqueue(text, icon, color ?? UITheme.Text), "ShowToast");
    }

    public void TakeBackToast(string? text)
    {
        NetHooks.Raise(new ToastOverCue(text));
        m_Toasts.TakeBack(text);
    }

    /// <summary>The progress that they speak of has been erased.</summary>
    public void ForgetToasts() => m_Toasts.Clear();

    public void Teach(Lesson lesson) => Safe(() => m_Toasts.Teach(lesson), "Teach");

    public void ShowItemPickup(ItemInstance? item)
    {
        if (!Party.IsGuestActing)
            Safe(() => m_ItemToasts.Show(item, Party.Acting), "ShowItemPickup");
    }

    /// <summary>It waits until nothing lies over the world. In a fight, a word over the hero is all that is seen of it at once.</summary>
    public void ShowLevelUp(string? classId, int level, int levels = 1)
    {
        int seat = Party.Acting.Index;
        if (m_NewLevels[seat] is { } untold && untold.ClassId == classId)
            levels += untold.Levels;
        m_NewLevels[seat] = (classId, level, levels);
        if (CoreRefs.IsFighting && Party.Acting.Hero is var hero && hero.Exists())
            Cue.TextPopup(hero.Position + s_OverHero, Loc.T("ui.core.levelup.level", level), UITheme.Gold);
        TellNewLevels();
    }

    public void ShowFloorBanner(string? title, string? subtitle)
    {
        NetHooks.Raise(new FloorBannerCue(title, subtitle));

        bool hasText = !string.IsNullOrEmpty(title) || !string.IsNullOrEmpty(subtitle);
        if (!hasText || HasControlsUp)
            return;

        Safe(() => FloorBanner.Present(title, subtitle), "ShowFloorBanner");
    }

    public void ShowLoading(bool show, string? tip = null)
    {
        NetHooks.Raise(new LoadingCue(show));
        Safe(() =>
        {
            if (show)
                Loading.Present(tip);
            else
                IfMade<CoreLoadingScreen>(static screen => screen.Hide());
        }, "ShowLoading");
    }

    public void ShowAwaitedPartner(string? name) => Safe(() =>
    {
        if (name is not null)
            AwaitedPartner.Present(name);
        else
            IfMade<CoreAwaitedPartner>(static notice => notice.HideView());
    }, "ShowAwaitedPartner");

    public void ShowPause(bool show) => Safe(show ? OpenPause : ClosePause, "ShowPause");

    public void OpenSettings() => OpenHubPanel(HubPanel.Settings);

    public void OpenHubPanel(HubPanel panel, string? classId = null)
    {
        if (panel == HubPanel.None)
            return;

        if (panel == HubPanel.RunSetup && !TownSeat.MayStartRun)
        {
            ShowToast(Loc.T("ui.coop.host_starts"));
            return;
        }

        Safe(() =>
        {
            if (GuestUI is { } guest)
                guest.OpenPanel(panel);
            else if (HubPanelHost.Open(panel) is var opened && opened.Exists())
                Show(opened);
            else
                ShowToast(Loc.T("ui.core.coming_soon"), CoreSprites.Try("ui.icon_lock"), UITheme.TextDim);
        }, $"OpenHubPanel {panel}");

        void Show(UIScreen opened)
        {
            PushModal(opened);
            if (classId is not null && opened is ClassSelectPanel heroes)
                heroes.LookAt(classId);
        }
    }

    /// <summary>
    /// It lies over the pause menu, which goes on holding the game, and to which a step back leads. Whoever plays in a friend's game is
    /// asked whether to leave it.
    /// </summary>
    public void ShowNetLobby()
    {
        if (CoopNetGuest.Playing)
            ShowConfirm(Loc.T("ui.net.leave"), Loc.T(GuestSeat.InRun ? "ui.net.leave_body_run" : "ui.net.leave_body"), Loc.T("ui.net.leave"), onConfirm: CoopNetGuest.Leave);
        else
            Safe(() => NetLobby.Present(), "ShowNetLobby");
    }

    /// <summary>Answers every open confirm with its cancel.</summary>
    public void CancelConfirms() => IfMade<CoreConfirmPopup>(static popup => popup.ForceClose());

    /// <summary>
    /// An online guest's host has left the place that the questions are about, and waits for no answer. Boons may still be chosen.
    /// </summary>
    /// <param name="withPopups">Else those that are open are the player's own.</param>
    public void CallOffQuestions(bool withPopups)
    {
        IfMade<CoreBoonScreen>(static cards => cards.CallOff());
        if (!withPopups)
            return;

        IfMade<CoreConfirmPopup>(static popup => popup.ForceClose());
        IfMade<CoreDialoguePopup>(static popup => popup.ForceClose());
    }

    public void CloseActJourney() => IfMade<CoreJourneyScreen>(static screen => screen.Close());

    /// <summary>Two heroes who rise together are told of one after the other, and none of them over a fight or a lord's end.</summary>
    private void TellNewLevels()
    {
        if (CoreRefs.CameraRig is { IsFocusing: true } || CoreRefs.IsFighting)
            return;

        foreach (var member in Party.Members)
        {
            if (InputFocus.IsInWorld && m_NewLevels[member.Index] is { } risen && !(IsUp<CoreLevelUpBanner>() && LevelUpBanner.Whose != member))
                TellNewLevel(member, risen.ClassId, risen.Level, risen.Levels);
        }
    }

    private void TellNewLevel(Member whose, string? classId, int level, int levels)
    {
        m_NewLevels[whose.Index] = null;
        Safe(() => LevelUpBanner.Present(whose, classId, level, levels), "ShowLevelUp");
    }

    private void OpenPause()
    {
        IfMade<CoreInventoryScreen>(static bag => bag.PutAway());
        IfMade<CoreMapScreen>(static map => map.PutAway());
        Pause.Present();
        PushModal(Pause);
    }

    /// <summary>The panels that were opened from the menu go with it.</summary>
    private void ClosePause() => IfMade<CorePauseScreen>(pause =>
    {
        bool wasUp = pause.IsVisible || pause.ModalOpen;
        pause.Hide();
        RemoveModal(pause);
        if (wasUp)
            HubPanelHost.CloseAll();
    });
}
