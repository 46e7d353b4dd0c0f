/*
 * Shows a toast and a dialogue with the shards gained when the game enters the hub, reading the
 * numbers from save counters. One saved flag makes the notice due and a second ends it. The second
 * is set when the dialogue calls MarkTold.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>Tells the player in the hub, once, that the weapons of an old bag were melted down for shards.</summary>
public static class WeaponMeltNotice
{
    private static bool s_IsOnScreen;

    public static void Install() => EventBus.Subscribe<GameStateChangedEvent>(OnGameStateChanged);

    internal static void ResetStatics() => s_IsOnScreen = false;

    private static void OnGameStateChanged(GameStateChangedEvent change)
    {
        if (change.To != GameState.Hub || s_IsOnScreen || !Profile.IsLoaded || !Profile.Data.HasFlag(SaveMigrations.WeaponsMeltedFlag)
            || Profile.Data.HasFlag(SaveMigrations.WeaponsNoticeFlag))
            return;

        // With nothing melted, or when the guard reports that Show failed, the notice counts as
        // told and is not tried again. Without a UI nothing is marked, so a later entry can still
        // show it.
        if (Profile.Data.Counter(SaveMigrations.MeltedCountCounter) < 1)
            MarkTold();
        else if (MetaRefs.UI is { } ui && !MetaRefs.Guard.Try(ui, Show, "weapon melt notice"))
            MarkTold();
    }

    private static void Show(IUIService ui)
    {
        // Set before the dialogue opens, because MarkTold clears it; a callback that came at once
        // would otherwise leave it stuck on true.
        s_IsOnScreen = true;
        string shards = Loc.Num(Profile.Data.Counter(SaveMigrations.MeltedShardsCounter));
        ui.ShowToast(Loc.T("msg.meta.weapon_items_melted_toast", shards), Art.TrySprite("ui.icon_shard"), MetaColors.Ember);
        ui.ShowDialogue(Loc.T("ui.dungeon.npc.blacksmith.name"), Loc.T("msg.meta.weapon_items_melted", shards), portrait: null, MarkTold);
    }

    private static void MarkTold()
    {
        s_IsOnScreen = false;
        if (Profile.Data.SetFlag(SaveMigrations.WeaponsNoticeFlag))
            Profile.MarkDirty();
    }
}
