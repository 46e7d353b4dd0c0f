using Veyldrift.Data;

namespace Veyldrift.Save;

/// <summary>One piece of gear in a bag.</summary>
public sealed class ItemInstance
{
    /// <summary>Handed out when the item enters a bag; 0 means no item.</summary>
    public long Uid;

    public string? DefId;
    public Rarity Rarity;
    public int ItemLevel = 1;
    public int Upgrade;
    public List<AffixRoll> Affixes = [];

    /// <summary>Protected from salvage.</summary>
    public bool Locked;

    public bool IsNew = true;

    /// <summary>The uids of the gear that a room has taken for it, and nothing in the list if it took gold; none for a find.</summary>
    public List<long>? Price;

    public long AcquiredUtc;
}
