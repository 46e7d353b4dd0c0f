/*
 * Renders one note of a layer, block by block. Start works out the note's constants from the Touch
 * and clears what the last note left behind, so a voice can be started again once it has ended.
 * The caller then asks Next for blocks until it returns false. All stages work in place on the
 * same span, and m_Age advances only after the last, so they agree on the block's start time.
 * Pitches and cutoffs are handled as cycles per sample, that is hertz divided by Block.Rate.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>One layer sounding once: source, envelope, mouth, drive, filters, in this order.</summary>
internal sealed class Voice(Layer layer, EnsembleTables tables)
{
    private readonly Source m_Source = layer.Wave(layer, tables);
    private readonly StateFilter[] m_Filters = new StateFilter[layer.Filters.Count];
    private Envelope m_Envelope;
    private Formants m_Formants;
    private (float Ratio, float Seconds) m_Slide;
    private float m_Age, m_Step, m_Bend, m_Speed, m_Gain, m_Brightness, m_Span;
    private float m_VibratoPhase, m_TrembleAge, m_Held, m_HeldFor;
    private uint m_Seed;

    public Layer Layer => layer;

    /// <summary>How far the layer moves through its curves: its hold, or attack and decay of a sound that is not held.</summary>
    public static float Span(Layer layer) => layer.Sustain > 0 && layer.Hold > 0 ? layer.Hold : layer.Attack + layer.Decay;

    public void Start(Touch touch)
    {
        m_Bend = touch.Bend;
        // A relative pitch curve holds ratios to the note, any other holds hertz; either way the
        // product with the curve is cycles per sample.
        m_Step = (layer.Pitch.Relative ? touch.Hertz : 1) * touch.Bend / Block.Rate;
        m_Speed = 1 / touch.Stretch;
        m_Slide = touch.Slide;
        m_Seed = touch.Seed;
        m_Span = Span(layer);
        // Softer strikes lose loudness faster than strength and also dull the low filters: 0.5
        // gives a gain of about 0.38 and a brightness of 0.725.
        m_Gain = MathF.Pow(touch.Strength, 1.4f);
        m_Brightness = 0.45f + 0.55f * touch.Strength;
        m_VibratoPhase = new Dice(m_Seed).Next();
        m_Age = m_TrembleAge = m_Held = m_HeldFor = 0;
        float hold = touch.Hold > 0 ? touch.Hold : layer.Hold;
        // A layer without sustain ignores the hold and simply runs through its attack and decay.
        m_Envelope.Start(layer, layer.Sustain > 0 ? hold : float.MaxValue, touch.Stretch);
        m_Formants.Clear();
        foreach (ref var filter in m_Filters.AsSpan())
            filter.Clear();
        // Comes last, because Pitch(0) reads the step, speed, slide, seed and vibrato phase set
        // above.
        m_Source.Start(Pitch(0), touch.Strength, m_Seed);
    }

    /// <summary>Writes the next block; false when the voice has died away.</summary>
    public bool Next(Span<float> block)
    {
        if (m_Envelope.Over)
            return false;
        // The end pitch of one block is the start pitch of the next, so the source glides without
        // a jump.
        float from = Pitch(m_Age);
        float to = Pitch(m_Age + Block.Seconds);
        m_Source.Fill(block, from, to);
        Shape(block);
        if (layer.Vowels is { } vowels)
        {
            // Stretch slows the walk along the vowels: with a span of 1 s and a stretch of 2, the
            // path is half done after 1 s.
            m_Formants.Tune(vowels.Path, m_Age * m_Speed / m_Span, vowels.Size);
            m_Formants.Run(block);
        }
        if (layer.Drive > 0)
            Saturate(block, 1 + layer.Drive);
        for (int i = 0; i < m_Filters.Length; i++)
            Filter(block, i, from);
        if (layer.Bits > 0 || layer.HoldRate > 0)
            Crush(block);
        m_Age += Block.Seconds;
        return true;
    }

    /// <summary>
    /// Only the layer's pitch curve follows Stretch; slide, vibrato and waver count in unstretched
    /// seconds.
    /// </summary>
    private float Pitch(float age)
    {
        float step = m_Step * layer.Pitch.At(age * m_Speed);
        // The exponent falls from 1 to 0, so a ratio of 0.5 over 0.2 s stands at about 0.71 after
        // 0.1 s. Without a slide, Seconds is 0 and the division is never reached.
        if (age < m_Slide.Seconds)
            step *= MathF.Pow(m_Slide.Ratio, 1 - age / m_Slide.Seconds);
        if (layer.VibratoCents > 0 && age >= layer.VibratoDelay)
        {
            // After a delay the depth grows to full within a third of a second; without one, the
            // added 1 gives full depth at once.
            float depth = layer.VibratoCents * MathF.Min(1, (age - layer.VibratoDelay) * 3 + (layer.VibratoDelay > 0 ? 0 : 1));
            step *= MathF.Pow(2, depth / 1200 * MathF.Sin(MathF.Tau * (m_VibratoPhase + age * layer.VibratoRate)));
        }
        if (layer.WaverCents > 0)
            step *= MathF.Pow(2, layer.WaverCents / 1200 * (2 * Dice.Wander(m_Seed + 77, age * layer.WaverRate) - 1));
        return step;
    }

    /// <summary>
    /// Multiplies by envelope, tremble and gain in straight ramps, one per step. Each ramp starts
    /// at the level where the last one ended, also across blocks, which avoids clicks.
    /// </summary>
    private void Shape(Span<float> block)
    {
        var samples = Block.Vectors(block);
        int each = samples.Length / Block.Steps;
        float level = m_Envelope.Now * Tremble();
        for (int step = 0; step < Block.Steps; step++)
        {
            m_Envelope.Step();
            m_TrembleAge += Block.StepSeconds;
            float next = m_Envelope.Now * Tremble();
            float start = level * m_Gain, slope = (next - level) * m_Gain / Block.StepSize;
            for (int i = 0; i < each; i++)
                samples[step * each + i] *= new Vector<float>(start) + Block.Index[i] * slope;
            level = next;
        }
    }

    /// <summary>An uneven flutter of the loudness: flames, wings, a growling throat.</summary>
    private float Tremble() => layer.TrembleDepth == 0 ? 1 : 1 - layer.TrembleDepth * Dice.Wander(m_Seed, m_TrembleAge * layer.TrembleRate);

    /// <summary>Rounds off what goes beyond 1, which makes a sound thicker and louder.</summary>
    public static void Saturate(Span<float> block, float drive)
    {
        // The curve below reaches exactly 1 at 3 (3 * 36 / 108) and would climb past it beyond,
        // hence the clamp. An input of 1 becomes about 0.78.
        var limit = new Vector<float>(3);
        foreach (ref var lanes in Block.Vectors(block))
        {
            var driven = Vector.Min(Vector.Max(lanes * drive, -limit), limit);
            lanes = driven * (new Vector<float>(27) + driven * driven) / (new Vector<float>(27) + 9 * driven * driven);
        }
    }

    private void Filter(Span<float> block, int index, float step)
    {
        var (kind, cutoff, resonance) = layer.Filters[index];
        // By reference, so that the filter's memory stays in the array for the next block.
        ref var filter = ref m_Filters[index];
        // A relative cutoff is a multiple of the pitch at the block's start; any other is in hertz
        // and follows only the bend.
        float scale = cutoff.Relative ? step : m_Bend / Block.Rate;
        if (kind == FilterKind.Low)
            scale *= m_Brightness;
        if (cutoff.Still)
        {
            filter.Tune(kind, cutoff.At(0) * scale, resonance);
            filter.Run(block);
            return;
        }
        // A moving cutoff is tuned anew for each step, since one tuning per block would be heard
        // as stairs.
        for (int at = 0; at < Block.Size; at += Block.StepSize)
        {
            filter.Tune(kind, cutoff.At((m_Age + (float)at / Block.Rate) * m_Speed) * scale, resonance);
            filter.Run(block.Slice(at, Block.StepSize));
        }
    }

    private void Crush(Span<float> block)
    {
        // Levels on each side of zero: 4 bits give 8, so 0.3 becomes 2 / 8 = 0.25.
        float levels = layer.Bits > 0 ? MathF.Pow(2, layer.Bits - 1) : 0;
        float keep = layer.HoldRate > 0 ? Block.Rate / layer.HoldRate : 1;
        foreach (ref float sample in block)
        {
            if (--m_HeldFor <= 0)
            {
                // Adding rather than assigning carries the fraction over: with a keep of 2.5,
                // samples 0, 2, 4, 7 and 9 are taken, which averages out at the wanted rate.
                m_HeldFor += keep;
                m_Held = levels > 0 ? MathF.Round(sample * levels) / levels : sample;
            }
            sample = m_Held;
        }
    }
}
