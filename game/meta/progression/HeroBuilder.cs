/*
 * Builds the stat sheet, first weapon and starting effects of a class from the content, the
 * profile, the progression and the inventory. BuildStats piles up named sources in turn: class,
 * levels, skill tree, gear, pet and flask upgrades. StartingEffects gathers keys from the same
 * choices instead of numbers. Nothing is written back, so a sheet shows the state at the time of
 * the call and must be built again after a change.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>Reads what a class has achieved and wears, and makes its hero from that.</summary>
public sealed class HeroBuilder : IHeroBuilder
{
    public StatSheet BuildStats(string? classId)
    {
        var stats = new StatSheet();
        // An unknown class gives an empty sheet, not null, so readers find no bonuses at all, not
        // even those of the pet or the flask.
        if (!ContentDB.Classes.TryGet(classId, out var heroClass))
            return stats;

        Add(stats, "meta.class", heroClass.BaseStats);
        // BaseStats already stand for level 1, so a hero of level 5 gets PerLevel four times.
        // Without a progression service the level counts as 1.
        int levelsGained = (MetaRefs.Progression?.Level(classId) ?? 1) - 1;
        if (levelsGained > 0)
            Add(stats, "meta.level", heroClass.PerLevel.Select(mod => mod.Scaled(levelsGained)));
        AddSkillTree(stats, classId);
        AddGear(stats, classId);
        if (ContentDB.Pets.TryGet(MetaRefs.Progression?.EquippedPet, out var pet))
            Add(stats, "meta.pet", pet.Bonus);
        Add(stats, "meta.flask", FlaskUpgrade.Bonuses);
        return stats;
    }

    /// <summary>None only when there are no weapons at all.</summary>
    public WeaponDef? SignatureWeapon(string? classId)
    {
        var weapons = ContentDB.Weapons.All;
        WeaponDef? weapon = null;
        // Only a known class whose starting weapon is missing looks for one by affinity. Exclusive
        // weapons are passed over here and in the next step, and come up only in the last resort
        // below.
        if (ContentDB.Classes.TryGet(classId, out var heroClass) && !ContentDB.Weapons.TryGet(heroClass.StartingWeaponId, out weapon))
            weapon = weapons.FirstOrDefault(row => row.ClassAffinity == classId && !row.IsExclusive);
        return weapon ?? weapons.FirstOrDefault(row => row is { Rarity: Rarity.Common, IsExclusive: false }) ?? weapons.FirstOrDefault();
    }

    public IReadOnlyList<string> StartingEffects(string? classId)
    {
        if (!ContentDB.Classes.TryGet(classId, out var heroClass))
            return [];

        IEnumerable<string?> keys =
        [
            heroClass.PassiveKey,
            .. MetaRefs.Progression?.ActiveKeystones(classId) ?? [],
            .. MetaRefs.Inventory?.ActiveSets(classId).SelectMany(set => set.ActiveBonuses).Select(bonus => bonus.EffectKey) ?? [],
            .. WornBy(classId).Select(worn => worn.Def.UniqueKey),
        ];
        // Blank keys fall out and a key from two sources, say a keystone and an item, is listed
        // once.
        return [.. keys.Where(key => !string.IsNullOrEmpty(key)).OfType<string>().Distinct()];
    }

    private static void AddSkillTree(StatSheet stats, string classId)
    {
        foreach (var (nodeId, rank) in Profile.Data.Classes.GetValueOrDefault(classId)?.NodeRanks ?? [])
        {
            if (rank < 1 || !ContentDB.Nodes.TryGet(nodeId, out var node) || node.ClassId != classId)
                continue;

            // A saved rank above the node's limit counts only up to it: rank 7 of 5 gives 5 times
            // the bonus. A limit below 1 is taken as 1.
            int counted = Math.Min(rank, Math.Max(1, node.MaxRank));
            Add(stats, "meta.node." + nodeId, node.ModsPerRank.Select(mod => mod.Scaled(counted)));
        }
    }

    private static void AddGear(StatSheet stats, string classId)
    {
        foreach (var (item, def) in WornBy(classId))
        {
            List<StatMod> mods = [];
            ItemMath.AppendMods(item, def, mods);
            // The item's Uid keeps two worn items apart as sources, and the invariant format keeps
            // the name the same in every culture.
            Add(stats, FormattableString.Invariant($"meta.item.{item.Uid}"), mods);
        }

        foreach (var set in MetaRefs.Inventory?.ActiveSets(classId) ?? [])
            Add(stats, "meta.set." + set.Set.Id, set.ActiveBonuses.SelectMany(bonus => bonus.Mods));
    }

    /// <summary>Gear of another class does nothing, should the hero wear some.</summary>
    private static IEnumerable<(ItemInstance Item, ItemDef Def)> WornBy(string classId)
    {
        if (MetaRefs.Inventory is not { } inventory)
            yield break;

        foreach (var slot in GearSlots.Equipment)
        {
            // An item without a class fits everyone. An empty slot or an item whose definition
            // isn't found is skipped.
            if (inventory.Equipped(classId, slot) is { } item && inventory.DefOf(item) is { } def
                && (string.IsNullOrEmpty(def.ClassId) || def.ClassId == classId))
                yield return (item, def);
        }
    }

    /// <summary>Adds the source's bonuses; one that gives nothing is left out.</summary>
    private static void Add(StatSheet stats, string source, IEnumerable<StatMod> mods)
    {
        // The sequence is read here and then passed on, so it has to be one that can be read more
        // than once.
        if (mods.Any())
            stats.AddMods(source, mods);
    }
}
