/*
 * Tries the content check on the shipped tables, which must pass, and on tables with broken rows
 * planted in them. Each test plants its rows, runs Report or FindErrors and compares the complete
 * list of messages in order. The tables are static and shared with other tests, so Plant records
 * how to restore each one, and Dispose plays that back. A new rule in the check may add lines to
 * these lists, because the planted rows leave most fields at their defaults.
 */
using Veyldrift.Data;
using static Veyldrift.Data.ContentDB;

namespace Veyldrift.Tests;

public sealed class ContentCheckTests : ContentTest
{
    /// <summary>
    /// Undone last first, because each snapshot still holds the rows planted before it. With two
    /// plants in Bosses, the second undo is the one that brings back the shipped table.
    /// </summary>
    private readonly Stack<Action> m_Undo = [];

    public override void Dispose()
    {
        // Has to run even after a failed assertion, or planted rows would stay in the static
        // tables for the tests that follow.
        while (m_Undo.TryPop(out var undo))
            undo();
        base.Dispose();
    }

    [Fact]
    public void TheShippedTablesAreClean()
    {
        ContentCheck.Report();

        // Only the start of the last logged message is compared, so the counts of the later tables
        // are free to change.
        Assert.StartsWith("[ContentDB] OK: 6 classes, 18 skills, 144 nodes, ", Logged[^1].Message);
    }

    [Fact]
    public void BrokenReferencesAreListedInOneWarning()
    {
        // The class names no skin, yet a missing 'skin_bard_default' is reported: the check forms
        // that id from the class id.
        Plant(Classes, new() { Id = "bard", StartingWeaponId = "w_lute", SkillIds = ["song", ""] });
        Plant(Nodes, new() { Id = "n", ClassId = "bard", UpgradeSkillId = "song", Requires = ["m"] });
        // Slot is left unset and is reported as Weapon. Of the three affixes, "luck" does not
        // exist, "move" exists but does not fit the slot, and "life" draws no message.
        Plant(Items, new() { Id = "hat", SetId = "warden", FixedAffixes = [new("luck", 1), new("move", 1), new("life", 1)] });
        Plant(Sets, new() { Id = "s", PieceIds = ["hood"], Bonuses = [new() { Pieces = 2 }] });
        Plant(ContentDB.Enemies, new() { Id = "e", PatternId = "p", Biomes = ["moon"] });
        // Gives two messages far apart: the missing summon comes with the boss references, the act
        // gate at the very end of the list.
        Plant(ContentDB.Bosses, new() { Id = "b", Phases = [new() { MinAct = 3, Attacks = [new() { SummonId = "imps" }] }] });
        Plant(Biomes, new() { Id = "void", BossId = "nobody" });
        Plant(Skins, new() { Id = "k", ClassId = "monk" });

        ContentCheck.Report();

        // Single returns the one warning, so this also fails if the check spreads its findings
        // over several.
        Assert.Equal(
            """
            [ContentDB] 18 broken references:
            - class bard → missing WeaponDef 'w_lute'
            - class bard → missing SkillDef 'song'
            - class bard → missing SkinDef 'skin_bard_default'
            - node n → missing SkillDef 'song'
            - node n → missing SkillNodeDef 'm'
            - item hat → missing SetDef 'warden'
            - item hat uses the non-equipment slot Weapon
            - item hat has fixed affixes but no fixed rarity
            - item hat → missing AffixDef 'luck'
            - item hat: affix move does not fit slot Weapon
            - set s: bonus at 2 pieces but the set has 1
            - enemy e → missing BulletPatternDef 'p'
            - enemy e → missing BiomeDef 'moon'
            - boss b → missing EnemyDef 'imps'
            - biome void → missing BossDef 'nobody'
            - biome void has no enemies
            - skin k → missing ClassDef 'monk'
            - boss b: phase 0 has MinAct 3, which only secret mini-bosses read
            """,
            Assert.Single(Warnings));
    }

