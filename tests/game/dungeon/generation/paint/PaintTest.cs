/*
 * Gives painting tests their content, blank sprites and whole floors. The constructor loads the
 * content before it creates the one DungeonService that BuildFloor and RevealSecret share. A test
 * therefore calls BuildFloor first, and RevealSecret then works on the floor built last.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

/// <summary>A test with the game's biomes and, unless it brings its own, the game's art.</summary>
public abstract class PaintTest : GameTest
{
    private readonly DungeonService m_Dungeon;

    protected PaintTest()
    {
        ContentDB.EnsureInitialized();
        m_Dungeon = new SceneObject("dungeon").Add<DungeonService>();
    }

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
    protected FloorInstance BuildFloor(int number, bool hasSecret = false)
    {
        // The remainder lets any number from zero up pick a biome. Number 9 gives seed 71271,
        // floor 2 of the act and a boss floor; number 10 gives seed 79190, floor 1 and no boss.
        var biome = ContentDB.Biomes.All[number % ContentDB.Biomes.Count];
        var wish = DungeonService.ParamsFor(
            biome, number * 7919, Math.Max(1, biome.Act), floorInAct: 1 + number % 2, bossFloor: number % 10 == 9, RunMode.Normal);
        // Both switches follow hasSecret, so a secret room is either demanded or forbidden and
        // never left to the seed.
        m_Dungeon.BuildFloor(biome, wish with { AllowSecret = hasSecret, ForceSecret = hasSecret });
        return m_Dungeon.Floor!;
    }

    protected void RevealSecret() => m_Dungeon.RevealSecret(m_Dungeon.Floor!);

    protected static List<T> AllIn<T>(SceneObject root) where T : class
    {
        List<T> found = [];
        root.GetAllInChildren(found);
        return found;
    }

    protected static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");
}
