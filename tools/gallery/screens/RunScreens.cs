/*
 * Opens the bag and the map in the middle of a run. Each method first puts what it wants to show
 * into the services or the run, and then toggles the panel, which is closed until then. Roll makes
 * the items for the full bag.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class RunScreens
{
    [Screen("bag", GameState.Run, Act = "Equip")]
    private static void Bag(VeteranGame game)
    {
        string classId = game.Run.Config.ClassId;
        var inventory = GameServices.Get<IInventoryService>()!;
        // The last equipment slot is skipped and gets nothing new here.
        foreach (var slot in GearSlots.Equipment.SkipLast(1))
        {
            var worn = Roll(ContentDB.Items.All.Where(item => item.Slot == slot && IsFor(classId, item)).MaxBy(item => CoreText.Name(item).Length)!, Rarity.Epic);
            // Equip takes only a uid, so the item goes into the inventory first. FillBag has
            // already put many items there, hence the overflow.
            inventory.AddFor(classId, worn, allowOverflow: true);
            inventory.Equip(classId, worn.Uid);
        }

        // The second index counts the chosen items: the one at 14 has index 2 and so rarity 2.
        var found = ContentDB.Items.All.Where((_, index) => index % 7 == 0).Select((item, index) => Roll(item, (Rarity)(index % 6)));
        game.Run.LootBag.AddRange(found);
        Party.Own.Hero!.Weapons.SetSlot(1, ContentDB.Weapons.All.MaxBy(weapon => CoreText.Name(weapon).Length));
        game.UI.ToggleRunInventory();
    }

    [Screen("bag-empty", GameState.Run)]
    private static void EmptyBag(VeteranGame game) => game.UI.ToggleRunInventory();

    [Screen("map", GameState.Run)]
    private static void Map(VeteranGame game)
    {
        var dungeon = (DungeonService)GameServices.Get<IDungeonService>()!;
        dungeon.Floor!.MapRevealed = true;
        dungeon.RequestMinimapRefresh();
        game.UI.ToggleMap();
    }

    private static bool IsFor(string classId, ItemDef item) => string.IsNullOrEmpty(item.ClassId) || item.ClassId == classId;

    private static ItemInstance Roll(ItemDef item, Rarity rarity)
    {
        // A new Rng with the same seed for each item, so no roll depends on those before it.
        var rolled = LootRoller.CreateItem(item, rarity, 47, new Rng(7))!;
        rolled.Upgrade = 4;
        return rolled;
    }
}
