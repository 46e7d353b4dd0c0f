/*
 * Puts a real hero on a grid made entirely of ice, without a dungeon around it, and checks its
 * speed through ranges after starting, stopping, hitting a wall and dashing. The constructor
 * builds the hazard field first and spawns the hero after it. Tests then set Intent and step the
 * clock.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class IceTests : HeroTest
{
    public IceTests()
    {
        // The patch names no cells; the ice lies in the flags carved into the grid below.
        var patch = new HazardPatch { Kind = HazardKind.Ice };
        var grid = new CellGrid(new RectInt(-10, -10, 20, 20));
        grid.CarveRect(grid.Bounds, room: 0, CellFlags.Ice);
        var theme = BiomeTheme.For(ContentDB.Biomes["frost"]);
        var painter = new DungeonPainter(null, grid, theme, seed: 1);
        new SceneObject("Hazards").Add<HazardField>().Build(grid, theme, painter, [patch], Vector2.Zero);

        // Whoever comes later also ticks later, unless told otherwise.
        Hero = Spawn(Run);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnIceAHeroStartsAndStopsSlowly(bool isFriend)
    {
        if (isFriend)
        {
            // Makes the tested hero the friend and adds another as host, since both must slide
            // alike.
            Party.Friend.Hero = Hero;
            FakeHero.SpawnHost(new(5f, 5f));
        }

        Intent = new PlayerIntent { Move = Vector2.Right };
        StepSeconds(0.4);
        Assert.InRange(Hero.Velocity.X, 2f, 3.2f);

        Intent = default;
        StepSeconds(0.2);
        Assert.InRange(Hero.Velocity.X, 1f, 1.8f);
        StepSeconds(0.4);
        // Exactly zero: the slide ends instead of fading for ever.
        Assert.Equal(Vector2.Zero, Hero.Velocity);
    }

    [Fact]
    public void AWallTakesTheSpeedOfASlidingHero()
    {
        AddWall(new Vector2(2f, 0f), new Vector2(1f, 4f));
        Intent = new PlayerIntent { Move = Vector2.Right };
        StepSeconds(2);

        Intent = new PlayerIntent { Move = Vector2.Left };
        // Speed kept from two seconds of pushing would still have to be used up first, and the
        // hero would not be moving left this soon.
        StepSeconds(0.2);
        Assert.True(Hero.Velocity.X < -0.5f, "The hero still slides against the wall.");
    }

    [Fact]
    public void ADashCrossesIceAtFullSpeedAndEndsInASlide()
    {
        Press(new PlayerIntent { Move = Vector2.Right, DashPressed = true });
        Step(3);
        Assert.True(Hero.IsDashing);
        Assert.True(Hero.Velocity.X > 15f);

        StepSeconds(0.25);
        // The slide after a dash starts no faster than a walk.
        Assert.InRange(Hero.Velocity.X, 2f, Hero.MoveSpeed);
        StepSeconds(1);
        Assert.Equal(Vector2.Zero, Hero.Velocity);
    }
}
