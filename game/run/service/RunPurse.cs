using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>
/// What a hero picks up counts for the run from the announcement on. Whoever announces a pickup must not have added it to the run.
/// </summary>
internal static class RunPurse
{
    private const string UnknownBoss = "unknown";

    /// <param name="bossId">Whose ember shards they are.</param>
    public static void Add(RunState run, LootKind kind, int amount, string? bossId)
    {
        if (amount < 1)
            return;

        switch (kind)
        {
            case LootKind.Gold: run.Gold += amount; break;
            case LootKind.Shards: run.Shards += amount; break;
            case LootKind.Gems: run.Gems += amount; break;
            case LootKind.Key: run.Keys += amount; break;
            case LootKind.Sigil: run.Sigils += amount; break;
            case LootKind.EmberShard:
                string boss = string.IsNullOrEmpty(bossId) ? UnknownBoss : bossId;
                run.EmberShards[boss] = run.EmberShards.GetValueOrDefault(boss) + amount;
                break;
        }
    }
}
