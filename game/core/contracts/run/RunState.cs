using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Contracts;

/// <summary>A run in progress, or what a friend has in one. The names of the fields are keys of the saved run.</summary>
public sealed partial class RunState
{
    public const int WeaponSlots = 2;
    public const float FullEnergy = -1f;
    public const int NoRiftFloor = -1;

    public RunConfig Config = new();

    /// <summary>1 to 8; the eighth is the secret act.</summary>
    public int Act = 1;
    public int FloorInAct = 1;

    /// <summary>Counted over the whole run, from 0.</summary>
    public int GlobalFloor;
    public string? BiomeId;

    /// <summary>The biomes of the acts played, the first act's first.</summary>
    public List<string> BiomePath = [];
    public int FloorSeed;

    public int Gold;
    public int Shards;

    /// <summary>Counted by the id of the boss they come from.</summary>
    public Dictionary<string, int> EmberShards = [];
    public int Gems;

    /// <summary>The gear found in the run. A piece with a uid has been put on: it is the profile's already, and is never paid again.</summary>
    public List<ItemInstance> LootBag = [];

    /// <summary>Stacks by blessing id.</summary>
    public Dictionary<string, int> Blessings = [];

    /// <summary>By item uid, the levels that the run's smith added, which last only as long as the run.</summary>
    public Dictionary<long, int> RunUpgrades = [];
    public string?[] WeaponIds = new string?[WeaponSlots];
    public WeaponInstance?[] WeaponInstances = new WeaponInstance?[WeaponSlots];
    public int ActiveWeaponSlot;
    public string? PotionId;
    public int FlaskCharges = 1;
    public int Keys;

    /// <summary>Three of them open the gate to the eighth act.</summary>
    public int Sigils;

    public float HpFraction = 1f;
    public float ShieldFraction = 1f;
    public float Energy = FullEnergy;
    public bool ReviveUsed;

    /// <summary>Never set: the game shows no advertising. It is only a key of the saved run.</summary>
    public bool WatchedRewardedThisRun;
    public bool BoonRerollUsed;
    public bool ShopRerollUsed;

    /// <summary>Bosses and mini-bosses included.</summary>
    public int Kills;

    /// <summary>Elites and mini-bosses.</summary>
    public int EliteKills;
    public int BossKills;
    public int RoomsCleared;

    /// <summary>Real time, pauses left out.</summary>
    public float ElapsedSeconds;
    public long XpGained;

    /// <summary>The class's level when the run began.</summary>
    public int StartLevel;
    public List<string> SecretsFound = [];

    /// <summary>Before the broken altars of a forgotten saint.</summary>
    public int Prayers;

    /// <summary>The host's hero has been hit since this floor was built.</summary>
    public bool HitThisFloor;

    public bool SecretMiniPlanned;

    /// <summary>The global floors on which a secret mini-boss is due, in rising order.</summary>
    public List<int> SecretMiniFloors = [];
    public List<string> SecretMinisMet = [];
    public List<string> SecretMinisSlain = [];

    public bool RiftPlanned;

    /// <summary>The global floor on which the rift opens.</summary>
    public int RiftFloor = NoRiftFloor;
    public string? RiftBiomeId;
    public RiftStage RiftStage;
    public bool WyrmHunted;

    /// <summary>The act's lord has fallen and his floor is left: only the way on is still to be chosen.</summary>
    public bool IsActOver;

    /// <summary>The id of that lord, who need not be the one of this land: another may have come in his place.</summary>
    public string? FallenLord;

    /// <summary>Whether the wyrm's lair was known when this floor was first built; none until then.</summary>
    public bool? WyrmKnown;

    /// <summary>Counted here and not by the boon, so that a resumed run gets no second rescue.</summary>
    public int SecondWindsUsed;

    /// <summary>In this act.</summary>
    public int PhoenixesUsed;

    /// <summary>By what laid them on the hero, the weaknesses that last as long as the run.</summary>
    public Dictionary<string, List<StatMod>> Curses = [];

    /// <summary>What the hero has drunk and that still works.</summary>
    public List<PotionEffect> PotionEffects = [];

    /// <summary>Tells this run from every other, on whatever day it is continued. Empty in a seat, and until a run begins.</summary>
    public string Id = "";

    /// <summary>
    /// The floors that were entered, rifts and the cards between two acts included. Together with the next one it tells a floor that is begun anew.
    /// </summary>
    public int FloorsEntered;
    public int TimesContinued;

    /// <summary>The first act whose boon a friend has yet to choose, who was away or dropped out before the cards; 0 for none.</summary>
    public int BoonDue;

    /// <summary>The last act whose boon a friend was promised. However often they come and go, each act brings one.</summary>
    public int BoonPromised;

    /// <summary>What has come to an online guest here that comes once for each profile. Its game notes it when the floor is left.</summary>
    public List<string> Marks = [];

    /// <summary>What friends have in this run. It waits for those who are not here.</summary>
    public List<FriendSeat> Friends = [];

    /// <summary>This run, and what a friend at the host's own device has in it: the gear of both is the one profile's.</summary>
    public IEnumerable<RunState> RunsOfDevice => SeatOf(FriendSeat.ThisDevice) is { } friend ? [this, friend.Run] : [this];

    public void OweBoon(int act)
    {
        if (act <= BoonPromised)
            return;

        BoonPromised = act;
        if (BoonDue == 0)
            BoonDue = act;
    }

    public void TakeDueBoon() => BoonDue = BoonDue < BoonPromised ? BoonDue + 1 : 0;

    /// <summary>The seat of the friend at that device, if it has one here.</summary>
    public FriendSeat? SeatOf(string? device)
    {
        foreach (var friend in Friends)
        {
            if (friend.Device == device)
                return friend;
        }

        return null;
    }
}
