using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.Abilities;

/// <summary>
/// A picture that an ability puts into the world. It can follow, turn and pulse until it is released, or grow and fade and release itself.
/// Whoever keeps one asks <see cref="InUse"/> before touching it again.
/// </summary>
internal sealed class PooledVisual : Component
{
    private const int UnderShadows = -50;
    private const float ShortestLife = 0.01f;

    private static readonly Spares<PooledVisual> s_Spares =
        new(static () => new SceneObject("AbilityVisual", AbilityRunner.Root).Add<PooledVisual>());

    private SpriteRenderer m_Renderer = null!;
    private SpriteAnimator m_Animator = null!;
    private Transform? m_Followed;
    private Vector2 m_Offset;
    private float m_Spin;
    private float m_PulseSize;
    private float m_PulseSpeed;
    private float m_Age;
    private float m_Life;
    private Vector2 m_Scale;
    private Vector2 m_StartScale;
    private Vector2 m_EndScale;
    private float m_StartAlpha;

    public bool InUse { get; private set; }

    public SpriteRenderer Renderer => m_Renderer;

    /// <summary>Plays the key's clip, or shows its still.</summary>
    /// <param name="worldSize">Of the longer side, in units.</param>
    /// <param name="material">None lets it glow.</param>
    public static PooledVisual Spawn(
        string key, Vector2 position, Color color, float worldSize, SortingLayer layer, int order = 0, Material? material = null)
    {
        var visual = Acquire();
        if (!visual.m_Animator.Play(key, restart: true))
            visual.m_Animator.SetStatic(Art.Sprite(key));
        return visual.Place(position, color, layer, order, material).SetWorldSize(worldSize);
    }

    /// <summary>Shows the sprite at its own size.</summary>
    public static PooledVisual Spawn(
        Sprite sprite, Vector2 position, Color color, SortingLayer layer, int order = 0, Material? material = null)
    {
        var visual = Acquire();
        visual.m_Animator.SetStatic(sprite);
        return visual.Place(position, color, layer, order, material).SetScale(Vector2.One);
    }

    public PooledVisual SetWorldSize(float size)
    {
        var shape = m_Renderer.Sprite!.Bounds.Size;
        return SetScale(Vector2.One * (size / MathF.Max(shape.X, shape.Y)));
    }

    public PooledVisual SetWorldSize(float width, float height) =>
        SetScale(new Vector2(width, height) / m_Renderer.Sprite!.Bounds.Size);

    public PooledVisual SetScale(Vector2 scale)
    {
        m_Scale = m_StartScale = scale;
        Transform.LocalScale = scale;
        return this;
    }

    public PooledVisual Follow(Transform? target, Vector2 offset = default)
    {
        m_Followed = target;
        m_Offset = offset;
        HeroBound.Set(SceneObject, target);
        KeepUp();
        return this;
    }

    public PooledVisual Spin(float degreesPerSecond)
    {
        m_Spin = degreesPerSecond;
        return this;
    }

    public PooledVisual Rotate(float degrees)
    {
        Transform.LocalRotation = degrees;
        return this;
    }

    /// <param name="amplitude">A share of its size.</param>
    /// <param name="speed">In radians a second.</param>
    public PooledVisual Pulse(float amplitude, float speed)
    {
        m_PulseSize = amplitude;
        m_PulseSpeed = speed;
        return this;
    }

    /// <summary>For a visual that is <see cref="Timed"/>: where its growth starts, as a factor on its size.</summary>
    public PooledVisual GrowFrom(float factor)
    {
        m_StartScale = m_Scale * factor;
        Transform.LocalScale = m_StartScale;
        return this;
    }

    /// <summary>From now on it grows and fades, and is released at the end of its life.</summary>
    public PooledVisual Timed(float life, float scaleAtEnd = 1f)
    {
        m_Age = 0f;
        m_Life = MathF.Max(ShortestLife, life);
        m_EndScale = m_Scale * scaleAtEnd;
        m_StartAlpha = m_Renderer.Color.A;
        return this;
    }

    public void SetAlpha(float alpha) => m_Renderer.Color = m_Renderer.Color.WithAlpha(alpha);

    public void Release()
    {
        if (!InUse)
            return;

        InUse = false;
        m_Followed = null;
        m_Animator.SetStatic(null);
        s_Spares.Return(this);
    }

    internal static void ResetStatics() => s_Spares.Clear();

    protected override void OnCreated()
    {
        m_Renderer = SceneObject.Add<SpriteRenderer>();
        m_Animator = SceneObject.Add<SpriteAnimator>();
    }

    protected override void OnLateTick(float deltaTime)
    {
        KeepUp();
        Transform.LocalRotation += m_Spin * deltaTime;
        m_Age += deltaTime;
        if (m_Life <= 0f)
        {
            if (m_PulseSize > 0f)
                Transform.LocalScale = m_Scale * (1f + m_PulseSize * MathF.Sin(m_Age * m_PulseSpeed));
            return;
        }

        float progress = Maths.Clamp01(m_Age / m_Life);
        float left = 1f - progress;
        Transform.LocalScale = Vector2.Lerp(m_StartScale, m_EndScale, 1f - left * left);
        SetAlpha(m_StartAlpha * left);
        if (progress >= 1f)
            Release();
    }

    protected override void OnDestroyed() => InUse = false;

    private static PooledVisual Acquire()
    {
        var visual = s_Spares.Take();
        visual.BeginAnew();
        return visual;
    }

    private void BeginAnew()
    {
        NetHooks.MarkPredicted(SceneObject);
        NetHooks.Notice(SceneObject);
        HeroBound.Set(SceneObject, null);
        InUse = true;
        m_Age = m_Life = m_Spin = m_PulseSize = 0f;
        Transform.LocalRotation = 0f;
    }

    private PooledVisual Place(Vector2 position, Color color, SortingLayer layer, int order, Material? material)
    {
        Transform.Position = position;
        m_Renderer.Color = color;
        m_Renderer.Material = material.OrNone() ?? CombatMaterials.Additive;

        // A glow on the floor lies over the floor's own decals, which would else cover it.
        bool glowsOnFloor = !material.Exists() && layer == DrawLayers.FloorDecal;
        m_Renderer.SortingLayer = glowsOnFloor ? DrawLayers.Shadows : layer;
        m_Renderer.SortingOrder = glowsOnFloor ? order + UnderShadows : order;
        return this;
    }

    private void KeepUp()
    {
        if (m_Followed.Exists())
            Transform.Position = m_Followed.Position + m_Offset;
    }
}
