/*
 * Checks CoopSeat, which tracks whether the host or the companion is acting and whether the
 * companion has a run of its own. Act opens a scope that changes PlayerRef.Current until it is
 * disposed, and Wrap carries that scope into a later callback. The remaining tests follow the seat
 * events and the sharing of experience and flags. All of this state is static, while the two fake
 * heroes are spawned anew for each test.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class CoopSeatTests : GameTest
{
    private readonly FakeHero m_Host;
    private readonly FakeHero m_Companion;

    public CoopSeatTests()
    {
        m_Host = FakeHero.SpawnHost();
        m_Companion = FakeHero.SpawnCompanion();
    }

    [Fact]
    public void ScopesNestAndEachRestoresWhoActedBefore()
    {
        using (CoopSeat.Act(m_Companion))
        {
            using (CoopSeat.Act(m_Companion))
                Assert.Same(m_Host, PlayerRef.Host);
            Assert.Same(m_Companion, PlayerRef.Current);

            // Null means the host, so a scope can hand the turn back in the middle of the
            // companion's.
            using (CoopSeat.Act(null))
                Assert.Same(m_Host, PlayerRef.Current);
            using (CoopSeat.Act(m_Host))
                Assert.False(CoopSeat.CompanionActing);
            Assert.Same(m_Companion, PlayerRef.Current);
        }

        Assert.False(CoopSeat.CompanionActing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAnOnlineCompanionActsAsTheGuest(bool online)
    {
        CoopState.CompanionOnline = online;
        Assert.False(CoopSeat.GuestActing);

        using (CoopSeat.Act(m_Companion))
            Assert.Equal(online, CoopSeat.GuestActing);
    }

    [Fact]
    public void AWrappedCallbackRunsInTheSeatThatAskedWhoeverItsHeroIsByThen()
    {
        var actors = new List<IPlayer?>();
        Action<int> answer = _ => actors.Add(PlayerRef.Current);
        // With no companion acting there is nothing to capture, and the same delegate comes back
        // unwrapped.
        Assert.Same(answer, CoopSeat.Wrap(answer));
        using (CoopSeat.Act(m_Companion))
            answer = CoopSeat.Wrap(answer);

        answer(1);
        m_Companion.SceneObject.Destroy();
        // The wrapper holds the seat, not the hero: the second answer reaches the respawned
        // companion, and the third falls to the host once nobody sits there.
        var anew = FakeHero.SpawnCompanion();
        answer(2);
        anew.SceneObject.Destroy();
        answer(3);

        Assert.Equal([m_Companion, anew, m_Host], actors);
    }

    [Fact]
    public void AWrappedCallbackThatFailsGivesTheTurnBack()
    {
        Action fail;
        using (CoopSeat.Act(m_Companion))
            fail = CoopSeat.Wrap(() => throw new InvalidOperationException(CoopSeat.CompanionActing ? "companion" : "host"));

        // The callback is invoked here, after the scope has closed, so the text "companion" proves
        // that the wrapper entered the seat again.
        Assert.Equal("companion", Assert.Throws<InvalidOperationException>(fail).Message);
        Assert.False(CoopSeat.CompanionActing);
    }

    [Fact]
    public void TheOldSeatClosesBeforeANewOneOpensWhateverItsListenersDo()
    {
        var heard = new List<string>();
        CoopSeat.SeatOpened += () => heard.Add($"opened {CoopSeat.CompanionRun!.Act}");
        CoopSeat.SeatClosed += () => heard.Add($"closed {CoopSeat.CompanionRun!.Act}");
        // Throws on both closings, which gives the two logged errors, and must not stop the next
        // seat from opening.
        CoopSeat.SeatClosed += () => throw new InvalidOperationException();
        var first = new RunState { Act = 1 };

        CoopSeat.CloseSeat();
        CoopSeat.OpenSeat(first);
        // Opening with the run already seated raises nothing; a reopen would add another "closed
        // 1" and "opened 1".
        CoopSeat.OpenSeat(first);
        CoopSeat.OpenSeat(null);
        CoopSeat.OpenSeat(new RunState { Act = 2 });
        CoopSeat.CloseSeat();

        Assert.Equal(["opened 1", "closed 1", "opened 2", "closed 2"], heard);
        Assert.Null(CoopSeat.CompanionRun);
        Assert.Equal(2, Errors.Count());
    }

    [Fact]
    public void OnlySomethingIsSharedAndOnlyWithSomebody()
    {
        var heard = new List<object>();
        CoopSeat.PartyXp += amount => heard.Add(amount);
        CoopSeat.FlagShared += heard.Add;
        CoopSeat.CompanionSpawned += heard.Add;

        // Each call lacks something except the second: here there is no seat and the values are
        // empty, and in the third the companion's hero is destroyed.
        Share(0, "");
        CoopSeat.OpenSeat(new RunState());
        Share(25, "rift");
        m_Companion.SceneObject.Destroy();
        Share(50, "reaper");

        Assert.Equal([25L, "rift", m_Companion], heard);

        void Share(long xp, string flag)
        {
            CoopSeat.RaisePartyXp(xp);
            CoopSeat.ShareFlag(flag);
            CoopSeat.RaiseCompanionSpawned(m_Companion);
        }
    }
}
