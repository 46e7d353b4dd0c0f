/*
 * Goes through the content tables and collects every broken rule as a line of text. FindErrors
 * creates one checker, runs the reference, secret and rift checks on it in turn and returns its
 * list; Report turns that list into a log entry. The checks share m_Errors and write to it through
 * Need, Missing and Require, none of which stops the run. The tables have to be filled before
 * either public method is called.
 */
using static Veyldrift.Data.ContentDB;

namespace Veyldrift.Data;

/// <summary>Looks for broken references between the tables, and for rows that break the rules of secrets and rifts.</summary>
internal sealed partial class ContentCheck
{
    /// <summary>
    /// Belongs to one run: FindErrors makes a new checker each time, so errors do not pile up over
    /// repeated calls.
    /// </summary>
    private readonly List<string> m_Errors = [];

    private ContentCheck()
    {
    }

    /// <summary>Writes one entry to the log: every error, or the sizes of the tables.</summary>
    public static void Report()
    {
        var errors = FindErrors();
        if (errors.Count > 0)
        {
            Log.Warning($"[ContentDB] {errors.Count} broken references:\n- {string.Join("\n- ", errors)}");
            return;
        }

        Log.Info(
            $"[ContentDB] OK: {Classes.Count} classes, {Skills.Count} skills, {Nodes.Count} nodes, {Weapons.Count} weapons, " +
            $"{Items.Count} items, {Sets.Count} sets, {ContentDB.Enemies.Count} enemies, {ContentDB.Bosses.Count} bosses, " +
            $"{Biomes.Count} biomes, {Blessings.Count} boons, {Missions.Count} missions.");
    }

    public static IReadOnlyList<string> FindErrors()
    {
        var check = new ContentCheck();
        check.CheckReferences();
        check.CheckSecretMinis();
        check.CheckRifts();
        return check.m_Errors;
    }

    private static void Each<T>(Table<T> table, Action<T> check) where T : Def
    {
        foreach (var row in table.All)
            check(row);
    }

    /// <summary>Loot links an item to a boss by this prefix.</summary>
    private static bool HasBossPrefix(string id, string bossId) => id.StartsWith(bossId + "_", StringComparison.Ordinal);

    /// <summary>
    /// Covers only whether ids lead to a row and whether simple values fit together; the rules of
    /// secrets and rifts have their own passes.
    /// </summary>
    private void CheckReferences()
    {
        Each(Classes, CheckClass);
        Each(Nodes, CheckNode);
        Each(Items, CheckItem);
        Each(Sets, CheckSet);
        Each(ContentDB.Enemies, CheckEnemy);
        Each(ContentDB.Bosses, CheckBoss);
        Each(Biomes, CheckBiome);
        Each(Skins, skin => Need(skin, Classes, skin.ClassId));
    }

    private void CheckClass(ClassDef hero)
    {
        Need(hero, Weapons, hero.StartingWeaponId);
        Need(hero, Skills, hero.SkillIds);
        Need(hero, Skins, hero.DefaultSkinId);
    }

    private void CheckNode(SkillNodeDef node)
    {
        Need(node, Classes, node.ClassId);
        Need(node, Skills, node.UnlockSkillId, node.UpgradeSkillId);
        Need(node, Nodes, node.Requires);
    }

    private void CheckItem(ItemDef item)
    {
        Need(item, Sets, item.SetId);
        Require(GearSlots.IsEquipment(item.Slot), $"item {item.Id} uses the non-equipment slot {item.Slot}");
        // Fixed affixes demand a fixed rarity, but a fixed rarity alone is fine.
        Require(!item.IsFixedRoll || item.FixedRarity, $"item {item.Id} has fixed affixes but no fixed rarity");
        foreach (var roll in item.FixedAffixes ?? [])
        {
            // Uses TryGet instead of Need because the affix itself is needed for the slot test. An
            // empty affix id is therefore an error here. An affix without slots fits any slot,
            // unless it is WeaponOnly, which no item may carry.
            if (!Affixes.TryGet(roll.AffixId, out var affix))
                Missing<AffixDef>(item, roll.AffixId);
            else if (affix.WeaponOnly || (affix.Slots.Count > 0 && !affix.Slots.Contains(item.Slot)))
                m_Errors.Add($"item {item.Id}: affix {affix.Id} does not fit slot {item.Slot}");
        }
    }

    private void CheckSet(SetDef set)
    {
        Need(set, Items, set.PieceIds);
        foreach (var bonus in set.Bonuses)
        {
            // A set of 3 pieces may have bonuses at 1 to 3; one at 4 could never be reached, and
            // one at 0 would need no piece.
            Require(bonus.Pieces >= 1 && bonus.Pieces <= set.PieceIds.Count,
                $"set {set.Id}: bonus at {bonus.Pieces} pieces but the set has {set.PieceIds.Count}");
        }
    }

    private void CheckEnemy(EnemyDef enemy)
    {
        Need(enemy, Patterns, enemy.PatternId);
        Need(enemy, ContentDB.Enemies, enemy.SummonId);
        Need(enemy, Biomes, enemy.Biomes);
    }

    private void CheckBoss(BossDef boss)
    {
        Need(boss, Biomes, boss.BiomeId);
        // Flattens the attacks of all phases, including those limited to later acts.
        foreach (var attack in boss.Phases.SelectMany(phase => phase.Attacks))
        {
            Need(boss, Patterns, attack.PatternId);
            Need(boss, ContentDB.Enemies, attack.SummonId);
        }
    }

    private void CheckBiome(BiomeDef biome)
    {
        // A biome may lack either boss as far as this check goes; CheckRift adds the demand for a
        // mini-boss in rifts.
        Need(biome, ContentDB.Bosses, biome.BossId, biome.MiniBossId);
        Need(biome, ContentDB.Enemies, biome.EnemyIds);
        // Needs its own test, because Need finds nothing wrong with an empty list.
        Require(biome.EnemyIds.Count > 0, $"biome {biome.Id} has no enemies");
    }

    /// <summary>An empty id refers to nothing, and is no error.</summary>
    private void Need<T>(Def row, Table<T> table, params IEnumerable<string?> ids) where T : Def
    {
        // Callers can pass one id, several, or a whole list, as CheckClass does with SkillIds.
        foreach (string? id in ids)
        {
            if (!string.IsNullOrEmpty(id) && !table.Has(id))
                Missing<T>(row, id);
        }
    }

    /// <summary>
    /// The missing row's type comes from T, so an unknown set on an item reads "missing SetDef" and
    /// then the id.
    /// </summary>
    private void Missing<T>(Def row, string? id) => m_Errors.Add($"{row.Prefix} {row.Id} → missing {typeof(T).Name} '{id}'");

    /// <summary>
    /// Callers build the error text before the test, even when it holds, so the text must not read
    /// anything that a valid row may lack.
    /// </summary>
    private void Require(bool holds, string error)
    {
        if (!holds)
            m_Errors.Add(error);
    }
}
