using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>Chooses the enemies of a fight.</summary>
internal static class EnemyPicker
{
    private const float BaseEliteChance = 0.05f;
    private const float EliteChancePerGloomTier = 0.05f;
    private const float EliteChancePerFloor = 0.004f;
    private const float MostEliteChance = 0.2f;

    /// <summary>The foes that the biome lists, else those who name it as their home, else all that may come so early, else all.</summary>
    public static List<EnemyDef> Pool(BiomeDef? biome, int globalFloor, bool elites)
    {
        var all = ContentDB.Enemies.All;
        var own = elites && biome is { EliteIds.Count: > 0 } ? biome.EliteIds : biome?.EnemyIds ?? [];
        return First(
            own.Select(ContentDB.Enemies.Get).OfType<EnemyDef>().Where(enemy => IsUsable(enemy, globalFloor)),
            all.Where(enemy => biome is not null && enemy.Biomes.Contains(biome.Id) && IsUsable(enemy, globalFloor)),
            all.Where(enemy => IsUsable(enemy, globalFloor)),
            all.Where(ComesInWaves));
    }

    /// <summary>Chooses one enemy by weight.</summary>
    /// <param name="pool">Whom to choose from.</param>
    /// <param name="rng">It is drawn from once, unless the pool is empty.</param>
    /// <param name="heavyLeft">How many more heavy foes the group may have; it goes down with each.</param>
    /// <param name="preferWeak">In the tutorial, weak enemies come more often and heavy ones never.</param>
    public static EnemyDef? Pick(IReadOnlyList<EnemyDef>? pool, Rng rng, ref int heavyLeft, bool preferWeak)
    {
        if (pool is not { Count: > 0 })
            return null;

        float total = 0f;
        foreach (var enemy in pool)
            total += Weight(enemy, heavyLeft, preferWeak);
        if (total <= 0f)
            return rng.Pick(pool);

        float left = rng.Value() * total;
        var picked = pool[^1];
        foreach (var enemy in pool)
        {
            left -= Weight(enemy, heavyLeft, preferWeak);
            if (left > 0f)
                continue;

            picked = enemy;
            break;
        }

        if (IsHeavy(picked))
            heavyLeft--;
        return picked;
    }

    public static float EliteChance(int gloomTier, int globalFloor) =>
        Maths.Clamp(BaseEliteChance + EliteChancePerGloomTier * gloomTier + EliteChancePerFloor * globalFloor, 0f, MostEliteChance);

    private static List<EnemyDef> First(params ReadOnlySpan<IEnumerable<EnemyDef>> choices)
    {
        List<EnemyDef> pool = new(16);
        foreach (var choice in choices)
        {
            pool.AddRange(choice);
            if (pool.Count > 0)
                break;
        }

        return pool;
    }

    private static bool ComesInWaves(EnemyDef enemy) =>
        enemy is { Tier: not EnemyTier.MiniBoss, Archetype: not EnemyArchetype.Mimic, SpawnWeight: > 0f };

    private static bool IsUsable(EnemyDef enemy, int globalFloor) => ComesInWaves(enemy) && globalFloor >= enemy.MinFloor;

    private static bool IsHeavy(EnemyDef enemy) => enemy.Tier is EnemyTier.Heavy or EnemyTier.Elite;

    private static float Weight(EnemyDef enemy, int heavyLeft, bool preferWeak)
    {
        float weight = MathF.Max(0f, enemy.SpawnWeight);
        if (IsHeavy(enemy))
            return heavyLeft <= 0 || preferWeak ? 0f : weight;
        if (!preferWeak)
            return weight;

        float ease = enemy.Tier == EnemyTier.Fodder ? 2f : 1f;
        bool isTricky = enemy.Archetype is EnemyArchetype.Sniper or EnemyArchetype.Summoner or EnemyArchetype.Splitter;
        return weight * ease * (isTricky ? 0.2f : 1f);
    }
}
