/*
 * Checks the behaviour that brains of different archetypes share: the order of Windup, Attack and
 * Recover, slowing and interruption, tempers, detours and strolling. Tests spawn a subject through
 * BrainTest, which gives it 100 health and a steady temper, set habits by name and then step until
 * the brain reaches a state. Durations are counted in frames by SecondsOf, which first waits for
 * its state, so calls for several states must come in the order in which the brain runs through
 * them.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EnemyBrainTests : BrainTest
{
    /// <summary>
    /// Times are counted in whole frames of 1/60 second, so a frame and a half is allowed as the
    /// difference.
    /// </summary>
    private const float Frame = 1.5f / 60f;

    /// <summary>
    /// It passes as long as Create throws for no archetype, so a new value of the enum without a
    /// brain is noticed here.
    /// </summary>
    [Fact]
    public void EveryArchetypeHasABrain() => Assert.All(Enum.GetValues<EnemyArchetype>(), archetype => BrainRegistry.Create(archetype));

    [Fact]
    public void ASlowedBodyWindsUpAndRecoversMoreSlowlyButStrikesAsFast()
    {
        Hero.Teleport(new(1.5f, 0f));
        var enemy = Spawn(EnemyArchetype.Chaser, ("windup", 0.4f), ("recover", 0.3f), ("lunge_time", 0.2f));
        // Half the pace doubles the windup, 0.4 / 0.5 = 0.8, and the recovery, 0.3 / 0.5 = 0.6,
        // while the lunge keeps its 0.2 seconds.
        enemy.SetAffixModifiers(1f, 0.5f);

        Assert.Equal(0.8f, SecondsOf(enemy, BrainState.Windup), Frame);
        Assert.Equal(0.2f, SecondsOf(enemy, BrainState.Attack), Frame);
        Assert.Equal(0.6f, SecondsOf(enemy, BrainState.Recover), Frame);
        // The cooldown outlasts the recovery, so the enemy is not ready to strike again yet.
        Assert.False(enemy.AttackReady);
    }

    /// <summary>The cold comes when the mark already lies on the floor. Only a lit fuse outlasts a stun.</summary>
    [Theory]
    [InlineData(EnemyArchetype.Tank,    StatusType.Chill)]
    [InlineData(EnemyArchetype.Charger, StatusType.Chill)]
    [InlineData(EnemyArchetype.Sniper,  StatusType.Chill)]
    [InlineData(EnemyArchetype.Bomber,  StatusType.Chill)]
    [InlineData(EnemyArchetype.Bomber,  StatusType.Stun)]
    [InlineData(EnemyArchetype.Tank,    StatusType.Stun)]
    public void AMarkOnTheFloorIsOverWhenTheBlowFalls(EnemyArchetype kind, StatusType status)
    {
        // The real components are registered before the spawn, since the enemy gets its Status
        // from them.
        GameServices.Register<ICombatComponents>(new CombatComponents());
        var fx = Fake.Register<IFxService>();
        Hero.Teleport(new(1.5f, 0f));
        var enemy = Spawn(kind);
        StepUntil(() => Marks().Any());
        // The arguments are counted from the end, because a circle and a line begin with different
        // ones: the fourth from the end is how long the mark shows, the second from the end is the
        // attacker whose pace it follows.
        object?[] mark = Marks().First();
        var attacker = (IPaced)mark[^2]!;
        // The number changes when an attack is broken off, so comparing it later tells whether
        // this mark was withdrawn.
        int brokenOff = attacker.BrokenOff;
        StepSeconds(0.1);
        float shown = 0.1f;
        enemy.Status!.ApplyStatus(status, 0.6f, 0.8f);
        float waited = StepUntil(() =>
        {
            // The condition is asked once a frame, so it can keep the mark's own clock: at a pace
            // of 0.5 a frame adds just half of its time.
            shown += attacker.Pace / 60f;
            return enemy.Brain.State != BrainState.Windup;
        });

        // A stunned tank gives up its blow, and the mark goes with it, so there is no duration
        // left to compare.
        if (kind == EnemyArchetype.Tank && status == StatusType.Stun)
        {
            Assert.NotEqual(brokenOff, attacker.BrokenOff);
            return;
        }

        Assert.Equal(brokenOff, attacker.BrokenOff);
        // By its own clock the mark has run its full time when the windup ends, although at least
        // 0.2 seconds more have really gone by.
        Assert.Equal((float)mark[^4]!, shown, 0.04f);
        Assert.True(waited > shown + 0.2f);

        IEnumerable<object?[]> Marks() => fx.CallsOf("TelegraphCircle").Concat(fx.CallsOf("TelegraphLine"));
    }

    /// <summary>A pit lies around it like a bracket, open on the far side.</summary>
    [Theory]
    [InlineData(EnemyArchetype.Chaser)]
    [InlineData(EnemyArchetype.Splitter)]
    public void WhoeverWalksOrHopsComesAroundAPit(EnemyArchetype kind)
    {
        // The pits close off x = 2 to 3 and both sides at y = -3 to -2 and 2 to 3. The way out
        // leads left, past x = -2, while the hero stands to the right.
        Rect[] pits = [new(2f, -3f, 1f, 6f), new(-2f, 2f, 4f, 1f), new(-2f, -3f, 4f, 1f)];
        foreach (var pit in pits)
            Wall(pit.Center, pit.Size, Layers.Pit).Get<BoxCollider>()!.IsTrigger = true;
        // The dungeon's answers come from the same rectangles as the colliders, so both agree on
        // where the pit is.
        Fake.Register<IDungeonService>()
            .Does("IsPit", call => IsPit((Vector2)call[0]!)).Does("IsWalkable", call => !IsPit((Vector2)call[0]!));
        Hero.Teleport(new(5f, 0.5f));
        var enemy = Spawn(kind);

        StepUntil(() => Vector2.Distance(enemy.Pos, Hero.Position) < 1.6f, most: 12f);

        bool IsPit(Vector2 point) => pits.Any(pit => pit.Contains(point));
    }

    /// <summary>Of every foe on foot; the hero stands close behind it, or beside a wall.</summary>
    [Theory]
    [InlineData(EnemyArchetype.Chaser,   0.8f, 0f)]
    [InlineData(EnemyArchetype.Splitter, 0.8f, 0f)]
    [InlineData(EnemyArchetype.Splitter, 0.8f, 0.3f)]
    [InlineData(EnemyArchetype.Splitter, 3f,   0f)]
    [InlineData(EnemyArchetype.Splitter, 3f,   -1.4f)]
    public void WhoeverWalksOrHopsComesAroundAColumn(EnemyArchetype kind, float width, float aside)
    {
        Dungeon(Room(Vector2.Zero, side: 20));
        Wall(new(2f, 0f), new(0.8f, width));
        Hero.Teleport(new(3.2f, aside));
        // Eight go one after another, each removed before the next, so that a single lucky start
        // is not enough and none stands in another's way.
        for (int i = 0; i < 8; i++)
        {
            var enemy = Spawn(kind);
            StepUntil(() => enemy.Pos.X > 2.5f || Vector2.Distance(enemy.Pos, Hero.Position) < 1.2f, most: 12f);
            enemy.DespawnImmediate();
        }
    }

    [Fact]
    public void AnInterruptedWindupEndsWithoutABlow()
    {
        Hero.Teleport(new(1.5f, 0f));
        // With 100 seconds between contacts, repeated touches stay out of the health compared
        // below.
        var enemy = Spawn(EnemyArchetype.Chaser, ("contact_interval", 100f));
        StepUntil(() => enemy.Brain.State == BrainState.Windup);
        float health = Hero.Health.Current;

        enemy.Brain.Interrupt();
        Assert.Equal(0.3f, SecondsOf(enemy, BrainState.Recover), Frame);
        Assert.Equal(health, Hero.Health.Current);
        // The interrupted blow has cost its cooldown all the same, so the enemy cannot wind up
        // again at once.
        Assert.False(enemy.AttackReady);
    }

    [Fact]
    public void AnInterruptedAttackEndsItsPattern()
    {
        var enemy = Spawn(EnemyArchetype.Shooter, pattern: "radial_6");
        StepUntil(() => Patterns.CallsOf("Run").Any());
        // StopAll may have been called before, so the interruption is measured by the one call it
        // adds.
        int stops = Patterns.CallsOf("StopAll").Count();

        enemy.Brain.Interrupt();
        Assert.Equal(stops + 1, Patterns.CallsOf("StopAll").Count());
    }

    [Theory]
    [InlineData(0f, Temper.Steady)]
    [InlineData(40f, Temper.Bold)]
    [InlineData(57f, Temper.Cautious)]
    [InlineData(72f, Temper.Flanker)]
    [InlineData(88f, Temper.Ambusher)]
    public void TempersAreRolledByWeight(float lowest, Temper temper)
    {
        // The lowest roll of a temper belongs to it: 57 is Cautious, 56.9 still Bold. The check
        // below takes the temper before it as temper - 1, so it relies on the enum having the same
        // order as the weights.
        Assert.Equal(temper, EnemyBrain.TemperOf(lowest));
        if (lowest > 0f)
            Assert.Equal(temper - 1, EnemyBrain.TemperOf(lowest - 0.1f));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAmbusherWaitsUntilItIsHurtOrTired(bool isHurt)
    {
        Hero.Teleport(new(8f, 0f));
        var enemy = Spawn(EnemyArchetype.Chaser);
        enemy.Brain.TakeTemper(Temper.Ambusher);
        StepSeconds(2.5);
        // It has not moved at all in 2.5 seconds. Unhurt, it must set out within one more second;
        // a hit brings it out within 0.3. Either way it then runs faster than usual.
        Assert.Equal(enemy.Senses.Home, enemy.Pos);

        if (isHurt)
            Hurt(enemy, 1f);
        StepSeconds(isHurt ? 0.3 : 1);
        Assert.True(enemy.Pos.X > 0f);
        Assert.True(enemy.Motor.TemperSpeed > 1f);
    }

    [Fact]
    public void ACautiousEnemyRunsAwayOnce()
    {
        Hero.Teleport(new(3f, 0f));
        // Without a lunge it closes in on foot, so the distances below tell of running away and
        // coming back.
        var enemy = Spawn(EnemyArchetype.Chaser, ("lunge", 0f));
        enemy.Brain.TakeTemper(Temper.Cautious);
        StepSeconds(0.5);
        // From 100 health this leaves 30, low enough to flee. The second hit leaves 20, but the
        // flight has been used up and it stays close.
        Hurt(enemy, 70f);
        float near = enemy.Senses.LiveDistToPlayer;

        StepSeconds(1.2);
        Assert.True(enemy.Senses.LiveDistToPlayer > near + 1f);
        StepUntil(() => enemy.Senses.LiveDistToPlayer < 1f);
        Hurt(enemy, 10f);
        StepSeconds(1);
        Assert.True(enemy.Senses.LiveDistToPlayer < 1f);
    }

    [Theory]
    [InlineData(Temper.Steady, 5f)]
    [InlineData(Temper.Bold, 3.75f)]
    [InlineData(Temper.Cautious, 6.25f)]
    public void AShooterKeepsTheDistanceOfItsTemper(Temper temper, float preferred)
    {
        // One start is nearer than the wanted distance and one is farther, so the shooter has to
        // back off as well as come closer. A bold one keeps 5 × 0.75 = 3.75, a cautious one 5 ×
        // 1.25 = 6.25.
        foreach (float start in new[] { 2f, 8f })
        {
            Hero.Teleport(new(start, 0f));
            var enemy = Spawn(EnemyArchetype.Shooter);
            enemy.Brain.TakeTemper(temper);
            StepSeconds(5);
            Assert.InRange(enemy.Senses.LiveDistToPlayer, preferred - 1.3f, preferred + 1.3f);
            Service.DespawnAll();
        }
    }

    [Fact]
    public void UnawareOfTheHeroItStrollsAroundItsHome()
    {
        // At 13 units the hero goes unnoticed. The lower bound of 0.4 shows that the enemy does
        // move, the upper one that it stays near home.
        Hero.Teleport(new(13f, 0f));
        var enemy = Spawn(EnemyArchetype.Chaser);
        float farthest = 0f;
        for (int second = 0; second < 20; second++)
        {
            StepSeconds(1);
            farthest = MathF.Max(farthest, Vector2.Distance(enemy.Pos, enemy.Senses.Home));
        }

        Assert.InRange(farthest, 0.4f, 2.6f);
    }
}
