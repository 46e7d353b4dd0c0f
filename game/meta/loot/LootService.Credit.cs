using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What a hero takes or buys becomes theirs. The seat of that hero acts.
public sealed partial class LootService
{
    internal void Credit(PickupKind kind, int amount, string? id, Vector2 position, IPlayer? hero) { }

    internal void GiveGear(ItemInstance? item, Vector2 position) { }

    /// <summary>Puts a weapon into the hero's hands, and the one that makes room for it on the floor.</summary>
    internal void SwapWeapon(WeaponDef? weapon, IPlayer? hero, Vector2 position) { }

    internal void NotifyPotionPicked(PotionDef? potion, Vector2 position) { }
}
