using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>What all parts of the wyrm's body have in common.</summary>
internal static class WyrmLook
{
    /// <summary>All its pictures are drawn so much larger than the others.</summary>
    public const float Scale = 1.5f;

    private const float OutlineBrightness = 1.05f;

    /// <summary>A picture on a new child object.</summary>
    /// <param name="outline">None for a part that lies on another.</param>
    public static SpriteRenderer Add(
        SceneObject parent, string name, Sprite sprite, int order, Color? outline, float brightness = OutlineBrightness)
    {
        var material = BossSprites.Lit.OrNone() ?? CombatMaterials.Unlit;
        var picture = CombatMaterials.NewRenderer(parent, name, sprite, material, DrawLayers.Entities, order);
        if (outline is { } color)
            BossSprites.ApplyOutline(picture, color, brightness, pixels: 1f);
        picture.Enabled = true;
        return picture;
    }
}
