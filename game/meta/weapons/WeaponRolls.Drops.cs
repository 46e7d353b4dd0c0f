using Veyldrift.Contracts;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Data;

// Which weapon drops. The rest of the class lies in the base layer, where saves need it.
public static partial class WeaponRolls
{
    private const int RecentDrops = 4;
    private const float LeastDropShare = 0.25f;
    private const float MostDropShare = 3f;
    private const float PromisedRarityFactor = 3f;
    private const float RolledRarityFactor = 1.25f;
    private const float HeldFactor = 0.1f;
    private const float RecentFactor = 0.35f;

    // By seat: two heroes of a party do not see each other's finds.
    private static readonly List<string>[] s_RecentOf = [new(RecentDrops + 1), new(RecentDrops + 1)];
    private static readonly RunState?[] s_RecentRun = new RunState?[2];

    private static List<string> Recent => s_RecentOf[Party.Acting.Index];

    public static Rarity RollRarity(Rng rng, int act, float magicFind, Rarity min, int gloomTier) =>
        LootRoller.RollRarity(rng, act, magicFind, min, gloomTier, MetaTuning.WeaponRarityWeights);

    /// <summary>A weapon for a hero who holds the two given ones. What dropped lately comes more seldom.</summary>
    public static WeaponInstance? RollDrop(
        int act, Rarity minRarity, Rng? rng, int gloomTier, float magicFind, int itemLevel,
        string? heldA, string? heldB, float extraOptionChance)
    {
        rng ??= Rng.Shared;
        var rarity = RollRarity(rng, act, magicFind, minRarity, gloomTier);
        if (PickBase(act, rarity, minRarity, rng, heldA, heldB, useRecent: true) is not { } weapon)
            return null;

        Remember(weapon.Id);
        return Create(weapon, rarity, itemLevel, rng, extraOptionChance);
    }

    /// <summary>The same generator always gives the same weapon.</summary>
    public static WeaponInstance? RollSeeded(int act, Rarity minRarity, Rng? rng, int gloomTier, int itemLevel)
    {
        rng ??= Rng.Shared;
        var rarity = RollRarity(rng, act, magicFind: 0f, minRarity, gloomTier);
        return Create(PickBase(act, rarity, minRarity, rng, null, null, useRecent: false), rarity, itemLevel, rng);
    }

    /// <summary>From the weapons of the act and the rarity; if there are none, from ever more.</summary>
    public static WeaponDef? PickBase(int act, Rarity rarity, Rarity minRarity, Rng rng, string? heldA, string? heldB, bool useRecent)
    {
        var all = ContentDB.Weapons.All.Where(weapon => weapon.Rarity < Rarity.Mythic && !weapon.IsExclusive).ToList();
        var droppable = all.FindAll(weapon => weapon.DropWeight > 0f && !LootRoller.IsExcludedWeapon(weapon.Id));
        var plainEnough = droppable.FindAll(weapon => weapon.Rarity <= rarity);
        var ofAct = plainEnough.FindAll(weapon => weapon.MinAct <= Math.Max(1, act));
        List<WeaponDef>[] pools = [ofAct, plainEnough, droppable, all];

        if (useRecent)
            SyncRecent();
        bool isPromised = rarity == minRarity && minRarity > Rarity.Uncommon;
        return rng.PickWeighted(pools.FirstOrDefault(pool => pool.Count > 0, all), weapon =>
        {
            float weight = Maths.Clamp(weapon.DropWeight / UsualDropWeight(weapon.Rarity), LeastDropShare, MostDropShare);
            if (weapon.Rarity == rarity)
                weight *= isPromised ? PromisedRarityFactor : RolledRarityFactor;
            if (weapon.Id == heldA || weapon.Id == heldB)
                weight *= HeldFactor;
            else if (useRecent && Recent.Contains(weapon.Id))
                weight *= RecentFactor;
            return weight;
        });
    }

    /// <summary>Fills the list with the weapons that only this rift holds.</summary>
    public static void ExclusivesOf(string? riftBiomeId, List<WeaponDef> into)
    {
        into.Clear();
        into.AddRange(ContentDB.Weapons.All.Where(weapon => weapon.IsExclusive && weapon.ExclusiveTo == riftBiomeId));
    }

    /// <param name="onlyId">The one to give, if the rift holds it.</param>
    public static WeaponInstance? RollExclusive(string? riftBiomeId, int itemLevel, Rng? rng, string? onlyId = null)
    {
        List<WeaponDef> weapons = [];
        ExclusivesOf(riftBiomeId, weapons);
        rng ??= Rng.Shared;
        var weapon = weapons.Find(weapon => weapon.Id == onlyId)
            ?? rng.PickWeighted(weapons, static weapon => LootRoller.ExclusiveWeight(weapon.Id, weapon.DropWeight));
        return Create(weapon, Rarity.Mythic, itemLevel, rng);
    }

    internal static void ResetStatics()
    {
        Array.ForEach(s_RecentOf, static recent => recent.Clear());
        Array.Clear(s_RecentRun);
    }

    private static void Remember(string id)
    {
        SyncRecent();
        Recent.Remove(id);
        Recent.Add(id);
        if (Recent.Count > RecentDrops)
            Recent.RemoveAt(0);
    }

    /// <summary>Every run begins without memories, and outside runs there are none.</summary>
    private static void SyncRecent()
    {
        var run = Party.Acting.Run;
        ref var known = ref s_RecentRun[Party.Acting.Index];
        if (run is null || run != known)
            Recent.Clear();
        known = run;
    }

    private static float UsualDropWeight(Rarity rarity) => rarity switch
    {
        Rarity.Common => 1.2f,
        Rarity.Uncommon => 1f,
        Rarity.Rare => 0.7f,
        Rarity.Epic => 0.35f,
        _ => 0.12f,
    };
}
