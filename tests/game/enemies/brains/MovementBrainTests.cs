/*
 * Checks the enemy brains that fight by moving: bomber, burrower, charger, tank and teleporter. A
 * test spawns one enemy, steps simulated time until its brain or body reaches a wanted state, then
 * acts on it and reads the outcome. Blasts and patterns are not carried out but recorded by the
 * fakes Blasts and Patterns, whose calls are inspected by name and argument position. StepUntil
 * also returns the time it took, which some tests compare with an expected duration.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class MovementBrainTests : BrainTest
{
    /// <summary>
    /// Once the Windup has begun, neither an interrupt nor the hero's death stops the bomb. It goes
    /// off through Explode exactly once, and the bomber vanishes without being reported as a kill.
    /// </summary>
    [Fact]
    public void ALitFuseBurnsDownWhateverHappens()
    {
        var bomber = Spawn(EnemyArchetype.Bomber);
        StepUntil(() => bomber.Brain.State == BrainState.Windup);
        bomber.Brain.Interrupt();
        Hero.Health.Kill();
        StepSeconds(1);

        Assert.Single(Blasts.CallsOf("Explode"));
        Assert.Empty(Blasts.CallsOf("DelayedBlast"));
        Assert.Empty(Service.AliveControllers);
        Assert.Empty(Kills);
    }

    [Fact]
    public void ABomberThatIsKilledLeavesASmallerBlast()
    {
        var bomber = Spawn(EnemyArchetype.Bomber, ("blast_radius", 2f));
        StepSeconds(0.5);
        bomber.Health.Kill();
        var blast = Assert.Single(Blasts.CallsOf("DelayedBlast"));
        // The blast left by a slain bomber has 0.85 of the configured radius: 2 becomes 1.7.
        Assert.Equal(1.7f, (float)blast[1]!, 0.001f);
        Assert.Equal(0.5f, blast[2]);
    }

    [Fact]
    public void ABurrowerComesUpUnderTheHero()
    {
        Hero.Teleport(new(7f, 0f));
        var enemy = Spawn(EnemyArchetype.Burrower, pattern: "radial_6");
        StepUntil(() => enemy.IsHidden);
        Assert.False(enemy.IsTargetable);

        StepUntil(() => !enemy.IsHidden);
        var blast = Assert.Single(Blasts.CallsOf("Explode"));
        Assert.InRange(Vector2.Distance(Hero.Position, (Vector2)blast[0]!), 0f, 1.3f);

        // The pattern belongs to the time above ground, so by the next dive it must have run
        // exactly once.
        StepUntil(() => enemy.IsHidden);
        Assert.Single(Patterns.CallsOf("Run"));
    }

    [Fact]
    public void AChargerThatHitsAWallIsDazedAndHurtsMore()
    {
        var enemy = Spawn(EnemyArchetype.Charger);
        Wall(new(4f, 0f), new(1f, 8f), Layers.Destructible);
        StepUntil(() => enemy.Brain.State == BrainState.Attack);
        StepUntil(() => enemy.Brain.State == BrainState.Recover, most: 0.5f);

        // A dazed charger takes a quarter more: 10 costs it 12.5 of its 100. Once it has left
        // Recover, the same blow costs 10 again.
        Hurt(enemy, 10f);
        Assert.Equal(87.5f, enemy.Health.Current);
        Assert.Equal(1.65f, StepUntil(() => enemy.Brain.State != BrainState.Recover), 0.05f);
        Hurt(enemy, 10f);
        Assert.Equal(77.5f, enemy.Health.Current);
    }

    [Fact]
    public void AChargerStopsShortOfAPit()
    {
        var enemy = Spawn(EnemyArchetype.Charger);
        Wall(new(4f, 0f), new(1f, 8f), Layers.Pit);
        StepUntil(() => enemy.Brain.State == BrainState.Attack);
        StepUntil(() => enemy.Brain.State == BrainState.Recover, most: 0.5f);
        StepSeconds(1);

        // The pit is centred on 4 and is 1 wide, so its near edge lies at 3.5. The lower bound
        // proves that the charge did set off.
        Assert.InRange(enemy.Pos.X, 2f, 3.5f);
    }

    /// <summary>
    /// The shield covers 60 degrees to either side of the tank's facing and lets 30 of 100 through.
    /// True damage, damage over time and hazards ignore it even from straight ahead.
    /// </summary>
    [Theory]
    [InlineData(59f, DamageFlags.Melee, 30f)]
    [InlineData(-59f, DamageFlags.Projectile, 30f)]
    [InlineData(61f, DamageFlags.Melee, 100f)]
    [InlineData(180f, DamageFlags.Melee, 100f)]
    [InlineData(0f, DamageFlags.TrueDamage, 100f)]
    [InlineData(0f, DamageFlags.DamageOverTime, 100f)]
    [InlineData(0f, DamageFlags.Hazard, 100f)]
    public void ATanksFrontTakesMostOfABlow(float fromAngle, DamageFlags flags, float lost)
    {
        Hero.Teleport(new(8f, 0f));
        var tank = Spawn(EnemyArchetype.Tank, ("slam_range", 0f));
        tank.Health.Setup(Team.Enemy, 1000f);
        StepSeconds(2);

        // Direction is the way the blow travels, hence the minus: a blow from angle 0 comes from
        // the hero's side, which the tank faces.
        tank.Health.TakeDamage(HitOf(100f, flags) with { Direction = -Vector2.FromAngle(fromAngle) });
        Assert.Equal(1000f - lost, tank.Health.Current, 0.01f);
    }

    [Fact]
    public void AStaggeredTankHoldsNoShieldUp()
    {
        Hero.Teleport(new(8f, 0f));
        var tank = Spawn(EnemyArchetype.Tank, ("slam_range", 0f));
        tank.Guard.Configure(GuardKind.Heavy, tank.Health.Max);
        StepSeconds(2);
        tank.Guard.BeginBreak();

        // This blow comes from the front, so a raised shield would leave 97 health. With the guard
        // broken, all 10 count.
        tank.Health.TakeDamage(HitOf(10f) with { Direction = Vector2.Left });
        Assert.Equal(90f, tank.Health.Current, 0.01f);
    }

    [Fact]
    public void ATeleporterIsGoneAfterEveryAttack()
    {
        var enemy = Spawn(EnemyArchetype.Teleporter);
        for (int blink = 0; blink < 3; blink++)
        {
            StepUntil(() => enemy.Brain.State == BrainState.Attack);
            var old = enemy.Pos;
            StepUntil(() => enemy.IsHidden, most: 1.5f);
            Assert.Equal(0.45f, StepUntil(() => !enemy.IsHidden), 0.03f);
            Assert.NotEqual(old, enemy.Pos);
            Assert.InRange(enemy.Senses.LiveDistToPlayer, 3.5f, 7f);
        }
    }
}
