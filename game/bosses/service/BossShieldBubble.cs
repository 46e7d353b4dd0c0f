using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>The bubble around a boss whom nothing can hurt: it pops up, breathes, and whitens where a hit is wasted.</summary>
internal sealed class BossShieldBubble : Component
{
    /// <summary>Over all figures and behind the shots, the heroes' rings and the heroes, who must not drown in its light.</summary>
    private const int SortingOrder = -1030;

    private SpriteRenderer m_Renderer = null!;
    private Color m_Color = Color.White;
    private float m_Radius = 1.5f;
    private float m_Appeared;
    private float m_Pulse;

    public static BossShieldBubble Create(SceneObject parent)
    {
        var renderer = CombatMaterials.NewRenderer(
            parent, "ShieldBubble", BossSprites.Bubble, BossSprites.Additive, DrawLayers.Projectiles, SortingOrder);
        renderer.Enabled = true;
        renderer.SceneObject.Active = false;
        var bubble = renderer.SceneObject.Add<BossShieldBubble>();
        bubble.m_Renderer = renderer;
        return bubble;
    }

    public void Show(float radius, Vector2 localCenter, Color color)
    {
        m_Color = color;
        m_Radius = MathF.Max(0.5f, radius);
        m_Appeared = m_Pulse = 0f;
        Transform.LocalPosition = localCenter;
        Draw();
        SceneObject.Active = true;
    }

    public void Hide() => SceneObject.Active = false;

    public void Hit() => m_Pulse = 1f;

    protected override void OnTick(float deltaTime)
    {
        m_Appeared = MathF.Min(1f, m_Appeared + 5f * deltaTime);
        m_Pulse = MathF.Max(0f, m_Pulse - 4f * deltaTime);
        Draw();
    }

    private void Draw()
    {
        // Grows a little too large and comes back.
        float left = m_Appeared - 1f;
        float growth = 1f + 2.2f * left * left * left + 1.2f * left * left;
        float breath = 1f + 0.04f * MathF.Sin(4.2f * Clock.Time);
        Transform.LocalScale = Vector2.One * (m_Radius * growth * breath * (1f + 0.12f * m_Pulse));

        float alpha = Maths.Clamp01(2f * m_Appeared) * (0.55f + 0.1f * MathF.Sin(7f * Clock.Time) + 0.35f * m_Pulse);
        m_Renderer.Color = Color.Lerp(m_Color, Color.White, 0.35f * m_Pulse).WithAlpha(alpha);
    }
}
