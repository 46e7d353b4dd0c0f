/*
 * Turns an item, its rarity and its wearer's class into a PieceLook. Piece looks for a set first,
 * then for a relic, then for a plain piece, and the first match decides. Only the plain path goes
 * through ApplyRarity and the rarity trim; sets depend instead on whether they are complete. The
 * colour helpers at the end build new ramps from the shared ones. SetAura stands apart and needs
 * only the set id.
 */
#nullable enable

using Veyldrift.Data;

namespace Veyldrift.Player;

/// <summary>Decides what a worn piece looks like: by its item or set, by its rarity and by who wears it.</summary>
internal static partial class GearCatalog
{
    /// <summary>
    /// The wearer's share in an incomplete set. For a knight in vigil the red of the mid tone goes
    /// from 212 towards steel's 134, to about 177.
    /// </summary>
    private const float MixedSetShare = 0.45f;
    private const string Hood = "hood";
    private const uint UsualCape = 0x8A2A2A;
    private const uint LegendaryGlow = 0xFFD36A;

    private static readonly Color s_Gold = Color.FromRgb(0xF2C04A);
    private static readonly Color s_PaleGold = Color.FromRgb(0xFFECA8);
    private static readonly Color s_Blued = Color.FromRgb(0x6FA8FF);
    private static readonly Color s_Violet = Color.FromRgb(0x7A4AC0);

    /// <summary>A set is complete when all four pieces that show belong to it; its pieces then look their best.</summary>
    public static PieceLook Piece(ItemDef item, Rarity rarity, string classId, bool isSetComplete)
    {
        PieceLook look;
        if (s_Sets.TryGetValue(item.SetId ?? "", out var set))
        {
            look = PieceOf(set, item.Slot, classId, isSetComplete);
        }
        else
        {
            if (!s_Relics.TryGetValue(item.Id, out look))
                look = PlainPiece(item, rarity, classId);
            // Relics come through here too, but one with a cape keeps its own colour.
            if (item.Slot == GearSlot.Armor && rarity >= Rarity.Legendary && !look.Cape)
                (look.Cape, look.CapeColor) = (true, Color.FromRgb(s_Capes.GetValueOrDefault(classId, UsualCape)));
        }

        look.Worn = true;
        // The sum may pass the range of an int; unchecked lets it wrap instead of throwing.
        look.Key = unchecked(7 * (int)rarity + 31 * Maths.StableHash(item.Id) + (isSetComplete ? 3 : 0));
        return look;
    }

    /// <summary>What a full set lends to its wearer's light and sparkles; none for a set without a look of its own.</summary>
    public static (Color32 Aura, Color32 Spark)? SetAura(string setId) =>
        s_Sets.TryGetValue(setId, out var set) ? (set.Mat.Light, Color.FromRgb(set.Spark)) : null;

    private static PieceLook PieceOf(SetLook set, GearSlot slot, string classId, bool isComplete)
    {
        var look = new PieceLook { Mat = isComplete ? set.Mat : Blend(set.Mat, NativeMaterial(classId), MixedSetShare) };
        if (slot == GearSlot.Armor)
        {
            look.PauldronB = true;
            look.Cape = isComplete && set.Cape > 0;
            look.CapeColor = Color.FromRgb(set.Cape);
        }
        else if (slot == GearSlot.Helm)
        {
            // Any helm of a set covers the head, whatever its item id.
            look.Coverage = HelmCoverage.Head;
            look.Ornament = set.Ornament;
            look.NoPlume = set.NoPlume;
            if (isComplete && set.Glow > 0)
                look.Glow = Color.FromRgb(set.Glow);
        }

        return look;
    }

    private static PieceLook PlainPiece(ItemDef item, Rarity rarity, string classId)
    {
        if (!s_Pieces.TryGetValue(item.Id, out var look))
            look = UnknownPiece(item.Slot);
        // Must come before ApplyRarity, which works on the material it finds.
        if (item.Id == Hood)
            look.Mat = ClassCloth(classId);

        ApplyRarity(ref look, item, rarity);
        // Must follow ApplyRarity: a rare piece that is not metal is tinted with its material's
        // own accent, and setting the trim first would tint it with the rarity's colour.
        if (rarity > Rarity.Common)
            look.Mat.SetAccent(s_RarityTrim[(int)rarity]);
        return look;
    }

    private static PieceLook UnknownPiece(GearSlot slot) => slot switch
    {
        GearSlot.Helm => new() { Mat = s_Iron, Coverage = HelmCoverage.Head },
        GearSlot.Armor => new() { Mat = s_Iron },
        _ => new() { Mat = s_Leather },
    };

