/*
 * Flattens property values, which are stored by id, into plain fields, and derives from them the
 * flags of what the program must do. Of sets the declared defaults and then hands the material's
 * values to LayOver, which can also lay a renderer's block over a finished look. Both go through
 * Set, so a later layer replaces an earlier one field by field. Material keeps the result of Of
 * until the revision of its values changes.
 */
namespace Veyldrift.Engine;

/// <summary>The values of the sprite program for one renderer: the table's defaults, then its material, then its block.</summary>
internal struct SpriteLook
{
    public Vector4 Tint;
    public float Intensity;
    public Vector4 OutlineColor;
    public float OutlineSize;
    public Vector4 RarityColor;
    public Vector4 RarityParams;
    public Vector4 GearShineColor;
    public Vector4 GearParams;
    public Texture? GearMask;
    public Vector4 FlashColor;
    public float FlashAmount;
    public float Dissolve;
    public Vector4 DissolveEdgeColor;
    public float DissolveEdgeWidth;
    public float Clearing;
    public Vector4 Lean;

    /// <summary>What these values ask of the program.</summary>
    public SpriteFeatures Features;

    public static SpriteLook Of(Material material, SpriteShading shading)
    {
        var look = new SpriteLook();
        // A default carries no texture, so GearMask stays null until a layer sets one.
        foreach (var property in material.Program.Properties)
            look.Set(new PropertyBlock.Entry { Id = property.Id, Value = property.Default });
        look.LayOver(material.Values, shading);
        return look;
    }

    public void LayOver(PropertyBlock values, SpriteShading shading)
    {
        foreach (ref readonly var entry in values.Entries)
            Set(entry);

        // Assigned afresh from the merged fields, so a layer can also switch an effect off: over a
        // material with FlashAmount 0.5, a block that sets it to 0 drops Flash.
        Features = When(FlashAmount > 0f, SpriteFeatures.Flash) | When(Dissolve > 0f, SpriteFeatures.Dissolve);
        if (shading == SpriteShading.Additive)
        {
            // Outline, rim and gear values raise no flag for additive sprites, whatever the layers
            // set.
            Features |= SpriteFeatures.Additive;
            return;
        }

        // Size and alpha must both be above zero, so size 2 with alpha 0 gives no outline; for rim
        // and gear, one of the two values suffices.
        Features |= When(OutlineSize > 0f && OutlineColor.W > 0f, SpriteFeatures.Outline);
        if (shading == SpriteShading.Lit)
            Features |= SpriteFeatures.Lit
                | When(RarityColor.W > 0f || RarityParams.X > 0f, SpriteFeatures.Rim)
                | When(GearShineColor.W > 0f || GearParams.X > 0f, SpriteFeatures.Gear);
    }

    private static SpriteFeatures When(bool condition, SpriteFeatures feature) => condition ? feature : SpriteFeatures.None;

    /// <summary>
    /// Ids without a field here are ignored. Scalars come from X, where PropertyBlock puts a float.
    /// </summary>
    private void Set(in PropertyBlock.Entry entry)
    {
        var (id, value) = (entry.Id, entry.Value);
        if (id == SpriteProperties.FlashAmount) FlashAmount = value.X;
        else if (id == SpriteProperties.FlashColor) FlashColor = value;
        else if (id == SpriteProperties.OutlineColor) OutlineColor = value;
        else if (id == SpriteProperties.OutlineSize) OutlineSize = value.X;
        else if (id == SpriteProperties.Dissolve) Dissolve = value.X;
        else if (id == SpriteProperties.DissolveEdgeColor) DissolveEdgeColor = value;
        else if (id == SpriteProperties.DissolveEdgeWidth) DissolveEdgeWidth = value.X;
        else if (id == SpriteProperties.Clearing) Clearing = value.X;
        else if (id == SpriteProperties.RarityColor) RarityColor = value;
        else if (id == SpriteProperties.RarityParams) RarityParams = value;
        else if (id == SpriteProperties.GearShineColor) GearShineColor = value;
        else if (id == SpriteProperties.GearParams) GearParams = value;
        else if (id == SpriteProperties.GearMask) GearMask = entry.Texture;
        else if (id == SpriteProperties.Lean) Lean = value;
        else if (id == SpriteProperties.Tint) Tint = value;
        else if (id == SpriteProperties.Intensity) Intensity = value.X;
    }
}
