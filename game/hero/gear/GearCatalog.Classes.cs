/*
 * Gives the colours that depend on the wearer's class or on rarity. Piece takes cape colours from
 * here, PlainPiece the hood's cloth and the trim, and PieceOf the native material that it mixes
 * into an incomplete set. A class without an entry gets tan cloth, iron and the usual cape.
 */
#nullable enable

namespace Veyldrift.Player;

internal static partial class GearCatalog
{
    private static readonly Dictionary<string, Ramp> s_ClassCloth = new()
    {
        ["knight"]    = new(0x481826, 0x7A2836, 0xA63A46, 0xC95E5C, 0xD9B26A),
        ["ranger"]    = new(0x2C4A32, 0x3F6B45, 0x5C8C5E, 0x86B184, 0x8B5A2B),
        ["witch"]     = new(0x4A1F3A, 0x742E55, 0x9C4674, 0xC778A0, 0xFF8A3D),
        ["stalker"]   = new(0x1F3A3C, 0x2F5557, 0x477A78, 0x6FA39E, 0x5FD18A),
        ["berserker"] = new(0x5A2A1E, 0x8A4630, 0xB0633F, 0xD08A5C, 0xC9C2B0),
        ["plague"]    = new(0x3B4428, 0x59673A, 0x7C8B52, 0xA3B079, 0x9BD36A),
    };

    /// <summary>
    /// Used for legendary or better armour outside the sets, when its look brings no cape of its
    /// own.
    /// </summary>
    private static readonly Dictionary<string, uint> s_Capes = new()
    {
        ["knight"]    = 0xA8323E,
        ["ranger"]    = 0x3F7D4A,
        ["witch"]     = 0x6A3FA0,
        ["stalker"]   = 0x2E5E5A,
        ["berserker"] = 0x8A4A32,
        ["plague"]    = 0x4E5E36,
    };

    // By rarity; common pieces keep the trim of their material.
    private static readonly uint[] s_RarityTrim = [0, 0x62D65C, 0x4DA0FF, 0xBE5CFF, 0xFFB03A, 0xFF4060];

    private static Ramp ClassCloth(string classId) => s_ClassCloth.GetValueOrDefault(classId, s_ClothTan);

    /// <summary>What a class wears by nature, and what shows through an incomplete set.</summary>
    private static Ramp NativeMaterial(string classId) => classId switch
    {
        "knight" => s_Steel,
        "witch" => ClassCloth(classId),
        "ranger" or "stalker" or "plague" => s_Leather,
        _ => s_Iron,
    };
}
