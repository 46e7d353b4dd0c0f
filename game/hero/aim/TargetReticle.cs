/*
 * Marks a target with a ring that fades, follows and pulses. SetTarget only records whom to mark
 * and how wide, and starts a short pop for a new target. OnLateTick does the rest: it moves the
 * alpha towards shown or hidden, follows the target, lets the pop die down and has Pulse turn
 * width, pop and alpha into scale and colour.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>The pulsing ring on the floor under the foe that a hero aims at. It runs on real time.</summary>
public sealed class TargetReticle : Component
{
    private const int AboveDecals = 50;
    private const float SmallestWidth = 0.8f;
    private const float LargestWidth = 6f;
    private const float AboveFloor = 0.02f;
    private const float FadeInPerSecond = 10f;
    private const float FadeOutPerSecond = 5f;
    private const float PopPerSecond = 6f;
    private const float PopSize = 0.6f;
    private const float PulseSize = 0.07f;
    private const float PulseRadiansPerSecond = 7f;
    private const float PulseLag = 1.3f;

    private SpriteRenderer m_Renderer = null!;
    private Transform? m_Target;
    private float m_Width = 1f;
    private float m_Alpha;
    private float m_Pop;

    public static TargetReticle Create(SceneObject? parent) => new SceneObject("AimReticle", parent).Add<TargetReticle>();

    /// <summary>The width is in units. Without a target the ring fades where it is.</summary>
    public void SetTarget(Transform? target, float width)
    {
        // Calls that repeat the same target do not restart the pop, so this may be called every
        // frame.
        if (target != m_Target)
        {
            m_Target = target;
            if (target.Exists())
            {
                m_Pop = 1f;
                MoveTo(target);
            }
        }

        // Without a target the last width is kept, so the ring does not change size while it
        // fades.
        if (target.Exists())
            m_Width = Maths.Clamp(width, SmallestWidth, LargestWidth);
    }

    protected override void OnCreated()
    {
        m_Renderer = SceneObject.Add<SpriteRenderer>();
        m_Renderer.Sprite = ProcSprites.Ring;
        m_Renderer.SortingLayer = DrawLayers.FloorDecal;
        m_Renderer.SortingOrder = AboveDecals;
        m_Renderer.Material = Art.Registry?.SpriteUnlitMaterial;
        m_Renderer.Enabled = false;
    }

    protected override void OnLateTick(float deltaTime)
    {
        float seconds = Clock.RealDeltaTime;
        bool hasTarget = m_Target.Exists() && m_Target.SceneObject.IsActiveInScene;
        // Fading in takes 0.1 seconds and fading out 0.2. A target that still exists but is
        // inactive counts as gone.
        m_Alpha = Maths.MoveTowards(m_Alpha, hasTarget ? 1f : 0f, (hasTarget ? FadeInPerSecond : FadeOutPerSecond) * seconds);
        m_Renderer.Enabled = m_Alpha > 0f;
        if (m_Alpha <= 0f)
            return;

        if (hasTarget)
            MoveTo(m_Target!);
        // The pop runs from 1 to 0 in a sixth of a second.
        m_Pop = Maths.MoveTowards(m_Pop, 0f, PopPerSecond * seconds);
        Pulse(PulseRadiansPerSecond * Clock.RealTime);
    }

    private void MoveTo(Transform target) => Transform.Position = target.Position + AboveFloor * Vector2.Up;

    private void Pulse(float phase)
    {
        // Squaring the pop makes it drop fast at first: a new ring is 1.6 times its size, and at
        // half the pop only 1.15 times.
        float size = (1f + PulseSize * MathF.Sin(phase)) * (1f + PopSize * m_Pop * m_Pop);
        // Dividing by the sprite's own width makes the ring m_Width units wide, whatever sprite is
        // used.
        Transform.LocalScale = Vector2.One * (m_Width / m_Renderer.Sprite!.Bounds.Size.X * size);
        // Before the fade the alpha swings between 0.5 and 0.9; the lag keeps its peak apart from
        // that of the size.
        m_Renderer.Color = PlayerTuning.Ember.WithAlpha((0.7f + 0.2f * MathF.Sin(phase + PulseLag)) * m_Alpha);
    }
}
