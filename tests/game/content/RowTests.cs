/*
 * Pins the content tables to known values, so that a change to a row builder or to the order of
 * rows shows up as a failing test. Some tests compare chosen rows with literal numbers, others
 * walk a whole table and check a rule that its rows must keep. They only read the database that
 * ContentTest has filled, so they need no order among themselves. A deliberate change of content
 * means changing the literals here too.
 */
using Veyldrift.Data;
using Veyldrift.Keys;
using Veyldrift.Localization;
using Veyldrift.Stats;
using static Veyldrift.Data.ContentDB;

namespace Veyldrift.Tests;

/// <summary>What the row builders work out, and what saves and seeded rolls rely on.</summary>
public sealed class RowTests : ContentTest
{
    /// <summary>
    /// A row added at the end changes both the count and the last id here; one put in between
    /// changes the count alone.
    /// </summary>
    [Fact]
    public void EveryTableHoldsItsRowsInTheirOrder()
    {
        Holds(WeaponOptions,     14,  "bouncing",            "warding");
        Holds(Classes,           6,   "knight",              "plague");
        Holds(Skills,            18,  "knight_shield_bash",  "plague_panacea");
        Holds(Nodes,             144, "knight_b0_a",         "plague_b2_keystone");
        Holds(Weapons,           91,  "w_rusty_sword",       "w_veyl_scythe");
        Holds(Items,             113, "hood",                "miasma_weaver_boots");
        Holds(Affixes,           34,  "life",                "w_ruin");
        Holds(Sets,              12,  "vigil",               "miasma_weaver");
        Holds(Potions,           8,   "healing",             "elixir");
        Holds(Blessings,         59,  "b_might",             "crown_hearth");
        Holds(Pets,              8,   "pet_ember_fox",       "pet_hearth_wisp");
        Holds(Skins,             21,  "skin_knight_default", "skin_plague_ash_mourner");
        Holds(Patterns,          36,  "aimed_1",             "reaper_harvest");
        Holds(ContentDB.Enemies, 152, "skeleton",            "ll_gilt_crawler");
        Holds(ContentDB.Bosses,  43,  "osric",               "veyl_reaper");
        Holds(Biomes,            21,  "crypts",              "rift_gilded");
        Holds(Chests,            5,   "wood",                "mimic");
        Holds(Missions,          43,  "d_slay_60",           "w_rotfather_1");
        Holds(Achievements,      48,  "first_blood",         "reaper");
        Holds(Seasons,           1,   "s1_embers",           "s1_embers");
        Holds(Secrets,           13,  "alchemist",           "hearth_coins");
        Holds(Lore,              36,  "l_crypts_1",          "l_rift_gilded_1");

        // Rows from the middle are pinned as well, since a swap there would leave the count and
        // both ends as they were.
        Assert.Equal(("u_hearthguard_aegis", "starter_emberwrought"), (Items.All[24].Id, Items.All[49].Id));
        Assert.Equal("rift_teddy_pink", ContentDB.Enemies.All[111].Id);

        static void Holds<T>(Table<T> table, int count, string first, string last) where T : Def
        {
            Assert.Equal((count, first, last), (table.Count, table.All[0].Id, table.All[^1].Id));
            // Bullet patterns are exempt from the name check; any other row needs its NameKey
            // among the default texts.
            Assert.DoesNotContain(table.All, row => row is not BulletPatternDef && !Loc.Defaults.ContainsKey(row.NameKey));
        }
    }

    [Fact]
    public void EveryPictureSoundAndTextThatARowNamesExists() => Assert.DoesNotContain(ContentKeys.All, request => !request.IsMet);

