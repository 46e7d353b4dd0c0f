/*
 * Serves the saved bags through IInventoryService: it looks up items, definitions, stat mods and
 * power, and changes the lock and new marks. The bags live in Profile.Data, so a change to an item
 * is a change to the save. Edits end in AnnounceChange, which marks the profile dirty and then
 * raises Changed for listeners to read again.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>The gear in the profile.</summary>
public sealed partial class InventoryService : IInventoryService
{
    private const int UsualCapacity = 60;

    /// <summary>
    /// Loading raises Changed directly, since AnnounceChange would mark the profile dirty as well.
    /// </summary>
    public InventoryService() => Profile.Loaded += () => Changed.Deliver();

    public event Action? Changed;

    public IReadOnlyList<ItemInstance> Items => Profile.Data.BagOf(MetaRefs.BagClassId);

    public IReadOnlyList<ItemInstance> BagOf(string classId) => Profile.Data.BagOf(classId);

    /// <summary>
    /// Zero or less in the save counts as not set: 0 gives 60, while 80 stays 80.
    /// </summary>
    public int Capacity => Profile.Data.InventoryCapacity is > 0 and var capacity ? capacity : UsualCapacity;

    public ItemDef? DefOf(ItemInstance? item) => ContentDB.Items.TryGet(item?.DefId, out var def) ? def : null;

    public List<StatMod> ItemMods(ItemInstance? item)
    {
        List<StatMod> mods = [];
        ItemMath.AppendMods(item, DefOf(item), mods);
        return mods;
    }

    public int ItemPower(ItemInstance? item) => ItemMath.Power(item, DefOf(item));

    public void SetLocked(ItemInstance? item, bool locked)
    {
        if (!Owns(item) || item.Locked == locked)
            return;

        item.Locked = locked;
        Cue.UiSound("sfx.ui_click");
        AnnounceChange();
    }

    public void MarkSeen(ItemInstance? item)
    {
        // An item already seen stops here, so repeated calls neither dirty the save nor raise
        // Changed.
        if (item is not { IsNew: true })
            return;

        item.IsNew = false;
        AnnounceChange();
    }

    public string Describe(ItemInstance? item, bool includeCompareWithEquipped) =>
        ItemDescriber.Describe(this, item, MetaRefs.CurrentClassId, includeCompareWithEquipped);

    public Sprite? Icon(ItemInstance? item) => item is null ? null : ItemDescriber.Icon(DefOf(item), item.DefId);

    /// <summary>A copy of an item in a bag is not that item.</summary>
    private static bool Owns([NotNullWhen(true)] ItemInstance? item) => item is not null && Profile.Data.FindItem(item.Uid) == item;

    private void AnnounceChange()
    {
        Profile.MarkDirty();
        Changed.Deliver();
    }
}
