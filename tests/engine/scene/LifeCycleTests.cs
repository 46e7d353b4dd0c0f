/*
 * Fixes the order in which components hear their hooks, written as a transcript such as "a.created
 * a.enabled". Probed builds objects whose probes write that transcript, In plants a deed inside
 * one hook, and TakeHooks reads the transcript and empties it. Hooks from the setting up therefore
 * have to be taken before the part under test, or appear in the expected text.
 */
namespace Veyldrift.Engine.Tests;

public sealed class LifeCycleTests : ProbeTest
{
    [Fact]
    public void OnAnActiveObjectTheFirstHooksComeInsideTheAddingCall()
    {
        var thing = Probed("a");
        Assert.Equal("a.created a.enabled", TakeHooks());

        // Each frame of 0.02 holds one fixed step. Start comes once, before the first of them.
        Step(2, 0.02);
        Assert.Equal("a.start a.fixed a.tick a.late a.fixed a.tick a.late", TakeHooks());

        // The frame while it is switched off brings nothing, and switching on again brings no
        // second start.
        thing.Get<Probe>()!.Enabled = false;
        ShortStep();
        thing.Get<Probe>()!.Enabled = true;
        ShortStep();
        Assert.Equal("a.disabled a.enabled a.tick a.late", TakeHooks());
    }

