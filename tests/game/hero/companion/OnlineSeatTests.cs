using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class OnlineSeatTests : CompanionTest
{
    private PlayerIntent m_GuestIntent;

    [Fact]
    public void TheGuestTakesTheSeatUnlessAFriendHasIt()
    {
        Assert.True(Join("ranger"));
        Assert.Equal("ranger", Mate!.ClassId);
        Assert.True(CoopState.CompanionOnline);

        m_GuestIntent = new PlayerIntent { Move = Vector2.Right };
        StepSeconds(0.5);
        Assert.True(Mate.Position.X > 2f);

        CoopService.LeaveRemote();
        Assert.False(Mate.Exists() || CoopState.CompanionOnline);

        base.Join();
        Assert.False(Join("ranger"));
        Assert.True(CoopService.LocalCompanionActive);
        Assert.False(CoopState.CompanionOnline);
    }

    [Theory]
    [InlineData("same", true)]
    [InlineData("another device", false)]
    [InlineData("another class", false)]
    [InlineData("another run", false)]
    public void AGuestWhoDroppedOutFindsItsSeatAgainForHalfItsGold(string rejoin, bool restored)
    {
        Join("ranger");
        EnterRun();
        var seat = CoopSeat.CompanionRun!;
        seat.Gold = 7;
        Mate!.Health.SetShare(0.25f);
        CoopService.ParkRemote("device");
        CoopService.LeaveRemote();
        if (rejoin == "another run")
            Hero = Spawn(new RunState());

        Join(rejoin == "another class" ? "stalker" : "ranger", rejoin == "another device" ? "tablet" : "device");

        Assert.Equal(restored, CoopService.LastJoinRestored);
        Assert.Equal(restored, ReferenceEquals(seat, CoopSeat.CompanionRun));
        Assert.Equal(restored ? 4 : 0, CoopSeat.CompanionRun!.Gold);
        Assert.Equal(restored ? 0.25f : 1f, Mate!.Health.Normalized, 0.01f);

        CoopService.LeaveRemote();
        Join("ranger");
        Assert.False(CoopService.LastJoinRestored);
    }

    [Fact]
    public void AFallenGuestIsNotHealedByDroppingOut()
    {
        Join("ranger");
        EnterRun();
        Mate!.Health.TakeDamage(Blow(100_000f));
        CoopService.ParkRemote("device");
        CoopService.LeaveRemote();
        Join("ranger");

        Assert.Equal(0.4f, Mate!.Health.Normalized, 0.01f);
    }

    [Fact]
    public void TheGuestChangesClassInTownAlone()
    {
        Join("ranger");
        CoopService.SetRemoteClass("no such class");
        Assert.Equal("ranger", Mate!.ClassId);

        CoopService.SetRemoteClass("stalker");
        Assert.Equal("stalker", Mate.ClassId);

        EnterRun();
        CoopService.SetRemoteClass("ranger");
        Assert.Equal("stalker", Mate.ClassId);
    }

    [Fact]
    public void TheGuestsHeroTakesANewBuildAndKeepsWhatTheRunHasGivenIt()
    {
        var loadout = RemoteLoadout.Capture("ranger");
        Assert.True(CoopService.JoinRemote("ranger", () => m_GuestIntent, loadout, "device"));
        EnterRun();
        var mate = Mate!;
        mate.Stats.AddMods("curse", StatMod.Pct(StatType.MoveSpeed, -0.5f));
        float speed = mate.Stats.Get(StatType.MoveSpeed), health = mate.Health.Max;
        CoopService.UpdateRemoteLoadout(RemoteLoadout.Capture("stalker"));
        Assert.Equal("ranger", mate.Remote!.ClassId);

        Profile.Data.GetClass("ranger").Level = 5;
        CoopService.UpdateRemoteLoadout(RemoteLoadout.Capture("ranger"));
        Assert.Same(mate, Mate);
        Assert.Equal(speed, mate.Stats.Get(StatType.MoveSpeed), 0.001f);
        Assert.True(mate.Health.Max > health);

        // A fallen hero stays down, and takes it when it stands again.
        mate.Health.TakeDamage(Blow(100_000f));
        health = mate.Health.Max;
        Profile.Data.GetClass("ranger").Level = 9;
        CoopService.UpdateRemoteLoadout(RemoteLoadout.Capture("ranger"));
        Assert.True(mate.IsDown);
        mate.Health.Revive(1f, 0f);
        Step(2);
        Assert.True(mate.Health.Max > health);
    }

    private bool Join(string classId, string device = "device") => CoopService.JoinRemote(classId, () => m_GuestIntent, loadout: null, device);
}
