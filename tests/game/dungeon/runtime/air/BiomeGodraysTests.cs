/*
 * Checks the shafts of light that fall into the rooms of some biomes. The tests build floors at
 * each quality level, gather the parts under the Godrays object by name, and work out from a
 * shaft's scale and rotation where it meets the floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class BiomeGodraysTests : FloorTest
{
    private SceneObject? Light => Floor.Root.FindChild("Godrays");

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void OneShaftEndsOnTheFloorOfItsRoom(int quality)
    {
        QualityTier.Current = quality;
        foreach (string biome in new[] { "cathedral", "cinder", "wood" })
        {
            Build(biome, bossFloor: true);
            var shafts = Parts("Shaft");
            Assert.NotEmpty(shafts);
            // Shafts are grouped by the room their foot lands in. A foot outside all rooms would
            // be keyed NoRoom, and two in one room would make a group of two.
            foreach (var room in shafts.GroupBy(shaft => Floor.Grid.RoomAt(FootOf(shaft).X, FootOf(shaft).Y)))
            {
                Assert.NotEqual(CellGrid.NoRoom, room.Key);
                Assert.Single(room);
            }

            // The lowest quality keeps the shafts and drops the extras; leaves need both a higher
            // quality and the wood biome.
            Assert.Equal(quality > 0, Parts("Motes").Count > 0);
            Assert.Equal(quality > 0, Parts("InnerRay").Count > 0);
            Assert.Equal(quality > 0 && biome == "wood", Parts("Leaves").Count > 0);
        }
    }

    [Fact]
    public void WhereNoLightFallsInThereIsNone()
    {
        foreach (string biome in new[] { "mire", "trench", "hollow" })
        {
            Build(biome);
            Assert.False(Light.Exists());
        }

        // The tutorial has no shafts even in a biome that otherwise has them.
        Build("wood", mode: RunMode.Tutorial);
        Assert.False(Light.Exists());
    }

    private static Vector2Int FootOf(SceneObject shaft)
    {
        // A scale of 0.3 stands for one unit of length, so a Y scale of 3 gives a shaft 10 long,
        // its foot 10 below when not rotated.
        float length = shaft.Transform.LocalScale.Y / 0.3f;
        return CellGrid.WorldToCell(shaft.Transform.Position + length * Vector2.Down.Rotated(shaft.Transform.Rotation));
    }

    private List<SceneObject> Parts(string name) => [.. Light!.Children.ToArray().Where(part => part.Name == name)];
}
