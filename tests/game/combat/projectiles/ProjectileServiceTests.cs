/*
 * Checks how ProjectileService keeps its shots rather than what they hit: defaults, the limit on
 * their number, changes made from callbacks, failures, clearing by events, lights and allocation.
 * Launch gives the shot back for a closer look, while Flying and Shots.Active show what is left.
 * Shot objects are pooled, so a kept reference may come to stand for a later shot; Serial with
 * IsSameShot tells them apart.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class ProjectileServiceTests : ShotTest
{
    [Fact]
    public void AnEmptyWishGivesAWhiteShotThatStandsStill()
    {
        // Zeros for direction, scale, radius and lifetime are replaced by usable values, while a
        // speed of zero stays. The checks at 2.9 and 3.2 seconds enclose the lifetime of 3.
        var shot = Shots.Launch(default);

        Assert.Equal((Vector2.Right, 1f, 0.15f, 3f), (shot.Direction, shot.Spec.Scale, shot.Spec.Radius, shot.Spec.Lifetime));
        Assert.True(shot.Spec.Damage.Has(DamageFlags.Projectile));

        Play(2.9f);
        Assert.Equal((true, Vector2.Zero), (shot.Active, shot.Position));
        Play(0.3f);
        Assert.False(shot.Alive);
    }

    [Theory]
    [InlineData(Team.Enemy, 1)]
    [InlineData(Team.Player, 0)]
    public void WhenAllAreInUseTheOldestHostileShotGivesWay(Team others, int freed)
    {
        // The first shot is always the player's. If the others are hostile, the oldest hostile one
        // is number 1; if there is none, the oldest of all, number 0, has to go.
        var shots = Enumerable.Range(0, ProjectileService.MaxActive)
            .Select(i => Shots.Launch(Bolt(team: i == 0 ? Team.Player : others)))
            .ToList();
        int serial = shots[freed].Serial;

        Shots.Launch(Bolt());

        Assert.False(shots[freed].IsSameShot(serial));
        Assert.Equal(ProjectileService.MaxActive, Flying.Count);
    }

    [Fact]
    public void ShotsMayFireAndEndOthersWhileTheyAreFlown()
    {
        int fired = 0;
        var seed = Bolt(speed: 1f) with { Lifetime = 0.1f };
        // The callback copies the captured seed, which by now holds the callback too, so every
        // shot that runs out starts two more until 500 calls are reached. It also ends another
        // shot while the service is in the middle of its loop.
        seed.OnExpire = at =>
        {
            if (++fired < 500)
            {
                Shots.Fire(seed with { Origin = at });
                Shots.Fire(seed with { Origin = at });
                Flying[0].Despawn();
            }
        };
        Shots.Fire(seed);

        for (int frame = 0; frame < 200; frame++)
        {
            Step();
            // A pooled object that was given back twice could be handed out twice and would appear
            // here as a duplicate.
            Assert.Equal(Flying.Count, Flying.Distinct().Count());
        }

        Assert.True(fired > 10);
    }

    [Fact]
    public void AShotThatFailsTakesNoOtherWithIt()
    {
        ExpectFault("no place");
        Fake.Register<IAreaDamage>().Does(nameof(IAreaDamage.Explode), _ => throw new InvalidOperationException("no place"));
        // Runs out in the first step, and its explosion throws. The shot fired after it must still
        // move in both steps: 2 * 10 / 60 = 0.33.
        Shots.Fire(Bolt() with { AoeRadius = 1f, Lifetime = 0.01f });
        Shots.Fire(Bolt());

        Step(2);

        Assert.Equal(2f * 10f / 60f, Assert.Single(Flying).Position.X, 0.001f);
    }

    [Fact]
    public void TheEventsOfARunClearTheShots()
    {
        FireOneOfEach();
        // A cleared room removes only the enemy's shots; a cleared floor or a changed game state
        // removes those of all teams.
        EventBus.Publish(new RoomClearedEvent());
        Assert.Equal([Team.Player, Team.Neutral], Flying.Select(shot => shot.Team));

        EventBus.Publish(new FloorClearedEvent());
        Assert.Empty(Shots.Active);

        FireOneOfEach();
        EventBus.Publish(new GameStateChangedEvent());
        Assert.Empty(Shots.Active);

        void FireOneOfEach()
        {
            foreach (var team in Enum.GetValues<Team>())
                Shots.Fire(Bolt(team: team));
        }
    }

    [Fact]
    public void OnlyTwentyLargeShotsCarryALight()
    {
        var lamp = Bolt(team: Team.Enemy) with { EmitLight = true, Scale = 2f };
        for (int i = 0; i < 30; i++)
            Shots.Fire(lamp);
        Assert.Equal(20, Burning());

        Shots.ClearTeam(Team.Enemy, withFx: true);
        // Cleared shots must give their lights back, or the lamp fired next would find all 20
        // taken.
        Assert.Equal(0, Burning());

        Shots.Fire(lamp);
        Shots.Fire(lamp with { Scale = 0.5f });
        Assert.Equal(1, Burning());

        static int Burning() => Light.All.ToArray().Count(light => light.Enabled);
    }

    [Fact]
    public void FlyingShotsAllocateNothing()
    {
        AddWall(5f, -50f, 1f, 100f);
        AddFoe(new(2f, 0f), health: 1e9f);
        FakeHero.SpawnHost(new(-2f, 0f));
        for (int i = 0; i < 300; i++)
        {
            var shot = Bolt(speed: 2f, team: i % 2 == 0 ? Team.Player : Team.Enemy);
            // The shots cover homing of 0, 0.5 and 1, walls, a foe and a hero. Long lifetime and
            // high Bounce and Pierce keep them flying, and the foe's huge health keeps it alive.
            Shots.Fire(shot with { Direction = Vector2.FromAngle(i), Bounce = 9, Pierce = 99, Homing = i % 3 / 2f, Lifetime = 99f });
        }
        // Work that is done only the first time gets done here, so that it does not count in the
        // measured step.
        Play(0.5f);

        Assert.Equal(0, Allocation.Of(() => Step()));
    }
}
