/*
 * Each block loses its deepest bass, passes three Smear stages per side and enters the delay
 * lines. Answer first reads every line, takes the output from those blocks, mixes them into each
 * other and only then writes them back with the new input. That order matters, because the mix
 * needs the old sound of all lines and overwrites it in m_Blocks. The lines, the smears and the
 * bass trackers carry the tail from one block to the next.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// Reverberation: the sound is smeared, then runs round sixteen delays that are all mixed into each other,
/// losing some strength and more brightness on every round.
/// </summary>
internal sealed class Room
{
    private const int Lines = 16;
    private const float BassLoss = 0.02f;
    private const float SmearFeedback = 0.62f;

    private static readonly int[] s_Lengths =
        [1123, 1259, 1409, 1543, 1699, 1867, 2003, 2153, 2311, 2477, 2647, 2819, 3001, 3203, 3407, 3613];

    // Three for each side.
    private static readonly int[] s_SmearLengths = [241, 443, 677, 263, 419, 701];

    private readonly DelayLine[] m_Lines = new DelayLine[Lines];
    private readonly int[] m_Lengths = new int[Lines];
    private readonly float[] m_Keep = new float[Lines], m_Blur = new float[Lines];
    private readonly float[] m_Blocks = new float[Lines * Block.Size];
    private readonly Smear[] m_Smears;
    private readonly float[] m_Left = new float[Block.Size], m_Right = new float[Block.Size];
    private readonly float m_Level;
    private float m_LowLeft, m_LowRight;

    /// <param name="seconds">Time to fall by 60 dB.</param>
    /// <param name="bright">Pitch in Hertz that falls twice as fast.</param>
    /// <param name="size">Length of the way between the walls; 1 is a large hall.</param>
    public Room(float seconds, float bright, float size)
    {
        for (int i = 0; i < Lines; i++)
        {
            // A line must be longer than a block, because a whole block is read before the next
            // one is written.
            int length = m_Lengths[i] = Math.Max(Block.Size + 2, (int)(s_Lengths[i] * size) | 1);
            m_Lines[i] = new DelayLine(length + 1);
            // A line that holds a tenth of the fall time keeps 10^-0.3, about 0.5, per round, and
            // ten rounds give 0.001.
            float left = MathF.Pow(10, -3f * length / (seconds * Block.Rate));
            // MixLines makes the sound sqrt(16) = 4 times larger; dividing by that here keeps the
            // loop from growing.
            m_Keep[i] = left / MathF.Sqrt(Lines);
            // Solves 1 - 2 * blur * (1 - cos) = left, so at the bright pitch the blur costs as
            // much as the round itself. The limit of 0.24 keeps the middle weight above both sides
            // together.
            m_Blur[i] = Math.Clamp((1 - left) / (2 * (1 - MathF.Cos(MathF.Tau * bright / Block.Rate))), 0.002f, 0.24f);
        }
        m_Level = 0.9f * MathF.Sqrt(size / seconds);
        m_Smears = [.. s_SmearLengths.Select(length => new Smear(Math.Max(Block.Size + 1, (int)(length * MathF.Sqrt(size)))))];
    }

    /// <summary>Adds the room's answer to a block that was sent into it.</summary>
    public void Answer(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> toLeft, Span<float> toRight)
    {
        LoseBass(left, m_Left, ref m_LowLeft);
        LoseBass(right, m_Right, ref m_LowRight);
        for (int i = 0; i < 3; i++)
        {
            m_Smears[i].Run(m_Left);
            m_Smears[i + 3].Run(m_Right);
        }
        var all = Block.Vectors(m_Blocks.AsSpan());
        int width = Block.Size / Vector<float>.Count;
        for (int line = 0; line < Lines; line++)
            ReadLine(line, all.Slice(line * width, width));

        var outLeft = Block.Vectors(toLeft);
        var outRight = Block.Vectors(toRight);
        for (int i = 0; i < width; i++)
        {
            Vector<float> sumLeft = default, sumRight = default;
            for (int line = 0; line < all.Length; line += 4 * width)
            {
                // Of every four lines, the first and third make the left side, the second and
                // fourth the right, with opposite signs.
                sumLeft += all[line + i] - all[line + 2 * width + i];
                sumRight += all[line + width + i] - all[line + 3 * width + i];
            }
            outLeft[i] += sumLeft * m_Level;
            outRight[i] += sumRight * m_Level;
        }

        MixLines(all, width);
        for (int line = 0; line < Lines; line++)
        {
            var block = m_Blocks.AsSpan(line * Block.Size, Block.Size);
            Block.Mix((line & 1) == 0 ? m_Left : m_Right, 0.5f, block);
            m_Lines[line].Write(block);
        }
    }

    private void ReadLine(int line, Span<Vector<float>> into)
    {
        // Starts one sample early and reads two extra, so that the middle of the three taps lies
        // at exactly the line's length.
        var old = m_Lines[line].Read(m_Lengths[line] + 1, 2);
        // The three weights add up to m_Keep, so low tones lose only that.
        float side = m_Blur[line] * m_Keep[line], middle = (1 - 2 * m_Blur[line]) * m_Keep[line];
        for (int i = 0; i < into.Length; i++)
        {
            int at = i * Vector<float>.Count;
            var neighbours = new Vector<float>(old[at..]) + new Vector<float>(old[(at + 2)..]);
            into[i] = neighbours * side + new Vector<float>(old[(at + 1)..]) * middle;
        }
    }

    /// <summary>Sums and differences of pairs, four times over: every line reaches every other with equal strength.</summary>
    private static void MixLines(Span<Vector<float>> all, int width)
    {
        // Pairs lie 1, 2, 4 and then 8 lines apart, which needs a power of two lines.
        for (int apart = width; apart < all.Length; apart *= 2)
            for (int start = 0; start < all.Length; start += 2 * apart)
                for (int i = start; i < start + apart; i++)
                    (all[i], all[i + apart]) = (all[i] + all[i + apart], all[i] - all[i + apart]);
    }

    private static void LoseBass(ReadOnlySpan<float> from, Span<float> to, ref float low)
    {
        for (int i = 0; i < to.Length; i++)
        {
            // low lives on between blocks; starting afresh would put a step at every block edge.
            low += BassLoss * (from[i] - low);
            to[i] = from[i] - low;
        }
    }

    /// <summary>Spreads a click over time without colouring it.</summary>
    private sealed class Smear(int length)
    {
        readonly DelayLine m_Line = new(length);
        readonly float[] m_Sent = new float[Block.Size];

        public void Run(Span<float> block)
        {
            var old = Block.Vectors(m_Line.Read(length));
            var samples = Block.Vectors(block);
            var sent = Block.Vectors(m_Sent.AsSpan());
            for (int i = 0; i < samples.Length; i++)
            {
                // A lone 1 comes out as -0.62 at once, as 0.6156 after length samples, and then
                // 0.62 times the last on each repeat.
                sent[i] = samples[i] + SmearFeedback * old[i];
                samples[i] = old[i] - SmearFeedback * sent[i];
            }
            m_Line.Write(m_Sent);
        }
    }
}
