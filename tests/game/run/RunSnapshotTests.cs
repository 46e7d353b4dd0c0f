/*
 * Checks how a run is turned into text and back. One test fixes the exact text of a run; the
 * others pass hand-written texts through RunSnapshot.Deserialize and look at what survives. Damage
 * within a readable text is mended, while a text that cannot be read gives null and a warning. The
 * mending leans on the game's content, so the constructor loads that before any test.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;

namespace Veyldrift.Tests;

public sealed class RunSnapshotTests : GameTest
{
    /// <summary>
    /// The line breaks serve only the reader: the test strips them before comparing, so a line may
    /// break only between tokens and must carry no trailing space. Field order and number format
    /// count too, as the comparison is of the whole text.
    /// </summary>
    private const string NewRun =
        """
        {"Config":{"ClassId":"knight","Seed":7,"Mode":0,"GloomTier":0},"Act":1,"FloorInAct":1,"GlobalFloor":0,"BiomeId":"crypts",
        "BiomePath":["crypts"],"FloorSeed":5,"Gold":0,"Shards":0,"EmberShards":{},"Gems":0,"LootBag":[],"Blessings":{},
        "RunUpgrades":{"12":1},"WeaponIds":["w_katana",null],"WeaponInstances":[{"DefId":"w_katana","Rarity":1,"ItemLevel":3,
        "Affixes":[{"AffixId":"damage","Value":0.1}],"SourceUid":0,"Upgrade":0},null],"ActiveWeaponSlot":0,"FlaskCharges":1,"Keys":0,"Sigils":0,"HpFraction":1.0,
        "ShieldFraction":0.25,"Energy":-1.0,"ReviveUsed":false,"WatchedRewardedThisRun":false,"BoonRerollUsed":false,"ShopRerollUsed":false,
        "Kills":0,"EliteKills":0,"BossKills":0,"RoomsCleared":0,"ElapsedSeconds":61.5,"XpGained":0,"StartLevel":0,"SecretsFound":[],"Prayers":0,
        "HitThisFloor":false,"SecretMiniPlanned":false,"SecretMiniFloors":[],"SecretMinisMet":[],"SecretMinisSlain":[],"RiftPlanned":false,
        "RiftFloor":-1,"RiftStage":0,"WyrmHunted":false,"IsActOver":false,"SecondWindsUsed":0,"PhoenixesUsed":0,"Curses":{},"PotionEffects":[],
        "Id":"","FloorsEntered":0,"TimesContinued":0,"BoonDue":0,"BoonPromised":0,"Marks":[],"Friends":[]}
        """;

    public RunSnapshotTests() => ContentDB.EnsureInitialized();

    // Players keep such texts in their profiles.
    [Fact]
    public void ARunIsWrittenInItsFixedFormAndReadBackExactly()
    {
        // Fields left out here appear in NewRun with their defaults, such as Act 1, HpFraction 1.0
        // and Energy -1.0. A new or renamed field, or a changed default, therefore fails this
        // test.
        var run = new RunState
        {
            Config = { Seed = 7 }, BiomeId = "crypts", BiomePath = ["crypts"], FloorSeed = 5,
            ShieldFraction = 0.25f, ElapsedSeconds = 61.5f, RunUpgrades = { [12] = 1 }, WeaponIds = ["w_katana", null],
            WeaponInstances =
                [new() { DefId = "w_katana", Rarity = Rarity.Uncommon, ItemLevel = 3, Affixes = [new("damage", 0.1f)] }, null],
        };

        string json = RunSnapshot.Serialize(run)!;
        Assert.Equal(NewRun.ReplaceLineEndings(""), json);
        // Compares texts rather than objects: whatever reading lost or altered would show up in
        // the second writing.
        Assert.Equal(json, RunSnapshot.Serialize(RunSnapshot.Deserialize(json)));
    }

    /// <summary>
    /// A fragment must be contiguous and in written field order, so two rows share the rift_gone
    /// text to see both ends of one repair. Numbers are pulled into range (Act 12 becomes 8), lists
    /// are sorted and freed of duplicates ([9,-1,5,9] becomes [5,9]), and a known boon is capped
    /// (99 becomes 2) while an unknown one keeps its count.
    /// </summary>
    [Theory]
    [InlineData("""{"Act":12,"FloorInAct":0}""", """ "Act":8,"FloorInAct":1,""")]
    [InlineData("""{"BiomeId":"hollow","Act":7,"GlobalFloor":27}""", """ "Act":8,"FloorInAct":1,"GlobalFloor":31,""")]
    [InlineData("""{"HpFraction":"NaN","ShieldFraction":-0.5}""", """ "HpFraction":1.0,"ShieldFraction":0.0,""")]
    [InlineData("""{"HpFraction":0.0,"Energy":"Infinity"}""", """ "HpFraction":0.05,"ShieldFraction":1.0,"Energy":-1.0,""")]
    [InlineData("""{"Config":{"ClassId":"","GloomTier":50}}""", """ "Config":{"ClassId":"knight","Seed":1,"Mode":0,"GloomTier":10},""")]
    [InlineData("""{"SecretMiniFloors":[9,-1,5,9]}""", """ "SecretMiniFloors":[5,9],""")]
    [InlineData("""{"BiomePath":["crypts","rift_veil","mire"]}""", """ "BiomeId":"mire","BiomePath":["crypts","mire"],""")]
    [InlineData("""{"BiomeId":"rift_gone","RiftStage":1,"BiomePath":["wood"]}""", """ "RiftStage":2,""")]
    [InlineData("""{"BiomeId":"rift_gone","RiftStage":1,"BiomePath":["wood"]}""", """ "BiomeId":"wood","BiomePath":["wood"],""")]
    [InlineData("""{"RiftStage":9,"RiftFloor":5,"RiftBiomeId":"gone"}""", """ "RiftFloor":-1,"RiftBiomeId":"gone","RiftStage":3,""")]
    [InlineData("""{"LootBag":[null,{"DefId":""},{"DefId":"helm"}],"Gold":-5}""", """ "LootBag":[{"Uid":0,"DefId":"helm",""")]
    [InlineData("""{"Blessings":{"b_ricochet":99,"b_gone":1}}""", """ "Blessings":{"b_ricochet":2,"b_gone":1},""")]
    [InlineData("""{"Curses":{"chest":null}}""", """ "Curses":{}""")]
    [InlineData("""{"Friends":[null,{"Device":"d","Run":{"Gold":-5,"Friends":[{}]}}]}""", """ "Friends":[{"Device":"d","Run":{""")]
    [InlineData("""{"Friends":[{"GoldTaken":-5,"Run":{"Gold":5,"Friends":[{}]}}]}""", """ "Friends":[]},"GoldTaken":0,""")]
    [InlineData("""{"WeaponIds":["w_katana"],"Unknown":[{}],"Gold":null}""", """ "WeaponIds":["w_katana",null],""")]
    public void WhatAnOldOrDamagedTextHoldsIsRepaired(string stored, string expected)
    {
        string repaired = RunSnapshot.Serialize(RunSnapshot.Deserialize(stored))!;

        // A raw literal cannot open with a quote of its own, hence the padding that Trim removes.
        Assert.Contains(expected.Trim(), repaired);
    }

    /// <summary>
    /// The text names no run seed either, so the expected value uses the default of 1.
    /// </summary>
    [Fact]
    public void AMissingFloorSeedIsThatOfItsFloor() =>
        Assert.Equal(RunMath.FloorSeed(1, 6), RunSnapshot.Deserialize("""{"GlobalFloor":6}""")!.FloorSeed);

    /// <summary>
    /// The last row marks the border to repair: a null count among the blessings spoils the whole
    /// text, whereas a null among the curses is merely dropped.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("{\"Act\":")]
    [InlineData("""{"Act":"first"}""")]
    [InlineData("""{"Blessings":{"b_ricochet":null}}""")]
    public void AnUnreadableTextIsNoRun(string? stored)
    {
        ExpectFault("unreadable");
        Assert.Null(RunSnapshot.Deserialize(stored));
        Assert.False(RunSnapshot.IsValid(stored));
    }

    [Fact]
    public void AskingAgainForTheSameTextReadsItOnlyOnce()
    {
        // Built from a span, this is a new string object and not the shared literal, so no earlier
        // call can have met this very instance.
        string broken = new("{]".AsSpan());
        for (int i = 0; i < 5; i++)
            Assert.False(RunSnapshot.IsValid(broken));
        // Five questions and one warning: a failed reading is remembered as well.
        Assert.Single(Warnings);
    }
}
