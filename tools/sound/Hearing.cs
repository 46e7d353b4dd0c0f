using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Veyldrift.SoundTool;

/// <summary>
/// Tells which sounds of a recorded play nobody could hear, because in none of the ear's bands did they reach what was playing already.
/// The ear is somewhat better than that at a sharp attack.
/// </summary>
internal static partial class Hearing
{
    private const int Window = 2048, Step = Window / 2;
    private const int Before = Block.Rate / 5;
    private const int Volley = Block.Rate / 4;
    private const int FewestTimes = 8;
    private const double FarBelowDecibels = -5;

    // What is softer than this is not heard in a silent room either.
    private const double Silence = 1e-4;

    private static readonly Fourier s_Fourier = new(Window);

    // Where one band of the ear ends and the next begins, in Hertz.
    private static readonly double[] s_Edges =
    [
        100, 200, 300, 400, 510, 630, 770, 920, 1080, 1270, 1480, 1720, 2000, 2320, 2700, 3150, 3700, 4400, 5300, 6400, 7700, 9500, 12000, 15500,
    ];

    private static readonly int[] s_BandOfBin =
        [.. Enumerable.Range(0, Window / 2).Select(static bin => s_Edges.TakeWhile(edge => edge <= (double)bin * Block.Rate / Window).Count())];

    public static void Print(Studio studio, string folder)
    {
        short[] mix = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(Path.Combine(folder, "mix.raw"))).ToArray();
        var sounds = File.ReadLines(Path.Combine(folder, "sounds.tsv")).Select(static line => line.Split('\t'))
            .Select(static cells => (Place: int.Parse(cells[0]), Name: cells[1], Volume: float.Parse(cells[2], CultureInfo.InvariantCulture)))
            .Where(sound => sound.Place <= mix.Length)
            .ToList();
        var volleys = new Dictionary<string, int>();
        bool BeginsVolley((int Place, string Name, float Volume) sound)
        {
            string key = KeyOf(sound.Name);
            bool isAlone = sound.Place - volleys.GetValueOrDefault(key, -Volley) >= Volley;
            volleys[key] = sound.Place;
            return isAlone;
        }

        // Whatever follows its like at once need not be heard by itself.
        var moments = sounds.Where(BeginsVolley).ToLookup(static sound => sound.Name);

        // Each clip is rendered once, and then held against every moment at which it was played.
        var heard = studio.Clips.Where(clip => moments.Contains(clip.Name) && !clip.Name.StartsWith("music.")).AsParallel().SelectMany(clip =>
        {
            double[][] own = BandsOf(Clip.Mono(clip.Render()));
            return moments[clip.Name].Select(sound => (Key: KeyOf(clip.Name), Lead: LeadOf(own, sound.Volume, mix.AsSpan(Math.Max(0, sound.Place - Before)..sound.Place))));
        });

        Console.WriteLine("sound                      times  not heard  far below  in its best band above the rest");
        foreach (var group in heard.GroupBy(static sound => sound.Key).Where(static group => group.Count() >= FewestTimes).OrderByDescending(static group => group.Count()))
        {
            double[] leads = [.. group.Select(static sound => sound.Lead).Order()];
            double covered = leads.Count(static lead => lead < 0) * 100.0 / leads.Length, far = leads.Count(static lead => lead < FarBelowDecibels) * 100.0 / leads.Length;
            Console.WriteLine($"{group.Key,-26}{leads.Length,6}{covered,9:0} %{far,9:0} %{leads[leads.Length / 2],8:0.0} dB");
        }
    }

    /// <summary>By how many decibels the clip rises above what was to be heard just before it, in the band and moment in which it does so best.</summary>
    private static double LeadOf(double[][] own, float volume, ReadOnlySpan<short> before)
    {
        float[] samples = new float[before.Length];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = before[i] / (float)short.MaxValue;

        double[][] others = BandsOf(samples);
        double best = 0;
        for (int band = 0; band <= s_Edges.Length; band++)
        {
            double around = Math.Max(others.Average(moment => moment[band]), Silence), mine = own.Max(moment => moment[band]);
            best = Math.Max(best, mine * volume * volume / around);
        }

        return Measures.Decibels(best);
    }

    /// <summary>The energy in each band of the ear, from one moment to the next.</summary>
    private static double[][] BandsOf(float[] samples)
    {
        double[][] moments = new double[Math.Max(1, samples.Length / Step - 1)][];
        float[] real = new float[Window], imaginary = new float[Window];
        for (int moment = 0; moment < moments.Length; moment++)
        {
            for (int i = 0; i < Window; i++)
                real[i] = moment * Step + i < samples.Length ? samples[moment * Step + i] * (0.5f - 0.5f * MathF.Cos(MathF.Tau * i / Window)) : 0f;
            Array.Clear(imaginary);
            s_Fourier.Transform(real, imaginary);
            double[] bands = moments[moment] = new double[s_Edges.Length + 1];
            for (int bin = 1; bin < Window / 2; bin++)
                bands[s_BandOfBin[bin]] += real[bin] * real[bin] + imaginary[bin] * imaginary[bin];
        }

        return moments;
    }

    private static string KeyOf(string clip) => TakeNumber().Replace(clip, "");

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex TakeNumber();
}
