/*
 * Turns rows of letters into sprites: each letter is looked up in a dictionary of inks and becomes
 * one pixel. Both cabinets come from a single drawing and differ in their inks alone, while the
 * reel symbols are tiny drawings with a palette of their own. All of them end in FromRows, which
 * is handed to Drawn as a function, and callers pick a result by theme or by symbol.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A slot machine in the colour of what it takes, and the symbols on its reels.</summary>
internal static class SlotMachineArt
{
    // Rows from the top. K outline, M body, H highlight, S shade, D panel, G window, W reel, R pay line, Y lamp, B knob, L lever.
    private static readonly string[] s_Cabinet =
    [
        "......KKKKCKKKK........",
        "....KKMMMMMMMMMKK......",
        "...KMHHHHHHHHHHHMK..K..",
        "..KKMMMMMMMMMMMMMKKKBK.",
        ".KMHMMMMMMMMMMMMMSMBBBK",
        ".KMHMYMYMYMYMYMYMSMBBBK",
        ".KMHMMMMMMMMMMMMMSMKLK.",
        ".KMDDDDDDDDDDDDDDDMKLK.",
        ".KMDGGGGGGGGGGGGGDMKLK.",
        ".KMDGWWWGWWWGWWWGDMKLK.",
        ".KMDGWWWGWWWGWWWGDMKLK.",
        ".KMDRWWWGWWWGWWWRDMKLK.",
        ".KMDRWWWGWWWGWWWRDMKLK.",
        ".KMDGWWWGWWWGWWWGDMDLK.",
        ".KMDGWWWGWWWGWWWGDMDK..",
        ".KMDGGGGGGGGGGGGGDMDK..",
        ".KMDDDDDDDDDDDDDDDMDK..",
        ".KMHMMMMMMMMMMMMMSMDK..",
        ".KMHMMMMKKKKKMMMMSMDK..",
        ".KMHMMMMMMMMMMMMMSMK...",
        ".KMHSSSSSSSSSSSSSSMK...",
        ".KMHSMYMMMYMMMYMSSMK...",
        ".KMHSMMMMMMMMMMMSSMK...",
        ".KMHSSSSSSSSSSSSSSMK...",
        ".KMHMMMMMMMMMMMMMSMK...",
        ".KMDDTTTTTTTTTTTDDMK...",
        ".KMDDDDDDDDDDDDDDDMK...",
        ".KMDDDDDDDDDDDDDDDMK...",
        "..KDDDKKKKKKKKKDDDK....",
        "..KDDDK.......KDDDK....",
        "...KKK.........KKK.....",
        ".......................",
    ];

    /// <summary>
    /// Must stay above the two theme palettes. Static fields are set up in the order of the text,
    /// and those two copy this dictionary as they are made, so below them it would still be null
    /// and the copying would throw.
    /// </summary>
    private static readonly Dictionary<char, Color> s_SharedInks = new()
    {
        ['K'] = new Color32(20, 14, 22),
        ['D'] = new Color32(52, 38, 50),
        ['G'] = new Color32(24, 20, 34),
        ['W'] = new Color32(236, 228, 214),
        ['R'] = new Color32(226, 52, 60),
        ['Y'] = new Color32(255, 236, 140),
        ['L'] = new Color32(170, 170, 184),
        ['T'] = new Color32(24, 18, 26),
    };

    /// <summary>
    /// Adds the five letters that vary by theme to a copy of the shared ones. A cabinet letter
    /// found in neither comes out clear, so a new letter needs an ink in the shared set or in both
    /// themes.
    /// </summary>
    private static readonly Dictionary<char, Color> s_BloodInks = new(s_SharedInks)
    {
        ['M'] = new Color32(150, 28, 40),
        ['H'] = new Color32(204, 64, 66),
        ['S'] = new Color32(96, 16, 30),
        ['C'] = new Color32(255, 96, 96),
        ['B'] = new Color32(226, 44, 54),
    };

    private static readonly Dictionary<char, Color> s_GoldInks = new(s_SharedInks)
    {
        ['M'] = new Color32(196, 140, 36),
        ['H'] = new Color32(246, 204, 92),
        ['S'] = new Color32(128, 84, 20),
        ['C'] = new Color32(120, 230, 255),
        ['B'] = new Color32(250, 210, 80),
    };

    /// <summary>
    /// Letters mean other things here than on the cabinet, and case counts: C and c are a light and
    /// a dark blue.
    /// </summary>
    private static readonly Dictionary<char, Color> s_SymbolInks = new()
    {
        ['Y'] = new Color32(250, 200, 60),
        ['O'] = new Color32(196, 132, 30),
        ['R'] = new Color32(226, 52, 60),
        ['W'] = new Color32(240, 240, 236),
        ['K'] = new Color32(30, 24, 30),
        ['C'] = new Color32(120, 230, 255),
        ['c'] = new Color32(50, 140, 210),
    };

    /// <summary>
    /// The pivot is the middle of the bottom edge. The drawing's last row is empty, so the feet end
    /// one pixel above it.
    /// </summary>
    private static readonly Drawn<Sprite> s_Blood = new(() => FromRows(s_Cabinet, s_BloodInks, new Vector2(0.5f, 0f), "slot_blood"));
    private static readonly Drawn<Sprite> s_Gold = new(() => FromRows(s_Cabinet, s_GoldInks, new Vector2(0.5f, 0f), "slot_gold"));

    // In the order of the symbols' numbers.
    private static readonly Drawn<Sprite>[] s_Symbols =
    [
        Symbol("reel_coin",  ".Y.", "YOY", "YOY", ".Y."),
        Symbol("reel_heart", "R.R", "RRR", "RRR", ".R."),
        Symbol("reel_skull", "WWW", "KWK", "WWW", "W.W"),
        Symbol("reel_gem",   ".C.", "CcC", "CcC", ".C."),
        Symbol("reel_seven", "RRR", "..R", ".R.", ".R."),
    ];

    /// <summary>
    /// Any theme other than Blood gets the gold cabinet.
    /// </summary>
    public static Sprite Cabinet(SlotTheme theme) => theme == SlotTheme.Blood ? s_Blood.Value : s_Gold.Value;

    /// <summary>
    /// The symbol's number is the index, so a new symbol needs its drawing at the same place in the
    /// array, or this throws or shows another picture.
    /// </summary>
    public static Sprite Of(SlotSymbol symbol) => s_Symbols[(int)symbol].Value;

    private static Drawn<Sprite> Symbol(string name, params string[] rows) =>
        new(() => FromRows(rows, s_SymbolInks, Vector2.Half, name));

    /// <summary>
    /// Canvas rows count from the bottom and text rows from the top, hence the index from the end:
    /// with 32 rows, y = 0 reads the last and y = 31 the first. The first row sets the width, so a
    /// shorter one throws and a longer one is cut off.
    /// </summary>
    private static Sprite FromRows(string[] rows, Dictionary<char, Color> inks, Vector2 pivot, string name) =>
        new PixelCanvas(rows[0].Length, rows.Length).Fill((x, y) => inks.GetValueOrDefault(rows[^(y + 1)][x], Color.Clear)).ToSprite(name, pivot);
}
