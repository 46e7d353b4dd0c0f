using System.Text.Json;
using Veyldrift.Data;

namespace Veyldrift.Save;

/// <summary>Brings older profiles up to today's rules. A one-time step marks itself done with a flag; one that fails runs again.</summary>
public static class SaveMigrations
{
    public const string ProgressResetFlag = "migr.progress_reset";
    public const string ProgressResetNoticeFlag = "migr.progress_reset_notice";
    public const string WeaponsMeltedFlag = "migr.weapon_items_melted";
    public const string WeaponsNoticeFlag = "migr.weapon_items_notice";
    public const string MeltedShardsCounter = "migr.weapon_items.shards";
    public const string MeltedCountCounter = "migr.weapon_items.count";
    public const string AudioDefaultsFlag = "migr.audio_defaults_037";

    private const float FirstMusicVolume = 0.7f;
    private const float FirstSfxVolume = 0.9f;

    private static readonly string[] s_RemovedUniques = ["u_oathkeeper", "u_windpiercer", "u_nightfang", "u_gorefeast"];

    /// <summary>Whether the id is of a gear item from the time when weapons were gear.</summary>
    public static bool IsRemovedWeaponItem(string? defId) =>
        defId is not null
        && (defId.StartsWith("it_w_", StringComparison.Ordinal) || defId.EndsWith("_weapon", StringComparison.Ordinal)
            || s_RemovedUniques.Contains(defId));

    /// <summary>The record to keep: a new one when its progress was wiped. What a file leaves out has its default already.</summary>
    internal static SaveData Migrate(SaveData data)
    {
        if (data.ProgressEpoch < Profile.CurrentEpoch)
            data = WipeProgress(data);

        if (data.Version < SaveData.CurrentVersion)
        {
            var settings = data.Settings;
            if (Maths.NearlyEqual(settings.MusicVolume, FirstMusicVolume) && Maths.NearlyEqual(settings.SfxVolume, FirstSfxVolume))
                ResetVolumes(settings);
            data.Version = SaveData.CurrentVersion;
        }

        DropEmptyEntries(data);
        RunOnce(data, WeaponsMeltedFlag, "Weapon item", MeltWeaponItems);
        RunOnce(data, AudioDefaultsFlag, "Audio volume", static data => ResetVolumes(data.Settings));
        return data;
    }

    /// <summary>Empty entries of an edited or damaged profile would make whoever goes through its lists stumble.</summary>
    private static void DropEmptyEntries(SaveData data)
    {
        List<string>[] lists = [data.Flags, data.OwnedSkins, data.OwnedPets, data.Achievements.Unlocked, data.Achievements.Claimed, data.Achievements.Reported];
        foreach (var list in lists)
            list.RemoveAll(string.IsNullOrEmpty);
        foreach (var hero in data.Classes.Values.OfType<ClassSave>())
            hero.Items.RemoveAll(static item => item is null);
        data.Daily.DailyMissions.RemoveAll(static mission => mission is null);
        data.Daily.WeeklyMissions.RemoveAll(static mission => mission is null);
        data.GuestRuns.RemoveAll(static run => run is null);
    }

    /// <summary>Keeps what belongs to the player and the device, and what was paid for.</summary>
    private static SaveData WipeProgress(SaveData old)
    {
        var fresh = Profile.NewRecord();
        if (old.CreatedUtc > 0)
            fresh.CreatedUtc = old.CreatedUtc;
        if (old.PlayerId.Length > 0)
            fresh.PlayerId = old.PlayerId;
        if (old.Pass.Premium)
            fresh.Pass = new PassSave { SeasonId = old.Pass.SeasonId, Premium = true };
        fresh.Settings = old.Settings;
        fresh.Monetization = old.Monetization;

        // Who never played has lost nothing, and counts as told.
        bool hasPlayed = old.SessionCount > 1 || old.TotalPlaySeconds > 0 || old.Classes.Count > 0;
        fresh.SetFlag(hasPlayed ? ProgressResetFlag : ProgressResetNoticeFlag);
        Log.Info($"[Profile] Progress epoch {old.ProgressEpoch} -> {Profile.CurrentEpoch}: progress wiped, settings kept.");
        return fresh;
    }

    private static void RunOnce(SaveData data, string doneFlag, string name, Action<SaveData> step)
    {
        if (data.HasFlag(doneFlag))
            return;

        try
        {
            step(data);
            data.SetFlag(doneFlag);
        }
        catch (Exception exception)
        {
            Log.Error($"[Profile] {name} migration failed: {exception}");
        }
    }

    private static void ResetVolumes(SettingsSave settings) =>
        (settings.MusicVolume, settings.SfxVolume) = (SettingsSave.DefaultMusicVolume, SettingsSave.DefaultSfxVolume);

    /// <summary>Weapon items come from a time with one bag for all classes, which is now the selected class's.</summary>
    private static void MeltWeaponItems(SaveData data)
    {
        var melted = data.Inventory.FindAll(item => IsRemovedWeaponItem(item?.DefId));
        foreach (var worn in data.Classes.Values.OfType<ClassSave>().Select(hero => hero.Equipped))
        {
            worn.Remove(GearSlot.Weapon);
            foreach (var slot in worn.Keys.Where(slot => melted.Exists(item => item.Uid == worn[slot])).ToArray())
                worn.Remove(slot);
        }

        var lentLevels = ReadRunUpgrades(data.ActiveRunJson);
        long shards = 0;
        foreach (var item in melted)
        {
            data.Inventory.Remove(item);
            data.Counters.Remove(ItemMath.PityKey(item.Uid));
            item.Upgrade = Math.Max(0, item.Upgrade - Math.Max(0, lentLevels.GetValueOrDefault(item.Uid)));
            shards += ItemMath.RefundValue(item);
        }

        if (melted.Count == 0)
        {
            data.SetFlag(WeaponsNoticeFlag);
            return;
        }

        // A refund, not earnings: it passes by the wallet's counters and events.
        string currency = CurrencyIds.Of(CurrencyType.Shards);
        data.Currencies[currency] = data.Currencies.GetValueOrDefault(currency) + shards;
        data.AddCounter(MeltedShardsCounter, shards);
        data.AddCounter(MeltedCountCounter, melted.Count);
        Log.Info($"[Profile] Weapon items removed: {melted.Count} item(s) melted down for {shards} Ashen Shards.");
    }

    /// <summary>The levels that the saved run's smith added, by item uid. They last for the run only and earn no refund.</summary>
    private static Dictionary<long, int> ReadRunUpgrades(string? runJson)
    {
        Dictionary<long, int> levels = [];
        try
        {
            if (string.IsNullOrEmpty(runJson) || !Json.ReadTree(runJson).TryGetProperty("RunUpgrades", out var upgrades)
                || upgrades.ValueKind != JsonValueKind.Object)
                return levels;

            foreach (var entry in upgrades.EnumerateObject())
            {
                if (long.TryParse(entry.Name, out long uid) && entry.Value.ValueKind == JsonValueKind.Number
                    && entry.Value.TryGetInt64(out long count))
                    levels[uid] = checked((int)count);
            }

            return levels;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or OverflowException)
        {
            Log.Warning($"[Profile] Could not read the run upgrades of the saved run: {exception.Message}");
            return [];
        }
    }
}
