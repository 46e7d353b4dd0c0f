/*
 * Keeps what the enemy's picture is made of: clips, tint, offsets, facing, windup, light and
 * entrance values. Other code bends the body through small setters, where Punch adds to what is
 * there while SetJump and SetSink replace the former value. The death code reads Tint and the
 * shadow's colour as the full values from which it fades.
 */
#pragma warning disable CS0169, CS0414, CS0649 // the fields that the other files are about to use
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private static readonly Color s_ShadowColor = Color.Black.WithAlpha(0.38f);

    private EnemyClipSet m_Clips = null!;
    private AnimClip? m_OverrideClip;
    private float m_OverrideTimer;

    private Vector2 m_CenterOffset;
    private Vector2 m_ColliderOffset;
    private float m_BottomY;
    private float m_Hover;
    private float m_Jump;
    private float m_Sink;

    private float m_ReapplyTintAt;
    /// <summary>
    /// Punches add up: a hit that also breaks the guard gives (0.16, -0.14) and then (0.28, -0.24),
    /// together (0.44, -0.38).
    /// </summary>
    private Vector2 m_Punch;
    private bool m_FacingLeft;
    private bool m_HasFaceOverride;
    private Vector2 m_FaceDir = Vector2.Right;

    private bool m_WindupFx;
    private float m_WindupTotal;
    private float m_WindupElapsed;
    private float m_NextBlink;
    private Color m_WindupColor = Color.White;
    private WindupStyle m_WindupStyle;

    private SceneObject? m_LightObject;
    private Light? m_Light;
    private bool m_LightReserved;

    private bool m_Spawning;
    private bool m_SpawnFxActive;
    private bool m_SpawnInvuln;
    private float m_SpawnTimer;
    private float m_SpawnDuration;
    private float m_SpawnScale = 1f;
    private float m_SpawnScaleFrom = 1f;

    public EnemyClipSet Clips => m_Clips;

    /// <summary>
    /// The colour to which the body returns. Fades change the renderer's colour and leave this
    /// alone, so each step starts from the full alpha.
    /// </summary>
    public Color Tint { get; private set; } = Color.White;

    /// <summary>The body keeps the clip that plays, whatever it does.</summary>
    public bool AnimLocked { get; set; }

    /// <summary>
    /// Popups and the guard's break cue take their height above the centre from it.
    /// </summary>
    public float BodyHeight { get; private set; } = 1f;

    /// <summary>A positive x widens the body and a positive y stretches it, for a moment.</summary>
    public void Punch(float x, float y) => m_Punch += new Vector2(x, y);

    public void SetJump(float height) => m_Jump = MathF.Max(0f, height);

    /// <summary>1 is squashed flat into the ground.</summary>
    public void SetSink(float amount) => m_Sink = Maths.Clamp01(amount);

    private void SetupVisuals() { }

    private void ReleaseLight() { }

    private void BeginSpawnPresentation(bool playFx) { }

    private void TickSpawn(float deltaTime) { }

    private void EndSpawn() { }

    private void ApplyBodyTransform(float deltaTime, bool disabled) { }

    private void OnAnimFrameChanged(int frame) { }
}
