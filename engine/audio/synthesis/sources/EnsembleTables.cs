/*
 * Builds a looping table for a layer and note on first request and keeps it for later ones. Make
 * draws each overtone as a hill of random phases in a spectrum, transforms it and levels the
 * result. Tables are handed out without copying, so callers must only read them.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Ensemble tables, made when a note first asks for one.</summary>
internal sealed class EnsembleTables
{
    /// <summary>
    /// Must stay a power of two, because Ensemble wraps its position with Size - 1 as a bit mask.
    /// </summary>
    public const int Size = 1 << 17;
    private const float Highest = 11_000;   // Hertz; nothing above is worth its time in an ensemble

    private static readonly Lazy<Fourier> s_Fourier = new(() => new Fourier(Size));

    private readonly Dictionary<(Layer, int), float[]> m_Tables = [];
    /// <summary>
    /// Working space reused by every Make, hence cleared before each use.
    /// </summary>
    private float[]? m_Imaginary;

    public float[] For(Layer layer, int note, float step)
    {
        // The step is not part of the key, so a note must always come with the same step, as
        // Ensemble ensures by deriving it from the note.
        if (!m_Tables.TryGetValue((layer, note), out var table))
            m_Tables[(layer, note)] = table = Make(layer, step, (uint)(note + 1000));
        return table;
    }

    private float[] Make(Layer layer, float step, uint seed)
    {
        var real = new float[Size];
        var imaginary = m_Imaginary ??= new float[Size];
        Array.Clear(imaginary);
        var dice = new Dice(seed);
        float spread = MathF.Pow(2, layer.Spread / 1200) - 1;
        // Lower notes get more overtones: 36 at 300 Hz, 11 at 1000 Hz would be one too many.
        for (int overtone = 1; overtone * step * Block.Rate < Highest; overtone++)
        {
            float strength = layer.Overtone(layer, overtone);
            if (strength == 0)
                continue;
            float center = overtone * step * Size, reach = MathF.Max(0.7f, center * spread / 2);
            // One steady player in the middle keeps the others from cancelling the tone out.
            real[(int)MathF.Round(center)] += strength * 1.8f;
            int last = (int)(center + 3 * reach);
            for (int bin = Math.Max(1, (int)(center - 3 * reach)); bin <= last; bin++)
            {
                float off = (bin - center) / reach;
                // Dividing by the root of the width keeps a wide hill from being louder than a
                // narrow one.
                float size = strength * MathF.Exp(-off * off / 2) / MathF.Sqrt(reach);
                var (sin, cos) = MathF.SinCos(dice.Next() * MathF.Tau);
                real[bin] += size * cos;
                imaginary[bin] += size * sin;
            }
        }
        s_Fourier.Value.Transform(real, imaginary);
        return Level(real);
    }

    private static float[] Level(float[] table)
    {
        double power = 0;
        foreach (float sample in table)
            power += sample * sample;
        // Brings the root mean square to 0.4; the tiny addend avoids a division by zero for a
        // silent table.
        float level = 0.4f / (float)Math.Sqrt(power / Size + 1e-20);
        for (int i = 0; i < Size; i++)
            table[i] *= level;
        return table;
    }
}
