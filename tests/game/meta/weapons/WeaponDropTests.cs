/*
 * Checks the rules for dropping, rolling and improving weapons, mostly by drawing many and judging
 * the whole lot. The generator has a fixed seed and xUnit builds a new instance for each test, so
 * results repeat, but an added or moved roll shifts the ones after it. Drop asks for a plain drop
 * with the extra chances at zero, and Row finds the content row behind it. Tests that need the
 * memory of recent drops register a fake run first.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class WeaponDropTests : ContentTest
{
    /// <summary>
    /// The limits below are shares of this number: a fortieth is 15 and a thirtieth is 20.
    /// </summary>
    private const int Drops = 600;

    private readonly Rng m_Rng = new(1);

    [Fact]
    public void DropsSuitTheActAndNeverGiveAwayAStartingOrRiftWeapon()
    {
        // The list is made at once, since a lazy sequence would roll new weapons each time it is
        // read.
        var rows = Enumerable.Range(0, Drops).Select(_ => Row(Drop(act: 2))).ToList();
        var starting = ContentDB.Classes.All.Select(hero => hero.StartingWeaponId);

        Assert.DoesNotContain(rows, row => row.MinAct > 2 || row.IsExclusive || row.Rarity > Rarity.Rare || starting.Contains(row.Id));
    }

    [Fact]
    public void WhatTheHeroHoldsOrHasJustSeenDropsSeldom()
    {
        // These first two counts are taken before a run exists, so they differ only in the held
        // weapon.
        int fresh = Enumerable.Range(0, Drops).Count(_ => Drop(act: 1).DefId == "w_warclub");
        int held = Enumerable.Range(0, Drops).Count(_ => Drop(act: 1, held: "w_warclub").DefId == "w_warclub");
        // From here on a run is under way, and what has just dropped counts against dropping
        // again.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState());
        var inRun = Enumerable.Range(0, Drops).Select(_ => Drop(act: 1).DefId).ToList();
        // Pairs each drop with the one after it, so 600 drops give 599 pairs.
        int repeats = inRun.Zip(inRun.Skip(1)).Count(pair => pair.First == pair.Second);

        // Holding the club must cut its share to less than a quarter: with 40 fresh ones, at most
        // 9 may come while it is held.
        Assert.True(held * 4 < fresh, $"{held} of {fresh}");
        Assert.True(repeats < Drops / 40, $"{repeats} repeats");
    }

    [Fact]
    public void AFriendsFindsDoNotMakeAHeroForgetItsOwn()
    {
        Fake.Register<IRunService>().Answers("InRun", true).Answers(nameof(IRunService.HostRun), new RunState());
        FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState());
        List<string?> found = [];
        for (int i = 0; i < Drops; i++)
        {
            // Party.Act decides whose drop this is until the scope ends. The two players
            // alternate, so with one memory for both, the friend's finds would push out the hero's
            // own and repeats would rise.
            using (Party.Act(Party.Own))
                found.Add(Drop(act: 1).DefId);
            using (Party.Act(Party.Friend))
                Drop(act: 1);
        }

        int repeats = found.Zip(found.Skip(1)).Count(pair => pair.First == pair.Second);
        Assert.True(repeats < Drops / 30, $"{repeats} repeats");
    }

    /// <summary>
    /// Out of 100 rolls, 0 or 100 options mean never or always. Rare gets none even with an extra
    /// chance of 0.8, and a mythic request for this katana is lowered to legendary.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Rare, Rarity.Rare, 0)]
    [InlineData(Rarity.Epic, Rarity.Epic, 100)]
    [InlineData(Rarity.Mythic, Rarity.Legendary, 100)]
    public void OnlyFineWeaponsHaveAnOptionAndMythicOnesBelongToRifts(Rarity asked, Rarity given, int options)
    {
        var rolls = Enumerable.Range(0, 100)
            .Select(_ => WeaponRolls.Create(ContentDB.Weapons["w_katana"], asked, 12, m_Rng, extraOptionChance: 0.8f)).ToList();

        Assert.Equal(options, rolls.Count(roll => roll.OptionKey is not null));
        Assert.All(rolls, roll => Assert.Equal(given, roll.Rarity));
    }

    [Fact]
    public void EveryAffixAndOptionIsOfUseToItsWeapon()
    {
        foreach (var weapon in ContentDB.Weapons.All)
        {
            for (int i = 0; i < 5; i++)
            {
                var rolled = WeaponRolls.Create(weapon, Rarity.Legendary, 20, m_Rng)!.Resolved!;
                var option = rolled.OptionKey is null ? null : ContentDB.WeaponOptions[rolled.OptionKey];
                // No option is fine, but one that was rolled must fit the weapon.
                Assert.True(option is null || option.Fits(weapon), $"{weapon.Id}: {option?.Id}");
                // An option may trade damage for something else, but the finished weapon keeps at
                // least 60% of its row's damage.
                Assert.True(rolled.Damage >= weapon.Damage * 0.6f, $"{weapon.Id}: {rolled.Damage} of {weapon.Damage}");
            }
        }
    }

    [Theory]
    [InlineData("w_gravewarden_sawdisc", "atkspd")]
    [InlineData("w_whalers_harpoon", "w_force")]
    [InlineData("w_rift_shardglass", "w_ruin")]
    public void NoWeaponGetsABonusOfWhichItCanMakeNothing(string weapon, string affix)
    {
        // Legendary quality and 200 rolls give the unwanted affix plenty of chances to turn up.
        var rolls = Enumerable.Range(0, 200).Select(_ => WeaponRolls.Create(ContentDB.Weapons[weapon], Rarity.Legendary, 12, m_Rng));

        Assert.DoesNotContain(affix, rolls.SelectMany(roll => roll.Affixes).Select(roll => roll.AffixId));
    }

    [Fact]
    public void ARiftGivesItsOwnWeaponsAsTheyWereMeant()
    {
        List<WeaponDef> own = [];
        WeaponRolls.ExclusivesOf("rift_veil", own);
        // The last argument names the wanted weapon, which comes back with the rarity of its own
        // row.
        var roll = WeaponRolls.RollExclusive("rift_veil", 10, m_Rng, own[^1].Id)!;

        Assert.Equal((own[^1].Id, own[^1].Rarity), (roll.DefId, roll.Rarity));
        // The katana does not belong to this rift, so the wish is ignored and one of the rift's
        // own weapons is given.
        Assert.Contains(WeaponRolls.RollExclusive("rift_veil", 10, m_Rng, "w_katana")!.DefId, own.Select(weapon => weapon.Id));
        // A place without exclusive weapons yields null, which callers have to expect.
        Assert.Null(WeaponRolls.RollExclusive("crypts", 10, m_Rng));
    }

    [Fact]
    public void TheSmithImprovesAWeaponFiveTimes()
    {
        // A negative upgrade counts as none: of nine tries five succeed and end at +5, instead of
        // seven climbing up from -2.
        var roll = new WeaponInstance { DefId = "w_katana", Upgrade = -2 };
        float plain = roll.Resolved!.Damage;
        int improved = Enumerable.Range(0, 9).Count(_ => WeaponRolls.Improve(roll));

        Assert.Equal((5, 5, false), (improved, roll.Upgrade, WeaponRolls.CanImprove(roll)));
        // Five steps of 8% make 1.4 times the damage, measured against the weapon at -2, which
        // therefore has no penalty.
        Assert.Equal(1.4f, roll.Resolved!.Damage / plain, 0.001f);
    }

    private static WeaponDef Row(WeaponInstance roll) => ContentDB.Weapons[roll.DefId!];

    /// <summary>
    /// Gloom, magic find and the extra option chance are zero, so that only the act, the held
    /// weapon and the memory of the run make a difference.
    /// </summary>
    private WeaponInstance Drop(int act, string? held = null) =>
        WeaponRolls.RollDrop(act, Rarity.Common, m_Rng, gloomTier: 0, magicFind: 0f, itemLevel: 1, held, null, extraOptionChance: 0f)!;
}
