/*
 * Folds the angle to within half a turn of zero, then evaluates an odd polynomial there.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

internal struct Sine : IWave
{
    public static Vector<float> At(Vector<float> phase, Vector<float> step, Vector<float> width) => Of(phase);

    /// <summary>Sine of an angle in turns, exact to 1e-7.</summary>
    public static Vector<float> Of(Vector<float> turns)
    {
        var near = turns - Vector.Round(turns);
        var square = near * near;
        var sum = new Vector<float>(-3.16124983f);
        sum = sum * square + new Vector<float>(14.0494435f);
        sum = sum * square + new Vector<float>(-38.4958306f);
        sum = sum * square + new Vector<float>(67.0766230f);
        sum = sum * square + new Vector<float>(-64.8358227f);
        sum = sum * square + new Vector<float>(25.1327412f);
        // The last two factors force zeros at 0 and at half a turn; at 0.25 they give 0.046875,
        // which the sum of about 21.3333 brings to 1.
        return sum * near * (new Vector<float>(0.25f) - square);
    }
}
