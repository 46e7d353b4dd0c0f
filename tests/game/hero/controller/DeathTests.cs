/*
 * Checks what follows the hero's death: the killer's name, the delayed report to the run, the rise
 * that prevents it, and the health a hero starts with again. The constructor registers a fake run
 * service and collects the killer from each PlayerDiedEvent, so that the event, which comes at
 * once, can be told from the OnPlayerDied call, which comes later.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class DeathTests : HeroTest
{
    private readonly List<string?> m_Killers = [];
    private readonly Fake m_Runs;

    public DeathTests()
    {
        m_Runs = Fake.Register<IRunService>().Answers("InRun", true);
        EventBus.Subscribe<PlayerDiedEvent>(death => m_Killers.Add(death.KillerName));
    }

    [Theory]
    [InlineData(DamageFlags.Hazard, "The dungeon itself")]
    [InlineData(DamageFlags.None, "The dark")]
    public void TheRunHearsOfADeathAMomentLater(DamageFlags flags, string killer)
    {
        Hero.Health.TakeDamage(Blow(9999f) with { Flags = flags });
        Assert.Equal([killer], m_Killers);
        Assert.True(Hero.IsDown);

        // No report after 0.85 s and exactly one after 0.95 s: the delay ends between the two.
        StepSeconds(0.85);
        Assert.Empty(m_Runs.CallsOf("OnPlayerDied"));
        StepSeconds(0.1);
        Assert.Equal([killer], m_Runs.CallsOf("OnPlayerDied").Single());
    }

    [Fact]
    public void WhoeverRisesInTimeIsNotReported()
    {
        // The dash spends the only charge, so the count of 1 after the rise shows that Revive
        // gives it back.
        Press(new() { DashPressed = true });
        Hero.Health.Kill();
        Step();
        Hero.Health.Revive(0.5f, 2f);
        Assert.Equal(1, Hero.DashCharges);
        StepSeconds(1);

        Assert.True(Hero.IsAlive);
        Assert.True(Hero.Health.IsInvulnerable);
        Assert.Empty(m_Runs.CallsOf("OnPlayerDied"));
    }

    [Fact]
    public void InTheHubTheHeroStandsUpAgain()
    {
        // A hero spawned without a run is in the hub. There it stands up between 1.3 s and 1.5 s
        // after its death, with full health.
        Hero = Spawn(run: null);
        Hero.Health.Kill();
        StepSeconds(1.3);
        Assert.True(Hero.IsDown);

        StepSeconds(0.2);
        Assert.Equal(1f, Hero.Health.Normalized);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void ARiseClearsTheRoomUnlessTheRunShowsItsOwn(bool isAnnounced, int blasts)
    {
        var area = Fake.Register<IAreaDamage>();
        var shots = Fake.Register<IProjectileService>();
        Run.GlobalFloor = 8;
        Hero.Health.Kill();
        Hero.Health.Revive(0.5f, 2f);
        // The event comes after Revive and before the next step. It can still hold the blast back
        // only because Revive itself sets none off.
        if (isAnnounced)
            EventBus.Publish(new PlayerRevivedEvent(Hero));
        Step(2);

        var amounts = area.CallsOf("Explode").Select(call => ((DamageInfo)call[2]!).Amount);
        // Repeating 24 zero times gives an empty list, so one comparison covers both the single
        // blast and none.
        Assert.Equal(Enumerable.Repeat(24f, blasts), amounts);
        Assert.Equal(blasts, shots.CallsOf("ClearTeam").Count(call => call[0] is Team.Enemy));
    }

    [Theory]
    [InlineData(0.5f, 0.5f)]
    [InlineData(0f, 0.4f)]
    public void ARunThatGoesOnGivesBackTheHealthItKept(float kept, float expected)
    {
        // The hero from the set-up has to go first, and the run needs its values before Spawn
        // reads them. A kept share of 0 comes back as 0.4, and the run's own share is brought into
        // line.
        Factory.Despawn();
        Run.HpFraction = kept;
        Run.Energy = 12f;
        Hero = Spawn(Run);

        Assert.Equal(expected, Hero.Health.Normalized, 0.001f);
        Assert.Equal(12f, Hero.Energy);
        Assert.Equal(expected, Run.HpFraction, 0.001f);
    }
}
