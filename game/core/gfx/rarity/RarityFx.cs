using Veyldrift.Data;

namespace Veyldrift.Gfx;

/// <summary>The rim and the gleam of rare things. They live in each renderer's own block, so that all go on sharing one material.</summary>
public static class RarityFx
{
    private const float FullSetMinShine = 0.7f;
    private const float FullSetMinShineAlpha = 0.6f;
    private const float FullSetMinRimAlpha = 0.4f;
    private const float FullSetRimGain = 1.4f;
    private const float GearShineGain = 0.9f;

    private static readonly Color s_GearShineFloor = new(0.6f, 0.6f, 0.6f);
    private static readonly PropertyBlock s_Block = new();
    private static Sprite? s_Mote;

    /// <summary>A white spark of 3 x 3 pixels.</summary>
    public static Sprite MoteSprite => s_Mote.Exists() ? s_Mote : s_Mote = DrawMote();

    /// <summary>The registry's lit material that can draw a rim, if it has one.</summary>
    public static Material? LitMaterial => Art.Registry switch
    {
        { FlashMaterial: var flash } when Supports(flash) => flash,
        { SpriteLitMaterial: var lit } when Supports(lit) => lit,
        _ => null,
    };

    public static RarityLook LookOf(Rarity rarity) => rarity switch
    {
        //                            rim                             alpha  shine period cycle  motes light
        Rarity.Rare      => new(true, new Color(0.42f, 0.72f, 1.6f),  0.55f, 0.3f, 4.5f,  false, 0,    0f),
        Rarity.Epic      => new(true, new Color(1.2f,  0.5f,  1.75f), 0.7f,  0.6f, 2.8f,  false, 0,    0f),
        Rarity.Legendary => new(true, new Color(1.75f, 1.1f,  0.3f),  0.85f, 0.9f, 2.2f,  false, 3,    0.45f),
        Rarity.Mythic    => new(true, new Color(1.7f,  0.5f,  0.6f),  1f,    1f,   1.8f,  true,  5,    0.55f),
        _ => default,
    };

    /// <summary>The rim's hue, dimmed until no channel is above 1.</summary>
    public static Color MoteColor(RarityLook look)
    {
        var rim = look.Rim;
        float peak = Math.Max(1f, Math.Max(rim.R, Math.Max(rim.G, rim.B)));
        return new Color(rim.R / peak, rim.G / peak, rim.B / peak);
    }

    public static bool Supports(Material? material) =>
        material.Exists() && material.Has(SpriteProperties.RarityColor) && material.Has(SpriteProperties.RarityParams);

    /// <summary>Rim and gleam on an item. The phase, in periods, keeps neighbours from gleaming in step.</summary>
    public static void Apply(SpriteRenderer? renderer, Rarity rarity, Material? baseMaterial = null, float phase = 0f)
    {
        var look = LookOf(rarity);
        var lit = LitMaterial;
        if (!renderer.Exists() || !look.Active || !lit.Exists())
        {
            Clear(renderer, baseMaterial);
            return;
        }

        if (!Supports(renderer.Material))
            renderer.Material = Supports(baseMaterial) ? baseMaterial : lit;
        var gleam = new Vector4(look.Shine, look.ShinePeriod, look.Cycle ? 1f : 0f, Maths.Repeat(phase, 1f));
        WriteRim(renderer, look.Rim.WithAlpha(look.RimAlpha), gleam);
    }

    public static void Clear(SpriteRenderer? renderer, Material? baseMaterial = null)
    {
        if (!renderer.Exists())
            return;

        if (renderer.HasBlock)
            WriteRim(renderer, Color.Clear, Vector4.Zero);
        if (baseMaterial.Exists())
            renderer.Material = baseMaterial;
    }

    /// <summary>The shine on worn gear, after the best piece; a full set shines in its own colour, if that has any alpha.</summary>
    public static void ApplyGear(SpriteRenderer? renderer, Rarity best, bool fullSet, Color setColor)
    {
        if (!renderer.Exists())
            return;

        if (best < Rarity.Rare && !fullSet)
        {
            if (renderer.HasBlock)
                WriteGearShine(renderer, Color.Clear, Vector4.Zero);
            return;
        }

        var (strength, period, alpha) = best switch
        {
            Rarity.Rare      => (0f,    4.2f, 0.35f),
            Rarity.Epic      => (0.35f, 3.4f, 0.55f),
            Rarity.Legendary => (0.6f,  2.8f, 0.75f),
            Rarity.Mythic    => (0.8f,  2.4f, 0.9f),
            _                => (0f,    4.2f, 0.3f),
        };
        if (fullSet)
            (strength, alpha) = (Math.Max(strength, FullSetMinShine), Math.Max(alpha, FullSetMinShineAlpha));

        var color = fullSet && setColor.A > 0f ? setColor : MoteColor(WornLookOf(best));
        var shine = (s_GearShineFloor + color * GearShineGain).WithAlpha(alpha);
        WriteGearShine(renderer, shine, new Vector4(strength, period, SharedRandom.Value, 0f));
    }

    /// <summary>The rim that worn gear gives to the hero's whole body: fainter than an item's, and without a gleam.</summary>
    public static void ApplyBodyRim(SpriteRenderer? renderer, Rarity best, bool fullSet, Color setColor)
    {
        if (!renderer.Exists() || (best < Rarity.Rare && !fullSet))
        {
            Clear(renderer);
            return;
        }

        float alpha = best switch
        {
            Rarity.Epic      => 0.38f,
            Rarity.Legendary => 0.48f,
            Rarity.Mythic    => 0.58f,
            _                => 0.28f,
        };
        var look = WornLookOf(best);
        var rim = fullSet && setColor.A > 0f
            ? (setColor * FullSetRimGain).WithAlpha(Math.Max(alpha, FullSetMinRimAlpha))
            : look.Rim.WithAlpha(alpha);
        WriteRim(renderer, rim, new Vector4(0f, 0f, look.Cycle ? 1f : 0f, 0f));
    }

    internal static void ResetStatics() => s_Mote = null;

    /// <summary>A full set of plain pieces still looks rare.</summary>
    private static RarityLook WornLookOf(Rarity best) => LookOf(best < Rarity.Rare ? Rarity.Rare : best);

    private static void WriteRim(SpriteRenderer renderer, Color color, Vector4 gleam) =>
        Write(renderer, SpriteProperties.RarityColor, color, SpriteProperties.RarityParams, gleam);

    private static void WriteGearShine(SpriteRenderer renderer, Color color, Vector4 gleam) =>
        Write(renderer, SpriteProperties.GearShineColor, color, SpriteProperties.GearParams, gleam);

    private static void Write(SpriteRenderer renderer, PropertyId colorId, Color color, PropertyId gleamId, Vector4 gleam)
    {
        renderer.ReadBlock(s_Block);
        s_Block.Set(colorId, color);
        s_Block.Set(gleamId, gleam);
        renderer.WriteBlock(s_Block);
    }

    private static Sprite DrawMote()
    {
        Color32 none = default, halo = new(255, 255, 255, 110), core = new(255, 255, 255);
        return new Sprite(new Texture(3, 3, [none, halo, none, halo, core, halo, none, halo, none], "vd_rarity_mote"));
    }
}