    [Fact]
    public void EveryRewardNamesSomethingThatExists()
    {
        RewardDef[] rewards =
        [
            .. Missions.All.SelectMany(mission => mission.Rewards),
            .. Achievements.All.SelectMany(achievement => achievement.Rewards),
            .. Secrets.All.SelectMany(secret => secret.Rewards),
            .. Seasons.All.SelectMany(season => season.Tiers).SelectMany(tier => new[] { tier.Free, tier.Premium }),
        ];

        // The last arm accepts nothing but a positive amount of currency, so a new kind of reward
        // fails here until it gets an arm of its own.
        Assert.All(rewards, reward => Assert.True(reward.Kind switch
        {
            RewardKind.Chest => Chests.Has(reward.Id),
            RewardKind.Skin => Skins.Has(reward.Id),
            RewardKind.Pet => Pets.Has(reward.Id),
            RewardKind.ClassUnlock => Classes.Has(reward.Id),
            _ => reward is { Kind: RewardKind.Currency, Amount: > 0 },
        }));
    }

    [Fact]
    public void AWeaponStartsFromItsAttackKindAndRarity()
    {
        WeaponDef mortar = Weapons["w_bomb_launcher"], hatchet = Weapons["w_throwing_axe"], maul = Weapons["w_rift_lollipop"];

        Assert.Equal((6.5f, 9f, 2.4f, 0.35f), (mortar.EnergyCost, mortar.ProjectileSpeed, mortar.AoeRadius, mortar.DropWeight));
        Assert.Equal((99, 14f, 2f, "fx.hit"), (hatchet.Pierce, hatchet.ProjectileSpeed, hatchet.Knockback, hatchet.HitFxKey));
        Assert.Equal((Rarity.Mythic, 1f, "fx.dust", 0.9f), (maul.Rarity, maul.DropWeight, maul.HitFxKey, maul.StatusDuration));
        // These two are the only weapons with a drop weight of zero; another one has to be named
        // here, in table order.
        Assert.Equal(["w_mimic_maw", "w_veyl_scythe"], Weapons.All.Where(weapon => weapon.DropWeight == 0f).Select(weapon => weapon.Id));
        Assert.Equal(54, Weapons.All.Count(weapon => weapon.Signature != WeaponSignature.None));
        // Each signature, None included, must be carried by at least one weapon, so a new enum
        // value needs a weapon that uses it.
        Assert.Empty(Enum.GetValues<WeaponSignature>().Except(Weapons.All.Select(weapon => weapon.Signature)));
    }

    /// <summary>
    /// The expected ids are compared as a sequence, so they must be written in the order of the
    /// WeaponOptions table.
    /// </summary>
    [Theory]
    [InlineData("w_rusty_sword", "rapid sweeping quaking crescent bloodthirsty brutal")]
    [InlineData("w_storm_wand",  "piercing seeking explosive twin rapid splitting chaining")]
    [InlineData("w_blunderbuss", "bouncing piercing seeking rapid")]
    [InlineData("w_toxic_flask", "explosive twin rapid brutal")]
    [InlineData("w_frost_staff", "rapid chaining bloodthirsty")]
    public void AnOptionFitsOnlyWhereItChangesSomething(string weapon, string options) =>
        Assert.Equal(options.Split(' '), WeaponOptions.All.Where(option => option.Fits(Weapons[weapon])).Select(option => option.Id));

    /// <summary>
    /// Relies on the table order: each run of eight rows is one branch with its keystone last,
    /// which makes 18 branches out of 144 nodes. A node inserted or moved would shift all the
    /// chunks after it.
    /// </summary>
    [Fact]
    public void EveryBranchCanReachItsKeystoneAndLeadsToASkillOfItsClass() =>
        Assert.All(Nodes.All.Chunk(8), branch =>
        {
            var keystone = branch[^1];
            // The seven nodes before the keystone must offer enough ranks to meet its point
            // requirement from within the branch.
            Assert.True(branch[..^1].Sum(node => node.MaxRank) >= SkillNodeDef.TierPointRequirement(keystone.Tier));
            // The keystone costs two points a rank and requires exactly one node, the seventh of
            // the branch; Single throws if there are more or none.
            Assert.Equal((2, branch[6].Id), (keystone.CostPerRank, keystone.Requires.Single()));
            // The fourth node carries the branch's skill: it either unlocks one or, failing that,
            // upgrades one.
            Assert.Contains(branch[3].UnlockSkillId ?? branch[3].UpgradeSkillId, Classes[keystone.ClassId].SkillIds);
            // Eight distinct pairs of tier and column mean that no two nodes of a branch share a
            // place.
            Assert.Equal(8, branch.DistinctBy(node => (node.Tier, node.Column)).Count());
        });

