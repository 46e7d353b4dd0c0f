using Veyldrift.Gfx;
using static Veyldrift.Dungeon.ProceduralArt;

namespace Veyldrift.Dungeon;

/// <summary>One frame of one cell of a pool or hole: its shore, and the noise and bubbles that all styles share.</summary>
internal readonly partial record struct LiquidTile(LiquidStyle Style, int Mask, int Frame, int Variant)
{
    public const int Frames = 8;
    public const int AllSides = Above | Right | Below | Left;

    private const int Above = 1, Right = 2, Below = 4, Left = 8;

    // All in pixels.
    private const float ShoreInset = 2.2f;
    private const float CornerRadius = 5f;
    private const float Raggedness = 1.4f;
    private const float RimWidth = 1.15f;
    private const float NoShore = 99f;
    private const int NoiseCell = 4;

    private enum Bubble { None, Dot, Block, Ring, Burst }

    public string Name => $"vd_liq_{Style}_{Variant}_{Mask}_{Frame}";

    private bool IsHole => Style is LiquidStyle.Void or LiquidStyle.Pit;

    private float Phase => Frame * MathF.Tau / Frames;

    /// <summary>The tile of that <see cref="Name"/>.</summary>
    public static LiquidTile? Parse(string name) =>
        name.Split('_') is ["vd", "liq", var style, var variant, var mask, var frame] &&
        Enum.TryParse(style, out LiquidStyle known) && int.TryParse(variant, out int v) && int.TryParse(mask, out int m) && int.TryParse(frame, out int f)
            ? new LiquidTile(known, m, f, v)
            : null;

    public Color ColorAt(int x, int y)
    {
        float ragged = (Hash(3 * x + 17 * Mask, 5 * y + 29 * (int)Style) - 0.5f) * Raggedness;
        float depth = ShoreDistance(new Vector2(x, y) + Vector2.Half) + ragged;
        return depth switch
        {
            <= 0f => Color.Clear,
            < RimWidth => RimColor,
            _ => InnerColor(x, y, depth),
        };
    }

    private static float Wave(int pixels, float phase) => MathF.Sin(pixels * MathF.Tau / PixelCanvas.CellPixels + phase);

    /// <summary>0 at the rim, 1 four pixels further in.</summary>
    private static float Deepness(float depth) => Maths.Clamp01((depth - 1.2f) * 0.25f);

    private bool HasShore(int side) => (Mask & side) == 0;

    /// <summary>A hole has no northern shore: its far wall is seen there instead.</summary>
    private float ShoreDistance(Vector2 point)
    {
        float across = ToShores(point.X, HasShore(Left), HasShore(Right));
        float along = ToShores(point.Y, HasShore(Below), HasShore(Above) && !IsHole);
        var intoCorner = Vector2.One * CornerRadius - new Vector2(across, along);
        return intoCorner is { X: > 0f, Y: > 0f } ? CornerRadius - intoCorner.Length : MathF.Min(across, along);

        static float ToShores(float place, bool hasLow, bool hasHigh) =>
            MathF.Min(hasLow ? place - ShoreInset : NoShore, hasHigh ? PixelCanvas.CellPixels - ShoreInset - place : NoShore);
    }

    private float RisingWave(int x, int y) => Wave(x + y, Phase);

    private float CrossWave(int x, int y) => Wave(x - 2 * y, -Phase);

    /// <summary>Points on the tile's border ignore the variant, so that any two variants fit together.</summary>
    private float Lattice(int column, int row, int seed)
    {
        (column, row) = (column & 3, row & 3);
        int variant = column != 0 && row != 0 ? Variant : 0;
        return Hash(31 * seed + 7 * column + 101 * variant, 17 * seed + 13 * row + 59 * variant);
    }

    private float Noise(int x, int y, int seed)
    {
        var (column, row) = (x / NoiseCell, y / NoiseCell);
        float across = Maths.SmoothStep((float)(x % NoiseCell) / NoiseCell), up = Maths.SmoothStep((float)(y % NoiseCell) / NoiseCell);
        return Maths.Lerp(
            Maths.Lerp(Lattice(column, row, seed), Lattice(column + 1, row, seed), across),
            Maths.Lerp(Lattice(column, row + 1, seed), Lattice(column + 1, row + 1, seed), across), up);
    }

    private float LayeredNoise(int x, int y, int seed) => 0.7f * Noise(x, y, seed) + 0.3f * Noise(2 * (x & 7), 2 * (y & 7), seed + 1);

    /// <summary>Each bubble swells and bursts in four frames, three frames after the one before it.</summary>
    private Bubble BubbleAt(int x, int y, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int right = x - 4 - (int)(8f * Hash(13 * i + 5 * (int)Style + 37 * Variant, i + 7 * Mask));
            int up = y - 4 - (int)(8f * Hash(11 * Mask + 3 * i, 5 * i + 17 * (int)Style + 23 * Variant));
            var bubble = ((Frame + Mask + 3 * i + 2 * Variant) % Frames, right, up) switch
            {
                (0, 0, 0) => Bubble.Dot,
                (1, 0 or 1, 0 or 1) => Bubble.Block,
                (2, 0, -1 or 1) or (2, -1 or 1, 0) => Bubble.Ring,
                (3, -2 or 2, -2 or 2) => Bubble.Burst,
                _ => Bubble.None,
            };
            if (bubble != Bubble.None)
                return bubble;
        }

        return Bubble.None;
    }
}
