/*
 * Checks the hero's dash: what it passes through, when a press counts, how charges come and go,
 * and that its invulnerability ends with it. Most tests send an intent through Press and let time
 * run with StepSeconds, while one taps a simulated key to go through the real input.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class DashTests : HeroTest
{
    private static readonly PlayerIntent s_DashRight = new() { Move = Vector2.Right, DashPressed = true };

    [Fact]
    public void ADashPassesFoesUnhurtButNoWall()
    {
        AddSolid<CircleCollider>(Layers.Enemy, new(1.5f, 0.3f));
        AddWall(new(2.6f, 0f), new(0.2f, 4f));
        Press(s_DashRight);

        Assert.True(Hero.IsDashing);
        Assert.True(Hero.Health.TakeDamage(Blow(5f)).Ignored);
        StepSeconds(0.3);
        Assert.False(Hero.IsDashing);
        // The wall is centred at 2.6 and is 0.2 wide, so its near face is at 2.5, and the hero
        // stops 0.32 short of it. The foe at 1.5 lay in the way and did not hold it up.
        Assert.Equal(2.5f - 0.32f, Hero.Position.X, 0.05f);
        Assert.False(Hero.Health.TakeDamage(Blow(5f)).Ignored);
    }

    [Theory]
    [InlineData(0.08, true)]
    [InlineData(0.12, false)]
    public void APressShortlyBeforeTheNextDashStillCounts(double early, bool dashes)
    {
        Press(s_DashRight);
        // The second press comes at 0.92 s or 0.88 s after the first. Only the later one is still
        // remembered when the charge is back.
        StepSeconds(1 - early);
        Press(s_DashRight);
        Assert.False(Hero.IsDashing);

        StepSeconds(0.15);
        Assert.Equal(dashes, Hero.IsDashing);
    }

    [Fact]
    public void ThePressThatClosesAScreenIsNoDash()
    {
        var screen = FakeCover.Lay(Cover.Screen);
        Step();

        // The cover goes just before the press, so the hero meets both in the same step. The
        // further step shows that the press was not kept for later either.
        screen.Cover = Cover.None;
        Press(s_DashRight);
        Step();
        Assert.False(Hero.IsDashing);

        Press(s_DashRight);
        Assert.True(Hero.IsDashing);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void EveryPressIsOneDashInTheFrameInWhichItComes(int framesPerSecond)
    {
        UseRealInput();
        // With the hero's own charge this makes four, one for each press, so no press has to wait
        // for a charge to come back.
        Hero.AddDashCharges(3);
        int dashes = 0;
        EventBus.Subscribe<PlayerDashedEvent>(_ => dashes++);

        for (int press = 1; press <= 4; press++)
        {
            SimulatedInput.Tap(Key.Space);
            Step(seconds: 1.0 / framesPerSecond);
            Assert.Equal(press, dashes);
            Step(framesPerSecond / 4, seconds: 1.0 / framesPerSecond);
        }

        Assert.Equal(4, dashes);
    }

    [Fact]
    public void EffectsGrantUpToThreeMoreDashesAndTakeThemAway()
    {
        // Five are asked for but only three are added to the hero's own one. Taking nine away
        // further down likewise stops at that one.
        Hero.AddDashCharges(5);
        Assert.Equal(4, Hero.DashCharges);

        Press(s_DashRight);
        Assert.Equal(3, Hero.DashCharges);
        Assert.True(Hero.RefundDash(1));
        // Only one charge was spent, so the second refund finds them full and returns false.
        Assert.False(Hero.RefundDash(1));

        Hero.AddDashCharges(-9);
        Assert.Equal(1, Hero.DashCharges);
    }

    [Theory]
    [InlineData("time")]
    [InlineData("teleport")]
    [InlineData("death")]
    [InlineData("despawn")]
    public void NoWayOutOfADashOrAnArrivalLeavesTheHeroInvulnerable(string way)
    {
        var health = Hero.Health;
        Hero.GrantArrivalGrace(0.5f);
        Hero.GrantArrivalGrace(0.2f);
        Press(s_DashRight);
        // The two grants share one lock and the dash holds the other.
        Assert.Equal(2, health.InvulnerableLocks);

        switch (way)
        {
            case "teleport": Hero.Teleport(new(3f, 3f)); break;
            case "death": health.Kill(); break;
            case "despawn": Factory.Despawn(); break;
        }

        // The 0.7 s outlast the grace of 0.5 s. A despawned hero gets no more steps, so it has to
        // let go of its locks at once.
        if (way != "despawn")
            StepSeconds(0.7);
        Assert.Equal(0, health.InvulnerableLocks);
    }
}
