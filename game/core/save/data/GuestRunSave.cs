namespace Veyldrift.Save;

/// <summary>What this player has in a friend's run. It outlives a lost line, a crash, and the friend's own game.</summary>
public sealed class GuestRunSave
{
    /// <summary>The run's own name, which its host tells.</summary>
    public string Run = "";

    /// <summary>The class's level when this player came into the run.</summary>
    public int StartLevel;

    /// <summary>How long this player has been in it.</summary>
    public double Seconds;
    public long Xp;

    /// <summary>The uids of the gear found there.</summary>
    public List<long> Finds = [];

    /// <summary>What leaving the run would pay; none while this player is not in it.</summary>
    public RunAccount? Unpaid;

    /// <summary>What has been paid and counted of it so far.</summary>
    public RunAccount? Paid;

    /// <summary>Gold that is still in the run, since its host has closed the game. From that Unix second on a host who does not go on owes it.</summary>
    public int WaitingGold;
    public long OwedFrom;

    /// <summary>By item uid, the levels that the run's smith has lent, and whether the gear bears them now.</summary>
    public Dictionary<long, int> Lent = [];
    public bool IsLent;

    /// <summary>The floor that was played last, as the host counts it.</summary>
    public int FloorsEntered;
    public int TimesContinued;

    /// <summary>What must be undone if the host begins that floor anew.</summary>
    public FloorLedger Floor = new();
    public Dictionary<long, int> LentBefore = [];

    /// <summary>The uids of what that floor gave before it was begun anew, and may still give again.</summary>
    public List<long> FoundBefore = [];
}
