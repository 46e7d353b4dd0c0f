using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Rising saw whose jump is rounded off over two samples, which keeps mirrored overtones low.</summary>
internal struct Saw : IWave
{
    public static Vector<float> At(Vector<float> phase, Vector<float> step, Vector<float> width) =>
        Of(phase + new Vector<float>(0.5f), Vector<float>.One / step);

    public static Vector<float> Of(Vector<float> phase, Vector<float> samplesPerTurn)
    {
        var turn = phase - Vector.Floor(phase);
        var after = Vector<float>.One - Vector.Min(turn * samplesPerTurn, Vector<float>.One);
        var before = Vector<float>.One + Vector.Max((turn - Vector<float>.One) * samplesPerTurn, -Vector<float>.One);
        return 2 * turn - Vector<float>.One + after * after - before * before;
    }
}
