/*
 * Covers the player's bag: what a full bag melts or keeps, who may wear what, upgrades and set
 * bonuses. The service works on the loaded profile, which holds the items, currencies and
 * equipment, so tests prepare odd states there and read results from it. Adding to a full bag
 * either melts an item into shards, refuses the find or lets the bag grow past its capacity.
 * Shards from such melting are gathered until FlushPendingToasts reports them.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class InventoryTests : ContentTest
{
    private readonly InventoryService m_Inventory;
    private readonly Fake m_UI;
    private int m_Changes;

    public InventoryTests()
    {
        m_UI = Fake.Register<IUIService>();
        Profile.Load();
        m_Inventory = new InventoryService();
        m_Inventory.Changed += () => m_Changes++;
    }

    /// <summary>
    /// A find must be better to push something out. Level 3 beats the level 2 wraps, while at level
    /// 2 the tie goes to the item already in the bag.
    /// </summary>
    [Theory]
    [InlineData(3, true, "sandals hood")]
    [InlineData(2, false, "wraps sandals")]
    public void AFullBagKeepsTheBetterItem(int newLevel, bool isKept, string bag)
    {
        Profile.Data.InventoryCapacity = 2;
        Add("wraps", level: 2);
        Add("sandals", level: 9);
        var found = new ItemInstance { DefId = "hood", ItemLevel = newLevel };

        Assert.Equal(isKept, m_Inventory.Add(found));
        Assert.Equal(bag, string.Join(' ', m_Inventory.Items.Select(item => item.DefId)));
        // One item melts in both cases, either the wraps or the find, for one shard.
        Assert.Equal(1, Profile.Get(CurrencyType.Shards));
        // Two adds and the full-bag add raise Changed once each, even when the find itself is
        // melted.
        Assert.Equal(3, m_Changes);
    }

    [Fact]
    public void AFullBagTouchesNothingThatIsLockedOrWornOrUnique()
    {
        Profile.Data.InventoryCapacity = 3;
        m_Inventory.SetLocked(Add("wraps"), true);
        m_Inventory.Equip("knight", Add("sandals").Uid);
        string relic = ContentDB.Items.All.First(item => item.IsExclusive).Id;
        Add(relic);

        // Even a level 60 hood finds nothing that may be melted: the wraps are locked, the sandals
        // worn and the relic exclusive.
        Assert.False(m_Inventory.Add(new() { DefId = "hood", ItemLevel = 60 }));
        // An exclusive find is never refused for space, so a bag for three now holds four.
        Assert.True(m_Inventory.Add(new() { DefId = relic }));
        Assert.Equal(["wraps", "sandals", relic, relic], m_Inventory.Items.Select(item => item.DefId));
    }

    /// <summary>The bag holds a piece of a set on level 30 and a plain hood; then only what nobody would give away.</summary>
    [Theory]
    [InlineData("hood", 60, true, "bloodforged_helm hood")]
    [InlineData("bloodforged_boots", 1, true, "bloodforged_helm hood bloodforged_boots")]
    [InlineData("bloodforged_boots", 60, true, "bloodforged_helm bloodforged_boots")]
    [InlineData("bloodforged_helm", 1, false, "bloodforged_helm hood")]
    [InlineData("bloodforged_helm", 40, true, "bloodforged_helm bloodforged_helm")]
    [InlineData("bloodforged_helm", 30, true, "bloodforged_helm bloodforged_helm")]
    [InlineData("hood", 60, false, "bloodforged_helm hood", true)]
    [InlineData("bloodforged_helm", 40, true, "hood bloodforged_helm", true)]
    public void AFullBagLosesNothingThatThePlayerWouldMiss(string find, int level, bool isKept, string bag, bool isLocked = false)
    {
        // A set piece may go when another copy covers it: the level 1 helm melts beside the level
        // 30 one. With the hood locked, a level 40 helm displaces the old helm. The first boots
        // have no such copy, so at level 1 they stretch the bag to three items.
        Profile.Data.InventoryCapacity = 2;
        Add("bloodforged_helm", level: 30);
        // The locked cases leave the hood out of the choice, so a level 60 hood is melted itself.
        m_Inventory.SetLocked(Add("hood", level: 20), isLocked);

        Assert.Equal(isKept, m_Inventory.Add(new() { DefId = find, ItemLevel = level }));
        Assert.Equal(bag, string.Join(' ', m_Inventory.Items.Select(item => item.DefId)));
    }

    /// <summary>The bag holds two Lanterns, of which one would be spare.</summary>
    [Theory]
    [InlineData("hood", 1, "lantern lantern")]
    [InlineData("bloodforged_boots", 1, "lantern lantern boots")]
    [InlineData("hood", 90, "lantern hood")]
    public void AWeakFindMeltsNoSecondLegendary(string find, int level, string bag)
    {
        // The second lantern is spare but still worth more than a weak find. A level 1 hood melts,
        // level 1 boots of a set go over capacity, and a level 90 hood replaces one lantern.
        Profile.Data.InventoryCapacity = 2;
        for (int i = 0; i < 2; i++)
            m_Inventory.Add(new() { DefId = "u_wardens_lantern", ItemLevel = 20, Rarity = Rarity.Legendary });

        m_Inventory.Add(new() { DefId = find, ItemLevel = level });
        // Only the last part of each id is compared, so bloodforged_boots reads as boots.
        Assert.Equal(bag, string.Join(' ', m_Inventory.Items.Select(static item => item.DefId!.Split('_')[^1])));
    }

    [Fact]
    public void WhatOneFrameSalvagedIsToldInOneToast()
    {
        Profile.Data.InventoryCapacity = 1;
        Add("hood", level: 50);
        // The rare wraps come in the middle, so the toast's best item must be picked by rarity and
        // not by order.
        foreach (var rarity in (Rarity[])[Rarity.Common, Rarity.Rare, Rarity.Uncommon])
            m_Inventory.Add(new() { DefId = "wraps", Rarity = rarity });
        m_Inventory.FlushPendingToasts();
        // The first flush empties the tally, so the second has nothing to tell.
        m_Inventory.FlushPendingToasts();

        Assert.Equal("Bag full: 3 items became 5 shards. The best: <color=#4DA0FF>Hand Wraps</color>", Assert.Single(m_UI.CallsOf("ShowToast"))[0]);
    }

    [Fact]
    public void WhatIsLockedOrWornIsNotMelted()
    {
        m_Inventory.SetLocked(Add("wraps"), true);
        m_Inventory.Equip("knight", Add("sandals").Uid);
        Add("hood");

        // ToList copies the items first, because salvaging changes the list being walked. Zero
        // stands for a refusal.
        Assert.Equal([0, 0, 1], m_Inventory.Items.ToList().ConvertAll(m_Inventory.Salvage));
    }

    [Theory]
    [InlineData("jester", "hood", "msg.meta.class_unknown")]
    [InlineData("witch", "hood", "msg.meta.item_wrong_class")]
    [InlineData("knight", "u_galeheart", "msg.meta.item_wrong_class")]
    [InlineData("knight", "hood", null)]
    public void AClassWearsWhatIsItsOwn(string classId, string defId, string? refusal)
    {
        var item = Add(defId);

        // A null refusal means that the class may wear the item; otherwise the reason is a message
        // key.
        Assert.Equal(refusal is null, m_Inventory.CanEquip(classId, item, out string? reason));
        Assert.Equal(refusal, reason);
        Assert.Equal(refusal is null, m_Inventory.Equip(classId, item.Uid));
        Assert.Equal(refusal is null, m_Inventory.IsEquippedByAnyone(item.Uid));
        // Putting an item on clears its new mark, and a refused attempt leaves it.
        Assert.Equal(refusal is not null, item.IsNew);
        // A copy with the same Uid is not the object in the bag, so it is refused.
        Assert.False(m_Inventory.CanEquip(classId, new() { DefId = defId, Uid = item.Uid }, out _));
    }

    [Fact]
    public void AHeroHearsOfGearThatIsPutOnOrTakenOff()
    {
        List<ItemEquippedEvent> heard = [];
        EventBus.Subscribe<ItemEquippedEvent>(heard.Add);
        var ring = Add("copper_ring");
        m_Inventory.Equip("knight", ring.Uid);
        m_Inventory.Unequip("knight", GearSlot.Ring);

        // Uid 0 tells listeners that the slot is now empty.
        Assert.Equal([new("knight", GearSlot.Ring, ring.Uid), new("knight", GearSlot.Ring, 0)], heard);
    }

    [Fact]
    public void WhatOneClassPutsOnNobodyElseWears()
    {
        var ring = Add("copper_ring");
        // Written past Equip to build a state that it would not allow: one ring on three heroes.
        foreach (string classId in (string[])["witch", "knight", "ranger"])
            Profile.Data.GetClass(classId).Equipped[GearSlot.Ring] = ring.Uid;

        // The knight already wears the ring, yet equipping it must still take it off the others.
        Assert.True(m_Inventory.Equip("knight", ring.Uid));
        Assert.Equal(["knight"], Profile.Data.Classes.Where(hero => hero.Value.Equipped.Count > 0).Select(hero => hero.Key));
    }

    [Fact]
    public void EveryFailedUpgradeMakesTheNextOneLikelier()
    {
        var item = Add("hood");
        item.Upgrade = 9;
        // The price is read once, because a failed attempt leaves the item at 9 and the cost
        // unchanged.
        int price = m_Inventory.UpgradeCost(item, out int shards).Amount;
        Profile.Add(CurrencyType.Gold, 6 * price, "test");
        Profile.Add(CurrencyType.Shards, 6 * shards, "test");

        // After five failures in a row the sixth attempt is certain.
        int attempts = 0;
        bool success = false;
        for (; !success; attempts++)
        {
            // The chance climbs from 0.3 by 0.15 per failure: 0.45, 0.6, 0.75, 0.9, and then 1.05
            // is capped at 1.
            Assert.Equal(Math.Min(1f, 0.3f + 0.15f * attempts), m_Inventory.UpgradeSuccessChance(item), 0.0001f);
            // The return value says that the attempt took place and was paid for; success is
            // reported separately.
            Assert.True(m_Inventory.TryUpgrade(item, out success));
        }

        Assert.Equal(10, item.Upgrade);
        // Failures cost as much as the success. After four attempts, for example, two of the six
        // prices would be left.
        Assert.Equal(price * (6L - attempts), Profile.Get(CurrencyType.Gold));
        Assert.Equal(shards * (6L - attempts), Profile.Get(CurrencyType.Shards));
        // Success resets the failure count kept under the item's Uid.
        Assert.Equal(0, Profile.Data.Counter(ItemMath.PityKey(item.Uid)));
        Assert.False(m_Inventory.TryUpgrade(item, out _));
    }

    [Fact]
    public void WornPiecesOfASetEarnItsBonuses()
    {
        foreach (string piece in ContentDB.Sets["vigil"].PieceIds.Take(3))
            m_Inventory.Equip("knight", Add(piece).Uid);
        m_Inventory.Equip("knight", Add("copper_ring").Uid);

        // The ring belongs to no active set, so three pieces of one set are the whole result.
        var vigil = Assert.Single(m_Inventory.ActiveSets("knight"));
        Assert.Equal(3, vigil.PiecesEquipped);
        Assert.Equal([2, 3], vigil.ActiveBonuses.Select(bonus => bonus.Pieces));

        // The helm is among the three pieces worn, so taking it off leaves two.
        m_Inventory.Unequip("knight", GearSlot.Helm);
        Assert.Equal(2, m_Inventory.ActiveSets("knight")[0].PiecesEquipped);
    }

    /// <summary>
    /// Returns the very instance that the bag now holds, with the Uid that Equip needs. It fails
    /// the test if the item is not kept.
    /// </summary>
    private ItemInstance Add(string defId, int level = 1)
    {
        var item = new ItemInstance { DefId = defId, ItemLevel = level };
        Assert.True(m_Inventory.Add(item));
        return item;
    }
}
