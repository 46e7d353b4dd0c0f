/*
 * Checks who gets which boon between two acts and how long the choice holds up the run. LeaveAct
 * ends the act, the run calls ShowBoonChoice on the faked UI, and a test answers through the
 * callbacks recorded there, then steps time and reads Run.Act and the Apply calls. A recorded call
 * has the cards at 0, the pick callback at 1, whether a reroll is left at 2 and the reroll
 * callback at 3. An online guest's screen comes first and the host's opens beside it; a friend on
 * the same device is asked after the host's pick.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;

namespace Veyldrift.Tests;

public sealed class BoonOfferTests : RunTest
{
    private readonly Fake m_Boons;
    /// <summary>
    /// Not registered as a service: ComeBack serves it to the friend, so the friend's Apply calls
    /// stay apart from the host's.
    /// </summary>
    private readonly Fake m_FriendBoons = (Fake)Fake.Of<IBlessingService>();
    private readonly BlessingDef[] m_Offer;

    public BoonOfferTests()
    {
        m_Offer = [.. ContentDB.Blessings.All.Take(3)];
        m_Boons = Fake.Register<IBlessingService>().Answers("Active", new Dictionary<string, int>()).Answers("Offer", m_Offer);
        m_FriendBoons.Answers("Offer", m_Offer);
        // No answer comes by itself, so a screen stays open until the test calls back.
        UI.Answers("ShowBoonChoice", null);
    }

    private List<object?[]> Screens => [.. UI.CallsOf("ShowBoonChoice")];

    [Fact]
    public void OnlyTheFirstPickCounts()
    {
        LeaveAct();
        Assert.Equal((false, null), (Assert.Single(Screens)[2], Screens[0][3]));

        // Nobody is cursed for a victory.
        Assert.Equal(false, m_Boons.CallsOf("Offer").Single()[2]);
        Answer("ShowBoonChoice", m_Offer[1]);
        Answer("ShowBoonChoice", m_Offer[2]);
        StepSeconds(1);
        Answer("ShowBoonChoice", m_Offer[0]);

        Assert.Equal([m_Offer[1]], m_Boons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal((2, RunPhase.Playing), (Run.Act, Runs.Phase));
    }

    /// <summary>
    /// All[5] lies outside the three blessings offered. The pick is refused, yet it ends the wait.
    /// </summary>
    [Fact]
    public void ABoonThatWasNotOfferedIsNotGiven()
    {
        LeaveAct();
        Answer("ShowBoonChoice", ContentDB.Blessings.All[5]);
        StepSeconds(1);

        Assert.Empty(m_Boons.CallsOf("Apply"));
        Assert.Equal(2, Run.Act);
    }

    [Fact]
    public void WithNothingToOfferTheRunGoesOn()
    {
        m_Boons.Answers("Offer", Array.Empty<BlessingDef>());
        LeaveAct();
        StepSeconds(1);

        Assert.Empty(Screens);
        Assert.Equal(2, Run.Act);
    }

    [Fact]
    public void ASecondHeroOnThisDevicePicksAfterTheHost()
    {
        Join(online: false);
        LeaveAct();
        Answer("ShowBoonChoice", m_Offer[0]);
        StepSeconds(1);
        Assert.Equal((2, false, 1), (Screens.Count, Screens[1][2], Run.Act));
        Answer("ShowBoonChoice", m_Offer[2]);
        StepSeconds(1);

        Assert.Equal([m_Offer[2]], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal(2, Run.Act);
    }

    [Fact]
    public void AGuestGetsOneBoonForEachOfferAndOneReroll()
    {
        BlessingDef[] other = [.. ContentDB.Blessings.All.Skip(3).Take(3)];
        int rolls = 0;
        Join(online: true);
        // Roll 1 is the first offer. Rolls 2 and 3 bring two cards that are already on the table,
        // so the one reroll draws on until roll 4 gives three others.
        m_FriendBoons.Does("Offer", _ => ++rolls switch { 1 => m_Offer, < 4 => m_Offer[1..], _ => other });
        LeaveAct();
        var first = Screens[0];
        Assert.Equal((2, true), (Screens.Count, first[2]));

        Call(first[3]);
        Assert.Equal((4, other, false, true), (rolls, Screens[2][0], Screens[2][2], Party.Friend.Run!.BoonRerollUsed));
        // After the reroll the old screen is dead: neither its card nor a second reroll counts. Of
        // the new cards, the first pick wins.
        Call(first[1], m_Offer[0]);
        Call(first[3]);
        Call(Screens[2][1], other[1]);
        Call(Screens[2][1], other[2]);

        Assert.Equal([other[1]], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal(3, Screens.Count);
    }

    /// <summary>
    /// A silent online guest is still waited for at 89 seconds and no longer at 92 (89 + 91 - 89 +
    /// 1). If its seat closes after 0.1 seconds, 1.2 more are enough.
    /// </summary>
    [Theory]
    [InlineData(false, 89, 91)]
    [InlineData(true, 0.1, 0.3)]
    public void AGuestWhoDoesNotAnswerHoldsTheRunForAWhileUnlessItLeaves(bool leaves, double stillWaits, double goesOn)
    {
        Join(online: true);
        LeaveAct();
        Call(Screens[1][1], m_Offer[0]);
        StepSeconds(stillWaits);
        Assert.Equal(RunPhase.Choosing, Runs.Phase);
        if (leaves)
            Party.CloseSeat();
        StepSeconds(goesOn - stillWaits + 1);

        Assert.Equal(2, Run.Act);
    }

    [Fact]
    public void AFriendOnThisDeviceMayThinkAsLongAsItLikes()
    {
        Join(online: false);
        LeaveAct();
        Call(Screens[0][1], m_Offer[0]);
        // This is past an online guest's limit; here it is the closed seat that ends the wait.
        StepSeconds(95);
        Assert.Equal(RunPhase.Choosing, Runs.Phase);

        Party.CloseSeat();
        StepSeconds(1);
        Assert.Equal(2, Run.Act);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFriendWhoDropsOutBeforeTheCardsChoosesOnceItIsBack(bool online)
    {
        var seat = Join(online);
        LeaveAct();
        // Index of the friend's screen: 0 online, 1 on this device. The host's is then 1 -
        // friends.
        int friends = online ? 0 : 1;
        Call(Screens[1 - friends][1], m_Offer[0]);
        StepSeconds(0.3);
        // The screen closes without a card as the friend drops out. That must not count as a
        // choice, so the boon stays due.
        Call(Screens[friends][1], argument: null);
        Party.CloseSeat();
        StepSeconds(2);
        Assert.Equal((2, 2), (Run.Act, Screens.Count));

        ComeBack(seat);
        StepSeconds(1);
        Assert.Equal(3, Screens.Count);
        Call(Screens[2][1], m_Offer[2]);
        StepSeconds(1);

        Assert.Equal([m_Offer[2]], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal((3, 0), (Screens.Count, seat.BoonDue));

        // In the new act, rare boons would be likelier, and the cards other ones.
        Assert.All(m_FriendBoons.CallsOf("Offer"), static call => Assert.Equal(1, call[3]));
    }

    [Fact]
    public void AFriendWhoIsAwayWhenTheActEndsChoosesOnceItIsBack()
    {
        Start();
        var seat = new RunState();
        Run.Friends.Add(new FriendSeat { Run = seat });
        LeaveAct();
        Call(Screens[0][1], m_Offer[0]);
        StepSeconds(2);
        Assert.Equal((2, 1), (Run.Act, Screens.Count));

        FakeHero.SpawnFriend();
        ComeBack(seat);
        StepSeconds(1);
        Assert.Equal(2, Screens.Count);
    }

    /// <summary>
    /// Two absences must not add up to two boons or two new screens. With hasChosen the first two
    /// screens are all there are; otherwise exactly one more opens for the guest, at index 2.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void HoweverOftenAGuestLeavesWhileTheHostChoosesItGetsOneBoon(bool hasChosen, bool isBackInTime)
    {
        var seat = Join(online: true);
        Start();
        Run.Friends.Add(new FriendSeat { Run = seat });
        LeaveAct();
        if (hasChosen)
            Call(Screens[0][1], m_Offer[2]);
        for (int i = 0; i < 2; i++)
        {
            Party.CloseSeat();
            Party.Friend.IsOnline = false;
            StepSeconds(0.3);
            if (i == 1 && !isBackInTime)
                Call(Screens[1][1], m_Offer[0]);
            StepSeconds(2);
            Party.Friend.IsOnline = true;
            ComeBack(seat);
            StepSeconds(0.3);
        }

        if (isBackInTime)
            Call(Screens[1][1], m_Offer[0]);
        StepSeconds(0.3);
        if (!hasChosen)
            Call(Screens[2][1], m_Offer[2]);
        StepSeconds(2);

        Assert.Equal([m_Offer[2]], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal((2, hasChosen ? 2 : 3), (Run.Act, Screens.Count));
    }

    [Fact]
    public void AFriendWhoWasAwayForTwoActsChoosesTwice()
    {
        Start();
        var seat = new RunState();
        Run.Friends.Add(new FriendSeat { Run = seat });
        for (int act = 0; act < 2; act++)
        {
            LeaveAct();
            Call(Screens[act][1], m_Offer[0]);
            StepSeconds(1);
            StepUntil(() => Runs.Phase == RunPhase.Playing);
        }

        FakeHero.SpawnFriend();
        ComeBack(seat);
        // Each missed act has its own screen: indexes 2 and 3, after the host's 0 and 1.
        for (int act = 0; act < 2; act++)
        {
            StepSeconds(1);
            Call(Screens[2 + act][1], m_Offer[1 + act]);
        }

        StepSeconds(1);
        Assert.Equal(m_Offer[1..], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
        Assert.Equal((3, 4), (Run.Act, Screens.Count));
    }

    [Fact]
    public void ALateAnswerToAnOldOfferStillGivesItsBoonButDoesNotEndTheWaitForTheNext()
    {
        Join(online: true);
        LeaveAct();
        Call(Screens[1][1], m_Offer[0]);
        // The guest's time runs out, so act 2 begins with Screens[0] unanswered. The next LeaveAct
        // adds Screens[2] for the guest and Screens[3] for the host.
        StepSeconds(92);
        LeaveAct();
        Call(Screens[3][1], m_Offer[0]);
        Call(Screens[0][1], m_Offer[1]);
        StepSeconds(2);

        Assert.Equal((2, RunPhase.Choosing), (Run.Act, Runs.Phase));
        Assert.Equal([m_Offer[1]], m_FriendBoons.CallsOf("Apply").Select(call => call[0]));
    }

    /// <summary>
    /// Leaves the act without a boss fight or biome cards. A run is started just for the first
    /// call, so two calls leave two acts of the same run.
    /// </summary>
    private void LeaveAct()
    {
        if (!Runs.InRun)
            Start();
        Runs.ChooseNextBiome(null);
    }

    private RunState Join(bool online)
    {
        var seat = new RunState();
        FakeHero.SpawnFriend();
        Party.Friend.IsOnline = online;
        ComeBack(seat);
        return seat;
    }

    /// <summary>
    /// Handing in the same RunState is how a friend returns to the boons it is owed. The service is
    /// served again with each opened seat.
    /// </summary>
    private void ComeBack(RunState seat)
    {
        Party.OpenSeat(seat);
        Party.Friend.Serve((IBlessingService)(object)m_FriendBoons);
    }
}
