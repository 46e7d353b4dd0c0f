/*
 * Shifts the phase a quarter turn, so the wave starts at 0 and peaks at 0.25 like Sine.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

internal struct Triangle : IWave
{
    public static Vector<float> At(Vector<float> phase, Vector<float> step, Vector<float> width)
    {
        var turn = phase + new Vector<float>(0.25f);
        turn -= Vector.Floor(turn);
        return Vector<float>.One - 4 * Vector.Abs(turn - new Vector<float>(0.5f));
    }
}
