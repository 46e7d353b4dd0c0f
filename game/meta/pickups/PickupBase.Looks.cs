using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Meta;

// What is seen of it: the thing itself, its shadow, its glow and the beam of a rare find.
public abstract partial class PickupBase
{
    private const float TriggerRadius = 0.55f;
    private const int GlowOrder = 25;
    private const float UsualBobSpeed = 3f;
    private const float UsualShadowAlpha = 0.45f;
    private const float FallbackBeamAlpha = 0.55f;
    private const float GlowStrength = 0.5f;
    private const float GlowFlatness = 0.6f;
    private const float GlowPulseSpeed = 4f;
    private const float SquashFadePerSecond = 6f;
    private const float SquashDepth = 0.28f;
    private const float HeightOfFaintestShadow = 1.6f;

    private static readonly Vector2 s_TriggerOffset = new(0f, 0.2f);
    private static readonly Vector2 s_BeamScale = new(1.6f, 1.3f);

    private float m_Squash;

    /// <summary>Keeps neighbours from bobbing and glowing in step, in radians.</summary>
    private float m_Phase;
    private float m_GlowAlpha;
    private SceneObject? m_Beam;

    protected Transform Visual => VisualRenderer.Transform;

    [TemplateValue]
    protected SpriteRenderer VisualRenderer { get; private set; } = null!;

    [TemplateValue]
    protected SpriteAnimator Animator { get; private set; } = null!;

    /// <summary>In units; 0 keeps it still.</summary>
    protected float BobAmplitude { get; set; }

    /// <summary>In radians per second.</summary>
    protected float BobSpeed { get; set; }

    protected float VisualYOffset { get; set; }

    /// <summary>How much of the glow comes and goes, 0 to 1.</summary>
    protected float GlowPulse { get; set; }

    protected float VisualScale { get; set; }

    [TemplateValue]
    private SpriteRenderer ShadowRenderer { get; set; } = null!;

    [TemplateValue]
    private SpriteRenderer GlowRenderer { get; set; } = null!;

    /// <summary>Stands in for the beam of the effects service.</summary>
    [TemplateValue]
    private SpriteRenderer? BeamRenderer { get; set; }

    /// <summary>What the pool copies pickups of one kind from.</summary>
    /// <param name="isUsed">Heroes may use it instead of walking over it.</param>
    internal static SceneObject NewTemplate<T>(string name, SceneObject parent, bool isUsed, bool hasBeam) where T : PickupBase, new()
    {
        int layer = isUsed ? Layers.Interactable : Layers.Pickup;
        var root = new SceneObject(name, parent) { Active = false, Layer = layer };
        root.Add<SeatOwned>();
        if (isUsed)
        {
            var trigger = root.Add<CircleCollider>();
            trigger.Radius = TriggerRadius;
            trigger.Offset = s_TriggerOffset;
            trigger.IsTrigger = true;
        }

        var pickup = root.Add<T>();
        pickup.GlowRenderer = PropFactory.Part(root, "Glow", ProceduralSprites.Glow, DrawLayers.FloorDecal, GlowOrder, PropFactory.Additive);
        pickup.ShadowRenderer = PropFactory.Part(root, "Shadow", ProceduralSprites.Shadow, DrawLayers.Shadows);

        // It takes no light, so that no coin is lost in a dark corner.
        pickup.VisualRenderer = PropFactory.Part(root, "Visual", null, DrawLayers.Entities, material: PropFactory.Unlit);
        pickup.Animator = pickup.VisualRenderer.SceneObject.Add<SpriteAnimator>();
        if (hasBeam)
        {
            pickup.BeamRenderer = PropFactory.Part(root, "Beam", ProceduralSprites.Beam, DrawLayers.FX, material: PropFactory.Additive);
            pickup.BeamRenderer.Transform.LocalScale = s_BeamScale;
        }

        return root;
    }

    /// <summary>Plays the key's clip; without one, shows its still.</summary>
    protected void SetSprite(string key)
    {
        if (Art.Anim(key) is { } clip)
            Animator.Play(clip, restart: true);
        else
            SetSpriteDirect(Art.Sprite(key));
    }

    protected void SetSpriteDirect(Sprite? sprite) => Animator.SetStatic(sprite);

