namespace Veyldrift.Save;

/// <summary>
/// The one persistent store. Change <see cref="Data"/> in place, then call <see cref="MarkDirty"/> or <see cref="SaveNow"/>.
/// </summary>
public static partial class Profile
{
    public const int CurrentEpoch = 3;

    private const double SaveDelaySeconds = 2;
    private const int SecondsPerDay = 86400;

    private static SaveFiles s_Files = new();
    private static SaveData? s_Data;

    // Real time at which the first unsaved change was made; none while all is saved.
    private static double? s_DirtySince;

    // Real time of the record that was written last, and of the last one that is known to be on the disk.
    private static double s_WrittenAt = double.NegativeInfinity;
    private static double s_SavedAt = double.NegativeInfinity;

    // None once it has ended and its outcome is known.
    private static Task? s_Writing;

    /// <summary>The profile was loaded or replaced: whoever holds one of its records reads <see cref="Data"/> again.</summary>
    public static event Action? Loaded;

    /// <summary>Whether all changes that were made up to this real time are on the disk.</summary>
    public static bool IsSavedUpTo(double realTime) => s_SavedAt > realTime || (s_DirtySince is null && s_Writing is null);

    /// <summary>Loads on first use; ask <see cref="IsLoaded"/> where that must not happen.</summary>
    public static SaveData Data
    {
        get
        {
            if (s_Data is null)
                Load();
            return s_Data!;
        }
    }

    public static bool IsLoaded => s_Data is not null;

    /// <summary>The last attempt to save did not work. It is repeated until one does.</summary>
    public static bool IsSaveFailing { get; private set; }

    /// <summary>The old profile's files, for a player who lost it: none of them could be read, and a new one has begun.</summary>
    public static IReadOnlyList<string> ReplacedFiles => s_Files.Replaced;

    public static long UtcNow => Clock.UtcNow.ToUnixTimeSeconds();

    public static int UtcDay => (int)(UtcNow / SecondsPerDay);

    public static void Load()
    {
        FinishWriting();
        s_Files = new SaveFiles();
        s_Data = SaveMigrations.Migrate(s_Files.Read() ?? NewRecord());
        s_Data.SessionCount++;
        s_DirtySince = double.NegativeInfinity;
        Loaded.Deliver();
    }

    /// <summary>Saves about two seconds after the first change of a burst.</summary>
    public static void MarkDirty() => s_DirtySince ??= Clock.PreciseRealTime;

    /// <summary>Saves what is due without holding up the frame.</summary>
    public static void Tick()
    {
        if (s_Writing is { IsCompleted: true })
            FinishWriting();
        if (s_Writing is null && Clock.PreciseRealTime - s_DirtySince > SaveDelaySeconds)
            Save(static data => s_Writing = s_Files.WriteLater(data));
    }

    /// <summary>The profile is on the disk when this returns, unless that has failed.</summary>
    public static void SaveNow()
    {
        FinishWriting();
        Save(static data => s_Files.Write(data));
    }

    /// <summary>The player's own fresh start: only the settings stay.</summary>
    public static void ResetProgress()
    {
        var fresh = NewRecord();

        // Or the next start would take the kept volumes for old defaults.
        fresh.SetFlag(SaveMigrations.AudioDefaultsFlag);
        Adopt(fresh);
    }

    /// <summary>Waits for what <see cref="Tick"/> has begun to save.</summary>
    internal static void FinishWriting()
    {
        if (s_Writing is null)
            return;

        try
        {
            s_Writing.GetAwaiter().GetResult();
            IsSaveFailing = false;
            s_SavedAt = s_WrittenAt;
        }
        catch (Exception exception)
        {
            NoteFailure(exception);
        }

        s_Writing = null;
    }

    internal static void ResetStatics()
    {
        s_Writing = null;
        s_Files = new SaveFiles();
        s_Data = null;
        s_DirtySince = null;
        s_WrittenAt = s_SavedAt = double.NegativeInfinity;
        IsSaveFailing = false;
        Loaded = null;
    }

    internal static SaveData NewRecord() => new() { CreatedUtc = UtcNow, ProgressEpoch = CurrentEpoch };

    private static void Save(Action<SaveData> write)
    {
        if (s_Data is null)
            return;

        try
        {
            s_Data.LastSavedUtc = UtcNow;
            s_WrittenAt = Clock.PreciseRealTime;
            write(s_Data);
            s_DirtySince = null;
            s_SavedAt = s_Writing is null ? s_WrittenAt : s_SavedAt;
            IsSaveFailing &= s_Writing is not null;
        }
        catch (Exception exception)
        {
            NoteFailure(exception);
        }
    }

    private static void NoteFailure(Exception exception)
    {
        if (!IsSaveFailing)
            Log.Error($"[Profile] Save failed: {exception}");
        IsSaveFailing = true;

        // Tried again after the usual delay, not in every frame: a full disk stays full for a while.
        s_DirtySince = Clock.PreciseRealTime;
    }

    /// <summary>Settings belong to the device and outlive any profile.</summary>
    private static void Adopt(SaveData data)
    {
        data.Settings = s_Data?.Settings ?? data.Settings;
        s_Data = data;
        SaveNow();
        Loaded.Deliver();
    }
}
