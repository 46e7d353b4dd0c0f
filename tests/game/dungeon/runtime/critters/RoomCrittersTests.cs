/*
 * Steps a built floor and checks where its critters are. Places takes a snapshot of the active
 * children under "Critters", so a critter that has fled simply drops out of the count. The tests
 * compare such snapshots before and after time passes or the hero moves.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class RoomCrittersTests : FloorTest
{
    private const float AsFarAsADoorway = 2f;

    private static readonly string[] s_Biomes = ["crypts", "trench", "garden", "rift_wound"];

    [Fact]
    public void TheyStayInTheirRoomsAndFleeFromHeroes()
    {
        foreach (string biome in s_Biomes)
        {
            Build(biome);
            var before = Places();
            Assert.InRange(before.Count, Floor.Rooms.Count, 5 * Floor.Rooms.Count);

            StepSeconds(20);
            var after = Places();
            Assert.Equal(before.Count, after.Count);
            // Pairs are matched by child order, which the equal counts above make meaningful. Of 9
            // critters, 9 / 2 = 4, so at least 5 must have moved.
            Assert.True(before.Zip(after).Count(pair => pair.First != pair.Second) > before.Count / 2, $"{biome}: hardly any moves");
            Assert.All(after, place => Assert.Contains(Floor.Rooms, room => room.ContainsInterior(place, -AsFarAsADoorway)));

            Hero.Teleport(after[0]);
            StepSeconds(2.5);
            Assert.DoesNotContain(Places(), place => Vector2.Distance(place, Hero.Position) < 1f);
            Assert.True(Places().Count < before.Count);
        }
    }

    [Fact]
    public void AFightScattersThoseOfItsRoom()
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        // Without critters here beforehand, the last assertion would hold for an empty room too.
        Assert.Contains(Places(), place => RoomAt(place) == room.Index);

        Visit(room);
        StepSeconds(2.5);
        Assert.DoesNotContain(Places(), place => RoomAt(place) == room.Index);
    }

    [Fact]
    public void AFrameMakesNoGarbage()
    {
        Build("garden");
        // Runs first so that one-time allocations fall outside the measured stretch.
        StepSeconds(2);
        Assert.Equal(0, Allocation.Of(() => StepSeconds(2)));
    }

    private int RoomAt(Vector2 place) => Floor.Grid.RoomAt(CellGrid.WorldToCell(place).X, CellGrid.WorldToCell(place).Y);

    private List<Vector2> Places()
    {
        var critters = Floor.Root.FindChild("Critters")!.Children.ToArray();
        return [.. critters.Where(critter => critter.Active).Select(critter => critter.Transform.Position)];
    }
}
