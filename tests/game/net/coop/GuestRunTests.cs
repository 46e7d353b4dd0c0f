/*
 * Follows what a guest earns, finds, sells and loses in a host's run, through cut lines, other
 * runs and floors that the host begins anew. Give, AskFor, Tell, Stand and End send what the host
 * would say, and Settle lets it take effect before a test looks at the profile. Return cuts the
 * line and joins again: the run's name tells whether it is the same run, and a higher
 * timesContinued that its floor starts over. Stand and End share WriteSummary, whose totals for
 * the run decide the pay.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest's profile earns in the host's run.</summary>
public sealed class GuestRunTests : GuestTest
{
    /// <summary>
    /// The boss whose embers may be counted. WriteSummary names a second one, "nobody", whose
    /// embers may not.
    /// </summary>
    private const string Ember = "veyl_reaper";

    private readonly long m_GoldBefore;

    public GuestRunTests() => m_GoldBefore = Profile.Get(CurrencyType.Gold);

    /// <summary>
    /// What has come in since the test began, since the profile may start with gold. The tests read
    /// the other currencies as they are.
    /// </summary>
    private long Gold => Profile.Get(CurrencyType.Gold) - m_GoldBefore;

    /// <summary>
    /// The run's result is the first argument of the last call. Wait for ShowResults before reading
    /// it. The second argument is the action that closes the screen.
    /// </summary>
    private RunResult Results => (RunResult)UI.CallsOf("ShowResults").Last()[0]!;

    [Theory]
    [InlineData("host left", "Kaya has closed the online game. What you have in the run waits for you there.")]
    [InlineData("timeout", "Connection to the host lost.")]
    public void TheGuestReadsAtHomeWhetherTheHostHasClosedTheGame(string reason, string told)
    {
        // The reason decides the words: "host left" says that the run waits, while a timeout is
        // told as a lost connection.
        Other.Shutdown(reason);
        StepUntil(() => UI.CallsOf("ShowToast").Any());
        Assert.Equal(told, UI.CallsOf("ShowToast").Last()[0]);
    }

    /// <summary>The host tells of them at once, and the hero comes into the run a moment later.</summary>
    [Fact]
    public void WhoeverComesBackIntoARunStillKnowsItsCurses()
    {
        ShowRun(new GuestHud { InRun = false });
        StepUntil(() => !GuestSeat.InRun);
        EnterRun("second", floor: 2);
        // The curses arrive while the seat isn't yet in the run, and have to be kept until the
        // display says that it is.
        Ask(UiKind.Curses, static body => GuestLoadout.WriteMods(body, [StatMod.Pct(StatType.Damage, -0.15f)]));
        Settle();
        ShowRun(new GuestHud { InRun = true, Act = 1, Floor = 2, BiomeId = "crypts" });
        StepUntil(() => GuestSeat.InRun);

        Assert.Single(GuestSeat.Run!.Curses.Values.SelectMany(static curses => curses));
    }

    /// <summary>Only the first two runs are taught in.</summary>
    [Fact]
    public void WhoeverComesBackIntoARunIsStillInTheSameOne()
    {
        Return("first", floor: 1, timesContinued: 1);
        SeeRun();
        // The run has the same name, so coming back to it after it was continued doesn't raise the
        // counter. Another name below does.
        Assert.Equal(1, Profile.Data.Counter("ftue.runs"));

        Return("second", floor: 1);
        SeeRun();
        Assert.Equal(2, Profile.Data.Counter("ftue.runs"));
    }

    [Fact]
    public void ARunIsPaidOnceByTheHostsAccount()
    {
        Give(key: 1);
        Give(key: 2);
        Settle();
        // This takes the newer of the two finds out of the bag, so that the results may list just
        // one piece.
        AskFor(NetBagOp.Salvage, Bag[^1]);
        Ask(UiKind.Experience, static body => body.VarUInt(5));
        ShowRun(new GuestHud { InRun = false });
        // Two accounts come for the same run, and the first one stands: 3 gold and a death, not 50
        // gold and a win.
        End(won: false, kept: 3, embers: 4);
        End(won: true, kept: 50, embers: 4);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        Settle();

        // One of the shards is for the find that was sold.
        Assert.Equal((3L, 3L, 1L), (Gold, Profile.Get(CurrencyType.Shards), Profile.Get(CurrencyType.Gems)));
        Assert.Equal((4L, 0L), (Profile.Data.Counter("embershard." + Ember), Profile.Data.Counter("embershard.nobody")));
        Assert.Equal((1L, 1L, 0L), (Profile.Data.Counter("runs"), Profile.Data.Counter("deaths"), Profile.Data.Counter("wins")));
        Assert.Equal((30L, 1L), (Profile.Data.Counter("kills"), Profile.Data.Counter("rooms_cleared")));

        Assert.Equal(ContentDB.Items.All[0].Id, Assert.Single(Results.Items).DefId);
        Assert.Equal((5L, 0), (Results.XpGained, Results.LevelsGained));

        CoopNetGuest.Leave();
        // Leaving also pays what is owed, but the run has been settled, so nothing is added.
        Assert.Equal(3, Gold);
    }

    /// <summary>The host goes home, or on its next run, while the guest still reads.</summary>
    [Fact]
    public void TheResultsLieAboveTheHostsDarkness()
    {
        End(won: false, kept: 0, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        Present(PresentationKind.Fade, stamp: 0, static body => new FadeCue(ToBlack: true).Write(body));
        Settle();
        StepSeconds(1);
        // The host is black, yet the overlay stays clear while the results are open. Closing them
        // lets the darkness through.
        Assert.Equal(0f, FlowRuntime.Overlay!.Alpha);

        ((Action)UI.CallsOf("ShowResults").Last()[1]!)();
        StepSeconds(1);
        Assert.Equal(1f, FlowRuntime.Overlay.Alpha);
    }

    /// <summary>The host's game could take back what it gives.</summary>
    [Fact]
    public void AFullBagAtHomeGivesUpNothingForWhatIsFoundWithAFriend()
    {
        var old = new ItemInstance { DefId = "hood" };
        GameServices.Get<IInventoryService>()!.AddFor("knight", old, allowOverflow: true);
        // The capacity is set to what the bag holds, so it is full when the find arrives. The find
        // goes in over the limit, and the old piece stays.
        Profile.Data.InventoryCapacity = Profile.Data.BagOf("knight").Count;
        Give(key: 1, level: 50);
        Settle();
        Assert.Contains(old, Bag);
        Assert.Equal(50, Bag[^1].ItemLevel);
    }

    /// <summary>The host reads on, and then is in the town, or already in its next run.</summary>
    [Theory]
    [InlineData(false, GameState.Hub)]
    [InlineData(true, GameState.Hub)]
    [InlineData(true, GameState.Run)]
    public void WhoeverLeavesTheResultsFirstWaitsForTheHostsWorld(bool won, GameState next)
    {
        // A won run with act 7 is what brings the ending further down. The other tests leave the
        // act at 2.
        End(won, kept: 0, embers: 0, act: 7);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        ((Action)UI.CallsOf("ShowResults").Last()[1]!)();
        Step(60);
        // Until the host's next world is known, the guest sees whom it waits for, with no display,
        // no hero and no ending.
        Assert.Equal("Kaya", UI.CallsOf("ShowAwaitedPartner").Last()[0]);
        Assert.False((bool)UI.CallsOf("ShowHud").Last()[0]!);
        Assert.False(Party.Own.Hero.Exists() || CinematicState.Playing);

        Present(PresentationKind.GameState, stamp: 0, body => body.Byte((byte)next));
        // A new run has to be entered before the display can show it. The town needs no such
        // message.
        if (next == GameState.Run)
            EnterRun("second", floor: 1);
        ShowRun(new GuestHud { InRun = next == GameState.Run });
        StepUntil(() => UI.CallsOf("ShowAwaitedPartner").Last()[0] is null);
        // The ending needs both a win and a host in the town. If the next run is already on, there
        // is no room for it.
        Assert.Equal(won && next == GameState.Hub, CinematicState.Playing);
        if (!CinematicState.Playing)
            return;

        // The ending makes way for the next run, and comes again after that one.
        Present(PresentationKind.GameState, stamp: 0, static body => body.Byte((byte)GameState.Run));
        EnterRun("second", floor: 1);
        ShowRun(new GuestHud { InRun = true });
        StepUntil(static () => !CinematicState.Playing);
        // An ending that was broken off doesn't count as seen, or it would not come again.
        Assert.False(FlowRuntime.Cinematics!.SeenEnding(trueEnding: false));
        Assert.True((bool)UI.CallsOf("ShowHud").Last()[0]!);
    }

    [Fact]
    public void WhenTheHostGoesHomeTheGuestReadsOnAndSeesTheEndingInItsOwnTown()
    {
        End(won: true, kept: 0, embers: 0, act: 7);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        HangUp();
        // The line is gone, but the guest stays in the remote state as long as its results are
        // open.
        PlayOn(60);
        Assert.Equal(GameState.Remote, State);

        ((Action)UI.CallsOf("ShowResults").Last()[1]!)();
        StepUntil(static () => State == GameState.Hub);
        // Closing the results brings it home, and the ending that it has earned plays there
        // without the host.
        Assert.True(CinematicState.Playing);
        Assert.False(CoopNetGuest.Active);
    }

    [Fact]
    public void NothingOfTheGuestsDisplayOutlastsTheRun()
    {
        var display = Scene.Find<NetGuestHud>()!.SceneObject.GetInChildren<FadeGroup>()!;
        ShowRun(new GuestHud { InRun = true, Down = true });
        Settle();
        Assert.Equal(1f, display.Alpha);
        var fallen = display.SceneObject.GetInChildren<CanvasText>()!;
        Assert.True(fallen.SceneObject.IsActiveInScene);
        // Once the run is lost, the text about the fallen hero goes, even though the hero is still
        // down.
        ShowRun(new GuestHud { InRun = true, Down = true, Lost = true });
        Settle();
        Assert.False(fallen.SceneObject.IsActiveInScene);

        End(won: false, kept: 0, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        Assert.Equal(0f, display.Alpha);

        // The host's hero still lies there, and its friend's as well.
        ((Action)UI.CallsOf("ShowResults").Last()[1]!)();
        // Down is still set, but InRun is not, and the text has to stay hidden.
        ShowRun(new GuestHud { Down = true });
        Settle();
        Assert.False(fallen.SceneObject.IsActiveInScene);
    }

    [Fact]
    public void AnAbsurdAccountBringsNoMoreThanARunCould()
    {
        PlayOn(60);
        // Each amount that the writer asks for is the largest there is. The checks below ask for
        // more than nothing and less than a limit, so the account is cut down and not thrown away.
        Present(
            PresentationKind.RunEnded, stamp: 0, static body => WriteInstantWin(body, RunMode.Daily, static () => uint.MaxValue, embersOf: Ember));
        StepUntil(() => UI.CallsOf("ShowResults").Any());

        Assert.InRange(Gold, 1, 10_000);
        Assert.InRange(Profile.Get(CurrencyType.Gems), 1, 10);
        Assert.InRange(Profile.Data.Counter("embershard." + Ember), 1, 20);
        Assert.Equal(37, Profile.Data.DeepestFloor());
        // Records from a friend's run are kept under a prefix of their own, and the player's own
        // daily best stays at 0.
        Assert.InRange(Profile.Data.Records[Profile.AmongFriends + "fastest_win_s"], 300, 2000);
        Assert.InRange(Profile.Data.Records[Profile.AmongFriends + "daily"], 1, 200_000);
        Assert.Equal(0, Profile.Data.Daily.DailyChallengeBest);
        Assert.InRange(Profile.Data.Counter("kills"), 1, 5000);
    }

    [Fact]
    public void ExperienceWithoutEndBringsALevelOrTwo()
    {
        for (int i = 0; i < 40; i++)
            Ask(UiKind.Experience, static body => body.VarUInt(uint.MaxValue));
        Settle();
        // Forty messages of the largest number still have to end within a few levels.
        Assert.InRange(GameServices.Get<IProgressionService>()!.Level("knight"), 2, 12);
    }

    [Fact]
    public void WhoeverSendsWithoutPauseIsLeftWithAWord()
    {
        // All 150 pieces go out without a frame in between, which is far more than play would
        // bring.
        for (uint key = 1; key <= 150; key++)
            Give(key);
        StepUntil(static () => State == GameState.Hub);
        Assert.Equal("Kaya's game sent far more than a game can. The connection was cut.", UI.CallsOf("ShowToast").Last()[0]);
        // Some pieces arrived before the cut and are kept, but clearly not all 150.
        Assert.InRange(Bag.Count, 1, 95);
    }

    [Fact]
    public void WhoeverLeavesIsPaidAsTheHostLastTold()
    {
        Stand(gold: 4, kills: 2);
        Settle();
        // No end has come, so leaving pays the last account that Stand sent, and the run counts as
        // abandoned.
        CoopNetGuest.Leave();

        Assert.Equal((4L, 2L, 1L), (Gold, Profile.Get(CurrencyType.Shards), Profile.Get(CurrencyType.Gems)));
        Assert.Equal((2L, 1L), (Profile.Data.Counter("kills"), Profile.Data.Counter("abandons")));
    }

    /// <summary>The friend drops out twice, plays with somebody else in between, and the host closes the game in the middle of a floor.</summary>
    [Fact]
    public void ABrokenEveningPaysWhatAnUnbrokenOneDoes()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        Give(key: 1);
        Stand(gold: 10, kills: 5);
        Settle();
        var kept = Bag[^1];
        // The smith works on this piece on both floors: it has one level when floor 2 begins and
        // two when the line is cut.
        inventory.Equip("knight", kept.Uid);
        AskFor(NetBagOp.RunUpgrade, kept);
        EnterRun("first", floor: 2);
        Give(key: 2);
        AskFor(NetBagOp.RunUpgrade, kept);
        Settle();
        Assert.Equal(2, kept.Upgrade);
        long lost = Bag[^1].Uid;

        Return("first", floor: 2);
        // The same run and floor, not continued: the smith's two levels are there again.
        Assert.Equal(2, kept.Upgrade);
        Return("somebody else's", floor: 1);
        // In another run they don't hold. They belong to the run in which they were made.
        Assert.Equal(0, kept.Upgrade);
        Stand(gold: 1, kills: 1);
        Settle();

        // The floor is begun anew, with all that lay on it.
        Return("first", floor: 2, timesContinued: 1);
        Assert.NotNull(Profile.Data.FindItem(lost));
        // The floor starts over, so the piece has the single level it had when floor 2 began.
        Assert.Equal(1, kept.Upgrade);
        Assert.Equal(1, UI.CallsOf("ShowToast").Count(call => ((string)call[0]!).Contains("anew")));
        Give(key: 3);
        Stand(gold: 20, kills: 9);
        Settle();
        // The piece found on floor 2 stayed until the floor gave one again. The new find then took
        // its place.
        Assert.Null(Profile.Data.FindItem(lost));
        // The count is the same as at the last return, so this is a cut line and not another new
        // start.
        Return("first", floor: 2, timesContinued: 1);
        ShowRun(new GuestHud { InRun = true });
        End(won: true, kept: 50, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());

        // 50 gold from the first run and 1 from the other. Accounts are totals, so what was paid
        // at earlier departures is taken off and not paid twice. The kills add up in the same way:
        // 30 and 1.
        Assert.Equal(51, Gold);
        Assert.Equal((2L, 1L, 31L), (Profile.Data.Counter("runs"), Profile.Data.Counter("abandons"), Profile.Data.Counter("kills")));
        Assert.Equal([kept, Bag[^1]], Results.Items);
        Assert.Equal(0, kept.Upgrade);
        // The finished run is forgotten. The other one may still go on, so it stays.
        Assert.Equal("somebody else's", Assert.Single(Profile.Data.GuestRuns).Run);
    }

    /// <summary>The host closes the game twice on that floor. In between its friend may forge the find at home.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFloorThatIsBegunAnewGivesAPieceOnceAndTakesNoneIntoWhichSomethingWasPut(bool isForged)
    {
        int before = Bag.Count;
        Give(key: 1);
        Settle();
        var find = Bag[^1];
        CoopNetGuest.Leave();
        StepUntil(() => State == GameState.Hub);
        Profile.Add(CurrencyType.Gold, 10_000, "test");
        Profile.Add(CurrencyType.Shards, 500, "test");
        // Forging at home puts the player's own gold and shards into the find. Such a piece may
        // not be replaced.
        while (isForged && find.Upgrade < 2)
            Assert.True(GameServices.Get<IInventoryService>()!.TryUpgrade(find, out _));

        for (uint again = 1; again <= 2; again++)
        {
            Return("first", floor: 1, timesContinued: again);
            // Coming back takes nothing yet. The old find stays at its place until the floor gives
            // its like.
            Assert.Contains(find, Bag.Take(before + 1));
            Give(key: again + 1);
            Settle();
            // The bag doesn't grow in either case. A plain find is replaced by the new one, while
            // a forged find stays and the new one is not added.
            Assert.Equal((before + 1, isForged), (Bag.Count, Bag.Contains(find)));
            find = Bag[^1];
        }

        // What was paid for comes all the same.
        Return("first", floor: 1, timesContinued: 3);
        // A price, even an empty one, marks the piece as bought, so it is added beside the old
        // find.
        Give(key: 9, price: []);
        Settle();
        Assert.Equal(before + 2, Bag.Count);
    }

    /// <summary>Another fight brings another piece. It may not cost a friend the unique that it is like in nothing but its rarity.</summary>
    [Fact]
    public void OnAFloorThatIsBegunAnewAUniqueMakesWayOnlyForItself()
    {
        // Two different special pieces, which no class has to itself and which may be as rare as
        // legendary.
        string[] uniques = [.. ContentDB.Items.All
            .Where(static item => item.Rarity <= Rarity.Legendary && ItemMath.IsSpecial(item) && string.IsNullOrEmpty(item.ClassId))
            .Select(static item => item.Id).Take(2)];
        Give(key: 1, id: uniques[0], rarity: Rarity.Legendary);
        Settle();
        var unique = Bag[^1];
        int count = Bag.Count;

        Return("first", floor: 1, timesContinued: 1);
        Give(key: 2, rarity: Rarity.Legendary);
        Settle();
        // A plain helm of the same rarity neither replaces the unique nor makes the bag larger.
        Assert.Equal((count, true), (Bag.Count, Bag.Contains(unique)));

        Return("first", floor: 1, timesContinued: 2);
        Give(key: 3, id: uniques[1], rarity: Rarity.Legendary);
        Settle();
        // A different unique is a find of its own, so the bag grows by one and the first unique
        // stays.
        Assert.Equal((count + 1, true), (Bag.Count, Bag.Contains(unique)));

        Give(key: 4, id: uniques[0], rarity: Rarity.Legendary);
        Settle();
        // The same unique again takes the place of the old one: the count is as before, and the
        // old object is gone.
        Assert.Equal((count + 1, false), (Bag.Count, Bag.Contains(unique)));
    }

    /// <summary>
    /// The purse is again what it was when the floor began, and the stand sells the piece again. In between its friend may play a run of their own.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasBoughtOnAFloorThatIsBegunAnewGoesBackAlsoWhenItIsWorn(bool isOutOfOwnRun)
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        Give(key: 1);
        Settle();
        var before = Bag[^1];
        inventory.Equip("knight", before.Uid);
        AskFor(NetBagOp.RunUpgrade, before);
        EnterRun("first", floor: 2);
        // An empty price list means that the piece was bought, but not with other pieces. With
        // null it would be a find.
        Give(key: 2, price: []);
        Settle();
        var bought = Bag[^1];
        inventory.Equip("knight", bought.Uid);

        // The return may lead through a run of the player's own, which must not make the guest
        // forget what there is to undo.
        Return("first", floor: 2, timesContinued: 1, isOutOfOwnRun);
        Assert.DoesNotContain(bought, Bag);
        // The bought piece was worn, so its slot would be left empty. The helm from before returns
        // to it, with the one level that it had when the floor began.
        Assert.Equal((before, 1), (inventory.Equipped("knight", GearSlot.Helm), before.Upgrade));
        Assert.Single(UI.CallsOf("ShowToast"), static call => ((string)call[0]!).Contains("undone"));
    }

    [Fact]
    public void WhoeverHasComeBackToTheFloorInOtherGearWearsThatAgain()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        Give(key: 1);
        EnterRun("first", floor: 2);
        Settle();
        var before = Bag[^1];
        CoopNetGuest.Leave();
        // Put on at home, after the floor had begun. What is worn on coming back has to replace
        // what was noted at the floor's start.
        inventory.Equip("knight", before.Uid);
        Return("first", floor: 2);
        Give(key: 2, price: []);
        Settle();
        inventory.Equip("knight", Bag[^1].Uid);

        // The line is cut once more.
        Return("first", floor: 2);
        Return("first", floor: 2, timesContinued: 1);
        Assert.Equal(before, inventory.Equipped("knight", GearSlot.Helm));
    }

    /// <summary>
    /// The gold for it is gone with the floor that the host begins anew. One piece was found there, and may not lie there again. One was bought
    /// there, and goes back for its price.
    /// </summary>
    [Theory]
    [InlineData(NetBagOp.Salvage, false)]
    [InlineData(NetBagOp.Take, false)]
    [InlineData(NetBagOp.Take, true)]
    public void WhatWasGivenAwayOnAFloorThatIsBegunAnewComesBack(byte operation, bool ownRunRests)
    {
        // A floor of the player's own run may be under way at home, and its bookkeeping must not
        // mix with that of the host's floor.
        if (ownRunRests)
            Profile.BeginFloor();
        Give(key: 1);
        EnterRun("first", floor: 2);
        Give(key: 2);
        Give(key: 3, price: []);
        Settle();
        // Taken before the pieces are given away, so that the shards from a sale have to be gone
        // again at the end.
        long shards = Profile.Get(CurrencyType.Shards);
        ItemInstance[] given = [.. Bag.TakeLast(3)];
        foreach (var item in given)
            AskFor(operation, item);
        Settle();
        Assert.Empty(given.Intersect(Bag));

        Return("first", floor: 2, timesContinued: 1);
        // The piece from floor 1 and the one found on floor 2 return. The third was bought, and
        // its price returns instead.
        Assert.Equal(given[..2], given.Intersect(Bag));
        Assert.Equal(shards, Profile.Get(CurrencyType.Shards));
        End(won: false, kept: 0, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        // What came back counts among the run's finds again.
        Assert.Equal(given[..2], Results.Items);
    }

    /// <summary>The run's smith has worked on it before the guest sold it, and his work lasts only as long as the run.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatComesBackHasNoMoreLevelsThanWhenTheFloorBegan(bool hasLeftBetween)
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        Give(key: 1);
        Give(key: 2);
        Settle();
        var sold = Bag[^2];
        inventory.Equip("knight", sold.Uid);
        // This level is made on floor 1, so it belongs to the state in which floor 2 begins.
        AskFor(NetBagOp.RunUpgrade, sold);
        EnterRun("first", floor: 2);
        Settle();
        inventory.Equip("knight", Bag[^1].Uid);
        AskFor(NetBagOp.Salvage, sold);
        Settle();
        Assert.DoesNotContain(sold, Bag);
        if (hasLeftBetween)
            Return("first", floor: 2);

        Return("first", floor: 2, timesContinued: 1);
        // The sold piece returns with the one level it had at the start of floor 2. It drops to 0
        // when the guest leaves, since the smith's work ends there.
        Assert.Equal((true, 1), (Bag.Contains(sold), sold.Upgrade));
        CoopNetGuest.Leave();
        Assert.Equal(0, sold.Upgrade);
    }

    /// <summary>Be it in the town, or on a floor of a run of one's own, which has been left since.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasBroughtHomeFromAFloorThatIsBegunAnewAndSoldThereComesBackToo(bool isInOwnRun)
    {
        EnterRun("first", floor: 2);
        Give(key: 1);
        Give(key: 2, price: []);
        Settle();
        long shards = Profile.Get(CurrencyType.Shards);
        ItemInstance[] brought = [.. Bag.TakeLast(2)];
        CoopNetGuest.Leave();
        // With this the sale at home happens on a floor of the player's own run, and KeepFloor
        // below makes it final there.
        if (isInOwnRun)
            Profile.BeginFloor();
        // A sale has to bring something, or the check of the shards at the end would prove
        // nothing.
        foreach (var item in brought)
            Assert.NotEqual(0, GameServices.Get<IInventoryService>()!.Salvage(item));
        Profile.KeepFloor();

        Return("first", floor: 2, timesContinued: 1);
        // Only the find comes back. The bought piece doesn't, and the shards from both sales are
        // taken away again.
        Assert.Equal(brought[..1], brought.Intersect(Bag));
        Assert.Equal(shards, Profile.Get(CurrencyType.Shards));
    }

    /// <summary>The shards are gone with it.</summary>
    [Fact]
    public void WhoeverHasSoldAFindReadsThatTheSaleIsUndone()
    {
        Give(key: 1);
        Settle();
        AskFor(NetBagOp.Salvage, Bag[^1]);
        Settle();
        Return("first", floor: 1, timesContinued: 1);
        Assert.Single(UI.CallsOf("ShowToast"), static call => ((string)call[0]!).Contains("undone"));
    }

    /// <summary>
    /// A room has taken one piece for another. Whoever has made the new one its own keeps it, and the trade stands. A host who names more as the
    /// price than was given gets none of it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATradeOnAFloorThatIsBegunAnewIsUndoneWholeOrNotAtAll(bool isForged)
    {
        Give(key: 1);
        Give(key: 3);
        EnterRun("first", floor: 2);
        Settle();
        ItemInstance given = Bag[^1], kept = Bag[^2];
        AskFor(NetBagOp.Take, given);
        // The host names two pieces as the price, though it took only the first. The second is
        // still in the bag and has to stay there.
        Give(key: 2, price: [given.Uid, kept.Uid]);
        Settle();
        var got = Bag[^1];
        got.Upgrade = isForged ? 1 : 0;

        for (uint again = 1; again <= 2; again++)
        {
            Return("first", floor: 2, timesContinued: again);
            // Either the given piece is back and the new one gone, or the new one stays and the
            // given one doesn't return. Both at once would double the trade.
            Assert.Equal(isForged ? [got] : [given], Bag.Intersect([given, got]));
            Assert.Contains(kept, Bag);
            // The forged level is taken off before the second round, which still expects the piece
            // to stay: once the trade stands, it stands for later starts too.
            got.Upgrade = 0;
        }
    }

    /// <summary>
    /// The seat keeps all of it until tomorrow. A host who never goes on owes it, but not what the guest was paid when it left before.
    /// </summary>
    [Theory]
    [InlineData(true, false, 9)]
    [InlineData(false, false, 4)]
    [InlineData(false, true, 4)]
    public void GoldOfARunThatTheHostHasClosedWaitsThere(bool goesOn, bool hasLeftBefore, long paid)
    {
        Stand(gold: 4, kills: 0);
        Settle();
        if (hasLeftBefore)
        {
            Return("first", floor: 1);
            Stand(gold: 4, kills: 0);
            Settle();
        }

        Other.Shutdown("host left");
        StepUntil(() => State == GameState.Hub);
        // When the host closes the game, the gold waits but the shards are paid at once. Whoever
        // left before has had 4 gold then, and the same totals bring nothing more now.
        Assert.Equal((hasLeftBefore ? 4L : 0L, 2L), (Gold, Profile.Get(CurrencyType.Shards)));

        if (goesOn)
            GuestAccount.Open(Profile.Data.GuestRuns[^1].Run, level: 1).End(new RunSummary(new RunResult { ClassId = "knight", GoldKept = 9 }, new RunState(), FellToReaper: false));
        else
            Profile.Data.GuestRuns[^1].OwedFrom = 1;
        // The way to the title settles what is due, which is why the gold is read after it.
        GameServices.Get<IGameFlow>()!.GoToTitle();
        StepUntil(() => State == GameState.Title);
        Assert.Equal(paid, Gold);
    }

    [Fact]
    public void AGameThatWentDownInTheRunIsPaidLikeWhoeverLeaves()
    {
        Stand(gold: 4, kills: 0);
        Settle();
        // The object is destroyed without Leave, as if the game had gone down, so nothing has been
        // paid up to here.
        Scene.Find<CoopNetGuest>()!.SceneObject.Destroy();
        Step();
        Assert.Equal(0, Gold);

        // The first start pays what was left open. The second shows that it isn't paid again.
        for (int start = 0; start < 2; start++)
        {
            GameServices.Get<IGameFlow>()!.GoToTitle();
            StepUntil(() => State == GameState.Title);
            GameServices.Get<IGameFlow>()!.GoToHub();
            StepUntil(() => State == GameState.Hub);
            Assert.Equal(4, Gold);
        }
    }

    /// <summary>The host's display says first that the run is over; the account comes with the picture, a little later.</summary>
    [Fact]
    public void ARunThatHasEndedIsPaidAsItEndedAlsoToWhoeverLeavesAtOnce()
    {
        Say(CoopMessage.MirrorState, static body =>
        {
            body.VarUInt(1);
            body.VarUInt(1000);
        }, GuestPeer);
        ShowRun(new GuestHud { InRun = false });
        // The stamp lies far ahead of the 1000 in the mirror message, so the end waits for its
        // moment while the display already says that the run is over.
        End(won: true, kept: 7, embers: 0, stamp: 60_000);
        StepUntil(() => !GuestSeat.InRun);
        Settle();
        Assert.Empty(UI.CallsOf("ShowResults"));

        CoopNetGuest.Leave();
        // The waiting end counts on leaving: the guest gets its 7 gold and the win, and not the
        // pay of somebody who gave up.
        Assert.Equal(7, Gold);
        Assert.Equal(1, Profile.Data.Counter("wins"));
    }

    /// <summary>The guest has come back into a run of the knight, and has chosen the witch at home meanwhile.</summary>
    [Fact]
    public void TheResultsNameTheHeroWhoHasPlayed()
    {
        Profile.Data.GetClass("witch").Unlocked = true;
        GameServices.Get<IProgressionService>()!.SelectedClass = "witch";
        Settle();
        ShowRun(new GuestHud { InRun = false });
        PlayOn(60);
        End(won: true, kept: 3, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        // The witch is selected at home, but the run was the knight's, and so are the results and
        // the win.
        Assert.Equal("knight", Results.ClassId);
        Assert.Equal((1L, 0L), (Profile.Data.Counter("wins.knight"), Profile.Data.Counter("wins.witch")));
    }

    /// <summary>The smith of the host's run works on what the hero carries who is there.</summary>
    [Fact]
    public void TheHostHearsOfTheBagOfTheHeroWhoPlays()
    {
        Profile.Data.GetClass("witch").Unlocked = true;
        GameServices.Get<IProgressionService>()!.SelectedClass = "witch";
        PlayOn(60);
        // Older reports about the bag are read away, so that the one heard below was sent after
        // the find.
        while (HasHeard(CoopMessage.BagState))
            Hear(CoopMessage.BagState);
        Give(key: 1);

        var bag = new GuestBag(static (_, _) => { });
        bag.Read(Hear(CoopMessage.BagState));
        List<ItemInstance> loot = [];
        bag.UnwornLoot(loot, Rarity.Mythic, includeExclusives: true);
        // The host's copy of the bag offers just the new find as loot, known by the same number as
        // in the guest's profile.
        Assert.Equal([Bag[^1].Uid], loot.Select(static item => item.Uid));
    }

    [Theory]
    [InlineData("enemy.gargoyle.name", "Gargoyle")]
    public void TheKillerIsNamedInTheGuestsLanguage(string key, string fallback)
    {
        Loc.SetLanguage(Language.Spanish);
        End(won: false, kept: 0, embers: 0, killerKey: key, killer: fallback);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        // The key goes with the message, so the guest translates it itself. The host's text is the
        // fallback.
        Assert.Equal(Loc.TOr(key, fallback), Results.KilledBy);
    }

    [Fact]
    public void TheDeedsOfItsHeroCountHere()
    {
        // Has to listen before the first deed is told, since it hears them as they happen.
        var missions = new ProgressEar();
        Tell(ProgressKind.FlaskUsed, static body => body.VarUInt(0));
        Tell(ProgressKind.LootPicked, static body =>
        {
            body.Byte((byte)LootKind.Gold);
            body.VarUInt(30);
            body.String("");
            body.Byte(0);
        });
        Tell(ProgressKind.SkillUsed, static body => body.String(ContentDB.Skills.All[0].Id));
        // The room is cleared once with a hit and once without. Both count as cleared, and the
        // second also as a room without a hit, which makes three entries of two messages.
        foreach (bool noHit in new[] { false, true })
        {
            Tell(ProgressKind.RoomCleared, body =>
            {
                body.Byte((byte)RoomType.Combat);
                body.Bool(noHit);
            });
        }

        string boss = ContentDB.Bosses.All[0].Id;
        Tell(ProgressKind.FloorCleared, static body => body.String("crypts"));
        Tell(ProgressKind.BossDefeated, body =>
        {
            body.String(boss);
            body.Bool(false);
        });
        Settle();
        Assert.Equal((1L, 1L), (Profile.Data.Counter("floors_cleared"), Profile.Data.Counter("boss." + boss)));

        Assert.Equal(
            [
                (MissionType.UsePotions, 1L), (MissionType.CollectGold, 30L), (MissionType.UseSkill, 1L), (MissionType.ClearRooms, 1L),
                (MissionType.ClearRooms, 1L), (MissionType.NoHitRoom, 1L), (MissionType.ClearFloors, 1L), (MissionType.KillBosses, 1L),
            ],
            missions.Heard);
    }

    [Fact]
    public void OnlyWhatARunSharesIsMarkedInTheProfile()
    {
        string lore = ContentDB.Lore.All[0].FoundFlag;
        string[] shared = ["friends.reaper.met", "friends.reaper.scythe", "npc.alchemist", "room_seen.EventCampfire", "secret.beaked_mask", "secret.saints_altars", "secret.met.mother_hush", lore];
        string[] own = ["", "reward.secret.pilgrim", "npc.alchemist.introduced", "lore.nothing", "room_seen.7", "run.dying", "secret.pilgrim"];
        // The host sends its own name for a flag. Where the guest keeps it under the prefix for
        // friends, the prefix is taken off first, so its return shows that the guest has added it.
        foreach (string flag in shared.Concat(own))
            Ask(UiKind.Flag, body => body.String(flag.Replace(Profile.AmongFriends, "")));
        // The same lore comes a second time, and must do no harm.
        Ask(UiKind.Flag, body => body.String(lore));
        Settle();

        // The first argument is the larger set: the flags that a run shares have to be among those
        // of the profile, which may have others.
        Assert.Subset(Profile.Data.Flags.ToHashSet(), shared.ToHashSet());
        Assert.Empty(Profile.Data.Flags.Intersect(own));
        Assert.True(GameServices.Get<IProgressionService>()!.IsClassUnlocked("plague"));
        Assert.Contains("skin_knight_ashen_saint", Profile.Data.OwnedSkins);
    }

    [Fact]
    public void ALevelGainedAndWhatIsLearntWithItAreToldToTheHost()
    {
        var heroes = GameServices.Get<IProgressionService>()!;
        int before = heroes.Level("knight");
        // Exactly what the next level needs, so that the hero rises by one level and no more.
        Ask(UiKind.Experience, body => body.VarUInt((uint)heroes.XpToNext(before)));
        var risen = GuestLoadout.Read(Hear(CoopMessage.LoadoutUpdate))!;
        Assert.Equal(before + 1, risen.Level);

        // Contains stops at the first node that can be ranked, so just one is learnt. The next
        // report then has another number of sources.
        Assert.Contains(ContentDB.Nodes.All, node => heroes.RankNode("knight", node.Id));
        Assert.NotEqual(SourcesOf(risen), SourcesOf(GuestLoadout.Read(Hear(CoopMessage.LoadoutUpdate))!));

        string skill = heroes.EquippedSkill("knight")!.Id;
        // Written straight into the profile, without the service. The guest has to notice the
        // change all the same and tell the host of the higher rank.
        Profile.Data.GetClass("knight").NodeRanks[ContentDB.Nodes.All.First(node => node.UpgradeSkillId == skill).Id] = 1;
        Assert.Equal(2, GuestLoadout.Read(Hear(CoopMessage.LoadoutUpdate))!.SkillRank);
    }

    /// <summary>
    /// Counts where the stats come from, since a learnt node shows as a source even when a single
    /// stat looks the same.
    /// </summary>
    private static int SourcesOf(GuestLoadout build)
    {
        int count = 0;
        build.BuildSheet().ForEachSource((_, _) => count++);
        return count;
    }

    private void Tell(ProgressKind kind, Action<NetWriter> write) => Ask(UiKind.Progress, body =>
    {
        body.Byte((byte)kind);
        write(body);
    });

    /// <summary>
    /// New pieces are added at the end, so Bag[^1] is the latest find. Hold on to the object if
    /// more pieces are to follow.
    /// </summary>
    private static List<ItemInstance> Bag => Profile.Data.BagOf("knight");

    /// <summary>
    /// The price tells how the piece was come by: null for a find, an empty list for one that was
    /// bought, and numbers for pieces given in return. Without an id it is the first helm that
    /// isn't special, so repeated calls give the same kind of piece, which the tests of repeated
    /// floors rely on.
    /// </summary>
    private void Give(uint key, List<long>? price = null, int level = 1, string? id = null, Rarity rarity = Rarity.Common) => Ask(UiKind.Gear, body =>
    {
        body.VarUInt(1);
        body.VarUInt(key);
        id ??= ContentDB.Items.All.First(static item => item.Slot == GearSlot.Helm && !ItemMath.IsSpecial(item)).Id;
        body.String(NetItem.Write(new() { DefId = id, Rarity = rarity, Price = price, ItemLevel = level }));
    });

    private void AskFor(byte operation, ItemInstance item) => Ask(UiKind.BagOperation, body =>
    {
        body.Byte(operation);
        NetBagOp.WriteUid(body, item.Uid);
    });

    /// <summary>The line is cut, and the guest comes to a run that is on.</summary>
    private void Return(string run, uint floor, uint timesContinued = 0, bool isOutOfOwnRun = false)
    {
        // Leaving comes first, so that the run is settled before the line is hung up. Only from
        // the hub does the guest join again.
        CoopNetGuest.Leave();
        HangUp();
        StepUntil(() => State == GameState.Hub);
        if (isOutOfOwnRun)
        {
            // The run of the player's own has to be really under way before the guest leaves it
            // for the host's.
            GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
            StepUntil(static () => State == GameState.Run && GameServices.Get<IRunService>() is { InRun: true });
        }

        Join();
        Say(CoopMessage.Welcome, static body => body.String("Kaya"), GuestPeer);
        EnterRun(run, floor, timesContinued);
        StepUntil(() => State == GameState.Remote);
        Settle();
    }

    /// <summary>What the host says the guest would be paid if it left now.</summary>
    private void Stand(uint gold, uint kills) => Ask(UiKind.Account, body => WriteSummary(body, won: false, abandoned: true, gold, kills));

    /// <summary>
    /// The stamp is the host's time at which the end is to be shown. With 0 it doesn't have to
    /// wait.
    /// </summary>
    private void End(bool won, uint kept, uint embers, uint stamp = 0, string killerKey = "", string killer = "", uint act = 2) => Present(
        PresentationKind.RunEnded, stamp, body => WriteSummary(body, won, abandoned: false, kept, kills: 30, embers, killerKey, killer, act));

    /// <summary>
    /// The order of these writes is the format that the guest reads, so a change there has to be
    /// made here as well. Only the values that tests compare are parameters, and the rest are
    /// fixed.
    /// </summary>
    private static void WriteSummary(
        NetWriter body, bool won, bool abandoned, uint kept, uint kills, uint embers = 0, string killerKey = "", string killer = "",
        uint act = 2)
    {
        body.Bool(won);
        body.Bool(abandoned);
        body.VarUInt(act);
        body.VarUInt(9);
        body.String("crypts");
        foreach (uint count in new uint[] { kills, 2, 1 })
            body.VarUInt(count);
        body.Float(600f);
        // The gold comes first. The 2 and the 1 are the shards and the gem that the tests expect.
        foreach (uint pay in new uint[] { kept, 2, 1234, 1, kept })
            body.VarUInt(pay);
        body.VarUInt(0);
        body.Byte((byte)RunMode.Normal);
        foreach (uint count in new uint[] { 0, 1, 2 })
            body.VarUInt(count);
        foreach (string boss in new[] { Ember, "nobody" })
        {
            body.String(boss);
            body.VarUInt(embers);
        }

        body.VarUInt(0);
        body.VarInt(0);
        body.Bool(false);
        NetLoc.Write(body, killer);
        body.String(killerKey);
        body.String("");
        body.Bool(false);
    }
}
