/*
 * Turns a DropSpec into a priced shop stand. SpawnShopItem and SpawnShopWeapon first settle the
 * exact ware, rolling what the spec leaves open, and end in OpenStand, which works out a missing
 * price, creates the stand and registers it. The id in the spec and the definition handed along
 * must agree, because DefaultPrice reads the rarity from the definition. Weapon stands also join
 * m_WeaponStands, which NearestWeaponFor searches.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// The stock of the shop stands, and what it costs.
public sealed partial class LootService
{
    private const float WeaponOptionFactor = 1.2f;
    private const float PriceRisePerAct = 0.15f;
    /// <summary>
    /// Later acts cost the same as this one: 1 + 0.15 * 3 = 1.45 times the base.
    /// </summary>
    private const int DearestAct = 4;
    private const int PriceStep = 5;

    //                                             Common Uncommon Rare Epic Legendary Mythic
    private static readonly int[] s_WeaponPrice = [ 25,    40,      60,  90,  140,      200 ];
    private static readonly int[] s_GearPrice   = [ 45,    70,      105, 150, 220,      300 ];
    private static readonly int[] s_PotionPrice = [ 18,    26,      36,  50,  70,       90  ];

    public SceneObject? SpawnShopItem(Vector2 position, DropSpec ware, int price)
    {
        WeaponDef? weapon = null;
        PotionDef? potion = null;
        switch (ware.Kind)
        {
            case PickupKind.Gear:
                ware = ware with { Item = ware.Item ?? RollGear(GearContext(Rarity.Uncommon)) };
                break;
            case PickupKind.Potion:
                potion = ContentDB.Potions.TryGet(ware.Id, out var named) ? named : RollPotion(null);
                // The id follows the potion in hand. It is null if the roll gave none, which
                // isMissing looks for.
                ware = ware with { Id = potion?.Id };
                break;
            case PickupKind.Weapon:
                weapon = ContentDB.Weapons.TryGet(ware.Id, out var row)
                    ? WeaponRolls.Ensure(row)
                    : RollWeapon(CurrentAct(), Rarity.Uncommon, MetaRefs.LootRng);
                ware = ware with { Id = weapon?.Id };
                break;
        }

        // Without a ware the stand sells health instead. The caller's price was meant for the
        // other ware, so 0 lets DefaultPrice set one.
        bool isMissing = ware is { Kind: PickupKind.Gear, Item: null } or { Kind: PickupKind.Potion or PickupKind.Weapon, Id: null };
        return isMissing
            ? OpenStand(position, new DropSpec(PickupKind.Health), null, null, price: 0)
            : OpenStand(position, ware, weapon, potion, price);
    }

    public SceneObject? SpawnShopWeapon(Vector2 position, WeaponInstance? weapon, int price)
    {
        var ware = new DropSpec(PickupKind.Weapon, 1);
        return weapon?.Resolved is { } resolved
            ? OpenStand(position, ware with { Id = resolved.Id }, resolved, null, price)
            : SpawnShopItem(position, ware, price);
    }

    /// <summary>The price in steps of 5; wares are dearer in later acts.</summary>
    internal static int DefaultPrice(DropSpec ware, WeaponDef? weapon, PotionDef? potion, int act)
    {
        float price = ware.Kind switch
        {
            PickupKind.Energy => 12f,
            PickupKind.Health => 22f,
            PickupKind.Key    => 35f,
            PickupKind.Sigil  => 150f,
            PickupKind.Gear   => MetaTuning.RarityInt(s_GearPrice, ware.Item?.Rarity ?? Rarity.Common),
            PickupKind.Weapon => MetaTuning.RarityInt(s_WeaponPrice, weapon?.Rarity ?? Rarity.Common)
                * (string.IsNullOrEmpty(weapon?.OptionKey) ? 1f : WeaponOptionFactor),
            PickupKind.Potion => MetaTuning.RarityInt(s_PotionPrice, potion?.Rarity ?? Rarity.Common),
            _                 => 4f * Math.Max(1, ware.Amount) + 10f,
        };
        // An epic weapon with an option in act 2: 90 * 1.2 = 108, times 1.15 is 124.2, which
        // rounds to 125.
        float actFactor = 1f + PriceRisePerAct * (Math.Clamp(act, 1, DearestAct) - 1);
        return Math.Max(1, PriceStep * Maths.RoundToInt(actFactor * price / PriceStep));
    }

    /// <summary>A price that the shop names is final; our own rises with the gloom.</summary>
    private SceneObject? OpenStand(Vector2 position, DropSpec ware, WeaponDef? weapon, PotionDef? potion, int price)
    {
        // Decided before price is filled in below; afterwards our own price would look like one
        // that the caller named.
        bool rises = price <= 0 || !MetaTuning.CallerShopPricesIncludeCursedGold;
        if (price <= 0)
            price = DefaultPrice(ware, weapon, potion, CurrentAct());

        var stand = ShopStand.Create(this, position, ware, weapon, potion, price, rises, MetaRefs.WorldRoot);
        // Once registered, the stand goes when ClearWorldPickups empties the floor.
        RegisterProp(stand.SceneObject);
        if (weapon is not null)
            m_WeaponStands.Add(stand);
        return stand.SceneObject;
    }
}
