/*
 * Hangs the town's particle systems under one "Atmosphere" object. Build hands the mist to
 * BiomeAtmosphere and then makes one system per rectangle. Over does what fireflies and motes
 * share: material, place and emitter box. AddFireflies and AddMotes then set the rest and call
 * Play last, once everything is set.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Mist, fireflies and warm motes over the town.</summary>
public static class HubAtmosphere
{
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;

    public static SceneObject Build(SceneObject town, RectInt[] mist, RectInt[] fireflies, RectInt[] clear)
    {
        var air = new SceneObject("Atmosphere", town);
        // Tier 0 gets no particles, yet the caller still receives an object, only an empty one.
        if (QualityTier.Current == 0)
            return air;

        BiomeAtmosphere.BuildHub(air, mist);
        foreach (var area in fireflies)
            AddFireflies(air, area);
        // Except drops a mist area only when an equal rectangle is among the fireflies;
        // overlapping is not enough.
        foreach (var area in mist.Except(fireflies).Concat(clear))
            AddMotes(air, area);
        return air;
    }

    private static void AddFireflies(SceneObject air, RectInt area)
    {
        var flies = Over(air, "Fireflies", area, order: -30, share: 0.9f);
        flies.StartLife = new(5f, 9f);
        flies.StartSize = new(4f * Pixel, 5f * Pixel);
        flies.StartColor = new(new Color(0.72f, 1f, 0.42f, 0.9f), new Color(1f, 0.92f, 0.5f, 0.8f));
        flies.Drift = new(new(-0.1f, -0.06f), new(0.1f, 0.1f));
        flies.Noise = new(0.45f, 0.25f, 0.1f);
        // The rate grows with the area within limits: 24 cells give 0.8, 18 or fewer 0.6, 48 or
        // more 1.6.
        flies.Rate = Maths.Clamp(area.Width * area.Height / 30f, 0.6f, 1.6f);
        flies.MaxParticles = 12;
        ParticleKit.Twinkle(flies, blinks: 2);
        flies.Play();
    }

    private static void AddMotes(SceneObject air, RectInt area)
    {
        var motes = Over(air, "Motes", area, order: -31, share: 0.95f);
        motes.StartLife = new(6f, 11f);
        motes.StartSize = new(1.5f * Pixel, 2.5f * Pixel);
        motes.StartColor = new(new Color(1f, 0.78f, 0.42f, 0.55f), new Color(1f, 0.9f, 0.62f, 0.4f));
        motes.Drift = new(new(-0.06f, 0.01f), new(0.06f, 0.08f));
        motes.Noise = new(0.2f, 0.12f, 0.08f);
        motes.Rate = Maths.Clamp(area.Width * area.Height / 22f, 1f, 3.2f);
        motes.MaxParticles = 30;
        ParticleKit.Twinkle(motes, blinks: 3);
        motes.Play();
    }

    private static ParticleSystem Over(SceneObject air, string name, RectInt area, int order, float share)
    {
        var material = FxMaterials.Particle(FxTextures.Soft, FxMaterials.ParticleBlend.Additive);
        var system = ParticleKit.Create(name, air, material, DrawLayers.FX, order);
        system.Transform.Position = new(area.XMin + area.Width / 2f, area.YMin + area.Height / 2f);
        // The box is a little smaller than the area and centred on it, so particles start inside
        // its edges.
        system.Shape = EmitterShape.Box(share * new Vector2(area.Width, area.Height));
        system.Prewarms = true;
        return system;
    }
}
