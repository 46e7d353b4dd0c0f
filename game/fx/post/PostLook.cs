/*
 * Carries the grading values of one look and blends two looks value by value, from the first at
 * share 0 to the second at share 1.
 */
namespace Veyldrift.FX;

/// <summary>How the finished picture is coloured in a place.</summary>
internal readonly record struct PostLook(
    Color VignetteColor, float Vignette, Color BloomTint, float BloomIntensity, Color ColorFilter, float Saturation, float Contrast)
{
    public static PostLook Default { get; } = new(new(0.02f, 0.01f, 0.04f), 0.3f, Color.White, 0.8f, Color.White, -10f, 8f);

    /// <summary>
    /// Arguments go by position, and two floats can be swapped without a compile error, so the
    /// order must match the record's parameters.
    /// </summary>
    public static PostLook Lerp(in PostLook from, in PostLook to, float share) => new(
        Color.Lerp(from.VignetteColor, to.VignetteColor, share),
        Maths.Lerp(from.Vignette, to.Vignette, share),
        Color.Lerp(from.BloomTint, to.BloomTint, share),
        Maths.Lerp(from.BloomIntensity, to.BloomIntensity, share),
        Color.Lerp(from.ColorFilter, to.ColorFilter, share),
        Maths.Lerp(from.Saturation, to.Saturation, share),
        Maths.Lerp(from.Contrast, to.Contrast, share));
}
