using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float PunchDecayPerSecond = 14f;

    // A flying body hangs higher over a smaller shadow.
    private const float UsualHover = 0.3f;
    private const float FlyingShadow = 0.75f;
    private const float ShadowWidth = 1.5f;
    private const float SmallestShadow = 0.5f;

    private static readonly Color s_ShadowColor = Color.Black.WithAlpha(0.38f);

    private EnemyClipSet m_Clips = null!;
    private AnimClip? m_OverrideClip;
    private Countdown m_OverrideTime;

    private Vector2 m_ColliderOffset;
    private float m_BottomY;
    private float m_Hover;
    private float m_Jump;
    private float m_Sink;

    private Countdown m_Retint;
    private Vector2 m_Punch;
    private bool m_FacingLeft;
    private bool m_HasFaceOverride;
    private Vector2 m_FaceDir = Vector2.Right;

    public EnemyClipSet Clips => m_Clips;

    public Color Tint { get; private set; } = Color.White;

    /// <summary>The body keeps the clip that plays, whatever it does.</summary>
    public bool AnimLocked { get; set; }

    public float BodyHeight { get; private set; } = 1f;

    /// <summary>From the feet to the middle of the body.</summary>
    public Vector2 CenterOffset { get; private set; }

    /// <summary>Over its feet, where bars and names begin.</summary>
    public float HeadHeight => BodyHeight + m_Hover;

    /// <summary>A positive x widens the body and a positive y stretches it, for a moment.</summary>
    public void Punch(float x, float y) => m_Punch += new Vector2(x, y);

    public void SetJump(float height) => m_Jump = MathF.Max(0f, height);

    /// <summary>1 is squashed flat into the ground.</summary>
    public void SetSink(float amount) => m_Sink = Maths.Clamp01(amount);

    /// <summary>Shows only a share of it, as it appears.</summary>
    public void Fade(float share)
    {
        m_Renderer.Color = Tint.WithAlpha(share * Tint.A);
        m_Shadow.Color = s_ShadowColor.WithAlpha(share * s_ShadowColor.A);
    }

    private void SetupVisuals()
    {
        m_Clips = Svc.ClipsFor(Def);
        m_Renderer.Enabled = true;
        m_Renderer.FlipX = false;
        m_Renderer.RemoveBlock();
        m_Renderer.Material = EnemySprites.BodyMaterial;
        Tint = Def.Tint.A > 0.01f ? Def.Tint : Color.White;
        m_Renderer.Color = Tint;
        m_Retint.Stop();

        AnimLocked = false;
        m_OverrideClip = null;
        m_OverrideTime.Stop();
        m_Animator.Speed = 1f;
        if (m_Clips.Idle is { } idle)
            m_Animator.Play(idle, restart: true);
        else
            m_Animator.SetStatic(m_Clips.Static.OrNone() ?? Art.Placeholder);
        m_Animator.Standing = m_Renderer.Sprite;

        m_Hover = Def.Flying ? MathF.Max(0f, Extra("hover_height", UsualHover)) : 0f;
        MeasureBody();
        m_Collider.Offset = m_ColliderOffset;

        m_Sink = 0f;
        m_Jump = 0f;
        m_Punch = Vector2.Zero;
        m_HasFaceOverride = false;
        m_FacingLeft = SharedRandom.Value < 0.5f;
        LayShadow();
        SetupLight();
    }

    /// <summary>Finds the middle and the feet in the sprite that it stands with.</summary>
    private void MeasureBody()
    {
        var bounds = m_Renderer.Sprite.OrNone()?.Bounds ?? new Bounds(new Vector2(0f, 0.5f), Vector2.One);
        float middle = bounds.Center.Y * VisualScale;
        m_BottomY = middle - bounds.Size.Y / 2f * VisualScale;
        BodyHeight = MathF.Max(0.25f, bounds.Size.Y * VisualScale);
        CenterOffset = new Vector2(0f, middle + m_Hover);
        m_ColliderOffset = new Vector2(0f, m_Hover + MathF.Max(0f, 0.6f * middle));
    }

    private void LayShadow()
    {
        float width = MathF.Max(SmallestShadow, 3.2f * Radius) * (Def.Flying ? FlyingShadow : 1f);
        m_Shadow.Enabled = true;
        m_Shadow.Color = s_ShadowColor;
        m_Shadow.Transform.LocalScale = Vector2.One * (width / ShadowWidth);
        m_Shadow.Transform.LocalPosition = new Vector2(0f, m_BottomY + 0.02f);
    }

    /// <summary>Composes the picture out of everything that bends, lifts or flattens it at the moment.</summary>
    private void ApplyBodyTransform(float deltaTime, bool disabled)
    {
        m_Punch *= MathF.Exp(-PunchDecayPerSecond * deltaTime);
        var stretch = m_Punch;
        var shift = new Vector2(0f, m_Hover + m_Jump);
        float time = Clock.Time;

        if (Windup.IsOn)
            Windup.Bend(deltaTime, ref stretch, ref shift);
        else if (!disabled && Motor.IsMoving && !Def.Flying && !Motor.HasVelocityOverride)
            stretch.Y += 0.035f * MathF.Sin(18f * time + Motor.SwayPhase);
        if (Def.Flying && !disabled)
            shift.Y += 0.06f * MathF.Sin(3f * time + Motor.SwayPhase);

        m_Visual.Transform.LocalScale = (Vector2.One + stretch) * new Vector2(1f, 1f - m_Sink) * (VisualScale * Entrance.Size);
        m_Visual.Transform.LocalPosition = shift;
    }
}
