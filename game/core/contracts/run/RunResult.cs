using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>How a run ended, and what it paid.</summary>
public sealed class RunResult
{
    public bool Won;
    public bool Abandoned;
    public string? ClassId;
    public RunMode Mode;
    public int GloomTier;
    public int Act;

    /// <summary>Counted from 1, as the player reads it.</summary>
    public int GlobalFloorReached;
    public string? BiomeId;
    public int Kills;
    public int EliteKills;
    public int BossKills;
    public float Seconds;

    public int GoldEarned;

    /// <summary>All of it after a win, else half.</summary>
    public int GoldKept;
    public int ShardsKept;
    public int GemsEarned;
    public long XpGained;
    public int LevelsGained;
    public List<ItemInstance> Items = [];

    /// <summary>Gear that lay at home and became shards, since the bag was full and the run has brought better.</summary>
    public List<ItemInstance> MadeRoom = [];

    /// <summary>The keys of the profile's records that the run improved.</summary>
    public List<string> NewRecords = [];
    public int DailyScore;
    public int SecretMinisSlain;

    /// <summary>The killer's name, already translated.</summary>
    public string? KilledBy;

    /// <summary>Also after a victory that left a way unopened.</summary>
    public string? DeathTipKey;
    public string? FriendKilledBy;
    public string? FriendDeathTipKey;

    /// <summary>The text key of <see cref="FriendKilledBy"/>, for a guest who plays in another language.</summary>
    public string? FriendKilledByKey;
}
