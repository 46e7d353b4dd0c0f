/*
 * Gathers the values that sprite effects need into one table of rows, while the quads carry only a
 * row number and flags. Begin calls Combine and, for masked renderers, FindMasks; SetPicture then
 * calls WriteEffects, which reads the look and mask rows they left behind. This order matters,
 * because those fields are overwritten by later renderers. Clear empties the table for a new list,
 * and DrawList.Submit hands it to the device.
 */
namespace Veyldrift.Engine;

internal sealed partial class SpriteBrush
{
    /// <summary>
    /// The features must fit into the low ten bits; the row number sits above them.
    /// </summary>
    private const int EffectRowShift = 10;
    private const string GearMaskName = "_GearMask";

    private SpriteLook m_Look;
    private int m_FirstMaskRow;
    private int m_MaskCount;

    /// <summary>The table from which "sprite.glsl" fetches the values of quads with effects, so that these never split a draw.</summary>
    public List<Vector4> Effects { get; } = [];

    private ref readonly SpriteLook Combine(in SpriteLook material, PropertyBlock? block, SpriteShading shading)
    {
        // Works on a copy, so the block's values do not reach the material's own look. The
        // returned reference shows this field and changes with the next call.
        m_Look = material;
        if (block is not null)
            m_Look.LayOver(block, shading);
        return ref m_Look;
    }

    /// <summary>Writes three rows for each mask of the group: two that lead from the world to its texels, and their limits.</summary>
    private bool FindMasks(Renderer renderer)
    {
        var group = SortingGroup.Around(renderer.Owner);
        (m_FirstMaskRow, m_MaskCount) = (Effects.Count, 0);
        foreach (var mask in SpriteMask.Live)
        {
            // A flattened mask has no inverse matrix. All tests come before the first row is
            // added, so the count stays in step with three rows per mask.
            if (mask.Sprite is not { IsDestroyed: false, Texture: { IsDestroyed: false } texture } sprite ||
                SortingGroup.Around(mask.Owner) != group ||
                mask.Transform.WorldMatrix.Determinant == 0f ||
                !Graphics.Atlas.TryPlace(texture, out var origin))
                continue;

            var texels = new Rect(sprite.Rect.Min + origin, sprite.Rect.Size);
            // The inverse leads into the mask's own space, then the pivot is moved to its texel.
            // With 16 pixels per unit and the pivot at texel (80, 16), the local point (1, 0)
            // lands on (96, 16).
            var toTexels = Matrix2D.From(texels.Min + sprite.Pivot * texels.Size, 0f, Vector2.One * sprite.PixelsPerUnit)
                * mask.Transform.WorldMatrix.Inverse;
            Effects.Add(new Vector4(toTexels.AxisX.X, toTexels.AxisY.X, toTexels.Origin.X, 0f));
            Effects.Add(new Vector4(toTexels.AxisX.Y, toTexels.AxisY.Y, toTexels.Origin.Y, 0f));
            Effects.Add(new Vector4(texels.X, texels.Y, texels.XMax, texels.YMax));
            m_MaskCount++;
        }

        // Set even when no mask was found; Begin then returns false.
        m_Features |= SpriteFeatures.Masked;
        return m_MaskCount > 0;
    }

    /// <summary>Returns the features together with the number of the first row.</summary>
    private int WriteEffects(SpriteFeatures features, Sprite? sprite)
    {
        Vector2 toGear = default;
        if ((features & SpriteFeatures.Gear) != 0)
        {
            var gear = sprite?.GetExtraTexture(GearMaskName) ?? m_Look.GearMask;
            // One offset leads from picture to gear mask only if both lie on the atlas: origins
            // (64, 0) and (128, 32) give (64, 32). Otherwise the effect is dropped.
            if (gear.Exists() && m_OwnTexture is null && Graphics.Atlas.TryPlace(gear, out var origin))
                toGear = origin - m_Offset;
            else
                features &= ~SpriteFeatures.Gear;
        }

        int firstRow = Effects.Count;
        // The program finds values by their distance from the first row, so the order here is a
        // contract with "sprite.glsl".
        Effects.AddRange(
            new Vector4(OutlineTexels, m_Look.Dissolve, m_Look.DissolveEdgeWidth, m_Look.FlashAmount),
            new Vector4(toGear.X, toGear.Y, m_FirstMaskRow, m_MaskCount),
            m_Look.OutlineColor,
            m_Look.RarityColor,
            m_Look.RarityParams,
            m_Look.GearShineColor,
            m_Look.GearParams,
            m_Look.FlashColor,
            m_Look.DissolveEdgeColor,
            new Vector4(m_Look.Clearing, 0f, 0f, 0f));
        // Row 36 with features 5 gives 36 * 1024 + 5 = 36869.
        return (firstRow << EffectRowShift) | (int)features;
    }
}
