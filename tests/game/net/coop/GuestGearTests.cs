using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>What the host gives the guest, and what it may do with the guest's own things.</summary>
public sealed class GuestGearTests : GuestTest
{
    private const uint Nonce = 77;

    private static List<ItemInstance> Bag => Profile.Data.BagOf("knight");

    private static string SomeHelm => ContentDB.Items.All.First(item => item.Slot == GearSlot.Helm && !ItemMath.IsSpecial(item)).Id;

    [Fact]
    public void AGiftIsKeptJustOnceHoweverOftenItComes()
    {
        int before = Bag.Count;
        var helm = new ItemInstance { DefId = SomeHelm, Uid = 4, Locked = true, Upgrade = 99, Affixes = [new("no_such_affix", 3f)] };
        Give(1, NetItem.Write(helm));
        Give(1, NetItem.Write(helm));
        Give(2, "{ broken");
        Give(3, "{\"DefId\":\"from_another_game\"}");
        Assert.Equal(["77.1", "77.1", "77.2", "77.3"], [HearAck(), HearAck(), HearAck(), HearAck()]);

        var kept = Bag[^1];
        Assert.Equal(before + 1, Bag.Count);
        Assert.False(kept.Locked);
        Assert.Equal(ItemMath.MaxUpgrade, kept.Upgrade);
        Assert.Empty(kept.Affixes);
        Assert.Single(Warnings, line => line.Contains("Bad gear"));

        // Even a game that was killed knows what it has.
        Profile.SaveNow();
        Profile.Load();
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
        Assert.True(Profile.Data.HasFlag(RiftTuning.FlagFound(relic)));
    }

    [Fact]
    public void GiftsWithoutEndFillNoMoreThanTheBag()
    {
        string relic = ContentDB.Items.All.First(static item => ItemMath.IsIrreplaceable(item) && string.IsNullOrEmpty(item.ClassId)).Id;
        int capacity = GameServices.Get<IInventoryService>()!.Capacity;
        for (uint key = 1; key <= capacity + 10; key++)
            Give(key, NetItem.Write(new() { DefId = key % 2 == 0 ? relic : SomeHelm }));
        Settle();

        Assert.InRange(Bag.Count, capacity, capacity + 1);
        Assert.InRange(Profile.Get(CurrencyType.Shards), 1, 1000);
    }

    [Fact]
    public void AnItemGivesNoMoreThanOneThatCouldHaveDropped()
    {
        var helm = new ItemInstance { DefId = SomeHelm, Rarity = Rarity.Rare, Affixes = [.. ContentDB.Affixes.All.Select(static affix => new AffixRoll(affix.Id, 1e30f))] };
        Give(1, NetItem.Write(helm));
        HearAck();

        Assert.Equal(MetaTuning.AffixCount[(int)Rarity.Rare], Bag[^1].Affixes.Count);
        Assert.All(Bag[^1].Affixes, static roll => Assert.InRange(roll.Value, 0.01f, 100f));
    }

    [Fact]
    public void WhatTheBagRefusesIsNotAcknowledged()
    {
        var bag = Fake.Register<IInventoryService>().Answers("Items", Bag).Answers("AddFor", false);
        Give(1, NetItem.Write(new() { DefId = SomeHelm }));
        Settle();
        bag.Answers("AddFor", true);
        Give(2, NetItem.Write(new() { DefId = SomeHelm }));

        Assert.Equal("77.2", HearAck());
    }

    [Fact]
    public void TheHostOnlyTakesWhatTheRunHasBroughtAndOnlyImprovesWhatIsWorn()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        var own = new ItemInstance { DefId = SomeHelm };
        inventory.AddFor("knight", own, allowOverflow: true);
        Give(1, NetItem.Write(new() { DefId = SomeHelm }));
        HearAck();
        var found = Bag[^1];

        AskFor(NetBagOp.Take, own);
        AskFor(NetBagOp.RunUpgrade, own);
        AskFor(NetBagOp.Take, found);
        Settle();
        Assert.Contains(own, Bag);
        Assert.Equal(0, own.Upgrade);
        Assert.DoesNotContain(found, Bag);

        inventory.Equip("knight", own.Uid);
        AskFor(NetBagOp.Salvage, own);
        for (int i = 0; i < ItemMath.MaxUpgrade + 2; i++)
            AskFor(NetBagOp.RunUpgrade, own);
        Settle();
        Assert.Contains(own, Bag);
        Assert.Equal(ItemMath.MaxUpgrade, own.Upgrade);

        CoopNetGuest.Leave();
        Assert.Equal(0, own.Upgrade);
    }

    [Fact]
    public void TheHostSeesTheBagWithWhatIsWornAndWhatIsLoot()
    {
        Give(1, NetItem.Write(new() { DefId = SomeHelm }));
        HearAck();
        var bag = new RemoteBag((_, _) => { });
        var loot = new List<ItemInstance>();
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
        Assert.Empty(loot);

        inventory.Equip("knight", uid);
        bag.Read(Hear(CoopMessage.BagState));
        Assert.Equal(uid, bag.Equipped("knight", GearSlot.Helm)?.Uid);
    }

    private void Give(uint key, string json) => Ask(UiKind.Gear, body =>
    {
        body.VarUInt(Nonce);
        body.VarUInt(key);
        body.String(json);
    });

    private void AskFor(byte operation, ItemInstance item) => Ask(UiKind.BagOperation, body =>
    {
        body.Byte(operation);
        NetBagOp.WriteUid(body, item.Uid);
    });

    private string HearAck()
    {
        var ack = Hear(CoopMessage.GearAck);
        return $"{ack.VarUInt()}.{ack.VarUInt()}";
    }
}
