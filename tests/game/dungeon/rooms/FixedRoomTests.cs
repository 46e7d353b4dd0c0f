/*
 * Covers the rooms that are furnished rather than fought over: exit, shop, treasure, shrines,
 * secret rooms, captives and saint altars. The constructor registers loot, UI and run fakes and
 * loads the profile; a test then sets answers, run values or flags before it furnishes, because
 * the contents are decided while the room is built. Furnish yields a room of the wanted kind,
 * UseAll works what stands in it, and the outcome is read from recorded calls, events, hero stats
 * and Profile.Data.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class FixedRoomTests : FloorTest
{
    private readonly Fake m_Loot;
    private readonly Fake m_UI;
    /// <summary>
    /// The fake run service hands out this same object as HostRun, so a test changes the run by
    /// writing to it. With three sigils no more are lacking, as the act 9 row of the secret room
    /// table shows.
    /// </summary>
    private readonly RunState m_Run = new() { Sigils = 3 };

    public FixedRoomTests()
    {
        m_Loot = Fake.Register<ILootService>();
        m_UI = Fake.Register<IUIService>();
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run).Answers("ItemLevel", 12);
        // Profile.Data is static and several tests set flags in it, so it is loaded again before
        // each test.
        Profile.Load();
    }

    private IEnumerable<object?> Toasts => m_UI.CallsOf("ShowToast").Select(call => call[0]);

    [Fact]
    public void TheExitLeadsToTheNextFloor()
    {
        // Takes the place of the run fake from the constructor and is kept in a local so that its
        // calls can be read.
        var run = Fake.Register<IRunService>();
        Build();
        Visit(RoomOf(RoomType.Exit));
        StepSeconds(2);

        UseAll(RoomOf(RoomType.Exit));
        Assert.Single(run.CallsOf("AdvanceFloor"));
    }

    // What is rolled for weapon, potion and gear, the gloom, and the prices from left to right.
    [Theory]
    [InlineData(true,  6, "Weapon 50, Potion 20, Gear 75, Key 30")]
    [InlineData(true,  7, "Weapon 75, Potion 25, Gear 110, Key 45")]
    [InlineData(false, 0, "Key 30, Key 30, Key 30, Key 30")]
    public void AShopSellsWhatItCanGet(bool isStocked, int gloom, string wares)
    {
        // Gloom 6 and 7 lie on either side of a price step: a key goes from 30 to 45, a weapon
        // from 50 to 75.
        m_Run.Config.GloomTier = gloom;
        // Without these answers the rolls yield nothing to sell, and all four stands fall back to
        // a key at 30.
        if (isStocked)
        {
            m_Loot.Answers("RollWeapon", new WeaponDef { Id = "w", Rarity = Rarity.Uncommon }).Answers("RollPotion", new PotionDef())
                .Answers("RollGear", new ItemInstance { Rarity = Rarity.Uncommon });
        }

        Furnish(RoomType.Shop);

        // Sorted by x, because the order of the calls need not be the order of the stands.
        // Argument 2 is the price.
        var stands = m_Loot.CallsOf("SpawnShopItem").OrderBy(call => ((Vector2)call[0]!).X)
            .Select(call => $"{((DropSpec)call[1]!).Kind} {call[2]}");
        Assert.Equal(wares, string.Join(", ", stands));
        Assert.All(m_Loot.CallsOf("RollGear"), call => Assert.Equal(12, ((LootContext)call[0]!).ItemLevel));
    }

    [Fact]
    public void TheCursedChestCursesWhoeverOpensItOnceAndForTheRun()
    {
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        var room = Furnish(RoomType.Treasure, RoomVariant.TreasureCursed);
        // The curse depends on the distance between the opened chest and this spot: 1.6 away is
        // ignored, 1.4 counts.
        var chest = (Vector2)m_Loot.CallsOf("SpawnChest").Last()[0]!;
        void Open(float distance)
        {
            // The event is published with the friend acting, and the curse must land in the
            // friend's stats and run, not in the host's.
            using (Party.Act(friend))
                EventBus.Publish(new ChestOpenedEvent("wood", chest + distance * Vector2.Right, friend));
        }

        Open(1.6f);
        Assert.Empty(Toasts);
        Open(1.4f);
        Open(0f);
        Assert.Single(Toasts);
        Assert.True(friend.Stats.HasSource("event.chest.curse"));
        Assert.Single(Party.Friend.Run!.Curses["event.chest.curse"]);

        // After the teardown an opening at the very same spot must stay without effect, so the old
        // room may no longer react to chest events.
        room.Teardown();
        Furnish(RoomType.Treasure);
        Open(0f);
        Assert.Single(Toasts);
    }

    /// <summary>
    /// The price is 20 of 100 health. From 21 it would leave 1 and is refused; from 21.5 it leaves
    /// 1.5 and is taken.
    /// </summary>
    [Theory]
    [InlineData(0.21f, false)]
    [InlineData(0.215f, true)]
    public void ABloodShrineTakesItsPriceAndAlwaysGivesABoon(float health, bool isPaid)
    {
        var boons = Fake.Register<IBlessingService>().Answers("Offer", new[] { ContentDB.Blessings.All[0] });
        var room = Furnish(RoomType.Shrine, RoomVariant.ShrineBlood);
        Hero.Health.SetShare(health);
        // Showing the choice fails, yet a hero who has paid must still get one boon; the failure
        // ends up as a single warning.
        m_UI.Fails("ShowBoonChoice");

        UseAll(room);
        UseAll(room);

        Assert.Equal(isPaid ? 1.5f : 100f * health, Hero.Health.Current, 0.01f);
        Assert.Equal(isPaid ? 1 : 0, boons.CallsOf("Apply").Count());
        Assert.Equal(isPaid ? 1 : 0, Warnings.Count());
    }

    [Fact]
    public void AnAltarWaitsForTheChoiceAndIsThenSpent()
    {
        var boon = ContentDB.Blessings.All[0];
        var boons = Fake.Register<IBlessingService>().Answers("Offer", Array.Empty<BlessingDef>());
        var room = Furnish(RoomType.Shrine, RoomVariant.ShrineBoon);

        // An empty offer asks nothing and must not spend the altar, or the uses below would have
        // no effect.
        UseAll(room);
        Assert.Empty(m_UI.CallsOf("ShowBoonChoice"));

        // The null entry has to be filtered out, so the question holds the one real boon.
        boons.Answers("Offer", new[] { null, boon });
        UseAll(room);
        // A second use while the question is still open must not ask again, which Single checks
        // below.
        UseAll(room);
        var question = m_UI.CallsOf("ShowBoonChoice").Single();
        Assert.Equal([boon], (BlessingDef[])question[0]!);
        Assert.Equal(false, boons.CallsOf("Offer").Last()[2]);

        // Whoever asked has dropped out.
        ((Action<BlessingDef?>)question[1]!)(null);
        // The null answer has released the altar, so this use asks a second time. Choosing the
        // boon then spends it, and the use after that adds neither a question nor a boon.
        UseAll(room);
        ((Action<BlessingDef?>)m_UI.CallsOf("ShowBoonChoice").Last()[1]!)(boon);
        UseAll(room);
        Assert.Equal([boon], boons.CallsOf("Apply").Single());
        Assert.Equal(2, m_UI.CallsOf("ShowBoonChoice").Count());
    }

    [Fact]
    public void OnlyTheOnlineGuestRerollsAndOnlyOnceARun()
    {
        Fake.Register<IBlessingService>().Answers("Offer", ContentDB.Blessings.All.Take(3).ToArray());
        Party.Friend.IsOnline = true;
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        var room = Furnish(RoomType.Shrine, RoomVariant.ShrineBoon);

        UseAll(room, friend);
        // Argument 2 says whether a reroll is on offer and argument 3 is the callback that
        // performs it. Rerolling marks the guest's run and shows the choice again, this time
        // without the offer.
        var question = m_UI.CallsOf("ShowBoonChoice").Single();
        Assert.Equal(true, question[2]);

        ((Action)question[3]!)();
        Assert.True(Party.Friend.Run!.BoonRerollUsed);
        Assert.Equal(false, m_UI.CallsOf("ShowBoonChoice").Last()[2]);
    }

    [Fact]
    public void AWaterShrineKeepsForAnEmptyFlask()
    {
        var flask = Fake.Register<IPotionService>().Answers("FlaskMaxCharges", 2).Answers("FlaskCharges", 2);
        var room = Furnish(RoomType.Shrine, RoomVariant.ShrineMana);

        // With 2 of 2 charges the shrine does nothing and stays unspent.
        UseAll(room);
        flask.Answers("FlaskCharges", 1);
        UseAll(room);
        // The fake still reports 1 of 2 charges after the refill, so it is the spent shrine, not a
        // full flask, that prevents a second one.
        UseAll(room);

        Assert.Single(flask.CallsOf("RefillFlask"));
    }

    //                                                                 biome, act, sigils, known
    [Theory]
    [InlineData("crypts", 1, 1, "",                                    "Caged_pilgrim, Lectern")]
    [InlineData("crypts", 1, 0, "",                                    "Sigil, Caged_pilgrim, Lectern")]
    [InlineData("crypts", 1, 1, "npc.pilgrim",                         "Lectern, Chest")]
    [InlineData("sewers", 2, 0, "",                                    "Sigil, BeakedMask, Lectern")]
    [InlineData("sewers", 2, 2, "secret.beaked_mask",                  "Caged_magic_shopkeeper, Lectern")]
    [InlineData("sewers", 9, 3, "secret.beaked_mask",                  "Lectern, Chest")]
    public void ASecretRoomHoldsWhatIsLacking(string biome, int act, int sigils, string known, string finds)
    {
        // Act, sigils and flags must be in place before Furnish. In act 1 a sigil lies here with
        // none in hand and is missing with one; once the pilgrim is known, a chest takes the place
        // of the cage.
        m_Run.Act = act;
        m_Run.Sigils = sigils;
        Profile.Data.SetFlag(known);

        var room = Furnish(RoomType.Secret, biome: biome);

        // Cages, mask and lectern are scene objects, while chests and sigils exist just as calls
        // on the loot fake, so both sources are joined. The last filter keeps what lies within
        // this room, and sorting both sides makes the order irrelevant.
        var things = room.SceneObject.Children.ToArray().Select(child => (At: child.Transform.Position, child.Name))
            .Where(thing => thing.Name is "BeakedMask" or "Lectern" || thing.Name.StartsWith("Caged"))
            .Concat(m_Loot.Calls.Where(call => call.Name == "SpawnChest").Select(call => (At: (Vector2)call.Arguments[0]!, Name: "Chest")))
            .Concat(m_Loot.CallsOf("Drop").Where(call => call[1] is DropSpec { Kind: PickupKind.Sigil })
                .Select(call => (At: (Vector2)call[0]!, Name: "Sigil")))
            .Where(thing => room.Bounds.Contains(CellGrid.WorldToCell(thing.At)));
        Assert.Equal(finds.Split(", ").Order(), things.Select(thing => thing.Name).Order());
    }

    [Fact]
    public void ARiftHoldsAChestOfItsOwn()
    {
        Build("rift_flesh", act: 3);
        // Reads the chest calls of the whole floor as Build left them, so one chest of kind "rift"
        // among others is enough.
        Assert.Contains(m_Loot.CallsOf("SpawnChest"), static call => call is [_, "rift", ..]);
    }

    [Fact]
    public void TheMaskOpensItsClassAndAPageThatWasReadCountsAsFound()
    {
        var heroes = Fake.Register<IProgressionService>();
        UseAll(Furnish(RoomType.Secret, biome: "sewers"));

        Assert.Equal("plague", heroes.CallsOf("UnlockClassFree").Single()[0]);
        // The lectern must mark exactly one page as found; Single fails on none as well as on two.
        Assert.Single(ContentDB.Lore.All, static page => Profile.Data.HasFlag(page.FoundFlag));
    }

    [Fact]
    public void ACaptiveIsFreedOnceAndForGoodAndForBoth()
    {
        var found = Hear<SecretFoundEvent>();
        var shared = new List<string>();
        Party.FlagShared += shared.Add;
        FakeHero.SpawnFriend();
        Build();
        var room = RoomOf(RoomType.Treasure);
        Assert.Null(RescueCage.ForTreasure(Floor));

        Build();
        room = RoomOf(RoomType.Treasure);
        // The cage is used twice, but one discovery event and one shared flag are expected below.
        UseAll(room);
        UseAll(room);
        // The cage is still there 0.8 seconds after the use and gone by 1.3 seconds, so freeing
        // takes time and needs the clock to run.
        StepSeconds(0.8);
        Assert.Contains(room.SceneObject.Children.ToArray(), child => child.Name == "Caged_alchemist");
        StepSeconds(0.5);

        Assert.DoesNotContain(room.SceneObject.Children.ToArray(), child => child.Name == "Caged_alchemist");
        Assert.Equal("npc.alchemist", Assert.Single(found).SecretId);
        Assert.Equal("npc.alchemist", Assert.Single(shared));
        // The captive stays free beyond this floor: a newly built one must not hold the cage
        // again.
        Build();
        Assert.DoesNotContain(RoomOf(RoomType.Treasure).SceneObject.Children.ToArray(), child => child.Name == "Caged_alchemist");
    }

    [Fact]
    public void TheSaintGivesHisArmourAtThePartysThirdPrayerOrAsSoonAsHeCan()
    {
        var (hosts, friends) = (new RunState(), new RunState { Config = { ClassId = "witch" } });
        Fake.Register<IRunService>().Answers("InRun", true).Does("HostRun", _ => hosts);
        Party.OpenSeat(friends);
        var friend = FakeHero.SpawnFriend();
        var found = Hear<SecretFoundEvent>();
        // Grant fails at first, so the third prayer announces the secret and leaves a warning but
        // brings no armour.
        var rewards = Fake.Register<IRewardService>().Fails("Grant");
        var altars = new SceneObject("Altars");
        void Pray()
        {
            // Altars are created anew for each prayer under the same parent. Those that can be
            // used are listed before the first is touched, because a prayer may change which ones
            // still can.
            SaintAltars.Create(altars, default);
            List<WorldInteractable> uses = [];
            altars.GetAllInChildren(uses);
            foreach (var use in uses.Where(use => use.CanInteract).ToList())
                use.Interact(Hero);
        }

        Pray();
        // The friend's prayer counts towards the same total: host, friend and host again make
        // three.
        using (Party.Act(friend))
            Pray();
        Assert.Empty(found);
        Pray();
        Assert.Equal("saints_ember", Assert.Single(found).SecretId);
        Assert.Single(Warnings);
        var answers = Toasts.Distinct().Count();

        // From here on Grant works and puts the skin into the profile, so the fourth prayer
        // delivers what the third could not.
        rewards.Does("Grant", arguments =>
        {
            Profile.Data.OwnedSkins.Add(((RewardDef)arguments[0]!).Id!);
            return null;
        });
        Pray();
        Assert.Equal(answers + 1, Toasts.Distinct().Count());

        // There is nothing left to count for.
        Pray();
        Assert.DoesNotContain("3", $"{Toasts.Last()}");
        Assert.Equal(["skin_knight_ashen_saint"], Profile.Data.OwnedSkins.FindAll(skin => skin.Contains("saint")));
        // One failed and one successful grant: the fifth prayer finds the skin owned and must not
        // ask for it again.
        Assert.Equal(2, rewards.CallsOf("Grant").Count());
        Assert.Single(found);
    }

    [Fact]
    public void ANewKindOfRoomIsAnnouncedOnceIfItWasHidden()
    {
        // A variant whose name starts with Event needs a localized name; one added without it
        // fails here and is named in the message.
        foreach (var kind in Enum.GetValues<RoomVariant>().Where(kind => $"{kind}".StartsWith("Event", StringComparison.Ordinal)))
            Assert.True(Localization.Loc.Has(EventDiscovery.NameKey(kind)), $"{kind} has no name");
        Assert.Null(EventDiscovery.NameKey(RoomVariant.ShrineBoon));

        // Meeting the smith in the open already makes it known, so finding it hidden later shows
        // no toast. The nest is first met hidden and does.
        EventDiscovery.Notify(RoomVariant.EventSmith, secret: false);
        EventDiscovery.Notify(RoomVariant.EventSmith, secret: true);
        Assert.Empty(Toasts);
        EventDiscovery.Notify(RoomVariant.EventNest, secret: true);
        Assert.Single(Toasts);
    }

    /// <summary>On a new floor.</summary>
    private RoomController Furnish(RoomType type, RoomVariant variant = RoomVariant.Default, string biome = "crypts")
    {
        Build(biome);
        // Cleared after Build, since the floor's other rooms have dropped and sold things too;
        // what remains is recorded by Refurnish alone.
        m_Loot.Calls.Clear();
        return Refurnish(type, variant);
    }
}
