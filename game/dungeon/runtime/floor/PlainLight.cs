/*
 * Derives a floor's global light and the screen's grading from the colours and darkness of its
 * biome, with grain and extra bloom steps on the highest quality tier.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>Lights a floor without the effects service.</summary>
public static class PlainLight
{
    /// <summary>The ambient light goes with the floor; the grading stays until somebody sets another.</summary>
    public static void Shine(SceneObject floor, BiomeDef biome)
    {
        float darkness = Maths.Clamp01(biome.Darkness);
        var ambient = new SceneObject("Ambient", floor).Add<Light>();
        ambient.Type = LightType.Global;
        ambient.Color = biome.AmbientColor.WithAlpha(1f);
        // Full darkness takes off 15 percent, so 0.5 becomes 0.425. The clamp then keeps extreme
        // biomes readable: 1 ends at 0.6 and 0.1 at 0.3.
        ambient.Intensity = Maths.Clamp(biome.AmbientIntensity * (1f - 0.15f * darkness), 0.3f, 0.6f);

        bool isFinest = QualityTier.Current == QualityTier.Highest;
        // Scaling by the brightest channel leaves the hue without its dimness, so the filter tints
        // but hardly darkens. The lower limit avoids a division by zero for black.
        var hue = ambient.Color.Scaled(1f / MathF.Max(ambient.Color.Brightest, 0.0001f));
        Graphics.PostProcessing = new PostProcessing
        {
            BloomIntensity = 0.8f + 0.15f * darkness,
            BloomTint = biome.BloomTint.Brightest > 0.01f ? biome.BloomTint : Color.White,
            Filter = Color.Lerp(Color.White, hue, 0.12f),
            Contrast = 8f + 6f * darkness,
            Saturation = -10f,
            VignetteIntensity = 0.3f + 0.1f * darkness,
            VignetteColor = biome.FogColor.Scaled(0.5f).WithAlpha(1f),
            HasGrain = isFinest,
            BloomSteps = isFinest ? 6 : 4,
        };
    }
}
