/*
 * Checks the brains that fight up close: swarmers, chasers, splitters and mimics. The chaser tests
 * follow a blow from the windup to the lunge and its sprites, the splitter tests what is left
 * after a death and when a landing fires, and the mimic tests what ends the disguise. StepUntil
 * from BrainTest fails after ten seconds unless told otherwise, so a brain that never reaches the
 * awaited state ends in a failure and not in an endless loop.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class MeleeBrainTests : BrainTest
{
    [Fact]
    public void HoweverWideItSwingsOutItComesIn()
    {
        // The habit is larger than the 5 units to the hero, so an enemy that kept to it strictly
        // would circle and not strike.
        var enemy = Spawn(EnemyArchetype.Swarmer, ("flank", 9f));
        StepUntil(() => enemy.Brain.State == BrainState.Attack);
    }

    [Fact]
    public void ALungeFollowsTheHeroForPartOfTheWindupAndStopsAtAWall()
    {
        Hero.Teleport(new(1.5f, 0f));
        var enemy = Spawn(EnemyArchetype.Chaser, ("windup", 1f), ("lunge_speed", 10f), ("lunge_time", 1f));
        StepUntil(() => enemy.Brain.State == BrainState.Windup);
        // The hero moves up after 0.4 of the 1 second windup, and the aim still follows. At 0.7
        // seconds it moves to the left, but by then the direction is fixed, so the lunge goes
        // straight up.
        StepSeconds(0.4);
        Hero.Teleport(enemy.Pos + new Vector2(0f, 1.5f));
        StepSeconds(0.3);
        Hero.Teleport(enemy.Pos + new Vector2(-1.5f, 0f));
        Wall(enemy.Pos + new Vector2(0f, 4f), new(6f, 1f));

        StepUntil(() => enemy.Brain.State == BrainState.Attack);
        var start = enemy.Pos;
        // Unhindered the lunge would last 1 second and cover 10 units. The wall's face is 3.5
        // units away, reached in about 0.35 seconds, and ends it early.
        Assert.InRange(StepUntil(() => enemy.Brain.State != BrainState.Attack), 0f, 0.6f);
        Assert.InRange(enemy.Pos.Y - start.Y, 1.5f, 3.5f);
        Assert.Equal(start.X, enemy.Pos.X, 0.1f);
    }

    /// <summary>Also when it is slowed: whoever dodges by its weapon dodges in time.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(0.4f)]
    public void TheWeaponStaysUpUntilTheBlow(float speed)
    {
        var status = Fake.Of<IStatusReceiver>();
        // The faked status must be registered before the spawn, when the enemy is given it.
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        ((Fake)(object)status).Answers("SpeedMultiplier", speed);
        Hero.Teleport(new(1.5f, 0f));
        var enemy = Spawn(EnemyArchetype.Chaser);
        var sword = enemy.Clips.Attack!;
        StepUntil(() => enemy.Brain.State == BrainState.Windup);
        // The sprite before the blow is held in every frame of the windup, and the blow's own
        // sprite must come in the same step as the Attack state.
        for (; enemy.Brain.State == BrainState.Windup; Step())
            Assert.Same(sword.Frames[sword.Blow - 1], enemy.BodyRenderer.Sprite);

        Assert.Equal((BrainState.Attack, sword.Frames[sword.Blow]), (enemy.Brain.State, enemy.BodyRenderer.Sprite));
    }

    [Fact]
    public void ASplitterBreaksIntoTwoThatStayWhole()
    {
        var enemy = Spawn(EnemyArchetype.Splitter);
        StepSeconds(0.5);
        enemy.Health.Kill();

        // A copy, because the service's list changes as the halves are killed below.
        var halves = Service.AliveControllers.ToArray();
        Assert.Equal(2, halves.Length);
        // A half has 45% of the parent's 100 health and 0.7 of its size. Killed in turn, the
        // halves leave nothing behind.
        Assert.All(halves, half => Assert.Equal(45f, half.Health.Max));
        Assert.All(halves, half => Assert.Equal(0.7f, half.ScaleMul));
        Assert.All(halves, half => Assert.False(half.Options.DropsLoot));

        StepSeconds(0.5);
        foreach (var half in halves)
            half.Health.Kill();
        Assert.Empty(Service.AliveControllers);
    }

    [Fact]
    public void ASlugBreaksIntoSlugsOfTheirOwnSizeButNotWhenItIsSweptAway()
    {
        Spawn("slug");
        StepSeconds(0.5);
        // KillAll reports deaths here, yet none of them may split, or a swept room would fill
        // again.
        Service.KillAll(silent: false);
        Assert.Empty(Service.AliveControllers);

        var slug = Spawn("slug");
        StepSeconds(0.5);
        slug.Health.Kill();
        Assert.All(Service.AliveControllers, half => Assert.Equal(("tiny_slug", 1f), (half.Def.Id, half.ScaleMul)));
        // Assert.All also passes on an empty list, so the count is what proves that there are two.
        Assert.Equal(2, Service.AliveControllers.Count);
    }

    [Fact]
    public void ASplitterFiresOnEveryThirdLanding()
    {
        var enemy = Spawn(EnemyArchetype.Splitter, pattern: "radial_6", ("hop_pattern_every", 3f), ("split_count", 0f));
        int landings = 0;
        bool flew = false;
        while (landings < 7)
        {
            Step();
            // A hop sets a velocity override, so the frame in which it ends is a landing. Integer
            // division gives the shots due: none up to 2, one from 3, two from 6. As this is
            // compared after each step, the shot must come in the step of the landing.
            landings += flew && !enemy.Motor.HasVelocityOverride ? 1 : 0;
            flew = enemy.Motor.HasVelocityOverride;
            Assert.Equal(landings / 3, Patterns.CallsOf("Run").Count());
        }
    }

    [Fact]
    public void AMimicIsAChestUntilAHeroComesClose()
    {
        var mimic = Spawn("mimic");
        StepSeconds(2);
        // In disguise it is missing from Alive, even with the hero 5 units away. Once the hero is
        // near it is listed within 0.4 seconds, but it starts to hunt only later, by 0.8.
        Assert.Empty(Service.Alive);
        Assert.Equal("prop.chest_mimic_open_0", mimic.BodyRenderer.Sprite!.Name);
        Assert.Equal(mimic.Senses.Home, mimic.Pos);

        Hero.Teleport(new(1.5f, 0f));
        StepSeconds(0.4);
        Assert.NotEmpty(Service.Alive);
        Assert.False(mimic.Senses.Aggro);
        StepSeconds(0.4);
        Assert.True(mimic.Senses.Aggro);
    }

    [Fact]
    public void AHitUnmasksAMimic()
    {
        // At 8 units the hero is too far away to wake it, so the change must come from the hit.
        Hero.Teleport(new(8f, 0f));
        var mimic = Spawn("mimic");
        StepSeconds(1);
        Hurt(mimic, 1f);
        StepSeconds(1);
        Assert.True(mimic.Senses.Aggro);
        Assert.NotEqual(mimic.Senses.Home, mimic.Pos);
    }
}
