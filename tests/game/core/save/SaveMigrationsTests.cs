/*
 * Runs old save data through SaveMigrations.Migrate and checks what is dropped, converted or
 * filled in. Each test builds a SaveData in code or reads one from JSON, migrates it and inspects
 * the returned object. The cases cover an outdated progress epoch, weapon items turned into
 * shards, and a version 1 file with nulls and missing fields.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class SaveMigrationsTests : GameTest
{
    [Theory]
    [InlineData(1, "migr.progress_reset_notice")]
    [InlineData(2, "migr.progress_reset")]
    public void AnOldEpochLosesItsProgressButNotWhatWasPaidFor(int sessions, string flag)
    {
        var old = new SaveData { ProgressEpoch = 2, SessionCount = sessions, Pass = { SeasonId = "s1", Xp = 900, Premium = true } };
        old.Currencies["gold"] = 5;
        old.Settings.LeftHanded = true;

        var fresh = SaveMigrations.Migrate(old);

        Assert.Empty(fresh.Currencies);
        Assert.Equal((3, old.PlayerId, true), (fresh.ProgressEpoch, fresh.PlayerId, fresh.Settings.LeftHanded));
        Assert.Equal(("s1", 0, true), (fresh.Pass.SeasonId, fresh.Pass.Xp, fresh.Pass.Premium));
        // The comparison includes order: the reset flag comes first, and the session count decides
        // which of the two it is.
        Assert.Equal([flag, "migr.weapon_items_notice", "migr.weapon_items_melted", "migr.audio_defaults_037"], fresh.Flags);
    }

    /// <summary>
    /// Upgrade 3 melts to 6 shards; taking off the 2 levels the run added gives 5. Entries with a
    /// bad key or a fractional level are skipped silently, while a run that isn't an object, or a
    /// level beyond int, costs one warning and subtracts nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"RunUpgrades":{"17":2,"x":1,"18":1.5}}""", 5, 0)]
    [InlineData("""{"Act":2}""", 6, 0)]
    [InlineData("[]", 6, 1)]
    [InlineData("""{"RunUpgrades":{"17":99999999999}}""", 6, 1)]
    public void WeaponItemsMeltOnceWithoutTheLevelsOfTheRunsSmith(string run, long shards, int warnings)
    {
        var data = new SaveData { ProgressEpoch = 3, SelectedClass = "ranger", ActiveRunJson = run, Counters = { ["pity.17"] = 2 } };
        data.Inventory.Add(new ItemInstance { Uid = 17, DefId = "it_w_bow", Rarity = Rarity.Rare, Upgrade = 3 });
        data.Inventory.Add(new ItemInstance { Uid = 18, DefId = "u_nightfang_ring" });
        data.GetClass("ranger").Equipped = new() { [GearSlot.Helm] = 17, [GearSlot.Ring] = 18 };
        // No item has uid 19, yet this weapon slot must be emptied as well.
        data.GetClass("mage").Equipped[GearSlot.Weapon] = 19;

        // Migrating twice proves the melt isn't repeated: shards and count would double otherwise.
        SaveMigrations.Migrate(SaveMigrations.Migrate(data));

        Assert.Equal(18, Assert.Single(data.Inventory).Uid);
        Assert.Equal([GearSlot.Ring], data.Classes.Values.SelectMany(hero => hero.Equipped.Keys));
        Assert.Equal((shards, warnings), (data.Currencies["shards"], Warnings.Count()));
        // Comparing the whole dictionary also proves that pity.17 went away with its item.
        Assert.Equal(
            new Dictionary<string, long> { ["migr.weapon_items.shards"] = shards, ["migr.weapon_items.count"] = 1 }, data.Counters);
    }

    [Fact]
    public void AFirstVersionFileWithGapsReadsWithTodaysDefaults()
    {
        const string json = """
            {"Version":1,"ProgressEpoch":3,"Gone":1,"Flags":[null,"migr.audio_defaults_037",""],"Daily":{"DailyMissions":[null],"WeeklyMissions":null},"GuestRuns":[null],
             "Classes":{"knight":{"Items":null,"Equipped":{"Ring":4}},"lost":null},"Settings":{"MusicVolume":0.7,"SfxVolume":0.9}}
            """;

        var data = SaveMigrations.Migrate(Json.Read<SaveData>(json)!);

        // Both volumes are replaced although the file already carries the audio flag; FpsCap is
        // absent from the file and takes its default.
        Assert.Equal((2, 0.8f, 0.7f, 144), (data.Version, data.Settings.MusicVolume, data.Settings.SfxVolume, data.Settings.FpsCap));
        Assert.Equal((4, 0), (data.GetClass("knight").EquippedUid(GearSlot.Ring), data.TotalItems()));
        Assert.Empty(data.Daily.DailyMissions.Concat(data.Daily.WeeklyMissions));
        Assert.Empty(data.GuestRuns);
        Assert.DoesNotContain(data.Flags, string.IsNullOrEmpty);
        Assert.Empty(Errors);
    }
}
