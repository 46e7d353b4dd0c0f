namespace Veyldrift.Dungeon;

/// <summary>What stays of a falling floor, and how unevenly the rest breaks away.</summary>
internal readonly record struct RuinPattern(int Seed)
{
    private const int TileSize = 3;
    private const float BrokenChance = 0.33f;
    private const float NoiseCells = 3.2f;

    /// <summary>Each tile of three by three cells holds one pillar of two by two, which may lack a corner.</summary>
    public bool IsPillar(Vector2Int cell)
    {
        var (tileX, x) = Math.DivRem(cell.X, TileSize);
        var (tileY, y) = Math.DivRem(cell.Y, TileSize);
        x -= Hash(tileX, tileY, 1773873311) >= 0.5f ? 1 : 0;
        y -= Hash(tileY, tileX, 3382157487) >= 0.5f ? 1 : 0;
        if (x is not (0 or 1) || y is not (0 or 1))
            return false;

        int corner = Math.Min(3, (int)(4f * Hash(tileY, tileX, 3050979217)));
        return Hash(tileX, tileY) >= BrokenChance || x + 2 * y != corner;
    }

    /// <summary>The seconds until a cell falls; some fall early.</summary>
    public float Delay(Vector2Int cell)
    {
        float alone = Hash(cell.X, cell.Y, 3661589450) - 0.5f;
        float inClumps = Hash(cell.X >> 1, cell.Y >> 1, 3978278373) - 0.5f;
        return 0.08f * alone + 0.16f * inClumps + 0.53f * NoiseAt(cell.X / NoiseCells, cell.Y / NoiseCells) - 0.08f;
    }

    private float NoiseAt(float x, float y)
    {
        int left = Maths.FloorToInt(x), bottom = Maths.FloorToInt(y);
        float across = Maths.SmoothStep(x - left);
        float lower = Maths.Lerp(Hash(left, bottom), Hash(left + 1, bottom), across);
        float upper = Maths.Lerp(Hash(left, bottom + 1), Hash(left + 1, bottom + 1), across);
        return Maths.Lerp(lower, upper, Maths.SmoothStep(y - bottom));
    }

    private float Hash(int a, int b, uint salt = 0) => ProceduralArt.Hash(a, b, Seed, salt);
}
