/*
 * Hands game events on to the HUD, the toasts and the screens. OnEnabled subscribes and OnDisabled
 * undoes it, so the two must be changed together. Most handlers refresh only the part of the HUD
 * that their event touches, while entering the title, the hub or a remote game goes through
 * HideRunScreens, which puts away everything left over from a run.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// Keeps the HUD and the screens in step with the game, which does not have to think of them.
public sealed partial class UIService
{
    private readonly Subscriptions m_Heard = new();

    protected override void OnEnabled()
    {
        m_Heard.Listen<GameStateChangedEvent>(OnGameState);
        // The lambda looks up Hud when the event arrives; a method group would bind the one of
        // this moment.
        m_Heard.Listen<ItemEquippedEvent>(notice => Hud.OnGearChanged(notice));
        m_Heard.Listen<PotionUsedEvent>(OnPotionUsed);
        m_Heard.Listen<BoonChosenEvent>(OnBoonChosen);
        m_Heard.Listen<RunStartedEvent>(OnRunStarted);
        m_Heard.Listen<RunEndedEvent>(OnRunEnded);
        m_Heard.Listen<PlayerRevivedEvent>(_ => Hud.RefreshBuffs());
        m_Heard.Listen<FloorStartedEvent>(OnFloorStarted);
        GuestSeat.Changed += OnGuestSeatChanged;
        LanguageFonts.PickRefused += ShowNotice;
        // This binds the toasts object itself, so it must exist by now and still be the same one
        // in OnDisabled for the removal to work.
        Loc.Changed += m_Toasts.LeavePlace;
    }

    protected override void OnDisabled()
    {
        // Covers only what was subscribed through m_Heard; the three events below need their own
        // removal.
        m_Heard.Clear();
        GuestSeat.Changed -= OnGuestSeatChanged;
        LanguageFonts.PickRefused -= ShowNotice;
        Loc.Changed -= m_Toasts.LeavePlace;
        CoreCursor.Reset();
    }

    private void ShowNotice(string notice) => ShowDialogue(speakerName: null, notice, portrait: null, onDone: null);

    private void OnGameState(GameStateChangedEvent change)
    {
        // Any change to another state dismisses the title, if that screen was ever made.
        if (change.To != GameState.Title)
            IfMade<CoreTitleScreen>(static title => title.Dismiss());
        if (change.To is GameState.Title or GameState.Hub or GameState.Remote)
            HideRunScreens();
        m_Toasts.LeavePlace();
        Hud.RefreshMode();
    }

    /// <summary>The display is that of this device's own hero.</summary>
    private void OnPotionUsed(PotionUsedEvent notice)
    {
        // A friend's potion raises the same event and must not touch this display.
        if (!Party.IsFriend(notice.Player))
            Hud.OnPotionUsed(notice);
    }

    private void OnBoonChosen(BoonChosenEvent notice)
    {
        if (!Party.IsFriend(notice.Player))
            Hud.RefreshBoons();
    }

    private void OnRunStarted(RunStartedEvent notice)
    {
        Hud.RefreshBuffs();
        Hud.RefreshMode();
        Hud.RefreshBoons();
    }

    private void OnRunEnded(RunEndedEvent notice)
    {
        Hud.ClearBuffs();
        Hud.HideBossBar();
        // Both heroes have a prompt of their own, so each is cleared separately.
        Hud.ShowWeaponPrompt(Party.Own, null, null);
        Hud.ShowWeaponPrompt(Party.Friend, null, null);
        m_ItemToasts.Clear();
    }

    private void OnFloorStarted(FloorStartedEvent notice)
    {
        // The journey screen gives way once the floor has started.
        if (IsUp<CoreJourneyScreen>())
            Journey.Close();
        m_Toasts.LeavePlace();
        Hud.RefreshBoons();
    }

    private void OnGuestSeatChanged()
    {
        Hud.RefreshMode();
        Hud.RefreshBoons();
    }

    /// <summary>Puts away all that belongs to a run. Questions are dropped without an answer, since the run that asked is gone.</summary>
    private void HideRunScreens()
    {
        PutAwayRun();
        Hud.HideBossBar();
        Hud.ShowWeaponPrompt(Party.Own, null, null);
        Hud.ShowWeaponPrompt(Party.Friend, null, null);
        Hud.SetInteractTarget(null);
        Hud.SetCinematic(false);
        m_ItemToasts.Clear();
    }

    /// <summary>What goes may bring up something new, which stays.</summary>
    private void PutAwayRun()
    {
        Array.Clear(m_NewLevels);
        // A copy, since PutAway may add a view, which would break the walk over the dictionary.
        // Views added meanwhile are not in the copy and so are left alone.
        foreach (var view in m_Views.Values.ToArray())
        {
            // Putting away an earlier view may have destroyed this one, so its existence is
            // checked at its turn.
            if (view.Exists() && view.BelongsToRun)
                view.PutAway();
        }
    }
}
