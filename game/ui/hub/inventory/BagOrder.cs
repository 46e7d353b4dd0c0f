namespace Veyldrift.UI;

/// <summary>What comes first in the bag.</summary>
internal enum BagOrder
{
    Power,
    Rarity,
    Newest,
}
