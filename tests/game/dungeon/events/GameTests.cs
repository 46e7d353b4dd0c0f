/*
 * Plays the puzzle, trap and gamble rooms and checks what they pay, cost and hurt. The tests reach
 * a station by its name through Use or Tap, which also let time pass, and then read health, gold
 * and the recorded loot calls. WatchFires turns the flashes of the riddle into brazier numbers,
 * which the puzzle tests then repeat. Where a friend takes part, the tests look at who is acting
 * while the payment is made.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class GameTests : EventTest
{
    /// <summary>
    /// Records the light flashes, the only source from which WatchFires learns the riddle.
    /// </summary>
    private readonly Fake m_Effects;

    public GameTests()
    {
        m_Effects = Fake.Register<IFxService>();
        Boons.Answers("Offer", new[] { ContentDB.Blessings.All[0] });
    }

    /// <summary>
    /// The rows 7, 8 and 9 hold both borders: the chest turns to gold between 7 and 8, the riddle
    /// grows from three fires to four between 8 and 9.
    /// </summary>
    [Theory]
    [InlineData(7, 3, "iron")]
    [InlineData(8, 3, "gold")]
    [InlineData(9, 4, "gold")]
    [InlineData(12, 5, "gold")]
    public void TheFiresWantToBeFedInTheOrderInWhichTheyFlared(int floor, int length, string chest)
    {
        Run.GlobalFloor = floor;
        var room = Furnish(RoomVariant.EventPuzzle);
        var flares = WatchFires(room);
        Assert.Equal(length, flares.Length);

        foreach (int fire in flares)
            Use(room, $"Brazier{fire}");
        // The solved stone is touched once more, and there must still be exactly one chest.
        Use(room, "RiddleStone");
        Assert.Equal(chest, Assert.Single(Loot.CallsOf("SpawnChest"))[1]);
        Assert.Equal(100f, Hero.Health.Current);
    }

    [Fact]
    public void WhatARoomPaysByItselfIsForBoth()
    {
        FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState());
        List<Member> paid = [];
        Loot.Does("Drop", _ =>
        {
            paid.Add(Party.Acting);
            return null;
        });

        // While nobody acts the drop is made once for each of the two, own member first. Inside
        // Party.Act it is made for that member alone, which adds just the third entry.
        RoomKit.DropGold(default, 10);
        Assert.Equal([Party.Own, Party.Friend], paid);
        using (Party.Act(Party.Own))
            RoomKit.DropGold(default, 10);
        Assert.Equal([Party.Own, Party.Friend, Party.Own], paid);
    }

    [Fact]
    public void TheWrongFireBurnsAndTheRiddleStaysTheSame()
    {
        var room = Furnish(RoomVariant.EventPuzzle);
        var flares = WatchFires(room);

        Use(room, $"Brazier{flares[0]}");
        // One past the right fire, modulo the four braziers, is sure to be wrong. It costs 6
        // health, from 100 down to 94.
        Use(room, $"Brazier{(flares[1] + 1) % 4}");
        Assert.Equal(94f, Hero.Health.Current);
        // Begins the order again and leaves it unfinished, after which the stone must still show
        // the same riddle.
        Use(room, $"Brazier{flares[0]}");
        Assert.Equal(flares, WatchFires(room));

        // With only 12 health left the wrong fire takes nothing, and the riddle can still be
        // solved afterwards.
        Hero.Health.SetShare(0.12f);
        Use(room, $"Brazier{(flares[0] + 1) % 4}");
        Assert.Equal(12f, Hero.Health.Current);
        Assert.Empty(Loot.CallsOf("SpawnChest"));

        foreach (int fire in WatchFires(room))
            Use(room, $"Brazier{fire}");
        Assert.Single(Loot.CallsOf("SpawnChest"));
    }

    /// <summary>Taps twice, as fast as one does without thinking.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFireCountsAsOftenAsItWasMeant(bool isWantedTwice)
    {
        // Tries seeds upwards until the first two flares are equal, or differ, as the case asks.
        // The condition groups from the left, as (flares[0] == flares[1]) != isWantedTwice. The
        // third flare must differ from the second, so that a run of three equal fires cannot blur
        // the count.
        int seed = 0;
        RoomController room;
        int[] flares;
        do
        {
            room = Furnish(RoomVariant.EventPuzzle, ++seed);
            flares = WatchFires(room);
        }
        while (flares[0] == flares[1] != isWantedTwice || flares[1] == flares[2]);

        Tap(room, flares[0]);
        Tap(room, flares[0]);
        StepSeconds(1);
        // Skips what the taps have already answered. With flares 2, 2, 0 both taps count and only
        // 0 is left; with 2, 0, 1 the second tap must neither count nor burn, and 0 and 1 are
        // left.
        foreach (int fire in flares[(isWantedTwice ? 2 : 1)..])
            Use(room, $"Brazier{fire}");

        Assert.Equal(100f, Hero.Health.Current);
        Assert.Single(Loot.CallsOf("SpawnChest"));
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 0)]
    public void TheChestAmongTheSpikesHoldsMoreForWhoeverComesUnhurt(bool isHit, int gold)
    {
        Run.GlobalFloor = 1;
        var room = Furnish(RoomVariant.EventTraps);
        Assert.Single(Loot.CallsOf("SpawnChest"));

        // Reports the hit straight to the room, so no spike has to strike and the hero's health
        // plays no part.
        if (isHit)
            room.Content!.OnHeroHurt(Party.Own);
        // Standing 1.6 beside the chest is near enough for the 30 gold; the chest itself is not
        // opened.
        Hero.Teleport(CellGrid.CellCenter(room.Plan.CenterCell) + new Vector2(1.6f, 0f));
        StepSeconds(0.5);
        Assert.Equal(gold, Loot.CallsOf("Drop").Sum(call => ((DropSpec)call[1]!).Amount));
    }

    /// <summary>The host is far away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheSpikesKnowAFriendWhomTheyHaveHit(bool isHit)
    {
        EventRooms.DebugForce = RoomVariant.EventTraps;
        Build();
        var chest = CellGrid.CellCenter(Floor.Rooms.First(static room => room.Plan.Variant == RoomVariant.EventTraps).Plan.CenterCell);
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend(chest + 4f * Vector2.Up);
        // Goes through the friend's health instead of OnHeroHurt, so the room has to notice the
        // hit by itself.
        if (isHit)
            friend.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy));
        Loot.Calls.Clear();
        friend.Teleport(chest + new Vector2(1.6f, 0f));
        Step();
        Assert.Equal(isHit, !Loot.CallsOf("Drop").Any());
    }

    [Fact]
    public void TheGoldMachineGrowsDearerAndBreaksAtTheFifthPull()
    {
        Run.GlobalFloor = 0;
        var room = Furnish(RoomVariant.EventGamble);

        List<int> prices = [];
        // The sixth pull finds the machine broken and costs nothing, hence the 0 at the end of the
        // prices.
        for (int pull = 0; pull < 6; pull++)
        {
            int before = Run.Gold;
            Use(room, "GoldSlot");
            prices.Add(before - Run.Gold);
            StepSeconds(1.6);
        }

        Assert.Equal([14, 18, 24, 31, 40, 0], prices);
    }

    [Fact]
    public void TheBloodMachineDrinksUntilItBreaksAndNeverKills()
    {
        // Maps a number of pulls to how many rooms broke after just that many.
        Dictionary<int, int> rooms = [];
        for (int seed = 1; seed <= 12; seed++)
        {
            Hero.Health.SetShare(1f);
            var room = Furnish(RoomVariant.EventGamble, seed);
            int pulls = 0;
            // Ends at the first pull that takes no health. The break skips the increment, so that
            // pull is not counted.
            for (float health = Hero.Health.Current; ; health = Hero.Health.Current, pulls++)
            {
                Use(room, "BloodSlot");
                StepSeconds(1.6);
                if (Hero.Health.Current == health)
                    break;
            }

            rooms[pulls] = rooms.GetValueOrDefault(pulls) + 1;
        }

        // More than one key shows that the breaking point differs from seed to seed.
        Assert.True(rooms.Count > 1);
        Assert.InRange(rooms.Keys.Min(), 2, 6);
        Assert.InRange(rooms.Keys.Max(), 2, 6);

        // At 13 of 100 health the machine refuses, and takes nothing.
        Hero.Health.SetShare(0.13f);
        Use(Furnish(RoomVariant.EventGamble), "BloodSlot");
        Assert.Equal(13f, Hero.Health.Current);
    }

    [Fact]
    public void WhoPulledIsPaidHoweverLateThePrizeComes()
    {
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        List<bool> payments = [];
        Loot.Does("Drop", _ =>
        {
            // Use stops acting for the friend before time goes on, so the machine itself has to
            // make the friend act again when the prize comes.
            payments.Add(Party.Friend.IsActing);
            return null;
        });
        // A single pull may win nothing, so several seeds are tried, and at least one must pay.
        for (int seed = 1; seed <= 6; seed++)
        {
            Use(Furnish(RoomVariant.EventGamble, seed), "BloodSlot", friend);
            StepSeconds(1.6);
        }

        Assert.NotEmpty(payments);
        Assert.DoesNotContain(false, payments);
    }

    [Fact]
    public void TheAltarTradesOnePieceForAnotherAtLeastAsRare()
    {
        Find(Rarity.Common, Rarity.Legendary, Rarity.Mythic);
        var room = Furnish(RoomVariant.EventGamble);

        Use(room, "TradeAltar");
        Assert.Equal(2, Cards.Length);
        // Turning the offer down leaves the altar usable, so the second use asks again. After the
        // trade a third use asks nothing, and the count of choices stays at 2.
        Pick(-1);
        Use(room, "TradeAltar");
        Pick(0);
        Use(room, "TradeAltar");
        Assert.Equal(2, ChoicesShown());
        Assert.Equal(Rarity.Legendary, DroppedGear.Single().Rarity);
        Assert.DoesNotContain(Run.LootBag, item => item.Rarity == Rarity.Legendary);
    }

    /// <summary>A prize can be a card of its own, which would take the place of the open ones.</summary>
    [Fact]
    public void APrizeWaitsUntilOpenCardsAreAnswered()
    {
        Find(Rarity.Common);
        Loot.Does("RollGear", _ => new ItemInstance());
        // The seed has to be one whose pull wins, or no prize would come at the end.
        var room = Furnish(RoomVariant.EventGamble, seed: 2);

        Use(room, "GoldSlot");
        // Opens the cards before the prize is due. Two seconds later it is still held back, and
        // one step after the answer it drops.
        Use(room, "TradeAltar");
        StepSeconds(2);
        Assert.Empty(Loot.CallsOf("Drop"));

        Pick(-1);
        Step();
        Assert.Single(Loot.CallsOf("Drop"));
    }

    /// <summary>Asks the stone, and tells which fires flared up, in their order.</summary>
    private int[] WatchFires(RoomController room)
    {
        m_Effects.Calls.Clear();
        Use(room, "RiddleStone");
        // Waits 4.9 seconds, enough for the five flares of floor 12, the longest riddle tested
        // here.
        StepSeconds(0.7 + 0.8 * 5 + 0.2);
        var fires = Enumerable.Range(0, 4).Select(fire => Standing(room, $"Brazier{fire}").Transform.Position).ToList();
        // A flash appears 0.9 above its brazier. The match is exact, so if that offset changed in
        // the room, IndexOf would give -1 here.
        return [.. m_Effects.CallsOf("LightFlash").Select(call => fires.IndexOf((Vector2)call[0]! - new Vector2(0f, 0.9f)))];
    }

    /// <summary>
    /// Waits 0.15 seconds where Use waits 0.4, so that two taps follow each other quickly.
    /// </summary>
    private void Tap(RoomController room, int fire)
    {
        Standing(room, $"Brazier{fire}").GetInChildren<WorldInteractable>()!.Interact(Hero);
        StepSeconds(0.15);
    }

    private void Use(RoomController room, string station, IPlayer? hero = null)
    {
        // Only the touch itself happens on behalf of the given hero; the 0.4 seconds after it run
        // outside Party.Act. Without a hero it is Hero who touches.
        using (Party.Act(hero))
            Standing(room, station).GetInChildren<WorldInteractable>()!.Interact(hero.OrNone() ?? Hero);
        StepSeconds(0.4);
    }

    /// <summary>
    /// Throws if the room has no child of that name, so a renamed station fails the test at once.
    /// </summary>
    private static SceneObject Standing(RoomController room, string name) =>
        room.SceneObject.Children.ToArray().First(child => child.Name == name);
}
