/*
 * Shows one sprite effect, and is taken from and returned to OneShots. Either Play sets up the
 * timing and calls Begin, which resets the shared state and switches the object on. OnTick ages
 * it, fades it and finally switches the object off, by which OneShots knows it is free. OnLateTick
 * moves it along with its body.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>A clip or a still that is shown once, on game time, and fades out.</summary>
internal sealed class FxSpriteOneShot : Component
{
    public const float LeastScale = 0.05f;
    public const float MostScale = 20f;

    private const float MostSeconds = 6f;
    private const float StillSeconds = 0.3f;
    private const float ShortestClip = 0.02f;
    private const float FadeShare = 0.35f;
    private const float ShortestFade = 0.1f;
    private const float LongestFade = 0.3f;

    private SpriteRenderer m_Renderer = null!;
    private SpriteAnimator m_Animator = null!;
    private Leash m_Leash;
    private Color m_Color;
    private float m_Scale;
    private float m_Age;
    private float m_FadeAt;
    private float m_FadeSeconds;
    private bool m_IsStill;

    /// <summary>A looping clip shows once, or twice while it follows a body. 0 seconds set no limit.</summary>
    /// <param name="delay">It is not seen before.</param>
    public void Play(AnimClip clip, in FxRequest request, float mostSeconds = 0f, float delay = 0f)
    {
        // A looping clip of 0.5 seconds on a body runs for 1: the fade is held to 0.3, starts at
        // 0.7 and ends on time. A clip of 0.1 fades from 0.02 for 0.1, so it slightly outlasts its
        // length.
        float seconds = MathF.Max(clip.Duration, ShortestClip) * (clip.Loop && request.Follow.Exists() ? 2f : 1f);
        if (mostSeconds > 0f)
            seconds = MathF.Min(seconds, mostSeconds);

        m_IsStill = false;
        m_FadeSeconds = Maths.Clamp(FadeShare * seconds, ShortestFade, LongestFade);
        m_FadeAt = Maths.Clamp(seconds - m_FadeSeconds, ShortestClip, MostSeconds);
        Begin(request);
        m_Animator.Play(clip, restart: true);
        // A negative age counts the delay down. It has to be set after Begin, which puts the age
        // to 0.
        m_Age = -delay;
        ShowClip(delay <= 0f);
    }

    public void Play(Sprite still, in FxRequest request)
    {
        m_IsStill = true;
        // A shot ended during its delay comes back with its renderer off, so a still has to switch
        // it on.
        ShowClip(true);
        Begin(request);
        m_Animator.SetStatic(still);
        DrawStill(0f);
    }

    /// <summary>
    /// The look outlasts a use, so set it each time a shot is taken.
    /// </summary>
    public void SetLook(Material material, SortingLayer layer, int order)
    {
        m_Renderer.Material = material;
        m_Renderer.SortingLayer = layer;
        m_Renderer.SortingOrder = order;
    }

    protected override void OnCreated()
    {
        m_Renderer = SceneObject.Add<SpriteRenderer>();
        m_Animator = SceneObject.Add<SpriteAnimator>();
    }

    protected override void OnTick(float deltaTime)
    {
        m_Age += deltaTime;
        if (m_Age >= 0f && !m_Renderer.Enabled)
            ShowClip(true);
        // For a clip this is negative until the fade begins, which also covers the delay; 1 means
        // over.
        float ending = m_IsStill ? m_Age / StillSeconds : (m_Age - m_FadeAt) / m_FadeSeconds;
        if (ending >= 1f)
            SceneObject.Active = false;
        else if (m_IsStill)
            DrawStill(ending);
        else if (ending > 0f)
            m_Renderer.Color = m_Color.WithAlpha(m_Color.A * (1f - ending));
    }

    protected override void OnLateTick(float deltaTime)
    {
        bool hasLostBody = m_Leash.Pull(Transform);
        // Brings the fade forward to now, but never puts off one already begun. A still doesn't
        // read this and just runs out its 0.3 seconds.
        if (hasLostBody)
            m_FadeAt = MathF.Min(m_FadeAt, m_Age);
    }

    /// <summary>
    /// Stops the animator along with the renderer, so a delayed clip doesn't advance unseen.
    /// </summary>
    private void ShowClip(bool on)
    {
        m_Renderer.Enabled = on;
        m_Animator.Speed = on ? 1f : 0f;
    }

    private void Begin(in FxRequest request)
    {
        m_Age = 0f;
        m_Color = request.Tint ?? Color.White;
        m_Scale = request.Scale > 0f ? Maths.Clamp(request.Scale, LeastScale, MostScale) : 1f;
        m_Leash = new Leash(request.Follow, request.Position);
        Transform.Position = request.Position;
        Transform.Rotation = request.Rotation;
        Transform.LocalScale = Vector2.One * m_Scale;
        m_Renderer.Color = m_Color;
        HeroBound.Set(SceneObject, request.Follow);
        // Comes last, so that the object appears with its new place, size and colour.
        SceneObject.Active = true;
    }

    /// <summary>It pops up a little too large, settles, and is gone.</summary>
    private void DrawStill(float progress)
    {
        // Grows from 0.6 to 1.12 in the first quarter, then shrinks to 1 at the end; both parts
        // meet at 1.12.
        float size = progress < 0.25f ? 0.6f + 0.52f * (4f * progress) : 1.12f - 0.12f * ((progress - 0.25f) / 0.75f);
        Transform.LocalScale = Vector2.One * (size * m_Scale);
        // The square holds the fade back: halfway through, three quarters of the alpha remain.
        m_Renderer.Color = m_Color.WithAlpha(m_Color.A * (1f - progress * progress));
    }
}
