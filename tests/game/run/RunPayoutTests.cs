/*
 * Checks what a finished run leaves behind: currency, counters, records, unlocked gloom, items and
 * the results screen. A test starts a run, writes its gains straight into Run and ends it with
 * FinishRun or AbandonRun, which pay out at once, without stepping the time. The profile then
 * shows what was paid and Result what the player is told. The order matters, because the saved run
 * must be gone before the first payment, and a fault in one service must not hold up the rest.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Tests;

public sealed class RunPayoutTests : RunTest
{
    /// <summary>
    /// Only gold depends on how the run ends: a win pays all 101, a loss or an abandoned run half,
    /// rounded down to 50. Shards, gems and ember shards are paid in full.
    /// </summary>
    [Theory]
    [InlineData("won", 101, "wins")]
    [InlineData("lost", 50, "deaths")]
    [InlineData("abandoned", 50, "abandons")]
    public void ARunIsPaidOnce(string end, long gold, string counter)
    {
        Start();
        (Run.Gold, Run.Shards, Run.Gems) = (101, 7, 3);
        Run.EmberShards["osric"] = 2;
        Run.Kills = 4;
        // The count of cleared rooms comes from this event and not from a value set by the test.
        EventBus.Publish(new RoomClearedEvent());
        End(end);
        // The second call must change nothing, or all sums and counters below would double.
        End(end);

        Assert.Equal((gold, 7L, 3L), (Profile.Get(CurrencyType.Gold), Profile.Get(CurrencyType.Shards), Profile.Get(CurrencyType.Gems)));
        Assert.Equal([1, 2, 4, 1], new[] { "runs", "embershard.osric", "kills", "rooms_cleared" }.Select(Profile.Data.Counter));
        Assert.Equal([counter], new[] { "wins", "deaths", "abandons" }.Where(key => Profile.Data.Counter(key) == 1));
        Assert.Single(Events.OfType<RunEndedEvent>());
        Assert.Equal((null, RunPhase.Finished), (Profile.Data.ActiveRunJson, Runs.Phase));

        // Argument 1 is the callback for closing the results. Until it is called the phase stays
        // Finished.
        Call(UI.CallsOf("ShowResults").Single()[1]);
        Assert.Equal(RunPhase.Idle, Runs.Phase);
    }

    [Fact]
    public void NoSaveEverHoldsBothTheRunAndItsPayout()
    {
        Start();
        Run.Gold = 10;
        var saves = new List<(bool Run, long Gold)>();
        // Each event is a moment at which a listener could save the profile. If the run were still
        // there beside its gold, loading that save would allow a second payout.
        EventBus.Subscribe<CurrencyChangedEvent>(_ => saves.Add((Profile.Data.ActiveRunJson is not null, Profile.Get(CurrencyType.Gold))));
        EventBus.Subscribe<RunEndedEvent>(_ => saves.Add((Profile.Data.ActiveRunJson is not null, Profile.Get(CurrencyType.Gold))));
        Runs.FinishRun(won: true);

        Assert.Equal([(false, 10L), (false, 10L)], saves);
    }

    /// <summary>
    /// A normal win at tier 3 unlocks tier 4, and 10 is the highest. A daily win sets its own
    /// record in place of the gloom one, and the tutorial leaves no trace.
    /// </summary>
    [Theory]
    [InlineData(RunMode.Normal, 3, "best_floor fastest_win_s max_gloom_cleared", "best_floor fastest_win highest_gloom", 4)]
    [InlineData(RunMode.Normal, 10, "best_floor fastest_win_s max_gloom_cleared", "best_floor fastest_win highest_gloom", 10)]
    [InlineData(RunMode.Daily, 3, "best_floor fastest_win_s daily", "best_floor fastest_win daily", 0)]
    [InlineData(RunMode.Tutorial, 0, "", "", 0)]
    public void AWinSetsRecordsAndUnlocksTheNextGloom(RunMode mode, int tier, string records, string boards, int unlocked)
    {
        var platform = Fake.Register<IPlatformService>();
        Start(mode: mode);
        (Run.Config.GloomTier, Run.ElapsedSeconds, Run.GlobalFloor) = (tier, 0.4f, 12);
        Profile.Data.GetClass("knight").ChosenGloom = tier;
        Runs.FinishRun(won: true);

        // A win that raises the limit clears the chosen tier, while a daily or tutorial win leaves
        // the choice alone.
        Assert.Equal(unlocked == 0 ? tier : null, Profile.Data.GetClass("knight").ChosenGloom);
        Assert.Equal(records, string.Join(' ', Result.NewRecords));
        Assert.Equal(boards, string.Join(' ', platform.CallsOf("ReportScore").Select(call => call[0])));
        var knight = Profile.Data.GetClass("knight");
        int wins = mode == RunMode.Tutorial ? 0 : 1;
        Assert.Equal((unlocked, wins, wins), (knight.MaxGloomUnlocked, knight.RunsCompleted, Profile.Data.Counter("wins")));
        // Floor 12 is stored as 13, because the record counts from 1. A time of 0.4 seconds is
        // stored as 1, not as 0.
        if (mode != RunMode.Tutorial)
            Assert.Equal((13L, 1L), (Profile.Data.Record("best_floor"), Profile.Data.Record("fastest_win_s")));
    }

    /// <summary>As a guest, they have been deeper.</summary>
    [Theory]
    [InlineData(30, "")]
    [InlineData(5, "best_floor")]
    public void OnlyWhatThePlayerHasNeverDoneIsToldAsARecord(int amongFriends, string records)
    {
        // The depth reached among friends is kept under its own prefix. With 30 there, reaching 13
        // is no news to the player, but it is still stored as their own best.
        Profile.Data.SubmitRecord(Profile.AmongFriends + "best_floor", amongFriends);
        Start();
        Run.GlobalFloor = 12;
        Runs.FinishRun(won: false);

        Assert.Equal(records, string.Join(' ', Result.NewRecords));
        Assert.Equal(13, Profile.Data.Record("best_floor"));
    }

    [Fact]
    public void AFailureCostsThePlayerNothingElse()
    {
        ExpectFault("is broken");
        // Three services throw at different points of the payout, and each fault must stay with
        // its own step.
        var bag = Fake.Register<IInventoryService>().Fails("AddFor");
        Fake.Register<IProgressionService>().Fails("Level");
        Fake.Register<IPlatformService>().Fails("ReportScore");
        Start();
        Run.Gold = 10;
        Run.LootBag = [new() { DefId = "helm" }, new() { DefId = "boots" }];
        Runs.FinishRun(won: true);

        // Both items are offered, so the fault at the first does not stop the second.
        Assert.Equal(2, bag.CallsOf("AddFor").Count());
        Assert.Equal((10L, 1L, 1L), (Profile.Get(CurrencyType.Gold), Profile.Data.Counter("wins"), Profile.Data.Record("best_floor")));
        Assert.Single(UI.CallsOf("ShowResults"));
    }

    [Fact]
    public void WhatFindsNoRoomIsToldByTheInventoryAlone()
    {
        // This inventory salvages what does not fit and pays 4 shards itself. "unknown" is refused
        // without any payment.
        Fake.Register<IInventoryService>().Does("AddFor", call =>
        {
            string? id = ((ItemInstance)call[1]!).DefId;
            if (id == "no room")
                Profile.Add(CurrencyType.Shards, 4, "auto_salvage");
            return id == "kept";
        });
        Start();
        Run.LootBag = [new() { DefId = "kept" }, new() { DefId = "no room" }, new() { DefId = "unknown" }, new() { DefId = "no room" }];
        Runs.AbandonRun();

        // Two items without room give 2 × 4 = 8. More would mean that the payout had salvaged them
        // once again.
        Assert.Equal(8, Profile.Get(CurrencyType.Shards));
        Assert.Empty(UI.CallsOf("ShowToast"));
    }

    /// <summary>Also when the friend has gone home before the end.</summary>
    [Fact]
    public void WhatAFriendAtThisDeviceHasFoundGoesIntoTheBagOfTheirHero()
    {
        // Only a witch can wear it, whoever has bought it.
        string forWitches = ContentDB.Items.All.First(item => item.ClassId == "witch").Id;
        Start();
        Run.LootBag = [new() { DefId = "helm" }, new() { DefId = forWitches }];
        // The seat alone carries the friend's class and loot, and no friend stands in the scene
        // when the run ends.
        Run.Friends.Add(new FriendSeat { Run = new RunState { Config = { ClassId = "witch" }, LootBag = [new() { DefId = "hood" }] } });
        Runs.FinishRun(won: true);

        // An item bound to a class goes to that class, and the rest to the hero who carried it. So
        // the knight's bag gets only the helm, and the witch's gets the bound item before the
        // hood.
        Assert.Equal(["helm"], Profile.Data.BagOf("knight").Select(item => item.DefId));
        Assert.Equal([forWitches, "hood"], Profile.Data.BagOf("witch").Select(item => item.DefId));
        Assert.Equal(3, Result.Items.Count);
    }

    /// <summary>
    /// The tip is for those who won with some sigils but too few: 2 earns it, while 0 and 3 do not.
    /// </summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(2, "ui.core.tip.8")]
    [InlineData(3, null)]
    public void AVictoryTellsWhatMoreSigilsWouldHaveOpened(int sigils, string? tip)
    {
        Start();
        Run.Sigils = sigils;
        Runs.FinishRun(won: true);
        Assert.Equal(tip, Result.DeathTipKey);
    }

    /// <summary>
    /// With room for two, the bag takes only "new". The item with Uid 9 is recognised and skipped,
    /// and the rare one finds no room and becomes 4 shards.
    /// </summary>
    [Fact]
    public void ItemsThatAreInTheBagAlreadyAreNotAddedAgain()
    {
        Profile.Data.InventoryCapacity = 2;
        Profile.Data.BagOf("knight").Add(new() { Uid = 9, DefId = "old" });
        Start();
        Run.LootBag = [new() { Uid = 9, DefId = "old" }, new() { DefId = "new" }, new() { DefId = "full", Rarity = Rarity.Rare }];
        Runs.AbandonRun();

        Assert.Equal(["old", "new"], Profile.Data.BagOf("knight").Select(item => item.DefId));
        Assert.Equal(4, Profile.Get(CurrencyType.Shards));
    }

    /// <summary>
    /// Any word other than "won" or "abandoned" ends the run as a loss.
    /// </summary>
    private void End(string how)
    {
        if (how == "abandoned")
            Runs.AbandonRun();
        else
            Runs.FinishRun(won: how == "won");
    }
}
