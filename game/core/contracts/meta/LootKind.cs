namespace Veyldrift.Contracts;

/// <summary>What was collected; number for number the same as <see cref="PickupKind"/>.</summary>
public enum LootKind
{
    Gold,
    Energy,
    Health,
    Gear,
    Weapon,
    Potion,
    Key,
    Sigil,
    Shards,
    EmberShard,
    Gems,
}