    /// <summary>Brings the sprite's larger side to a size in units, as far as the two scales allow.</summary>
    protected void FitVisual(float worldSize, float minScale, float maxScale)
    {
        var size = VisualRenderer.Sprite is var sprite && sprite.Exists() ? sprite.Bounds.Size : Vector2.Zero;
        float largerSide = MathF.Max(size.X, size.Y);
        VisualScale = largerSide > 0.001f ? Maths.Clamp(worldSize / largerSide, minScale, maxScale) : 1f;
    }

    /// <summary>A scale or an alpha of 0 puts the glow out.</summary>
    protected void SetGlow(Color color, float scale)
    {
        GlowRenderer.Enabled = color.A > 0f && scale > 0f;
        m_GlowAlpha = GlowRenderer.Enabled ? GlowStrength * color.A : 0f;
        GlowRenderer.Color = color.WithAlpha(m_GlowAlpha);
        GlowRenderer.Transform.LocalScale = new Vector2(scale, GlowFlatness * scale);
    }

    /// <summary>Raises the beam of a find, which goes back by itself when the pickup does.</summary>
    protected void ShowBeam(Rarity rarity, bool isSet)
    {
        m_Beam = Cue.LootBeam(SceneObject, rarity, isSet);
        if (m_Beam.Exists() || !BeamRenderer.Exists())
            return;

        BeamRenderer.SceneObject.Active = true;
        BeamRenderer.Color = (isSet ? RarityColors.Set : RarityColors.Of(rarity)).WithAlpha(FallbackBeamAlpha);
    }

    /// <summary>The ring and the sparks of a find that touches the floor.</summary>
    protected void RarityLanding(Rarity rarity, Color color)
    {
        bool isRare = rarity >= Rarity.Rare;
        Cue.Shockwave(Ground, color, radius: isRare ? 1.3f : 0.85f, seconds: isRare ? 0.42f : 0.3f);
        Cue.Debris(
            new(Ground, Height: 0.3f, Vector2.Up, Count: isRare ? 9 : 4, color, Color.White, Glows: true, Power: isRare ? 0.95f : 0.6f, Spread: 360f));
        if (rarity >= Rarity.Epic)
            Cue.LightFlash(Ground + new Vector2(0f, 0.4f), color, intensity: 1.8f, radius: 3.2f, seconds: 0.32f);
    }

    private void ResetLook()
    {
        m_Phase = SharedRandom.Range(0f, MathF.Tau);
        m_Squash = 0f;
        BobAmplitude = 0f;
        BobSpeed = UsualBobSpeed;
        VisualYOffset = 0f;
        VisualScale = 1f;
        GlowPulse = 0f;
        Visual.LocalRotation = 0f;
        VisualRenderer.Color = Color.White;
        VisualRenderer.FlipX = false;
        Animator.Speed = 1f;
        SetGlow(Color.Clear, scale: 0f);
        if (BeamRenderer.Exists())
            BeamRenderer.SceneObject.Active = false;
    }

    private void ReturnBeam()
    {
        if (m_Beam.Exists())
            Pool.Despawn(m_Beam);
        m_Beam = null;
    }

    private void Draw(float deltaTime)
    {
        Transform.Position = Ground;
        float bob = Airborne ? 0f : BobAmplitude * (0.5f + 0.5f * MathF.Sin(Age * BobSpeed + m_Phase));
        Visual.LocalPosition = new Vector2(0f, bob + m_Height + VisualYOffset);
        m_Squash = MathF.Max(0f, m_Squash - SquashFadePerSecond * deltaTime);
        float squash = SquashDepth * m_Squash;
        Visual.LocalScale = VisualScale * new Vector2(1f + squash, 1f - squash);

        float lift = Maths.Clamp01((m_Height + 0.5f * BobAmplitude) / HeightOfFaintestShadow);
        ShadowRenderer.Transform.LocalScale = Vector2.One * ((1f - 0.45f * lift) * VisualScale);
        ShadowRenderer.Color = Color.Black.WithAlpha((1f - 0.5f * lift) * UsualShadowAlpha);

        if (GlowPulse > 0f && GlowRenderer.Enabled)
        {
            float pulse = 1f - 0.5f * GlowPulse + 0.5f * GlowPulse * MathF.Sin(GlowPulseSpeed * Age + m_Phase);
            GlowRenderer.Color = GlowRenderer.Color.WithAlpha(m_GlowAlpha * pulse);
        }

        ShowMark();
    }
}
