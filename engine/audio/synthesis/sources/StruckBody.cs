/*
 * Start picks and scales the partials of a body, Tune works out how far each one turns and
 * shrinks, and Fill adds them into a block. Start has to come before Fill and marks the tuning as
 * stale, so that the first Fill tunes. After that only the position of each arrow changes, until
 * the pitch moves.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Something struck once: a sum of dying sines, each kept as a shrinking arrow that turns on the spot.</summary>
internal sealed class StruckBody(Body body, float ring, float bright) : Source
{
    private const float SilentAt = 6.9f;   // e^-6.9 is -60 dB

    private readonly Partial[] m_Partials = new Partial[body.Partials.Length];
    private int m_Count;
    private float m_TunedTo;

    public override void Start(float step, float strength, uint seed)
    {
        var dice = new Dice(seed);
        m_Count = 0;
        // With bright 0.6 and strength 0.5 the tilt is -0.96, so a partial at ratio 2 keeps about
        // 0.51 of its size.
        float tilt = 1.4f * (bright - 1) - 0.8f * (1 - strength);
        float total = 0;
        foreach (var (ratio, gain, time) in body.Partials)
        {
            // Where the blow lands decides how much of each partial sounds.
            float size = gain * (0.65f + 0.7f * dice.Next()) * MathF.Pow(MathF.Max(ratio, 1), tilt);
            float exact = ratio * (1 + 0.002f * dice.Swing());
            // Close to half a turn per sample a sine would fold back. The dice are rolled before
            // this check, so a dropped partial does not change the rolls of later ones.
            if (step * exact > 0.45f)
                continue;
            m_Partials[m_Count++] = new Partial { Ratio = exact, Real = size, Shrink = SilentAt / (ring * time * Block.Rate) };
            total += size * size;
        }
        // Makes the squares add up to 1, however many partials were kept.
        float level = total > 0 ? 1 / MathF.Sqrt(total) : 0;
        for (int k = 0; k < m_Count; k++)
            m_Partials[k].Real *= level;
        m_TunedTo = 0;
    }

    public override void Fill(Span<float> block, float from, float to)
    {
        // The pitch holds for a whole block, and a change of 0.01% or less keeps the old steps.
        if (MathF.Abs(from - m_TunedTo) > 1e-4f * from)
            Tune(from);
        var output = Block.Vectors(block);
        output.Clear();
        // One block step carries an arrow on from where it stood, so rounding in the many vector
        // steps does not pile up from block to block.
        for (int k = 0; k < m_Count; k++)
        {
            ref var arrow = ref m_Partials[k];
            // Each lane stands one sample further on than the last. The imaginary part is what
            // sounds; it is zero at the strike, which avoids a click.
            var real = arrow.Real * arrow.LaneReal - arrow.Imaginary * arrow.LaneImaginary;
            var imaginary = arrow.Real * arrow.LaneImaginary + arrow.Imaginary * arrow.LaneReal;
            for (int i = 0; i < output.Length; i++)
            {
                output[i] += imaginary;
                var turned = real * arrow.VectorReal - imaginary * arrow.VectorImaginary;
                imaginary = real * arrow.VectorImaginary + imaginary * arrow.VectorReal;
                real = turned;
            }
            (arrow.Real, arrow.Imaginary) = (
                arrow.Real * arrow.BlockReal - arrow.Imaginary * arrow.BlockImaginary,
                arrow.Real * arrow.BlockImaginary + arrow.Imaginary * arrow.BlockReal);
        }
    }

    private void Tune(float step)
    {
        m_TunedTo = step;
        Span<float> reals = stackalloc float[Vector<float>.Count], imaginaries = stackalloc float[Vector<float>.Count];
        for (int k = 0; k < m_Count; k++)
        {
            ref var arrow = ref m_Partials[k];
            // A partial that Start let in can rise with the pitch later; this stops it short of
            // half a turn.
            float turn = MathF.Min(step * arrow.Ratio, 0.48f);
            for (int i = 0; i < reals.Length; i++)
                (reals[i], imaginaries[i]) = Arrow(turn, arrow.Shrink, i);
            arrow.LaneReal = new Vector<float>(reals);
            arrow.LaneImaginary = new Vector<float>(imaginaries);
            (arrow.VectorReal, arrow.VectorImaginary) = Arrow(turn, arrow.Shrink, reals.Length);
            (arrow.BlockReal, arrow.BlockImaginary) = Arrow(turn, arrow.Shrink, Block.Size);
        }
    }

    private static (float Real, float Imaginary) Arrow(float turn, float shrink, int samples)
    {
        var (sin, cos) = Math.SinCos(Math.Tau * turn * samples);
        double size = Math.Exp(-shrink * samples);
        return ((float)(size * cos), (float)(size * sin));
    }

    /// <summary>One partial: where its arrow stands, and how it moves in one sample, one vector and one block.</summary>
    private struct Partial
    {
        public float Ratio, Shrink;
        public float Real, Imaginary;
        public float BlockReal, BlockImaginary, VectorReal, VectorImaginary;
        public Vector<float> LaneReal, LaneImaginary;
    }
}
