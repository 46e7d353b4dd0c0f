/*
 * Checks the floor plans that the generator makes: that they hang together, have the expected
 * rooms and corridors, and come out the same for the same seed. Most tests take their floors from
 * SampleFloors, which turns a number into parameters, adds lanes, shapes and hazards, and can
 * count unreachable cells or reduce a plan to one number. Others set the parameters by hand to pin
 * a single rule.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class FloorGeneratorTests : GameTest
{
    [Fact]
    public void EveryFloorIsOnePieceAlsoWithItsSecretOpen()
    {
        // The act repeats every 8 seeds, the floor in the act every 24 and the rift every 11, so
        // 264 seeds cover each combination once.
        for (int seed = 0; seed < 264; seed++)
        {
            var (plan, hazards) = SampleFloors.Planned(SampleFloors.Params(seed));
            // The seed stands on both sides only so that a failure names it.
            Assert.Equal((seed, 0), (seed, SampleFloors.UnreachableCells(plan, hazards)));
            Assert.All(plan.Rooms, room => Assert.Equal(!room.Hidden, plan.Grid.IsWalkable(room.CenterCell.X, room.CenterCell.Y)));

            // The hazards were planned while the secret was closed. Opening it must connect the
            // hidden room without cutting anything else off.
            FloorGenerator.RevealSecret(plan);
            Assert.Equal((seed, 0), (seed, SampleFloors.UnreachableCells(plan, hazards)));
        }
    }

    [Fact]
    public void ASeedKeepsItsMeaning()
    {
        // Saved runs and daily challenges store only seeds: this number changes only when floors are meant to change.
        var floors = Enumerable.Range(0, 48).Select(seed => SampleFloors.Planned(SampleFloors.Params(seed)));
        Assert.Equal(-1323631139, floors.Aggregate(0, (sum, floor) => sum * 31 + SampleFloors.Fingerprint(floor.Plan, floor.Hazards)));
    }

    [Theory]
    [InlineData(1, false, "3 Combat, 3 Event, 1 Exit, 1 Shop, 1 Start, 1 Treasure", RoomVariant.Default)]
    [InlineData(2, false, "1 Challenge, 2 Combat, 1 Elite, 4 Event, 1 Exit, 1 Shrine, 1 Start, 1 Treasure", RoomVariant.EliteMiniBoss)]
    [InlineData(3, false, "1 Challenge, 2 Combat, 1 Elite, 4 Event, 1 Exit, 1 Shop, 1 Start, 1 Treasure", RoomVariant.ElitePack)]
    [InlineData(3, true, "[34] Combat, 1 Elite, 1 Exit, 1 Shrine, 1 Start, 1 Treasure", RoomVariant.EliteMiniBoss)]
    public void TheFirstActHasItsRooms(int floorInAct, bool rift, string rooms, RoomVariant elite)
    {
        // The certain challenge and the forced secret take chance out of the counts. Even so, the
        // first floor must have no challenge.
        var plan = FloorGenerator.Generate(new FloorGenParams
        {
            Seed = 7, Act = 1, FloorInAct = floorInAct, GlobalFloor = floorInAct - 1, Rift = rift, ChallengeChance = 1f, ForceSecret = true,
        })!;

        var counts = plan.Rooms.CountBy(room => room.Type.ToString()).OrderBy(count => count.Key);
        // The counts are sorted by name and matched as a pattern, so "[34] Combat" accepts three
        // or four fights.
        Assert.Matches($"^{rooms}$", string.Join(", ", counts.Select(count => $"{count.Value} {count.Key}")));
        // The room before the exit is its guard. When it is no elite, as on the first floor, the
        // default variant is expected.
        Assert.Equal(elite, plan.Rooms[plan.ExitRoom - 1] is { Type: RoomType.Elite } guard ? guard.Variant : RoomVariant.Default);
        // The exit's index equals its depth, which the lookup of its guard one index earlier
        // relies on.
        Assert.Equal(plan.ExitRoom, plan.Rooms[plan.ExitRoom].Depth);
    }

    [Fact]
    public void TheFixedFloorsAreRowsOfRooms()
    {
        var arena = FloorGenerator.Generate(new FloorGenParams { Seed = 3, BossFloor = true })!;
        var line = FloorGenerator.Linear(new FloorGenParams { Rift = true }, new Rng(3))!;
        FloorPlan[] lessons = [.. new[] { 1, 2 }.Select(seed => FloorGenerator.Generate(new() { Seed = seed, Mode = RunMode.Tutorial })!)];

        // A boss floor is two rooms and one corridor. It has no exit room, which is stored as -1.
        Assert.Equal((2, 1, 1, -1), (arena.Rooms.Count, arena.Corridors.Count, arena.BossRoom, arena.ExitRoom));
        Assert.Equal((RoomVariant.RiftReliquary, RoomVariant.EliteMiniBoss), (line.Rooms[3].Variant, line.Rooms[4].Variant));
        Assert.Equal(5, line.ExitRoom);
        // Two different seeds, one result: the tutorial must not depend on its seed.
        Assert.Equal(SampleFloors.Fingerprint(lessons[0], []), SampleFloors.Fingerprint(lessons[1], []));
        Assert.All([arena, line, lessons[0]], plan => Assert.Equal(0, SampleFloors.UnreachableCells(plan, [])));
    }

    [Theory]
    [InlineData(4, 5, true)]
    [InlineData(3, 5, false)]
    [InlineData(4, 4, false)]
    public void ACorridorNeedsFourCellsOfGapAndFiveSharedRows(int gap, int shared, bool joined)
    {
        foreach (var axis in new[] { new Orientation(true), new Orientation(false) })
        {
            var plan = new FloorPlan();
            // With a gap of 4 and 5 shared rows this room starts at (17, 8), and the other ends at
            // 13 on both axes. The corridor fills x 13 to 16 and y 9 to 11, which leaves one
            // shared row free on either side. The second orientation checks the same along the
            // other axis.
            plan.Rooms.Add(new RoomPlan { Index = 0, Rect = axis.Rect(13 + gap, 13 - shared, 13, 13) });
            plan.Rooms.Add(new RoomPlan { Index = 1, Rect = axis.Rect(0, 0, 13, 13) });

            Assert.Equal(joined ? axis.Rect(13, 9, gap, 3) : null, FloorGenerator.Connect(plan, 0, 1, new Rng(1))?.Rect);
        }
    }

    [Fact]
    public void ARevealedSecretLooksAsIfItWasNeverHidden()
    {
        var plan = FloorGenerator.Generate(SampleFloors.Params(5) with { ForceSecret = true })!;
        var (x, y) = Vector2Int.Floor(plan.SecretEntrance!.WorldCenter);
        Assert.Equal((true, CellFlags.Doorway | CellFlags.Hidden), (plan.Grid.IsSolid(x, y), plan.Grid.Flags(x, y)));

        FloorGenerator.RevealSecret(plan);
        int revealed = SampleFloors.Fingerprint(plan, []);
        // Carves the whole plan again, now that its secret is known. Revealing changes the grid in
        // place and must arrive at the same cells.
        FloorGenerator.Carve(plan);

        Assert.Equal(SampleFloors.Fingerprint(plan, []), revealed);
        Assert.Equal(CellFlags.Doorway | CellFlags.Corridor, plan.Grid.Flags(x, y));
    }

    [Fact]
    public void ShapesSpareLanesAndAllOfThemOccur()
    {
        var shapes = new HashSet<RoomShape>();
        foreach (var (plan, _) in Enumerable.Range(0, 100).Select(seed => SampleFloors.Planned(SampleFloors.Params(seed))))
        {
            // Hidden rooms are passed over, because SampleFloors shapes only the shown ones.
            foreach (var room in plan.Rooms.Where(room => !room.Hidden))
            {
                shapes.Add(room.Shape);
                // Cells inside the room's rectangle that are still solid were cut off by its
                // shape. Only a plain rectangle has none.
                var cut = room.Rect.Cells().Where(cell => plan.Grid.IsSolid(cell.X, cell.Y)).ToList();
                Assert.Equal(room.Shape == RoomShape.Rect, cut.Count == 0);
                // Looks one cell around each cut cell too, so a lane or doorway never touches a
                // cut, not even at a corner.
                Assert.DoesNotContain(cut, cell => plan.Grid.HasAny(RectInt.Around(cell, 1), CellFlags.Lane | CellFlags.Doorway));
            }
        }

        Assert.Equal(Enum.GetValues<RoomShape>(), shapes.Order());
    }
}
