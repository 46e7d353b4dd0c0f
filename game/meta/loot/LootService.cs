using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>All the loot of a run that lies in the world: it rolls, drops and sells it, and credits what the heroes take.</summary>
public sealed partial class LootService : Component, ILootService, IWeaponLootService
{
    private const int UsualPickups = 128;
    private const int UsualProps = 16;

    private readonly List<PickupBase> m_Pickups = new(UsualPickups);
    private readonly List<SceneObject> m_Props = new(UsualProps);

    public ItemInstance? RollGear(in LootContext context) => null;

    public WeaponDef? RollWeapon(int act, Rarity minRarity, Rng? rng) => null;

    public PotionDef? RollPotion(Rng? rng) => null;

    public void Drop(Vector2 position, DropSpec drop) { }

    public void DropEnemyLoot(Vector2 position, EnemyDef? def, bool elite) { }

    public void DropBossLoot(Vector2 position, BossDef? def) { }

    public SceneObject? SpawnChest(Vector2 position, string? tier) => null;

    public SceneObject? SpawnShopItem(Vector2 position, DropSpec ware, int price) => null;

    public WeaponInstance? RollSeededWeaponInstance(int act, Rarity minRarity, Rng? rng) => null;

    public void DropWeaponInstance(Vector2 position, WeaponInstance? weapon, bool burst) { }

    public SceneObject? SpawnShopWeapon(Vector2 position, WeaponInstance? weapon, int price) => null;

    public void ClearWorldPickups() { }

    /// <summary>Leaves a thing to be destroyed with the floor's loot.</summary>
    internal void RegisterProp(SceneObject? prop)
    {
        if (prop.Exists())
            m_Props.Add(prop);
    }

    /// <summary>The pickup was taken.</summary>
    internal void Despawn(PickupBase pickup) => Pool.Despawn(pickup.SceneObject);

    /// <summary>The pickup is no longer in play.</summary>
    internal void Unregister(PickupBase pickup) => m_Pickups.Remove(pickup);

    /// <summary>The weapon that the swap prompt shows is gone.</summary>
    internal void ReleaseWeaponPrompt(object owner) { }

    internal void SpawnWeapon(Vector2 position, WeaponDef? weapon, bool burst) { }

    internal void SpawnPotion(Vector2 position, PotionDef? potion, bool burst) { }
}
