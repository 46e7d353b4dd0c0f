/*
 * Puts loot on the floor as pooled pickups. Drop goes by the kind of the DropSpec, settles the
 * amount or rolls what the spec leaves open, and passes it to the spawner for that kind. A spawner
 * takes an instance from the pool, runs its Init and then Place, which lists it in m_Pickups and
 * gives it an owner. The owner comes from Party.Acting, so whoever earns the loot must be the one
 * acting when it drops.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// How loot comes to lie on the floor.
public sealed partial class LootService
{
    private const int LeastEnergy = 8;
    private const int MostEnergy = 15;
    private const int MostCoinsOfDrop = 20;
    private const int MostCoins = 24;
    private const int MostTokens = 10;
    private const int MostPiles = 6;

    public void Drop(Vector2 position, DropSpec drop)
    {
        // Energy and Health read drop.Amount instead, since zero counts there: energy is then
        // rolled, and health passes 0 on to its pickup.
        int amount = Math.Max(1, drop.Amount);
        switch (drop.Kind)
        {
            case PickupKind.Gold:
                // 3 gold make 3 coins, 25 make 25 / 10 + 3 = 5, and from 170 on it stays at 20.
                DropCoins(position, amount, CoinCountFor(amount), drop.Burst);
                break;
            case PickupKind.Energy:
                SpawnCurrency(drop.Kind, drop.Amount > 0 ? drop.Amount : RollEnergy(MetaRefs.LootRng), drop.Id, position, drop.Burst);
                break;
            case PickupKind.Health:
                SpawnCurrency(drop.Kind, Math.Max(0, drop.Amount), drop.Id, position, drop.Burst);
                break;
            case PickupKind.Key or PickupKind.Sigil or PickupKind.EmberShard:
                // Each token is a pickup worth 1, so this cap limits the total too: 14 keys become
                // 10. Gold and gems keep their sum.
                for (int i = 0; i < Math.Min(amount, MostTokens); i++)
                    SpawnCurrency(drop.Kind, 1, drop.Id, position, drop.Burst || amount > 1);
                break;
            case PickupKind.Shards or PickupKind.Gems:
                DropPiles(position, drop with { Amount = amount });
                break;
            case PickupKind.Potion:
                SpawnPotion(position, ContentDB.Potions.TryGet(drop.Id, out var potion) ? potion : RollPotion(null), drop.Burst);
                break;
            case PickupKind.Gear:
                SpawnGear(position, drop.Item ?? RollGear(GearContext(Rarity.Common)), drop.Burst);
                break;
            case PickupKind.Weapon:
                var roll = ContentDB.Weapons.TryGet(drop.Id, out var weapon)
                    ? WeaponRolls.Plain(weapon, CurrentItemLevel())
                    : RollWeaponInstance(CurrentAct(), Rarity.Common, MetaRefs.LootRng);
                DropWeaponInstance(position, roll, drop.Burst);
                break;
        }
    }

    public void DropWeaponInstance(Vector2 position, WeaponInstance? weapon, bool burst)
    {
        if (weapon?.Resolved is { } resolved && SpawnWeapon(position, resolved, burst))
            CueWeaponDrop(position, resolved);
    }

    /// <param name="isPutDown">Its owner has had it in hand until now.</param>
    internal bool SpawnWeapon(Vector2 position, WeaponDef? weapon, bool burst, bool isPutDown = false)
    {
        // False also keeps DropWeaponInstance from cueing a drop that did not happen.
        if (WeaponRolls.Ensure(weapon) is not { } rolled)
            return false;

        var pickup = Spawn<WeaponPickup>(m_WeaponTemplate, position);
        pickup.Init(this, rolled, position, burst);
        Place(pickup);
        if (isPutDown)
            pickup.NoteSeen();
        return true;
    }

    internal void SpawnPotion(Vector2 position, PotionDef? potion, bool burst)
    {
        if (potion is null)
            return;

        var pickup = Spawn<PotionPickup>(m_PotionTemplate, position);
        pickup.Init(this, potion, position, burst);
        Place(pickup);
    }

    /// <summary>The more gold, the more coins, but never a carpet of them.</summary>
    private static int CoinCountFor(int gold) => gold < 4 ? gold : Math.Min(gold / 10 + 3, MostCoinsOfDrop);

    private static int RollEnergy(Rng rng) => rng.Range(LeastEnergy, MostEnergy + 1);

    /// <summary>
    /// T must be the component that OnCreated built the template with, or Get finds none and the
    /// caller's Init fails.
    /// </summary>
    private static T Spawn<T>(SceneObject template, Vector2 position) where T : PickupBase
    {
        var made = Pool.Spawn(template, position, parent: MetaRefs.WorldRoot)!;
        made.Active = true;
        return made.Get<T>()!;
    }

    private void SpawnCurrency(PickupKind kind, int amount, string? id, Vector2 position, bool burst)
    {
        var pickup = Spawn<CurrencyPickup>(m_CurrencyTemplate, position);
        pickup.Init(this, kind, amount, id, position, burst);
        Place(pickup);
    }

    private void SpawnGear(Vector2 position, ItemInstance? item, bool burst)
    {
        if (item is null)
            return;

        var pickup = Spawn<GearPickup>(m_GearTemplate, position);
        pickup.Init(this, item, position, burst);
        Place(pickup);
        // Gear is cued here, but a weapon in DropWeaponInstance, so calling SpawnWeapon directly
        // drops one without that cue.
        CueGearDrop(position, item);
    }

    /// <summary>Loot belongs to whoever acts while it drops.</summary>
    private void Place(PickupBase pickup)
    {
        // Without a run of the friend's the loot falls to the host, as DropOwnerlessLoot could
        // otherwise despawn it on the next tick.
        m_Pickups.Add(pickup);
        pickup.SetOwner(isFriends: Party.Acting == Party.Friend && Party.Friend.Run is not null);
    }

    private void DropCoins(Vector2 position, int gold, int coins, bool burst = true)
    {
        // No more coins than gold, so that none is worth 0. 47 gold in 7 coins gives five of 7 and
        // two of 6.
        int count = Math.Min(Math.Clamp(coins, 1, MostCoins), gold);
        for (int i = 0; i < count; i++)
            SpawnCurrency(PickupKind.Gold, ShareOf(gold, count, i), null, position, burst);
    }

    private void DropPiles(Vector2 position, DropSpec drop)
    {
        // 10 gems make 10 / 3 + 1 = 4 piles of 3, 3, 2 and 2; from 15 on there are 6 piles.
        // Amounts above 2 are those that make more than one pile, hence the burst.
        int piles = Math.Min(drop.Amount / 3 + 1, MostPiles);
        for (int i = 0; i < piles; i++)
            SpawnCurrency(drop.Kind, ShareOf(drop.Amount, piles, i), drop.Id, position, drop.Burst || drop.Amount > 2);
    }

    /// <summary>Equal shares; the first ones take what cannot be divided.</summary>
    private static int ShareOf(int total, int parts, int index) => total / parts + (index < total % parts ? 1 : 0);
}
