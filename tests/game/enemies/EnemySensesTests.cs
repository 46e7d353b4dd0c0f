/*
 * Checks what an enemy notices, whom it hunts, and how it moves through walls, pits, crowds and
 * knockback. Tests build on the field of EnemyTest, with the enemy at the origin and the hero at x
 * = 5 unless moved, add walls and rooms, let time pass in steps and then look at the senses or the
 * position. Most positions are checked as ranges, since the exact path is of no interest. Enemies
 * with a MoveSpeed of 0 serve where walking would blur the distance under test.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class EnemySensesTests : EnemyTest
{
    [Fact]
    public void InTheHerosRoomItHuntsAtOnceAndOutsideOnlyWhatItSees()
    {
        // The wall covers x from 2.25 to 2.75 and 20 units of height, so it cuts the line of sight
        // between the enemy and the hero.
        Wall(new(2.5f, 0f), new(0.5f, 20f));
        var blind = Spawn();
        StepSeconds(1);
        Assert.False(blind.Senses.Aggro);

        // Now both stand in the current room, which is enough to hunt even though the wall still
        // hides the hero.
        Dungeon(Room(default, 20));
        StepSeconds(0.5);
        Assert.True(blind.Senses.Aggro);
        Assert.False(blind.Senses.HasLos);
    }

    [Fact]
    public void OneThatSeesTheHeroWakesItsNeighboursButTheyWakeNoOthers()
    {
        Hero.Teleport(new(8f, 0f));
        var near = Spawn();
        // The three stand 4.5 apart in a row, at 8, 12.5 and 17 units from the hero. If waking
        // were passed on, the neighbour would rouse the last one, which is as close to it as it is
        // to the first.
        var neighbour = Spawn(at: new(-4.5f, 0f));
        var beyond = Spawn(at: new(-9f, 0f));
        StepSeconds(0.5);
        Assert.True(near.Senses.Aggro);
        Assert.True(neighbour.Senses.Aggro);
        Assert.False(beyond.Senses.Aggro);

        // Even damage over time rouses an enemy, and does so at once, without a step in between.
        beyond.Health.TakeDamage(HitOf(1f, DamageFlags.DamageOverTime));
        Assert.True(beyond.Senses.Aggro);
    }

    [Fact]
    public void ItGivesUpAHeroWhoStaysFarAwayForFourSeconds()
    {
        var enemy = Spawn(new EnemyDef { Id = "rooted", MoveSpeed = 0f });
        StepSeconds(0.5);
        // The limit lies between 21 and 23 units. The short return to 21 starts the four seconds
        // anew, so 3 seconds afterwards are too few, although the hero has been far away for 6 in
        // all. Another 1.5 make 4.5, and the enemy gives up.
        Hero.Teleport(new(23f, 0f));
        StepSeconds(3);
        Hero.Teleport(new(21f, 0f));
        StepSeconds(0.5);
        Hero.Teleport(new(23f, 0f));
        StepSeconds(3);
        Assert.True(enemy.Senses.Aggro);
        StepSeconds(1.5);
        Assert.False(enemy.Senses.Aggro);

        Hero.Teleport(new(2f, 0f));
        StepSeconds(0.5);
        Assert.True(enemy.Senses.Aggro);
        Hero.Health.Kill();
        StepSeconds(0.5);
        Assert.False(enemy.Senses.Aggro);
    }

    [Fact]
    public void OfTwoHeroesItHuntsTheNearerOneThatLives()
    {
        var friend = FakeHero.SpawnFriend(new(-3f, 0f));
        var enemy = Spawn();
        StepSeconds(0.2);
        Assert.Same(friend, enemy.Senses.TargetHero);
        // No step follows the death, so the target must already be another hero when it is next
        // read.
        friend.Health.Kill();
        Assert.Same(Hero, enemy.Senses.TargetHero);
        Assert.Equal(Hero.Position, enemy.Senses.PlayerPos);
    }

    /// <summary>A summoner in the friend's room must find room for its minions there.</summary>
    [Fact]
    public void ASpotIsLookedForInTheRoomWhereTheEnemyFights()
    {
        FakeHero.SpawnFriend(new(50f, 0f));
        // The rooms are 10 wide, so the friend's reaches from x = 45 to 55. The host's is the
        // current room, yet the enemy at 52 must be judged by the other.
        var (hostRoom, friendRoom) = (Room(default, 10), Room(new(50f, 0f), 10));
        Dungeon(hostRoom, hostRoom, friendRoom);
        Hero.Teleport(new(1f, 0f));
        var enemy = Spawn(at: new(52f, 0f));
        Step();

        Assert.True(enemy.Senses.IsValidSpot(new(53f, 2f), 0.3f));
        // The centre lies on the edge of the room, so a body with a radius of 0.3 would stick out.
        Assert.False(enemy.Senses.IsValidSpot(new(55f, 0f), 0.3f));
        Assert.False(enemy.Senses.IsValidSpot(default, 0.3f));
        Assert.True(enemy.Senses.FindSpot(enemy.Pos, 1f, 3f, needLos: true, out var spot, tries: 20));
        Assert.InRange(spot.X, 45f, 55f);
        // With no tries the search fails, and the spot handed back is the point it was asked to
        // search around.
        Assert.False(enemy.Senses.FindSpot(new(7f, 7f), 1f, 3f, needLos: false, out spot, tries: 0));
        Assert.Equal(new Vector2(7f, 7f), spot);
    }

    [Theory]
    [InlineData(Layers.Walls, "zombie", 0f)]
    [InlineData(Layers.Walls, "skeleton", 0.4f)]
    [InlineData(Layers.Walls, "ice_bat", 0.2f)]
    [InlineData(Layers.Pit, "zombie", 0.3f)]
    public void ItFindsItsWayAroundAPillarOrAPit(int layer, string id, float aside)
    {
        // This dungeon calls every point walkable, so the obstacle is known by its collider and
        // layer alone.
        Dungeon(Room(default, 20));
        Wall(new(2.5f, aside), new(1f, 2f), layer);
        var enemy = Spawn(id);
        // 600 frames are 10 seconds at 60 frames a second. The loop ends early on arrival, and the
        // assertion below names the place where a stuck enemy stands.
        for (int frame = 0; frame < 600 && Vector2.Distance(enemy.Pos, Hero.Position) > 1.2f; frame++)
            Step();
        Assert.True(Vector2.Distance(enemy.Pos, Hero.Position) <= 1.2f, $"It stays at {enemy.Pos}.");
    }

    /// <summary>Straight on it only gets deeper into the corner.</summary>
    [Theory]
    [InlineData("zombie")]
    [InlineData("slug")]
    public void ItComesOutOfACornerToAHeroBehindTheWall(string id)
    {
        // The three blocks form a bracket around x = 1 to 3, open towards the enemy at the origin.
        // It has to turn away from the hero to get out.
        Rect[] walls = [new(2f, -2f, 1f, 4f), new(1f, -2f, 1f, 1f), new(1f, 1f, 1f, 1f)];
        // IsWalkable is answered from the same rectangles that become colliders, so that the grid
        // and the physics agree.
        Dungeon(Room(default, 20)).Does("IsWalkable", arguments => !walls.Any(wall => wall.Contains((Vector2)arguments[0]!)));
        foreach (var wall in walls)
            Wall(wall.Center, wall.Size);
        var enemy = Spawn(id);
        for (int frame = 0; frame < 1200 && Vector2.Distance(enemy.Pos, Hero.Position) > 1.2f; frame++)
            Step();
        Assert.True(Vector2.Distance(enemy.Pos, Hero.Position) <= 1.2f, $"It stays at {enemy.Pos}.");
    }

    [Fact]
    public void ACrowdSpreadsOutAroundTheHero()
    {
        // Six enemies start on the same point, so the gap of 0.4 between each pair has to come
        // from their pushing apart.
        var crowd = Enumerable.Range(0, 6).Select(_ => Spawn()).ToList();
        StepSeconds(5);
        foreach (var enemy in crowd)
        {
            // The last to arrive stand in a second row.
            Assert.InRange(Vector2.Distance(enemy.Pos, Hero.Position), 0f, 4.5f);
            Assert.All(crowd.Where(other => other != enemy), other => Assert.True(Vector2.Distance(enemy.Pos, other.Pos) > 0.4f));
        }
    }

    [Fact]
    public void AHiddenEnemyIsHeldByWallsAndByItsRoom()
    {
        Dungeon(Room(default, 10));
        var enemy = Spawn(new EnemyDef { Id = "mole", MoveSpeed = 0f });
        StepSeconds(0.3);
        enemy.SetHidden(true);
        enemy.Motor.SetVelocity(new(9f, 0f));
        // At speed 9 it would get 18 units far, and no wall stands there yet, so the room alone
        // holds it back.
        StepSeconds(2);
        Assert.Equal(5.5f - enemy.Radius - 0.8f, enemy.Pos.X, 0.2f);

        Wall(new(-3f, 0f), new(1f, 20f));
        enemy.Motor.SetVelocity(new(-9f, 0f));
        StepSeconds(2);
        // The wall's near face is at x = -2.5, and even a hidden body must stop in front of it.
        Assert.InRange(enemy.Pos.X, -2.5f, -1.9f);
    }

    [Fact]
    public void AKnockbackThrowsItUnlessItResists()
    {
        var light = Spawn(new EnemyDef { Id = "light", MoveSpeed = 0f });
        var firm = Spawn(new EnemyDef { Id = "firm", MoveSpeed = 0f, KnockbackResist = 0.65f }, new() { Elite = true }, at: new(0f, 3f));
        var heavy = Spawn(new EnemyDef { Id = "heavy", MoveSpeed = 0f, KnockbackResist = 0.5f }, at: new(0f, -3f));
        StepSeconds(0.3);
        foreach (var enemy in new[] { light, firm, heavy })
            enemy.Health.TakeDamage(HitOf(1f) with { Direction = Vector2.Left, Knockback = 8f });
        StepSeconds(0.5);
        Assert.InRange(light.Pos.X, -2f, -0.7f);
        // Both values are negative: if the light one lands at -1, the heavy one must lie between
        // -0.6 and -0.1. The elite with a resistance of 0.65 does not move at all.
        Assert.InRange(heavy.Pos.X, 0.6f * light.Pos.X, -0.1f);
        Assert.Equal(0f, firm.Pos.X, 0.01f);
    }
}
