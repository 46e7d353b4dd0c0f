using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>One tile for each sprite and colour, shared by all cells of all floors.</summary>
public static class TileCache
{
    private static readonly Dictionary<(int Sprite, Color32 Tint), Tile> s_Tiles = new(256);
    private static readonly Drawn<Tile> s_Collision =
        new(() => new Tile(ProceduralSprites.Make("vd_collision", (_, _) => Color.White)) { IsSolid = true });

    /// <summary>A solid cell for the layers that are never drawn.</summary>
    public static Tile Collision => s_Collision.Value;

    /// <summary>Tints that round to the same bytes share the tile of the first that was asked for.</summary>
    public static Tile? Get(Sprite? sprite, Color tint)
    {
        if (!sprite.Exists())
            return null;

        (int, Color32) key = (sprite.Id, tint);
        return s_Tiles.TryGetValue(key, out var tile) && tile.Exists() ? tile : s_Tiles[key] = new Tile(sprite, tint);
    }

    /// <summary>Darkens the tint in steps, so that a floor needs few tiles.</summary>
    public static Color Shade(Color tint, float shade, int levels) => tint.Scaled(MathF.Round(shade * levels) / levels);

    internal static void ResetStatics() => s_Tiles.Clear();
}
