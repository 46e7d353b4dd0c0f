/*
 * Checks that open screens together lock the host hero's controls and shield the hero from harm.
 * Holds go by name, and the hero is let go when the last name is released.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class SharedWorldHoldTests : GameTest
{
    private readonly FakeHero m_Hero;

    public SharedWorldHoldTests() => m_Hero = FakeHero.SpawnHost();

    [Fact]
    public void TheHeroIsSafeUntilTheLastScreenCloses()
    {
        SharedWorldHold.Hold("map", true);
        SharedWorldHold.Hold("bag", true);
        SharedWorldHold.Hold("map", false);
        Assert.True(m_Hero.ControlsLocked);
        // Two names are held and one released, yet the hero carries a single lock: holds share it
        // instead of stacking.
        Assert.Equal(1, m_Hero.Health.InvulnerableLocks);

        SharedWorldHold.Hold("bag", false);
        Assert.False(m_Hero.ControlsLocked);
        Assert.Equal(0, m_Hero.Health.InvulnerableLocks);
    }

    [Fact]
    public void AHeroLockedBySomebodyElseStaysLocked()
    {
        m_Hero.ControlsLocked = true;
        SharedWorldHold.Hold("map", true);
        SharedWorldHold.Hold("map", false);

        Assert.True(m_Hero.ControlsLocked);
    }

    [Fact]
    public void AHoldThatFailsHalfWayLeavesTheControlsFree()
    {
        var broken = Fake.Of<IPlayer>();
        Party.Own.Hero = broken;
        var calls = ((Fake)(object)broken).Answers("IsAlive", true).Fails("Health");
        SharedWorldHold.Hold("map", true);

        // The controls are locked before Health is touched, so its failure has to be answered by
        // unlocking them again.
        Assert.Equal([true, false], calls.Calls.Where(call => call.Name == "set_ControlsLocked").Select(call => call.Arguments[0]));
        Assert.Contains("SharedWorldHold.Grab", Assert.Single(Warnings));
    }
}
