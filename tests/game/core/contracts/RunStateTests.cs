/*
 * Guards the saved form of a run: the exact text of a fresh one, the round trip of a played one,
 * and the reading of text whose keys differ from today's. All of it goes through Json.Write and
 * Json.Read, and the comparisons are made on text, so names, order and defaults all count. A field
 * added to RunState and written by default must be added to FreshRun too.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RunStateTests
{
    /// <summary>Players' saved runs hold these keys: renaming a field loses what it held.</summary>
    private const string FreshRun = """
        {"Config":{"ClassId":"knight","Seed":0,"Mode":0,"GloomTier":0},"Act":1,"FloorInAct":1,"GlobalFloor":0,"BiomePath":[],
        "FloorSeed":0,"Gold":0,"Shards":0,"EmberShards":{},"Gems":0,"LootBag":[],"Blessings":{},"RunUpgrades":{},
        "WeaponIds":[null,null],"WeaponInstances":[null,null],"ActiveWeaponSlot":0,"FlaskCharges":1,"Keys":0,"Sigils":0,
        "HpFraction":1.0,"ShieldFraction":1.0,"Energy":-1.0,
        "ReviveUsed":false,"WatchedRewardedThisRun":false,"BoonRerollUsed":false,"ShopRerollUsed":false,
        "Kills":0,"EliteKills":0,"BossKills":0,"RoomsCleared":0,"ElapsedSeconds":0.0,"XpGained":0,"StartLevel":0,
        "SecretsFound":[],"Prayers":0,"HitThisFloor":false,"SecretMiniPlanned":false,"SecretMiniFloors":[],"SecretMinisMet":[],
        "SecretMinisSlain":[],"RiftPlanned":false,"RiftFloor":-1,"RiftStage":0,"WyrmHunted":false,"IsActOver":false,"SecondWindsUsed":0,"PhoenixesUsed":0,"Curses":{},"PotionEffects":[],
        "Id":"","FloorsEntered":0,"TimesContinued":0,"BoonDue":0,"BoonPromised":0,"Marks":[],"Friends":[]}
        """;

    /// <summary>
    /// The line breaks in FreshRun are there for reading only and are removed before the
    /// comparison.
    /// </summary>
    [Fact]
    public void AFreshRunIsSavedUnderTheKnownKeys() =>
        Assert.Equal(FreshRun.ReplaceLineEndings(""), Json.Write(new RunState()));

    [Fact]
    public void APlayedRunComesBackAsItWasSaved()
    {
        // Config is filled in place, so what is not named here keeps its default. The upgrade key
        // of five billion does not fit an int, so it proves that keys keep 64 bits.
        var run = new RunState
        {
            Config = { Mode = RunMode.Daily, Seed = -7 },
            BiomeId = "crypts",
            LootBag = [new ItemInstance { Uid = 12 }],
            RunUpgrades = { [5_000_000_000] = 2 },
            WeaponInstances = [null, new WeaponInstance { DefId = "w_veyl_scythe" }],
            RiftStage = RiftStage.Closed,
            HpFraction = 0.37f,
        };

        string saved = Json.Write(run);

        Assert.Contains("\"RunUpgrades\":{\"5000000000\":2}", saved);
        Assert.Contains("\"WeaponInstances\":[null,{\"DefId\":\"w_veyl_scythe\"", saved);
        // Comparing two written texts would miss a value that writing itself drops, hence the two
        // checks above.
        Assert.Equal(saved, Json.Write(Json.Read<RunState>(saved)));
    }

    /// <summary>
    /// The unknown key is passed over and the two weapon slots stay. A saved list of one replaces
    /// the default list instead of filling it, which leaves one slot.
    /// </summary>
    [Theory]
    [InlineData("""{"FromALaterVersion":1}""", 2)]
    [InlineData("""{"WeaponIds":["w_veyl_scythe"]}""", 1)]
    public void MissingKeysKeepTheirDefaultsAndPresentOnesReplaceThem(string saved, int weaponSlots)
    {
        var run = Json.Read<RunState>(saved)!;

        Assert.Equal((weaponSlots, 1, -1), (run.WeaponIds.Length, run.FlaskCharges, run.RiftFloor));
    }
}
