using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>The rolls of a run's loot, and all of it that lies in the world.</summary>
public interface ILootService
{
    /// <summary>The chest of a slain lord still stands closed.</summary>
    bool HasLordsChest { get; }

    /// <summary>
    /// Something that the member would take lies in this place, or is on its way there. What they have stood before and left, such as a weapon
    /// that is no better than their own, does not count.
    /// </summary>
    bool HasLootFor(Member member, Rect place);

    ItemInstance? RollGear(in LootContext context);

    WeaponDef? RollWeapon(int act, Rarity minRarity, Rng? rng);

    PotionDef? RollPotion(Rng? rng);

    void Drop(Vector2 position, DropSpec drop);

    void DropEnemyLoot(Vector2 position, EnemyDef? def, bool elite);

    void DropBossLoot(Vector2 position, BossDef? def);

    /// <param name="guise">A mimic looks like a chest of this tier until it bites.</param>
    SceneObject? SpawnChest(Vector2 position, string? tier, string? guise = null, string? nameKey = null);

    SceneObject? SpawnShopItem(Vector2 position, DropSpec ware, int price);

    /// <summary>Sweeps away every pickup, chest and stand.</summary>
    void ClearWorldPickups();
}
