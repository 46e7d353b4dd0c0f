using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

public static partial class CoreWidgets
{
    /// <summary>Shows a piece of gear in the colour of its worth, which it returns.</summary>
    /// <param name="definition">None for an item that the game no longer knows.</param>
    public static Color SetItem(UIKit.Slot slot, ItemInstance item, ItemDef? definition, string? corner = null)
    {
        var color = CoreText.ItemColor(definition, item.Rarity);
        var icon = CoreRefs.Ask(CoreRefs.Inventory, inventory => inventory.Icon(item), "IInventoryService.Icon").OrNone()
            ?? CoreSprites.Try(definition?.IconKey);
        UIKit.SetSlot(slot, icon, color, corner);
        CoreRiftBadge.Set(slot, definition);
        return color;
    }
}
