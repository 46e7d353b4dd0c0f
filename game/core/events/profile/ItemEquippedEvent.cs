using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>What a class wears in a slot changed; a uid of 0 means that the slot was emptied.</summary>
public readonly record struct ItemEquippedEvent(string ClassId, GearSlot Slot, long Uid);
