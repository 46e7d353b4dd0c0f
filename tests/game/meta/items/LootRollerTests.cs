/*
 * Checks which rarities, items and affixes LootRoller and WeaponRolls can give for an act, gloom
 * tier, item level and class. Tests with limits or odds draw hundreds of times from a generator
 * with a fixed seed and look at the whole set of results. The seed test instead pins exact items
 * in an exact order. The last test rolls nothing: it derives act and item level from the profile's
 * best floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class LootRollerTests : ContentTest
{
    private readonly Rng m_Rng = new(1);

    /// <summary>
    /// Order sorts by enum value, so each string lists the lowest rarity first. In act 1 a minimum
    /// of Mythic still gives Epic: the act's limit outranks the minimum.
    /// </summary>
    [Theory]
    [InlineData(1, Rarity.Common, 0, "Common Uncommon")]
    [InlineData(1, Rarity.Rare, 0, "Rare")]
    [InlineData(1, Rarity.Mythic, 0, "Epic")]
    [InlineData(3, Rarity.Common, 4, "Uncommon Rare")]
    [InlineData(4, Rarity.Common, 10, "Epic")]
    [InlineData(5, Rarity.Common, 10, "Epic Legendary")]
    [InlineData(8, Rarity.Epic, 0, "Epic Legendary")]
    public void ActAndGloomLimitWhatDrops(int act, Rarity min, int gloom, string possible)
    {
        var seen = Enumerable.Range(0, 300).Select(_ => LootRoller.RollRarity(m_Rng, act, magicFind: 0f, min, gloom)).Distinct().Order();

        Assert.Equal(possible, string.Join(' ', seen));
    }

    [Theory]
    [InlineData(Rarity.Rare, "Rare Epic")]
    [InlineData(Rarity.Legendary, "Legendary")]
    public void AChestKeepsToItsOddsAndItsPromise(Rarity min, string possible)
    {
        // The weights run from Common to Legendary. A minimum of Rare leaves the two weights of
        // 50. Legendary weighs 0 and is still given when it is the minimum, because the promise
        // outranks the odds.
        var seen = Enumerable.Range(0, 100).Select(_ => LootRoller.RollFromOdds([9f, 9f, 50f, 50f, 0f], min, m_Rng)).Distinct().Order();

        Assert.Equal(possible, string.Join(' ', seen));
    }

    /// <summary>Daily runs and resumed floors depend on every draw and on their order.</summary>
    [Fact]
    public void ASeedAlwaysGivesTheSameLoot()
    {
        var rng = new Rng(123);
        var context = new LootContext
        {
            ClassId = "witch", ItemLevel = 30, Act = 6, FromBoss = true, BossId = "osric", SetsAllowed = true, Rng = rng,
        };
        Assert.Equal("rime_seer_helm shield,xp,damage", Describe(LootRoller.RollGear(context, gloomTier: 1)!));
        Assert.Equal("u_frostfang_circlet energy,skill,dr", Describe(LootRoller.RollGear(context, gloomTier: 1)!));
        Assert.Equal("signet ", Describe(LootRoller.RollGear(context, gloomTier: 1)!));

        // The weapon uses the same generator after three gear rolls, so one more or one fewer draw
        // in any of them changes this result too.
        var weapon = WeaponRolls.RollSeeded(act: 6, Rarity.Epic, rng, gloomTier: 1, itemLevel: 30)!;
        Assert.Equal(("w_frost_bow", "rapid"), (weapon.DefId, weapon.OptionKey));

        static string Describe(ItemInstance item) => $"{item.DefId} {string.Join(',', item.Affixes.Select(affix => affix.AffixId))}";
    }

    [Theory]
    [InlineData(2, 9)]
    [InlineData(8, 60)]
    public void GearFitsItsHeroAndTheDepth(int act, int itemLevel)
    {
        var context = new LootContext { ClassId = "witch", ItemLevel = itemLevel, Act = act, MagicFind = 2f, Rng = m_Rng };
        var items = Enumerable.Range(0, 500).Select(_ => LootRoller.RollGear(context, gloomTier: 0)!).ToList();
        var rows = items.ConvertAll(item => ContentDB.Items[item.DefId!]);

        Assert.DoesNotContain(rows, row => row.IsSet || row.IsExclusive || row.MinItemLevel > itemLevel || row.ClassId is not (null or "witch"));
        Assert.All(items, item => Assert.Distinct(item.Affixes.Select(affix => ContentDB.Affixes[affix.AffixId].Stat)));
        // The affix count is the rarity's numeric value, capped at 3, so Legendary gear has no
        // more affixes than Rare gear of value 3 or above would.
        Assert.All(items, item => Assert.Equal(Math.Min(3, (int)item.Rarity), item.Affixes.Count));
        // The rolls must cover each equipment slot, and GearSlots.Equipment must itself be in
        // ascending order to match the sorted side.
        Assert.Equal(GearSlots.Equipment, rows.Select(row => row.Slot).Distinct().Order());
    }

    [Fact]
    public void ARelicThatWasFoundOnceComesMoreSeldom()
    {
        string found = ContentDB.Items.All.First(item => item.ExclusiveTo == "rift_veil").Id;
        Profile.Data.SetFlag("rift.found." + found);
        var context = new LootContext { ItemLevel = 5, Rng = m_Rng };
        var relics = Enumerable.Range(0, 1000)
            .CountBy(_ => LootRoller.RollExclusiveGear("rift_veil", context)!.DefId!).ToDictionary();

        // A relic not yet found should come roughly three times as often as the found one. The
        // range leaves room for chance in 1000 draws.
        Assert.All(relics.Where(relic => relic.Key != found), relic => Assert.InRange(relic.Value / (float)relics[found], 2.2f, 4.2f));
        Assert.Null(LootRoller.RollExclusiveGear("crypts", context));
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(9, 3, 19)]
    [InlineData(40, 8, 63)]
    public void LootOutsideARunFollowsTheDeepestFloor(int bestFloor, int act, int itemLevel)
    {
        Profile.Data.SubmitRecord("best_floor", bestFloor);

        Assert.Equal(act, LootRoller.ProfileAct());
        Assert.Equal(itemLevel, LootRoller.ProfileItemLevel("knight"));
    }
}
