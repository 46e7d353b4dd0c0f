/*
 * Lists the materials and the looks of single items, keyed by item id. Piece looks in s_Relics
 * first and takes such a look without passing it through ApplyRarity; otherwise PlainPiece starts
 * from s_Pieces and lets rarity change it. An id in neither table falls to UnknownPiece, which
 * goes by slot alone. The ramps must stay above the tables, because static initializers run in the
 * order of the text and the tables would otherwise read ramps not yet set. The hood has no
 * material here, since PlainPiece gives it the cloth of the class.
 */
#nullable enable

namespace Veyldrift.Player;

internal static partial class GearCatalog
{
    //                                                   dark      mid       light     shine     accent
    private static readonly Ramp s_ClothTan    = new(0x6E5440, 0x9C7B57, 0xBFA077, 0xDDC79E, 0x4E3B2E);
    /// <summary>
    /// Also the native material of ranger, stalker and plague, and the fallback for unknown pieces
    /// that are neither helm nor armour. A change here therefore shows in their incomplete sets as
    /// well.
    /// </summary>
    private static readonly Ramp s_Leather     = new(0x4B3024, 0x754A30, 0x9A6A42, 0xBE9160, 0xC9A24B);
    /// <summary>
    /// Its accent is darker than its mid tone, so a rare pair of sandals is tinted towards dark
    /// brown.
    /// </summary>
    private static readonly Ramp s_LeatherPale = new(0x6A4A32, 0x96704A, 0xB89264, 0xD8B98A, 0x5A3E2A);
    /// <summary>
    /// Shares its accent with iron, but the two ramps are separate and can be changed apart.
    /// </summary>
    private static readonly Ramp s_Chain       = new(0x3A404C, 0x626B7A, 0x8A93A0, 0xB6BEC8, 0x2C313B);
    /// <summary>
    /// Also the fallback for unknown helms and armour, and the native material of classes that
    /// NativeMaterial does not name, such as the berserker.
    /// </summary>
    private static readonly Ramp s_Iron        = new(0x3C4350, 0x667080, 0x929CAC, 0xC6CED8, 0x2C313B);
    /// <summary>
    /// Also what shows through a knight's incomplete set.
    /// </summary>
    private static readonly Ramp s_Steel       = new(0x4C5870, 0x8693A8, 0xB7C2D0, 0xF0F4F8, 0x31394A);
    /// <summary>
    /// Its accent is bronze, but from the first rarity above common the rarity's trim takes its
    /// place.
    /// </summary>
    private static readonly Ramp s_Plate       = new(0x262B36, 0x4A5362, 0x7E8998, 0xD5DDE6, 0x9C7A3E);
    /// <summary>
    /// Not in s_Metal, so a rare robe is tinted by its own gold accent and not blued.
    /// </summary>
    private static readonly Ramp s_Robe        = new(0x3A2A58, 0x5A428C, 0x7E66B4, 0xB3A0DE, 0xD8B45A);
    /// <summary>
    /// Reddish below and grey in its shine. It counts as metal, so when rare it is blued in spite
    /// of its red tones.
    /// </summary>
    private static readonly Ramp s_Brigandine  = new(0x3D2222, 0x6E3B32, 0x955646, 0xC9CDD4, 0xB9BEC8);

    /// <summary>
    /// Read only by ApplyRarity. A rare metal piece is blued, where others take on their own
    /// accent. An epic metal helm without an ornament gets horns instead of a feather, and a
    /// legendary one wings instead of a crown. The great helm keeps its big horns throughout, while
    /// the leather cap's feather lasts through epic and becomes a crown at legendary. Adding a
    /// relic here would change nothing, as relics skip that method.
    /// </summary>
    private static readonly HashSet<string> s_Metal =
    [
        "bascinet", "barbute", "great_helm", "chain_shirt", "brigandine", "plate_cuirass",
        "gauntlets", "war_gauntlets", "greaves", "warboots",
    ];

    /// <summary>Pieces of a shared material, which their rarity changes.</summary>
    private static readonly Dictionary<string, PieceLook> s_Pieces = new()
    {
        ["hood"]           = new() { Coverage = HelmCoverage.Head, HasPeak = true },
        ["leather_cap"]    = new() { Mat = s_Leather, Ornament = HelmOrnament.Feather },
        ["bascinet"]       = new() { Mat = s_Iron, Coverage = HelmCoverage.Head },
        ["barbute"]        = new() { Mat = s_Steel, Coverage = HelmCoverage.Head },
        ["great_helm"]     = new() { Mat = s_Plate, Coverage = HelmCoverage.Closed, Ornament = HelmOrnament.BigHorns, NoPlume = true },
        ["padded_coat"]    = new() { Mat = s_ClothTan },
        ["chain_shirt"]    = new() { Mat = s_Chain },
        ["acolyte_robe"]   = new() { Mat = s_Robe },
        ["brigandine"]     = new() { Mat = s_Brigandine, PauldronB = true },
        ["plate_cuirass"]  = new() { Mat = s_Plate, PauldronB = true, PauldronF = true },
        ["wraps"]          = new() { Mat = s_ClothTan },
        ["leather_gloves"] = new() { Mat = s_Leather },
        ["gauntlets"]      = new() { Mat = s_Iron },
        ["war_gauntlets"]  = new() { Mat = s_Plate },
        ["sandals"]        = new() { Mat = s_LeatherPale },
        ["leather_boots"]  = new() { Mat = s_Leather },
        ["greaves"]        = new() { Mat = s_Iron },
        ["warboots"]       = new() { Mat = s_Plate },
    };

