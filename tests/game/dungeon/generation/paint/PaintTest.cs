using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

/// <summary>A test with the game's biomes and, unless it brings its own, the game's art.</summary>
public abstract class PaintTest : GameTest
{
    protected PaintTest() => ContentDB.EnsureInitialized();

    protected static BiomeDef Crypts => ContentDB.Biomes["crypts"];

    /// <summary>Replaces all art by one blank cell for each key.</summary>
    protected static void UseArt(params string[] keys)
    {
        var registry = new ArtRegistry();
        registry.Sprites.AddRange(keys.Select(key => new SpriteEntry(key, Blank(key))));
        Resources.AddSource(ArtRegistry.ResourceName, () => registry);
    }

    protected static Sprite Blank(string name, int width = 16, int height = 16) => new(new Texture(width, height, name));

    /// <summary>The number picks biome, floor and seed.</summary>
    protected static FloorInstance BuildFloor(int number, bool hasSecret = false)
    {
        var biome = ContentDB.Biomes.All[number % ContentDB.Biomes.Count];
        var wish = BareFloor.Params(biome, number * 7919, Math.Max(1, biome.Act), floorInAct: 1 + number % 2, bossFloor: number % 10 == 9);
        return BareFloor.Build(biome, wish with { ForceSecret = hasSecret })!;
    }

    protected static List<T> AllIn<T>(SceneObject root) where T : class
    {
        List<T> found = [];
        root.GetAllInChildren(found);
        return found;
    }

    protected static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");
}
