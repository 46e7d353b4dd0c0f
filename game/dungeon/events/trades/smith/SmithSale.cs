using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>What the acting hero could sell at this moment. While a choice is open things change, so it is put together anew.</summary>
internal sealed class SmithSale
{
    private const int MostNamed = 3;

    private readonly List<ItemInstance> m_Loot = new(24);
    private readonly List<ItemInstance> m_Bag = new(24);
    private int m_Gold;
    private int m_Shards;

    public int Count => m_Loot.Count + m_Bag.Count;

    /// <summary>What lay in the bag before this run began.</summary>
    public int CountFromHome => m_Bag.Count(static item => MetaRefs.LootBag?.Exists(find => find.Uid == item.Uid) != true);

    public IEnumerable<ItemInstance> Pieces => m_Loot.Concat(m_Bag);

    /// <summary>None when there is nothing to sell.</summary>
    public string? Gain => this switch
    {
        { Count: 0 }    => null,
        { m_Shards: 0 } => Loc.T("ui.dungeon.event.gain_gold", Loc.Num(m_Gold)),
        { m_Gold: 0 }   => Loc.T("ui.hub.inventory.shards_gain", Loc.Num(m_Shards)),
        _               => Loc.T("ui.dungeon.event.smith.gain", Loc.Num(m_Gold), Loc.Num(m_Shards)),
    };

    public static SmithSale Collect(Rarity min, Rarity max)
    {
        var sale = new SmithSale();
        if (!Profile.IsLoaded)
            return sale;

        RoomKit.UnwornLoot(sale.m_Loot, max, includeExclusives: true);
        sale.m_Loot.RemoveAll(item => item.Rarity < min || RoomKit.IsPrecious(item));
        sale.m_Gold = sale.m_Loot.Sum(RoomKit.SellValue);
        if (GameServices.Get<IInventoryService>() is { } inventory)
            DRefs.Try(() => sale.CollectBag(inventory, min, max), "event.smith.collect");
        return sale;
    }

    /// <summary>Writes on a card what is sold with it: a few pieces by their names, or how many they are.</summary>
    public static void Describe(ChoiceOption card, IReadOnlyCollection<ItemInstance> pieces)
    {
        card.Title = Loc.T("ui.dungeon.event.smith.confirm", pieces.Count);
        card.Desc = pieces.Count <= MostNamed
            ? string.Join("\n", pieces.Select(RoomKit.ItemName))
            : Loc.T("ui.dungeon.event.smith.all_desc", pieces.Count);
        card.Sells = [.. pieces.Select(static item => item.Uid)];
    }

    /// <summary>Returns how many pieces are really gone, and what they brought.</summary>
    public (int Count, int Gold, int Shards) Close()
    {
        m_Loot.ForEach(RoomKit.RemoveFromBag);

        // A friend at this device sells what is the profile's, and its price must not end in the friend's purse, which is paid to nobody.
        using (Party.Act(Party.Keeper))
            RoomKit.GiveGold(m_Gold);

        int count = m_Loot.Count, shards = 0;
        var inventory = GameServices.Get<IInventoryService>();
        foreach (var item in m_Bag)
        {
            int gained = DRefs.Guard.Ask(inventory, inventory => inventory.Salvage(item), "event.smith.salvage", neutral: 0);
            if (gained <= 0)
                continue;

            RoomKit.RemoveFromBag(item);
            shards += gained;
            count++;
        }

        return (count, m_Gold, shards);
    }

    private void CollectBag(IInventoryService inventory, Rarity min, Rarity max)
    {
        foreach (var item in inventory.Items)
        {
            if (item.Locked || item.Rarity < min || item.Rarity > max || inventory.IsEquippedByAnyone(item.Uid) || RoomKit.IsPrecious(item))
                continue;

            m_Bag.Add(item);
            m_Shards += inventory.SalvageValue(item);
        }
    }
}
