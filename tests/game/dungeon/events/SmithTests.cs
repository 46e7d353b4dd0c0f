/*
 * Checks what the smith does to weapons and gear, and what he buys. The first card hones the held
 * weapon, the second reinforces worn pieces, the third sells by rarity and the last sells
 * everything. Selling can open further choices, and Pick answers the latest one, so the order of
 * the picks matters. The inventory service is real and works on the knight's bag in the profile,
 * while the hero's weapons are a fake.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class SmithTests : EventTest
{
    private readonly InventoryService m_Inventory = new();

    public SmithTests()
    {
        GameServices.Register<IInventoryService>(m_Inventory);
        // The run and the profile must both name the knight, because Own and Wear fill that
        // class's bag and equipment.
        Run.Config.ClassId = Profile.Data.SelectedClass = "knight";
        Run.Act = 3;
    }

    /// <summary>
    /// In act 3 a weapon of level 2 can still be honed and one of level 3 cannot. A blocked card
    /// has no footer.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(3, 2, false)]
    [InlineData(3, 3, true)]
    [InlineData(4, 5, true)]
    public void TheActLimitsHowFarAWeaponIsHoned(int act, int level, bool isBlocked)
    {
        Run.Act = act;
        Hold(new WeaponInstance { DefId = "w_rusty_sword", Upgrade = level });

        UseAll(Furnish(RoomVariant.EventSmith));
        Assert.Equal(isBlocked, Cards[0].Disabled);
        Assert.Equal(isBlocked, Cards[0].Footer is null);
    }

    [Fact]
    public void ASmithHonesAWeaponOnceAndPutsItBackInItsPlace()
    {
        var roll = new WeaponInstance { DefId = "w_rusty_sword" };
        Hold(roll);
        var room = Furnish(RoomVariant.EventSmith);

        UseAll(room);
        Pick(0);
        // The second round must change nothing: one level, 50 gold and a single SetSlot in all.
        UseAll(room);
        Pick(0);

        Assert.Equal(1, roll.Upgrade);
        Assert.Equal(1000 - 50, Run.Gold);
        var (slot, honed) = ((int)Weapons.CallsOf("SetSlot").Single()[0]!, (WeaponDef)Weapons.CallsOf("SetSlot").Single()[1]!);
        Assert.Equal(1, slot);
        Assert.Same(roll, honed.Instance);
    }

    [Fact]
    public void ThreePiecesAreReinforcedForThisRunOnly()
    {
        var helm = Wear(GearSlot.Helm, level: 1);
        var boots = Wear(GearSlot.Boots, level: 0);
        var changes = Hear<ItemEquippedEvent>();
        var room = Furnish(RoomVariant.EventSmith);

        // Two tries more than he grants. The boots rise from 0 to 2 and the helm from 1 to 2;
        // these three steps cost 145 in all, and 855 gold is left.
        for (int i = 0; i < 5; i++)
        {
            UseAll(room);
            Pick(1);
        }

        Assert.Equal(2, helm.Upgrade);
        Assert.Equal(2, boots.Upgrade);
        Assert.Equal(3, changes.Count);
        Assert.Equal(1000 - 35 - 55 - 55, Run.Gold);

        // Each piece returns to the level it had before, so the helm keeps its 1 and does not fall
        // to 0.
        RunService.RevertSmithLevels();
        Assert.Equal(1, helm.Upgrade);
        Assert.Equal(0, boots.Upgrade);
    }

    [Fact]
    public void HeBuysWhatIsNeitherWornNorLockedNorSpecial()
    {
        Find(Rarity.Common, Rarity.Legendary);
        Wear(GearSlot.Helm, level: 0);
        var locked = Own(Rarity.Common);
        locked.Locked = true;
        string unique = ContentDB.Items.All.First(static def => def is { IsSet: false, IsExclusive: false, UniqueKey.Length: > 0 }).Id;
        Own(Rarity.Epic).DefId = unique;
        var spare = Own(Rarity.Rare);
        var room = Furnish(RoomVariant.EventSmith);

        UseAll(room);
        Pick(2);
        // The worn, the locked and the unique piece are not for sale. The two finds and the spare
        // one remain, each of another rarity, which leaves three cards open.
        Assert.Equal([false, false, true, false], Cards.Select(card => card.Disabled));

        Pick(0);
        Assert.Single(Run.LootBag);

        // What comes from home is not sold before a second answer, neither by rarity nor with all the rest.
        UseAll(room);
        Pick(2);
        Pick(1);
        Assert.Contains(spare, m_Inventory.Items);
        Pick(1);
        UseAll(room);
        Pick(3);
        Pick(1);
        Assert.Contains(spare, m_Inventory.Items);

        UseAll(room);
        Pick(3);
        Pick(0);
        Assert.Empty(Run.LootBag);
        // What is left is the worn helm, the locked piece and the unique one.
        Assert.Equal(3, m_Inventory.Items.Count);
        Assert.True(Profile.Get(CurrencyType.Shards) > 0);
        Assert.True(Run.Gold > 1000);
    }

    [Fact]
    public void WhatAFriendOnTheSameDeviceSellsIsPaidIntoTheOneRunThatCounts()
    {
        Party.OpenSeat(new RunState { Config = { ClassId = "ranger" } });
        Find(Party.Friend.Run!, Rarity.Common, Rarity.Common);
        var room = Furnish(RoomVariant.EventSmith);

        UseAll(room, FakeHero.SpawnFriend());
        Pick(3);
        Pick(0);

        // The friend's bag is emptied, but the gold goes into the run that HostRun returns, and
        // the friend's own run stays at 0.
        Assert.Empty(Party.Friend.Run!.LootBag);
        Assert.True(Run.Gold > 1000);
        Assert.Equal(0, Party.Friend.Run.Gold);
    }

    [Fact]
    public void OnlyWhatIsGoneCountsAsSold()
    {
        Own(Rarity.Common);
        Own(Rarity.Common);
        var room = Furnish(RoomVariant.EventSmith);
        UseAll(room);
        Pick(3);

        // Put on while the question is open, by another class.
        Fake.Register<IInventoryService>().Answers("Items", m_Inventory.Items).Answers("SalvageValue", 1);
        // The fake still lists both pieces and gives them a value, but takes none away. The smith
        // must go by what is really gone, and so reports no sale.
        Pick(0);
        Assert.Equal("You have nothing to sell.", Toasts.Last());
    }

    private Fake Weapons => (Fake)(object)Hero.Weapons;

    /// <summary>
    /// Slot 1 is the active one, and every other slot is empty. Get reads Resolved anew at each
    /// call, while Current is fixed when Hold is called.
    /// </summary>
    private void Hold(WeaponInstance roll) =>
        Weapons.Answers("Current", roll.Resolved).Answers("ActiveSlot", 1).Does("Get", call => (int)call[0]! == 1 ? roll.Resolved : null);

    /// <summary>
    /// Takes a fresh Uid from the profile's counter, since equipment refers to a piece by its Uid.
    /// The tests go on changing the returned item, which is the one in the bag.
    /// </summary>
    private static ItemInstance Own(Rarity rarity)
    {
        var item = new ItemInstance { Uid = Profile.Data.NextItemUid++, DefId = PlainItem.Id, Rarity = rarity };
        Profile.Data.BagOf("knight").Add(item);
        return item;
    }

    /// <summary>
    /// A worn piece stays in the bag and is only referred to by its slot, so the smith has to sort
    /// it out when he buys.
    /// </summary>
    private static ItemInstance Wear(GearSlot slot, int level)
    {
        var item = Own(Rarity.Common);
        item.DefId = ContentDB.Items.All.First(def => def.Slot == slot && def is { IsExclusive: false }).Id;
        item.Upgrade = level;
        Profile.Data.GetClass("knight").Equipped[slot] = item.Uid;
        return item;
    }
}
