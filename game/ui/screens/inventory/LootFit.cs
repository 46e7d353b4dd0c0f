using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>How a found piece would suit the hero of the run.</summary>
/// <param name="Definition">None for an item that the game no longer knows.</param>
/// <param name="Power">0 without an inventory to tell it.</param>
/// <param name="Gain">How much stronger it is than what the hero wears there.</param>
internal readonly record struct LootFit(ItemDef? Definition, int Power, int Gain, bool IsWorn, bool IsForOther)
{
    public static LootFit Of(ItemInstance item, string classId)
    {
        var definition = ContentDB.Items.TryGet(item.DefId, out var known) ? known : null;
        var worn = definition is null ? null : CoreRefs.Ask(
            CoreRefs.Inventory, inventory => inventory.Equipped(classId, definition.Slot), "IInventoryService.Equipped");
        bool isWorn = item.Uid != 0 && item.Uid == worn?.Uid;
        int power = PowerOf(item);
        return new LootFit(definition, power, isWorn ? 0 : power - PowerOf(worn), isWorn, IsForOtherThan(classId, definition));
    }

    public static bool IsForOtherThan(string classId, ItemDef? definition) => definition is { ClassId.Length: > 0 } && definition.ClassId != classId;

    public static int PowerOf(ItemInstance? item) =>
        CoreRefs.Ask(CoreRefs.Inventory, inventory => inventory.ItemPower(item), "IInventoryService.ItemPower");
}
