/*
 * Reduces a clip's samples to a few figures by which it can be judged. Of takes peak and loudness
 * from the separate channels, but the loudest moment and the spectrum from their mono mix. Fault
 * turns the figures into a complaint, and Row into a table line that goes under Header. Energy and
 * Decibels also serve callers that work out a loudness of their own.
 */
namespace Veyldrift.SoundTool;

/// <summary>What can be said about a clip without hearing it.</summary>
/// <param name="Loudness">In dB, over the whole clip.</param>
/// <param name="Loudest">In dB, over its loudest twentieth of a second.</param>
/// <param name="Center">The pitch in Hertz round which its energy lies.</param>
/// <param name="Balance">The share of its energy in each band.</param>
internal sealed record Measures(double Seconds, double Peak, double Loudness, double Loudest, double Center, double[] Balance, double Seam)
{
    /// <summary>
    /// Row has to write its cells in this order, with one column for each entry of s_Bands.
    /// </summary>
    public const string Header =
        "clip\tseconds\tpeak\tloudness\tloudest\tas played\tcentre\tbelow 120 Hz\tto 400\tto 1500\tto 5000\tabove\tseam";

    private const double SilenceDecibels = -60;
    private const double LargestSeamJump = 0.02;
    private const int Window = 4096, MostWindows = 400;
    private const int Moment = Block.Rate / 20;
    private const int SamplesNearSeam = 48;

    /// <summary>
    /// Upper limits, each exclusive; the last one takes whatever is left, so that the search in
    /// Spectrum finds a band for every frequency.
    /// </summary>
    private static readonly double[] s_Bands = [120, 400, 1500, 5000, double.MaxValue];
    /// <summary>
    /// Clips are measured on several threads at once and share this instance, so a transform must
    /// not keep working data in it.
    /// </summary>
    private static readonly Fourier s_Fourier = new(Window);

    // Lopsided, so that the attack at the very start of a short clip still counts.
    private static readonly float[] s_Weights =
        [.. Enumerable.Range(0, Window).Select(i => 0.5f - 0.5f * MathF.Cos(MathF.Tau * (i + Window / 4f) / (Window * 1.5f)))];

    /// <summary>
    /// Null means that nothing is wrong. The test for NaN comes first because every comparison with
    /// NaN is false, which would let such a clip pass the others.
    /// </summary>
    public string? Fault =>
        double.IsNaN(Loudness) ? "it holds samples that are no numbers"
        : Peak > 1 ? $"its peak is {Peak:0.00}"
        : Loudness < SilenceDecibels ? "it is silent"
        : Seam > LargestSeamJump ? $"it jumps by {Seam:0.000} at the loop seam"
        : null;

    /// <summary>
    /// Each channel needs at least one sample, and a loop at least 48, because Jump looks that far
    /// in from both ends. Without the loop flag the seam stays 0 and cannot become a fault.
    /// </summary>
    public static Measures Of(float[][] channels, bool loop = false)
    {
        float[] mono = Clip.Mono(channels);
        double loudest = 0;
        // Windows overlap by half, so a blow that straddles the edge of one lies more fully in the
        // next. A shorter window at the end is still divided by the full length and so counts as
        // quieter.
        for (int at = 0; at < mono.Length; at += Moment / 2)
            loudest = Math.Max(loudest, Energy(mono.AsSpan(at, Math.Min(Moment, mono.Length - at))) / Moment);

        var (center, balance) = Spectrum(mono);
        return new Measures(
            Seconds: (double)mono.Length / Block.Rate,
            Peak: channels.Max(channel => MathF.Max(channel.Max(), -channel.Min())),
            Loudness: Decibels(channels.Average(channel => Energy(channel)) / mono.Length),
            Decibels(loudest), center, balance,
            Seam: loop ? channels.Max(Jump) : 0);
    }

    /// <summary>
    /// Takes a mean square, not an amplitude: 0.01 gives -20 dB. The tiny addend makes silence -120
    /// dB instead of minus infinity.
    /// </summary>
    public static double Decibels(double power) => 10 * Math.Log10(power + 1e-12);

    /// <summary>
    /// This is the plain sum of squares; callers divide by the number of samples to get a power.
    /// </summary>
    public static double Energy(ReadOnlySpan<float> samples)
    {
        double sum = 0;
        foreach (float sample in samples)
            sum += sample * sample;
        return sum;
    }

    /// <summary>
    /// The column "as played" adds the clip's volume in decibels to its loudest moment, so a volume
    /// of 0.5 lowers it by about 6 dB.
    /// </summary>
    public string Row(Clip clip) =>
        $"{clip.Name}\t{Seconds:0.00}\t{Peak:0.00}\t{Loudness:0.0}\t{Loudest:0.0}\t{Loudest + 20 * Math.Log10(clip.Volume):0.0}\t" +
        $"{Center:0}\t{string.Join('\t', Balance.Select(part => $"{100 * part:0}"))}\t{Seam:0.0000}";

    /// <summary>How much further the sound leaps from its end to its start than between any samples nearby.</summary>
    private static double Jump(float[] samples)
    {
        // A steep wave may rightly take a big step at the seam: if the ends differ by 0.05 and the
        // steepest step nearby is 0.04, only 0.01 counts.
        float steepest = 0;
        for (int i = 1; i < SamplesNearSeam; i++)
            steepest = MathF.Max(steepest, MathF.Max(MathF.Abs(samples[i] - samples[i - 1]), MathF.Abs(samples[^i] - samples[^(i + 1)])));
        return Math.Max(0, MathF.Abs(samples[0] - samples[^1]) - steepest);
    }

    private static (double Center, double[] Balance) Spectrum(float[] samples)
    {
        var powers = new double[Window / 2];
        float[] real = new float[Window], imaginary = new float[Window];
        // Windows normally overlap by half, but in a long clip they move apart, so that their
        // number stays near 400 however long it lasts.
        for (int at = 0; at < samples.Length; at += Math.Max(Window / 2, samples.Length / MostWindows))
        {
            for (int i = 0; i < Window; i++)
                real[i] = at + i < samples.Length ? samples[at + i] * s_Weights[i] : 0;
            Array.Clear(imaginary);
            s_Fourier.Transform(real, imaginary);
            // Bin 0 is left out, so a constant offset of the samples counts neither for the centre
            // nor for the balance.
            for (int bin = 1; bin < powers.Length; bin++)
                powers[bin] += real[bin] * real[bin] + imaginary[bin] * imaginary[bin];
        }

        // The addend avoids a division by zero; a silent clip gets a centre and shares of 0.
        double sum = powers.Sum() + 1e-20, center = 0;
        var balance = new double[s_Bands.Length];
        foreach (var (bin, power) in powers.Index())
        {
            double hertz = (double)bin * Block.Rate / Window;
            center += hertz * power / sum;
            balance[Array.FindIndex(s_Bands, band => hertz < band)] += power / sum;
        }

        return (center, balance);
    }
}
