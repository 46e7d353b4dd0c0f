/*
 * Checks the machinery that keeps abilities running over time: ticked items, timed actions,
 * delayed calls and objects left in the world. The small private classes write words into a shared
 * list, so a test reads off both what happened and in which order. Time moves only when a test
 * calls Step or Play, which makes the frame counts exact.
 */
using Veyldrift.Abilities;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class AbilityRunnerTests : EffectTest
{
    private readonly List<string> m_Heard = [];

    /// <summary>
    /// The list may change while it is being walked. An item removed by an earlier one is skipped
    /// in that same frame, and an added one starts in the next, once per frame however often it was
    /// added. The throwing item does not keep the others from their turn.
    /// </summary>
    [Fact]
    public void WhatIsTickedMayChangeMeanwhile()
    {
        var late = new Ticked(() => m_Heard.Add("late"));
        var dropped = new Ticked(() => m_Heard.Add("dropped"));
        var first = new Ticked(() =>
        {
            m_Heard.Add("first");
            AbilityRunner.Add(late);
            AbilityRunner.Add(late);
            AbilityRunner.Remove(dropped);
        });
        var faulty = new Ticked(() => throw new InvalidOperationException("faulty tick"));
        foreach (var item in new[] { first, dropped, faulty })
            AbilityRunner.Add(item);

        ExpectFault("faulty tick");
        Step(2);
        Assert.Equal(["first", "first", "late"], m_Heard);
    }

    /// <summary>
    /// Steps of 0.125 s add up to 0.5 without rounding, hence four ticks and then the end. A
    /// negative duration sets no limit, so the third case ends through its own Finish: 0.125
    /// already exceeds 0.1 on the first tick, as Elapsed includes the current frame. The late
    /// Finish and Start must add nothing.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 100f, false, "start tick tick tick tick end")]
    [InlineData(0.5f, 100f, true, "start tick end")]
    [InlineData(-1f, 0.1f, false, "start tick end")]
    public void ATimedActionEndsOnce(float duration, float finishAfter, bool heroDies, string heard)
    {
        var action = new Timed(Hero, duration, m_Heard, finishAfter);
        action.Start();
        Step(seconds: 0.125);
        if (heroDies)
            Hero.Health.Kill();
        Step(6, seconds: 0.125);
        action.Finish();
        action.Start();

        Assert.Equal(heard, string.Join(' ', m_Heard));
    }

    /// <summary>
    /// The hero dies at 0.4 s, before the call falls due at 0.5 s. A call that names the hero as
    /// owner is dropped, one without an owner still runs.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ADelayDropsWhatADeadHeroWouldDo(bool isHeros, bool happens)
    {
        Delay.Run(0.5f, () => m_Heard.Add("now"), isHeros ? Hero : null);
        Play(0.4f);
        Hero.Health.Kill();
        Assert.Empty(m_Heard);

        Play(0.2f);
        Assert.Equal(happens, m_Heard.Count == 1);
    }

    [Fact]
    public void EveryNewFloorClearsWhatAbilitiesHavePutIntoTheWorld()
    {
        AbilityRunner.Add(new Ticked(() => { }));
        var trap = new Trap(m_Heard, "trap");
        AbilityWorld.Register(trap);
        AbilityWorld.Register(new Trap(m_Heard, "second"));
        Assert.Equal(trap, AbilityWorld.Oldest<Trap>());

        EventBus.Publish(new FloorStartedEvent(1, 1, 0, "crypts", IsBossFloor: false, IsRift: false));
        Assert.Equal(["trap", "second"], m_Heard);
        Assert.Equal(0, AbilityWorld.CountOf<Trap>());
    }

    private sealed class Ticked(Action tick) : ITickable
    {
        public void Tick(float deltaTime) => tick();
    }

    private sealed class Trap(List<string> heard, string name) : IAbilityWorldObject
    {
        /// <summary>
        /// Unregisters itself during the sweep over the registered objects, so the sweep must not
        /// skip the next one when an entry vanishes.
        /// </summary>
        public void ClearNow()
        {
            heard.Add(name);
            AbilityWorld.Unregister(this);
        }
    }

    private sealed class Timed(IPlayer player, float duration, List<string> heard, float finishAfter) : TimedAction(player, duration)
    {
        protected override void OnStart() => heard.Add("start");

        protected override void OnTick(float deltaTime)
        {
            heard.Add("tick");
            if (Elapsed > finishAfter)
                Finish();
        }

        protected override void OnEnd() => heard.Add("end");
    }
}
