/*
 * Checks what follows when a shot meets a target: who is hurt, how many it passes, and the blasts,
 * shards, lightning, jumps and callbacks that a hit sets off. Foes start with 100 health, so the
 * health they lack tells how often and how hard they were struck. Flown shots are moved on with
 * Play or Step. The deflection tests turn shots by direct calls and read the new side, damage and
 * direction from the shot or the number turned from the result.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class ProjectileHitTests : ShotTest
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 3)]
    public void AShotEndsAtTheLastTargetThatItMayPierce(int pierce, int struck)
    {
        var foes = Enumerable.Range(1, 4).Select(x => AddFoe(new(x, 0f))).ToList();
        // An invulnerable foe between the first two. It must not use up a pierce, or a shot with
        // Pierce 2 would strike two of the others instead of three.
        AddFoe(new(1.4f, 0f)).InvulnerableLocks = 1;

        Shots.Fire(Bolt() with { Pierce = pierce });
        Play(0.8f);

        Assert.Equal(struck, foes.Count(foe => foe.Current < 100f));
        Assert.Empty(Flying);
    }

    [Theory]
    [InlineData(0.01)]
    [InlineData(0.1)]
    public void NoShotJumpsOverItsTargetInASlowFrame(double frameSeconds)
    {
        var foes = Enumerable.Range(1, 5).Select(x => AddFoe(new(2f * x, 0f))).ToList();

        Shots.Fire(Bolt(speed: 30f) with { Pierce = 99 });
        // At 0.1 seconds a frame the shot moves 3 units while the foes stand 2 apart, so one step
        // can cross two of them. Exactly 95 health also rules out a second hit on the same foe.
        Step(50, frameSeconds);

        Assert.All(foes, foe => Assert.Equal(95f, foe.Current));
    }

    [Fact]
    public void AnExplosiveShotPiercesFirstAndThenBlowsUp()
    {
        var area = Fake.Register<IAreaDamage>();
        var foes = new[] { AddFoe(new(1f, 0f)), AddFoe(new(2f, 0f)) };
        var ends = new List<Vector2>();

        Shots.Fire(Bolt() with { Pierce = 1, AoeRadius = 1f, OnExpire = ends.Add });
        Play(0.5f);

        // The first foe takes the direct hit. At the second the pierces are used up and the shot
        // explodes instead; it keeps 100 health because the faked area damage hurts nobody.
        Assert.Equal([95f, 100f], foes.Select(foe => foe.Current));
        var blast = Assert.Single(area.CallsOf(nameof(IAreaDamage.Explode)));
        Assert.Equal((1f, "fx.explosion_small"), ((float)blast[1]!, (string)blast[3]!));
        Assert.Single(ends);
        Assert.Empty(Shots.Active);
    }

    [Theory]
    [InlineData(Team.Player, true, false)]
    [InlineData(Team.Enemy, false, true)]
    [InlineData(Team.Neutral, true, true)]
    public void AShotHurtsWhoIsNotOfItsSide(Team team, bool hurtsFoe, bool hurtsHero)
    {
        FakeHero.SpawnHost(new(2f, 0f));
        var hero = AddFoe(new(2f, 0f), layer: Layers.Player);
        var foe = AddFoe(new(1f, 0f));

        // The foe stands before the hero, so the neutral shot needs to pierce to reach both.
        Shots.Fire(Bolt(team: team) with { Pierce = 9 });
        Play(0.4f);

        Assert.Equal(hurtsFoe, foe.Current < 100f);
        Assert.Equal(hurtsHero, hero.Current < 100f);
    }

    [Theory]
    [InlineData(1, "0")]
    [InlineData(3, "-45 0 45")]
    [InlineData(5, "-144 -72 0 72 144")]
    public void AShotSplitsOnceIntoShardsThatPassWhomItHit(int count, string angles)
    {
        var foe = AddFoe(new(1f, 0f));
        Shots.FireEx(Bolt(damage: 10f), split: count, chain: 0);

        Play(0.15f);

        Assert.Equal(90f, foe.Current);
        Assert.Equal(angles, string.Join(' ', Flying.Select(shard => Maths.RoundToInt(shard.Direction.Angle)).Order()));
        // A shard carries 40 percent of the shot's damage. The shard at 0 degrees starts at the
        // struck foe and flies on through it, yet that foe has lost only the first 10.
        Assert.All(Flying, shard => Assert.Equal(4f, shard.Spec.Damage.Amount, 0.001f));

        // The shard at 0 degrees now meets a fresh foe. It must end there without splitting again,
        // so after a second nothing is left.
        AddFoe(new(2f, 0f));
        Play(1f);
        Assert.Empty(Shots.Active);
    }

    [Fact]
    public void TheLightningOfAShotStrikesNobodyTwice()
    {
        Health[] foes = [AddFoe(new(1f, 0f)), AddFoe(new(3f, 0f)), AddFoe(new(5f, 0f))];
        Shots.FireEx(Bolt(damage: 10f), split: 0, chain: 2);

        Play(0.15f);

        // The direct hit does 10 and each of the two lightning jumps 5.5, without loss from one to
        // the next. A jump back to the first foe would show as less than 90.
        Assert.Equal([90f, 94.5f, 94.5f], foes.Select(foe => foe.Current));
    }

    [Fact]
    public void ARicochetingBoomerangJumpsThreeTimesAndComesHome()
    {
        var thrower = new SceneObject("Thrower", null, new(0f, -0.5f));
        Vector2[] places = [new(2f, 0f), new(4f, 0.5f), new(4f, 2.5f), new(2f, 3f), new(2f, -1.2f)];
        var foes = places.Select(place => AddFoe(place)).ToList();
        // Shields the last foe. At 1.2 away it is nearer to the first foe than the second one, at
        // about 2.06, so a jump that ignored walls would go there.
        AddWall(1f, -0.8f, 2f, 0.2f);
        int catches = 0;
        var shot = Shots.Launch(Bolt(damage: 10f) with
        {
            Boomerang = true, Lifetime = 6f, Radius = 0.3f, OnExpire = _ => catches++,
            Damage = DamageInfo.Simple(10f, Team.Player, thrower),
        });
        shot.Ricochets = 3;

        Play(3f);

        // Each jump adds a fifth, and on its way back the boomerang hits the last foe again.
        Assert.Equal([10d, 12d, 14.4d, 2 * 17.28d, 0d], foes.Select(foe => Math.Round(100d - foe.Current, 2)));
        Assert.Equal(1, catches);
    }

    [Fact]
    public void ACallbackMayFailOrEndEveryShot()
    {
        ExpectFault("broken");
        AddFoe(new(1f, 0f));
        AddFoe(new(2f, 0f));
        int told = 0;
        Shots.Fire(Bolt() with { Pierce = 5, OnHit = (_, _) => throw new InvalidOperationException("broken") });
        Shots.Fire(Bolt() with { Pierce = 5, OnHit = (_, _) => told++, OnExpire = _ => told += 100 });
        // All three shots reach the first foe together and run in firing order. The first throws,
        // the second must still count its hit, and the third clears them all. A total of 1 also
        // shows that ClearAll does not call OnExpire, which would add 100.
        Shots.Fire(Bolt() with { Pierce = 5, OnHit = (_, _) => Shots.ClearAll() });

        Play(0.5f);

        Assert.Equal(1, told);
        Assert.Empty(Shots.Active);
    }

    [Fact]
    public void ADeflectedShotIsTheHerosAndStronger()
    {
        var hero = new SceneObject("Hero");
        var shot = Shots.Launch(Bolt(speed: 6f, damage: 2f, team: Team.Enemy) with { Deflectable = true, Lifetime = 0.1f });

        // The point given is where the shot already is, so no direction leads away from it and the
        // shot turns round.
        shot.Deflect(Vector2.Zero, Team.Player, hero);

        Assert.Equal(Vector2.Left, shot.Direction);
        Assert.Equal((Team.Player, hero, 4f, 2f), (shot.Team, shot.Source, shot.Spec.Damage.Amount, shot.Spec.Damage.Knockback));
        Play(1f);
        // 9 units in one second means that the speed went from 6 to 9. Flying that long with a
        // Lifetime of 0.1 shows that the deflection renewed it.
        Assert.Equal(-9f, shot.Position.X, 0.01f);
    }

    [Fact]
    public void ABladeTurnsEveryHostileShotInItsReachOnce()
    {
        int published = 0;
        EventBus.Subscribe<BulletDeflectedEvent>(_ => published++);
        var hostile = Bolt(team: Team.Enemy) with { Deflectable = true };
        Vector2[] places = [new(1f, 0f), new(0.1f, 1f), new(-0.1f, 0f), new(-1f, 0f), new(3f, 0f), new(-2f, 0.5f)];
        foreach (var place in places)
            Shots.Fire(hostile with { Origin = place });
        Shots.Fire(hostile with { Deflectable = false });
        Shots.Fire(hostile with { Lob = true, LobTarget = new(1f, 0f) });
        Shots.Fire(Bolt());

        // The three are (1, 0), (0.1, 1) and (-0.1, 0); the last is behind the blade but almost at
        // its centre. The others are too far, behind, lobbed, not deflectable or the player's own.
        // The same swing then finds none, as the turned shots have changed sides.
        Assert.Equal(3, Shots.DeflectInArc(Vector2.Zero, Vector2.Right, reach: 2f, arcDeg: 180f, newSource: null, maxFx: 1));
        Assert.Equal(0, Shots.DeflectInArc(Vector2.Zero, Vector2.Right, reach: 2f, arcDeg: 180f, newSource: null, maxFx: 1));
        Assert.Equal(1, Shots.DeflectInBox(new(-1.1f, 0.2f), Vector2.Left, length: 2f, width: 0.2f, newSource: null, maxFx: 1));
        // One event for each turned shot, 3 + 1, although maxFx was 1: that limit does not hold
        // back the events.
        Assert.Equal(4, published);
    }

    [Fact]
    public void OnTheGuestsScreenAShotStopsAtAFoeWithoutHurtingIt()
    {
        var foe = AddFoe(new(1f, 0f));
        // With the collider off, only the entry in GuestSeat.Foes can stop the shot.
        foe.SceneObject.Get<CircleCollider>()!.Enabled = false;
        GuestSeat.Active = true;
        GuestSeat.Foes.Add(new(Node: 7, Vector2.Zero, Radius: 0.3f, foe.Transform));

        // The second shot is the first one's pooled object.
        for (int shot = 0; shot < 2; shot++)
        {
            Shots.Fire(Bolt());
            Play(0.2f);
            Assert.Empty(Flying);
        }
        Assert.Equal(100f, foe.Current);
    }
}
