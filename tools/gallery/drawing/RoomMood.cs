/*
 * Holds a fixed table of tile kits with their light values, finds an entry by its place name, and
 * builds the sprite keys of that kit.
 */
namespace Veyldrift.Gallery;

/// <summary>The tiles and the light of a place.</summary>
internal sealed record RoomMood(string Place, uint Ambient, float Strength, uint Torch)
{
    private static readonly RoomMood[] s_All =
    [
        new("crypts",    0x7d89b8, 0.39f, 0xffb070),
        new("cathedral", 0xb8a070, 0.47f, 0xffe9a0),
        new("frost",     0x8ab4e0, 0.47f, 0xa8e0ff),
        new("cinder",    0xb07050, 0.39f, 0xff8a40),
        new("wood",      0x6a8a6a, 0.37f, 0xffd890),
        new("mire",      0x5a9a98, 0.36f, 0x90ffe0),
    ];

    /// <summary>
    /// The comparison minds case, so "cinder" is found and "Cinder" throws. Callers never get null.
    /// </summary>
    public static RoomMood Of(string place) => Array.Find(s_All, mood => mood.Place == place)
        ?? throw new ArgumentException($"The places are {string.Join(", ", s_All.Select(mood => mood.Place))}.", nameof(place));

    /// <summary>
    /// For the place "crypts" the tile "floor_1" gives "tile.kit_crypts.floor_1".
    /// </summary>
    public string KeyOf(string tile) => $"tile.kit_{Place}.{tile}";
}
