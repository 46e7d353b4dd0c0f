/*
 * Draws a small health bar above the goblin from two flat white sprites, a dark back and a golden
 * fill, where Create builds both and Show resizes the fill.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>How much the goblin can still take.</summary>
internal sealed class GoblinBar
{
    private const float Width = 1.1f;
    private const float Height = 0.125f;
    private const float Rim = 0.0625f;

    private static readonly Vector2 s_Place = new(0f, 1.5f);
    private static readonly Color s_Back = new(0.08f, 0.05f, 0.02f, 0.8f);
    private static readonly Color s_Fill = new(1f, 0.8f, 0.3f);

    private Transform m_Fill = null!;

    public static GoblinBar Create(SceneObject goblin)
    {
        var root = new SceneObject("HealthBar", goblin);
        root.Transform.LocalPosition = s_Place;
        WorldLayering.LiftToWorldUI(root, order: 0);

        // The rim is added on both sides, which makes the back 1.225 wide and 0.25 high.
        Part(root, "Back", s_Back, order: 0).LocalScale = new Vector2(Width, Height) + 2f * Rim * Vector2.One;
        // The fill gets its size in Show, so call that right after Create.
        return new GoblinBar { m_Fill = Part(root, "Fill", s_Fill, order: 1) };
    }

    /// <param name="share">From 0 to 1.</param>
    public void Show(float share)
    {
        float width = Width * Maths.Clamp01(share);
        // The tiny minimum keeps the scale above zero when no health is left.
        m_Fill.LocalScale = new Vector2(MathF.Max(width, 0.0001f), Height);
        // The sprite scales about its middle, so it is moved to hold the left edge still. At half
        // health the width is 0.55 and the shift -0.275, which leaves that edge at -0.55.
        m_Fill.LocalPosition = new Vector2((width - Width) / 2f, 0f);
    }

    private static Transform Part(SceneObject root, string name, Color color, int order) => PropFactory.Flat(
        root, name, ProceduralSprites.White, root.Transform.Position, color, DrawLayers.WorldUI, order, PropFactory.Unlit).Transform;
}
