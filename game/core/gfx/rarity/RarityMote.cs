/*
 * Runs one reusable spark: Start gives it a place, a speed and a lifetime, Rise moves, shrinks and
 * fades it each frame until that lifetime is over, and Stop hides it. A lifetime of 0 marks it as
 * idle, which is also how it is born.
 */
namespace Veyldrift.Gfx;

/// <summary>One spark of a <see cref="RarityAura"/>. It rises by itself, however its holder moves, turns or is scaled.</summary>
internal sealed class RarityMote
{
    private const int SortingOrder = 6;
    private const float MaxDriftSpeed = 0.12f;
    private const float MinRiseSpeed = 0.25f;
    private const float MaxRiseSpeed = 0.5f;
    private const float MinLifeSeconds = 0.8f;
    private const float MaxLifeSeconds = 1.4f;
    private const float FadeInShare = 0.2f;
    private const float FinalSize = 0.5f;
    private const float MinHolderScale = 0.001f;

    private readonly SpriteRenderer m_Renderer;
    private Vector2 m_Position;
    private Vector2 m_Velocity;
    private float m_Age;
    private float m_Life;

    public RarityMote(SceneObject holder)
    {
        m_Renderer = new SceneObject("Mote", holder).Add<SpriteRenderer>();
        m_Renderer.Sprite = RarityFx.MoteSprite;
        m_Renderer.SortingLayer = DrawLayers.FX;
        m_Renderer.SortingOrder = SortingOrder;
        m_Renderer.Enabled = false;
        m_Renderer.Material = Art.Registry?.GlowMaterial;
    }

    public bool IsIdle => m_Life <= 0f;

    public void Start(Vector2 position)
    {
        m_Position = position;
        m_Velocity = new Vector2(SharedRandom.Range(-MaxDriftSpeed, MaxDriftSpeed), SharedRandom.Range(MinRiseSpeed, MaxRiseSpeed));
        m_Age = 0f;
        m_Life = SharedRandom.Range(MinLifeSeconds, MaxLifeSeconds);
        m_Renderer.Enabled = true;
    }

    public void Stop()
    {
        m_Life = 0f;
        if (m_Renderer.Exists())
            m_Renderer.Enabled = false;
    }

    /// <summary>
    /// Call it only while IsIdle is false, since progress is a division by the lifetime.
    /// </summary>
    public void Rise(float deltaTime, Color color, float holderScale)
    {
        m_Age += deltaTime;
        float progress = m_Age / m_Life;
        if (progress >= 1f)
        {
            Stop();
            return;
        }

        m_Position += m_Velocity * deltaTime;
        var place = m_Renderer.Transform;
        place.Position = m_Position;
        place.Rotation = 0f;
        // Dividing by the holder's scale cancels it: halfway through life under a holder of scale
        // 2, 0.75 / 2 gives 0.375, which shows as 0.75. A scale close to zero is not divided by.
        place.LocalScale = Vector2.One * (Maths.Lerp(1f, FinalSize, progress) / (holderScale > MinHolderScale ? holderScale : 1f));
        // Alpha climbs to 1 over the first fifth of the life, then falls evenly: at progress 0.6
        // it is 0.4 / 0.8 = 0.5.
        m_Renderer.Color = color.WithAlpha(progress < FadeInShare ? progress / FadeInShare : (1f - progress) / (1f - FadeInShare));
    }
}
