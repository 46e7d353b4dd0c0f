using Veyldrift.Data;

namespace Veyldrift.Save;

/// <summary>What a run has taken from the profile and brought into it on the floor that is being played.</summary>
public sealed class FloorLedger
{
    /// <summary>What has come that comes once for each profile, and whether it has come to the guest's as well.</summary>
    public Dictionary<string, bool> Marks = [];

    /// <summary>The uids of finds that were put on, and so lie in a bag.</summary>
    public List<long> Finds = [];

    public List<SalvagedItem> Salvaged = [];

    /// <summary>By class, what it wore when the floor began.</summary>
    public Dictionary<string, Dictionary<GearSlot, long>> Worn = [];
}
