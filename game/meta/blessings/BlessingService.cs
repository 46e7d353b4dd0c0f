using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>The boons of one seat: which are offered, which are held, and what they do to the hero.</summary>
public sealed partial class BlessingService : IBlessingService
{
    private const int MostOffered = 8;
    private const float RankGainPerAct = 0.4f;
    private const float HeldFactor = 1.25f;

    private readonly Dictionary<string, int> m_Active = [];

    public BlessingService() : this(isFriend: false)
    {
    }

    public BlessingService(bool isFriend)
    {
        if (!isFriend)
            EventBus.Subscribe<PlayerSpawnedEvent>(OnPlayerSpawned);
    }

    public IReadOnlyDictionary<string, int> Active => m_Active;

    /// <summary>With cursed boons in it, the first one is cursed, if there is any left.</summary>
    public BlessingDef[] Offer(int count, Rng? rng, bool includeCursed = false, int? act = null)
    {
        rng ??= MetaRefs.LootRng;
        List<BlessingDef> offered = [];
        while (offered.Count < Math.Min(count, MostOffered))
        {
            var pool = ContentDB.Blessings.All
                .Where(boon => (includeCursed || !boon.Cursed) && CanOffer(boon) && !offered.Contains(boon)).ToList();
            if (includeCursed && offered.Count == 0 && pool.Exists(boon => boon.Cursed))
                pool.RemoveAll(boon => !boon.Cursed);
            if (rng.PickWeighted(pool, boon => Weight(boon, act ?? Party.Run?.Act ?? 1)) is not { } drawn)
                break;

            offered.Add(drawn);
        }

        return [.. offered];
    }

    public void Apply(BlessingDef? blessing)
    {
        if (blessing is null)
            return;

        int before = Stacks(blessing.Id);
        int stacks = m_Active[blessing.Id] = Math.Min(MaxStacks(blessing), before + 1);
        if (Party.Acting.Run is { } run)
        {
            run.Blessings[blessing.Id] = stacks;
            run.FlaskCharges += (stacks - before) * MoreFlaskCharges(blessing);
        }

        var hero = Party.Acting.Hero;
        if (hero.Exists())
        {
            if (ReferenceEquals(hero, m_Hero))
                ApplyTo(hero, blessing, stacks);
            else
                ReapplyTo(hero);
            Celebrate(hero, blessing, stacks);
        }

        EventBus.Publish(new BoonChosenEvent(blessing, hero));
        MetaRefs.Track("boon_chosen", ("id", blessing.Id), ("stacks", stacks), ("cursed", blessing.Cursed));
    }

    /// <summary>
    /// Takes over the boons of a resumed run. Its hero keeps the share of health that it was saved with, and has the energy and shield
    /// that only fit into it now.
    /// </summary>
    public void RestoreFromRun(RunState? run)
    {
        ClearRun();
        RestoreActive(run);
        var hero = Party.Acting.Hero;
        if (!hero.Exists())
            return;

        float health = hero.Health.Normalized;
        ReapplyTo(hero);
        hero.Health.SetShare(health);
        hero.Health.RestoreShield(hero.Health.MaxShield);
        hero.AddEnergy((run is { Energy: >= 0f } ? run.Energy : hero.MaxEnergy) - hero.Energy);
    }

    /// <summary>The run keeps its own list, from which it can be resumed.</summary>
    public void ClearRun()
    {
        Bind(null);
        m_Active.Clear();
    }

    public int Stacks(string? id) => m_Active.GetValueOrDefault(id ?? "");

    /// <summary>Only takes note of the boons, for a hero who is still to come.</summary>
    internal void RestoreActive(RunState? run)
    {
        m_Active.Clear();
        foreach (var (id, stacks) in run?.Blessings ?? [])
        {
            if (!ContentDB.Blessings.TryGet(id, out var blessing))
                Log.Warning($"[Meta] Saved blessing '{id}' no longer exists; skipped.");
            else if (stacks > 0)
                m_Active[id] = Math.Min(stacks, MaxStacks(blessing));
        }
    }

    /// <summary>A flask that holds more comes filled.</summary>
    private static int MoreFlaskCharges(BlessingDef blessing) =>
        (int)blessing.Mods.Where(static mod => mod is { Stat: StatType.FlaskCharges, Value: > 0f }).Sum(static mod => mod.Value);

    private static int MaxStacks(BlessingDef blessing) => Math.Max(1, blessing.MaxStacks);

    private bool CanOffer(BlessingDef blessing) =>
        blessing.Weight > 0f && Stacks(blessing.Id) < MaxStacks(blessing)
        && (string.IsNullOrEmpty(blessing.ClassId) || blessing.ClassId == MetaRefs.CurrentClassId);

    /// <summary>Rare boons come more often in later acts, and held ones come back.</summary>
    private float Weight(BlessingDef blessing, int act)
    {
        act = Math.Clamp(act, 1, MetaTuning.GearRarityWeights.Length);
        float weight = blessing.Weight * MetaTuning.RarityFactor(MetaTuning.BlessingRarityWeight, blessing.Rarity)
            * (1f + RankGainPerAct * (act - 1) * (int)blessing.Rarity);
        return Stacks(blessing.Id) > 0 ? weight * HeldFactor : weight;
    }
}
