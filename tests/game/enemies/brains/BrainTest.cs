using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

/// <summary>One enemy of an archetype against a hero, with every shot and blast noted instead of fired.</summary>
public abstract class BrainTest : EnemyTest
{
    protected BrainTest()
    {
        Shots = Fake.Register<IProjectileService>();
        Patterns = Fake.Register<IPatternService>().Answers("Run", 1).Answers("Duration", 0.5f);
        Blasts = Fake.Register<IAreaDamage>();
    }

    protected Fake Shots { get; }

    protected Fake Patterns { get; }

    protected Fake Blasts { get; }

    /// <summary>A steady one, with 100 health and a range that covers the field.</summary>
    protected EnemyController Spawn(EnemyArchetype archetype, params (string Key, float Value)[] habits) =>
        Spawn(archetype, pattern: null, habits);

    protected EnemyController Spawn(EnemyArchetype archetype, string? pattern, params (string Key, float Value)[] habits)
    {
        var enemy = Spawn(new EnemyDef
        {
            Id = "subject",
            Archetype = archetype,
            Health = 100f,
            AttackRange = 12f,
            AttackCooldown = 1f,
            SpriteSet = "enemy.skelet",
            PatternId = pattern,
            Extra = habits.ToDictionary(habit => habit.Key, habit => habit.Value),
        });
        enemy.Brain.TakeTemper(Temper.Steady);
        return enemy;
    }

    /// <summary>The seconds that go by until it is so.</summary>
    protected float StepUntil(Func<bool> isSo, float most = 10f)
    {
        int frames = 0;
        for (; !isSo(); frames++)
        {
            Assert.True(frames < 60f * most, "It never came to that.");
            Step();
        }

        return frames / 60f;
    }

    /// <summary>Waits for a state, and then tells how long it lasts.</summary>
    protected float SecondsOf(EnemyController enemy, BrainState state)
    {
        StepUntil(() => enemy.Brain.State == state);
        return StepUntil(() => enemy.Brain.State != state);
    }

    protected static void Hurt(EnemyController enemy, float amount) => enemy.Health.TakeDamage(HitOf(amount));
}
