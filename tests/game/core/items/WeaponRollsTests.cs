/*
 * Follows a rolled weapon from its stored form to the one that is fought with. WeaponInstance
 * holds the roll, its Resolved property builds a weapon from the definition in ContentDB, and
 * WeaponRolls repairs the slots of a run and passes leftover bonuses to the hero. The constructor
 * fills ContentDB first, because the rolls name their weapons by id.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class WeaponRollsTests : GameTest
{
    public WeaponRollsTests() => ContentDB.EnsureInitialized();

    /// <summary>
    /// Two upgrades give 1.16, and nine give 1.4, less than 8% each. What Rare adds depends on the
    /// weapon: 1.18 for the rusty sword at level 1, but 1.044 for the katana even at level 20.
    /// </summary>
    [Theory]
    [InlineData("w_katana", Rarity.Common, 1, 0, 1f)]
    [InlineData("w_katana", Rarity.Rare, 20, 0, 1.044f)]
    [InlineData("w_rusty_sword", Rarity.Rare, 1, 2, 1.18f * 1.16f)]
    [InlineData("w_rusty_sword", Rarity.Common, 99, 9, 1.12f * 1.4f)]
    public void RarityItemLevelAndTheSmithScaleTheDamage(string id, Rarity rarity, int itemLevel, int upgrade, float factor)
    {
        var weapon = new WeaponInstance { DefId = id, Rarity = rarity, ItemLevel = itemLevel, Upgrade = upgrade }.Resolved!;

        Assert.Equal(factor, weapon.Damage / weapon.Base.Damage, 0.0001f);
    }

    [Fact]
    public void AffixesAndTheOptionChangeACopyThatLastsUntilItIsInvalidated()
    {
        var roll = new WeaponInstance
        {
            DefId = "w_throwing_knives", OptionKey = "twin",
            Affixes = [new("damage", 0.5f), new("atkspd", 1f), new("fire", 9f), new("gone", 9f)],
        };

        var weapon = roll.Resolved!;
        // The base keeps its damage of 5, since the roll works on a copy; an affix with an unknown
        // key is passed over.
        Assert.Equal((5f, 6f, 4.4f), (weapon.Base.Damage, weapon.Damage, weapon.AttacksPerSecond));
        Assert.Equal(weapon.Base.ProjectileCount + 1, weapon.ProjectileCount);

        roll.DefId = "w_removed";
        // Resolved keeps its result, so a changed id has no effect until Invalidate is called.
        Assert.Same(weapon, roll.Resolved);
        roll.Invalidate();
        Assert.Null(roll.Resolved);
    }

    /// <summary>
    /// The starting sword is handed out when both slots are empty; beside a valid katana, an
    /// unknown weapon just leaves its slot empty. Where id and roll disagree, the id wins and gets
    /// a new roll, as in the last row, and an id without a roll is given one.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, null, "w_rusty_sword", null)]
    [InlineData("w_gone", "w_gone", "w_katana", null, null, "w_katana")]
    [InlineData("w_rusty_sword", null, "w_katana", "w_throwing_knives", "w_rusty_sword", "w_katana")]
    public void ARunsSlotsHoldOnlyWeaponsThatExist(string? id0, string? roll0, string? id1, string? roll1, string? first, string? second)
    {
        var run = new RunState { WeaponIds = [id0, id1], WeaponInstances = [Roll(roll0), Roll(roll1)] };

        WeaponRolls.SanitizeRun(run);

        Assert.Equal([first, second], run.WeaponIds);
        Assert.Equal([first, second], run.WeaponInstances.Select(held => held?.DefId));
    }

    [Fact]
    public void AnOldSignatureWeaponIsRenewedAndWeaponsThatWereGearAreMelted()
    {
        var run = new RunState
        {
            WeaponIds = ["w_katana"],
            WeaponInstances = [new WeaponInstance { DefId = "w_katana", SourceUid = 7, Upgrade = 9 }],
            LootBag = [new() { DefId = "it_w_axe", Rarity = Rarity.Rare }, new() { DefId = "it_w_bow", Uid = 4 }, new() { DefId = "helm" }],
        };

        WeaponRolls.SanitizeRun(run);

        // The slot gets a signature rusty sword in place of the katana that came from a gear item.
        Assert.Equal(("w_rusty_sword", true), (run.WeaponIds[0], run.WeaponInstances[0]!.IsSignature));
        // The two weapons in the bag turn into 4 shards together, while the helm stays.
        Assert.Equal((4, "helm"), (run.Shards, Assert.Single(run.LootBag).DefId));
    }

    [Fact]
    public void WhatAWeaponDoesNotUseItselfGoesToItsBearer()
    {
        var roll = new WeaponInstance { DefId = "w_rusty_sword", Affixes = [new("damage", 0.5f), new("life", 12f), new("gone", 9f)] };
        var weapon = roll.Resolved!;
        // Set on the resolved weapon itself, to show that HeroMods reads the weapon's own values
        // besides the affixes.
        weapon.Lifesteal = 0.03f;
        List<StatMod> mods = [];

        Assert.True(WeaponRolls.HeroMods(weapon, mods));
        // Damage stays with the weapon and the unknown affix is dropped, which leaves life and
        // lifesteal for the hero.
        Assert.Equal([StatMod.Flat(StatType.MaxHealth, 12f), StatMod.Flat(StatType.Lifesteal, 0.03f)], mods);
        Assert.False(WeaponRolls.HeroMods(WeaponRolls.Ensure(weapon.Base), mods));
    }

    [Fact]
    public void ARunGivesBackTheRollOfTheSameWeaponOnly()
    {
        var run = new RunState();
        run.WeaponInstances[1] = new WeaponInstance { DefId = "w_katana", Rarity = Rarity.Epic };

        // Slot and weapon must both match: another weapon in slot 1 and the katana in slot 0 give
        // null.
        Assert.Same(run.WeaponInstances[1], WeaponRolls.FromRun(run, 1, run.WeaponInstances[1]!.Resolved));
        Assert.Null(WeaponRolls.FromRun(run, 1, ContentDB.Weapons.Get("w_rusty_sword")));
        Assert.Null(WeaponRolls.FromRun(run, 0, ContentDB.Weapons.Get("w_katana")));
    }

    private static WeaponInstance? Roll(string? id) => id is null ? null : new WeaponInstance { DefId = id };
}
