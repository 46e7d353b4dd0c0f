namespace Veyldrift.Dungeon;

/// <summary>Chance that depends on the cell alone, so that a repainted cell gets the tile it had.</summary>
internal static class CellHash
{
    private const int RollBits = 24;

    public static uint Of(int x, int y, int salt)
    {
        uint hash = (uint)(x * 73856093 ^ y * 19349663 ^ salt);
        hash = (hash ^ (hash >> 13)) * 0x5BD1E995;
        return hash ^ (hash >> 15);
    }

    /// <summary>From 0 up to, but never, 1.</summary>
    public static float Roll(int x, int y, int seed) => Of(x, y, seed * 83492791) % (1 << RollBits) / (float)(1 << RollBits);
}
