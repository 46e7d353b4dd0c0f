/*
 * Checks how EnemyService keeps its enemies: what it counts, how it rolls affixes, which enemy it
 * finds nearest, who gets a light and when bodies are released and used again. Enemies are
 * spawned, then killed, despawned or destroyed with their world, and the service's lists are
 * compared with the Kills that EnemyTest gathers. That comparison tells a death, which is
 * reported, from a plain removal, which is not.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EnemyServiceTests : EnemyTest
{
    [Fact]
    public void AnEnemySpawnedWithoutOptionsCountsForItsRoomAndDropsLoot()
    {
        var loot = Fake.Register<ILootService>();
        var usual = Service.Spawn(Def(), default, default)!;
        // Leaving the options out means that the enemy counts for the room and drops loot. Once
        // options are passed, both are off unless they are set, as here. Its death is still
        // reported as a kill.
        var extra = Service.Spawn(Def(), default, new EnemySpawnOptions { HealthMultiplier = 2f })!;
        Assert.Equal(1, Service.AliveCountingForRoom);

        usual.Health.Kill();
        Assert.Equal(0, Service.AliveCountingForRoom);
        extra.Health.Kill();
        Assert.Single(loot.CallsOf("DropEnemyLoot"));
        Assert.Equal(2, Kills.Count);
        Assert.Empty(Service.AliveControllers);
    }

    [Fact]
    public void AMissingDefinitionIsWarnedOfOnce()
    {
        Assert.Null(Service.Spawn(null, default, default));
        Assert.Null(Service.Spawn(null, default, default));
        Assert.Equal("[Enemies] Spawn called with a null EnemyDef.", Assert.Single(Warnings, text => text.Contains("[Enemies]")));
    }

    [Fact]
    public void AFloorGivesItsElitesTheSameAffixesEveryTime()
    {
        Run(new RunState { FloorSeed = 77 });
        // RollAffixes starts the floor anew first, which puts the rolls back to the beginning for
        // the floor's seed. Without that event the second forty would carry on where the first
        // ended.
        Assert.Equal(RollAffixes(), RollAffixes());
        Assert.Equal(7, RollAffixes().Distinct().Count());
        // An affix named in the options is taken without a roll, and below, ForceNonElite in the
        // variant outweighs Elite in the options.
        Assert.Equal(EliteAffix.Arcane, Spawn(options: new() { Elite = true, Affix = EliteAffix.Arcane }).Affix);
        var split = Spawn(Def(), new() { Elite = true }, variant: SpawnVariant.Default with { ForceNonElite = true });
        Assert.False(split.IsElite);
        Assert.Equal(EliteAffix.None, split.Affix);

        List<EliteAffix> RollAffixes()
        {
            EventBus.Publish(new FloorStartedEvent());
            return [.. Enumerable.Range(0, 40).Select(_ => Spawn(options: new() { Elite = true }).Affix)];
        }
    }

    [Fact]
    public void TheNearestEnemyIsFoundBehindNoWall()
    {
        var first = Spawn(at: new(3f, 0f));
        var second = Spawn(at: new(-3f, 0f));
        var near = Spawn(at: new(0f, 2f));
        // Measured at the height of a body's centre, so the two at the sides are equally far away
        // and the third is nearer. A range of 0 means no limit.
        var between = new Vector2(0f, first.Center.Y);
        Wall(new(0f, 1.5f), new(2f, 0.2f));

        Assert.Same(near, Service.Nearest(between, 0f));
        // The wall hides the nearer one. Of the two at equal distance the one spawned first is
        // returned.
        Assert.Same(first, Service.Nearest(between, 0f, requireLineOfSight: true));
        Assert.Null(Service.Nearest(between, 2f));
        // A hidden enemy and a dead one are both passed over at once, which leaves the second.
        near.SetHidden(true);
        first.Health.Kill();
        Assert.Same(second, Service.Nearest(between, 0f));
    }

    [Fact]
    public void ATallOneUnderAWallComesToLifeOnItsOwnSide()
    {
        // The wall's lower face is at y = 0.5, only 0.2 above the spawn point, so the tall body
        // starts close against it. Its motor is halted, so that walking does not decide the
        // outcome.
        Wall(new(0f, 1f), new(8f, 1f));
        var seraph = Spawn("ll_marble_seraph", new() { Elite = true, Affix = EliteAffix.Hasted }, at: new(0f, 0.3f));
        seraph.Motor.Halt();
        Step(20);

        Assert.True(seraph.Pos.Y < 0.5f);
    }

    [Fact]
    public void GoingBackToTheHubRemovesAllWithoutADeath()
    {
        int deaths = 0;
        Service.Died += _ => deaths++;
        var dying = Spawn();
        Spawn();
        dying.Health.Kill();
        // This removes the living enemy and also the one whose death is still under way. Died has
        // been raised once, for the kill before.
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));

        Assert.Equal(1, deaths);
        Assert.True(dying.IsReleased);
        Assert.Empty(Service.Alive);
        Assert.Equal(0, Service.AliveCountingForRoom);
    }

    /// <summary>Its last shots are still in the air, and whoever they hit is told who fired them.</summary>
    [Fact]
    public void NobodyTakesTheBodyOfOneThatHasJustDied()
    {
        var archer = Spawn("citadel_archer");
        archer.Health.Kill();
        StepSeconds(4);
        Assert.True(archer.IsReleased);
        // Four seconds after the death the body is released but still held back, so a new one is
        // made and the archer keeps its Def for the shots in the air. After ten seconds it is free
        // again, even for an enemy of another kind.
        Assert.NotSame(archer, Spawn());
        Assert.Equal("citadel_archer", archer.Def.Id);

        StepSeconds(6);
        Assert.Same(archer, Spawn());
    }

    [Fact]
    public void OnlyEightEnemiesCarryALight()
    {
        var glowing = ContentDB.Enemies.All.First(def => def.LightColor.A > 0f);
        var all = Enumerable.Range(0, 10).Select(_ => Spawn(glowing)).ToList();
        Assert.Equal(8, CountLights());

        // The freed light does not pass to one of the two that went without. The next one spawned
        // gets it.
        all[0].DespawnImmediate();
        Assert.Equal(7, CountLights());
        Spawn(glowing);
        Assert.Equal(8, CountLights());

        static int CountLights()
        {
            int count = 0;
            foreach (var light in Light.All)
                count += light.IsActiveAndEnabled ? 1 : 0;
            return count;
        }
    }

    [Fact]
    public void ADestroyedWorldTakesItsEnemiesAlong()
    {
        var world = new SceneObject("World");
        Spawn(options: new() { Parent = world, CountsForRoom = true });
        Spawn(options: new() { CountsForRoom = true });
        world.Destroy();
        Step(2);
        // The enemy under the destroyed world has left the count and the list without a kill, so
        // KillAll reports one death, that of the other.
        Assert.Equal(1, Service.AliveCountingForRoom);
        Assert.Single(Service.Alive);
        Service.KillAll(silent: false);
        Assert.Single(Kills);
    }

    [Fact]
    public void AHundredFightingEnemiesAllocateNothing()
    {
        // Summoners are left out, since new enemies spawned in the measured time would allocate.
        foreach (var def in ContentDB.Enemies.All.Where(def => def.SummonId is null).Take(100))
            Spawn(def, new() { HealthMultiplier = 1f });
        // Five seconds of fighting come first, so that what is set up once is not measured. The
        // hero is made invulnerable because the fight would end with its death.
        StepSeconds(5);
        Hero.Health.GrantInvulnerability(1000f);
        Assert.Equal(0, Allocation.Of(() => StepSeconds(2)));
    }
}