    [Fact]
    public void SecretMiniBossesMustKeepTheirRules()
    {
        // The acts run backwards, 3 to 2, which breaks the range rule.
        Plant(ContentDB.Bosses, new() { Id = "a", IsSecret = true, BiomeId = "wood", SecretActs = (3, 2) });
        // Takes the place of the shipped row with this id and stops at act 7. Act 8 is then left
        // with one candidate, which causes the last message. Phase 1 breaks two rules at once: its
        // index is too low for an act gate, and act 8 lies beyond the boss's last act.
        Plant(ContentDB.Bosses, new()
        {
            Id = "tithe_taker", IsSecret = true, IsMiniBoss = true, MusicKey = "m", SecretActs = (5, 7),
            Phases = [new(), new() { MinAct = 8 }],
        });
        // The id starts with the boss id and an underscore, which makes the ring a relic of
        // tithe_taker and puts it under the relic rules.
        Plant(Items, new() { Id = "tithe_taker_", Slot = GearSlot.Ring });

        Assert.Equal(
            [
                "secret boss a is not a mini-boss (act completion, lord intro and the forge would treat it as a lord)",
                "secret boss a has BiomeId 'wood' (secrets roam: it must be empty)",
                "secret boss a has no MusicKey",
                "secret boss a: SecretActs 3..2 breaks 2 <= x <= y <= 8",
                "secret boss a has no relic (an item whose id starts with 'a_')",
                "secret boss tithe_taker: phase 1 has MinAct 8 (only phases from index 2 may be act-gated)",
                "secret boss tithe_taker: phase 1 needs act 8 but the boss stops at act 7 (dead phase)",
                "secret relic tithe_taker_: DropWeight 1 (must be 0, or the random pools and the forge can roll it)",
                "secret relic tithe_taker_: rarity Common (must be Legendary)",
                "secret relic tithe_taker_ has no FixedRarity",
                "secret relic tithe_taker_: UniqueKey '' is no effect of a relic",
                "secret mini-bosses: act 8 has 1 candidate(s), needs at least 2",
            ],
            ContentCheck.FindErrors());
    }

    [Fact]
    public void RiftsAndTheirLootMustKeepTheirRules()
    {
        Plant(Biomes, new() { Id = "r", IsRift = true, Act = 2, EnemyIds = ["imp"], MiniBossId = "ll_hoardmaw" });
        // Breaks seven rules in one row. A drop weight of 0 is wrong here, although a secret
        // boss's relic must have exactly that.
        Plant(Items, new() { Id = "vesk_mimic", Slot = GearSlot.Ring, ExclusiveTo = "wood", DropWeight = 0 });
        // The reverse case: an effect of the rifts on an item that is not exclusive to one.
        Plant(Items, new() { Id = "stray", Slot = GearSlot.Ring, UniqueKey = "rift.starchart" });
        // Mythic and rift-exclusive agree here, so only the missing option and the ending
        // "_weapon" are reported.
        Plant(Weapons, new() { Id = "old_weapon", Rarity = Rarity.Mythic, ExclusiveTo = "rift_veil" });
        Plant(Weapons, new() { Id = "club", FixedOption = "bouncing" });

        Assert.Equal(
            [
                "rift biome r has Act 2 (must be 0, or an act could pick it as its regular biome)",
                "rift biome r: enemy imp is not RiftScaled (it would skip the act band)",
                "rift biome r: guardian ll_hoardmaw must be a non-secret mini-boss of this biome",
                "rift biome r has no exclusive gear",
                "rift biome r has no exclusive weapon",
                "item vesk_mimic: rarity Common with ExclusiveTo 'wood' (Mythic and rift-exclusive go together)",
                "rift item vesk_mimic has no FixedRarity",
                "rift item vesk_mimic: DropWeight 0 (its rift pool weighs by it: it would never drop)",
                "rift item vesk_mimic: ExclusiveTo 'wood' is not a rift biome",
                "rift item vesk_mimic: UniqueKey '' is no effect of the rifts",
                "rift item vesk_mimic: the id contains 'mimic' (the mimic hoard would pick it)",
                "rift item vesk_mimic: the id starts with the boss id 'vesk_' (boss-linked loot)",
                "item stray carries the rift unique rift.starchart but is not a rift exclusive",
                "rift weapon old_weapon has no FixedOption",
                "rift weapon old_weapon: 'it_w_*' / '*_weapon' ids are deleted by the save migration",
                "weapon club: fixed option bouncing does not fit it",
            ],
            ContentCheck.FindErrors());
    }

    /// <summary>Puts the row at the table's end for this test, in place of any row with its id.</summary>
    private void Plant<T>(Table<T> table, T row) where T : Def
    {
        // A copy, since Refill empties the table before it adds the rows again.
        List<T> before = [.. table.All];
        m_Undo.Push(() => Refill(before));
        // The old row with this id is left out because Table.Add refuses an id that is already
        // taken.
        Refill([.. before.Where(other => other.Id != row.Id), row]);

        void Refill(List<T> rows)
        {
            table.Clear();
            rows.ForEach(each => table.Add(each));
        }
    }
}
