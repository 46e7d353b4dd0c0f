using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>What this device has seen of the host's run: enough to be paid for if the guest leaves before the end.</summary>
internal sealed class RunTally(int startLevel, IEnumerable<ItemInstance> found)
{
    public int StartLevel => startLevel;

    public double StartedAt { get; } = Clock.PreciseRealTime;

    public float Seconds => (float)(Clock.PreciseRealTime - StartedAt);

    /// <summary>The last snapshot that showed the host in this run; none before the first.</summary>
    public GuestHud? LastHud { get; set; }

    /// <summary>The deepest floor, counted from 0.</summary>
    public int Floor { get; set; }

    public int Kills { get; set; }
    public int EliteKills { get; set; }
    public int BossKills { get; set; }
    public int RoomsCleared { get; set; }
    public long Xp { get; set; }

    /// <summary>The gear that was found and not given away again.</summary>
    public List<ItemInstance> Found { get; } = [.. found];

    /// <summary>The run has been paid for.</summary>
    public bool IsSettled { get; set; }
}
