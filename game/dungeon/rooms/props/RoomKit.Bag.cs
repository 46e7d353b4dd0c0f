using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// The gear that the acting hero has found in this run, as goods.
public static partial class RoomKit
{
    //                                              common uncommon rare epic legendary mythic
    private static readonly int[] s_SellByRarity = [3,     6,       13,  28,  55,       100];

    /// <summary>The online guest's gear, while the guest acts; it lies in another profile.</summary>
    public static IGuestBag? GuestBag => Party.IsGuestActing ? GameServices.Get<IInventoryService>() as IGuestBag : null;

    /// <summary>Empties the list and fills it with the loot of the run that lies in no bag of the profile.</summary>
    public static void UnwornLoot(List<ItemInstance> output, Rarity maxRarity, bool includeExclusives)
    {
        output.Clear();
        if (GuestBag is { } remote)
        {
            remote.UnwornLoot(output, maxRarity, includeExclusives);
            return;
        }

        foreach (var item in MetaRefs.LootBag ?? [])
        {
            if (item.Uid == 0 && item.Rarity <= maxRarity && (includeExclusives || !IsExclusive(item)))
                output.Add(item);
        }
    }

    public static void RemoveFromBag(ItemInstance item)
    {
        if (GuestBag is { } remote)
            remote.Take(item);
        else
            MetaRefs.LootBag?.Remove(item);
    }

    public static bool IsExclusive(ItemInstance? item) => DefOf(item) is { IsExclusive: true };

    /// <summary>Whether the piece is too good to be sold by mistake.</summary>
    public static bool IsPrecious(ItemInstance? item) =>
        DefOf(item) is { } def && (def.IsSet || def.IsExclusive || !string.IsNullOrEmpty(def.UniqueKey));

    public static int SellValue(ItemInstance? item)
    {
        if (item is null)
            return 0;

        int rarity = Math.Clamp((int)item.Rarity, 0, s_SellByRarity.Length - 1);
        int value = Maths.RoundToInt((s_SellByRarity[rarity] + Math.Max(0, item.ItemLevel)) * 0.7f);
        return Math.Max(1, value);
    }

    public static string ItemName(ItemInstance? item) => DefOf(item) is { } def ? Loc.T(def.NameKey) : item?.DefId ?? "";

    public static Sprite? ItemIcon(ItemInstance? item)
    {
        if (item is null)
            return null;

        var inventory = GameServices.Get<IInventoryService>();
        var icon = DRefs.Guard.Ask(inventory, inventory => inventory.Icon(item), "event.item_icon", neutral: null);
        return icon.Exists() ? icon : Art.TrySprite(DefOf(item)?.IconKey);
    }

    public static Color RarityColor(Rarity rarity) => rarity switch
    {
        Rarity.Uncommon  => new(0.4f,  0.85f, 0.45f),
        Rarity.Rare      => new(0.35f, 0.6f,  1f),
        Rarity.Epic      => new(0.72f, 0.42f, 1f),
        Rarity.Legendary => new(1f,    0.62f, 0.2f),
        Rarity.Mythic    => new(1f,    0.35f, 0.35f),
        _                => new(0.8f,  0.8f,  0.82f),
    };

    private static ItemDef? DefOf(ItemInstance? item) => ContentDB.Items.TryGet(item?.DefId, out var def) ? def : null;
}
