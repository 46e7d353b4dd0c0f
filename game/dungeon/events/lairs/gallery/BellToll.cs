/*
 * Computes the toll as samples in code. Clip reads the holder built around Cast, which walks
 * through the samples, adds a short burst of noise to the sum of decaying sine waves from Ringing,
 * and scales the whole to one peak.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The sound of a bronze bell: nine tones that fade one after the other, over the knock of the clapper.</summary>
internal static class BellToll
{
    private const int Rate = 22050;
    private const float Seconds = 3.2f;
    private const float Pitch = 196f;
    private const float KnockSeconds = 0.02f;
    private const float AttackSeconds = 0.003f;
    private const float Peak = 0.85f;

    /// <summary>
    /// Ratio multiplies Pitch, so the first tone sounds at 0.5 * 196 = 98 Hz. FadeSeconds is the
    /// time in which a tone falls to about 37 percent.
    /// </summary>
    private static readonly (float Ratio, float Loudness, float FadeSeconds)[] s_Tones =
    [
        (0.5f,   0.55f, 3.2f ),
        (1f,     1f,    2.2f ),
        (1.183f, 0.6f,  1.6f ),
        (1.506f, 0.35f, 1.1f ),
        (2f,     0.75f, 1.5f ),
        (2.514f, 0.25f, 0.8f ),
        (2.662f, 0.22f, 0.7f ),
        (3.011f, 0.2f,  0.6f ),
        (4.166f, 0.1f,  0.35f),
    ];

    private static readonly Drawn<SoundClip> s_Clip = new(Cast);

    public static SoundClip Clip => s_Clip.Value;

    private static SoundClip Cast()
    {
        // The fixed seed gives the knock the same noise at each cast.
        var noise = new Rng(7);
        float[] samples = new float[(int)MathF.Round(Rate * Seconds)];
        for (int i = 0; i < samples.Length; i++)
        {
            float time = (float)i / Rate;
            float knock = time < KnockSeconds ? 0.6f * (1f - time / KnockSeconds) * noise.Range(-1f, 1f) : 0f;
            // The 3 ms ramp starts the clip at zero, which avoids a click.
            samples[i] = (Ringing(time) + knock) * Maths.Clamp01(time / AttackSeconds);
        }

        float loudest = samples.Max(MathF.Abs);
        return new SoundClip("bell_toll", Array.ConvertAll(samples, sample => sample * Peak / loudest), Rate);
    }

    private static float Ringing(float time)
    {
        float sum = 0f;
        for (int i = 0; i < s_Tones.Length; i++)
        {
            var (ratio, loudness, fadeSeconds) = s_Tones[i];
            sum += loudness * MathF.Exp(-time / fadeSeconds) * MathF.Sin(0.7f * i + time * ratio * MathF.Tau * Pitch);
        }

        return sum;
    }
}
