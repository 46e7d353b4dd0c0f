using System.Numerics;
using System.Runtime.InteropServices;

namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// All sound is made in blocks of 64 samples (1.3 ms). Notes start and end on block borders;
/// inside a block, pitch moves smoothly and envelopes and filters move in four steps.
/// </summary>
internal static class Block
{
    public const int Rate = 48_000;
    public const int Size = 64;
    public const int Steps = 4;
    public const int StepSize = Size / Steps;
    public const float Seconds = (float)Size / Rate;
    public const float StepSeconds = Seconds / Steps;

    private static readonly float[] s_Index = [.. Enumerable.Range(0, Size).Select(i => (float)i)];

    /// <summary>The sample numbers 0 to 63, as vectors.</summary>
    public static ReadOnlySpan<Vector<float>> Index => MemoryMarshal.Cast<float, Vector<float>>(s_Index);

    public static Span<Vector<float>> Vectors(Span<float> block) => MemoryMarshal.Cast<float, Vector<float>>(block);

    public static ReadOnlySpan<Vector<float>> Vectors(ReadOnlySpan<float> block) => MemoryMarshal.Cast<float, Vector<float>>(block);

    public static int Count(double seconds) => (int)Math.Round(seconds * Rate / Size);

    /// <summary>Adds one block to another at a given gain.</summary>
    public static void Mix(ReadOnlySpan<float> block, float gain, Span<float> into)
    {
        var from = Vectors(block);
        var to = Vectors(into);
        for (int i = 0; i < to.Length; i++)
            to[i] += from[i] * gain;
    }

    /// <summary>Adds one block to another while the gain moves evenly.</summary>
    public static void Mix(ReadOnlySpan<float> block, (float From, float To) gain, Span<float> into)
    {
        var from = Vectors(block);
        var to = Vectors(into);
        float slope = (gain.To - gain.From) / Size;
        for (int i = 0; i < to.Length; i++)
            to[i] += from[i] * (new Vector<float>(gain.From) + Index[i] * slope);
    }

    public static float Peak(ReadOnlySpan<float> block)
    {
        var peak = Vector<float>.Zero;
        foreach (var lanes in Vectors(block))
            peak = Vector.Max(peak, Vector.Abs(lanes));
        float max = 0;
        for (int i = 0; i < Vector<float>.Count; i++)
            max = MathF.Max(max, peak[i]);
        return max;
    }
}
