using Veyldrift.Gfx;
using static Veyldrift.Dungeon.ProceduralArt;

namespace Veyldrift.Dungeon;

/// <summary>One frame of one cell of a pool or hole: its shore, and the noise and bubbles that all styles share.</summary>
internal readonly partial record struct LiquidTile(LiquidStyle Style, int Mask, int Frame, int Variant)
{
    public const int Frames = 8;

    /// <summary>The surface is one picture of so many cells a side; the variant says which cell of it this is.</summary>
    public const int FieldCells = 4;

    private const int FieldPixels = FieldCells * PixelCanvas.CellPixels;

    public const int AllSides = Above | Right | Below | Left;

    private const int Above = 1, Right = 2, Below = 4, Left = 8, AboveRight = 16, BelowRight = 32, BelowLeft = 64, AboveLeft = 128;

    // The shore of what is poured lies where so much of the surroundings is liquid, more or less by the waves of its line.
    private const float PouredShore = 0.64f;
    private const float PouredWaves = 0.2f;
    private const float PouredRaggedness = 0.5f;

    private static readonly (int Corner, int Beside)[] s_Corners =
        [(AboveRight, Above | Right), (BelowRight, Below | Right), (BelowLeft, Below | Left), (AboveLeft, Above | Left)];

    // All in pixels.
    private const float ShoreInset = 2.2f;
    private const float CornerRadius = 5f;
    private const float Raggedness = 1.4f;
    private const float RimWidth = 1.15f;
    private const float NoShore = 99f;
    private const int BankShade = 3;

    // How much light is left on what lies under the bank.
    private const float BankLight = 0.5f;

    private static readonly float[]?[] s_Noise = new float[42][];

    private enum Bubble { None, Dot, Block, Ring, Burst }

    public string Name => $"vd_liq_{Style}_{Variant}_{Mask}_{Frame}";

    private bool IsHole => Style is LiquidStyle.Void or LiquidStyle.Pit;

    /// <summary>Its surface lies well below the floor.</summary>
    private bool IsDeep => Style is LiquidStyle.Water or LiquidStyle.DeepPoison or LiquidStyle.DeepLava or LiquidStyle.DeepMagma;

    private bool CanPour => !IsHole && !IsDeep && Style != LiquidStyle.Carpet;

    private float Phase => Frame * MathF.Tau / Frames;

    /// <summary>The tile of that <see cref="Name"/>.</summary>
    public static LiquidTile? Parse(string name) =>
        name.Split('_') is ["vd", "liq", var style, var variant, var mask, var frame] &&
        Enum.TryParse(style, out LiquidStyle known) && int.TryParse(variant, out int v) && int.TryParse(mask, out int m) && int.TryParse(frame, out int f)
            ? new LiquidTile(known, m, f, v)
            : null;

    /// <summary>Leaves out of a mask what makes no difference to the picture.</summary>
    public static int Simplify(LiquidStyle style, int mask)
    {
        int simple = mask & AllSides;
        if (!new LiquidTile(style, 0, 0, 0).CanPour)
            return simple;

        foreach (var (corner, beside) in s_Corners)
            simple |= (simple & beside) != 0 ? mask & corner : 0;
        return simple;
    }

    public Color ColorAt(int x, int y)
    {
        float depth = DepthAt(x, y);
        return depth switch
        {
            <= 0f => Color.Clear,
            < RimWidth => RimColor,
            _ when LiesUnderBank(x, y) => InnerColor(x, y, depth).Scaled(BankLight),
            _ => InnerColor(x, y, depth),
        };
    }

    private static float Wave(int pixels, float phase) => MathF.Sin(pixels * MathF.Tau / PixelCanvas.CellPixels + phase);

    /// <summary>0 at the rim, 1 four pixels further in.</summary>
    private static float Deepness(float depth) => Maths.Clamp01((depth - 1.2f) * 0.25f);

    private bool HasShore(int side) => (Mask & side) == 0;

    /// <summary>The floor throws a shadow on what lies lower, so that a pool does not look like a hedge.</summary>
    private bool LiesUnderBank(int x, int y) => Style is LiquidStyle.Poison or LiquidStyle.Lava or LiquidStyle.Magma
        && DepthAt(x, Math.Min(y + BankShade, PixelCanvas.CellPixels - 1)) <= 0f;

    /// <summary>A cell by itself is a round puddle.</summary>
    private float DepthAt(int x, int y)
    {
        float ragged = (Hash(3 * x + 17 * Mask, 5 * y + 29 * (int)Style) - 0.5f) * Raggedness;
        return CanPour && Mask != 0 ? PouredDepth(x, y) + PouredRaggedness * ragged : ShoreDistance(new Vector2(x, y) + Vector2.Half) + ragged;
    }

    /// <summary>Blurred over the cells around, corners run together and ends turn round, like something that was spilt.</summary>
    private float PouredDepth(int x, int y)
    {
        const float Middle = PixelCanvas.CellPixels / 2f;
        var (aside, upwards) = (x + 0.5f - Middle, y + 0.5f - Middle);
        int side = aside < 0f ? Left : Right, end = upwards < 0f ? Below : Above;
        int corner = s_Corners[side == Right ? end == Above ? 0 : 1 : end == Below ? 2 : 3].Corner;

        // At the seam to the next cell, that one counts as much as this.
        float beside = MathF.Abs(aside) / PixelCanvas.CellPixels, beyond = MathF.Abs(upwards) / PixelCanvas.CellPixels;
        float liquid = (1f - beside) * (1f - beyond);
        if (!HasShore(side))
            liquid += beside * (1f - beyond);
        if (!HasShore(end))
            liquid += (1f - beside) * beyond;
        if (!HasShore(corner))
            liquid += beside * beyond;
        return PixelCanvas.CellPixels * (liquid - PouredShore + PouredWaves * (Noise(x, y, seed: 30, grain: 8) - 0.5f));
    }

    /// <summary>A hole and a basin have no northern shore: their far wall is seen there instead.</summary>
    private float ShoreDistance(Vector2 point)
    {
        float across = ToShores(point.X, HasShore(Left), HasShore(Right));
        float along = ToShores(point.Y, HasShore(Below), HasShore(Above) && !IsHole && !IsDeep);
        var intoCorner = Vector2.One * CornerRadius - new Vector2(across, along);
        return intoCorner is { X: > 0f, Y: > 0f } ? CornerRadius - intoCorner.Length : MathF.Min(across, along);

        static float ToShores(float place, bool hasLow, bool hasHigh) =>
            MathF.Min(hasLow ? place - ShoreInset : NoShore, hasHigh ? PixelCanvas.CellPixels - ShoreInset - place : NoShore);
    }

    private float RisingWave(int x, int y) => Wave(x + y, Phase);

    private float CrossWave(int x, int y) => Wave(x - 2 * y, -Phase);

    /// <summary>Smooth noise that goes on from cell to cell and repeats after <see cref="FieldCells"/> of them.</summary>
    /// <param name="grain">The size of its blots in pixels, a power of two; always the same for one seed.</param>
    private float Noise(int x, int y, int seed, int grain = 4)
    {
        int column = Variant % FieldCells * PixelCanvas.CellPixels + x, row = Variant / FieldCells * PixelCanvas.CellPixels + y;
        return (s_Noise[seed] ??= DrawNoise(seed, grain))[row * FieldPixels + column];
    }

    private static float[] DrawNoise(int seed, int grain)
    {
        var field = new float[FieldPixels * FieldPixels];
        int last = FieldPixels / grain - 1;
        for (int i = 0; i < field.Length; i++)
        {
            var (x, y) = (i % FieldPixels, i / FieldPixels);
            var (column, row) = (x / grain, y / grain);
            float across = Maths.SmoothStep((float)(x % grain) / grain), up = Maths.SmoothStep((float)(y % grain) / grain);
            field[i] = Maths.Lerp(
                Maths.Lerp(Lattice(column, row), Lattice(column + 1, row), across),
                Maths.Lerp(Lattice(column, row + 1), Lattice(column + 1, row + 1), across), up);
        }

        return field;

        float Lattice(int column, int row) => Hash(31 * seed + 7 * (column & last), 17 * seed + 13 * (row & last));
    }

    private float LayeredNoise(int x, int y, int seed) => 0.68f * Noise(x, y, seed, grain: 8) + 0.32f * Noise(x, y, seed + 1);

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
