/*
 * Draws a health strip and a shield strip over a dark back, all under one root that is active only
 * while m_Shown runs. Reset places and hides the bar, Wake starts or restarts its time, and Tick
 * fades and fills it. Tick therefore has to go on being called, or a shown bar would neither move
 * nor vanish.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The small health bar that an elite shows for a while after a hit.</summary>
internal sealed class EliteBar
{
    private const float Width = 1.1f;
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;
    private const float ShownSeconds = 3.5f;
    private const float FadeSeconds = 0.4f;

    private static readonly Color s_Health = new(0.85f, 0.15f, 0.18f);
    private static readonly Color s_Shield = new(0.65f, 0.85f, 1f, 0.9f);

    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Back;
    private readonly SpriteRenderer m_Fill;
    private readonly SpriteRenderer m_ShieldFill;
    private Countdown m_Shown;
    private float m_Clear = 1f;

    public EliteBar(SceneObject parent)
    {
        m_Root = new SceneObject("Bar", parent);
        m_Back = Strip("Bg", order: 0);
        m_Fill = Strip("Fill", order: 1);
        m_ShieldFill = Strip("Shield", order: 2);
        // Scales are counted in art pixels. The back gets two more than the fills each way, which
        // leaves a border of one pixel around them.
        m_Back.Transform.LocalScale = new Vector2(Width / Pixel + 2f, 4f);
    }

    public void Reset(float height, bool withShield)
    {
        m_Root.Transform.LocalPosition = new Vector2(0f, height);
        m_ShieldFill.Enabled = withShield;
        m_Shown.Stop();
        m_Root.Active = false;
    }

    public void Wake() => m_Shown.Start(ShownSeconds);

    public void Tick(float deltaTime, Color color, float health, float shield)
    {
        // Set before the early return, so that the root is switched off in the first tick after
        // the time has run out.
        m_Root.Active = m_Shown.IsRunning;
        if (m_Shown.IsOver)
            return;

        m_Shown.Tick(deltaTime);
        m_Clear = HeroPlaces.Fade(m_Clear, m_Root.Transform.Position, new Vector2(Width / 2f, 2f * Pixel), deltaTime);
        // Opaque until the last 0.4 seconds, then falling evenly: with 0.2 seconds left it is at
        // half. The fade near heroes multiplies with it.
        float alpha = m_Clear * Maths.Clamp01(m_Shown.Left / FadeSeconds);
        m_Back.Color = Color.Black.WithAlpha(0.65f * alpha);
        Fill(m_Fill, Maths.Clamp01(health), 0f, Color.Lerp(s_Health, color, 0.25f), alpha);
        Fill(m_ShieldFill, Maths.Clamp01(shield), Pixel / 2f, s_Shield, alpha);
    }

    private static void Fill(SpriteRenderer strip, float share, float height, Color color, float alpha)
    {
        // Multiplied by the colour's own alpha, so the shield strip stays slightly clear at 0.9.
        strip.Color = color.WithAlpha(alpha * color.A);
        strip.Transform.LocalScale = new Vector2(share * Width / Pixel, 2f);
        // Moves the middle so that the left end stays put: at a share of 0.5 the strip is 0.55
        // wide with its middle at -0.275, still starting at -0.55.
        strip.Transform.LocalPosition = new Vector2((share - 1f) * Width / 2f, height);
    }

    private SpriteRenderer Strip(string name, int order)
    {
        var strip = CombatMaterials.NewRenderer(m_Root, name, EnemySprites.White, CombatMaterials.Unlit, DrawLayers.WorldUI, order);
        strip.Enabled = true;
        return strip;
    }
}
