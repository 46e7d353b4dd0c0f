using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public static partial class ProceduralArt
{
    private const int LiquidVariants = LiquidTile.FieldCells * LiquidTile.FieldCells;

    private static readonly DrawnSet<LiquidTile> s_Liquids = new(tile => new PixelCanvas().Fill(tile.ColorAt).ToSprite(tile.Name));

    /// <param name="mask">The sides without a shore, where the same liquid goes on: 1 above, 2 right, 4 below, 8 left.</param>
    public static Sprite Liquid(LiquidStyle style, int mask, int frame, int variant) =>
        s_Liquids[new LiquidTile(style, mask & LiquidTile.AllSides, frame & (LiquidTile.Frames - 1), variant & (LiquidVariants - 1))];

    /// <summary>One seamless loop, or a single frame of a style that lies still.</summary>
    public static Sprite[] LiquidAnim(LiquidStyle style, int mask, int variant) =>
        [.. Enumerable.Range(0, Animated(style) ? LiquidTile.Frames : 1).Select(frame => Liquid(style, mask, frame, variant))];

    /// <summary>What a moving liquid's picture shows, by its name; none for any other picture.</summary>
    internal static LiquidTile? FindLiquid(string pictureName) =>
        LiquidTile.Parse(pictureName) is { } tile && Animated(tile.Style) ? tile : null;

    public static bool Animated(LiquidStyle style) => Enum.IsDefined(style) && style is not (LiquidStyle.Blood or LiquidStyle.Carpet);

    public static float Fps(LiquidStyle style) => style switch
    {
        LiquidStyle.Lava or LiquidStyle.Magma                    => 5f,
        LiquidStyle.Poison                                       => 4.5f,
        LiquidStyle.Void or LiquidStyle.Pit or LiquidStyle.Water => 3.5f,
        LiquidStyle.Ice                                          => 3f,
        _                                                        => 4f,
    };

    /// <summary>The variant with which a cell continues the surface of its neighbours.</summary>
    public static int VariantOf(int cellX, int cellY) =>
        (cellX & (LiquidTile.FieldCells - 1)) + LiquidTile.FieldCells * (cellY & (LiquidTile.FieldCells - 1));
}
