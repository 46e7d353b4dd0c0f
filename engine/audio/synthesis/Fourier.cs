/*
 * Turns a complex signal, split into real and imaginary arrays, into its spectrum and overwrites
 * both. The constructor fills tables of turns that Transform only reads. Transform first reorders
 * the samples, then joins ever longer halves, which comes out right only in that order. Both
 * arrays must have the constructor's size. Nothing is scaled, so a constant 1 gives the size at
 * place 0.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Fast Fourier transform of one fixed size (a power of two), in place.</summary>
internal sealed class Fourier
{
    // The turns of the stage that joins halves of n samples lie side by side from place n on, so that vectors can read them.
    private readonly float[] m_Cos, m_Sin;

    public Fourier(int size)
    {
        m_Cos = new float[size];
        m_Sin = new float[size];
        for (int i = 0; i < size / 2; i++)
            (m_Sin[size / 2 + i], m_Cos[size / 2 + i]) = ((float)Math.Sin(Math.Tau * i / size), (float)Math.Cos(Math.Tau * i / size));
        // Each smaller stage takes every second turn of the next larger one. It runs downwards
        // because place 2i must be filled before i reads it. For size 8, places 4 to 7 hold 0, 45,
        // 90 and 135 degrees, and 2 and 3 get 0 and 90.
        for (int i = size / 2 - 1; i > 0; i--)
            (m_Sin[i], m_Cos[i]) = (m_Sin[2 * i], m_Cos[2 * i]);
    }

    public void Transform(float[] real, float[] imaginary)
    {
        Shuffle(real, imaginary);
        for (int half = 1; half < real.Length; half *= 2)
        {
            // With halves shorter than a vector, both partners would lie in the same one.
            if (half < Vector<float>.Count)
                JoinSamples(real, imaginary, half);
            else
                JoinVectors(Block.Vectors(real.AsSpan()), Block.Vectors(imaginary.AsSpan()), half / Vector<float>.Count);
        }
    }

    /// <summary>Moves every sample to the place whose number has the same bits backwards.</summary>
    private static void Shuffle(float[] real, float[] imaginary)
    {
        for (int i = 1, mirror = 0; i < real.Length; i++)
        {
            // Adds 1 to mirror with the carry running from the top bit down: for 8 samples it goes
            // 4, 2, 6, 1, 5, 3, 7.
            int bit = real.Length >> 1;
            for (; (mirror & bit) != 0; bit >>= 1)
                mirror ^= bit;
            mirror ^= bit;
            // Swaps each pair once; a second swap would undo the first.
            if (i < mirror)
            {
                (real[i], real[mirror]) = (real[mirror], real[i]);
                (imaginary[i], imaginary[mirror]) = (imaginary[mirror], imaginary[i]);
            }
        }
    }

    private void JoinSamples(float[] real, float[] imaginary, int half)
    {
        for (int place = 0; place < half; place++)
        {
            float cos = m_Cos[half + place], sin = m_Sin[half + place];
            for (int low = place, high = place + half; high < real.Length; low += 2 * half, high += 2 * half)
            {
                // Multiplies the upper sample by cos - i sin, the forward direction.
                float turnedReal = real[high] * cos + imaginary[high] * sin, turnedImaginary = imaginary[high] * cos - real[high] * sin;
                (real[low], real[high]) = (real[low] + turnedReal, real[low] - turnedReal);
                (imaginary[low], imaginary[high]) = (imaginary[low] + turnedImaginary, imaginary[low] - turnedImaginary);
            }
        }
    }

    private void JoinVectors(Span<Vector<float>> real, Span<Vector<float>> imaginary, int half)
    {
        // Here half counts vectors, so this slice starts at the same table place as in
        // JoinSamples.
        var cos = Block.Vectors(m_Cos.AsSpan()).Slice(half, half);
        var sin = Block.Vectors(m_Sin.AsSpan()).Slice(half, half);
        for (int start = 0; start < real.Length; start += 2 * half)
        {
            for (int i = 0, low = start, high = start + half; i < half; i++, low++, high++)
            {
                var turnedReal = real[high] * cos[i] + imaginary[high] * sin[i];
                var turnedImaginary = imaginary[high] * cos[i] - real[high] * sin[i];
                (real[low], real[high]) = (real[low] + turnedReal, real[low] - turnedReal);
                (imaginary[low], imaginary[high]) = (imaginary[low] + turnedImaginary, imaginary[low] - turnedImaginary);
            }
        }
    }
}
