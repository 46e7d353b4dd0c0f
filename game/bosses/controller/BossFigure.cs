/*
 * Turns the boss's state into a picture: each tick eases squash, scale, lift, tint and light
 * towards their goals and writes them to sprite, shadow and light. Callers mostly set a goal or a
 * factor, such as a tint target or a punch, and Tick does the rest. Clips go another way: SetAnim
 * may hold a request back while a blow is shown or expected, and Show plays the clip and makes up
 * for a change in where the feet are. Only the picture moves here; the physics body is left alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>How a boss looks: clips, bends, colour, light and shadow.</summary>
internal sealed partial class BossFigure
{
    private const float HighestAnimLift = 3f;
    private const float FacingDeadZone = 0.15f;
    private const float SmallestScale = 0.3f;
    private const float LargestScale = 2f;

    private static readonly Color s_RageTint = new(1f, 0.32f, 0.28f);
    private static readonly Color s_RageLight = new(1f, 0.3f, 0.25f);

    private readonly BossController m_Boss;
    private readonly BossParts m_Parts;
    /// <summary>
    /// Taken once from the built parts, like the light's values, so that each frame scales the same
    /// base and factors do not pile up.
    /// </summary>
    private readonly Vector2 m_ShadowSize;
    private readonly float m_LightIntensity;
    private readonly float m_LightRadius;
    private readonly Color m_LightColor = Color.White;

    /// <summary>
    /// Null until the first Show, so that even Idle counts as a change then.
    /// </summary>
    private BossAnim? m_Anim;
    private bool m_FacingLocked;

    private Vector2 m_Squash = Vector2.One;
    private float m_Scale = 1f;
    private float m_ScaleTarget = 1f;
    private Countdown m_Jitter;

    // Keeps the feet where they are while two clips with different empty rows below them change.
    private float m_AnimLift;

    private Color m_Tint = Color.White;
    private Color m_TintTarget = Color.White;
    /// <summary>
    /// Null at first, so that the first colour is written in any case.
    /// </summary>
    private Color? m_LastColor;

    private float m_LightBoost;
    private float m_LightBoostTarget;
    private Color? m_LightOverride;

    public BossFigure(BossController boss, BossParts parts)
    {
        m_Boss = boss;
        m_Parts = parts;
        SetTintTarget(BaseTint);
        // Set at once, or the boss would fade in from white.
        m_Tint = m_TintTarget;
        m_ShadowSize = parts.Shadow.Transform.LocalScale;
        if (parts.Light.Exists())
        {
            m_LightIntensity = parts.Light.Intensity;
            m_LightRadius = parts.Light.OuterRadius;
            m_LightColor = parts.Light.Color;
        }

        SetAnim(BossAnim.Idle);
    }

    /// <summary>-1 to the left, 1 to the right.</summary>
    public float FacingSign { get; private set; } = 1f;

    /// <summary>A factor on its picture, at once.</summary>
    public float Size { get => m_Scale; set => m_Scale = m_ScaleTarget = value; }

    /// <summary>The colour in which it is drawn, apart from its rage.</summary>
    public Color Tint => m_Tint;

    /// <summary>How far the picture is lifted; the body stays on the ground.</summary>
    public float Height { get; set => field = MathF.Max(0f, value); }

    /// <summary>
    /// Kept from 0 to 1. It starts at 0, so the body is drawn fully transparent until this is set.
    /// </summary>
    public float Alpha { get; set => field = Maths.Clamp01(value); }

    /// <summary>The colour of its current phase.</summary>
    public Color BaseTint
    {
        get
        {
            var tint = m_Parts.Tint * m_Boss.CurrentPhase.Tint;
            // A secret boss is brightened until its strongest channel is 1, then mixed with 15%
            // white: (0.5, 0.25, 0.25) becomes (1, 0.5, 0.5) and then (1, 0.575, 0.575). The floor
            // of 0.0001 avoids a division by zero for black.
            if (m_Boss.Def.IsSecret)
                tint = Color.Lerp(tint.Scaled(1f / MathF.Max(0.0001f, tint.Brightest)), Color.White, 0.15f);
            return tint.WithAlpha(1f);
        }
    }

    /// <summary>
    /// Death takes the hover away, but a boss that has fled keeps it.
    /// </summary>
    private bool IsFloating => m_Boss.Profile.Floating && (m_Boss.State != BossState.Dead || m_Boss.Fled);

    private void Show(BossAnim anim, bool restart = false)
    {
        // A clip that is already shown starts afresh only on request, and a dead boss takes no
        // clip but Death, so a late request from an attack cannot raise it.
        if ((anim == m_Anim && !restart) || (m_Boss.State == BossState.Dead && anim != BossAnim.Death))
            return;

        m_Anim = anim;
        var before = m_Parts.Renderer.Sprite;
        m_Parts.Animator.Play(ClipOf(anim), restart || anim == BossAnim.Death);
        // Called for each clip and not just for blows, because the lean stays in the renderer's
        // block until a 0 is written over it.
        if (m_Parts.Clips.Attack is null)
            Lean(anim);

        // A dying boss may fall as its clip has it.
        var after = m_Parts.Renderer.Sprite;
        if (anim == BossAnim.Death || after == before)
            return;

        // If the old sprite has a gap of 0.5 below the feet and the new one 0.2, the picture goes
        // up by 0.3 at scale 1, and the feet stay where they were.
        float lift = (SpriteFeet.GapUnits(before) - SpriteFeet.GapUnits(after)) * m_Parts.VisualScale * m_Scale;
        m_AnimLift = Maths.Clamp(m_AnimLift + lift, -HighestAnimLift, HighestAnimLift);
    }

    /// <summary>Grows or shrinks its picture, smoothly.</summary>
    public void SetScaleMultiplier(float multiplier) => m_ScaleTarget = Maths.Clamp(multiplier, SmallestScale, LargestScale);

    /// <summary>Bends the body to these factors, from which it springs back.</summary>
    public void Punch(float x, float y) => m_Squash = new Vector2(x, y);

    public void Jitter(float seconds) => m_Jitter.Extend(seconds);

    /// <summary>It no longer turns towards the hero by itself.</summary>
    public void LockFacing(bool locked) => m_FacingLocked = locked;

    /// <summary>
    /// A nearly vertical direction keeps the old side. Unless the facing is locked, Turn may
    /// overrule this in the next tick.
    /// </summary>
    public void Face(Vector2 direction)
    {
        if (MathF.Abs(direction.X) > 0.05f)
            FacingSign = Maths.Sign(direction.X);
    }

    /// <summary>
    /// The alpha given here is dropped, since UpdateColor puts in Alpha instead.
    /// </summary>
    public void SetTintTarget(Color tint) => m_TintTarget = tint.WithAlpha(1f);

    /// <summary>Makes its light brighter, and of another colour if one is given.</summary>
    public void SetLightBoost(float boost, Color? color = null)
    {
        m_LightBoostTarget = boost;
        m_LightOverride = color;
    }

    /// <summary>
    /// Clips may be missing: Death falls back to Hit and then to Idle, Lift to Idle, Strike and
    /// Hold to Run. The result is null if the last choice is missing too.
    /// </summary>
    private AnimClip? ClipOf(BossAnim anim) => anim switch
    {
        BossAnim.Run    => m_Parts.Clips.Run,
        BossAnim.Lift   => m_Parts.Clips.Attack?.Lift ?? m_Parts.Clips.Idle,
        BossAnim.Strike => m_Parts.Clips.Attack?.Strike ?? m_Parts.Clips.Run,
        BossAnim.Hold   => m_Parts.Clips.Attack?.Hold ?? m_Parts.Clips.Run,
        BossAnim.Hit    => m_Parts.Clips.Hit ?? m_Parts.Clips.Idle,
        BossAnim.Death  => m_Parts.Clips.Death ?? m_Parts.Clips.Hit ?? m_Parts.Clips.Idle,
        _               => m_Parts.Clips.Idle,
    };

    public void Tick(float deltaTime)
    {
        float time = Clock.Time;
        HeroPlaces.Show();
        // Comes before the lift is used below, as a clip that was held back may start here and
        // change m_AnimLift.
        TickBlow(deltaTime);
        // The easing does not depend on the frame rate: two frames of 0.025 seconds bring it as
        // far as one of 0.05, about half the way at 14 a second.
        m_Squash = Vector2.Lerp(m_Squash, Vector2.One, Eased(14f, deltaTime));
        m_Scale = Maths.Lerp(m_Scale, m_ScaleTarget, Eased(5f, deltaTime));
        float hover = IsFloating ? 0.25f + 0.12f * MathF.Sin(2.3f * time) : 0f;
        // The feet's offset fades out, half as fast for a floating boss. Its hover lies between
        // 0.13 and 0.37, so a value above 0 is enough to tell that it floats.
        m_AnimLift = MathF.Abs(m_AnimLift) < 0.002f ? 0f : m_AnimLift * MathF.Exp(-(hover > 0f ? 4.5f : 9f) * deltaTime);

        m_Jitter.Tick(deltaTime);
        float shift = m_Jitter.IsRunning ? SharedRandom.Range(-0.06f, 0.06f) : 0f;
        var visual = m_Parts.VisualRoot.Transform;
        visual.LocalScale = m_Squash * new Vector2(1f, Breath(time)) * (m_Parts.VisualScale * m_Scale);
        visual.LocalPosition = new Vector2(shift, m_AnimLift + hover + Height);
        visual.LocalRotation = m_Boss.State == BossState.Stunned ? 5f * MathF.Sin(14f * time) : 0f;

        // On the ground this is 1; at a height of 2 without hover it is 1 / 1.44, about 0.69.
        UpdateShadow(1f / (1f + 0.22f * (hover + Height)));
        // After death, colour and side are left as they are, while the light below goes on.
        if (m_Boss.State != BossState.Dead)
        {
            UpdateColor(time, deltaTime);
            Turn();
        }

        UpdateLight(time, deltaTime);
    }

    /// <summary>How far a value comes closer to its goal in a frame.</summary>
    private static float Eased(float perSecond, float deltaTime) => Maths.Clamp01(1f - MathF.Exp(-perSecond * deltaTime));

    /// <summary>
    /// The airborne case stands first, so it wins over the state.
    /// </summary>
    private float Breath(float time) => m_Boss.State switch
    {
        _ when m_Boss.IsAirborne => 1f,
        BossState.Idle           => 1f + 0.018f * MathF.Sin(3.1f * time),
        BossState.Recovering     => 1f + 0.035f * MathF.Sin(6.5f * time),
        _                        => 1f,
    };

    /// <summary>It shrinks and pales under a body that leaves the ground.</summary>
    private void UpdateShadow(float nearness)
    {
        var shadow = m_Parts.Shadow;
        shadow.Transform.LocalScale = m_ShadowSize * nearness;
        // As far as Alpha goes, the shadow is full from 2/3 on, before the body is quite opaque.
        float alpha = nearness * BossBuilder.ShadowAlpha(m_Boss.Profile) * Maths.Clamp01(1.5f * Alpha);
        if (!Maths.NearlyEqual(alpha, shadow.Color.A))
            shadow.Color = shadow.Color.WithAlpha(alpha);
    }

    private void UpdateColor(float time, float deltaTime)
    {
        m_Tint = Color.Lerp(m_Tint, m_TintTarget, Eased(6f, deltaTime));
        // Rage swings the share of red between 0.04 and 0.40. It goes into the drawn colour only,
        // so m_Tint stays free of it.
        var drawn = m_Boss.IsEnraged ? Color.Lerp(m_Tint, s_RageTint, 0.22f + 0.18f * MathF.Sin(9f * time)) : m_Tint;
        drawn = drawn.WithAlpha(Alpha);
        if (drawn == m_LastColor)
            return;

        m_LastColor = drawn;
        m_Parts.Renderer.Color = drawn;
    }

    private void Turn()
    {
        // The dead zone keeps it from flipping to and fro while the hero stands almost straight
        // above or below.
        float ahead = m_Boss.PlayerPosition.X - m_Boss.Position.X;
        if (!m_FacingLocked && MathF.Abs(ahead) > FacingDeadZone)
            FacingSign = Maths.Sign(ahead);
        // Written even while the facing is locked, so Face still turns a locked boss.
        m_Parts.Renderer.FlipX = FacingSign < 0f;
    }

    private void UpdateLight(float time, float deltaTime)
    {
        if (m_Parts.Light.OrNone() is not { } light)
            return;

        float change = Eased(8f, deltaTime);
        m_LightBoost = Maths.Lerp(m_LightBoost, m_LightBoostTarget, change);
        float flicker = 1f + 0.05f * MathF.Sin(11f * time) + 0.03f * MathF.Sin(23f * time);
        // Even at an Alpha of 0 a fifth of the light is left; from 0.8 on it is full.
        float power = Maths.Clamp01(Alpha + 0.2f) * (m_Boss.State == BossState.Dead ? 0.6f : 1f);
        // A boost of 0.8, as a windup sets it, leads to 1.8 times the intensity and 1.2 times the
        // radius.
        light.Intensity = power * flicker * m_LightIntensity * (1f + m_LightBoost);
        light.OuterRadius = m_LightRadius * (1f + 0.25f * m_LightBoost);

        var color = m_LightOverride ?? m_LightColor;
        // Starts from the light's present colour, so an override fades in, and fades out again
        // once SetLightBoost is called without one.
        light.Color = Color.Lerp(light.Color, m_Boss.IsEnraged ? Color.Lerp(color, s_RageLight, 0.4f) : color, change);
    }
}
