namespace Veyldrift.Save;

/// <summary>All that is kept of a player. The field names and their order are the file format.</summary>
public sealed class SaveData
{
    public const int CurrentVersion = 2;
    public const string DefaultClass = "knight";

    public int Version = CurrentVersion;

    /// <summary>The generation of the progress rules; progress from an older one is wiped at load.</summary>
    public int ProgressEpoch;

    public string PlayerId = Guid.NewGuid().ToString("N");
    public long CreatedUtc;
    public long LastSavedUtc;
    public long TotalPlaySeconds;
    public int SessionCount;

    /// <summary>Changed only through <c>Profile.Add</c> and <c>Profile.TrySpend</c>.</summary>
    public Dictionary<string, long> Currencies = [];

    public string SelectedClass = DefaultClass;
    public Dictionary<string, ClassSave> Classes = [];
    public int InventoryCapacity = 60;
    public long NextItemUid = 1;
    public List<string> OwnedSkins = [];
    public List<string> OwnedPets = [];
    public string? EquippedPet;
    public List<string> Flags = [];
    public Dictionary<string, long> Counters = [];
    public Dictionary<string, long> Records = [];
    public MonetizationSave Monetization = new();
    public PassSave Pass = new();
    public DailySave Daily = new();
    public SettingsSave Settings = new();
    public AchievementSave Achievements = new();
    public string? ActiveRunJson;

    /// <summary>Levels that the run's smith added, by item uid; the run takes them back when it ends.</summary>
    public Dictionary<long, int> RunSmithLevels = [];

    /// <summary>None while no floor of a run is being played.</summary>
    public FloorLedger? Floor;

    /// <summary>The friends' runs in which this player is a guest, or to which they may come back; the last one is the newest.</summary>
    public List<GuestRunSave> GuestRuns = [];

    public List<ItemInstance> Inventory => BagOf(SelectedClass);

    /// <summary>The class's record, made on first request.</summary>
    public ClassSave GetClass(string? classId)
    {
        string id = string.IsNullOrEmpty(classId) ? DefaultClass : classId;
        return Classes.GetValueOrDefault(id) ?? (Classes[id] = new ClassSave { Id = id });
    }

    public List<ItemInstance> BagOf(string? classId) => GetClass(classId).Items;

    public string? OwnerOf(long uid) => Locate(uid).Owner;

    public ItemInstance? FindItem(long uid) => Locate(uid).Item;

    public int TotalItems() => Classes.Values.Sum(hero => hero?.Items.Count ?? 0);

    public bool HasFlag(string flag) => Flags.Contains(flag);

    /// <summary>True only when the flag is new.</summary>
    public bool SetFlag(string flag)
    {
        if (HasFlag(flag))
            return false;

        Flags.Add(flag);
        return true;
    }

    public long Counter(string key) => Counters.GetValueOrDefault(key);

    public long AddCounter(string key, long delta) => Counters[key] = Counter(key) + delta;

    public long Record(string key) => Records.GetValueOrDefault(key);

    /// <summary>In an own run or in a friend's.</summary>
    public long DeepestFloor() => Math.Max(Record("best_floor"), Record(Profile.AmongFriends + "best_floor"));

    /// <summary>Also when there is none yet. Keys that end in "_s" are times, where lower is better.</summary>
    public bool BeatsRecord(string key, long value) =>
        !Records.TryGetValue(key, out long best) || (key.EndsWith("_s", StringComparison.Ordinal) ? value < best : value > best);

    /// <summary>Stores the value if it beats the record.</summary>
    public bool SubmitRecord(string key, long value)
    {
        if (!BeatsRecord(key, value))
            return false;

        Records[key] = value;
        return true;
    }

    private (string? Owner, ItemInstance? Item) Locate(long uid)
    {
        if (uid == 0)
            return default;

        foreach (var (id, hero) in Classes)
        {
            if (hero is null)
                continue;

            foreach (var item in hero.Items)
            {
                if (item?.Uid == uid)
                    return (id, item);
            }
        }

        return default;
    }
}
