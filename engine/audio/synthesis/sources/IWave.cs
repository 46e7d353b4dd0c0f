using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>One period of a wave; phase runs from 0 to 1, step is the phase per sample.</summary>
internal interface IWave
{
    static abstract Vector<float> At(Vector<float> phase, Vector<float> step, Vector<float> width);
}
