/*
 * Draws two sprites by rule: a small coin from letters and a large mound from a height curve.
 * DrawMound fills everything below HeightAt with shaded gold, stamps coins and glints on it, and
 * outlines the result last, so that the rim also covers whatever was stamped there. The seed is
 * fixed, which makes the mound the same each time.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The gold of a hoard, drawn in code.</summary>
internal static class HoardArt
{
    private const int MoundWidth = 80;
    private const int MoundHeight = 30;
    private const int MoundSeed = 4127;
    /// <summary>
    /// Tries, not a total: DrawCoin drops those that would stick out of the heap.
    /// </summary>
    private const int Coins = 70;
    private const int Glints = 16;

    private static readonly Color s_Glint = new Color32(255, 252, 224);
    private static readonly Color s_Bright = new Color32(255, 236, 150);
    private static readonly Color s_Gold = new Color32(244, 198, 72);
    private static readonly Color s_Deep = new Color32(212, 150, 38);
    private static readonly Color s_Dark = new Color32(150, 92, 24);
    private static readonly Color s_Outline = new Color32(74, 42, 12);

    /// <summary>
    /// The coin looks its letters up directly, so each one needs an entry, even the dot; a missing
    /// one throws.
    /// </summary>
    private static readonly Dictionary<char, Color> s_CoinInks = new()
    {
        ['.'] = Color.Clear,
        ['D'] = new Color32(110, 66, 16),
        ['M'] = new Color32(222, 160, 44),
        ['L'] = new Color32(255, 226, 120),
    };

    /// <summary>
    /// Listed from the bottom up, since y is used as the index unchanged. The light row is
    /// therefore the second from the top.
    /// </summary>
    private static readonly string[] s_CoinRows = [".DDD.", "DMMMD", "DLLMD", ".DDD."];

    private static readonly Drawn<Sprite> s_Coin =
        new(() => new PixelCanvas(5, 4).Fill((x, y) => s_CoinInks[s_CoinRows[y][x]]).ToSprite("hoard_coin"));
    private static readonly Drawn<Sprite> s_Mound = new(DrawMound);

    public static Sprite Coin => s_Coin.Value;

    /// <summary>It stands on its object.</summary>
    public static Sprite Mound => s_Mound.Value;

    private static Sprite DrawMound()
    {
        var canvas = new PixelCanvas(MoundWidth, MoundHeight).Fill((x, y) => y < HeightAt(x) ? Shade(x, y) : Color.Clear);
        var rng = new Rng(MoundSeed);
        for (int i = 0; i < Coins; i++)
            DrawCoin(canvas, rng.Range(2, 76), rng.Range(1, 27));
        for (int i = 0; i < Glints; i++)
        {
            int x = rng.Range(4, 76), y = rng.Range(2, 28);
            // Asks for gold in the pixel above as well, so a glint never sits on the topmost one
            // of its column.
            if (HeightAt(x) > y + 1)
                canvas[x, y] = s_Glint;
        }

        return Outlined(canvas).ToSprite("hoard_mound", new Vector2(0.5f, 0f));
    }

    /// <summary>A dome, uneven except at its foot.</summary>
    private static float HeightAt(int x)
    {
        // Position from -1 at the left to 1 at the right, taken at the pixel's middle: column 0
        // gives -0.9875.
        float across = (x + 0.5f - MoundWidth / 2f) / (MoundWidth / 2f);
        float bumps = MathF.Abs(across) < 0.85f ? 1.4f * MathF.Sin(0.55f * x) + 0.9f * MathF.Sin(1.3f * x + 1f) : 0f;
        // The dome is 27 high and the bumps add 2.3 at most, so it stays within the 30 rows. The
        // inner maximum keeps the root real for columns outside the mound.
        return MathF.Max(0f, 27f * MathF.Sqrt(MathF.Max(0f, 1f - across * across)) + bumps);
    }

    /// <summary>
    /// Brighter to the left and towards the top. In column 40, which is about 27.3 high, row 20
    /// gives 0.175 + 0.4 + 0.1 = 0.68, which is gold, and row 0 gives 0.275, which is dark. It
    /// divides by the height, so it may be called only for pixels below the curve.
    /// </summary>
    private static Color Shade(int x, int y) => (0.35f * (1f - (float)x / MoundWidth) + 0.55f * y / HeightAt(x) + 0.1f) switch
    {
        > 0.72f => s_Bright,
        > 0.5f  => s_Gold,
        > 0.3f  => s_Deep,
        _       => s_Dark,
    };

    private static void DrawCoin(PixelCanvas canvas, int x, int y)
    {
        // A coin is three wide and two high. Both end columns must reach above y + 2, which leaves
        // a row of gold over it.
        if (MathF.Min(HeightAt(x), HeightAt(x + 2)) <= y + 2)
            return;

        canvas[x, y + 1] = canvas[x + 1, y + 1] = canvas[x + 2, y + 1] = s_Bright;
        canvas[x, y] = canvas[x + 1, y] = s_Deep;
        canvas[x + 2, y] = s_Dark;
    }

    private static PixelCanvas Outlined(PixelCanvas mound) => new PixelCanvas(MoundWidth, MoundHeight).Fill((x, y) =>
    {
        // Looks one pixel past the edges, at x = -1 for instance, and so relies on the canvas
        // accepting that. The bottom row is always rim.
        bool isRim = y == 0 || mound[x - 1, y].A <= 0f || mound[x + 1, y].A <= 0f || mound[x, y + 1].A <= 0f;
        return isRim && mound[x, y].A > 0f ? s_Outline : mound[x, y];
    });
}
