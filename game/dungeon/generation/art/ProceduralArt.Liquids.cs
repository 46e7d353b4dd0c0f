using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public static partial class ProceduralArt
{
    private const int LiquidVariants = LiquidTile.FieldCells * LiquidTile.FieldCells;

    private static readonly DrawnSet<LiquidTile> s_Liquids = new(tile => new PixelCanvas().Fill(tile.ColorAt).ToSprite(tile.Name));

    private static readonly (Vector2Int Step, int Bit)[] s_Around =
    [
        (new(0, 1), 1),  (new(1, 0), 2),   (new(0, -1), 4),   (new(-1, 0), 8),
        (new(1, 1), 16), (new(1, -1), 32), (new(-1, -1), 64), (new(-1, 1), 128),
    ];

    /// <summary>The mask of a cell whose liquid goes on wherever this says so.</summary>
    public static int LiquidMask(Vector2Int cell, Func<Vector2Int, bool> isLiquid)
    {
        int mask = 0;
        foreach (var (step, bit) in s_Around)
            mask |= isLiquid(cell + step) ? bit : 0;
        return mask;
    }

    /// <param name="mask">
    /// Where the same liquid goes on: 1 above, 2 right, 4 below, 8 left, 16 above right, 32 below right, 64 below left, 128 above left.
    /// </param>
    public static Sprite Liquid(LiquidStyle style, int mask, int frame, int variant) =>
        s_Liquids[new LiquidTile(style, LiquidTile.Simplify(style, mask), frame & (LiquidTile.Frames - 1), variant & (LiquidVariants - 1))];

    /// <summary>One seamless loop, or a single frame of a style that lies still.</summary>
    public static Sprite[] LiquidAnim(LiquidStyle style, int mask, int variant) =>
        [.. Enumerable.Range(0, Animated(style) ? LiquidTile.Frames : 1).Select(frame => Liquid(style, mask, frame, variant))];

    /// <summary>What a moving liquid's picture shows, by its name; none for any other picture.</summary>
    internal static LiquidTile? FindLiquid(string pictureName) =>
        LiquidTile.Parse(pictureName) is { } tile && Animated(tile.Style) ? tile : null;

    public static bool Animated(LiquidStyle style) => Enum.IsDefined(style) && style is not (LiquidStyle.Blood or LiquidStyle.Carpet);

    public static float Fps(LiquidStyle style) => style switch
    {
        LiquidStyle.Lava or LiquidStyle.Magma or LiquidStyle.DeepLava or LiquidStyle.DeepMagma => 5f,
        LiquidStyle.Poison or LiquidStyle.DeepPoison             => 4.5f,
        LiquidStyle.Void or LiquidStyle.Pit or LiquidStyle.Water => 3.5f,
        LiquidStyle.Ice                                          => 3f,
        _                                                        => 4f,
    };

    /// <summary>The variant with which a cell continues the surface of its neighbours.</summary>
    public static int VariantOf(int cellX, int cellY) =>
        (cellX & (LiquidTile.FieldCells - 1)) + LiquidTile.FieldCells * (cellY & (LiquidTile.FieldCells - 1));
}
