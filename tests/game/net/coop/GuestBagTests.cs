/*
 * Checks the host's picture of the guest's bag by writing bags to the wire and reading them into a
 * GuestBag. Receive does the round trip, with flags that say what is worn and what the run has
 * brought. Changes made on the host's side go out through the callback given to the constructor,
 * which collects them in m_Sent, while m_Changes counts the Changed events. Further tests feed the
 * bag exaggerated items and broken messages.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The guest's bag as the host's rooms see it.</summary>
public sealed class GuestBagTests : WireTest
{
    /// <summary>
    /// No flag set: neither worn nor run loot.
    /// </summary>
    private const byte Free = 0;

    private readonly List<(byte Operation, long Uid)> m_Sent = [];
    private readonly GuestBag m_Bag;
    private int m_Changes;

    public GuestBagTests()
    {
        // A loaded profile and a real inventory service stand in the background, as the host has
        // its own bag beside the guest's.
        Profile.Load();
        GameServices.Register<IInventoryService>(new InventoryService());
        m_Bag = new GuestBag((operation, uid) => m_Sent.Add((operation, uid)));
        m_Bag.Changed += () => m_Changes++;
    }

    [Fact]
    public void RunLootIsOfferedAndEverythingElseIsListed()
    {
        string exclusive = ContentDB.Items.All.First(static item => item.IsExclusive).Id;
        Receive(
            (Item(1, "hood"), Free),
            (Item(2, "wraps", Rarity.Rare), GuestBag.FRunLoot),
            (Item(3, "wraps", Rarity.Epic), GuestBag.FRunLoot),
            (Item(4, exclusive), GuestBag.FRunLoot),
            (Item(5, "sandals"), GuestBag.FRunLoot | GuestBag.FWornByAnyone),
            (Item(0, "hood"), Free),
            (Item(6, "no_such_item"), Free));
        // Items 2 to 5 are run loot and stay out of this list; uid 0 and an unknown definition are
        // dropped altogether.
        Assert.Equal([1], m_Bag.Items.Select(static item => item.Uid));

        List<ItemInstance> loot = [];
        // The rarity is an upper limit: Rare lets item 2 through, not the Epic item 3, and item 4
        // falls out as an exclusive.
        m_Bag.UnwornLoot(loot, Rarity.Rare, includeExclusives: false);
        Assert.Equal([2], loot.Select(static item => item.Uid));
        m_Bag.UnwornLoot(loot, Rarity.Mythic, includeExclusives: true);
        // Item 2 is there once although the list already held it, so the call refills the list.
        // Item 5 is run loot too, but somebody wears it.
        Assert.Equal([2, 3, 4], loot.Select(static item => item.Uid));
    }

    [Fact]
    public void WhatTheGuestWearsIsKnownBySlot()
    {
        Receive((Item(1, "hood"), GuestBag.FWorn), (Item(2, "hood"), GuestBag.FWornByAnyone));
        // The class asked for makes no difference: the bag knows one wearer, the "mage" that
        // Receive writes.
        Assert.Equal(1, m_Bag.Equipped("anyone", GearSlot.Helm)!.Uid);
        Assert.True(m_Bag.TryGetWearer(1, out string? wearer, out _));
        Assert.Equal("mage", wearer);
        // Worn by anyone is weaker than worn: item 2 counts as equipped but has no wearer to name.
        Assert.False(m_Bag.TryGetWearer(2, out _, out _));
        Assert.True(m_Bag.IsEquippedByAnyone(2));
        // Receive writes a capacity of 0, yet the bag reports 60.
        Assert.Equal(60, m_Bag.Capacity);
    }

    [Fact]
    public void ChangesAreAskedOfTheGuest()
    {
        var locked = Item(4, "hood");
        locked.Locked = true;
        Receive((Item(1, "hood"), Free), (Item(2, "wraps"), Free), (Item(3, "sandals"), GuestBag.FWorn), (locked, Free));
        var items = m_Bag.Items.ToArray();
        // Receiving may raise Changed as well, so counting starts after it.
        m_Changes = 0;

        Assert.True(m_Bag.Salvage(items[0]) > 0);
        // Nothing is paid for an item that is already salvaged, worn or locked, and nothing is
        // sent for it either.
        Assert.Equal(0, m_Bag.Salvage(items[0]));
        Assert.Equal(0, m_Bag.Salvage(items[2]));
        Assert.Equal(0, m_Bag.Salvage(items[3]));
        m_Bag.Take(items[1]);
        m_Bag.Take(items[1]);
        m_Bag.RunUpgrade(items[2]);
        // Seven calls, three messages: the second Salvage and the second Take of the same item are
        // not passed on.
        Assert.Equal([(NetBagOp.Salvage, 1), (NetBagOp.Take, 2), (NetBagOp.RunUpgrade, 3)], m_Sent);
        Assert.Equal(2, m_Changes);
    }

    [Fact]
    public void WhileTheGuestActsItsItemsAreStillPricedByTheHostsRules()
    {
        Party.Friend.Serve<IInventoryService>(m_Bag);
        Receive((Item(1, "hood"), Free));
        // Inside this scope the service lookup gives the guest's bag in place of the host's, so
        // room code needs no special case for the guest.
        using (Party.Act(FakeHero.SpawnFriend()))
        {
            var bag = GameServices.Get<IInventoryService>()!;
            Assert.Same(m_Bag, bag);
            Assert.True(bag.ItemPower(bag.Items[0]) > 0);
            Assert.NotEmpty(bag.Describe(bag.Items[0], includeCompareWithEquipped: true));
        }
    }

    [Fact]
    public void AnItemThatClaimsTooMuchIsBroughtIntoTheGamesRanges()
    {
        var boasted = Item(1, "hood", (Rarity)77);
        boasted.ItemLevel = boasted.Upgrade = int.MaxValue;
        string affix = ContentDB.Affixes.All.First().Id;
        boasted.Affixes = [new(affix, float.PositiveInfinity), new("no_such_affix", 1f), new(affix, 0.5f)];
        Receive((boasted, Free));

        var item = Assert.Single(m_Bag.Items);
        Assert.Equal(Rarity.Mythic, item.Rarity);
        Assert.InRange(item.ItemLevel, 100, 110);
        Assert.Equal(ItemMath.MaxUpgrade, item.Upgrade);
        // One of three rolls is left: the unknown affix goes, and the known one, sent twice and
        // once with an infinite value, counts once.
        Assert.Equal(affix, Assert.Single(item.Affixes).AffixId);
    }

    [Fact]
    public void ABadMessageLeavesTheBagAsItWas()
    {
        Receive((Item(1, "hood"), Free));
        // A message that cannot be read to its end throws, and the item received before is still
        // there.
        Assert.Throws<NetReadException>(() => m_Bag.Read(Read("00 00 8002" + new string('0', 4000))));
        Assert.Throws<NetReadException>(() => m_Bag.Read(Read("00 00 02 000000")));
        Assert.Single(m_Bag.Items);

        // A readable message with one bad piece is different: the piece is skipped with a warning
        // and the rest takes effect, which here leaves an empty bag.
        m_Bag.Read(Read("00 00 02 037B5D7D 00 00 00 00 00"));
        Assert.Empty(m_Bag.Items);
        Assert.Contains(Warnings, static line => line.StartsWith("[Net] Bad bag piece from the guest: "));
    }

    private static ItemInstance Item(long uid, string id, Rarity rarity = Rarity.Common) => new() { Uid = uid, DefId = id, Rarity = rarity };

    private void Receive(params (ItemInstance Item, byte Flags)[] bag)
    {
        // Writer and Reader share one buffer, so what an earlier call wrote has to go first.
        Writer.Reset();
        GuestBag.Write(
            Writer, "mage", capacity: 0, [.. bag.Select(static piece => piece.Item)],
            item => bag.First(piece => piece.Item == item).Flags, static item => ContentDB.Items.TryGet(item.DefId, out var def) ? def.Slot : default);
        m_Bag.Read(Reader);
    }
}
