/*
 * Gives a shot its body, glow, shadow and light, and keeps them in step with the flight. The
 * renderers stay with the pooled object, so each launch calls Dress to undo the scale, colour and
 * hiding that the last flight left behind. Draw and DrawLob then follow the movement, Fade swells
 * and thins the sprites until it calls Kill, and Undress hides them. Lights come from a limited
 * stock in the service, and whoever takes one must give it back once.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

public sealed partial class Projectile
{
    private const float FadeSeconds = 0.12f;
    private const float FastFadeSeconds = 0.06f;
    private const float FadeSwelling = 0.7f;
    private const float LatestFirstFrameSeconds = 0.2f;

    private const int HostileOrder = 10;
    private const int HeroOrder = 0;
    private const float GlowWithoutAdditive = 0.5f;

    // Overexposed, their white middles stand out even from a floor of their own colour.
    private const float HostileCore = 1.35f;

    // A few pixels lose their shape when they are turned.
    private const float LargestSpark = 0.35f;

    private const float LitFromScale = 1.25f;
    private const float LitFromSize = 0.55f;
    private const float LightIntensity = 0.8f;
    private const float GlintIntensity = 0.3f;

    private const float ShadowAlpha = 0.4f;

    /// <summary>The gold of shots that a hero has turned.</summary>
    internal static readonly Color TurnedColor = new(1f, 0.85f, 0.45f);

    private SpriteRenderer m_Body = null!;
    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Shadow = null!;
    private Light? m_Light;
    /// <summary>
    /// True while this shot holds one of the service's lights. m_Light is kept for later flights,
    /// so its existence alone says nothing.
    /// </summary>
    private bool m_IsLit;

    private ProjectileLook m_Look;
    private float m_AnimTime;
    private int m_Frame;
    private float m_Angle;
    private float m_ShadowScale;

    private bool m_IsFading;
    /// <summary>
    /// The share of the fade that is done; at 1 the shot is killed.
    /// </summary>
    private float m_Faded;
    private float m_FadeSeconds;

    internal Color GlowColor { get; private set; }

    /// <summary>Arrows and blades only glint: three large ones would light up a whole room.</summary>
    private bool IsMagic => Spec.AoeRadius > 0f || Spec.Damage.Element != Element.Physical;

    protected override void OnCreated()
    {
        m_Body = CombatMaterials.NewRenderer(SceneObject, "Body", null, CombatMaterials.Unlit, DrawLayers.Projectiles);
        // As a child of the body it takes over the body's lift and scale. The shadow hangs on the
        // shot itself and so stays on the ground below a lob.
        m_Glow = CombatMaterials.NewRenderer(
            m_Body.SceneObject, "Glow", ProceduralSprites.Glow, CombatMaterials.Additive, DrawLayers.Projectiles);
        m_Shadow = CombatMaterials.NewRenderer(
            SceneObject, "Shadow", ProceduralSprites.Shadow, CombatMaterials.Unlit, DrawLayers.Shadows);
    }

    protected override void OnDestroyed()
    {
        // A shot destroyed while lit has not passed through ReleaseLight, so its light goes back
        // to the stock here.
        if (m_IsLit)
            Service.ReturnLight();
        Service.NoteEnded();
    }

    /// <summary>
    /// Reads Spec, Team, Direction and Position, so Launch must have set them all before.
    /// </summary>
    private void Dress()
    {
        m_Look = ProjectileLook.Of(Spec.SpriteKey, isHostile: Team != Team.Player);
        // No frame has this number, so the Draw below is sure to set the sprite.
        m_Frame = -1;

        // The shots of one volley must not blink in step.
        m_AnimTime = LatestFirstFrameSeconds * SharedRandom.Value;
        m_Angle = Spec.Spin != 0f ? SharedRandom.Range(0f, 360f) : Direction.Angle;

        m_Body.Sprite = m_Look.Sprite;
        m_Body.Transform.LocalPosition = Vector2.Zero;
        m_Body.Transform.LocalScale = Vector2.One * Spec.Scale;
        m_Body.Enabled = m_Glow.Enabled = true;
        Colour(isTurned: false);

        // A sprite 0.5 units long at scale 1 gets 0.55; below about 0.32 units the floor of 0.35
        // takes over.
        m_ShadowScale = MathF.Max(0.35f, 1.1f * m_Look.Size * Spec.Scale);
        m_Shadow.Transform.LocalScale = Vector2.One * m_ShadowScale;
        m_Shadow.Color = Color.Black.WithAlpha(ShadowAlpha);
        m_Shadow.Enabled = Spec.Lob;

        Kindle();
        Draw(0f);
    }

    /// <summary>Hostile shots are pale, have a red edge, glow widely and lie above the heroes' own.</summary>
    private void Colour(bool isTurned)
    {
        bool isHeros = Team == Team.Player;
        var color = Spec.Color;
        // The first matching row wins. Hostile comes first, so a turned shot gets its gold only
        // once Team is the heroes', and then whether or not it is magic.
        var (body, glow, alpha, size) = (isHeros, isTurned, IsMagic) switch
        {
            (false, _, _) => (Color.Lerp(color, Color.White, 0.25f).Scaled(HostileCore), color,       0.45f, 2.1f),
            (_, true, _)  => (Color.Lerp(color, TurnedColor, 0.6f),                      TurnedColor, 0.60f, 2.4f),
            (_, _, true)  => (color,                                                     color,       0.60f, 2.4f),
            _             => (color,                                                     color,       0.28f, 1.8f),
        };
        if (!CombatMaterials.HasAdditive)
            alpha *= GlowWithoutAdditive;
        // Zero means not set. A GlowMul of 0.5 halves the size and leaves 0.75 of the alpha; from
        // 2/3 upwards the alpha stays as it is.
        if (Spec.GlowMul > 0f && !isTurned)
        {
            size *= Spec.GlowMul;
            alpha *= Maths.Clamp01(1.5f * Spec.GlowMul);
        }

        GlowColor = glow.WithAlpha(alpha);
        m_Body.Color = body.WithAlpha(1f);
        m_Body.Material = isHeros ? CombatMaterials.Unlit : CombatMaterials.Hostile;
        m_Glow.Color = GlowColor;
        // Spec.Scale is left out, because the body already passes its own scale on to the glow.
        m_Glow.Transform.LocalScale = Vector2.One * (size * m_Look.Size);
        m_Glow.SortingOrder = isHeros ? HeroOrder : HostileOrder;
        // One above its own glow: 11 over 10 for hostile shots, 1 over 0 for the heroes'.
        m_Body.SortingOrder = m_Glow.SortingOrder + 1;
        if (isTurned && m_IsLit)
            CombatLights.SetColor(m_Light, TurnedColor);
    }

    /// <summary>Only large shots carry a light, and only as long as there are lights left.</summary>
    private void Kindle()
    {
        float size = m_Look.Size * Spec.Scale;
        bool isLarge = Spec.Scale >= LitFromScale || size >= LitFromSize || Spec.AoeRadius > 0f;
        // TryTakeLight has to stay last: it takes from the stock, and a shot that failed a later
        // test would hold a light it never shows.
        if (!Spec.EmitLight || !isLarge || !Service.TryTakeLight())
            return;

        m_IsLit = true;
        if (!m_Light.Exists())
            m_Light = CombatLights.CreatePoint(SceneObject, "Light")!;
        // A shot 0.5 units long lights up 1.6 * 0.5 + 0.9 = 1.7 units around it.
        CombatLights.Configure(m_Light, Spec.Color, IsMagic ? LightIntensity : GlintIntensity, outerRadius: 1.6f * size + 0.9f);
        m_Light.Enabled = true;
    }

    private void ReleaseLight()
    {
        // Both StartDying and Undress come here in the course of one flight. This check keeps the
        // second call from returning the same light again.
        if (!m_IsLit)
            return;

        m_IsLit = false;
        m_Light!.Enabled = false;
        Service.ReturnLight();
    }

    private void Undress()
    {
        ReleaseLight();
        m_Body.Enabled = m_Glow.Enabled = m_Shadow.Enabled = false;
    }

    private void Draw(float deltaTime)
    {
        Transform.Position = Position;
        // A lob without spin matches neither case and keeps the angle that DrawLob has set, which
        // is why StepLob calls DrawLob first.
        if (Spec.Spin != 0f)
            m_Angle += Spec.Spin * deltaTime;
        else if (!Spec.Lob)
            m_Angle = Direction.Angle;
        m_Body.Transform.LocalRotation = m_Look.Size > LargestSpark ? m_Angle : 0f;

        m_AnimTime += deltaTime;
        if (m_Look.FrameAt(m_AnimTime) is var frame && frame != m_Frame)
        {
            m_Frame = frame;
            m_Body.Sprite = m_Look.Frames[frame];
        }
    }

    /// <summary>At the top of its arc a lob is nearest to the eye and farthest from its shadow.</summary>
    private void DrawLob(float t, float height, float angle)
    {
        // Zero at both ends and 1 halfway. There the body is 1.35 times its usual scale, the
        // shadow 0.7 times, and the shadow's alpha 0.4 * 0.55 = 0.22.
        float rise = MathF.Sin(MathF.PI * t);
        m_Body.Transform.LocalPosition = Vector2.Up * height;
        m_Body.Transform.LocalScale = Vector2.One * (Spec.Scale * (1f + 0.35f * rise));
        m_Shadow.Transform.LocalScale = Vector2.One * (m_ShadowScale * (1f - 0.3f * rise));
        m_Shadow.Color = Color.Black.WithAlpha(ShadowAlpha * (1f - 0.45f * rise));
        if (Spec.Spin == 0f)
            m_Angle = angle;
    }

    private void Fade(float deltaTime)
    {
        m_Faded += deltaTime / m_FadeSeconds;
        if (m_Faded >= 1f)
        {
            // Kill resets Spec and hides the sprites, so the scaling below must not run after it.
            Kill();
            return;
        }

        // Halfway through, the body is 1 + 0.7 * 0.5 = 1.35 times its scale and half transparent.
        m_Body.Transform.LocalScale = Vector2.One * (Spec.Scale * (1f + FadeSwelling * m_Faded));
        m_Body.Color = m_Body.Color.WithAlpha(1f - m_Faded);
        // Reckoned from GlowColor and not from the renderer's present colour, or each step would
        // thin an already thinned alpha.
        m_Glow.Color = GlowColor.WithAlpha(GlowColor.A * (1f - m_Faded));
    }
}
