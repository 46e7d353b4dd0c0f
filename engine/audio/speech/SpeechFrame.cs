using System.Buffers.Binary;

namespace Veyldrift.Engine;

/// <summary>Twenty milliseconds of speech in 164 bytes that can be decoded without any other frame.</summary>
/// <remarks>
/// Byte 0 is the running number, byte 1 the size of the first step, bytes 2 and 3 the sample to start from. Then each sample has four
/// bits, the low half of a byte first: how many steps, from -7.5 to 7.5, it lies from the one before. After many steps the step grows,
/// after few it shrinks.
/// </remarks>
public static class SpeechFrame
{
    public const int Rate = 16_000;
    public const int Samples = 320;
    public const int Bytes = HeaderBytes + Samples / 2;

    internal const int Milliseconds = 1000 * Samples / Rate;
    internal const double Seconds = (double)Samples / Rate;

    private const int HeaderBytes = 4;
    private const int Codes = 16;
    private const int SamplesForFirstStep = 8;

    // Eight sizes to the doubling, from 2 to some 8,000.
    private static readonly int[] s_Steps = [.. Enumerable.Range(0, 97).Select(size => (int)Math.Round(2 * Math.Pow(2, size / 8.0)))];

    private static ReadOnlySpan<sbyte> Growth => [10, 7, 4, 2, -1, -1, -1, -1, -1, -1, -1, -1, 2, 4, 7, 10];

    internal static byte NumberOf(ReadOnlySpan<byte> frame) => frame[0];

    internal static void Encode(ReadOnlySpan<short> samples, byte number, Span<byte> frame)
    {
        var trail = new Trail(samples[0], FirstSize(samples));
        frame.Clear();
        (frame[0], frame[1]) = (number, (byte)trail.Size);
        BinaryPrimitives.WriteInt16LittleEndian(frame[2..], samples[0]);
        for (int i = 0; i < Samples; i++)
        {
            int code = trail.CodeFor(samples[i]);
            trail.Follow(code);
            frame[HeaderBytes + i / 2] |= (byte)(code << (i % 2 * 4));
        }
    }

    /// <summary>Any bytes give some sound: they come from the network.</summary>
    internal static void Decode(ReadOnlySpan<byte> frame, Span<short> samples)
    {
        var trail = new Trail(BinaryPrimitives.ReadInt16LittleEndian(frame[2..]), frame[1]);
        for (int i = 0; i < Samples; i++)
            samples[i] = trail.Follow((frame[HeaderBytes + i / 2] >> (i % 2 * 4)) % Codes);
    }

    private static int FirstSize(ReadOnlySpan<short> samples)
    {
        int steepest = 0;
        for (int i = 1; i <= SamplesForFirstStep; i++)
            steepest = Math.Max(steepest, Math.Abs(samples[i] - samples[i - 1]));

        int size = 0;
        while (size < s_Steps.Length - 1 && s_Steps[size] * (Codes / 2 - 2) < steepest)
            size++;
        return size;
    }

    /// <summary>What the listener knows after each sample. The speaker keeps the same, so that errors do not add up.</summary>
    private struct Trail(int value, int size)
    {
        private int m_Value = value;

        public int Size { get; private set; } = Math.Min(size, s_Steps.Length - 1);

        public readonly int CodeFor(short sample) =>
            Math.Clamp((int)Math.Floor((double)(sample - m_Value) / s_Steps[Size]) + Codes / 2, 0, Codes - 1);

        public short Follow(int code)
        {
            m_Value = Math.Clamp(m_Value + (2 * code + 1 - Codes) * s_Steps[Size] / 2, short.MinValue, short.MaxValue);
            Size = Math.Clamp(Size + Growth[code], 0, s_Steps.Length - 1);
            return (short)m_Value;
        }
    }
}
