/*
 * Runs host and guest in one process and checks to which of the two seats a deed in the host's run
 * is credited. The constructor brings up a hosted run with a guest joined to it, and each test
 * then acts for the guest in one of two ways: by sending messages with Say, or by calling the
 * game's services inside a Party.Act scope. Results are read from the two run states and from the
 * messages the guest hears. Since those messages are read field by field, the reads must follow
 * the order in which the fields were written.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest does in the host's run is paid by the guest, and counts for it.</summary>
public sealed class GuestSeatTests : OnlineTest
{
    public GuestSeatTests()
    {
        HostGame();
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        StepUntil(() => State == GameState.Run && GameServices.Get<IRunService>()!.InRun);
        // Lets the new floor run for 60 steps before anyone joins.
        Step(60);

        // Not before: while a slow machine builds the floor, the line would be given up.
        Connect();
        SayHello(Hello.OfThisDevice() with { DeviceId = "phone" });
        Hear(CoopMessage.Welcome);
        // A welcome alone is not enough: the tests begin once the guest has also been sent a HUD
        // snapshot.
        StepUntil(() => HasHeard(CoopMessage.HudSnapshot));
    }

    /// <summary>
    /// Looked up anew at each use, so a test that must prove the hero was not replaced keeps its
    /// own reference first.
    /// </summary>
    private static PlayerController Friend => CoopService.Friend!;

    private static RunState HostRun => GameServices.Get<IRunService>()!.HostRun!;

    private static RunState GuestRun => Party.Friend.Run!;

    [Fact]
    public void AnAnswerIsTheGuestsThoughItsHeroHasChangedMeanwhile()
    {
        (HostRun.Gold, GuestRun.Gold) = (500, 500);
        bool isPaid = false;
        // The scope covers only the asking. PayGold runs later, when the answer arrives, so the
        // guest's purse is charged only if the choice remembers whose it was.
        using (Party.Act(Friend))
            GameServices.Get<IUIService>()!.ShowChoice("Buy", "", [new ChoiceOption { Title = "A" }], _ => isPaid = RoomKit.PayGold(100), cancellable: true);

        var asked = Hear(UiKind.Choice);
        uint id = asked.VarUInt();
        // Sent ahead of the answer, so the loadout changes while the choice is still open.
        Say(CoopMessage.LoadoutUpdate, GuestLoadout.Capture(Friend.ClassId).Write);
        Say(CoopMessage.Answer, body =>
        {
            // The answer repeats the id read from the question, then gives the index of the chosen
            // option; 0 is the only one here.
            body.VarUInt(id);
            body.VarInt(0);
        });
        StepUntil(() => isPaid);
        Assert.Equal(500, HostRun.Gold);
        Assert.Equal(400, GuestRun.Gold);
    }

    [Fact]
    public void ARisenLevelHealsTheGuestsHeroAndItsSkillGoesOnCoolingDown()
    {
        // Held for Assert.Same below: the new level must reach this very hero, since a freshly
        // built one would also have full health and no cooldown.
        var friend = Friend;
        friend.Health.SetShare(0.5f);
        friend.AddEnergy(1000f);
        Say(CoopMessage.Intent, static body => IntentCodec.Write(body, default, Presses(Deed.Skill, 1), default, 1, new GuestPose { Has = true }));
        StepUntil(() => friend.Skill.CooldownRemaining > 1f);

        // The level is set before Capture, which reads the class to send. Health must then climb
        // from 0.5 to above 0.7.
        Profile.Data.GetClass(friend.ClassId).Level = 5;
        Say(CoopMessage.LoadoutUpdate, GuestLoadout.Capture(friend.ClassId).Write);
        StepUntil(() => friend.Health.Normalized > 0.7f);
        Assert.Same(friend, Friend);
        Assert.True(friend.Skill.CooldownRemaining > 0.5f);
    }

    [Fact]
    public void WhatTheGuestsHeroDoesCountsForTheGuest()
    {
        var missions = new ProgressEar();
        Friend.Health.SetShare(0.2f);
        using (Party.Act(Friend))
        {
            Assert.True(GameServices.Get<IPotionService>()!.UseFlask());
            GameServices.Get<ILootService>()!.Drop(Friend.Position, new DropSpec(PickupKind.Gold, 3));
        }

        StepUntil(() => GuestRun.Gold == 3);
        // The gold has arrived by now, so an empty list shows that neither the flask nor the coin
        // was counted as the host's progress.
        Assert.Empty(missions.Heard);
        Assert.Equal((byte)ProgressKind.FlaskUsed, Hear(UiKind.Progress).Byte());
        var coin = Hear(UiKind.Progress);
        Assert.Equal((byte)ProgressKind.LootPicked, coin.Byte());
        Assert.Equal((byte)LootKind.Gold, coin.Byte());
    }

    [Fact]
    public void ASigilBehindAWallThatTheGuestHasBrokenOpensTheGateForBoth()
    {
        var dungeon = (DungeonService)GameServices.Get<IDungeonService>()!;
        dungeon.BuildFloor(ContentDB.Biomes["crypts"], 3, 1, 2, bossFloor: false, RunMode.Normal);
        // Revealed in the guest's name, which is what could have marked the sigil as belonging to
        // one seat.
        using (Party.Act(Friend))
            dungeon.RevealSecret(dungeon.Floor!);

        List<CurrencyPickup> found = [];
        Scene.FindAll(found);
        var sigil = Assert.Single(found, pickup => pickup.Kind == PickupKind.Sigil);
        Assert.False(sigil.SceneObject.Get<SeatOwned>()!.HostOnly);
        Friend.Teleport(sigil.FloorPosition);
        // One pickup by the guest must raise both counts to 1.
        StepUntil(() => HostRun.Sigils == 1);
        Assert.Equal(1, GuestRun.Sigils);
    }

    [Fact]
    public void AKillOfTheGuestRaisesTheHostsHeroToo()
    {
        var heroes = GameServices.Get<IProgressionService>()!;
        // Leaves the host's knight one point short of level 2, so even a single point from the
        // kill is enough to raise it.
        using (Party.Act(Party.Own))
            heroes.AddXp("knight", heroes.XpToNext(1) - 1);
        var foe = GameServices.Get<IEnemyService>()!.Spawn(ContentDB.Enemies["skeleton"], Friend.Position + Vector2.Up, default)!;
        // No Party.Act scope here: the blow names the guest only through its source object. The
        // huge damage is meant to kill at once.
        var blow = DamageInfo.Simple(100_000f, Team.Player, Friend.SceneObject, Vector2.Up);
        HitApplier.Apply(blow, foe.Health, applyTargetMultipliers: false, foe.Transform.Position);

        Assert.Equal(2, heroes.Level("knight"));
        // The level-up bonus must land on the host's hero alone, while the guest is told of its
        // own experience below.
        Assert.True(Party.Own.Hero!.Stats.HasSource("meta.levelup"));
        Assert.False(Friend.Stats.HasSource("meta.levelup"));
        Assert.True(Hear(UiKind.Experience).VarUInt() > 0);
    }

    [Fact]
    public void WhatMovesTheGuestsHeroIsToldToItsOwnGame()
    {
        Friend.ApplyKnockback(new Vector2(6f, 0f));
        Assert.Equal(new Vector2(6f, 0f), HearOrder(HeroOrder.Push));

        // The pose carries the hero's current epoch and position, so that only the dash is new.
        // The dash must have begun before it is refunded.
        var pose = new GuestPose { Has = true, Epoch = Friend.Epoch, Position = Friend.Position, Dashing = true, Aim = Vector2.Right };
        Say(CoopMessage.Intent, body => IntentCodec.Write(body, default, new byte[IntentCodec.Counters], default, 1, pose));
        StepUntil(() => Friend.IsDashing);
        Assert.True(Friend.RefundDash(1));
        HearOrder(HeroOrder.RefundDash);
    }

    [Fact]
    public void AChestCountsForWhoeverLiftedItsLid()
    {
        var chest = GameServices.Get<ILootService>()!.SpawnChest(Friend.Position, "wood")!.Get<LootChest>()!;
        // The guest is named twice, as the acting seat and as the hero who interacts.
        using (Party.Act(Friend))
            chest.Interact(Friend);

        var told = Hear(UiKind.Progress);
        Assert.Equal((byte)ProgressKind.ChestOpened, told.Byte());
        Assert.Equal("wood", told.String());
    }

    /// <summary>
    /// Reads hero commands until one matches, and returns the vector it carries. Commands passed
    /// over are dropped, so a test must ask for orders in the sequence they were sent.
    /// </summary>
    private Vector2 HearOrder(HeroOrder order)
    {
        while (true)
        {
            var told = Hear(CoopMessage.HeroCmd);
            if (told.Byte() != (byte)order)
                continue;

            // Read only to move past the number that stands between the order and its vector.
            told.VarUInt();
            return told.Vec2();
        }
    }
}
