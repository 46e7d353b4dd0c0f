namespace Veyldrift.Contracts;

/// <summary>What lies on the floor or on a stand.</summary>
public enum PickupKind
{
    Gold = LootKind.Gold,
    Energy = LootKind.Energy,
    Health = LootKind.Health,
    Gear = LootKind.Gear,
    Weapon = LootKind.Weapon,
    Potion = LootKind.Potion,
    Key = LootKind.Key,
    Sigil = LootKind.Sigil,
    Shards = LootKind.Shards,
    EmberShard = LootKind.EmberShard,
    Gems = LootKind.Gems,
}
