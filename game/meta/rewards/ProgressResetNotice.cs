/*
 * Waits for the player to enter the hub and, if the loaded profile carries the reset flag but not
 * the notice flag, shows a toast and then a dialogue. The notice flag is set from the dialogue's
 * callback and lasts in the profile, while s_IsQueued covers the time until then.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>Tells the player in the hub, once, that a new age has begun and progress with it.</summary>
public static class ProgressResetNotice
{
    private static bool s_IsQueued;

    public static void Install() => EventBus.Subscribe<GameStateChangedEvent>(OnGameStateChanged);

    internal static void ResetStatics() => s_IsQueued = false;

    private static void OnGameStateChanged(GameStateChangedEvent change)
    {
        if (change.To != GameState.Hub || s_IsQueued || !Profile.IsLoaded || !Profile.Data.HasFlag(SaveMigrations.ProgressResetFlag)
            || Profile.Data.HasFlag(SaveMigrations.ProgressResetNoticeFlag) || MetaRefs.UI is not { } ui)
            return;

        // Set before showing, so that coming back to the hub with the dialogue still unanswered
        // does not queue it twice.
        s_IsQueued = true;
        // A showing that fails counts as told.
        if (!MetaRefs.Guard.Try(ui, Show, "progress reset notice"))
            MarkTold();
    }

    private static void Show(IUIService ui)
    {
        ui.ShowToast(Loc.T("msg.meta.progress_reset_toast"), icon: null, MetaColors.Ember);
        ui.ShowDialogue(Loc.T("ui.dungeon.npc.herald.name"), Loc.T("msg.meta.progress_reset"), portrait: null, MarkTold);
    }

    private static void MarkTold()
    {
        if (Profile.Data.SetFlag(SaveMigrations.ProgressResetNoticeFlag))
            Profile.MarkDirty();
    }
}
