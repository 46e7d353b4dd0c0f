/*
 * Plays through the event rooms in which a hero pays with gold, gear or health. A test first fills
 * the purse or the bag, then furnishes a room of one kind, and from there alternates between using
 * everything in the room and picking an answer. Results are read from the run state, the toasts
 * and the calls recorded by the faked loot and UI. The collector asks again only after a pause, so
 * the short time steps between picks are part of the script.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class TradeTests : EventTest
{
    [Theory]
    [InlineData(RoomVariant.EventMercenary, 30)]
    [InlineData(RoomVariant.EventCartographer, 18)]
    public void AServiceIsSoldOnceAndOnlyForItsPrice(RoomVariant kind, int price)
    {
        // One gold short: with 29 for the mercenary or 17 for the cartographer the use must be
        // refused, and the purse must stay as it was.
        Run.Gold = price - 1;
        var room = Furnish(kind);

        UseAll(room);
        Assert.Equal(price - 1, Run.Gold);
        Assert.False(Floor.MapRevealed);

        // Enough for two sales, so that a second sale would show: 60 gold must end at 30 after two
        // uses, not at 0.
        Run.Gold = 2 * price;
        UseAll(room);
        UseAll(room);
        Assert.Equal(price, Run.Gold);
        Assert.Equal(kind == RoomVariant.EventMercenary, Scene.Find<RunCompanion>().Exists());
        // The minimap is only compared after a requested refresh and a step. The mercenary's case
        // runs through here as well and proves that hiring him does not reveal the map.
        Dungeon.RequestMinimapRefresh();
        Step();
        Assert.Equal(kind == RoomVariant.EventCartographer, Dungeon.Minimap.All(room => room.Revealed));

        // The refusal and the sale. Nothing is walled up on this floor, or the map would hint at it, too.
        Assert.Equal(2, Toasts.Count());
    }

    [Fact]
    public void TheCollectorWantsThreePieces()
    {
        // Three commons are enough in the friend's test below, so it is the mythic piece that does
        // not count here and leaves the collector with two.
        Find(Rarity.Common, Rarity.Mythic, Rarity.Common);
        var room = Furnish(RoomVariant.EventCollector);

        UseAll(room);
        Assert.Equal(0, ChoicesShown());
        Assert.Single(Toasts);
    }

    [Fact]
    public void TheCollectorAsksForOnePieceAfterAnotherAndGivesABetterOne()
    {
        Find(Rarity.Rare, Rarity.Common, Rarity.Epic, Rarity.Uncommon);
        var room = Furnish(RoomVariant.EventCollector);

        UseAll(room);
        // The cards run from the weakest piece to the best, so 3 is the epic one. After the pause,
        // the three that are left are offered.
        Pick(3);
        StepSeconds(0.4);
        Assert.Equal(3, Cards.Length);

        // Closing the choice ends the asking, but the epic piece stays given. The count of 2 shows
        // that waiting a second brings no further question.
        Pick(-1);
        StepSeconds(1);
        Assert.Equal(2, ChoicesShown());

        // A new use resumes where the trade stopped. Two more pieces, the common and the uncommon
        // one, complete the three, which is why only the rare one is left in the bag.
        UseAll(room);
        Pick(0);
        StepSeconds(0.4);
        Pick(0);
        StepSeconds(1);
        // The trade is finished, so this use must open nothing: two choices before the break and
        // two after it make 4.
        UseAll(room);
        Assert.Equal(Rarity.Legendary, DroppedGear.Single().Rarity);
        Assert.Equal(Rarity.Rare, Assert.Single(Run.LootBag).Rarity);
        Assert.Equal(4, ChoicesShown());
    }

    [Fact]
    public void TheCollectorGoesOnWithTheHeroWhoGave()
    {
        // The friend has a run of his own, and only his bag is filled. The two cards after his
        // first gift therefore have to be his.
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        Find(Party.Friend.Run!, Rarity.Common, Rarity.Common, Rarity.Common);
        var room = Furnish(RoomVariant.EventCollector);

        UseAll(room, friend);
        Pick(0);
        StepSeconds(0.4);
        Assert.Equal(2, Cards.Length);
        Assert.Equal(2, ChoicesShown());

        // Whoever has fallen is not asked, and nobody adds a last piece to what the other has given, and takes the reward.
        Pick(0);
        friend.Health.Kill();
        StepSeconds(0.4);
        // Now the hero owns three pieces himself, so the single toast is a refusal because of the
        // friend's unfinished trade, not for lack of gear.
        Find(Rarity.Common, Rarity.Common, Rarity.Common);
        UseAll(room);
        Assert.Equal(2, ChoicesShown());
        Assert.Single(Toasts);
    }

    [Fact]
    public void TheCollectorDoesNotAskAFriendWhoHasJustLeft()
    {
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        Find(Party.Friend.Run!, Rarity.Common, Rarity.Common, Rarity.Common);
        UseAll(Furnish(RoomVariant.EventCollector), friend);
        Pick(0);
        // The friend vanishes in the pause between his first gift and the next question, which
        // must then not appear: the count stays at 1.
        friend.SceneObject.Destroy();
        StepSeconds(0.4);
        Assert.Equal(1, ChoicesShown());
    }

    // Who stands there depends on the seed. Every answer but leaving ends the meeting; each is worth something to somebody.
    [Fact]
    public void EveryStrangerTakesEitherAnswer()
    {
        Boons.Answers("Offer", new[] { ContentDB.Blessings.All[0] });
        Loot.Does("RollGear", _ => new ItemInstance());
        HashSet<string> met = [];
        for (int seed = 1; seed <= 24; seed++)
        {
            (Run.Gold, Run.Blessings) = (1000, []);
            // The hero starts each meeting at 20 health, so that healing shows as a value above
            // 20.
            Hero.Health.SetShare(0.2f);
            var room = Furnish(RoomVariant.EventDilemma, seed);
            UI.Calls.Clear();

            UseAll(room);
            // Leaving keeps the meeting open, so the next use asks again. The use after the real
            // answer must not, which makes two choices for each seed.
            Pick(2);
            UseAll(room);
            string who = (string)UI.CallsOf("ShowChoice").Last()[0]!;
            // The first meeting with a stranger tries answer 1, and later ones try 0. A stranger
            // adds two pairs at most, so the eight at the end need at least four strangers within
            // 24 seeds.
            int answer = met.Contains($"{who} 1") ? 0 : 1;
            met.Add($"{who} {answer}");
            Pick(answer);
            UseAll(room);

            bool hasGained = Loot.CallsOf("Drop").Any() || Run.Blessings.Count > 0 || UI.CallsOf("ShowBoonChoice").Any();
            bool hasChanged = hasGained || Run.Gold != 1000 || Hero.Health.Current > 20f;
            Assert.True(hasChanged, $"{who} ignores answer {answer}");
            Assert.True(Hero.IsAlive, $"{who} kills");
            Assert.Equal(2, ChoicesShown());
        }

        Assert.Equal(8, met.Count);
    }

    /// <summary>Only every other swindler robs whoever threatens him, so the friend meets one after the other until it is robbed.</summary>
    [Theory]
    [InlineData("Pilgrim",  0, 980,  50f)]
    [InlineData("Swindler", 0, 960,  50f)]
    [InlineData("Swindler", 1, 980,  50f)]
    [InlineData("Spirit",   0, 1000, 35f)]
    public void AStrangerTakesItsPriceFromWhoeverMeetsIt(string who, int answer, int gold, float health)
    {
        Boons.Answers("Offer", new[] { ContentDB.Blessings.All[0] });
        Party.OpenSeat(new RunState { Gold = 1000 });
        var friend = FakeHero.SpawnFriend();
        // Half health is 50, from which the spirit takes 15. The gold cases start at 1000 and lose
        // 20 or 40.
        friend.Health.SetShare(0.5f);

        // Meet is lazy: the next floor is furnished only when the loop asks for it, after the
        // previous meeting is over. Stopping at the first loss keeps a second robbery out of the
        // expected sum.
        foreach (var room in Meet(who).Take(who == "Swindler" ? 20 : 1))
        {
            UseAll(room, friend);
            Pick(answer);
            if (Party.Friend.Run!.Gold < 1000)
                break;
        }

        Assert.Equal(gold, Party.Friend.Run!.Gold);
        Assert.Equal(health, friend.Health.Current);
    }

    [Fact]
    public void WhoRobsAPilgrimIsCursed()
    {
        var room = Meet("Pilgrim").First();
        // Read before the meeting, because the curse is checked as a difference: 0.15 less than
        // this, within a tolerance for rounding.
        float damage = Hero.Stats.Get(StatType.Damage);
        UseAll(room);
        Pick(1);
        Assert.Equal(30, ((DropSpec)Loot.CallsOf("Drop").Single()[1]!).Amount);
        Assert.Equal(damage - 0.15f, Hero.Stats.Get(StatType.Damage), 0.001f);
    }

    /// <summary>Goes from floor to floor, and into each room in which that stranger waits.</summary>
    private IEnumerable<RoomController> Meet(string who) =>
        Enumerable.Range(1, 100).Select(seed => Furnish(RoomVariant.EventDilemma, seed))
            .Where(room => room.SceneObject.FindChild(who).Exists());
}
