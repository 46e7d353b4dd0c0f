/*
 * Checks what BusyHero does for an online guest who is reading a screen. The constructor enters a
 * run and seats a guest named Ben, and the tests switch the busy state on and let time pass. What
 * shows is the name above the hero, the toast on the guest's own screen, the invulnerability and
 * IsAway.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>An online guest who reads a screen, or has left the keyboard with one open.</summary>
public sealed class BusyHeroTests : FriendTest
{
    public BusyHeroTests()
    {
        EnterRun();
        // The guest's source of wishes gives the default each time, so this hero does nothing by
        // itself.
        CoopService.JoinGuest("ranger", static () => default, loadout: null, "device");
        Party.Friend.Name = "Ben";
        Step(2);
    }

    private string? NameOverFriend
    {
        get
        {
            var texts = new List<WorldText>();
            Coop.SceneObject.GetAllInChildren(texts);
            // The seat's HostOnly flag picks one of the labels called Name; Single fails if none
            // or several fit.
            return texts.Single(text => text.SceneObject.Name == "Name" && text.SceneObject.GetInParents<SeatOwned>()!.HostOnly).Text;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFriendIsSafeForAWhileIsWarnedAndThenStandsInTheWorldAgain(bool isInRun)
    {
        Fake.Register<IRunService>().Answers("InRun", isInRun);
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        var told = ((Fake)(object)guest).CallsOf("ShowToast");
        BusyHero.Set(Friend!, true);
        StepSeconds(0.5);
        Assert.Equal("Ben", NameOverFriend);

        StepSeconds(20);
        Assert.Equal("Ben is busy", NameOverFriend);
        Assert.Empty(told);
        Assert.True(Friend!.Health.IsInvulnerable);

        // At 28.5 s the warning has come, though only in a run, and the protection still holds. At
        // 31.5 s it has ended, in a run or not.
        StepSeconds(8);
        Assert.Equal(isInRun ? 1 : 0, told.Count());
        Assert.True(Friend.Health.IsInvulnerable);
        Assert.False(BusyHero.IsAway(Friend));

        StepSeconds(3);
        Assert.False(Friend.Health.IsInvulnerable);
        Assert.True(BusyHero.IsAway(Friend));

        BusyHero.Set(Friend, false);
        Step(2);
        Assert.Equal("Ben", NameOverFriend);
        // Checked besides IsInvulnerable, since a lock left behind would protect the hero from
        // then on.
        Assert.Equal(0, Friend.Health.InvulnerableLocks);
        Assert.False(BusyHero.IsAway(Friend));
    }

    [Fact]
    public void WhoeverWatchesTheSameSceneIsNotBusy()
    {
        var scene = FakeCover.Lay(Cover.Scene);
        BusyHero.Set(Friend!, true);
        StepSeconds(5);
        Assert.Equal("Ben", NameOverFriend);

        // Half a second after the scene ends, the name still stands, just as it does half a second
        // after any other start of being busy.
        scene.Cover = Cover.None;
        StepSeconds(0.5);
        Assert.Equal("Ben", NameOverFriend);
    }
}
