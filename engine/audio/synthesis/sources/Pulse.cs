/*
 * Subtracts two saws a width apart, so a width of 0.5 swings between 0.7 and -0.7.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

internal struct Pulse : IWave
{
    public static Vector<float> At(Vector<float> phase, Vector<float> step, Vector<float> width)
    {
        var turn = Vector<float>.One / step;
        return 0.7f * (Saw.Of(phase + width, turn) - Saw.Of(phase, turn));
    }
}
