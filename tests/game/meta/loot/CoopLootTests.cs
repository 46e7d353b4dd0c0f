/*
 * Checks who owns, sees and may take loot when two heroes play, at one screen or online.
 * JoinFriend seats the second hero with m_FriendsRun, and Party.Act sets who is acting, which
 * decides whose a drop is. Tests then move a hero onto Spot, step the simulation, and look at the
 * pickups, both loot bags and the messages shown. Online, ownership also shows in the render
 * layers and in SeatOwned, and both must be undone when a pooled object is used again. The last
 * tests cover drops that come once a profile.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public class CoopLootTests : LootTest
{
    /// <summary>
    /// The friend's run is separate from Run, so a test can tell in whose bag a piece of gear ended
    /// up.
    /// </summary>
    private readonly RunState m_FriendsRun = new() { Config = { ClassId = "witch" } };

    [Fact]
    public void AtOneScreenGoldAndGearAreEachHerosAndEitherTakesWhatBothHaveTogether()
    {
        var friend = JoinFriend(online: false, m_FriendsRun);
        friend.Stats.AddMods("luck", StatMod.Flat(StatType.GoldFind, 0.5f));
        Loot.DropBossLoot(Spot, new BossDef { Id = "brute", IsMiniBoss = true, Gold = (80, 80), Gems = 9 });
        // The host gets 80, and the friend's 0.5 GoldFind makes 80 into 120. Groups keep the order
        // of first appearance, so the host's coins must be dropped first.
        Assert.Equal([80, 120], OnFloor<CurrencyPickup>().Where(coin => coin.Kind == PickupKind.Gold)
            .GroupBy(coin => coin.IsFriends).Select(coins => coins.Sum(coin => coin.Amount)));

        friend.Transform.Position = Spot;
        StepSeconds(5);
        // The friend stood on both pieces and took only their own. The one left is the host's.
        Assert.False(Assert.Single(OnFloor<GearPickup>()).IsFriends);
        Assert.Single(m_FriendsRun.LootBag);

        Hero.Transform.Position = Spot;
        StepSeconds(5);
        Assert.Empty(OnFloor<GearPickup>());
        Assert.Single(Run.LootBag);
        Assert.Empty(OnFloor<CurrencyPickup>());
        // 80 and 120 make 200: the gold of both heroes is picked up, whoever walked over it.
        Assert.Equal(200, Picked.Where(pickup => pickup.Kind == LootKind.Gold).Sum(pickup => pickup.Amount));
    }

    /// <summary>Of two who are hurt, the one who comes for it has it.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(0.9f)]
    public void AtOneScreenAHeartIsForWhoeverNeedsIt(float ownersHealth)
    {
        var friend = JoinFriend(online: false, m_FriendsRun);
        // The heart is dropped in the host's name, yet the friend must be able to take it, even
        // when the host is slightly hurt.
        using (Party.Act(Party.Own))
            Loot.Drop(Spot, new DropSpec(PickupKind.Health));
        Hero.Health.SetShare(ownersHealth);
        friend.Health.SetShare(0.1f);
        friend.Transform.Position = Spot;
        StepSeconds(2);

        Assert.Empty(OnFloor<CurrencyPickup>());
        // The host's share is unchanged, so the heart heals only the one who took it.
        Assert.Equal(ownersHealth, Hero.Health.Normalized);
        Assert.True(friend.Health.Normalized > 0.2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverStandsOnTheOthersWeaponReadsWhoseItIs(bool isFriendThere)
    {
        var friend = JoinFriend(online: false, m_FriendsRun);
        using (Party.Act(Party.Own))
            Loot.Drop(Spot, new DropSpec(PickupKind.Weapon));
        (isFriendThere ? friend : Hero).Transform.Position = Spot;
        StepSeconds(1);

        List<WorldText> texts = [];
        Assert.Single(OnFloor<WeaponPickup>()).SceneObject.GetAllInChildren(texts);
        // The weapon is the host's. The host reads no label on it, while the friend is told whose
        // it is.
        Assert.Equal(isFriendThere ? ["For Player 1"] : [], texts.Where(text => text.Enabled).Select(text => text.Text));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFriendReadsWhatTheWeaponBeforeThemIs(bool isForSale)
    {
        var friend = JoinFriend(online: false, m_FriendsRun);
        List<(Member Reader, object? Weapon)> cards = [];
        UI.Does("ShowWeaponPickupPrompt", call =>
        {
            // Party.Acting is noted at the time of the call, since it tells for whom the prompt is
            // shown.
            cards.Add((Party.Acting, call[0]));
            return null;
        });
        using (Party.Act(Party.Friend))
        {
            if (isForSale)
                Loot.SpawnShopItem(Spot, new DropSpec(PickupKind.Weapon), price: 0);
            else
                Loot.Drop(Spot, new DropSpec(PickupKind.Weapon));
        }
        friend.Transform.Position = Spot;
        StepSeconds(1);

        var weapon = isForSale ? Scene.Find<ShopStand>()!.WeaponForSale : OnFloor<WeaponPickup>().Single().Weapon;
        // Exactly one card is expected, for the friend, with the very weapon that lies or stands
        // there.
        Assert.Equal([(Party.Friend, weapon)], cards);
    }

    [Fact]
    public void WhatIsTheFriendsWaitsUntilTheyAreBack()
    {
        JoinFriend(online: false, m_FriendsRun);
        using (Party.Act(Party.Friend))
            Loot.Drop(Spot, new DropSpec(PickupKind.Weapon));
        // This entry lets the run remember the friend after the seat closes. Without such an
        // entry, an online guest's loot is gone after CloseSeat, as a later test shows.
        Run.Friends.Add(new FriendSeat());
        Party.CloseSeat();
        Party.Friend.Hero = null;
        Hero.Transform.Position = Spot;
        StepSeconds(1);

        List<WorldText> texts = [];
        Assert.Single(OnFloor<WeaponPickup>()).SceneObject.GetAllInChildren(texts);
        Assert.Equal("For Player 2", Assert.Single(texts, text => text.Enabled).Text);
    }

    [Fact]
    public void AnotherGuestNeitherSeesNorTakesWhatTheFirstHasLeftThere()
    {
        JoinFriend(online: true, m_FriendsRun);
        using (Party.Act(Party.Friend))
            Loot.Drop(Spot, new DropSpec(PickupKind.Gear));
        // The first guest is remembered by their run object. Opening the seat with another
        // RunState means another guest, and opening it with m_FriendsRun means the first one is
        // back.
        Run.Friends.Add(new FriendSeat { Device = "first", Run = m_FriendsRun });
        var find = Assert.Single(OnFloor<GearPickup>());

        Party.OpenSeat(new RunState());
        Party.Friend.Hero!.Transform.Position = Spot;
        StepSeconds(2);
        // While a stranger has the seat, the find stays alive but is marked for the host's eyes
        // only, even with the stranger standing on it.
        Assert.True(find.Live && find.SceneObject.Get<SeatOwned>()!.HostOnly);

        Party.OpenSeat(m_FriendsRun);
        StepSeconds(2);
        // The returned guest is known by the run and takes the find.
        Assert.False(find.Live);
    }

    [Fact]
    public void OnlineEachPlayerSeesOnlyTheirOwnLootAndAReusedPickupForgetsWhose()
    {
        JoinFriend(online: true, m_FriendsRun);
        using (Party.Act(Party.Friend.Hero))
            Loot.Drop(Spot, new DropSpec(PickupKind.Gear));
        var guests = Assert.Single(OnFloor<GearPickup>());
        Assert.True(guests.SceneObject.Get<SeatOwned>()!.GuestOnly);
        Assert.All(LayersBelow(guests), layer => Assert.Equal(Layers.GuestOnly, layer));

        Party.CloseSeat();
        Step();
        // No FriendSeat was noted in the run, so nobody can come back for this gear and it goes
        // with the seat.
        Assert.Empty(OnFloor<GearPickup>());

        using (Party.Act(Party.Own))
            Loot.Drop(Spot, new DropSpec(PickupKind.Gear));
        // The pool hands out the same object again, which is what makes the two checks below
        // meaningful: its owner mark and its layers must have been reset.
        Assert.Equal(guests, Assert.Single(OnFloor<GearPickup>()));
        Assert.False(guests.SceneObject.Get<SeatOwned>()!.GuestOnly);
        Assert.DoesNotContain(Layers.GuestOnly, LayersBelow(guests));
    }

    [Fact]
    public void ABeamThatStoodOnTheGuestsLootIsSeenByAllAfterwards()
    {
        // The template sits below an inactive parent, so it is not itself active in the scene.
        var template = new SceneObject("Beam template", new SceneObject("Templates") { Active = false });
        _ = new SceneObject("Core", template).Add<SpriteRenderer>();
        // The beam becomes a child of the object that it is called for, so it takes part in the
        // pickup's change of layer.
        Effects.Does("LootBeam", call => Pool.Spawn(template, Spot, parent: (SceneObject)call[0]!));
        JoinFriend(online: true, m_FriendsRun);
        using (Party.Act(Party.Friend.Hero))
            Loot.Drop(Spot, new DropSpec(PickupKind.Gear));
        var beam = OnFloor<GearPickup>().Single().SceneObject.FindChild("Beam template")!;
        Assert.Equal(Layers.GuestOnly, beam.Children[0].Layer);

        Loot.ClearWorldPickups();
        // The beam must leave the pickup, return to the pool and get its default layer back.
        // Otherwise the next loot to use it would have a beam on the guest's layer.
        Assert.Equal(Pool.Root, beam.Parent);
        Assert.Equal(Layers.Default, beam.Children[0].Layer);
    }

    [Fact]
    public void TheGuestsGearIsSentToTheGuest()
    {
        JoinFriend(online: true, m_FriendsRun);
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        using (Party.Act(Party.Friend.Hero))
            Loot.GiveGear(new ItemInstance { DefId = "it_any" }, Spot);

        // The gear goes to the guest's screen as a call. The bag that the host keeps for the guest
        // stays empty, and no pickup is reported here.
        Assert.Single(((Fake)(object)guest).CallsOf("GiveGear"));
        Assert.Empty(m_FriendsRun.LootBag);
        Assert.Empty(Picked);
    }

    /// <summary>
    /// At one screen there is one scythe, and online there is one for each player. If either player
    /// already has the mark, only the other gets one.
    /// </summary>
    [Theory]
    [InlineData(false, "", 1)]
    [InlineData(true, "", 2)]
    [InlineData(true, "host", 1)]
    [InlineData(true, "guest", 1)]
    public void TheReapersScytheDropsOnceAProfile(bool online, string owner, int scythes)
    {
        JoinFriend(online, m_FriendsRun);
        if (owner == "host")
            Profile.Mark(LootService.ReaperFlag);
        if (owner == "guest")
            Party.Friend.Marks = [LootService.ReaperFlag];
        var reaper = new BossDef { Id = "veyl_reaper", Gold = default, Gems = 0 };
        Loot.DropBossLoot(Spot, reaper);
        StepSeconds(2);
        var chest = Scene.Find<LootChest>()!;
        // The scythe must land clear of the chest that drops from the same boss.
        Assert.All(OnFloor<WeaponPickup>(), scythe => Assert.True(Vector2.Distance(scythe.FloorPosition, chest.Transform.Position) > 1f));

        Loot.DropBossLoot(Spot, reaper);
        Step();
        // The boss was beaten twice without a sweep, so this count covers both kills: the second
        // adds nothing.
        Assert.Equal(scythes, OnFloor<WeaponPickup>().Count(pickup => pickup.Weapon?.Base.Id == "w_veyl_scythe"));
    }

    [Fact]
    public void WhatHasComeToTheGuestIsNotedThereWhenTheFloorIsLeft()
    {
        JoinFriend(online: true, m_FriendsRun);
        var noted = new List<string>();
        Party.FlagShared += noted.Add;
        Profile.BeginFloor();
        Loot.DropBossLoot(Spot, new BossDef { Id = "veyl_reaper", Gold = default, Gems = 0 });
        // Between BeginFloor and KeepFloor the mark is held back. It is shared only once the floor
        // is kept.
        Assert.Empty(noted);

        Profile.KeepFloor();
        Assert.Equal([LootService.ReaperFlag], noted);
        Assert.True(SharedFlags.Allows(noted[0]));
    }

    /// <summary>
    /// Inactive parts are included, so a hidden sprite left on the wrong layer is found as well.
    /// </summary>
    private static List<int> LayersBelow(PickupBase pickup)
    {
        List<SpriteRenderer> parts = [];
        pickup.SceneObject.GetAllInChildren(parts, includeInactive: true);
        return parts.ConvertAll(part => part.SceneObject.Layer);
    }
}
