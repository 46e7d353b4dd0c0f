/*
 * Checks how an online guest takes, leaves and regains the second seat, and what the run keeps for
 * them meanwhile. Guests come in through CoopService.JoinGuest with a class, a function that
 * supplies their input, an optional loadout and a device id. Within a run that id finds the seat
 * again, with its gold, class and health. Tests that need a run join in town first and then call
 * EnterRun, which replaces both heroes, so Friend has to be read again afterwards. The later tests
 * send new loadouts to a seated guest, and check what town and run each allow.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class OnlineSeatTests : FriendTest
{
    /// <summary>
    /// The guest's input for the coming steps. It stays in force until a test replaces it, so a
    /// movement goes on by itself while a press has to be cleared.
    /// </summary>
    private PlayerIntent m_GuestIntent;

    [Fact]
    public void TheGuestTakesTheSeatUnlessAFriendHasIt()
    {
        Assert.True(Join("ranger"));
        Assert.Equal("ranger", Friend!.ClassId);
        Assert.True(Party.Friend.IsOnline);

        m_GuestIntent = new PlayerIntent { Move = Vector2.Right };
        StepSeconds(0.5);
        Assert.True(Friend.Position.X > 2f);

        CoopService.LeaveGuest();
        Assert.False(Friend.Exists() || Party.Friend.IsOnline);

        // This is the join by pad beside the host. It takes the seat first, so the online guest is
        // refused and the friend stays a local one.
        base.Join();
        Assert.False(Join("ranger"));
        Assert.True(CoopService.LocalFriendActive);
        Assert.False(Party.Friend.IsOnline);
    }

    [Fact]
    public void AThirdPlayerBesideTheHostReadsThatThereIsNoPlace()
    {
        Join("ranger");
        // The same hold of 0.7 seconds seats a friend when the place is free; here it only brings
        // up the message.
        HoldShoulders(Pad, 0.7);
        Assert.StartsWith("Two are playing already.", Toast);
        Assert.False(CoopService.LocalFriendActive);
    }

    [Fact]
    public void WhoeverDropsOutFindsTheirSeatAgainForHalfTheirGoldOnce()
    {
        Join("ranger");
        EnterRun();
        var seat = Party.Friend.Run!;
        seat.Gold = 7;
        Friend!.Health.SetShare(0.25f);
        for (int visit = 0; visit < 2; visit++)
        {
            CoopService.LeaveGuest(takesGold: true);
            // The guest asks for another class, but the restored seat decides, so they are a
            // ranger again with a quarter of their health.
            Assert.True(Join("stalker"));
            Assert.True(CoopService.LastJoinRestored);
            Assert.Same(seat, Party.Friend.Run);
            // Of 7 gold the seat keeps 4, the odd coin staying with it. The second visit leaves
            // the 4 alone, because that gold has been halved already.
            Assert.Equal(4, seat.Gold);
            Assert.Equal("ranger", Friend!.ClassId);
            Assert.Equal(0.25f, Friend.Health.Normalized, 0.01f);
        }

        // What has been earned since is halved like the rest, but a game that its host closes costs the guest nothing.
        seat.Gold += 10;
        CoopService.LeaveGuest();
        Assert.Equal(14, seat.Gold);
        Join("ranger");
        CoopService.LeaveGuest(takesGold: true);
        // Only the 10 earned since are halved: 4 + 5 = 9. The total earned stays at 7 + 10 = 17,
        // as gold that is taken away does not lower it.
        Assert.Equal((9, 17), (seat.Gold, Run.SeatOf("device")!.GoldEarned));
    }

    [Fact]
    public void AStrangerWhoLooksInTakesNothingFromTheFriend()
    {
        Join("ranger");
        EnterRun();
        var seat = Party.Friend.Run!;
        CoopService.LeaveGuest();
        foreach (string stranger in Enumerable.Range(0, 20).Select(static number => $"stranger {number}"))
        {
            // The friend's seat is given a minute of play before each stranger comes, and has to
            // outlast the seats of those who leave at once.
            Run.SeatOf("device")!.Seconds = 60f;
            Join("ranger", stranger);
            Assert.False(CoopService.LastJoinRestored);
            Assert.NotSame(seat, Party.Friend.Run);
            CoopService.LeaveGuest();
        }

        // With the friend, 21 devices have had a seat, yet at most ten are remembered. The
        // friend's must be among them, as the next join shows.
        Assert.InRange(Run.Friends.Count, 2, 10);
        Join("ranger");
        Assert.Same(seat, Party.Friend.Run);

        CoopService.LeaveGuest();
        // Seats belong to one run, so in a new RunState the same device finds nothing to restore.
        Hero = Spawn(new RunState());
        Join("ranger");
        Assert.False(CoopService.LastJoinRestored);
    }

    [Fact]
    public void AGuestWithoutANameTakesNoGoldFromTheFriendAtThisDevice()
    {
        var runs = Fake.Register<IRunService>();
        Join("ranger", device: "");
        EnterRun();
        CoopService.LeaveGuest(takesGold: true);

        Assert.Empty(runs.CallsOf(nameof(IRunService.NoteGoldTaken)));
        Join("ranger");
        CoopService.LeaveGuest(takesGold: true);
        // The one call comes from the second guest, and its first argument is their device id.
        Assert.Equal("device", Assert.Single(runs.CallsOf(nameof(IRunService.NoteGoldTaken)))[0]);
    }

    [Fact]
    public void AFallenGuestIsNotHealedByDroppingOut()
    {
        Join("ranger");
        EnterRun();
        Friend!.Health.TakeDamage(Blow(100_000f));
        CoopService.LeaveGuest();
        Join("ranger");

        // Who left fallen comes back with 0.4 of their health; a fresh hero's full bar would make
        // dropping out a free cure.
        Assert.Equal(0.4f, Friend!.Health.Normalized, 0.01f);
    }

    [Fact]
    public void TheGuestChangesClassInTownAlone()
    {
        Join("ranger");
        // An unknown class id is ignored, and the guest keeps the class they have.
        CoopService.SetGuestClass("no such class");
        Assert.Equal("ranger", Friend!.ClassId);

        CoopService.SetGuestClass("stalker");
        Assert.Equal("stalker", Friend.ClassId);

        EnterRun();
        CoopService.SetGuestClass("ranger");
        Assert.Equal("stalker", Friend.ClassId);
    }

    [Fact]
    public void TheGuestsHeroTakesANewBuildAndKeepsWhatTheRunHasGivenIt()
    {
        var loadout = GuestLoadout.Capture("ranger");
        Assert.True(CoopService.JoinGuest("ranger", () => m_GuestIntent, loadout, "device"));
        EnterRun();
        var friend = Friend!;
        // This stands for something the run has done to the hero. If an update rebuilt the stats
        // from the loadout alone, the speed would jump back up.
        friend.Stats.AddMods("curse", StatMod.Pct(StatType.MoveSpeed, -0.5f));
        float speed = friend.Stats.Get(StatType.MoveSpeed), health = friend.Health.Max;
        // A loadout for another class than the one being played is not taken over.
        CoopService.UpdateGuestLoadout(GuestLoadout.Capture("stalker"));
        Assert.Equal("ranger", friend.Remote!.ClassId);

        // Capture reads the level from the profile, so the level has to be set before the capture
        // that is to carry it.
        Profile.Data.GetClass("ranger").Level = 5;
        CoopService.UpdateGuestLoadout(GuestLoadout.Capture("ranger"));
        // The hero is updated in place, not spawned anew, so references to it stay valid.
        Assert.Same(friend, Friend);
        Assert.Equal(speed, friend.Stats.Get(StatType.MoveSpeed), 0.001f);
        Assert.True(friend.Health.Max > health);

        // Only a new level heals.
        friend.Health.SetShare(0.5f);
        CoopService.UpdateGuestLoadout(GuestLoadout.Capture("ranger"));
        Assert.Equal(0.5f, friend.Health.Normalized, 0.001f);

        // A fallen hero stays down, and takes it when it stands again.
        friend.Health.TakeDamage(Blow(100_000f));
        // The maximum is measured anew after the fall, so that the last check sees only the gain
        // from level 9 and not the earlier one from level 5.
        health = friend.Health.Max;
        Profile.Data.GetClass("ranger").Level = 9;
        CoopService.UpdateGuestLoadout(GuestLoadout.Capture("ranger"));
        Assert.True(friend.IsDown);
        friend.Health.Revive(1f, 0f);
        Step(2);
        Assert.True(friend.Health.Max > health);
    }

    [Fact]
    public void InTheTownAGuestTakesAnotherSkill()
    {
        Assert.True(CoopService.JoinGuest("ranger", () => m_GuestIntent, GuestLoadout.Capture("ranger"), "device"));
        var other = ContentDB.Skills.All.Last(static skill => skill.ClassId == "ranger");
        // Without this the test could pass although the update changed nothing.
        Assert.NotEqual(other, Friend!.Skill.Equipped);

        // The fake has to answer before the capture, which takes the equipped skill from this
        // service.
        Fake.Register<IProgressionService>().Answers("EquippedSkill", other);
        CoopService.UpdateGuestLoadout(GuestLoadout.Capture("ranger"));
        Assert.Equal(other, Friend.Skill.Equipped);
    }

    [Fact]
    public void InTheTownNoGearOfAGuestDoesAnything()
    {
        var effects = Fake.Register<IEffectRegistry>().Answers("Has", true).Answers("Activate", Fake.Of<IDisposable>());
        var build = GuestLoadout.Capture("ranger");
        build.Effects.Add("set.miasma_weaver.3");
        Assert.True(CoopService.JoinGuest("ranger", () => m_GuestIntent, build, "device"));
        CoopService.UpdateGuestLoadout(build);
        // Neither the join nor the update may activate anything in town.
        Assert.Empty(effects.CallsOf("Activate"));

        EnterRun();
        // The build is not sent again, so entering the run has to bring its effects to life.
        Assert.NotEmpty(effects.CallsOf("Activate"));
    }

    /// <summary>A press that has travelled waits until it meets something. It must not wait for the way out.</summary>
    [Fact]
    public void AGuestWhoPressesTwiceAtTheLordsChestDoesNotLeaveTheAct()
    {
        Join("ranger");
        EnterRun();
        var hero = Friend!.Position;
        int opened = 0, left = 0;
        var chest = WorldInteractable.Add(
            new SceneObject("Chest", null, hero), "", _ => opened++, radius: 0.5f, default, UsePriority.Chest, isForGood: false);
        // Once opened, the chest refuses further use, which leaves the portal one unit away as the
        // only thing a second press could meet.
        chest.CanInteractFn = () => opened == 0;
        WorldInteractable.Add(
            new SceneObject("Portal", null, hero + Vector2.Right), "", _ => left++, radius: 0.5f, default, UsePriority.Portal, isForGood: true);
        StepSeconds(2);
        // The gaps between the two presses vary, since a late second press must not reach the
        // portal either.
        foreach (double seconds in (double[])[0.3, 0.6, 1])
        {
            Use();
            StepSeconds(seconds);
            Use();
            StepSeconds(2);
            Assert.Equal(1, opened);
            Assert.Equal(0, left);
            // This makes the chest usable again for the next gap.
            opened = 0;
            StepSeconds(2);
        }

        // The chest is shut by hand, without a press. A single new press then does use the portal,
        // which shows that it was within reach all along.
        opened = 1;
        StepSeconds(2);
        Use();
        Assert.Equal(1, left);

        void Use()
        {
            m_GuestIntent = new PlayerIntent { InteractPressed = true };
            Step();
            // The press lasts for one step; left in place, it would be repeated in each step that
            // follows.
            m_GuestIntent = default;
        }
    }

    /// <summary>
    /// The function reads the field whenever it is asked, so a test can steer the guest after
    /// joining without joining again.
    /// </summary>
    private bool Join(string classId, string device = "device") => CoopService.JoinGuest(classId, () => m_GuestIntent, loadout: null, device);
}