    /// <summary>Pieces with colours of their own, whatever their rarity.</summary>
    private static readonly Dictionary<string, PieceLook> s_Relics = new()
    {
        ["u_widows_kiss"]        = new() { Mat = new(0x1E1030, 0x4A2270, 0x7A3FB0, 0xB888E8, 0x9BFF6A) },
        ["tithe_taker_grasp"]    = new() { Mat = new(0x1E1418, 0x3A262C, 0x5A3A40, 0x8A6066, 0xFF4058) },
        ["u_mimics_tongue"]      = new() { Mat = new(0x5A1428, 0xA8284A, 0xD8506E, 0xF8A0B0, 0xF0E0C0) },
        ["u_gravediggers_spade"] = new() { Mat = new(0x2E261E, 0x54463A, 0x7A6854, 0xA89880, 0x8A93A0) },
        ["rift_veil_boots"]      = new() { Mat = new(0x3A6A8A, 0x7FC4DC, 0xBFF4FF, 0xFFFFFF, 0xE8FCFF) },
        ["u_cleaver_of_kings"]   = new() { Mat = new(0x7A5A1E, 0xD6A648, 0xF2CF7A, 0xFFF2C0, 0xC03A3A) },
        ["rift_wound_gloves"]    = new() { Mat = new(0x2A1418, 0x4A2228, 0x6E3438, 0xA05A5A, 0xFF4090) },
        ["old_gullet_hide"]      = new() { Mat = new(0x2E2A1E, 0x4E4A30, 0x6E6A40, 0x9A9460, 0xB8FF60) },
        ["u_titans_grip"]        = new() { Mat = new(0x4A2E18, 0x8A5A2E, 0xB8824A, 0xE8BC80, 0x3A4252) },
        ["u_galeheart"]          = new() { Mat = new(0x3A7A78, 0x6FC2B8, 0xA8E8DC, 0xF0FFFA, 0xFFFFFF) },
        ["rift_wound_armor"] = new()
        {
            Mat = new(0x2A1220, 0x4E2236, 0x7A3A55, 0xB07090, 0xC03070),
            PauldronB = true, Cape = true, CapeColor = Color.FromRgb(0x5A1430),
        },
        ["starter_emberwrought"] = new()
        {
            Mat = new(0x1E1612, 0x3E2C22, 0x6A4632, 0xC8783A, 0xFF8A2E),
            PauldronB = true,
        },
        ["u_cloak_of_shades"] = new()
        {
            Mat = new(0x14101F, 0x2B2340, 0x46386A, 0x7A68A8, 0x9B7BFF),
            Cape = true, CapeColor = Color.FromRgb(0x241C3A),
        },
        ["u_hearthguard_aegis"] = new()
        {
            Mat = new(0x5A2A14, 0xA8501F, 0xD9832E, 0xFFC46A, 0xFFE08A),
            PauldronB = true, PauldronF = true, Cape = true, CapeColor = Color.FromRgb(0x8A2A1E),
        },
        ["u_philosophers_vial"] = new()
        {
            Mat = new(0x143A2A, 0x257A55, 0x46B07A, 0xA8F0C0, 0xFFD45E),
            PauldronB = true,
        },
        ["u_wardens_lantern"] = new()
        {
            Mat = new(0x1E222C, 0x3A4252, 0x5E6878, 0xA8B2C0, 0xFFC04A),
            Coverage = HelmCoverage.Head, Ornament = HelmOrnament.Flame, NoPlume = true, Glow = Color.FromRgb(0xFFC04A),
        },
        ["rift_flesh_crown"] = new()
        {
            Mat = new(0x4A1A24, 0x8A3A4A, 0xC06070, 0xE8A0A8, 0xE08090),
            Ornament = HelmOrnament.Crown, NoPlume = true,
        },
        ["unblinking_hood"] = new()
        {
            Mat = new(0x241C34, 0x3E3058, 0x5A4A78, 0x8A7AA8, 0xFFD36A),
            Coverage = HelmCoverage.Head, HasPeak = true, Glow = Color.FromRgb(0xFFD36A),
        },
        ["u_frostfang_circlet"] = new()
        {
            Mat = new(0x3A6A9A, 0x6FB3E0, 0xA8DCF8, 0xFFFFFF, 0xE8F8FF),
            Ornament = HelmOrnament.Crystal, Glow = Color.FromRgb(0xBFF0FF),
        },
        ["rift_veil_helm"] = new()
        {
            Mat = new(0x3A6A8A, 0x7FC4DC, 0xBFF4FF, 0xFFFFFF, 0xBFF4FF),
            Coverage = HelmCoverage.Closed, Ornament = HelmOrnament.Crystal, NoPlume = true, Glow = Color.FromRgb(0xBFF4FF),
        },
    };
}
