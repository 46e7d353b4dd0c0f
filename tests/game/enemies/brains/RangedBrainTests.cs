/*
 * Checks the brains that fight from a distance or through others: sniper, caster, turret, summoner
 * and healer. Tests step time up to a brain state and then read what was asked of the fakes. An
 * enemy without a pattern shows up as Fire calls on Shots, one with a pattern as a Run call on
 * Patterns, and a caster's attacks as DelayedBlast calls on Blasts. Summoner and healer are judged
 * by the living enemies and their health instead.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class RangedBrainTests : BrainTest
{
    [Fact]
    public void ASniperFiresWhereItsLineWasNotWhereTheHeroIs()
    {
        Hero.Teleport(new(8f, 0f));
        var enemy = Spawn(EnemyArchetype.Sniper);
        StepUntil(() => enemy.Brain.State == BrainState.Windup);
        StepSeconds(0.1);
        // The hero jumps from 0 to 90 degrees as seen from the sniper, after the line is set. The
        // bolt must still fly within 10 degrees of the old direction.
        Hero.Teleport(new(0f, 8f));
        StepUntil(() => enemy.Brain.State == BrainState.Attack);

        var bolt = (ProjectileSpec)Assert.Single(Shots.CallsOf("Fire"))[0]!;
        Assert.Equal(16f, bolt.Speed);
        Assert.InRange(bolt.Direction.Angle, -10f, 10f);
    }

    [Fact]
    public void APushedSniperFiresAlongItsLineWhichHasMovedWithIt()
    {
        Hero.Teleport(new(8f, 0f));
        var enemy = Spawn(EnemyArchetype.Sniper, pattern: "sniper_bolt");
        StepUntil(() => enemy.Brain.State == BrainState.Windup);
        float line = (enemy.AimAtPlayer() - enemy.Center).Angle;
        enemy.ApplyKnockback(6f * Vector2.Up);
        StepUntil(() => Patterns.CallsOf("Run").Any());

        // AimAt is a function that is asked only now, after the push. Measured from the sniper's
        // present centre it must give the old angle, so the aimed point has shifted along with the
        // body.
        var aim = ((PatternContext)Patterns.CallsOf("Run").Single()[1]!).AimAt!();
        Assert.Equal(line, (aim - enemy.Center).Angle, 0.1f);
    }

    [Fact]
    public void ACastersBlastsFollowEachOther()
    {
        var enemy = Spawn(EnemyArchetype.Caster, ("aoe_count", 3f));
        StepUntil(() => enemy.Brain.State == BrainState.Attack);

        var blasts = Blasts.CallsOf("DelayedBlast").ToList();
        // The first blast lands exactly on the standing hero. The others scatter within 2 units,
        // each 0.08 later than the one before.
        Assert.Equal(Hero.Position, blasts[0][0]);
        Assert.Equal([0.8f, 0.88f, 0.96f], blasts.Select(blast => (float)blast[2]!), (a, b) => MathF.Abs(a - b) < 0.001f);
        Assert.All(blasts, blast => Assert.InRange(Vector2.Distance(Hero.Position, (Vector2)blast[0]!), 0f, 2f));
    }

    [Theory]
    [InlineData(10f, 1)]
    [InlineData(3f, 1)]
    [InlineData(1f, 0)]
    public void ACasterSendsNoBlastDeepIntoTheRockBehindAHeroWhoDashesAtAWall(float distance, int blasts)
    {
        // The wall is 8 high and centred 4 below its near edge, so that edge lies exactly the
        // given distance below the hero, in the direction of the dash.
        Wall(Hero.Position + new Vector2(0f, -distance - 4f), new(20f, 8f));
        Hero.Velocity = 12f * Vector2.Down;
        var enemy = Spawn(EnemyArchetype.Caster);
        StepUntil(() => enemy.Brain.State == BrainState.Attack);
        Assert.Equal(blasts, Blasts.CallsOf("DelayedBlast").Count());
    }

    /// <summary>
    /// Without a wish the ring has 8 bullets, and a wish for 50 is cut to 32.
    /// </summary>
    [Theory]
    [InlineData(0f, 8)]
    [InlineData(50f, 32)]
    public void ATurretWithoutAPatternFiresARing(float wanted, int bullets)
    {
        var enemy = Spawn(EnemyArchetype.Turret, wanted > 0f ? [("radial_count", wanted)] : []);
        StepUntil(() => enemy.Brain.State == BrainState.Attack);
        Assert.Equal(bullets, Shots.CallsOf("Fire").Count());
        Assert.Equal(enemy.Senses.Home, enemy.Pos);
    }

    [Fact]
    public void ASummonerKeepsNoMoreThanItCanLeadAndTheyEndWithIt()
    {
        var summoner = Spawn(new EnemyDef
        {
            Id = "caller", Archetype = EnemyArchetype.Summoner, SummonId = "plague_rat", Health = 100f, SpriteSet = "enemy.skelet",
            Extra = new() { ["summon_count"] = 3f, ["summon_max"] = 4f, ["summon_cooldown"] = 2f },
        }, new() { CountsForRoom = true });
        // The first call brings 3 minions, which makes 4 with the summoner. The next may add only
        // one, as summon_max is 4, so the count stays at 5.
        StepUntil(() => Service.AliveControllers.Count == 4);
        StepSeconds(10);
        Assert.Equal(5, Service.AliveControllers.Count);
        Assert.Equal(1, Service.AliveCountingForRoom);
        // The summoner was spawned first and so heads the list; the rest are its minions.
        Assert.All(Service.AliveControllers.Skip(1), minion => Assert.False(minion.Options.DropsLoot));

        summoner.Health.Kill();
        Assert.Empty(Service.AliveControllers);
        Assert.Single(Kills);
    }

    [Fact]
    public void AHealerHealsTheWorstWoundedFirstAndThenRests()
    {
        var healer = Spawn(EnemyArchetype.Healer, ("heal_targets", 2f), ("heal_self", 0f));
        var friends = new[] { 0.9f, 0.5f, 0.2f, 0.6f }.Select(share => (Enemy: Spawn("bone_turret", at: new(-1f, 0f)), Share: share)).ToList();
        StepSeconds(0.5);
        foreach (var (friend, share) in friends)
            Hurt(friend, (1f - share) * friend.Health.Max);

        StepUntil(() => healer.Brain.State == BrainState.Recover);
        StepSeconds(3);
        // Two targets are healed by a quarter of their health each: 0.2 becomes 0.45 and 0.5
        // becomes 0.75. The three seconds that follow must bring no second round.
        Assert.Equal([0.9f, 0.75f, 0.45f, 0.6f], friends.Select(friend => friend.Enemy.Health.Normalized), (a, b) => MathF.Abs(a - b) < 0.001f);
    }
}
