/*
 * Describes the look of each item set, keyed by set id. Piece tries this table before any other,
 * so a set piece ignores the looks listed for its item id and the changes made by rarity. PieceOf
 * reads the material, ornament, glow, cape and plume; SetAura reads the light tone and the spark.
 */
#nullable enable

using static Veyldrift.Player.HelmOrnament;

namespace Veyldrift.Player;

internal static partial class GearCatalog
{
    /// <summary>
    /// Glow, cape and spark are all plain numbers, so swapping two of them still compiles. Glow and
    /// cape show only on a complete set, the ornament on an incomplete one too. The pyre_sister
    /// set, with cape 0, glows when complete but never gets a cape.
    /// </summary>
    private static readonly Dictionary<string, SetLook> s_Sets = new()
    {
        //                           dark      mid       light     shine     accent    ornament  glow      cape      spark     no plume
        ["vigil"]          = new(new(0x8A8FA6, 0xD4D8E4, 0xF0F2F8, 0xFFFFFF, 0xFFC94A), Wing,     0x000000, 0xEFE2B8, 0xFFE9A0),
        ["oathbreaker"]    = new(new(0x15121A, 0x2E2A36, 0x4A4456, 0x8A8296, 0xB8302E), Horns,    0xFF4A3A, 0x5A1F28, 0xFF5A3A, true),
        ["thornweave"]     = new(new(0x2F5A32, 0x4E8B4A, 0x7DB86A, 0xB5E08F, 0x9A6A32), Leaves,   0x000000, 0x3F6B3A, 0xA8F07A),
        ["raven_stalker"]  = new(new(0x1E1C30, 0x3A3760, 0x5D5A8A, 0x8F8CC0, 0xC8C8E8), Plumes,   0x000000, 0x2A2845, 0x9C98E0),
        ["pyre_sister"]    = new(new(0x7A1F1F, 0xC23B22, 0xFF8A3D, 0xFFD27A, 0xFFD27A), Flame,    0xFFB03A, 0x000000, 0xFF8A3D),
        ["rime_seer"]      = new(new(0x3A6A9A, 0x6FB3E0, 0xA8DCF8, 0xFFFFFF, 0xE8F8FF), Crystal,  0xBFF0FF, 0x000000, 0xBFE8FF),
        ["gloomscale"]     = new(new(0x173A34, 0x2A6A5A, 0x4FA37A, 0x8ED8A8, 0xD8C06A), None,     0x000000, 0x1F4A44, 0x6FE0A8),
        ["venomkiss"]      = new(new(0x2A1640, 0x5A2A8A, 0x9B4FD0, 0xD09BFF, 0x9BFF6A), None,     0xA6FF4D, 0x3A1E5A, 0xB06AFF),
        ["bloodforged"]    = new(new(0x3A1414, 0x7A2420, 0xC9573F, 0xFF9A6A, 0x2A2428), BigHorns, 0x000000, 0x5A1A1A, 0xFF6A4A),
        ["mountain_king"]  = new(new(0x7A5A1E, 0xD6A648, 0xF2CF7A, 0xFFF2C0, 0xC03A3A), Horns,    0x000000, 0x8A2A2A, 0xFFE08A),
        ["beaked_mourner"] = new(new(0x5A6A48, 0xA9C97A, 0xD4E6B0, 0xF4FAE0, 0x2E2E2E), BrimHat,  0x000000, 0x3A4030, 0xD4F0A0),
        ["miasma_weaver"]  = new(new(0x2E3A1A, 0x6F8F3F, 0x9FC25A, 0xD6F08A, 0x7A4FB0), None,     0xB6FF3A, 0x2E3A1A, 0x9BE04A),
    };

    /// <summary>Colours as 0xRRGGBB; 0 means none.</summary>
    private sealed record SetLook(Ramp Mat, HelmOrnament Ornament, uint Glow, uint Cape, uint Spark, bool NoPlume = false);
}
