/*
 * Checks what a hosting game tells its guest during a run, and what it does with the guest's own
 * messages. The constructor hosts, starts a seeded run and connects only once the floor stands.
 * Each test then calls Enter, which introduces a device and waits for the first display snapshot,
 * changes the host's state or publishes an event, and reads the messages that reach the peer. Hear
 * takes a message out of those received, oldest first, so a test must read past earlier ones to
 * see a change. Party.Friend is the guest's seat in the run, and CoopService.Friend its hero.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest is told of the run that it plays in this game.</summary>
public sealed class HostedRunTests : OnlineTest
{
    public HostedRunTests()
    {
        HostGame();
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        // The state alone is not enough: the tests need a run service that has its run.
        StepUntil(() => State == GameState.Run && GameServices.Get<IRunService>()!.InRun);
        Step(60);

        // Not before: while a slow machine builds the floor, the line would be given up.
        Connect();
    }

    [Fact]
    public void AGiftIsGivenAgainToTheDeviceThatComesBackAndToNoOther()
    {
        Enter("phone");
        Party.Friend.Screen!.GiveGear(new ItemInstance { DefId = ContentDB.Items.All[0].Id });
        Party.Friend.Screen!.GiveGear(new ItemInstance { DefId = ContentDB.Items.All[1].Id });
        var (nonce, first, _) = HearGift();
        var (_, second, item) = HearGift();
        // A gift is settled only by its nonce and its key together. The wrong nonce leaves the
        // second gift open, while the right one settles the first.
        Acknowledge(nonce + 1, second);
        Acknowledge(nonce, first);
        Step(10);

        Return("phone");
        // The unsettled gift comes back under the same nonce and key, so that the device can tell
        // a repeat from a new find.
        Assert.Equal((nonce, second, item), HearGift());

        // Another device gets nothing, and its visit must not use up what is still owed to the
        // phone.
        Return("tablet");
        Step(20);
        Assert.False(HasHeard(UiKind.Gear));
        Return("phone");
        Assert.Equal((nonce, second, item), HearGift());
    }

    /// <summary>The friend's disk was full for hours. All at once would be more than its game takes from a host.</summary>
    [Fact]
    public void WhatAnEveningHasBroughtIsGivenAgainPieceByPiece()
    {
        Enter("phone");
        for (int find = 0; find < 60; find++)
            Party.Friend.Screen!.GiveGear(new ItemInstance { DefId = ContentDB.Items.All[0].Id });
        // All 60 gifts are heard but none is acknowledged, so the host still owes every one of
        // them.
        for (int find = 0; find < 60; find++)
            HearGift();

        Return("phone");
        HearGift();
        // After the first repeat, 30 frames pass without another; the next one comes only later.
        PlayOn(30);
        Assert.False(HasHeard(UiKind.Gear));
        HearGift();
    }

    [Fact]
    public void TheGuestIsToldOfWhatItHasAPartIn()
    {
        Enter("phone");
        var enemy = ContentDB.Enemies.All[0];
        var boss = ContentDB.Bosses.All[0];
        // The first two events must not be told: the host's own chest, and a boss's death, which
        // has a message of its own. As messages are heard in order, reading the elite's death
        // first proves that both were left out.
        EventBus.Publish(new ChestOpenedEvent("wood", default, Party.Own.Hero));
        EventBus.Publish(new EnemyKilledEvent(null, boss, default, IsElite: false, IsBoss: true, null));
        EventBus.Publish(new EnemyKilledEvent(enemy, null, default, IsElite: true, IsBoss: false, null));
        EventBus.Publish(new ChestOpenedEvent("gold", default, Party.Friend.Hero));

        var killed = Hear(UiKind.Progress);
        Assert.Equal(((byte)ProgressKind.EnemyKilled, enemy.Id, true), (killed.Byte(), killed.String(), killed.Bool()));
        var opened = Hear(UiKind.Progress);
        Assert.Equal(((byte)ProgressKind.ChestOpened, "gold"), (opened.Byte(), opened.String()));
        Assert.False(HasHeard(UiKind.Progress));

        // The host picks up both. The gold is not passed on to the guest, but the sigil is.
        using (Party.Act(Party.Own))
        {
            foreach (var kind in (LootKind[])[LootKind.Gold, LootKind.Sigil])
                EventBus.Publish(new LootPickedEvent(kind, 1, Id: null, Rarity.Common, Party.Own.Hero));
        }

        var found = Hear(UiKind.Progress);
        Assert.Equal(((byte)ProgressKind.LootPicked, (byte)LootKind.Sigil), (found.Byte(), found.Byte()));

        // The host took no hit but the friend did. The guest must hear the friend's flag, hence
        // false here and for the room below.
        EventBus.Publish(new BossDefeatedEvent(boss, Seconds: 60f, NoHit: true, NoHitOfFriend: false));
        var defeated = Hear(UiKind.Progress);
        Assert.Equal(((byte)ProgressKind.BossDefeated, boss.Id, false), (defeated.Byte(), defeated.String(), defeated.Bool()));
        EventBus.Publish(new RoomClearedEvent(RoomType.Combat, RoomIndex: 0, NoHit: true, Seconds: 60f, NoHitOfFriend: false));
        var cleared = Hear(UiKind.Progress);
        Assert.Equal(((byte)ProgressKind.RoomCleared, (byte)RoomType.Combat, false), (cleared.Byte(), cleared.Byte(), cleared.Bool()));

        Party.ShareFlag("npc.alchemist");
        Assert.Equal("npc.alchemist", Hear(UiKind.Flag).String());
    }

    [Fact]
    public void TheGuestLearnsOfACurseAndIsToldOnce()
    {
        Enter("phone");
        // A guest without curses is first sent an empty list, which must be read before the change
        // can be seen.
        Assert.Empty(GuestLoadout.ReadMods(Hear(UiKind.Curses)));
        var weakness = StatMod.Pct(StatType.Damage, -0.15f);
        // Written straight into the seat, with no event, so the host has to notice the difference
        // by itself.
        Party.Friend.Run!.Curses["chest"] = [weakness];

        Assert.Equal([weakness], GuestLoadout.ReadMods(Hear(UiKind.Curses)));
        Step(20);
        Assert.False(HasHeard(UiKind.Curses));
    }

    [Fact]
    public void TheGuestLearnsHowOftenItHasABoon()
    {
        Enter("phone");
        // The message begins with the number of different boons, here none.
        Assert.Equal(0u, Hear(UiKind.Boons).VarUInt());
        for (uint stacks = 1; stacks <= 2; stacks++)
        {
            // Acting as the friend makes the service apply the boon to the guest instead of the
            // host.
            using (Party.Act(CoopService.Friend!))
                GameServices.Get<IBlessingService>()!.Apply(ContentDB.Blessings["b_light_feet"]);
            var boons = Hear(UiKind.Boons);
            // The count of different boons stays 1 while the stacks go from 1 to 2.
            Assert.Equal((1u, "b_light_feet", stacks), (boons.VarUInt(), boons.String(), boons.VarUInt()));
        }
    }

    [Fact]
    public void TheGuestSeesAndAimsAtTheBoss()
    {
        Enter("phone");
        List<GuestFoe> foes = [];
        NetFoes.Read(Hear(CoopMessage.FoeList), foes);
        Assert.Empty(foes);
        var place = CoopService.Friend!.Position;
        var boss = GameServices.Get<IBossService>()!.Spawn(ContentDB.Bosses.All[0], place, new Rect(place - Vector2.One, 2f * Vector2.One))!;
        StepUntil(() => !boss.IsIntroPlaying);
        PlayOn(20);
        Assert.True(HasHeard(CoopMessage.FoeList));
        NetFoes.Read(Hear(CoopMessage.FoeList), foes);
        Assert.Single(foes);

        boss.Health.SetShare(0.5f);
        // Each try takes the next snapshot, so those written before the boss was hurt are passed
        // over.
        StepUntil(() => GuestHud.Read(Hear(CoopMessage.HudSnapshot)) is { BossId.Length: > 0, Boss01: > 0.4f and < 0.6f });
    }

    [Fact]
    public void TheGuestsMapAndItsWallsFollowTheHosts()
    {
        Enter("phone");
        // These two take the first map and the first walls out of the way, so that what is heard
        // below comes from the changes.
        Hear(CoopMessage.MapUpdate);
        Hear(CoopMessage.WallGrid);
        var floor = ((DungeonService)GameServices.Get<IDungeonService>()!).Floor!;

        // A gate shuts where the friend stands.
        var (x, y) = Vector2Int.Floor(CoopService.Friend!.Position);
        floor.Grid.FlagRect(new RectInt(x, y, 1, 1), CellFlags.Gate);
        Hear(CoopMessage.WallGrid);

        // The host's own move opens the room on the guest's map too: the two share what they have
        // explored.
        Party.Own.Hero!.Teleport(floor.Rooms[1].Center);
        var map = new GuestMap();
        map.Read(Hear(CoopMessage.MapUpdate));
        Assert.True(map.Minimap[1].Visited);
    }

    /// <summary>The two have nothing alike, so that whatever is taken from the host shows.</summary>
    [Fact]
    public void TheGuestsDisplayTellsOfItsOwnHeroAndPurse()
    {
        Enter("phone");
        var (run, seat, friend) = (GameServices.Get<IRunService>()!.HostRun!, Party.Friend.Run!, CoopService.Friend!);
        (run.Gold, run.Keys, run.FlaskCharges, seat.Gold, seat.Keys, seat.FlaskCharges) = (11, 12, 1, 21, 22, 2);
        friend.Weapons.PickUp(ContentDB.Weapons["w_longbow"]);
        friend.Health.SetShare(0.5f);
        // With a longbow in hand and another at its feet, the guest must be offered a swap and
        // sent a comparison.
        using (Party.Act(friend))
            GameServices.Get<ILootService>()!.Drop(friend.Position, new DropSpec(PickupKind.Weapon, Id: "w_longbow"));

        var hud = default(GuestHud);
        StepUntil(() => (hud = GuestHud.Read(Hear(CoopMessage.HudSnapshot))) is { Gold: 21, Prompt.Length: > 0 });
        Assert.StartsWith("Swap for", hud.Prompt);
        StepUntil(() => Hear(UiKind.Compare).String() == "w_longbow");
        Assert.Equal((22, 2, run.FloorInAct), (hud.Keys, hud.Flask, hud.Floor));
        Assert.Equal(friend.Health.Current, hud.Health, tolerance: 2f);
        Assert.Contains("w_longbow", new[] { hud.Weapon0, hud.Weapon1 });
    }

    [Fact]
    public void AFallenGuestHopesForHelpOnlyWhileTheHostStands()
    {
        Enter("phone");
        CoopService.Friend!.Health.Kill();
        // The guest is down but not lost, as the host can still help. Once the host falls too, the
        // same snapshot field turns to lost.
        StepUntil(() => GuestHud.Read(Hear(CoopMessage.HudSnapshot)) is { Down: true, Lost: false });
        Party.Own.Hero!.Health.Kill();
        StepUntil(() => GuestHud.Read(Hear(CoopMessage.HudSnapshot)) is { Down: true, Lost: true });
    }

    /// <summary>
    /// A guest who left on purpose will not return, so the host does not wait. After a timeout it
    /// lies there until the friend is back.
    /// </summary>
    [Theory]
    [InlineData("left", false)]
    [InlineData("timeout", true)]
    public void AHostWhoLiesThereWaitsForAFriendWhoseLineHasFailed(string reason, bool waits)
    {
        Enter("phone");
        var host = Party.Own.Hero!;
        host.Health.Kill();
        Other.Shutdown(reason);
        StepUntil(static () => !Session.HasGuest);
        Step(2);
        Assert.Equal(waits, Party.Own.AwaitsHelp);
        if (!waits)
            return;

        // Somebody else looks in, and goes again.
        Return("tablet");
        HangUp();
        StepUntil(static () => !Session.HasGuest);
        Step(2);
        Assert.True(Party.Own.AwaitsHelp);

        Return("phone");
        // Standing beside the fallen host is enough to raise it, with no further message from the
        // guest.
        CoopService.Friend!.Teleport(host.Position);
        StepUntil(() => host.IsAlive);
    }

    /// <summary>A guest could tell of it without end, and the host's game would stand still.</summary>
    [Fact]
    public void TheGuestsHeroIsMadeAnewOnceAFrameAtMost()
    {
        Enter("phone");
        // Lets the changes that come with entering pass before the count begins.
        PlayOn(30);
        var friend = CoopService.Friend!;
        int changes = 0;
        friend.Stats.Changed += () => changes++;
        for (int told = 0; told < 200; told++)
            Say(CoopMessage.LoadoutUpdate, GuestLoadout.Capture("knight").Write);
        PlayOn(3);
        // Rebuilding for each message would give at least 200 changes. Three frames, each with at
        // most one rebuild, stay within 10, and 1 proves that the loadout was taken at all.
        Assert.InRange(changes, 1, 10);

        // A second hello on the same line must not replace the hero.
        SayHello(Hello.OfThisDevice());
        PlayOn(3);
        Assert.Same(friend, CoopService.Friend);
    }

    [Fact]
    public void TheGuestsDisplayTellsWhenAWayOutHearsAPress()
    {
        Enter("phone");
        var portal = new SceneObject("Portal", null, CoopService.Friend!.Position);
        // The portal appears under the hero's feet, so the prompt shows at once. UseWaits must be
        // seen first as true and then as false, in that order.
        WorldInteractable.Add(portal, "ui.dungeon.prompt.talk", null, radius: 0.5f, default, UsePriority.Portal, isForGood: true);
        foreach (bool waits in (bool[])[true, false])
            StepUntil(() => GuestHud.Read(Hear(CoopMessage.HudSnapshot)) is { Prompt.Length: > 0 } hud && hud.UseWaits == waits);
    }

    [Fact]
    public void AVictorysAdviceReachesTheGuest()
    {
        Enter("phone");
        var runs = GameServices.Get<IRunService>()!;
        // Must be set before the run is finished, as the advice is chosen from what the run holds
        // by then.
        runs.HostRun!.Sigils = 2;
        runs.FinishRun(won: true);

        Assert.Equal("ui.core.tip.8", RunSummary.Read(Hear(PresentationKind.RunEnded), "knight", seconds: 60).Result.DeathTipKey);
    }

    [Fact]
    public void TheRunsEndTellsWhatTheGuestsOwnSeatHeld()
    {
        Enter("phone");
        Party.Friend.Run!.Gold = 7;
        Party.Friend.Run.Gems = 2;
        Party.Friend.Run.EmberShards["osric"] = 4;

        // Whoever is cut off now is paid by this.
        StepUntil(() => RunSummary.Read(Hear(UiKind.Account), "knight", seconds: 60).Result.GoldEarned == 7);
        // Left open when the run is abandoned, so that the end of the run has to clear it.
        Party.Friend.Screen!.ShowBiomeVote([ContentDB.Biomes.All[0], ContentDB.Biomes.All[1]], null);
        GameServices.Get<IRunService>()!.AbandonRun();
        StepUntil(() => HasHeard(PresentationKind.RunEnded));

        var summary = RunSummary.Read(Hear(PresentationKind.RunEnded), "knight", seconds: 60);
        Assert.Equal((false, true), (summary.Result.Won, summary.Result.Abandoned));
        // All 7 gold count as earned, but only 3 are kept after giving up; gems and ember shards
        // come from the guest's seat as they were.
        Assert.Equal((7, 3, 2, 4), (summary.Result.GoldEarned, summary.Result.GoldKept, summary.Result.GemsEarned, summary.Seat.EmberShards["osric"]));

        // The vote that was open no longer hides from the guest that the host pauses.
        GameServices.Get<ITimeService>()!.PushPause(this);
        StepUntil(() => HasHeard(PresentationKind.HostPaused));
    }

    /// <summary>Else the town's menu would stand over the fallen.</summary>
    [Fact]
    public void TheGuestsDisplayStaysTheRunsUntilTheTown()
    {
        Enter("phone");
        GameServices.Get<IRunService>()!.FinishRun(won: false);
        StepUntil(() => State == GameState.Results);
        PlayOn(60);
        // Checks the snapshots sent during the results and also empties the queue, so that the
        // next one heard was written in the town.
        while (HasHeard(CoopMessage.HudSnapshot))
            Assert.True(GuestHud.Read(Hear(CoopMessage.HudSnapshot)).InRun);

        GameServices.Get<IGameFlow>()!.GoToHub();
        Assert.False(GuestHud.Read(Hear(CoopMessage.HudSnapshot)).InRun);
    }

    /// <summary>A guest's game tells its choice as soon as the run is over, while the host still reads its results, and never again.</summary>
    [Fact]
    public void AHeroChosenForTheNextRunIsTakenInTheTown()
    {
        Enter("phone");
        GameServices.Get<IRunService>()!.FinishRun(won: false);
        StepUntil(() => State == GameState.Results);
        Say(CoopMessage.SetClass, static body => body.String("witch"));
        // Gives the host time to hear the choice while it still shows its results; it has to be
        // remembered until the town.
        Step(30);
        GameServices.Get<IGameFlow>()!.GoToHub();
        // The old hero may already be gone while the new one is not there yet, hence OrNone.
        StepUntil(() => State == GameState.Hub && CoopService.Friend.OrNone() is { IsHubMode: true });
        PlayOn(60);
        Assert.Equal("witch", CoopService.Friend!.ClassId);
    }

    [Fact]
    public void OnlySoundsThatTheGuestCouldHearAreSent()
    {
        Enter("phone");
        var near = Party.Friend.Hero!.Position;
        var far = near + new Vector2(60f, 0f);
        // The host must know the guest's view first, and that view must take in one place but not
        // the other.
        StepUntil(() => NetHooks.GuestView is { } view && view.Contains(near) && !view.Contains(far));
        // Both far cues lie 60 units away. Only the one whose name has "bv" in it is sent
        // regardless of distance.
        NetHooks.Raise(new SoundCue("sfx.far", far, 1f, 1f, 0f));
        NetHooks.Raise(new SoundCue("sfx.bv.far", far, 0.5f, 1f, 0f));
        NetHooks.Raise(new SoundCue("sfx.near", near, 1f, 1f, 0f));

        List<string> heard = [];
        StepUntil(() =>
        {
            while (HasHeard(PresentationKind.Sound))
                heard.Add(Hear(PresentationKind.Sound).String());
            return heard.Contains("sfx.near") && heard.Contains("sfx.bv.far");
        });
        Assert.DoesNotContain("sfx.far", heard);
    }

    [Fact]
    public void ABowThatTheGuestHasDrawnStaysDrawnBehindItsBag()
    {
        Enter("phone");
        var friend = CoopService.Friend!;
        friend.Weapons.PickUp(ContentDB.Weapons["w_longbow"]);
        uint sequence = 0;
        // Holds fire until the bow is drawn beyond 0.2, then goes on holding it with the view
        // covered for 30 frames.
        StepUntil(() => Report(isCovered: false) > 0.2f);
        for (int frame = 0; frame < 30; frame++)
            Assert.True(Report(isCovered: true) > 0.2f);

        // Sends one frame of input with a pose on the hero's own spot, under a rising sequence
        // number, and returns how far the bow is drawn after that frame.
        float Report(bool isCovered)
        {
            var pose = new GuestPose { Has = true, Epoch = friend.Epoch, Position = friend.Position, Aim = Vector2.Right, Covered = isCovered };
            var intent = new PlayerIntent { Fire = true };
            Say(CoopMessage.Intent, body => IntentCodec.Write(body, intent, new byte[IntentCodec.Counters], default, ++sequence, pose));
            PlayOn(1);
            return friend.Weapons.Charge01;
        }
    }

    [Fact]
    public void OnIceTheGuestSlidesInItsOwnGameAndItsCopyKeepsUp()
    {
        Enter("phone");
        var friend = CoopService.Friend!;
        var grid = ((DungeonService)GameServices.Get<IDungeonService>()!).Floor!.Grid;
        grid.FlagRect(grid.Bounds, CellFlags.Ice);
        // Waits until the guest has been told of the ice, before its poses begin to slide.
        StepUntil(() => GuestHud.Read(Hear(CoopMessage.HudSnapshot)).Traction < 0.2f);

        var start = friend.Position;
        uint sequence = 0;
        for (float way = 0f; way < 2f; way += 5f * Clock.DeltaTime)
        {
            // The intent is empty, so only the reported pose moves the host's copy. At 5 units a
            // second, a frame of 0.02 s would carry it 0.1 further.
            var pose = new GuestPose { Has = true, Epoch = friend.Epoch, Position = start + new Vector2(way, 0f), Velocity = new Vector2(5f, 0f), Aim = Vector2.Right };
            Say(CoopMessage.Intent, body => IntentCodec.Write(body, default, new byte[IntentCodec.Counters], default, ++sequence, pose));
            PlayOn(1);
            Assert.InRange(friend.PoseGap, 0f, 0.6f);
        }

        // The poses end just short of 2 units, and the copy may be half a unit off either way.
        Assert.InRange(friend.Position.X, start.X + 1.5f, start.X + 2.5f);
    }

    [Fact]
    public void TheLineIsAliveWhileAFloorIsBuilt()
    {
        Enter("phone");
        Say(CoopMessage.Intent, static body => body.Byte(0));
        // No step is taken from here on, so a changed round trip time means that the host answered
        // from within BuildFloor.
        float before = Other.Rtt(0);

        // In one frame, which on a slow device takes longer than anybody waits for a silent host.
        GameServices.Get<IDungeonService>()!.BuildFloor(ContentDB.Biomes["crypts"], 3, 1, 1, bossFloor: false, RunMode.Normal);
        Other.Tick();
        Assert.NotEqual(before, Other.Rtt(0));
    }

    /// <summary>
    /// Waits for a snapshot beyond the welcome, because the tests go on to use the friend's seat,
    /// screen and hero without checking for null.
    /// </summary>
    private void Enter(string device)
    {
        SayHello(Hello.OfThisDevice() with { DeviceId = device });
        Hear(CoopMessage.Welcome);
        StepUntil(() => HasHeard(CoopMessage.HudSnapshot));
    }

    /// <summary>
    /// What the host still keeps for a guest is found by the device given here, not by the
    /// connection.
    /// </summary>
    private void Return(string device)
    {
        Connect();
        Enter(device);
    }

    private (uint Nonce, uint Key, string Item) HearGift()
    {
        var gift = Hear(UiKind.Gear);
        // The elements are read from left to right, so their order must stay that of the message.
        return (gift.VarUInt(), gift.VarUInt(), gift.String());
    }

    private void Acknowledge(uint nonce, uint key) => Say(CoopMessage.GearAck, body =>
    {
        body.VarUInt(nonce);
        body.VarUInt(key);
    });
}
