/*
 * Describes named outfits as lists of item ids with one rarity, and turns them into the look a
 * hero wears. All is built once from the gear families, the sets found in ContentDB and the relic
 * rows, so the scenes call ContentDB.EnsureInitialized before they read it. On then looks up a
 * piece for each slot through Piece.
 */
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>Something to wear from head to foot, for a look at it on any hero.</summary>
internal sealed record Outfit(string Name, Rarity Rarity, params string[] ItemIds)
{
    /// <summary>
    /// Static initializers run in the order they are written, so this table and s_Relics must stay
    /// above All, which reads both.
    /// </summary>
    private static readonly (string Name, string[] Items)[] s_Families =
    [
        ("cloth",   ["hood", "acolyte_robe", "wraps", "sandals"]),
        ("leather", ["leather_cap", "padded_coat", "leather_gloves", "leather_boots"]),
        ("chain",   ["bascinet", "chain_shirt", "gauntlets", "greaves"]),
        ("scale",   ["barbute", "brigandine", "gauntlets", "greaves"]),
        ("plate",   ["great_helm", "plate_cuirass", "war_gauntlets", "warboots"]),
    ];

    /// <summary>
    /// Names come from the position, "relics 0" to "relics 4", so a new row in the middle renames
    /// those after it.
    /// </summary>
    private static readonly string[][] s_Relics =
    [
        ["u_wardens_lantern", "u_hearthguard_aegis", "u_widows_kiss", "u_galeheart"],
        ["rift_flesh_crown", "rift_wound_armor", "rift_wound_gloves", "u_gravediggers_spade"],
        ["unblinking_hood", "u_cloak_of_shades", "u_mimics_tongue", "rift_veil_boots"],
        ["u_frostfang_circlet", "u_philosophers_vial", "u_titans_grip", "rift_veil_boots"],
        ["rift_veil_helm", "starter_emberwrought", "u_cleaver_of_kings", "u_galeheart"],
    ];

    /// <summary>The families of gear in every rarity, the complete sets, and the relics.</summary>
    public static IReadOnlyList<Outfit> All { get; } =
    [
        .. from family in s_Families
           from rarity in Enum.GetValues<Rarity>().SkipLast(1)
           select new Outfit($"{family.Name} {rarity}", rarity, family.Items),
        .. from pieces in ContentDB.Items.All.Where(item => item.IsSet).GroupBy(item => item.SetId!)
           select new Outfit("set " + pieces.Key, Rarity.Legendary, [.. pieces.Select(piece => piece.Id)]),
        .. from relics in s_Relics.Index() select new Outfit($"relics {relics.Index}", Rarity.Legendary, relics.Item),
    ];

    public GearLookSpec On(string classId) => new()
    {
        Helm = Piece(GearSlot.Helm, classId),
        Armor = Piece(GearSlot.Armor, classId),
        Gloves = Piece(GearSlot.Gloves, classId),
        Boots = Piece(GearSlot.Boots, classId),
        BestRarity = Rarity,
    };

    /// <summary>
    /// The first item that fits the slot wins, and a slot without one gets the default look. The
    /// outfit's rarity is used, not one read from the item, and a set item counts as part of a
    /// complete set whatever else is worn.
    /// </summary>
    private PieceLook Piece(GearSlot slot, string classId) =>
        ItemIds.Select(id => ContentDB.Items[id]).FirstOrDefault(item => item.Slot == slot) is { } item
            ? GearCatalog.Piece(item, Rarity, classId, isSetComplete: item.IsSet)
            : default;
}