    /// <summary>
    /// A rarity without a case leaves the look as it is, apart from the trim that PlainPiece sets
    /// afterwards.
    /// </summary>
    private static void ApplyRarity(ref PieceLook look, ItemDef item, Rarity rarity)
    {
        bool isHelm = item.Slot == GearSlot.Helm, isArmor = item.Slot == GearSlot.Armor, isMetal = s_Metal.Contains(item.Id);
        switch (rarity)
        {
            case Rarity.Common:
                look.Mat = Worn(look.Mat);
                break;

            case Rarity.Rare:
                look.Mat = isMetal ? Tint(look.Mat, s_Blued, 0.14f, 1.06f) : Tint(look.Mat, look.Mat.Accent, 0.18f, 1.04f);
                look.Filigree = 1;
                // Joined with "or", so a pauldron the piece already has stays, and other slots
                // gain none.
                look.PauldronB |= isArmor;
                break;

            case Rarity.Epic:
                look.Mat = Tint(look.Mat, s_Violet, 0.16f, 1f);
                look.Filigree = 2;
                look.PauldronB |= isArmor;
                look.PauldronF |= isArmor;
                if (isHelm && look.Ornament == HelmOrnament.None)
                    look.Ornament = isMetal ? HelmOrnament.Horns : HelmOrnament.Feather;
                break;

            case Rarity.Legendary:
                // Cloth stays cloth under its gold thread; gilded, a hood would have the colour of skin.
                if (item.Id != Hood)
                    look.Mat = Gild(look.Mat);
                look.Filigree = 3;
                look.PauldronB |= isArmor;
                look.PauldronF |= isArmor;
                if (isHelm && item.Id != Hood && look.Ornament is (HelmOrnament.None or HelmOrnament.Feather))
                    look.Ornament = isMetal ? HelmOrnament.Wing : HelmOrnament.Crown;
                // The hood glows too, although it is neither gilded nor given an ornament.
                if (look.Coverage >= HelmCoverage.Head)
                    look.Glow = Color.FromRgb(LegendaryGlow);
                break;
        }
    }

    /// <summary>
    /// The accent is left out, so the trim stays fresh on a dulled piece.
    /// </summary>
    private static Ramp Worn(Ramp mat) =>
        mat with { Dark = Dull(mat.Dark), Mid = Dull(mat.Mid), Light = Dull(mat.Light), Shine = Dull(mat.Shine) };

    private static Color Dull(Color color)
    {
        // The weights add up to 1, so a grey keeps its tone here and is only darkened afterwards.
        // For 0x9C7B57 the grey is about 129, and red goes from 156 to 148.5 and then to about
        // 137.
        float grey = 0.3f * color.R + 0.6f * color.G + 0.1f * color.B;
        return Color.Lerp(color, new Color(grey, grey, grey), 0.28f).Scaled(0.92f);
    }

    /// <summary>
    /// The hue is darkened for the dark and mid tones, so the ramp still runs from dark to light.
    /// The shine ignores hue and share and moves a quarter of the way to white.
    /// </summary>
    private static Ramp Tint(Ramp mat, Color hue, float share, float brighter) => mat with
    {
        Dark = Color.Lerp(mat.Dark, hue.Scaled(0.35f), share),
        Mid = Color.Lerp(mat.Mid, hue.Scaled(0.6f), share).Scaled(brighter),
        Light = Color.Lerp(mat.Light, hue, share).Scaled(brighter),
        Shine = Color.Lerp(mat.Shine, Color.White, 0.25f),
    };

    /// <summary>
    /// The gold grows with brightness, from 14% in the mid tone to 70% in the shine. The dark tone
    /// stays, which keeps the material recognisable.
    /// </summary>
    private static Ramp Gild(Ramp mat) => mat with
    {
        Mid = Color.Lerp(mat.Mid, s_Gold, 0.14f),
        Light = Color.Lerp(mat.Light, s_Gold, 0.36f),
        Shine = Color.Lerp(mat.Shine, s_PaleGold, 0.7f),
    };

    /// <summary>
    /// Accents take half the share, so with 0.45 a set's trim gives up only 22.5% to the wearer's
    /// material.
    /// </summary>
    private static Ramp Blend(in Ramp a, in Ramp b, float share) => new(
        Color.Lerp(a.Dark, b.Dark, share), Color.Lerp(a.Mid, b.Mid, share),
        Color.Lerp(a.Light, b.Light, share), Color.Lerp(a.Shine, b.Shine, share),
        Color.Lerp(a.Accent, b.Accent, share / 2f), Color.Lerp(a.AccentDark, b.AccentDark, share / 2f));
}
