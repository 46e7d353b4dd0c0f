/*
 * Turns what a class has equipped into a GearLookSpec, which Dress paints and caches by its Hash.
 * The public Resolve returns an empty look when there is no inventory or class, and logs whatever
 * is thrown. The private one finds the four armour pieces, decides whether they form a full set,
 * and derives each piece's look and the aura from that.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Player;

/// <summary>Shows the gear that a hero wears on the hero's own pictures.</summary>
public static partial class GearLook
{
    /// <summary>The look of what a class wears now.</summary>
    public static GearLookSpec Resolve(string? classId)
    {
        var look = new GearLookSpec();
        if (GameServices.Get<IInventoryService>() is not { } inventory || string.IsNullOrEmpty(classId))
            return look;

        try
        {
            // The look is filled in place, so after a failure the caller gets what was set before
            // it, and the rest keeps its defaults.
            Resolve(inventory, classId, ref look);
        }
        catch (Exception exception)
        {
            PlayerServices.LogOnce(exception, "gearlook.resolve");
        }

        return look;
    }

    private static void Resolve(IInventoryService inventory, string classId, ref GearLookSpec look)
    {
        var helm = FindWorn(inventory, classId, GearSlot.Helm);
        var armor = FindWorn(inventory, classId, GearSlot.Armor);
        var gloves = FindWorn(inventory, classId, GearSlot.Gloves);
        var boots = FindWorn(inventory, classId, GearSlot.Boots);
        Worn?[] pieces = [helm, armor, gloves, boots];
        // All four pieces must share the helm's set id; three of them and an empty slot are no
        // full set, as the empty slot gives null.
        string? fullSet = helm is { Def.IsSet: true } && pieces.All(piece => piece?.Def.SetId == helm.Def.SetId) ? helm.Def.SetId : null;

        look.BestRarity = pieces.Max(piece => piece?.Item.Rarity ?? Rarity.Common);
        look.Helm = LookOf(helm, classId, fullSet);
        look.Armor = LookOf(armor, classId, fullSet);
        look.Gloves = LookOf(gloves, classId, fullSet);
        look.Boots = LookOf(boots, classId, fullSet);
        // The aura of a full set overrules the jewels; a set that has none in the catalogue falls
        // back to them and leaves FullSet false.
        if (fullSet is not null && GearCatalog.SetAura(fullSet) is { } shine)
            (look.Aura, look.Spark, look.FullSet) = (shine.Aura, shine.Spark, true);
        else
            look.Aura = AuraOf(BestJewel(inventory, classId), look.BestRarity);
    }

    private static Worn? FindWorn(IInventoryService inventory, string classId, GearSlot slot) =>
        inventory.Equipped(classId, slot) is { } item && inventory.DefOf(item) is { } def ? new Worn(item, def) : null;

    /// <summary>Mythic pieces are painted like legendary ones; they shine more.</summary>
    private static PieceLook LookOf(Worn? piece, string classId, string? fullSet) => piece is null
        ? default
        : GearCatalog.Piece(piece.Def, (Rarity)Math.Min((int)piece.Item.Rarity, (int)Rarity.Legendary), classId, fullSet is not null);

    private static Rarity BestJewel(IInventoryService inventory, string classId)
    {
        var ring = inventory.Equipped(classId, GearSlot.Ring)?.Rarity ?? Rarity.Common;
        var amulet = inventory.Equipped(classId, GearSlot.Amulet)?.Rarity ?? Rarity.Common;
        return ring > amulet ? ring : amulet;
    }

    /// <summary>A rare jewel already shines. Of the armour only epic pieces do, and only beside plain jewels.</summary>
    private static Color32 AuraOf(Rarity jewel, Rarity piece)
    {
        // A rare ring beside epic armour shines in the rare colour, because the armour is looked
        // at only when the jewel is below rare.
        if (jewel >= Rarity.Rare)
            return ShineOf(jewel);
        return piece >= Rarity.Epic ? ShineOf(piece) : default;
    }

    private static Color32 ShineOf(Rarity rarity) => rarity switch
    {
        Rarity.Rare => Color.FromRgb(0x73A6FF),
        Rarity.Epic => Color.FromRgb(0xBF73FF),
        _           => Color.FromRgb(0xFFB24D),
    };

    private sealed record Worn(ItemInstance Item, ItemDef Def);
}
