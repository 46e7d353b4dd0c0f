/*
 * Checks what FloorDecorator places in rooms: torches, candles, columns, crates, pilasters and
 * fountains. Tests of whole floors go through BuildFloor and compare inventories or look for
 * flaws. Tests of single rooms use Furnishing, which returns a decorator, a bare room plan and the
 * object that collects the props; they set the room's type, call one decorating method and then
 * count the props by name. Many repeat this over several seeds, so that the rule and not one lucky
 * roll is tested.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public class FloorDecoratorTests : PaintTest
{
    private const int Floors = 42;

    [Fact]
    public void PropsLeaveEveryWayFree()
    {
        for (int number = 0; number < Floors; number++)
        {
            // The secret is revealed before the search, so that the room behind it has to be
            // passable too.
            var floor = BuildFloor(number, hasSecret: true);
            RevealSecret();

            Assert.Empty(FloorFlaws.Of(floor).Select(flaw => $"floor {number}: {flaw}"));
            // Each floor is removed before the next is built, so that no colliders are left over
            // in its way.
            floor.Destroy();
        }

        Assert.Empty(Errors.Concat(Warnings));
    }

    [Fact]
    public void TheSameSeedFurnishesTheSameFloor()
    {
        // Lists the props in the order of the hierarchy, so a changed order of placing counts as a
        // difference as well.
        static string[] Inventory(FloorInstance floor) =>
            [.. AllIn<SpriteRenderer>(floor.PropsRoot).Select(prop => $"{prop.Sprite!.Name} {prop.Transform.Position} {prop.FlipX}")];

        Assert.Equal(Inventory(BuildFloor(3)), Inventory(BuildFloor(3)));
        Assert.NotEqual(Inventory(BuildFloor(3)), Inventory(BuildFloor(24)));
    }

    [Fact]
    public void ALandmarkLeavesTheFloorAsItWouldBeWithoutOne()
    {
        // Stored in an array at once: a lazy query would run only after the art has been changed
        // and compare the new state with itself.
        string[] with = [.. Enumerable.Range(0, Floors).Select(Ground)];
        var art = Resources.Load<ArtRegistry>(ArtRegistry.ResourceName)!;
        // The count must not be zero, or the test would compare two equal sets of art. Without
        // landmarks, everything that is placed by chance must still fall in the same spots.
        Assert.NotEqual(0, art.Sprites.RemoveAll(static entry => entry.Key.EndsWith("landmark") || entry.Key.Contains(".lord_")));
        Resources.AddSource(ArtRegistry.ResourceName, () => art);

        Assert.Equal(with, Enumerable.Range(0, Floors).Select(Ground));
    }

    [Fact]
    public void WithoutArtAFloorStillHasWallsAndLight()
    {
        UseArt();

        var floor = BuildFloor(0);

        Assert.True(floor.Painter.Walls.TileCount > 0);
        Assert.Equal(["Sconce"], floor.PropsRoot.Children.ToArray().Select(prop => prop.Name).Distinct());
        // As many lights as props: no sconce stays dark.
        Assert.Equal(floor.PropsRoot.Children.Length, AllIn<Light>(floor.PropsRoot).Count);
    }

    [Fact]
    public void ABossRoomHasALightOnEveryFourthFace()
    {
        var (decorator, room, props) = Furnishing(width: 24, height: 16);

        decorator.DecorateNorthWall(room, boss: true);

        float[] lights = [.. AllIn<Light>(props).Select(light => light.Transform.Position.X)];
        // The five gaps belong to six lights, read from left to right.
        Assert.Equal([4f, 4f, 4f, 4f, 4f], lights.Zip(lights.Skip(1), (left, right) => right - left));
    }

    /// <summary>
    /// In a room 9 wide the door takes x = 3 to 5 and leaves three faces on each side, enough for a
    /// torch. At 5 wide only the corner cells 0 and 4 remain, and a candle steps in.
    /// </summary>
    [Theory]
    [InlineData(9, 3, "Torch")]
    [InlineData(5, 1, "Candle")]
    public void ARoomWhoseNorthWallIsNearlyAllDoorGetsALightAnyway(int width, int doorX, string fixture)
    {
        // A room 7 high has the rows 0 to 6, so row 7 is its north wall. The door must be both
        // carved into the grid and listed in the room's plan.
        var door = new RectInt(doorX, 7, 3, 1);
        var (decorator, room, props) = Furnishing(width, height: 7, grid => grid.CarveRect(door, CellGrid.NoRoom, CellFlags.Doorway));
        room.Doorways.Add(new DoorwayPlan { Cells = door });

        decorator.DecorateNorthWall(room, boss: false);

        Assert.Equal(fixture, Assert.Single(props.Children.ToArray()).Name);
        Assert.Single(AllIn<Light>(props));
    }

    [Fact]
    public void AWallInsideARoomGetsATorchInItsMiddle()
    {
        var wall = new RectInt(4, 4, 5, 2).Cells().ToList();
        var (decorator, room, props) = Furnishing(20, 16, grid => wall.ForEach(cell => grid.SetFloor(cell.X, cell.Y, false)));

        decorator.DecorateNorthWall(room, boss: false);

        var torches = Named(props, "Torch").Select(torch => Vector2Int.Floor(torch.Transform.Position));
        // The torches on the north wall lie outside the room's rectangle and are filtered out. The
        // inner wall spans x = 4 to 8, so its middle is 6, and its lower row y = 4 is the one
        // facing the room.
        Assert.Equal([new Vector2Int(6, 4)], torches.Where(room.Rect.Contains));
    }

    [Theory]
    [InlineData(RoomType.Boss, RoomVariant.Default, 24, 4)]
    [InlineData(RoomType.Treasure, RoomVariant.Default, 24, 2)]
    [InlineData(RoomType.Event, RoomVariant.EventCampfire, 24, 2)]
    [InlineData(RoomType.Event, RoomVariant.EventParkour, 24, 0)]
    [InlineData(RoomType.Shop, RoomVariant.Default, 24, 0)]
    [InlineData(RoomType.Combat, RoomVariant.Default, 14, 0)]
    public void RoomsGetTheColumnsOfTheirKindAndAtMostTwoLitCandles(RoomType type, RoomVariant variant, int width, int columns)
    {
        // The number of columns has to be the same for each seed; only the candles may vary.
        for (int seed = 0; seed < 8; seed++)
        {
            var (decorator, room, props) = Furnishing(width, height: 16, seed: seed);
            (room.Type, room.Variant) = (type, variant);

            decorator.DecorateRoom(room);

            Assert.Equal(columns, Named(props, "Column").Count());
            // Counts the lights below the candles, not the candles, since some may stand unlit.
            Assert.InRange(Named(props, "Candle").Sum(candle => AllIn<Light>(candle).Count), 0, 2);
        }
    }

    [Fact]
    public void AColumnStepsAsideRatherThanPlugAGap()
    {
        var (decorator, room, props) = Furnishing(width: 16, height: 12, grid =>
        {
            // The wall at (1, 8) and the pit at (1, 10) leave a narrow passage near the left
            // column's place. In a room 16 wide the mirror of 13.5 is 2.5, but the column has to
            // move on to 3.5.
            grid.SetFloor(1, 8, false);
            grid.AddFlags(1, 10, CellFlags.Pit);
        });
        room.Type = RoomType.Treasure;

        decorator.DecorateRoom(room);

        Assert.Equal([3.5f, 13.5f], Named(props, "Column").Select(column => column.Transform.Position.X));
    }

    [Theory]
    [InlineData(RoomType.Start, RoomVariant.Default)]
    [InlineData(RoomType.Boss, RoomVariant.Default)]
    [InlineData(RoomType.Event, RoomVariant.EventParkour)]
    public void DressingLightsTheSouthAndCannotBeTouched(RoomType type, RoomVariant variant)
    {
        for (int seed = 0; seed < 8; seed++)
        {
            var (decorator, room, props) = Furnishing(width: 20, height: 16, seed: seed);
            (room.Type, room.Variant) = (type, variant);

            decorator.DecorateRoom(room);

            Assert.Empty(Named(props, "Crate"));
            // The pilasters stand 0.3 units outside the room's sides at 0 and 20, and without
            // colliders, so they take no space from whoever fights there.
            Assert.Equal([-0.3f, 20.3f], Named(props, "Pilaster").Select(column => MathF.Round(column.Transform.Position.X, 1)).Distinct());
            Assert.Empty(Named(props, "Pilaster").SelectMany(AllIn<BoxCollider>));
            // Only lights below the room's centre count, as the torches of the north wall would
            // hide a dark southern half.
            Assert.InRange(AllIn<Light>(props).Count(light => light.Transform.Position.Y < room.WorldCenter.Y), 2, 6);
        }
    }

    [Fact]
    public void NoCrateHidesATorch()
    {
        for (int seed = 0; seed < 8; seed++)
        {
            var (decorator, room, props) = Furnishing(width: 12, height: 10, seed: seed);
            room.Type = RoomType.Shop;
            // Hung before the room is decorated, so that the crates have to heed a torch that is
            // already there. Its face at y = 10 is seen above the cell (1, 9).
            decorator.Torch(new(1, 10));

            decorator.DecorateRoom(room);

            Assert.DoesNotContain(new Vector2Int(1, 9), Named(props, "Crate").Select(crate => Vector2Int.Floor(crate.Transform.Position)));
        }
    }

    [Fact]
    public void AFountainBlocksItsBasinAndTakesItsWall()
    {
        var (decorator, _, _) = Furnishing(width: 5, height: 5);

        // The face (2, 5) is in the north wall; the basin stands in the cell below it, whose
        // centre is (2.5, 4.5).
        var basin = decorator.WallFountain(new(2, 5), blood: true, parent: null)!;

        AssertNear(new Vector2(2.5f, 4.5f), basin.Transform.Position);
        Assert.True(Physics.AnyInCircle(basin.Transform.Position, 0.1f, Layers.Mask(Layers.Walls)));
        // A face that is no longer plain is how the decorator knows that nothing else may be hung
        // there.
        Assert.False(decorator.IsPlainFace(2, 5));
        Assert.Single(AllIn<Light>(basin));
    }

    /// <summary>All that can be run into, hit or stepped on, and where the lights are.</summary>
    private string Ground(int number)
    {
        var floor = BuildFloor(number);
        var flags = floor.Grid.Bounds.Cells().Where(cell => floor.Grid.IsFloor(cell.X, cell.Y)).Select(cell => floor.Grid.Flags(cell.X, cell.Y));
        var things = AllIn<Collider>(floor.PropsRoot).Select(thing => $"{thing.SceneObject.Name} {thing.Transform.Position}");
        var lights = AllIn<Light>(floor.PropsRoot).Select(light => $"{light.Transform.Position}");
        // Joining runs the lazy queries above, so it has to come before the floor is destroyed.
        string ground = string.Join('\n', [.. flags.Select(flag => $"{flag}"), .. things, .. lights]);
        floor.Destroy();
        return ground;
    }

    /// <summary>
    /// Looks only at direct children, so parts nested inside a prop are not counted.
    /// </summary>
    private static IEnumerable<SceneObject> Named(SceneObject props, string name) =>
        props.Children.ToArray().Where(prop => prop.Name == name);

    /// <summary>
    /// Makes one room at the origin with three cells of wall around it. The reshape callback runs
    /// after the carving but before painter and decorator are created, so both start from the final
    /// grid. PaintAll is not called, and the room's type is left for the caller to set before
    /// decorating.
    /// </summary>
    private static (FloorDecorator, RoomPlan, SceneObject Props) Furnishing(
        int width, int height, Action<CellGrid>? reshape = null, int seed = 1)
    {
        var room = new RoomPlan { Rect = new(0, 0, width, height) };
        var (grid, theme, props) = (new CellGrid(room.Rect.Grown(3)), BiomeTheme.For(Crypts), new SceneObject("Props"));
        grid.CarveRect(room.Rect, room: 0, CellFlags.None);
        reshape?.Invoke(grid);
        return (new FloorDecorator(grid, theme, new DungeonPainter(null, grid, theme, seed), props, seed), room, props);
    }
}