    [Fact]
    public void ASetGivesItsBonusesAtTwoThreeAndFourPieces()
    {
        var vigil = Sets["vigil"];

        Assert.Equal(["vigil_helm", "vigil_armor", "vigil_gloves", "vigil_boots"], vigil.PieceIds);
        // The digits in the keys are not the piece counts: three pieces give the text "bonus4" and
        // the effect "set.vigil.4", and four pieces give "bonus5".
        Assert.Equal(
            [(2, "set.vigil.bonus2", null), (3, "set.vigil.bonus4", "set.vigil.4"), (4, "set.vigil.bonus5", null)],
            vigil.Bonuses.Select(bonus => (bonus.Pieces, bonus.DescKey, bonus.EffectKey)));
        Assert.Equal([StatMod.Flat(StatType.MaxShield, 25)], vigil.Bonuses[0].Mods);
    }

    /// <summary>
    /// The mint teddy has a scale of 1.9 and yet a smaller radius, 0.45, than the golem with 0.495
    /// at a scale of 1.1.
    /// </summary>
    [Theory]
    [InlineData("tiny_zombie",     0.0f, 1.0f, 0.3f)]
    [InlineData("veyl_golem",      0.6f, 1.1f, 0.495f)]
    [InlineData("rift_teddy_mint", 0.6f, 1.9f, 0.45f)]
    public void AnEnemysBodyFollowsItsTierAndSizeButNotItsScale(string id, float resist, float scale, float radius)
    {
        var enemy = ContentDB.Enemies[id];

        Assert.Equal((resist, scale), (enemy.KnockbackResist, enemy.Scale));
        Assert.Equal(radius, enemy.ColliderRadius, 1e-5f);
    }

    [Fact]
    public void EveryBossFightsThroughFallingPhases() =>
        Assert.All(ContentDB.Bosses.All, boss =>
        {
            Assert.Equal(1f, boss.Phases[0].HealthThreshold);
            // The sort is stable, so this fails only if a threshold rises from one phase to the
            // next; equal neighbours would pass.
            Assert.Equal(boss.Phases.OrderByDescending(phase => phase.HealthThreshold), boss.Phases);
            Assert.All(boss.Phases, (phase, index) => Assert.Equal($"boss.{boss.Id}.phase{index}", phase.EnterLineKey));
        });

    [Fact]
    public void ABiomeCollectsItsFoesButNotTheMimic() =>
        Assert.Equal(
            ["skeleton", "zombie", "tiny_zombie", "grave_skull", "wraith", "necro_acolyte", "bone_turret"], Biomes["crypts"].EnemyIds);

    [Fact]
    public void EachSeasonTierCostsALittleMore()
    {
        var season = Seasons.All[0];

        Assert.Equal(1790812800, season.StartUtc);
        // XpRequired fits a running total whose steps grow by 12: 120, then 120 + 132 = 252, and
        // after thirty tiers 30 * 120 + 12 * 435 = 8820.
        Assert.Equal((120, 252, 8820), (season.Tiers[0].XpRequired, season.Tiers[1].XpRequired, season.Tiers[29].XpRequired));
    }

    [Fact]
    public void ValuesOutsideTheirEnumerationFallBack()
    {
        Assert.Equal(["gold", "gems", "shards", "embers", "sigils"], Enum.GetValues<CurrencyType>().Select(CurrencyIds.Of));
        // A cast lets an undefined number into an enum, so the lookups must answer it: currency 7
        // becomes gold, and rarity 9 gets a plain colour instead of an exception.
        Assert.Equal("gold", CurrencyIds.Of((CurrencyType)7));
        Assert.Equal(("FF9C24", "D6D6D6"), (RarityColors.Hex(Rarity.Legendary), RarityColors.Hex((Rarity)9)));
        // Tries the numbers -1 to 8, so undefined slots are asked too and must not count as
        // equipment.
        Assert.Equal(GearSlots.Equipment, Enumerable.Range(-1, 10).Select(i => (GearSlot)i).Where(GearSlots.IsEquipment));
    }
}
