/*
 * Lays a named biome's mist or light shafts over a bare rectangle, and carves a small grid of its
 * own for the light to be aimed in.
 */
using Veyldrift.Core;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

/// <summary>Fills a bare hall with the air of any place.</summary>
internal static class AirHall
{
    private const float Lean = 20f;

    public static void AddMist(SceneObject parent, RectInt hall, string biome) =>
        BiomeAtmosphere.Lay(parent, BiomeAtmosphere.AirFor(biome), hall);

    public static void AddShafts(SceneObject parent, RectInt hall, string biome, int count)
    {
        var grid = new CellGrid(hall.Grown(2));
        grid.CarveRect(hall, room: 0, CellFlags.None);
        var painter = new DungeonPainter(parent, grid, BiomeTheme.For(null), seed: 1);
        var light = BiomeGodrays.Create(parent, BiomeGodrays.StyleFor(biome));
        // The fixed seed gives the same shafts on each call.
        var rng = new Rng(1);
        // Centers the shafts in equal shares of the width: three in a hall from -12 to 12 aim at
        // -8, 0 and 8.
        for (int i = 0; i < count; i++)
            light.Aim(grid, painter, hall, room: 0, new Vector2(hall.XMin + hall.Width * (i + 0.5f) / count, hall.Center.Y), Lean, rng);
        light.Finish();
    }
}
