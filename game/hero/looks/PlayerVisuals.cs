/*
 * Builds a hero's scene objects once in the constructor and fits them to a sprite set each time
 * SetSkin is called. Body and weapon hang under Visual, while shadow, light, line and see-through
 * copies hang directly under the root. SetSkin loads the clips, starts the idle one, measures the
 * undressed standing frame, then moves hand, light and shadow to match. Colour is shared state:
 * the base tint owns red, green and blue, Faded owns alpha, and both leave the body's colour alone
 * once the hero is dead.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Save;

namespace Veyldrift.Player;

/// <summary>Draws one hero: its body and weapon, its shadow and the light around it. Lengths are in units, times in seconds.</summary>
public sealed partial class PlayerVisuals
{
    private const float MinBodyHeight = 0.6f;
    private const float MaxBodyHeight = 4f;
    /// <summary>
    /// The hand sits at 0.3 of the body height, held between LowestHand and HighestHand: a body of
    /// 1.75 gives 0.525, one of 0.6 would give 0.18 and gets 0.3.
    /// </summary>
    private const float HandShareOfBody = 0.3f;
    private const float LowestHand = 0.3f;
    private const float HighestHand = 1.1f;
    private const float BodyWidthOfShadow = 0.9f;
    private const float ShadowAboveFeet = 0.03f;

    private static readonly Color s_ShadowColor = new(0f, 0f, 0f, 0.5f);

    private readonly SpriteRenderer m_Shadow;
    private readonly Material m_BodyMaterial;
    private readonly Material m_WeaponMaterial;
    private string? m_SpriteSet;
    private AnimClip? m_Idle;
    private AnimClip? m_Run;
    private AnimClip? m_Hit;
    private AnimClip? m_Death;
    private Color m_BaseColor = Color.White;
    /// <summary>
    /// This and the hand height are what PlaceParts uses in the constructor, before any skin has
    /// been measured.
    /// </summary>
    private float m_ShadowScale = 1f;
    private float m_HandHeight = 0.5f;

    /// <summary>Hangs the pictures under the hero. Light and shadow hang apart from the body, which may be squashed or hidden.</summary>
    public PlayerVisuals(SceneObject root)
    {
        Visual = new SceneObject("Visual", root);
        Visual.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        Visual.Add<OwnBody>().IsWhole = true;
        Squash = new SceneObject("Squash", Visual).Transform;
        BodyRenderer = NewLitRenderer("Body", Squash.SceneObject);
        Animator = BodyRenderer.SceneObject.Add<SpriteAnimator>();
        m_BodyMaterial = BodyRenderer.Material;

        WeaponPivot = new SceneObject("WeaponPivot", Visual).Transform;
        WeaponRenderer = NewLitRenderer("Weapon", WeaponPivot.SceneObject);
        WeaponRenderer.SortingOrder = InFrontOfBody;
        WeaponRenderer.Enabled = false;
        m_WeaponMaterial = WeaponRenderer.Material;
        // A second sorting group, on the weapon alone. It starts disabled, so the weapon is
        // ordered together with the body under Visual until it is switched on.
        m_UnderWalls = WeaponRenderer.SceneObject.Add<SortingGroup>();
        m_UnderWalls.SortingLayer = DrawLayers.Default;
        m_UnderWalls.SortsAtRoot = true;
        m_UnderWalls.Enabled = false;

        m_Shadow = new SceneObject("Shadow", root).Add<SpriteRenderer>();
        m_Shadow.Sprite = ProcSprites.Shadow;
        m_Shadow.SortingLayer = DrawLayers.Shadows;
        m_Shadow.Color = s_ShadowColor;
        ShadowTransform.LocalPosition = ShadowAboveFeet * Vector2.Up;

        // The see-through weapon shares m_WeaponMaterial, so this has to come after the weapon
        // renderer is made.
        m_Line = NewThrough(root, "Line", OutlinedBody("Hero (line)", LineWidth), LineOrder);
        FrontRenderer = NewThrough(root, "Through", OutlinedBody("Hero (through)", RimWidth, s_RimColor), ThroughOrder);
        m_WeaponThrough = NewThrough(root, "WeaponThrough", m_WeaponMaterial, WeaponThroughOrder);

        Aura = new SceneObject("Aura", root).Add<Light>();
        Aura.Color = s_LightColor;
        Aura.Falloff = LightFalloff;
        Aura.ShadowStrength = LightShadowStrength;
        TickLight(radiusMultiplier: 1f);
        foreach (Component part in (ReadOnlySpan<Component>)[m_Shadow, m_Line, FrontRenderer, m_WeaponThrough, Aura])
            part.SceneObject.Add<OwnBody>();
        ApplyQuality();
        // Comes last because it moves the weapon pivot, the light and the shadow, which must all
        // exist by now.
        PlaceParts();
    }

    public SceneObject Visual { get; }

    /// <summary>Its scale squashes the body, its rotation lays it down.</summary>
    public Transform Squash { get; }

    public SpriteRenderer BodyRenderer { get; }

    public SpriteAnimator Animator { get; }

    /// <summary>The hero's hand.</summary>
    public Transform WeaponPivot { get; }

    public SpriteRenderer WeaponRenderer { get; }

    public Light Aura { get; }

    public Transform ShadowTransform => m_Shadow.Transform;

    /// <summary>How far the body and the weapon can be seen through, from 0 to 1.</summary>
    public float Faded
    {
        // Read back from the body's alpha instead of a field of its own, so whatever writes that
        // alpha also changes this. A value of 0.3 is stored as alpha 0.7; a dead hero reports 0
        // and ignores the setter.
        get => m_Dead ? 0f : 1f - BodyRenderer.Color.A;
        set
        {
            if (m_Dead)
                return;

            BodyRenderer.Color = BodyRenderer.Color.WithAlpha(1f - value);
            WeaponRenderer.Color = WeaponRenderer.Color.WithAlpha(1f - value);
        }
    }

    public float BodyHeight { get; private set; } = 1.75f;

    /// <summary>
    /// Where the light hangs: 0.7 above the feet for a body of 1.75.
    /// </summary>
    public float CenterHeight => 0.4f * BodyHeight;

    public bool FacingLeft { get; private set; }

    /// <summary>Shows another sprite set, in the gear that the hero wears.</summary>
    public void SetSkin(string spriteSet)
    {
        m_SpriteSet = spriteSet;
        m_NeedsDressing = false;
        var idle = Art.Anim(spriteSet + ".idle");
        m_Idle = Dressed(idle);
        // A set without a run clip runs with its idle clip.
        m_Run = Dressed(Art.AnimOr(spriteSet + ".run", spriteSet + ".idle"));
        m_Hit = Dressed(Art.Anim(spriteSet + ".hit"));
        m_Death = Dressed(Art.Anim(spriteSet + ".death"));

        // The body must show its new picture before the measuring below, which reads
        // BodyRenderer.Sprite when the set has no idle clip.
        if (m_Idle is not null)
            Animator.Play(m_Idle, restart: true);
        else
            Animator.SetStatic(Art.Sprite(Art.HasSprite(spriteSet + ".idle") ? spriteSet + ".idle" : spriteSet));

        // The undressed body is measured, so that no horn or plume makes a hero taller.
        var standing = idle is null ? BodyRenderer.Sprite! : idle.Frames[0];
        Measure(standing.Bounds.Size);
        m_NeckRow = NeckRowOf(spriteSet, standing);
        // Needs the results of Measure, so the two stay in this order.
        PlaceParts();
        StandOnFeet();
        ApplyGearGlint();
    }

    /// <summary>At the lower picture qualities the hero's light casts no shadows.</summary>
    public void ApplyQuality() => Aura.CastsShadows = !Profile.IsLoaded || Profile.Data.Settings.Quality > 1;

    public void SetBaseTint(Color tint)
    {
        // The tint's own alpha is dropped, so a new tint does not undo a fade. On a dead hero only
        // the stored colour changes.
        m_BaseColor = tint.WithAlpha(1f);
        if (!m_Dead)
            BodyRenderer.Color = tint.WithAlpha(BodyRenderer.Color.A);
    }

    private static SpriteRenderer NewLitRenderer(string name, SceneObject parent)
    {
        var renderer = new SceneObject(name, parent).Add<SpriteRenderer>();
        renderer.Material = Art.Registry?.SpriteLitMaterial;
        return renderer;
    }

    private void Measure(Vector2 size)
    {
        BodyHeight = Maths.Clamp(size.Y, MinBodyHeight, MaxBodyHeight);
        // The outer limits decide at both ends: a width of 1.35 gives 1.5, widths under 0.63 give
        // 0.7 and widths over 1.98 give 2.2.
        m_ShadowScale = Maths.Clamp(Maths.Clamp(size.X, 0.5f, 3f) / BodyWidthOfShadow, 0.7f, 2.2f);
        m_HandHeight = Maths.Clamp(HandShareOfBody * BodyHeight, LowestHand, HighestHand);
    }

    private void PlaceParts()
    {
        WeaponPivot.LocalPosition = m_HandHeight * Vector2.Up;
        Aura.Transform.LocalPosition = CenterHeight * Vector2.Up;
        ShadowTransform.LocalScale = m_ShadowScale * Vector2.One;
    }

    /// <summary>The lowest row of every frame stands on the hero's feet, wherever its pivot lies.</summary>
    private void StandOnFeet()
    {
        if (BodyRenderer.Sprite.OrNone() is not { } sprite)
            return;

        var body = BodyRenderer.Transform;
        // Bounds.Min.Y is negative when the pivot lies above the lowest row: at -0.5 the body is
        // raised by 0.5. The position is written only when it differs.
        float height = -sprite.Bounds.Min.Y;
        if (!Maths.NearlyEqual(body.LocalPosition.Y, height))
            body.LocalPosition = height * Vector2.Up;
    }
}
