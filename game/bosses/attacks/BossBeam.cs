/*
 * Draws one laser beam from three additive sprites that hang under a single scene object. Create
 * builds it inactive; Show switches it on, and Set must then be called each frame to place, turn
 * and scale it, since the beam keeps no aim or size of its own.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>One laser beam, drawn: a pale core in a flickering halo, and a flare where it ends.</summary>
internal sealed class BossBeam : Component
{
    private const int SortingOrder = 40;

    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Core = null!;
    private SpriteRenderer m_Flare = null!;

    public static BossBeam Create(SceneObject parent, int index)
    {
        var beam = new SceneObject($"Beam_{index}", parent) { Active = false }.Add<BossBeam>();
        beam.m_Glow = beam.AddStrip("Glow", BossSprites.Beam, 0);
        beam.m_Core = beam.AddStrip("Core", BossSprites.Beam, 1);
        beam.m_Flare = beam.AddStrip("Flare", ProceduralSprites.Glow, 2);
        return beam;
    }

    public void Show(bool on) => SceneObject.Active = on;

    /// <param name="charge01">How far the beam has grown.</param>
    public void Set(Vector2 origin, Vector2 dir, float length, float width, Color color, float time, float charge01)
    {
        Transform.Position = origin;
        Transform.LocalRotation = dir.Angle;
        // A beam that has only begun to grow is already a quarter as wide as a full one: at 0.5
        // the factor is 0.625.
        width *= 0.25f + 0.75f * Maths.Clamp01(charge01);

        // Two sines of different pace keep the flicker from looking regular. The factor stays
        // between 0.74 and 1.26.
        float halo = 1f + 0.18f * MathF.Sin(47f * time) + 0.08f * MathF.Sin(93f * time);
        m_Glow.Transform.LocalScale = new Vector2(length, 2.1f * width * halo);
        m_Glow.Color = color.WithAlpha(0.55f);

        m_Core.Transform.LocalScale = new Vector2(length, 0.55f * width);
        m_Core.Color = Color.Lerp(color, Color.White, 0.8f);

        // The parent is already turned along the beam, so its far end is simply at length on the
        // local x axis.
        m_Flare.Transform.LocalPosition = new Vector2(length, 0f);
        m_Flare.Transform.LocalScale = Vector2.One * (width * (2.4f + 0.6f * MathF.Sin(31f * time)));
        m_Flare.Color = Color.Lerp(color, Color.White, 0.5f).WithAlpha(0.85f);
    }

    private SpriteRenderer AddStrip(string name, Sprite sprite, int order)
    {
        var strip = CombatMaterials.NewRenderer(SceneObject, name, sprite, BossSprites.Additive, DrawLayers.FX, SortingOrder + order);
        strip.Enabled = true;
        return strip;
    }
}
