using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>Loot as rolled weapons. It is not registered by itself: the registered <see cref="ILootService"/> is one too.</summary>
public interface IWeaponLootService
{
    WeaponInstance? RollSeededWeaponInstance(int act, Rarity minRarity, Rng? rng);

    void DropWeaponInstance(Vector2 position, WeaponInstance? weapon, bool burst);

    SceneObject? SpawnShopWeapon(Vector2 position, WeaponInstance? weapon, int price);
}
