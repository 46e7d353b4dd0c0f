/*
 * Checks the path of single shots: how they meet walls, bounce, return, land, orbit and pick a
 * target. A Bolt flies right from the origin at 10 a second and does 5 damage unless a test
 * changes it. Tests put up walls and foes, fire, move time on with Step or Play, and read the
 * shot, Flying or a foe's health. The seeking tests do not fly the shot; they call
 * Shots.Targets.LookUp first and then ask For whom it would seek.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class ProjectileFlightTests : ShotTest
{
    [Fact]
    public void NoShotLeavesARoomWhateverTheFrameLength()
    {
        var room = new RectInt(-4, -3, 8, 6);
        var walls = new SceneObject("Walls") { Layer = Layers.Walls };
        var tiles = walls.Add<TileLayer>();
        walls.Add<TileCollider>();
        // The room grown by one cell gives a closed ring of solid tiles around it; cell (1, 1)
        // adds a single block inside.
        foreach (var cell in room.Grown(1))
        {
            if (!room.Contains(cell) || cell == new Vector2Int(1, 1))
                tiles.SetTile(cell, new Tile(null) { IsSolid = true });
        }
        AddWall(-2f, -1f, 0.2f, 2f);
        AddFoe(new(3f, -2f), health: 1e6f);

        for (int frame = 0; frame < 600; frame++)
        {
            // Origins keep at least 0.3, the largest radius, from the room's edges and from the
            // inner wall that begins at y = -1, so no shot starts in a wall. The hardest case is
            // 40 a second in a frame of 0.1 seconds: 4 units in one step, past a wall only 0.2
            // thick.
            Shots.Fire(Bolt(speed: SharedRandom.Range(1f, 40f)) with
            {
                Origin = new(SharedRandom.Range(-3.7f, 3.7f), SharedRandom.Range(-2.7f, -1.3f)),
                Direction = Vector2.FromAngle(SharedRandom.Range(0f, 360f)),
                Radius = SharedRandom.Range(0.05f, 0.3f),
                Bounce = SharedRandom.Range(0, 6),
                Homing = SharedRandom.Value < 0.3f ? 1f : 0f,
            });
            Step(seconds: SharedRandom.Range(0.004f, 0.1f));

            foreach (var shot in Flying)
                Assert.True(((Rect)room).Grown(0.01f).Contains(shot.Position), $"frame {frame}: a shot is at {shot.Position}");
        }
    }

    /// <summary>The shot's rim is in the wall from the start.</summary>
    [Theory]
    [InlineData(0f, true)]
    [InlineData(-60f, true)]
    [InlineData(180f, true)]
    [InlineData(60f, false)]
    public void AShotEndsOnlyAtAWallThatItHeadsInto(float angle, bool flies)
    {
        AddWall(-5f, 0.05f, 10f, 2f);

        // The wall's lower face is 0.05 above the shot's middle. At 60 degrees the middle rises 10
        // / 60 * 0.87 = 0.14 in one frame and enters it; at 0 and 180 it runs alongside, and at
        // -60 it leaves.
        Shots.Fire(Bolt() with { Direction = Vector2.FromAngle(angle) });
        Step(6);

        Assert.Equal(flies, Flying.Count == 1);
    }

    [Fact]
    public void AShotThatADoorClosesBehindStillMeetsTheNextWall()
    {
        var shot = Shots.Launch(Bolt(speed: 40f));
        Step(12);
        // This wall ends 0.05 behind the shot's middle, so it still overlaps the rim. The next
        // begins 0.3 ahead, and one step covers 40 / 60 = 0.67. Touching the first must not hide
        // the second.
        AddWall(shot.Position.X - 1.05f, -1f, 1f, 2f);
        AddWall(shot.Position.X + 0.3f, -1f, 0.2f, 2f);

        Step();

        Assert.False(shot.Active);
    }

    [Fact]
    public void AShotBouncesAsOftenAsItMay()
    {
        AddWall(2f, -1f, 1f, 2f);
        AddWall(-3f, -1f, 1f, 2f);
        // The faces are at 2 and -2, so the shot meets them after about 0.2, 0.6 and 1.0 seconds.
        // The checks at 0.3, 0.7 and 1.1 see the first bounce, the second, and the end at the
        // third wall contact.
        var shot = Shots.Launch(Bolt() with { Bounce = 2, Lifetime = 9f });

        Play(0.3f);
        Assert.Equal(Vector2.Left, shot.Direction);
        Play(0.4f);
        Assert.Equal(Vector2.Right, shot.Direction);
        Play(0.4f);
        Assert.False(shot.Active);
    }

    [Fact]
    public void OnlyHostileShotsStopAtBreakables()
    {
        AddWall(1f, -1f, 1f, 2f, Layers.Destructible);

        Shots.Fire(Bolt());
        Shots.Fire(Bolt(team: Team.Neutral));
        Shots.Fire(Bolt(team: Team.Enemy));
        Play(0.3f);

        // After 0.3 seconds the survivors are beyond the breakable wall, which spans 1 to 2; only
        // the enemy's shot is missing.
        Assert.Equal([Team.Player, Team.Neutral], Flying.Select(shot => shot.Team));
    }

    [Fact]
    public void ABoomerangTurnsBackAtAWallAndReturnsThroughOthers()
    {
        AddWall(3f, -1f, 1f, 2f);
        var thrower = new SceneObject("Thrower", null, new(0f, -0.5f));
        var caughtAt = new List<Vector2>();
        var hit = DamageInfo.Simple(1f, Team.Player, thrower);
        var shot = Shots.Launch(Bolt() with { Boomerang = true, OnExpire = caughtAt.Add, Damage = hit });

        Play(0.4f);
        // Put up only once the boomerang has turned at x = 3 and is still on the far side, so it
        // blocks the way back but not the way out.
        AddWall(1f, -1f, 0.5f, 2f);
        Play(0.6f);

        Assert.False(shot.Alive);
        Assert.InRange(Assert.Single(caughtAt).Length, 0f, 0.5f);
    }

    /// <summary>
    /// Flight time is distance / speed, held between about 0.3 and 1.6 seconds: 2 / 10 = 0.2 is
    /// raised to 0.3, 2 / 4 = 0.5 stays, and 30 / 10 = 3 is cut to 1.6. The test looks 0.05 seconds
    /// before and after that moment.
    /// </summary>
    [Theory]
    [InlineData(2f, 10f, 0.3f)]
    [InlineData(2f, 4f, 0.5f)]
    [InlineData(30f, 10f, 1.6f)]
    public void ALobPassesOverWallsAndHitsWhereItLands(float distance, float speed, float seconds)
    {
        AddWall(0.8f, -1f, 0.5f, 2f);
        var foe = AddFoe(new(distance, 0f));
        Shots.Fire(Bolt(speed) with { Lob = true, LobTarget = new(distance, 0f) });

        Play(seconds - 0.05f);
        Assert.Equal(100f, foe.Current);
        Play(0.1f);
        Assert.Equal(95f, foe.Current);
        Assert.Empty(Flying);
    }

    /// <summary>
    /// The last value is the index of the foe to be sought, or -1 for none. In the first row the
    /// foe aside counts as 4 * 2.5 = 10, farther than 9; in the second as 3 * 2.5 = 7.5, nearer.
    /// </summary>
    [Theory]
    [InlineData(9f, 0f, 0f, 4f, 0)]     // 90 degrees aside counts two and a half times
    [InlineData(9f, 0f, 0f, 3f, 1)]
    [InlineData(9f, 0f, -3f, 0f, 0)]    // behind
    [InlineData(9f, 0f, -1f, 0f, 1)]    // behind, but so near that it counts
    [InlineData(9.5f, 0f, -3f, 0f, -1)] // too far, and behind
    public void AHomingShotSeeksTheFoeAheadOfIt(float x1, float y1, float x2, float y2, int sought)
    {
        Health[] foes = [AddFoe(new(x1, y1)), AddFoe(new(x2, y2))];
        Fake.Register<IEnemyService>().Answers("Alive", foes.Select(EnemyOf).ToList());
        var shot = Shots.Launch(Bolt(speed: 0.001f));
        Shots.Targets.LookUp();

        Assert.Equal(sought < 0 ? null : foes[sought].Transform, Shots.Targets.For(shot));
    }

    [Fact]
    public void OnTheGuestsScreenAHomingShotSeeksTheFoesThatAreShownThere()
    {
        var foe = AddFoe(new(3f, 1f));
        GuestSeat.Active = true;
        GuestSeat.Foes.Add(new(Node: 7, Vector2.Zero, Radius: 0.3f, foe.Transform));
        var shot = Shots.Launch(Bolt());
        Shots.Targets.LookUp();

        Assert.Equal(foe.Transform, Shots.Targets.For(shot));
    }

    [Fact]
    public void AHostileShotSeeksTheNearerHero()
    {
        var host = FakeHero.SpawnHost(new(0f, 3f));
        var friend = FakeHero.SpawnFriend(new(0f, -3f));
        var shot = Shots.Launch(Bolt(team: Team.Enemy));
        Shots.Targets.LookUp();
        Assert.Equal(friend.Transform, Shots.Targets.For(shot));

        friend.Health.Kill();
        // There is no new LookUp after the kill, so For itself has to pass over a hero who has
        // died since.
        Assert.Equal(host.Transform, Shots.Targets.For(shot));
    }

    [Fact]
    public void AnOrbitingShotHitsAgainAndAgainAndThenFliesOff()
    {
        var center = new SceneObject("Hero");
        var foe = AddFoe(HeroBody.Chest + 1.45f * Vector2.Right);
        var shot = Shots.Launch(Bolt(damage: 1f) with { Pierce = 99, Damage = DamageInfo.Simple(1f, Team.Player, center) });
        shot.Orbit(seconds: 2.6f, fromAngle: 0f);

        Play(2.5f);
        // Two or three hits of 1 damage in 2.5 seconds: the shot may strike the same foe again,
        // but not in every frame. The high Pierce keeps these hits from ending it.
        Assert.InRange(foe.Current, 97f, 98f);
        Assert.Equal(1.45f, Vector2.Distance(shot.Position, HeroBody.Chest), 0.01f);

        Play(0.5f);
        // The orbit ends at 2.6 seconds, which leaves about 0.4 seconds of straight flight, some 4
        // units on top of the orbit's distance.
        Assert.True(shot.Position.Length > 4f);
    }
}
