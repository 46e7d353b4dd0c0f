/*
 * Gathers what a roll depends on, namely act, item level, class, luck and rift, and passes it to
 * LootRoller and WeaponRolls. Run values come first, with the profile's standing in outside a run.
 * Stats, class and held weapons belong to whoever is acting, so the seat must be set before a
 * roll. Inside a rift, gear and weapons first get a small chance at an exclusive. The generator is
 * advanced along the way, which makes the order of these steps part of the result.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// The circumstances of a roll: who it is for, how deep in the run, and how lucky.
public sealed partial class LootService
{
    private const float RiftGearChance = 0.1f;
    private const float RiftWeaponChance = 0.05f;
    private const float GoldGainPerFloor = 0.08f;
    private const float WorstGoldFind = -0.9f;

    private static readonly List<WeaponDef> s_RiftWeapons = new(4);

    public ItemInstance? RollGear(in LootContext context)
    {
        // Gaps are filled in a copy, since the context comes in by read-only reference. A level or
        // act of 0 or less and an empty class id count as not given.
        var full = context;
        full.Rng ??= MetaRefs.LootRng;
        full.ItemLevel = context.ItemLevel > 0 ? context.ItemLevel : CurrentItemLevel();
        full.Act = context.Act > 0 ? context.Act : CurrentAct();
        full.ClassId = string.IsNullOrEmpty(context.ClassId) ? MetaRefs.CurrentClassId : context.ClassId;

        // The chance is drawn only inside a rift. If it succeeds but no exclusive is found, the
        // ordinary roll follows.
        if (RiftInside() is { } rift && full.Rng.Chance(RiftGearChance) && LootRoller.RollExclusiveGear(rift.Id, full) is { } relic)
            return relic;
        return LootRoller.RollGear(full, MetaRefs.GloomTier);
    }

    public WeaponDef? RollWeapon(int act, Rarity minRarity, Rng? rng) => RollWeaponInstance(act, minRarity, rng)?.Resolved;

    /// <summary>The same generator always gives the same weapon, whoever asks and whatever they hold.</summary>
    public WeaponInstance? RollSeededWeaponInstance(int act, Rarity minRarity, Rng? rng) => WeaponRolls.RollSeeded(
        act > 0 ? act : CurrentAct(), minRarity, rng ?? MetaRefs.LootRng, MetaRefs.GloomTier, CurrentItemLevel());

    public PotionDef? RollPotion(Rng? rng) => LootRoller.RollPotion(rng ?? MetaRefs.LootRng);

    internal static int CurrentAct() => Party.Run is { } run ? Math.Clamp(run.Act, 1, RunMath.SecretAct) : LootRoller.ProfileAct();

    private static int CurrentItemLevel() => MetaRefs.RunService is { InRun: true } service
        ? Math.Max(1, service.ItemLevel)
        : LootRoller.ProfileItemLevel(MetaRefs.CurrentClassId);

    /// <summary>
    /// Gives 0 when the acting seat has no living hero, so a fallen hero's drops are rolled without
    /// luck.
    /// </summary>
    private static float HeroStat(StatType stat) => Party.Acting.LivingHero.OrNone() is { } hero ? hero.Stats.Get(stat) : 0f;

    /// <summary>
    /// The lower limit keeps the factor at 0.1 or more, so gold can't turn to nothing or below.
    /// </summary>
    private static float GoldFindFactor() => 1f + MathF.Max(WorstGoldFind, HeroStat(StatType.GoldFind));

    /// <summary>Gold grows with the depth of the run and the hero's luck.</summary>
    private static float GoldMultiplier() =>
        (1f + GoldGainPerFloor * Math.Max(0, Party.Run?.GlobalFloor ?? 0)) * GoldFindFactor();

    private static LootContext GearContext(Rarity minRarity, bool elite = false, bool fromBoss = false, string? bossId = null)
    {
        int act = CurrentAct();
        return new LootContext
        {
            ClassId = MetaRefs.CurrentClassId,
            ItemLevel = CurrentItemLevel(),
            MagicFind = HeroStat(StatType.MagicFind),
            MinRarity = minRarity,
            Act = act,
            FromBoss = fromBoss,
            BossId = bossId,
            SetsAllowed = elite || fromBoss || act > 1,
            Rng = MetaRefs.LootRng,
        };
    }

    /// <summary>The rift that the run is in.</summary>
    private static BiomeDef? RiftInside() =>
        Party.Run is { RiftStage: RiftStage.Inside } run ? RiftBiome(run.BiomeId) ?? RiftBiome(run.RiftBiomeId) : null;

    private static BiomeDef? RiftBiome(string? id) => ContentDB.Biomes.TryGet(id, out var biome) && biome.IsRift ? biome : null;

    /// <summary>A rift offers one of its weapons in its reliquary, and another, if it has one, from its guardian.</summary>
    private static string? RiftWeaponId(string? riftBiomeId, bool reliquary)
    {
        // Fills a shared list, which is read at once and cleared before returning, so nothing may
        // hold on to it.
        WeaponRolls.ExclusivesOf(riftBiomeId, s_RiftWeapons);
        if (s_RiftWeapons.Count == 0)
            return null;

        // The index rests on the floor's seed and takes no draw, so both seats are offered the
        // same weapon. With two weapons and an index of 3, the reliquary gets 3 % 2 = 1 and the
        // guardian 4 % 2 = 0. With a single weapon both get that one.
        int index = RunMath.RiftReliquaryWeaponIndex(Party.Run?.FloorSeed ?? 0) + (reliquary ? 0 : 1);
        string id = s_RiftWeapons[index % s_RiftWeapons.Count].Id;
        s_RiftWeapons.Clear();
        return id;
    }

    /// <summary>The base ids of what the acting hero holds, which seldom drops again.</summary>
    private static (string? First, string? Second) HeldWeapons() => Guard.Ask(
        Party.Acting.LivingHero,
        static hero => hero.Exists()
            ? (hero.Weapons.Get(0)?.Base.Id, hero.Weapons.SlotCount > 1 ? hero.Weapons.Get(1)?.Base.Id : null)
            : default((string?, string?)),
        "held weapons", default);

    private static WeaponInstance? RollWeaponInstance(int act, Rarity minRarity, Rng? rng, float extraOptionChance = 0f)
    {
        rng ??= MetaRefs.LootRng;
        // An exclusive found here returns early, so minRarity and extraOptionChance have no say in
        // it.
        if (RiftInside() is { } rift && rng.Chance(RiftWeaponChance)
            && WeaponRolls.RollExclusive(rift.Id, CurrentItemLevel(), rng) is { } relic)
            return relic;

        var (first, second) = HeldWeapons();
        return WeaponRolls.RollDrop(
            act > 0 ? act : CurrentAct(), minRarity, rng, MetaRefs.GloomTier, HeroStat(StatType.MagicFind), CurrentItemLevel(),
            first, second, extraOptionChance);
    }
}
