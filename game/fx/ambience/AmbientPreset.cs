/*
 * Holds a fixed table with one recipe for each kind of mote and turns a recipe into a particle
 * system. AmbientController finds a preset with Of, keeps it in its layer and calls Build when it
 * needs the system. Rate, cap and colours are left to the controller, because budget, weather and
 * tint change them. Build copies the settings common to the kinds, and Shade adds by kind what
 * changes over a particle's life. A new kind therefore needs an entry in the table and a case in
 * Shade; without the case it keeps the engine's own alpha over life.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>What floats in the air of a place: how much of it at the finest quality, how it looks and how it moves.</summary>
internal sealed record AmbientPreset(
    AmbientKind Kind, Func<Texture> Picture, FxMaterials.ParticleBlend Blend, int Order, float Rate, int Max,
    Between<float> Life, Between<float> Size, Between<Color> Colors, Between<Vector2> Drift, ParticleNoise Noise, float Push, bool Brisk = false)
{
    /// <summary>
    /// One art pixel in world units. Sizes follow the side of the texture, so that a texture pixel
    /// covers an art pixel: 5 for the fireflies' soft dot and the bubble, 3 for the plus. Spores,
    /// Snow and Embers vary their size and keep to this only at one end of the range.
    /// </summary>
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;

    /// <summary>
    /// Pictures are functions, so filling this table draws no texture. Rate and Max belong
    /// together: in each entry the rate times the mean life stays below the cap, for Dust 5.5 x 8 =
    /// 44 of 52 and for Rain 75 x 0.725, about 54 of 90. Raising the rate or the life alone can run
    /// into the cap.
    /// </summary>
    private static readonly AmbientPreset[] s_All =
    [
        new(AmbientKind.Dust, () => FxTextures.Dot1, FxMaterials.ParticleBlend.Lit, -20, 5.5f, 52, new(6f, 10f), Pixel,
            new(new(0.95f, 0.88f, 0.75f, 0.75f), new(0.8f, 0.76f, 0.7f, 0.45f)),
            new(new(-0.06f, -0.04f), new(0.06f, 0.09f)), new(0.16f, 0.3f, 0.08f), Push: 1f),
        new(AmbientKind.Fireflies, () => FxTextures.Soft, FxMaterials.ParticleBlend.Additive, -18, 2.6f, 24, new(5f, 9f), 5f * Pixel,
            new(new(0.72f, 1f, 0.35f, 0.95f), new(1f, 0.93f, 0.45f, 0.85f)),
            new(new(-0.12f, -0.08f), new(0.12f, 0.12f)), new(0.55f, 0.22f, 0.1f), Push: 1f),
        new(AmbientKind.Snow, () => FxTextures.Dot1, FxMaterials.ParticleBlend.Alpha, -16, 10f, 110, new(7f, 11f), new(Pixel, 2f * Pixel),
            new(new(0.88f, 0.94f, 1f, 0.9f), new(0.75f, 0.85f, 1f, 0.6f)),
            new(new(0.35f, -1.6f), new(1f, -0.85f)), new(0.3f, 0.45f, 0.2f), Push: 0.08f, Brisk: true),
        new(AmbientKind.Embers, () => FxTextures.Dot1, FxMaterials.ParticleBlend.Additive, -15, 6.5f, 48, new(3f, 6f), new(Pixel, 2f * Pixel),
            new(new(1f, 0.5f, 0.12f), new(1f, 0.82f, 0.32f, 0.9f)),
            new(new(-0.25f, 0.35f), new(0.25f, 1.1f)), new(0.45f, 0.65f, 0.3f), Push: 0.08f, Brisk: true),
        new(AmbientKind.Spores, () => FxTextures.Soft, FxMaterials.ParticleBlend.Additive, -17, 3f, 30, new(7f, 11f), new(3f * Pixel, 5f * Pixel),
            new(new(0.55f, 1f, 0.35f, 0.65f), new(0.75f, 0.95f, 0.4f, 0.45f)),
            new(new(-0.1f, 0.04f), new(0.1f, 0.25f)), new(0.35f, 0.3f, 0.12f), Push: 1f),
        new(AmbientKind.Sand, () => FxTextures.Dot1, FxMaterials.ParticleBlend.Alpha, -16, 14f, 64, new(2f, 4f), Pixel,
            new(new(0.86f, 0.72f, 0.5f, 0.65f), new(0.7f, 0.58f, 0.4f, 0.45f)),
            new(new(2.8f, -0.35f), new(5.5f, 0.25f)), new(0.2f, 0.8f, 0.4f), Push: 0f),
        new(AmbientKind.Rain, () => FxTextures.Dot1, FxMaterials.ParticleBlend.Alpha, -14, 75f, 90, new(0.55f, 0.9f), Pixel,
            new(new(0.62f, 0.72f, 0.88f, 0.42f), new(0.5f, 0.6f, 0.78f, 0.3f)),
            new(new(0.9f, -13f), new(1.4f, -10f)), default, Push: 0f),
        new(AmbientKind.Stars, () => FxTextures.Plus, FxMaterials.ParticleBlend.Additive, -19, 3.2f, 32, new(4f, 8f), 3f * Pixel,
            new(new(0.85f, 0.8f, 1f, 0.9f), new(0.68f, 0.45f, 1f, 0.8f)),
            new(new(-0.03f, -0.02f), new(0.03f, 0.04f)), default, Push: 0f),
        new(AmbientKind.Bubbles, () => FxTextures.Bubble, FxMaterials.ParticleBlend.Alpha, -20, 3f, 20, new(2.5f, 4.2f), 5f * Pixel,
            new(new(0.62f, 0.88f, 0.5f, 0.75f), new(0.5f, 0.75f, 0.42f, 0.55f)),
            new(new(-0.06f, 0.2f), new(0.06f, 0.5f)), new(0.1f, 0.6f, 0.2f), Push: 0.08f, Brisk: true),
    ];

    /// <summary>None for a number that is no kind.</summary>
    public static AmbientPreset? Of(AmbientKind kind) => Array.Find(s_All, preset => preset.Kind == kind);

    /// <summary>A quarter of the biome's own light. What glows keeps its colour.</summary>
    public static Color DefaultTint(AmbientKind kind, BiomeDef? biome) => biome is null || kind is AmbientKind.Fireflies or AmbientKind.Embers
        ? Color.White
        : Color.Lerp(Color.White, biome.AmbientColor, 0.25f).WithAlpha(1f);

    /// <summary>
    /// Makes a new child object on each call and returns it stopped, without rate or colours; the
    /// caller sets these and then plays it.
    /// </summary>
    public ParticleSystem Build(SceneObject parent)
    {
        var system = ParticleKit.Create($"Ambient {Kind}", parent, FxMaterials.Particle(Picture(), Blend), DrawLayers.FX, Order);
        // Without prewarming the air would start empty and fill only over a particle's life, up to
        // 10 seconds for Dust.
        system.Prewarms = true;
        system.RunsOffScreen = true;
        system.StartLife = Life;
        system.StartSize = Size;
        system.Drift = Drift;
        system.Noise = Noise;
        Shade(system);
        return system;
    }

    private void Shade(ParticleSystem system)
    {
        switch (Kind)
        {
            case AmbientKind.Dust:
                // Alpha rises until 0.2 of the life, holds until 0.7 and is back at zero at the
                // end.
                ParticleKit.FadeInOut(system, fadeIn: 0.2f, fadeOut: 0.3f, peakAlpha: 1f);
                break;
            case AmbientKind.Fireflies or AmbientKind.Stars:
                // Two blinks make four steps: full at 0.25 and 0.75 of the life, a quarter at the
                // middle, nothing at both ends.
                ParticleKit.Twinkle(system, blinks: 2);
                break;
            case AmbientKind.Snow:
                ParticleKit.FadeInOut(system, fadeIn: 0.12f, fadeOut: 0.2f, peakAlpha: 1f);
                break;
            case AmbientKind.Embers:
                // Three is the most that Twinkle allows; the peaks lie at 1/6, 1/2 and 5/6 of the
                // life.
                ParticleKit.Twinkle(system, blinks: 3);
                system.SizeOverLife = (1f, 0.5f);
                break;
            case AmbientKind.Spores:
                // The peak is a factor on the colour's own alpha, so the stronger end of the
                // Spores' range reaches 0.65 x 0.7, about 0.46.
                ParticleKit.FadeInOut(system, fadeIn: 0.2f, fadeOut: 0.3f, peakAlpha: 0.7f);
                break;
            case AmbientKind.Sand:
                ParticleKit.FadeInOut(system, fadeIn: 0.1f, fadeOut: 0.25f, peakAlpha: 1f);
                // Only Sand and Rain are stretched. They are the fastest kinds by their drift, and
                // their dots of one pixel become streaks.
                system.Stretch = new ParticleStretch(0.045f, 1f);
                break;
            case AmbientKind.Rain:
                ParticleKit.FadeInOut(system, fadeIn: 0.1f, fadeOut: 0.15f, peakAlpha: 1f);
                system.Stretch = new ParticleStretch(0.03f, 1f);
                break;
            case AmbientKind.Bubbles:
                ParticleKit.FadeInOut(system, fadeIn: 0.15f, fadeOut: 0.12f, peakAlpha: 0.85f);
                // Grows beyond its start size and keeps its peak alpha until 0.88 of the life, so
                // a bubble goes quickly while it is largest.
                system.SizeOverLife = (0.6f, 1.1f);
                break;
        }
    }
}
