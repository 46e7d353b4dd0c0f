namespace Veyldrift.Run;

public static partial class RunMath
{
    private const int FloorSalt = 24301;
    private const int RiftSalt = 8695;
    private const int ReliquarySalt = 8696;
    private const int DailySeedSalt = 55825;
    private const int DailyTierSalt = 28979;

    private const int LowestDailyTier = 2;
    private const int DailyTiers = 5;

    /// <summary>A seed made from another seed and a salt that says what it is for.</summary>
    public static int Mix(int a, int b)
    {
        ulong hash = (uint)a * 0x9E3779B97F4A7C15;
        hash ^= (uint)b + 0x632BE59BD9B4E019UL + (hash << 6) + (hash >> 2);
        hash = (hash ^ (hash >> 33)) * 0xFF51AFD7ED558CCD;
        hash = (hash ^ (hash >> 33)) * 0xC4CEB9FE1A85EC53;
        return (int)(hash ^ (hash >> 33));
    }

    /// <summary>FNV-1a over the text's characters; 0 for none.</summary>
    public static int Hash(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return 0;

        uint hash = 2166136261;
        foreach (char character in text)
            hash = (hash ^ character) * 16777619;
        return (int)hash;
    }

    /// <summary>A new seed each time, and never 0, which stands for "none yet".</summary>
    public static int RandomSeed() => NotZero(SharedRandom.Range(int.MinValue, int.MaxValue));

    public static int FloorSeed(int runSeed, int globalFloor) => Mix(Mix(runSeed, FloorSalt), globalFloor + 1);

    public static int RiftFloorSeed(int runSeed, int globalFloor) => Mix(FloorSeed(runSeed, globalFloor), RiftSalt);

    /// <summary>Which of a rift's two weapons its reliquary offers.</summary>
    public static int RiftReliquaryWeaponIndex(int floorSeed) => Mix(floorSeed, ReliquarySalt) & 1;

    public static int DailySeed(int utcDay) => NotZero(Mix(utcDay, DailySeedSalt));

    public static int DailyGloomTier(int utcDay) => (int)((uint)Mix(utcDay, DailyTierSalt) % DailyTiers) + LowestDailyTier;

    /// <summary>Takes one draw. When nothing has any weight, it takes none and gives -1. Negative weights count as 0.</summary>
    public static int WeightedIndex(Rng? rng, IReadOnlyList<float>? weights)
    {
        float total = weights?.Sum(static weight => MathF.Max(0f, weight)) ?? 0f;
        if (rng is null || weights is null || total <= 0f)
            return -1;

        float target = total * rng.Value();
        int last = -1;
        for (int i = 0; i < weights.Count; i++)
        {
            if (weights[i] <= 0f)
                continue;
            if (weights[i] > target)
                return i;

            target -= weights[i];
            last = i;
        }

        return last;
    }

    private static int NotZero(int seed) => seed == 0 ? 1 : seed;
}