    [Fact]
    public void ASubtreeWakesAndSleepsParentsFirst()
    {
        var parent = Probed("a", active: false);
        var child = Probed("b", parent);
        Probed("c", parent, active: false);
        // The whole subtree must already count as active when the parent's hook runs, although the
        // child hasn't heard its own hooks yet.
        In("a.enabled", _ => Assert.True(child.IsActiveInScene));
        In("a.disabled", _ => Assert.False(child.IsActiveInScene));
        Step();
        Assert.Equal("", TakeHooks());

        parent.Active = true;
        parent.Active = false;
        Step();

        Assert.Equal("a.created a.enabled b.created b.enabled a.disabled b.disabled", TakeHooks());
        // A failed assertion inside a hook is logged while activating and doesn't reach the test,
        // so the log has to be checked for the two planted above to count.
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Each hook that took something up is answered by its opposite and no other: switched off in
    /// created, the probe never hears enabled and so hears no disabled. Destroyed in tick, it
    /// misses late but gets disabled and destroyed.
    /// </summary>
    [Theory]
    [InlineData("a.created", false, "a.created")]
    [InlineData("a.enabled", false, "a.created a.enabled a.disabled")]
    [InlineData("a.start", false, "a.created a.enabled a.start a.disabled")]
    [InlineData("a.created", true, "a.created a.destroyed")]
    [InlineData("a.enabled", true, "a.created a.enabled a.disabled a.destroyed")]
    [InlineData("a.tick", true, "a.created a.enabled a.start a.tick a.disabled a.destroyed")]
    public void AComponentThatEndsItselfHearsNoLaterHooks(string call, bool destroys, string hooks)
    {
        In(call, destroys ? probe => probe.SceneObject.Destroy() : probe => probe.Enabled = false);

        Probed("a");
        ShortStep();
        ShortStep();

        Assert.Equal(hooks, TakeHooks());
    }

    [Fact]
    public void ThePhaseKeepsTheSetItBeganWith()
    {
        Probed("a");
        var victim = Probed("b");
        // During the tick phase, b leaves and c arrives. b loses its tick at once, while c gets
        // none in this phase, but is started in time for the late phase.
        In("a.tick", _ =>
        {
            victim.Active = false;
            Probed("c");
        });
        TakeHooks();

        ShortStep();

        Assert.Equal("a.start b.start a.tick b.disabled c.created c.enabled c.start a.late c.late", TakeHooks());
    }

    /// <summary>
    /// Switching a off and on again must not put it behind b, which was added later. The order
    /// numbers of c count separately for each phase.
    /// </summary>
    [Fact]
    public void OrderNumbersRuleAndSwitchingDoesNotChangeThePlace()
    {
        var first = Probed("a");
        Probed("b");
        new SceneObject("c").Add<EarlyThenLateProbe>();
        first.Active = false;
        ShortStep();
        first.Active = true;
        ShortStep();
        TakeHooks();

        ShortStep();

        Assert.Equal("c.tick a.tick b.tick a.late b.late c.late", TakeHooks());
    }

    [Fact]
    public void MovingUnderAnInactiveParentSwitchesOff()
    {
        var thing = Probed("a");
        TakeHooks();

        thing.SetParent(new SceneObject("holder") { Active = false });

        // The object falls asleep first and hears of its new parent after that.
        Assert.Equal("a.disabled a.moved", TakeHooks());
    }

    [Theory]
    [InlineData("a.created")]
    [InlineData("a.enabled")]
    public void AFailureWhileAddingReachesTheCallerAndTakesTheComponentOff(string call)
    {
        In(call, _ => throw new TimeoutException());
        var thing = new SceneObject("a");

        Assert.Throws<TimeoutException>(thing.Add<Probe>);
        // Sets aside what was heard up to the failure. The step after it must bring no further
        // hooks from the component that was taken off.
        TakeHooks();
        Step();

        Assert.Empty(thing.Components.ToArray());
        Assert.Equal("", TakeHooks());
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Activating has no single component to report to its caller, so the failure goes to the log.
    /// The failing component is removed, and the child still wakes.
    /// </summary>
    [Fact]
    public void AFailureWhileActivatingIsLoggedAndTheRestGoesOn()
    {
        In("a.created", _ => throw new TimeoutException("planted"));
        var parent = Probed("a", active: false);
        Probed("b", parent);

        parent.Active = true;

        Assert.Equal("a.created b.created b.enabled", TakeHooks());
        Assert.Empty(parent.Components.ToArray());
        Assert.Equal(["TimeoutException: planted"], Errors);
    }

    /// <summary>
    /// The tick of a fails in both frames, which gives two errors. It still gets its late tick, and
    /// b isn't affected.
    /// </summary>
    [Fact]
    public void AFailingTickEndsOnlyThatCall()
    {
        In("a.tick", _ => throw new TimeoutException());
        Probed("a");
        Probed("b");
        ShortStep();
        TakeHooks();

        ShortStep();

        Assert.Equal("a.tick b.tick a.late b.late", TakeHooks());
        Assert.Equal(2, Errors.Count());
    }

    [Fact]
    public void QuittingTellsEverybodyBeforeTheRootsGoFromLastToFirst()
    {
        ExpectFault("TimeoutException");
        Probed("a");
        Probed("b");
        TakeHooks();
        string? beforeTheEvent = null;
        // A handler that throws must not keep the next one from being called.
        App.Quitting += () => throw new TimeoutException();
        App.Quitting += () => beforeTheEvent = TakeHooks() + App.IsRunning;

        Host.Dispose();

        // An empty transcript joined to False shows two things at once: no hook had come before
        // the event, and the app no longer counted as running.
        Assert.Equal("False", beforeTheEvent);
        Assert.Equal("a.quitting b.quitting b.disabled b.destroyed a.disabled a.destroyed", TakeHooks());
    }

    /// <summary>
    /// Components without the attribute lie between the two, so -1 ticks before them and 1 ticks
    /// after them.
    /// </summary>
    [TickOrder(Tick = -1, LateTick = 1)]
    private sealed class EarlyThenLateProbe : Probe;

    [Fact]
    public void MethodsThatOnlyShareTheNameOfAHookDoNoHarm()
    {
        var namesake = new SceneObject("a").Add<Namesake>();

        Step();

        Assert.Equal(1, namesake.Ticks);
    }

    /// <summary>
    /// The engine calls the float overload, which passes 1 on through the two private methods, so a
    /// single frame must leave Ticks at 1. A larger count would mean that a private method was
    /// taken for a hook.
    /// </summary>
    private sealed class Namesake : Component
    {
        public int Ticks { get; private set; }

        protected override void OnTick(float deltaTime) => OnMoved(Vector2.One);

        /// <summary>
        /// The cast picks the int overload. With a float the call would go back to the hook itself
        /// and never end.
        /// </summary>
        private void OnMoved(Vector2 way) => OnTick((int)way.X);

        private void OnTick(int count) => Ticks += count;
    }
}
