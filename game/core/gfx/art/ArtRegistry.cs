namespace Veyldrift.Gfx;

/// <summary>All that <see cref="Art"/> finds by key, in an order that every copy of a build shares, and the common materials.</summary>
public sealed class ArtRegistry
{
    public const string ResourceName = "ArtRegistry";

    public List<SpriteEntry> Sprites { get; } = [];

    public List<AnimClip> Anims { get; } = [];

    public List<FontEntry> Fonts { get; } = [];

    public Material? SpriteLitMaterial { get; set; }

    public Material? SpriteUnlitMaterial { get; set; }

    /// <summary>The material of glows and motes.</summary>
    public Material? SpriteAdditiveMaterial { get; set; }

    /// <summary>The additive material; without it, the unlit one.</summary>
    public Material? GlowMaterial => SpriteAdditiveMaterial.OrNone() ?? SpriteUnlitMaterial.OrNone();

    /// <summary>Lit, with the values for hit flash and rarity.</summary>
    public Material? FlashMaterial { get; set; }

    /// <summary>What the materials of the light shafts are copied from.</summary>
    public Material? GodrayMaterial { get; set; }

    /// <summary>What the materials of mist, veil, caustics and fog are copied from.</summary>
    public Material? AtmosphereMaterial { get; set; }

    public sealed record FontEntry(string Key, Font? FontAsset);
}
