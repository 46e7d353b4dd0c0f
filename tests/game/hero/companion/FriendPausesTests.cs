/*
 * Checks who may open, close or call off menus when host and friend share one game. The
 * constructor builds the real input and coop services, lets the friend join in the hub and starts
 * the run. The tests then press buttons on the friend's pad or on the host's devices, and read
 * Flow.Paused or the calls that reached the faked UI. FakeCover lays something over the game and
 * says whom it asks.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>A friend's pad in the flow of the real game, which hears every pad.</summary>
public sealed class FriendPausesTests : FlowTest
{
    /// <summary>
    /// The same factory serves the game as IPlayerFactory and makes the host's hero when a run
    /// starts.
    /// </summary>
    private readonly PlayerFactory m_Factory = new();
    private readonly Gamepad m_Pad;

    public FriendPausesTests()
    {
        m_Pad = SimulatedInput.PlugPad();
        GameServices.Register<IInputService>(new SceneObject("Input").Add<InputService>());
        GameServices.Register<IPlayerFactory>(m_Factory);
        Runs.Does("StartRun", _ => m_Factory.Spawn("knight", Vector2.Zero, new RunState()));
        new SceneObject("CoopService").Add<CoopService>();

        Reach(GameState.Hub);
        // The key gives the host the keyboard, which leaves the pad free for the friend. The hold
        // of 0.8 s has to come in the hub, before the run.
        SimulatedInput.Tap(Key.W);
        SimulatedInput.SetPadButton(m_Pad, PadButton.LeftShoulder, true);
        SimulatedInput.SetPadButton(m_Pad, PadButton.RightShoulder, true);
        StepSeconds(0.8);
        Reach(GameState.Run);
        // Guards the setup: without a friend, the tests that expect nothing to close would pass
        // for the wrong reason.
        Assert.True(CoopService.Friend.Exists());
    }

    /// <summary>Also while the host uses another device.</summary>
    [Fact]
    public void TheMenuAsksTheFriendWhoHasPaused()
    {
        Member? asked = null;
        // Who is acting is noted during the call itself, because that is when the menu asks.
        // Closing also calls ShowPause, with false, so the value is overwritten then too.
        UI.Does("ShowPause", _ => asked = Party.Friend.IsActing ? Party.Friend : Party.Own);
        SimulatedInput.SetPadButton(m_Pad, PadButton.Start, true);
        // In the same frame the host picks up another pad, which must not make the menu theirs.
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.West);
        Step(3);
        Assert.Same(Party.Friend, asked);

        Flow.SetPaused(false);
        StepSeconds(1);
        SimulatedInput.Tap(Key.Escape);
        Step(3);
        Assert.Same(Party.Own, asked);
    }

    [Fact]
    public void OnePressOpensTheMenuAndTheNextClosesIt()
    {
        Press(PadButton.Start);
        Assert.True(Flow.Paused);

        Press(PadButton.Start);
        Assert.False(Flow.Paused);
    }

    [Fact]
    public void TheGamePausesWhileAFallenHostWaitsForHelp()
    {
        Party.Own.Hero!.Health.TakeDamage(DamageInfo.Simple(100_000f, Team.Enemy));
        StepSeconds(1);
        Assert.True(Party.Own.AwaitsHelp);

        Press(PadButton.Start);
        Assert.True(Flow.Paused);
    }

    /// <summary>The friend may pass over it by going on once more.</summary>
    [Fact]
    public void TheGameWaitsForAHostWhoHasLostThePadWhileTheFriendReadTheMenu()
    {
        var hosts = SimulatedInput.PlugPad();
        SimulatedInput.Tap(hosts, PadButton.West);
        Step(5);
        Press(PadButton.Start);
        SimulatedInput.UnplugPad(hosts);
        Step(5);
        Press(PadButton.Start);
        // The friend's second press closes the menu, and it opens again at once for the host
        // without a pad.
        Assert.Equal([true, false, true], UI.CallsOf("ShowPause").Select(call => call[0]));

        StepSeconds(1);
        Press(PadButton.Start);
        Assert.False(Flow.Paused);
    }

    /// <summary>In the fight, the same button uses what stands before the hero.</summary>
    [Fact]
    public void TheFriendClosesWhatTheHostHasLeftOpenButNotWhatHasJustComeUp()
    {
        FakeCover.Lay(Cover.Menu).Asks = Asked.Host;
        // The menu is five steps old, too fresh for the friend to close. A second later the same
        // press works.
        Step(5);
        Press(PadButton.East);
        Assert.Empty(UI.CallsOf("CloseRunOverlay"));

        StepSeconds(1);
        Press(PadButton.East);
        Assert.Single(UI.CallsOf("CloseRunOverlay"));
    }

    [Fact]
    public void NobodyCallsOffWhatIsTheOthersToChoose()
    {
        var question = FakeCover.Lay(Cover.Menu);
        question.IsPersonal = true;
        question.Asks = Asked.Host;
        // Three seconds rule out that the question is merely too fresh. It stays because it is
        // personal and asks the host.
        StepSeconds(3);
        Press(PadButton.East);
        Press(PadButton.Start);
        // Now the question is the friend's, and it is the host's Escape that must do nothing.
        question.Asks = Asked.Friend;
        SimulatedInput.Tap(Key.Escape);
        Step(5);
        Assert.Empty(UI.CallsOf("CloseTopConfirm"));

        Press(PadButton.East);
        Assert.Single(UI.CallsOf("CloseTopConfirm"));
    }

    /// <summary>Cards come once, and a choice may be one of its own.</summary>
    [Theory]
    [InlineData(Cover.Card)]
    [InlineData(Cover.Screen)]
    public void TheFriendsStartDoesNotCloseWhatTheHostReads(Cover cover)
    {
        var read = FakeCover.Lay(cover);
        read.Asks = Asked.Host;
        // The second takes away the protection of what has just come up, so what holds the friend
        // back is that the host is the one reading.
        StepSeconds(1);
        Press(PadButton.Start);
        Assert.Empty(UI.CallsOf("CloseRunOverlay"));

        read.Asks = Asked.Friend;
        Press(PadButton.Start);
        Assert.Single(UI.CallsOf("CloseRunOverlay"));
    }

    /// <summary>
    /// The five steps give the game time to answer before the test looks.
    /// </summary>
    private void Press(PadButton button)
    {
        SimulatedInput.Tap(m_Pad, button);
        Step(5);
    }
}
