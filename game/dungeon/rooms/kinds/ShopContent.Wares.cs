/*
 * Chooses and prices the goods of the shop's stands. Build calls Offer once for each entry of
 * s_Layout; Offer lets Roll find goods with a base price, scales and rounds that price, and has
 * Put spawn them through the loot service. An empty roll makes Offer try another kind of ware
 * instead of leaving the stand bare.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// What the stands sell, and for how much.
internal sealed partial class ShopContent
{
    private const int Attempts = 3;
    private const int DearGloomTier = 7;
    private const float GloomSurcharge = 1.5f;
    private const float OptionSurcharge = 1.2f;
    private const float RarePotionSurcharge = 1.6f;

    //                                              common uncommon rare  epic  legendary mythic
    private static readonly float[] s_RarityFactor = [1f,    1.35f,   1.9f, 2.8f, 4.2f,     6f];

    /// <summary>What the four stands sell, from left to right.</summary>
    private static readonly Ware[] s_Layout = [Ware.Weapon, Ware.Potion, Ware.Gear, Ware.Key];

    private enum Ware { Weapon, Potion, Gear, Key }

    /// <summary>All prices are multiples of 5.</summary>
    internal static int Round5(float price) => Math.Max(5, 5 * Maths.RoundToInt(price / 5f));

    private static float PriceOf(Rarity rarity) => MetaTuning.RarityFactor(s_RarityFactor, rarity);

    /// <summary>When nothing of a kind is to be had, the stand sells a key or a potion.</summary>
    private void Offer(Ware ware, Vector2 at)
    {
        if (DRefs.Loot is not { } loot)
            return;

        // One factor for all wares of the floor: the price growth of the run, times 1.5 from gloom
        // tier 7 on.
        float scale = MetaTuning.RunPriceScale(Floor.GlobalFloor) * (DRefs.GloomTier >= DearGloomTier ? GloomSurcharge : 1f);
        for (int attempt = 0; attempt < Attempts; attempt++)
        {
            // A roll that fails gives the neutral null and is treated like one that found nothing.
            if (DRefs.Guard.Ask(loot, service => Roll(ware, service), $"shop.ware.{ware}", neutral: null) is { } goods)
            {
                // Rounding comes last, after all surcharges. A rare potion at scale 1 costs 18 *
                // 1.6 = 28.8, which becomes 30.
                DRefs.Try(() => Put(loot, at, goods, Round5(goods.Price * scale)), "loot.shop");
                return;
            }

            // A weapon, potion or gear stand turns to a key first. Keys need no roll, so that
            // substitute does not come up empty.
            ware = ware == Ware.Key ? Ware.Potion : Ware.Key;
        }
    }

    private static void Put(ILootService loot, Vector2 at, Goods goods, int price)
    {
        // A weapon with an instance goes through the weapon service, which takes that instance
        // itself; the plain drop below names a weapon only by its id.
        if (goods.Weapon is { } weapon && loot is IWeaponLootService weapons)
            weapons.SpawnShopWeapon(at, weapon, price);
        else
            loot.SpawnShopItem(at, goods.Drop, price);
    }

    private Goods? Roll(Ware ware, ILootService loot)
    {
        int act = Math.Max(1, Floor.Act);
        switch (ware)
        {
            case Ware.Weapon:
                // The seeded instance is preferred. The plain roll serves when the loot service
                // does not offer it or yields none.
                var weapon = (loot as IWeaponLootService)?.RollSeededWeaponInstance(act, Rarity.Uncommon, Rng)?.Resolved
                    ?? loot.RollWeapon(act, Rarity.Uncommon, Rng);
                return weapon is null ? null : new Goods(
                    new DropSpec(PickupKind.Weapon, 1, weapon.Id),
                    38f * PriceOf(weapon.Rarity) * (string.IsNullOrEmpty(weapon.OptionKey) ? 1f : OptionSurcharge), weapon.Instance);

            case Ware.Potion:
                return loot.RollPotion(Rng) is not { } potion ? null : new Goods(
                    new DropSpec(PickupKind.Potion, 1, potion.Id), 18f * (potion.Rarity >= Rarity.Rare ? RarePotionSurcharge : 1f));

            case Ware.Gear:
                var usual = RoomKit.GearContext(Party.Own, Rarity.Uncommon, Rng);
                // Magic find is set to zero, so the hero's own luck does not better the wares. The
                // rest of the usual context is kept.
                return loot.RollGear(usual with { MagicFind = 0f, Act = act, SetsAllowed = true }) is { } item
                    ? new Goods(new DropSpec(PickupKind.Gear, 1, Item: item), 55f * PriceOf(item.Rarity))
                    : null;

            default:
                return new Goods(new DropSpec(PickupKind.Key, 1), 30f);
        }
    }

    /// <param name="Price">What it costs on the first floor; prices grow from floor to floor.</param>
    private sealed record Goods(DropSpec Drop, float Price, Save.WeaponInstance? Weapon = null);
}
