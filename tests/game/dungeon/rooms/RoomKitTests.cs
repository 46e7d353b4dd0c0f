/*
 * Covers the helpers that rooms use to take gold, price gear, list loot, hand out boons and draw
 * blood. A fake run service answers with m_Run, so what a test writes there is what RoomKit reads,
 * and what RoomKit pays or takes can be read back. Where two heroes matter, a second seat with its
 * own run is opened and Party.Act or Party.Each decides whose run, screen and ears a call reaches.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RoomKitTests : ContentTest
{
    private readonly RunState m_Run = new();
    private readonly FakeHero m_Hero;

    public RoomKitTests()
    {
        Fake.Register<IRunService>().Answers("InRun", true).Does("HostRun", _ => m_Run);
        m_Hero = FakeHero.SpawnHost();
    }

    /// <summary>
    /// With 29 gold, a price of 29 leaves 0 and a price of 30 is refused with the purse untouched.
    /// A price of -5 counts as paid but must not add gold.
    /// </summary>
    [Theory]
    [InlineData(0,  true,  29)]
    [InlineData(-5, true,  29)]
    [InlineData(29, true,  0)]
    [InlineData(30, false, 29)]
    public void GoldIsPaidInFullOrNotAtAll(int price, bool isPaid, int left)
    {
        m_Run.Gold = 29;
        Assert.Equal(isPaid, RoomKit.PayGold(price));
        Assert.Equal(left, RoomKit.Gold);
    }

    /// <summary>What the world plays, both hear.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyWhoeverIsRefusedHearsIt(bool isGuest)
    {
        var audio = Fake.Register<IAudioService>();
        var guest = new HeardCues();
        // Both runs are new and hold no gold, so a price of 1 is refused whoever is acting.
        Party.OpenSeat(new RunState());
        Party.Friend.IsOnline = true;
        IPlayer friend = FakeHero.SpawnFriend();

        using (Party.Act(isGuest ? friend : m_Hero))
            Assert.False(RoomKit.PayGold(1));

        // A refusal must not go through the world's sound, which both would hear. The host gets it
        // as a UI sound, the guest as a cue sent to it alone.
        Assert.Empty(audio.CallsOf("PlaySfx"));
        Assert.Equal(isGuest ? 0 : 1, audio.CallsOf("PlayUi").Count());
        Assert.Equal(isGuest ? 1 : 0, guest.Of<SoundCue>().Count());
    }

    /// <summary>
    /// A level below zero is priced like level 0: -9 and 0 both give 2 for a common item.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Common,    0,  2)]
    [InlineData(Rarity.Common,    -9, 2)]
    [InlineData(Rarity.Common,    1,  3)]
    [InlineData(Rarity.Rare,      10, 16)]
    [InlineData(Rarity.Legendary, 20, 52)]
    public void GearSellsByRarityAndLevel(Rarity rarity, int level, int gold) =>
        Assert.Equal(gold, RoomKit.SellValue(new ItemInstance { Rarity = rarity, ItemLevel = level }));

    [Fact]
    public void OnlyLootThatLiesInNoBagIsOnOffer()
    {
        var exclusive = ContentDB.Items.All.First(item => item.IsExclusive);
        ItemInstance loose = new() { DefId = "none" }, rare = new() { Rarity = Rarity.Rare }, special = new() { DefId = exclusive.Id };
        // The only item here with a Uid set. It lies in the loot bag with the others, yet neither
        // call may offer it.
        ItemInstance owned = new() { Uid = 7 };
        m_Run.LootBag = [loose, rare, special, owned];
        Profile.Load();

        // The list starts with a leftover entry to show that UnwornLoot clears it before filling
        // it.
        List<ItemInstance> offered = [owned];
        RoomKit.UnwornLoot(offered, Rarity.Uncommon, includeExclusives: false);
        // The rare item is above the Uncommon limit and the special one is an exclusive, which
        // leaves one. Raising the limit to Mythic and letting exclusives in brings both back, in
        // the order of the bag.
        Assert.Equal([loose], offered);

        RoomKit.UnwornLoot(offered, Rarity.Mythic, includeExclusives: true);
        Assert.Equal([loose, rare, special], offered);
    }

    [Fact]
    public void EveryHeroOfThePartyIsRewardedInItsOwnRun()
    {
        foreach (var _ in Party.Each)
            RoomKit.GiveGold(5);
        Assert.Equal(5, m_Run.Gold);

        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend();
        // Acting as the friend around the loop must not send all the gold to the friend:
        // Party.Each switches to each hero in turn, so the host goes from 5 to 10 and the friend
        // from 0 to 5.
        using (Party.Act(friend))
        {
            foreach (var _ in Party.Each)
                RoomKit.GiveGold(5);
        }

        Assert.Equal(10, m_Run.Gold);
        Assert.Equal(5, Party.Friend.Run!.Gold);
    }

    [Fact]
    public void ABoonIsOfferedOnACardOrElseGivenAtOnce()
    {
        var boon = ContentDB.Blessings.All[0];
        var boons = Fake.Register<IBlessingService>().Answers("Offer", new[] { boon });
        var ui = Fake.Register<IUIService>();

        Assert.True(RoomKit.GrantRandomBoon(new Rng(1), cursed: false));
        // Showing the card applies nothing yet; the boon waits for the callback passed as the
        // second argument of ShowBoonChoice.
        Assert.Empty(boons.CallsOf("Apply"));
        ((Action<BlessingDef?>)ui.CallsOf("ShowBoonChoice").Single()[1]!)(null);
        // The callback was given null, meaning no pick, and the offered boon is applied all the
        // same.
        Assert.Equal([boon], boons.CallsOf("Apply").Single());

        // When the card can't be shown, the boon is applied at once, the call still reports
        // success, and one warning is logged.
        ui.Fails("ShowBoonChoice");
        Assert.True(RoomKit.GrantRandomBoon(new Rng(1), cursed: false));
        Assert.Equal(2, boons.CallsOf("Apply").Count());
        Assert.Single(Warnings);
    }

    [Fact]
    public void ABoonCanBeGrantedUpToItsStacks()
    {
        Fake.Register<IBlessingService>();
        var boon = ContentDB.Blessings.All.First(boon => boon.MaxStacks == 2);

        // The stacks are set by hand because the blessing service is a fake. With a limit of 2,
        // one stack leaves room for another and two don't; an unknown id is refused as well.
        m_Run.Blessings[boon.Id] = 1;
        Assert.True(RoomKit.GrantBoon(boon.Id));
        m_Run.Blessings[boon.Id] = 2;
        Assert.False(RoomKit.GrantBoon(boon.Id));
        Assert.False(RoomKit.GrantBoon("none"));
    }

    [Fact]
    public void BloodIsPaidAsNamedWhateverProtectsOrWeakensTheHero()
    {
        // The hero has 100 health. At 26 a cost of 25 would leave 1, which is refused; at 26.5 it
        // leaves 1.5, which is allowed.
        m_Hero.Health.SetShare(0.26f);
        Assert.False(RoomKit.CanBleed(m_Hero, 0.25f));
        m_Hero.Health.SetShare(0.265f);
        Assert.True(RoomKit.CanBleed(m_Hero, 0.25f));

        m_Hero.Health.GrantInvulnerability(9f);
        m_Hero.Health.VulnerabilityMultiplier = 2f;
        RoomKit.Bleed(m_Hero, 0.25f, source: null);
        // Exactly 25 is gone from 26.5. Invulnerability would have kept it at 26.5, and the
        // doubled damage would have asked for 50.
        Assert.Equal(1.5f, m_Hero.Health.Current, 0.01f);
    }
}
