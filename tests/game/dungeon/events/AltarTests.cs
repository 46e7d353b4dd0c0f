/*
 * Checks the rooms where the hero is offered a bargain: campfire, blood altar, votive shrine,
 * crown vault, offering altar and corruption. A test furnishes a room, uses it through UseAll and
 * answers the cards with Pick, where -1 declines. UI, Loot and Boons record their calls and can be
 * told what to answer or to fail, so the tests read rewards from those calls and from the run.
 * Many use a room more often than it serves, to show when it is spent.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class AltarTests : EventTest
{
    [Fact]
    public void AnEventKeepsItsMiddleFree()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        var middle = room.Plan.CenterCell;

        // From two cells left of the middle to two right of it, and from one below to two above in
        // Y, so the free block is not centred in Y.
        foreach (var cell in new RectInt(middle.X - 2, middle.Y - 1, 5, 4).Cells())
            Assert.False(Floor.Grid.IsSpawnable(cell.X, cell.Y));
    }

    [Fact]
    public void TheCampfireWaitsForAnAnswerAndBurnsOnce()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        Hero.Health.SetShare(0.5f);

        // The blade is as sharp as it gets.
        Run.Blessings["ev_whet"] = 5;

        UseAll(room);
        // The first choice is still open, so a second use must not show another.
        UseAll(room);
        Assert.Equal(1, ChoicesShown());
        Assert.Equal([false, false, true], Cards.Select(card => card.Disabled));

        // Declining spends nothing, so the next use asks again.
        Pick(-1);
        UseAll(room);
        Assert.Equal(2, ChoicesShown());

        Pick(0);
        UseAll(room);
        // The first card heals 35 of the hero's 100 health, from 50 to 85. After that the fire is
        // out and the count of choices stays at 2.
        Assert.Equal(85f, Hero.Health.Current);
        Assert.Equal(2, ChoicesShown());
    }

    [Fact]
    public void AFailingChoiceLeavesTheCampfireReady()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        UI.Fails("ShowChoice");

        UseAll(room);
        UseAll(room);
        // A choice that could not be shown does not count as used, so the second use tries again.
        // The two failures leave one warning.
        Assert.Equal(2, ChoicesShown());
        Assert.Single(Warnings);
    }

    [Fact]
    public void TheCampfireServesWhoeverSatDown()
    {
        // The friend needs a seat with a run of its own, or there would be nowhere to put the
        // blessing.
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        var room = Furnish(RoomVariant.EventCampfire);

        UseAll(room, friend);
        // The answer comes after UseAll has returned, and the blessing must still go to whoever
        // used the fire, not to the host.
        Pick(2);
        Assert.Equal(1, Party.Friend.Run!.Blessings["ev_whet"]);
        Assert.Empty(Run.Blessings);
    }

    [Theory]
    [InlineData(3, "wood, iron")]
    [InlineData(4, "iron, gold")]
    public void TheBloodAltarPaysMoreForEachOfFiveOfferings(int floor, string chests)
    {
        Run.GlobalFloor = floor;
        var room = Furnish(RoomVariant.EventSacrifice);
        // Two uses more than the altar takes. Five offerings bring 100 health down to 50, and the
        // last two change nothing.
        for (int i = 0; i < 7; i++)
            UseAll(room);

        Assert.Equal(50f, Hero.Health.Current);
        Assert.Equal(chests, string.Join(", ", Loot.CallsOf("SpawnChest").Select(call => call[1])));
        Assert.Equal(
            [PickupKind.Gold, PickupKind.Potion, PickupKind.Key, PickupKind.Gold],
            Loot.CallsOf("Drop").Select(call => ((DropSpec)call[1]!).Kind));
    }

    [Fact]
    public void TheBloodAltarKillsNobody()
    {
        var room = Furnish(RoomVariant.EventSacrifice);
        // Too little health for an offering, so the altar neither takes nor gives anything.
        Hero.Health.SetShare(0.11f);

        UseAll(room);
        Assert.Equal(11f, Hero.Health.Current, 0.01f);
        Assert.Empty(Loot.Calls);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void TheVotiveShrineNeverThanksTwiceInARowInTheSameWay(int seed)
    {
        List<string> gifts = [];
        // Gifts are noted in order, whichever way they arrive: drops by their kind, boons when
        // their screen opens. RollGear returns an item so that a gift of gear has something to
        // drop.
        Loot.Does("RollGear", _ => new ItemInstance()).Does("Drop", call =>
        {
            gifts.Add($"{((DropSpec)call[1]!).Kind}");
            return null;
        });
        Boons.Answers("Offer", new[] { ContentDB.Blessings.All[0] });
        UI.Does("ShowBoonChoice", _ =>
        {
            gifts.Add("Boon");
            return null;
        });

        var room = Furnish(RoomVariant.EventGambling, seed);
        // Whatever was dropped while the room was being furnished is no gift.
        gifts.Clear();
        for (int i = 0; i < 5; i++)
            UseAll(room);

        // The prices rise from 20 to 30 to 45, and after three gifts the last two uses cost
        // nothing.
        Assert.Equal(1000 - 20 - 30 - 45, Run.Gold);
        Assert.Equal(3, gifts.Count);
        Assert.NotEqual(gifts[0], gifts[1]);
        Assert.NotEqual(gifts[1], gifts[2]);
        Assert.True(gifts.Count(gift => gift == "Boon") <= 1);
        Assert.DoesNotContain(true, Boons.CallsOf("Offer").Select(call => call[2]));
    }

    /// <summary>
    /// There are six crowns, and at most three are offered: with five worn one is left, with six
    /// none.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(5, 1)]
    [InlineData(6, 0)]
    public void TheVaultOffersTheCrownsThatTheRunDoesNotWear(int worn, int offered)
    {
        var crowns = ContentDB.Blessings.All.Select(boon => boon.Id).Where(id => id.StartsWith("crown_")).ToList();
        crowns.Take(worn).ToList().ForEach(id => Run.Blessings[id] = 1);
        var room = Furnish(RoomVariant.EventCrowns);

        UseAll(room);
        if (offered == 0)
        {
            // Using the empty vault twice shows one message and no cards.
            UseAll(room);
            Assert.Equal(0, ChoicesShown());
            Assert.Single(Toasts);
            return;
        }

        string[] titles = [.. Cards.Select(card => card.Title!)];
        Assert.Equal(offered, titles.Length);
        // Declining must not draw new crowns, so the same titles have to come back.
        Pick(-1);
        UseAll(room);
        Assert.Equal(titles, Cards.Select(card => card.Title));

        Pick(0);
        UseAll(room);
        Assert.Equal(worn + 1, Run.Blessings.Count);
        Assert.Equal(2, ChoicesShown());
    }

    [Fact]
    public void TheOfferingAltarTakesTheRarestAndOffersBoons()
    {
        Find(Rarity.Common, Rarity.Epic, Rarity.Uncommon, Rarity.Rare, Rarity.Common);
        Boons.Answers("Offer", ContentDB.Blessings.All.Take(3).ToArray());
        var room = Furnish(RoomVariant.EventOffering);

        UseAll(room);
        // Five items were found but only four cards are shown, with the rarest first, so the first
        // pick gives up the epic one.
        Assert.Equal(4, Cards.Length);
        Pick(0);
        UseAll(room);

        Assert.DoesNotContain(Run.LootBag, item => item.Rarity == Rarity.Epic);
        Assert.Equal(4, Run.LootBag.Count);
        Assert.Equal(1, ChoicesShown());
        Assert.Equal(3, ((BlessingDef[])UI.CallsOf("ShowBoonChoice").Single()[0]!).Length);
    }

    [Theory]
    [InlineData(Rarity.Uncommon, 1)]
    [InlineData(Rarity.Rare, 2)]
    public void AnOfferingOfWorthIsNeverInVain(Rarity rarity, int failures)
    {
        Find(rarity);
        Boons.Answers("Offer", ContentDB.Blessings.All.Take(3).ToArray());
        // The screen for choosing a boon fails, and the hero must still end up with exactly one
        // blessing for the item. A rare item leaves two warnings on the way, an uncommon one.
        UI.Fails("ShowBoonChoice");

        UseAll(Furnish(RoomVariant.EventOffering));
        Pick(0);

        Assert.Single(Run.Blessings);
        Assert.Equal(failures, Warnings.Count());
    }

    [Fact]
    public void ACommonOfferingIsThankedForWithGoldAndHealing()
    {
        Find(Rarity.Common);
        var room = Furnish(RoomVariant.EventOffering);
        Hero.Health.SetShare(0.5f);

        UseAll(room);
        Pick(0);
        // The healing is 20 of 100 health, on top of the 50 that were left.
        Assert.Equal(70f, Hero.Health.Current);
        Assert.Equal(PickupKind.Gold, ((DropSpec)Loot.CallsOf("Drop").Single()[1]!).Kind);
    }

    [Fact]
    public void AWeaponIsCorruptedOnceWithAPactThatIsStillOpen()
    {
        Run.Blessings["ev_corrupt_hunger"] = 1;
        var room = Furnish(RoomVariant.EventCorruption);

        UseAll(room);
        Assert.Equal([true, false, false], Cards.Select(card => card.Disabled));
        // The first pact is already taken and its card is disabled, so picking it changes nothing
        // and leaves the altar open for the next use.
        Pick(0);
        Assert.Single(Run.Blessings);

        UseAll(room);
        Pick(1);
        UseAll(room);
        // The pact was made on the second use, so the third shows no choice.
        Assert.Equal(2, ChoicesShown());
        Assert.Equal(1, Run.Blessings["ev_corrupt_frenzy"]);
    }
}
