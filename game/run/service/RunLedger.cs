using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>
/// Credits every picked-up coin, key and shard to the run exactly once. Whoever announces a pickup may have added it to the run already
/// or not; the ledger tells by how far the run's own count has moved since it last looked.
/// </summary>
internal sealed class RunLedger
{
    private const string UnknownBoss = "unknown";

    private static readonly LootKind[] s_Kinds =
        [LootKind.Gold, LootKind.Shards, LootKind.Gems, LootKind.Key, LootKind.Sigil, LootKind.EmberShard];

    private readonly long[] m_Known = new long[s_Kinds.Length];

    // Who last turned out to credit the kind; asked when other changes of the same frame hide the answer.
    private readonly Creditor[] m_Creditors = new Creditor[s_Kinds.Length];

    private enum Creditor { Unknown, Announcer, Ledger }

    /// <summary>Takes the run's counts as they are. Called at the end of every frame, so that nothing else is taken for a pickup.</summary>
    public void Sync(RunState? run)
    {
        for (int slot = 0; slot < s_Kinds.Length; slot++)
            m_Known[slot] = Read(run, s_Kinds[slot]);
    }

    /// <summary>True when it was the ledger that added the pickup.</summary>
    public bool Credit(RunState? run, LootKind kind, int amount, string? emberBossId)
    {
        int slot = Array.IndexOf(s_Kinds, kind);
        if (run is null || slot < 0 || amount < 1)
            return false;

        long moved = Read(run, kind) - m_Known[slot];
        m_Known[slot] += amount;
        if (moved == amount)
            m_Creditors[slot] = Creditor.Announcer;
        else if (moved == 0)
            m_Creditors[slot] = Creditor.Ledger;

        bool isCredited = m_Creditors[slot] == Creditor.Announcer || (m_Creditors[slot] == Creditor.Unknown && moved >= amount);
        if (!isCredited)
            Add(run, kind, amount, emberBossId);
        return !isCredited;
    }

    private static long Read(RunState? run, LootKind kind) => run is null ? 0 : kind switch
    {
        LootKind.Gold => run.Gold,
        LootKind.Shards => run.Shards,
        LootKind.Gems => run.Gems,
        LootKind.Key => run.Keys,
        LootKind.Sigil => run.Sigils,
        _ => EmberTotal(run.EmberShards),
    };

    private static long EmberTotal(Dictionary<string, int> embers)
    {
        long total = 0;
        foreach (int count in embers.Values)
            total += count;
        return total;
    }

    private static void Add(RunState run, LootKind kind, int amount, string? emberBossId)
    {
        switch (kind)
        {
            case LootKind.Gold: run.Gold += amount; break;
            case LootKind.Shards: run.Shards += amount; break;
            case LootKind.Gems: run.Gems += amount; break;
            case LootKind.Key: run.Keys += amount; break;
            case LootKind.Sigil: run.Sigils += amount; break;
            case LootKind.EmberShard:
                string boss = string.IsNullOrEmpty(emberBossId) ? UnknownBoss : emberBossId;
                run.EmberShards[boss] = run.EmberShards.GetValueOrDefault(boss) + amount;
                break;
        }
    }
}
