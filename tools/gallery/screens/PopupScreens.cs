/*
 * Opens the popups that lie over a run: questions, dialogues, a toast, an item pickup, banners and
 * boss intros. ScreenScene calls the one that was asked for after VeteranGame has filled the run.
 * Where a name comes from the content, the longest is taken, so that the layout meets its hardest
 * case.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class PopupScreens
{
    [Screen("confirm", GameState.Run, Act = "Confirm")]
    private static void Confirm(VeteranGame game) => game.UI.ShowConfirm(
        Loc.T("ui.core.pause.abandon_title"), Loc.T("ui.core.pause.abandon_body"), Loc.T("ui.core.pause.abandon_confirm"), onConfirm: null);

    /// <summary>
    /// Borrows the title, body and button from three different groups of texts, so a change to any
    /// of those keys shows up here too.
    /// </summary>
    [Screen("join-question", GameState.Run, Act = "Confirm")]
    private static void JoinQuestion(VeteranGame game) =>
        game.UI.ShowConfirm(Loc.T("ui.net.leave_run"), Loc.T("ui.flow.quit.run"), Loc.T("ui.net.join"), onConfirm: null);

    [Screen("dialogue", GameState.Run)]
    private static void Dialogue(VeteranGame game) => game.UI.ShowDialogue(
        Loc.T("ui.flow.intro.speaker"), Loc.T("ui.flow.intro.3"), CoreSprites.Try("prop.hearth_fire"), onDone: null);

    /// <summary>
    /// The text is written out and not looked up with Loc.T, so it stays English under any
    /// --language.
    /// </summary>
    [Screen("font-missing", GameState.Run)]
    private static void FontMissing(VeteranGame game) => game.UI.ShowDialogue(
        null, "No font with Japanese characters was found on this computer. The game stays in English. Install one and choose the language again.",
        null, onDone: null);

    [Screen("toast", GameState.Run)]
    private static void Toast(VeteranGame game) => game.UI.ShowToast(Loc.T("ui.core.pause.inv_over"), CoreSprites.Try("ui.icon_chest"), UITheme.Gold);

    [Screen("item", GameState.Run)]
    private static void Item(VeteranGame game)
    {
        var definition = ContentDB.Items.All.MaxBy(item => CoreText.Name(item).Length)!;
        var item = new ItemInstance { DefId = definition.Id, Rarity = Rarity.Legendary, ItemLevel = 47, Upgrade = 9 };
        // The popup gets the same instance that now lies in the loot bag, not a second item.
        game.Run.LootBag.Add(item);
        game.UI.ShowItemPickup(item);
    }

    /// <summary>
    /// VeteranGame.Go has already waited for the run's own banner and hidden it, so the one seen is
    /// this. Act 7, floor 3 matches what FillRun sets.
    /// </summary>
    [Screen("floor-banner", GameState.Run)]
    private static void FloorBanner(VeteranGame game)
    {
        var biome = ContentDB.Biomes.All.MaxBy(biome => CoreText.Name(biome).Length)!;
        game.UI.ShowFloorBanner(CoreText.Name(biome), Loc.T("ui.core.act_floor", RunMath.Roman(7), 3));
    }

    /// <summary>
    /// One above the level 47 that FillProfile gives each class; the class is the knight whatever
    /// --class says.
    /// </summary>
    [Screen("level-up", GameState.Run)]
    private static void LevelUp(VeteranGame game) => game.UI.ShowLevelUp("knight", 48);

    /// <summary>
    /// Leaves out the mini bosses, which have a screen of their own below; with no match MaxBy
    /// gives null.
    /// </summary>
    [Screen("boss-intro", GameState.Run)]
    private static void BossIntro(VeteranGame game) =>
        game.UI.ShowBossIntro(ContentDB.Bosses.All.Where(boss => !boss.IsMiniBoss).MaxBy(boss => CoreText.Name(boss).Length), onDone: null);

    [Screen("boss-intro-mini", GameState.Run)]
    private static void MiniBossIntro(VeteranGame game) =>
        game.UI.ShowBossIntro(ContentDB.Bosses.All.Where(boss => boss.IsMiniBoss).MaxBy(boss => CoreText.Name(boss).Length), onDone: null);
}
