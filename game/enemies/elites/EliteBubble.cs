using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The shield around a shielded elite: it pales as the shield wears off, flashes when hit and bursts when it breaks.</summary>
internal sealed class EliteBubble(EnemyController body)
{
    private readonly SpriteRenderer m_Renderer = EliteVisuals.Add("Bubble", body.VisualRoot, EnemySprites.Bubble, DrawLayers.Entities, order: 2);
    private float m_Shield;
    private float m_Flash;
    private float m_Pop;

    public bool Enabled { set => m_Renderer.Enabled = value; }

    public void Reset()
    {
        m_Shield = 1f;
        m_Flash = m_Pop = 0f;
    }

    public void Flash() => m_Flash = 1f;

    public void Pop() => m_Pop = 1f;

    public void Tick(float deltaTime, float shield, float pulse)
    {
        m_Flash = Maths.MoveTowards(m_Flash, 0f, 6f * deltaTime);
        m_Pop = Maths.MoveTowards(m_Pop, 0f, 6f * deltaTime);
        m_Shield = Maths.MoveTowards(m_Shield, shield, 3f * deltaTime);

        float alpha = 0.6f * m_Flash + (shield > 0.001f ? 0.25f + 0.55f * m_Shield + 0.08f * pulse : 0f);
        float size = 0.97f + 0.03f * pulse;
        if (m_Pop > 0f)
        {
            alpha = MathF.Max(alpha, 0.9f * m_Pop);
            size *= 1.5f - 0.5f * m_Pop;
        }

        m_Renderer.Color = new Color(0.55f + 0.45f * m_Flash, 0.85f + 0.15f * m_Flash, 1f, Maths.Clamp01(alpha));
        Place(size);
    }

    /// <summary>It hangs on the body's picture, whose size it must not take over.</summary>
    private void Place(float size)
    {
        float picture = MathF.Max(0.05f, body.VisualScale);
        m_Renderer.Transform.LocalPosition = new Vector2(0f, body.BodyHeight / 2f / picture);
        m_Renderer.Transform.LocalScale = Vector2.One * (size * MathF.Max(1.15f * body.BodyHeight, 3f * body.Radius) / 2f / picture);
    }
}
