/*
 * Plays the host towards a real guest game and checks what its gifts and requests do to the
 * guest's saved bag. Give sends an item as JSON under a key, AskFor asks for a bag operation by
 * uid, and HearAck reads which gift was confirmed. Gifts are cut down to what the game allows and
 * kept once per key. Operations touch just what the run has brought, or what a card chosen by the
 * player has named. The last test closes the circle by reading the guest's bag back into the
 * host's GuestBag.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Game.Tests;

/// <summary>What the host gives the guest, and what it may do with the guest's own things.</summary>
public sealed class GuestGearTests : GuestTest
{
    /// <summary>
    /// Sent with every gift and returned in its acknowledgement, so the first gift is confirmed as
    /// "77.1".
    /// </summary>
    private const uint Nonce = 77;

    /// <summary>
    /// Looked up anew on each use, as loading the profile again may put another list in its place.
    /// </summary>
    private static List<ItemInstance> Bag => Profile.Data.BagOf("knight");

    /// <summary>
    /// Special helms are left out, so that tests get an ordinary item.
    /// </summary>
    private static string SomeHelm => ContentDB.Items.All.First(item => item.Slot == GearSlot.Helm && !ItemMath.IsSpecial(item)).Id;

    [Fact]
    public void AGiftIsKeptJustOnceHoweverOftenItComes()
    {
        int before = Bag.Count;
        var helm = new ItemInstance { DefId = SomeHelm, Uid = 4, Locked = true, Upgrade = 99, Affixes = [new("no_such_affix", 3f)] };
        Give(1, NetItem.Write(helm));
        Give(1, NetItem.Write(helm));
        // Two gifts that can never become an item. They are acknowledged all the same, as 77.2 and
        // 77.3.
        Give(2, "{ broken");
        Give(3, "{\"DefId\":\"from_another_game\"}");
        Settle();

        // Were the game to end now, the host would have to give it again.
        Assert.False(HasHeard(CoopMessage.GearAck));
        Assert.Equal(["77.1", "77.1", "77.2", "77.3"], [HearAck(), HearAck(), HearAck(), HearAck()]);

        var kept = Bag[^1];
        Assert.Equal(before + 1, Bag.Count);
        Assert.Equal([kept], UI.CallsOf("ShowItemPickup").Single());
        // The host's word is not taken for everything: the lock is removed, upgrade 99 is cut to
        // the maximum and the unknown affix is dropped.
        Assert.False(kept.Locked);
        Assert.Equal(ItemMath.MaxUpgrade, kept.Upgrade);
        Assert.Empty(kept.Affixes);
        Assert.Single(Warnings, line => line.Contains("Bad gear"));

        // Even a game that was killed knows what it has.
        Profile.SaveNow();
        Profile.Load();
        // The same key after a reload is acknowledged again but adds nothing, so the keys already
        // received are part of what is saved.
        Give(1, NetItem.Write(helm));
        HearAck();
        Assert.Equal(before + 1, Bag.Count);
    }

    [Fact]
    public void ARelicInTheGuestsBagCountsAsFound()
    {
        string relic = ContentDB.Items.All.First(static item => item.IsExclusive).Id;
        Give(1, NetItem.Write(new() { DefId = relic }));
        HearAck();
        Assert.True(CodexKnowledge.IsKnown(ContentDB.Items[relic]));
    }

    [Fact]
    public void GearThatOnlyAnotherHeroCanWearLandsInThatHerosBag()
    {
        // The guest plays a knight, so an item bound to the witch cannot go into the bag in use.
        var robe = ContentDB.Items.All.First(static item => item.ClassId == "witch");
        Give(1, NetItem.Write(new() { DefId = robe.Id }));
        HearAck();
        Assert.Contains(Profile.Data.BagOf("witch"), item => item.DefId == robe.Id);
    }

    [Fact]
    public void GiftsWithoutEndFillNoMoreThanTheBag()
    {
        // Irreplaceable and wearable by every class: the kind that is hardest to turn away from
        // the knight's full bag.
        string relic = ContentDB.Items.All.First(static item => ItemMath.IsIrreplaceable(item) && string.IsNullOrEmpty(item.ClassId)).Id;
        int capacity = GameServices.Get<IInventoryService>()!.Capacity;
        // Ten gifts more than the bag has room for, relics and plain helms in turn, each under a
        // key of its own.
        for (uint key = 1; key <= capacity + 10; key++)
        {
            Give(key, NetItem.Write(new() { DefId = key % 2 == 0 ? relic : SomeHelm }));

            // More than a chest at once is too much.
            if (key % 15 == 0)
                PlayOn(600);
        }

        Settle();

        // At most one item over the limit. The gifts that found no room must have left some
        // Shards, but no fortune.
        Assert.InRange(Bag.Count, capacity, capacity + 1);
        Assert.InRange(Profile.Get(CurrencyType.Shards), 1, 1000);
    }

    [Fact]
    public void AnItemGivesNoMoreThanOneThatCouldHaveDropped()
    {
        // All affixes at once, each with a huge value, and a price of 100 entries.
        var helm = new ItemInstance
        {
            DefId = SomeHelm,
            Rarity = Rarity.Rare,
            Affixes = [.. ContentDB.Affixes.All.Select(static affix => new AffixRoll(affix.Id, 1e30f))],
            Price = [.. Enumerable.Repeat(long.MaxValue, 100)],
        };
        Give(1, NetItem.Write(helm));
        HearAck();

        // Cut to the number of affixes a Rare item may have, with values in a plausible range and
        // a price list no longer than MostGiven.
        Assert.Equal(MetaTuning.AffixCount[(int)Rarity.Rare], Bag[^1].Affixes.Count);
        Assert.All(Bag[^1].Affixes, static roll => Assert.InRange(roll.Value, 0.01f, 100f));
        Assert.Equal(NetItem.MostGiven, Bag[^1].Price!.Count);
    }

    [Fact]
    public void WhatTheBagRefusesIsNotAcknowledged()
    {
        var bag = Fake.Register<IInventoryService>().Answers("Items", Bag).Answers("AddFor", false);
        Give(1, NetItem.Write(new() { DefId = SomeHelm }));
        Settle();
        bag.Answers("AddFor", true);
        Give(2, NetItem.Write(new() { DefId = SomeHelm }));
        Settle();
        Profile.SaveNow();

        // The first acknowledgement to arrive is for gift 2, so none was sent for gift 1, which
        // the bag had refused.
        Assert.Equal("77.2", HearAck());
    }

    [Fact]
    public void TheHostOnlyTouchesWhatTheRunHasBrought()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        // Owned before any gift came, as is the ranger's helm below; neither is the host's to
        // touch.
        var own = new ItemInstance { DefId = SomeHelm };
        inventory.AddFor("knight", own, allowOverflow: true);
        inventory.AddFor("ranger", new ItemInstance { DefId = SomeHelm }, allowOverflow: true);
        Give(1, NetItem.Write(new() { DefId = SomeHelm }));
        HearAck();
        var found = Bag[^1];

        // What the player has forged at home is their own, wherever it was found.
        Give(2, NetItem.Write(new() { DefId = SomeHelm }));
        HearAck();
        Bag[^1].Upgrade = 1;

        // Nobody needs to know the bag to ask for all that lies in it: the numbers count up from 1.
        var mine = Bag.Append(Profile.Data.BagOf("ranger")[^1]).ToArray();
        inventory.Equip("knight", own.Uid);
        foreach (byte operation in new[] { NetBagOp.Salvage, NetBagOp.Take, NetBagOp.RunUpgrade })
        {
            // Each operation is tried on uids 1 to 99, which covers the items of both heroes.
            for (int uid = 1; uid < 100; uid++)
                AskFor(operation, uid);
        }

        Settle();
        // Just the untouched gift is gone. The forged one, the worn one and the ranger's have
        // stayed.
        Assert.Equal([found], mine.Where(static item => Profile.Data.FindItem(item.Uid) is null));
        Assert.Equal(0, own.Upgrade);
    }

    /// <summary>The host may write on a card what it likes.</summary>
    [Fact]
    public void WhatACardTakesIsWrittenByThisGameAndTakenOnceItIsChosen()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        // Three helms of the player's own: the first stays free, the second is locked and the
        // third is worn.
        var own = Enumerable.Range(0, 3).Select(static _ => new ItemInstance { DefId = SomeHelm }).ToArray();
        foreach (var item in own)
            inventory.AddFor("knight", item, allowOverflow: true);
        inventory.SetLocked(own[1], true);
        inventory.Equip("knight", own[2].Uid);

        // "Reinforce" (1) is picked before "Open the door" (0), because the door sells the first
        // helm and both rounds expect it on the card.
        for (int answer = 1; answer >= 0; answer--)
        {
            Ask(UiKind.Choice, body => WriteChoice(body, own));
            Settle();
            var (subtitle, cards, pick) = UI.CallsOf("ShowChoice").Last() is var shown
                ? ((string)shown[1]!, (ChoiceOption[])shown[2]!, (Action<int>)shown[3]!) : default;
            // The host called this card "Open the door" and listed three helms. The guest's game
            // puts its own title over it and counts 1, as the locked and the worn helm cannot be
            // sold.
            Assert.Equal(("Sell All (1)", "Already yours before this run: 1"), (cards[0].Title, subtitle));
            Assert.Contains(RoomKit.ItemName(own[0]), cards[0].Desc);

            pick(answer);
            // Both operations are asked for every helm, and just what the picked card named may go
            // through.
            foreach (var item in own)
            {
                AskFor(NetBagOp.Salvage, item.Uid);
                AskFor(NetBagOp.RunUpgrade, item.Uid);
            }

            Settle();
            // After "Reinforce" all three helms remain; after the door the first is gone.
            Assert.Equal(answer == 0 ? own[1..] : own, own.Intersect(Bag));
            // Still 1 after the second round, although the upgrade was asked for again: a card
            // pays for it once.
            Assert.Equal(1, own[2].Upgrade);
        }

        CoopNetGuest.Leave();
        // An upgrade from the run ends with the run, so leaving takes it back from the player's
        // own helm.
        Assert.Equal(0, own[2].Upgrade);
    }

    /// <summary>"Open the door" sells all, and "Reinforce" improves the last piece.</summary>
    private static void WriteChoice(NetWriter body, ItemInstance[] gear)
    {
        // The order of these writes is the wire format of a choice, so it has to match what the
        // guest reads.
        body.VarUInt(1);
        NetLoc.Write(body, "A door");
        NetLoc.Write(body, "It is shut.");
        body.Bool(true);
        body.VarUInt(2);
        foreach (string title in new[] { "Open the door", "Reinforce" })
        {
            bool isDoor = title[0] == 'O';
            foreach (string? text in new[] { title, "", null, null })
                NetLoc.Write(body, text);
            body.VarInt(0);
            body.Color32(default);
            body.Bool(false);
            body.Bool(false);
            // A count comes before the uids. "Reinforce" sells nothing and writes 0 with no uids
            // after it.
            body.VarUInt(isDoor ? (uint)gear.Length : 0);
            foreach (var item in isDoor ? gear : [])
                NetBagOp.WriteUid(body, item.Uid);
            // The piece to improve, or 0 for none.
            NetBagOp.WriteUid(body, isDoor ? 0 : gear[^1].Uid);
        }
    }

    [Fact]
    public void TheHostSeesTheBagWithWhatIsWornAndWhatIsLoot()
    {
        Give(1, NetItem.Write(new() { DefId = SomeHelm, Rarity = Rarity.Epic }));
        HearAck();
        var bag = new GuestBag((_, _) => { });
        var loot = new List<ItemInstance>();
        // A bag state from before the gift may arrive first, so states are read until one of them
        // shows loot.
        StepUntil(() =>
        {
            if (HasHeard(CoopMessage.BagState))
                bag.Read(Hear(CoopMessage.BagState));
            bag.UnwornLoot(loot, Rarity.Mythic, includeExclusives: true);
            return loot.Count > 0;
        });
        Assert.Equal(Bag[^1].Uid, Assert.Single(loot).Uid);

        var inventory = GameServices.Get<IInventoryService>()!;
        long uid = loot[0].Uid;
        inventory.SetLocked(Bag[^1], true);
        bag.Read(Hear(CoopMessage.BagState));
        bag.UnwornLoot(loot, Rarity.Mythic, includeExclusives: true);
        // A lock takes the item out of the loot, though the run has brought it.
        Assert.Empty(loot);

        inventory.Equip("knight", uid);
        bag.Read(Hear(CoopMessage.BagState));
        Assert.Equal(uid, bag.Equipped("knight", GearSlot.Helm)?.Uid);
        Assert.True(GuestLoadout.Capture("knight").GearPoints > 0f);
    }

    private void Give(uint key, string json) => Ask(UiKind.Gear, body =>
    {
        body.VarUInt(Nonce);
        body.VarUInt(key);
        body.String(json);
    });

    private void AskFor(byte operation, long uid) => Ask(UiKind.BagOperation, body =>
    {
        body.Byte(operation);
        NetBagOp.WriteUid(body, uid);
    });

    private string HearAck()
    {
        var ack = Hear(CoopMessage.GearAck);
        // Nonce first, then key; the two reads run from left to right, in the order they were
        // written.
        return $"{ack.VarUInt()}.{ack.VarUInt()}";
    }
}
