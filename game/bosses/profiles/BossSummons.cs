/*
 * Finds the enemies that a boss can summon by trying ever wider sources until one gives a result.
 * Pick draws one at random from Candidates, which caches what Find returned for the boss and the
 * wish.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Whom a boss may call to its side.</summary>
internal static class BossSummons
{
    private const int MostFavourites = 2;

    // Worked out once for each boss and wish, since the last resort looks through the whole table.
    private static readonly Dictionary<(string BossId, string? SummonId), List<EnemyDef>> s_Cache = [];

    public static EnemyDef? Pick(BossController boss, string? summonId) => boss.Rng.Pick(Candidates(boss.Def, boss.Profile, summonId));

    /// <summary>The one asked for; else the boss's favourites, its biome's ordinary enemies, or any fodder.</summary>
    public static IReadOnlyList<EnemyDef> Candidates(BossDef boss, BossProfile profile, string? summonId)
    {
        // An empty result is looked up again on the next call. The profile isn't part of the key,
        // so the first one with a result counts until ResetStatics.
        if (!s_Cache.TryGetValue((boss.Id, summonId), out var found) || found.Count == 0)
            s_Cache[(boss.Id, summonId)] = found = Find(boss, profile, summonId);
        return found;
    }

    internal static void ResetStatics() => s_Cache.Clear();

    private static List<EnemyDef> Find(BossDef boss, BossProfile profile, string? summonId)
    {
        // An enemy asked for by id skips the filters on tier and archetype.
        if (ContentDB.Enemies.TryGet(summonId, out var wanted))
            return [wanted];

        // Unknown and unusable ids don't use up a place: if skelet is missing, osric can still get
        // skeleton and tiny_zombie.
        List<EnemyDef> found = [.. Known(profile.SummonCandidates).Where(IsUsable).Take(MostFavourites)];
        if (found.Count == 0 && ContentDB.Biomes.TryGet(boss.BiomeId, out var biome))
            found = [.. Known(biome.EnemyIds).Where(IsOrdinary)];
        if (found.Count == 0 && boss.BiomeId is { } biomeId)
            found = [.. ContentDB.Enemies.All.Where(enemy => IsOrdinary(enemy) && enemy.Biomes.Contains(biomeId))];
        // Here the biome no longer counts, and the list may still be empty.
        if (found.Count == 0)
            found = [.. ContentDB.Enemies.All.Where(enemy => enemy.Tier == EnemyTier.Fodder && Walks(enemy))];
        return found;
    }

    private static IEnumerable<EnemyDef> Known(IEnumerable<string> ids)
    {
        foreach (string id in ids)
        {
            if (ContentDB.Enemies.TryGet(id, out var enemy))
                yield return enemy;
        }
    }

    private static bool Walks(EnemyDef enemy) => enemy.Archetype is not (EnemyArchetype.Turret or EnemyArchetype.Mimic);

    /// <summary>
    /// Favourites may be of any tier but MiniBoss, while IsOrdinary lets in only Fodder and
    /// Regular.
    /// </summary>
    private static bool IsUsable(EnemyDef enemy) => Walks(enemy) && enemy.Tier != EnemyTier.MiniBoss;

    private static bool IsOrdinary(EnemyDef enemy) => Walks(enemy) && enemy.Tier is (EnemyTier.Fodder or EnemyTier.Regular);
}
