/*
 * Turns a biome's settings into ambient light and picture grading, and blends two such looks.
 * Darkness, clamped to 0 to 1, strengthens vignette, bloom and contrast while it lowers the
 * ambient intensity.
 */
using Veyldrift.Data;

namespace Veyldrift.FX;

/// <summary>The ambient light and the grading of a place, before anything darkens them.</summary>
internal readonly record struct PlaceLook(Color Ambient, float Intensity, PostLook Post)
{
    private const float DarkestBiome = 0.3f;
    private const float BrightestBiome = 0.6f;
    private const float FaintestTint = 0.01f;

    public static PlaceLook Lerp(in PlaceLook from, in PlaceLook to, float share) => new(
        Color.Lerp(from.Ambient, to.Ambient, share), Maths.Lerp(from.Intensity, to.Intensity, share), PostLook.Lerp(from.Post, to.Post, share));

    public static PlaceLook Of(BiomeDef biome)
    {
        float darkness = Maths.Clamp01(biome.Darkness);
        // Divided by its own brightness, so that a dim ambient colour tints the filter as much as
        // a bright one. The floor keeps black from dividing by zero.
        var hue = biome.AmbientColor.Scaled(1f / MathF.Max(biome.AmbientColor.Brightest, 0.0001f));
        // An ambient intensity of 0.5 at darkness 1 becomes 0.425, inside the limits of 0.3 and
        // 0.6. A bloom tint close to black counts as unset and becomes white.
        return new(
            biome.AmbientColor.WithAlpha(1f),
            Maths.Clamp(biome.AmbientIntensity * (1f - 0.15f * darkness), DarkestBiome, BrightestBiome),
            new PostLook(
                VignetteColor: biome.FogColor.Scaled(0.5f).WithAlpha(1f),
                Vignette: 0.3f + 0.1f * darkness,
                BloomTint: biome.BloomTint.Brightest > FaintestTint ? biome.BloomTint : Color.White,
                BloomIntensity: 0.8f + 0.15f * darkness,
                ColorFilter: Color.Lerp(Color.White, hue, 0.12f).WithAlpha(1f),
                Saturation: -10f,
                Contrast: 8f + 6f * darkness));
    }
}
