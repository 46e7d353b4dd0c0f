using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Player;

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
    public void NewGearMakesTheGuestsHeroAnewWhereItStands()
    {
        var loadout = RemoteLoadout.Capture("ranger");
        Assert.True(CoopService.JoinRemote("ranger", () => m_GuestIntent, loadout, "device"));
        EnterRun();
        var old = Mate!;
        old.Teleport(new Vector2(3f, 2f));
        old.Health.SetShare(0.5f);
        CoopService.UpdateRemoteLoadout(RemoteLoadout.Capture("stalker"));
        Assert.Same(old, Mate);

        CoopService.UpdateRemoteLoadout(RemoteLoadout.Capture("ranger"));
        Assert.False(old.Exists());
        Assert.Equal(new Vector2(3f, 2f), Mate!.Position);
        Assert.Equal(0.5f, Mate.Health.Normalized, 0.01f);
    }

    private bool Join(string classId, string device = "device") => CoopService.JoinRemote(classId, () => m_GuestIntent, loadout: null, device);
}
