/*
 * Draws a beam from two stretched sprites, a light and sparkles, styled by rarity. BuildTemplate
 * assembles the parts under fixed names, Create reuses the parent's beam or spawns a copy from the
 * pool, and Configure finds the parts and sets the look. From then on OnTick derives height, glow
 * and light from the time since m_Born. The sparkles run by themselves and are touched when the
 * beam is configured or despawned.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>The beam of light that stands on a find and tells how rare it is.</summary>
internal sealed class LootBeamFx : Component, IPoolable
{
    private const float GrowSeconds = 0.4f;
    private const float LightSeconds = 0.3f;
    private const float GlowAlpha = 0.35f;
    private const float CoreAlpha = 0.85f;

    private readonly PropertyBlock m_Strength = new();
    private SpriteRenderer? m_Glow;
    private SpriteRenderer? m_Core;
    private Light? m_Light;
    private ParticleSystem? m_Sparkles;
    private BeamLook m_Look;
    private Color m_Color;
    private double m_Born;
    /// <summary>
    /// Shifts the sine waves in time so that beams close together do not shimmer in step.
    /// </summary>
    private float m_Seed;

    public static SceneObject BuildTemplate(SceneObject parent)
    {
        var beam = new SceneObject("LootBeam", parent);
        // Find looks the children up by the names given here, so a rename has to happen in both
        // places.
        AddSprite(beam, "Glow", order: -3);
        AddSprite(beam, "Core", order: -2);
        LightFactory.CreatePoint("Light", beam, Color.White, intensity: 0f, radius: 1.6f).Transform.LocalPosition = new(0f, 0.15f);
        AddSparkles(beam);
        beam.Add<LootBeamFx>();
        return beam;
    }

    /// <summary>A parent that has a beam keeps it, with the new look.</summary>
    public static LootBeamFx? Create(SceneObject? template, SceneObject parent, Rarity rarity, bool isSet)
    {
        var beam = BeamOf(parent);
        if (!beam.Exists())
        {
            var made = Pool.Spawn(template, parent.Transform.Position, parent: parent);
            if (!made.Exists())
                return null;

            // Spawn was given a world position; these lines place the beam at the parent's own
            // origin, unrotated and unscaled relative to it, whatever a former use left behind.
            made.Transform.LocalPosition = default;
            made.Transform.LocalRotation = 0f;
            made.Transform.LocalScale = Vector2.One;
            beam = made.Get<LootBeamFx>();
        }

        if (beam.Exists())
            beam.Configure(rarity, isSet);
        return beam;
    }

    public void Configure(Rarity rarity, bool isSet)
    {
        Find();
        // All four parts are needed before anything changes, so a beam with a part missing keeps
        // its former look.
        if (!m_Glow.Exists() || !m_Core.Exists() || !m_Light.Exists() || !m_Sparkles.Exists())
            return;

        m_Look = BeamLook.Of(rarity, isSet);
        m_Color = isSet ? RarityColors.Set : RarityColors.Of(rarity);
        m_Seed = SharedRandom.Range(0f, 100f);
        // Growth starts over, also for a beam that was standing already; light and height are
        // therefore set to zero below.
        m_Born = Clock.PreciseTime;

        m_Glow.Color = m_Color.WithAlpha(GlowAlpha);
        m_Core.Color = Color.Lerp(m_Color, Color.White, 0.35f).WithAlpha(CoreAlpha);
        SetStrength(m_Glow, 0.8f * m_Look.Glow);
        SetStrength(m_Core, m_Look.Glow);
        m_Light.Color = m_Color;
        m_Light.Intensity = 0f;
        LightFactory.SetRadius(m_Light, m_Look.LightRadius);
        Sparkle(m_Sparkles);
        Shape(m_Glow, m_Core, height: 0f);
    }

    public void OnSpawned() => m_Born = Clock.PreciseTime;

    public void OnDespawned()
    {
        if (m_Sparkles.Exists())
        {
            // Clear goes with Stop so that particles still in flight do not turn up when the pool
            // hands the beam out again.
            m_Sparkles.Stop();
            m_Sparkles.Clear();
        }

        if (m_Light.Exists())
            m_Light.Intensity = 0f;
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Glow.Exists() || !m_Core.Exists() || !m_Light.Exists())
            return;

        // Subtracted as doubles and narrowed afterwards, so that the age keeps its precision
        // however long the game has run.
        float age = (float)(Clock.PreciseTime - m_Born);
        double time = Clock.PreciseTime + m_Seed;
        float shimmer = 0.9f + 0.1f * (float)Math.Sin(3.1 * time);
        // Beams that do not pulse keep a brightness of 1; the others swing between 0.7 and 1.3,
        // and by 6 percent in height.
        float pulse = m_Look.Pulses ? (float)Math.Sin(4.2 * time) : 0f;
        float brightness = 1f + 0.3f * pulse;

        Shape(m_Glow, m_Core, m_Look.Height * Grown(age / GrowSeconds) * (1f + 0.06f * pulse));
        m_Glow.Color = m_Color.WithAlpha(shimmer * GlowAlpha * brightness);
        // The light is at full strength after 0.3 seconds, while the beam still settles until 0.4.
        m_Light.Intensity = brightness * shimmer * Maths.Clamp01(age / LightSeconds) * m_Look.Light;
    }

    private static void AddSprite(SceneObject beam, string name, int order)
    {
        var sprite = new SceneObject(name, beam).Add<SpriteRenderer>();
        sprite.Sprite = FxTextures.BeamGradient;
        sprite.Material = FxMaterials.Additive;
        sprite.SortingLayer = DrawLayers.Entities;
        sprite.SortingOrder = order;
    }

    private static void AddSparkles(SceneObject beam)
    {
        var material = FxMaterials.Particle(FxTextures.Dot1, FxMaterials.ParticleBlend.Additive);
        var sparkles = ParticleKit.Create("Sparkles", beam, material, DrawLayers.FX, order: 5);
        sparkles.Transform.LocalPosition = new(0f, 0.05f);
        sparkles.MaxParticles = 24;
        sparkles.StartLife = new(0.9f, 1.5f);
        sparkles.StartSize = new(0.0625f, 0.09375f);
        sparkles.Shape = EmitterShape.Box(new(0.4f, 0.1f));
        sparkles.Drift = new(new(-0.12f, 0.5f), new(0.12f, 1.3f));
        sparkles.SizeOverLife = (1f, 0.5f);
        ParticleKit.FadeInOut(sparkles, fadeIn: 0.1f, fadeOut: 0.45f, peakAlpha: 1f);
    }

    private static LootBeamFx? BeamOf(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            // Direct children that are active count, so a switched-off beam is passed over and
            // Create spawns another.
            var beam = child.Active ? child.Get<LootBeamFx>() : null;
            if (beam.Exists())
                return beam;
        }

        return null;
    }

    /// <summary>A little beyond its height, and back.</summary>
    private static float Grown(float share)
    {
        // Runs from -1 to 0, and the cubic below overshoots: a share of 0 gives 0, 0.5 gives about
        // 1.09 and 1 gives 1. The clamp makes an older beam hold its height.
        float left = Maths.Clamp01(share) - 1f;
        return 1f + 2.70158f * left * left * left + 1.70158f * left * left;
    }

    private void Find()
    {
        m_Glow = SceneObject.FindChild("Glow").OrNone()?.Get<SpriteRenderer>();
        m_Core = SceneObject.FindChild("Core").OrNone()?.Get<SpriteRenderer>();
        m_Light = SceneObject.FindChild("Light").OrNone()?.Get<Light>();
        m_Sparkles = SceneObject.FindChild("Sparkles").OrNone()?.Get<ParticleSystem>();
    }

    private void Shape(SpriteRenderer glow, SpriteRenderer core, float height)
    {
        glow.Transform.LocalScale = new(m_Look.GlowWidth, height);
        core.Transform.LocalScale = new(m_Look.CoreWidth, 0.92f * height);
    }

    private void SetStrength(SpriteRenderer renderer, float strength)
    {
        if (!renderer.Material.Has(SpriteProperties.Intensity))
            return;

        // Read before writing, as one block serves both sprites and would otherwise carry values
        // from one to the other.
        renderer.ReadBlock(m_Strength);
        m_Strength.Set(SpriteProperties.Intensity, strength);
        renderer.WriteBlock(m_Strength);
    }

    private void Sparkle(ParticleSystem sparkles)
    {
        sparkles.StartColor = new(m_Color, Color.Lerp(m_Color, Color.White, 0.5f));
        // The lowest quality halves the rate: 12 sparks per second become 6.
        sparkles.Rate = m_Look.Sparks * (FxSettings.Quality == 0 ? 0.5f : 1f);
        // A reused beam may still be sparkling from its former look, so a rate of zero has to stop
        // it and clear what is in the air.
        if (sparkles.Rate <= 0f)
        {
            sparkles.Stop();
            sparkles.Clear();
        }
        else if (!sparkles.IsPlaying())
        {
            sparkles.Play();
        }
    }
}
