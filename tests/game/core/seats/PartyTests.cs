/*
 * Checks Party, which holds the two members, Own and Friend, and knows whose turn it is. Act, Each
 * and Wrap all begin a turn and have to give it back, even after a break or an exception. Other
 * tests cover the friend's seat and its events, what is shared, how strong enemies become and
 * which hero is nearest. Members outlive their heroes: a hero can be destroyed and respawned while
 * the member stays the same.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class PartyTests : GameTest
{
    private readonly FakeHero m_Host;
    private readonly FakeHero m_Friend;

    public PartyTests()
    {
        m_Host = FakeHero.SpawnHost(new(-1f, 0f));
        m_Friend = FakeHero.SpawnFriend(new(1f, 0f));
    }

    [Fact]
    public void TurnsNestAndEachRestoresWhoActedBefore()
    {
        using (Party.Act(m_Friend))
        {
            // Own remains the host even in the friend's turn; Acting is the part that changes.
            using (Party.Act(m_Friend))
                Assert.Same(m_Host, Party.Own.Hero);
            Assert.Same(m_Friend, Party.Acting.Hero);

            // A null hero stands for the host, just as naming the host does below.
            using (Party.Act(hero: null))
                Assert.Same(m_Host, Party.Acting.Hero);
            using (Party.Act(m_Host))
                Assert.False(Party.Friend.IsActing);
            Assert.Same(m_Friend, Party.Acting.Hero);
        }

        Assert.False(Party.IsAnyoneActing);
        Assert.False(Party.Friend.IsActing);
    }

    /// <summary>Whoever forgets to say whom must not get player 1 unnoticed, and one who does so in every frame must not fill the log.</summary>
    [Fact]
    public void WhileNobodyActsTheQuestionWhoDoesIsAnErrorOnceForEachWayToIt()
    {
        for (int frame = 0; frame < 3; frame++)
        {
            // The question is still answered with Own, so the game can go on after the logged
            // error.
            Assert.Same(Party.Own, Party.Acting);
            // Six seconds pass in total, so a log that merely pauses between repeats would be
            // caught.
            StepSeconds(2);
        }

        string line = Assert.Single(Errors);
        // The line names the asking method, which lets a maintainer find the caller that forgot to
        // begin a turn.
        Assert.Contains(nameof(WhileNobodyActsTheQuestionWhoDoesIsAnErrorOnceForEachWayToIt), line);
    }

    [Fact]
    public void AloneNobodyHasToAct()
    {
        // Without a friend there is no doubt who acts, so the lookup works outside a turn and
        // allocates nothing.
        m_Friend.SceneObject.Destroy();
        Assert.Same(m_Host, Party.Acting.Hero);
        Assert.Equal(0, Allocation.Of(static () => _ = Party.Acting.Hero));
    }

    [Fact]
    public void EachWhoPlaysActsInTurnAndNobodyElseDoes()
    {
        List<Member> turns = [];
        foreach (var member in Party.Each)
        {
            // The loop itself begins the turn of each member it hands out; the body needs no Act
            // of its own.
            Assert.Same(member, Party.Acting);
            turns.Add(member);
        }

        m_Friend.SceneObject.Destroy();
        foreach (var member in Party.Each)
        {
            turns.Add(member);
            // Leaving early still disposes the enumerator, and that must end the turn, as the last
            // assertion checks.
            break;
        }

        Assert.Equal([Party.Own, Party.Friend, Party.Own], turns);
        Assert.False(Party.IsAnyoneActing);
    }

    [Fact]
    public void OnlyThoseWhoStandAreHit()
    {
        m_Host.Health.Kill();
        List<IPlayer> standing = [];
        foreach (var hero in Party.Standing)
            standing.Add(hero);
        Assert.Equal([m_Friend], standing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAnOnlineFriendActsAsTheGuest(bool online)
    {
        Party.Friend.IsOnline = online;
        // Being online isn't enough: it also has to be the friend's turn.
        Assert.False(Party.IsGuestActing);

        using (Party.Act(m_Friend))
            Assert.Equal(online, Party.IsGuestActing);
    }

    [Fact]
    public void AWrappedCallbackRunsInTheTurnOfWhoeverWasAskedWhoeverTheirHeroIsByThen()
    {
        var actors = new List<IPlayer?>();
        Action<int> answer = _ => actors.Add(Party.Acting.Hero);
        // Outside a turn Wrap returns the very same delegate.
        Assert.Same(answer, Party.Wrap(answer));
        using (Party.Act(m_Friend))
            answer = Party.Wrap(answer);

        answer(1);
        m_Friend.SceneObject.Destroy();
        // The wrapper remembers the member rather than the hero, so the second answer finds the
        // new hero. With no hero left, the third goes to the host.
        var anew = FakeHero.SpawnFriend();
        answer(2);
        anew.SceneObject.Destroy();
        answer(3);

        Assert.Equal([m_Friend, anew, m_Host], actors);
    }

    [Fact]
    public void AWrappedCallbackThatFailsGivesTheTurnBack()
    {
        Action fail;
        using (Party.Act(m_Friend))
            fail = Party.Wrap(() => throw new InvalidOperationException(Party.Friend.IsActing ? "friend" : "host"));

        // Runs after the using has ended: "friend" shows that the turn was taken up again, and the
        // next assertion that it was given back despite the exception.
        Assert.Equal("friend", Assert.Throws<InvalidOperationException>(fail).Message);
        Assert.False(Party.IsAnyoneActing);
    }

    [Fact]
    public void TheOldSeatClosesBeforeANewOneOpensWhateverItsListenersDo()
    {
        var heard = new List<string>();
        Party.SeatOpened += () => heard.Add($"opened {Party.Friend.Run!.Act}");
        // Reads the run while the seat closes, so Run may be cleared only after the listeners were
        // told.
        Party.SeatClosed += () => heard.Add($"closed {Party.Friend.Run!.Act}");
        Party.SeatClosed += () => throw new InvalidOperationException();
        var first = new RunState { Act = 1 };

        // Closing an empty seat is silent, as is the repeated opening with the same run two lines
        // on. Before Act 2 opens, Act 1 has been closed exactly once.
        Party.CloseSeat();
        Party.OpenSeat(first);
        Party.OpenSeat(first);
        Party.OpenSeat(null);
        Party.OpenSeat(new RunState { Act = 2 });
        Party.CloseSeat();

        Assert.Equal(["opened 1", "closed 1", "opened 2", "closed 2"], heard);
        Assert.Null(Party.Friend.Run);
        Assert.Equal(2, Errors.Count());
    }

    [Fact]
    public void OnlySomethingIsSharedAndOnlyWithSomebody()
    {
        var heard = new List<object>();
        Party.XpShared += amount => heard.Add(amount);
        Party.FlagShared += heard.Add;
        Party.FriendSpawned += heard.Add;

        Share(0, "");
        Party.OpenSeat(new RunState());
        Share(25, "rift");
        m_Friend.SceneObject.Destroy();
        Share(50, "reaper");

        // Just the middle call is heard: the first has no seat and empty values, the last has a
        // seat but no living hero object. 25L must be a long, because a boxed int would not be
        // equal.
        Assert.Equal([25L, "rift", m_Friend], heard);

        void Share(long xp, string flag)
        {
            Party.ShareXp(xp);
            Party.ShareFlag(flag);
            Party.RaiseFriendSpawned(m_Friend);
        }
    }

    [Fact]
    public void AFriendMakesFightsHarderUntilTheyAreGone()
    {
        // A fallen friend still counts towards the size of 2.
        m_Friend.Health.Kill();
        Assert.Equal((2, 1.6f, 1.7f, 1.2f), Strength);

        m_Friend.SceneObject.Destroy();
        Assert.Equal((1, 1f, 1f, 1f), Strength);
    }

    /// <summary>
    /// The friend's object is named "Companion". A tie at x = 0 goes to the host, who stands at -1
    /// against the friend's 1.
    /// </summary>
    [Theory]
    [InlineData(true, true, 0f, "Host")]
    [InlineData(true, true, 0.1f, "Companion")]
    [InlineData(true, false, 1f, "Host")]
    [InlineData(false, true, -1f, "Companion")]
    [InlineData(false, false, 0f, null)]
    public void TheNearestLivingHeroIsFound(bool hostLives, bool friendLives, float x, string? expected)
    {
        if (!hostLives)
            m_Host.Health.Kill();
        if (!friendLives)
            m_Friend.Health.Kill();

        var nearest = Party.Nearest(new(x, 3f));

        Assert.Equal(expected, nearest.Exists() ? nearest.SceneObject.Name : null);
    }

    [Fact]
    public void AHeroThatFailsToAnswerCountsAsDead()
    {
        var broken = Fake.Of<IPlayer>();
        ((Fake)broken).Fails(nameof(IPlayer.IsAlive));
        // Put in place directly, since this fake throws when asked whether it is alive. It must
        // lose even at x = 9, and two lookups leave one warning.
        Party.Friend.Hero = broken;

        Assert.All([0f, 9f], x => Assert.Same(m_Host, Party.Nearest(new(x, 0f))));
        Assert.Single(Warnings);
    }

    /// <summary>
    /// Bundles the size with the three factors, so one comparison catches any of them lagging
    /// behind.
    /// </summary>
    private static (int, float, float, float) Strength =>
        (Party.Size, Party.EnemyHealthFactor, Party.BossHealthFactor, Party.WaveCountFactor);
}
