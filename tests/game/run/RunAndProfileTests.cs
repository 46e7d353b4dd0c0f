/*
 * Plays the real InventoryService against runs that are closed and continued, to check that rings,
 * shards, levels and marks are neither doubled nor lost. Find sends an item to the run's loot bag
 * by event; PutOn also places that same instance in the profile's bag, and FinishRun must settle
 * both into one item. TakeExit makes a floor's gains last, and CloseAndStart undoes what came
 * after it. Once the game has restarted, the tests look items up by Uid and do not rely on objects
 * held from before.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>The saved run goes back to its floor's start when the game is closed, and the profile goes with it.</summary>
public sealed class RunAndProfileTests : RunTest
{
    private const string Knight = "knight";

    private readonly InventoryService m_Inventory = new();

    public RunAndProfileTests() => GameServices.Register<IInventoryService>(m_Inventory);

    /// <summary>
    /// A free rarity lets Find set its own, and without a class the knight can wear it.
    /// </summary>
    private static ItemDef Ring =>
        ContentDB.Items.All.First(item => item is { Slot: GearSlot.Ring, FixedRarity: false } && string.IsNullOrEmpty(item.ClassId));

    private static List<ItemInstance> Bag => Profile.Data.BagOf(Knight);

    [Fact]
    public void AFindThatWasPutOnIsThereOnceHoweverOftenTheGameIsClosed()
    {
        var old = Own();
        m_Inventory.Equip(Knight, old.Uid);
        Start();
        Find();
        TakeExit();

        // In each round the find is put on in mid-floor and gone from the bag after the restart,
        // while Single shows that the resumed loot bag holds it once. The finish then adds it to
        // the old ring, making 2.
        for (int i = 0; i < 3; i++)
        {
            PutOn(Run.LootBag.Single());
            CloseAndStart();
            Assert.Equal(old.Uid, Assert.Single(Bag).Uid);
            Assert.Equal(old.Uid, Profile.Data.GetClass(Knight).EquippedUid(GearSlot.Ring));
            Runs.ContinueSavedRun();
        }

        Runs.FinishRun(won: true);
        Assert.Equal(2, Bag.Count);
    }

    [Fact]
    public void AFindOfAnEarlierFloorIsThePlayersToSell()
    {
        Start();
        var ring = PutOn(Find());
        TakeExit();
        CloseAndStart();

        // TakeExit has made the ring the player's, so it can be sold between sessions. The run
        // must not hand it out again when it ends.
        m_Inventory.Unequip(Knight, GearSlot.Ring);
        Assert.True(m_Inventory.Salvage(Profile.Data.FindItem(ring.Uid)) > 0);
        Runs.ContinueSavedRun();
        Runs.FinishRun(won: true);

        Assert.Empty(Bag);
    }

    [Fact]
    public void GearSoldOnAFloorThatIsPlayedAgainIsBack()
    {
        var spare = Own();
        Start();

        m_Inventory.Salvage(spare);
        Assert.True(Profile.Get(CurrencyType.Shards) > 0);
        CloseAndStart();

        Assert.Equal(spare.Uid, Assert.Single(Bag).Uid);
        Assert.Equal(0, Profile.Get(CurrencyType.Shards));
    }

    [Fact]
    public void AFullBagPaysEachFindOnce()
    {
        // Four finds compete for two places, and two of them are in the bag already. Whatever the
        // loot bag's order, exactly two may be paid out.
        Profile.Data.InventoryCapacity = 2;
        Start();
        PutOn(Find(Rarity.Common));
        PutOn(Find(Rarity.Epic));
        Find(Rarity.Legendary);
        Find(Rarity.Legendary);
        Run.LootBag.Reverse();
        int salvaged = 0;
        EventBus.Subscribe<ItemSalvagedEvent>(_ => salvaged++);

        Runs.FinishRun(won: true);

        Assert.Equal(2, salvaged);
        Assert.Equal(2, Bag.Count);
    }

    [Fact]
    public void AFullBagSaysBeforeAndAfterTheRunWhatItCosts()
    {
        Profile.Data.InventoryCapacity = 3;
        var (weak, locked) = (Own(), Own());
        m_Inventory.SetLocked(locked, true);
        Start();
        Find(Rarity.Epic);
        Assert.Equal("", FullBag.Warning(Run));

        // Now four rings compete for two places. The weak one makes room, the locked one stays
        // beside the epic, and the common find does not get in.
        Profile.Data.InventoryCapacity = 2;
        Find(Rarity.Common);
        Assert.EndsWith("shards: 2", FullBag.Warning(Run));

        Runs.FinishRun(won: true);
        Assert.Equal([weak], Result.MadeRoom);
        Assert.Equal([Rarity.Common, Rarity.Epic], Bag.Select(item => item.Rarity));
    }

    [Fact]
    public void ARunsOwnHeroKeepsTheBagWhoeverIsChosenInTheTown()
    {
        var ring = Own();
        Start();
        CloseAndStart();
        Profile.Data.SelectedClass = "ranger";
        Assert.Empty(m_Inventory.Items);

        Runs.ContinueSavedRun();
        Assert.Equal(ring.Uid, Assert.Single(m_Inventory.Items).Uid);
    }

    /// <summary>
    /// Levels bought in a run last as long as the run. Here 1 + 2 are lent and closing takes back
    /// all 3. With 5 set in between, continuing adds just the 1 saved at the exit, giving 6, and
    /// finishing leaves 5.
    /// </summary>
    [Fact]
    public void TheSmithsLevelsGoWithTheirPrice()
    {
        var ring = Own();
        Start();
        Lend(ring, levels: 1);
        TakeExit();
        Lend(ring, levels: 2);

        CloseAndStart();
        Assert.Equal(0, Profile.Data.FindItem(ring.Uid)!.Upgrade);

        // A guest's levels stand in the profile's record and not in this run's, so
        // RevertSmithLevels has to work from the profile.
        Lend(ring, levels: 2, isGuest: true);
        RunService.RevertSmithLevels();
        Assert.Equal(0, Profile.Data.FindItem(ring.Uid)!.Upgrade);

        Profile.Data.FindItem(ring.Uid)!.Upgrade = 5;
        Runs.ContinueSavedRun();
        Assert.Equal(6, Profile.Data.FindItem(ring.Uid)!.Upgrade);
        CloseAndStart();
        Runs.ContinueSavedRun();
        Runs.FinishRun(won: true);
        Assert.Equal(5, Profile.Data.FindItem(ring.Uid)!.Upgrade);
    }

    [Fact]
    public void WhatComesOnceComesAgainOnAFloorThatIsPlayedAgain()
    {
        Start();
        Assert.True(Profile.Mark("once"));
        Assert.False(Profile.Mark("once"));
        // Closing in mid-floor takes the mark back; after TakeExit it stays.
        CloseAndStart();
        Assert.False(Profile.IsMarked("once"));

        Runs.ContinueSavedRun();
        Profile.Mark("once");
        TakeExit();
        CloseAndStart();
        Assert.True(Profile.IsMarked("once"));
    }

    [Theory]
    [InlineData("""{"Gold":100}""", "Your last run ended in death. Half its gold and the gear you found are yours.")]
    [InlineData("""{"Gold":""", "The saved run could not be read. It has been closed.")]
    public void TheNextStartTellsWhatBecameOfTheRun(string saved, string news)
    {
        Profile.Data.ActiveRunJson = saved;
        // The complete text is a run flagged as dying. The cut one cannot be parsed, so a fault is
        // expected too. Either way the saved run is closed.
        if (saved.EndsWith('}'))
            Profile.Data.SetFlag("run.dying");
        else
            ExpectFault("unreadable");

        StepSeconds(2);

        Assert.Equal(news, Assert.Single(UI.CallsOf("ShowToast"))[0]);
        Assert.Null(Profile.Data.ActiveRunJson);
        Assert.False(Runs.HasSavedRun);
    }

    /// <summary>
    /// Saving first puts even the unfinished floor's changes on record, so what is gone afterwards
    /// was undone on purpose and not for want of a save.
    /// </summary>
    private void CloseAndStart()
    {
        Profile.SaveNow();
        Restart();
    }

    private ItemInstance Own()
    {
        var item = new ItemInstance { DefId = Ring.Id };
        m_Inventory.AddFor(Knight, item, allowOverflow: true);
        return item;
    }

    private ItemInstance Find(Rarity rarity = Rarity.Rare)
    {
        var find = new ItemInstance { DefId = Ring.Id, Rarity = rarity };
        EventBus.Publish(new ItemFoundEvent(find, Party.Own.Hero));
        return find;
    }

    private ItemInstance PutOn(ItemInstance find)
    {
        Assert.True(m_Inventory.AddFor(Knight, find, allowOverflow: true));
        Assert.True(m_Inventory.Equip(Knight, find.Uid));
        return find;
    }

    private void Lend(ItemInstance owned, int levels, bool isGuest = false)
    {
        Profile.Data.FindItem(owned.Uid)!.Upgrade += levels;
        Profile.Data.RunSmithLevels[owned.Uid] = Profile.Data.RunSmithLevels.GetValueOrDefault(owned.Uid) + levels;
        if (!isGuest)
            Run.RunUpgrades[owned.Uid] = Run.RunUpgrades.GetValueOrDefault(owned.Uid) + levels;
    }
}
