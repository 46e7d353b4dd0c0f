using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Single random clicks, as many a second as the pitch says: crackling fire, sparks, falling grit.</summary>
internal sealed class Crackle : WhiteNoise
{
    public override void Fill(Span<float> block, float from, float to)
    {
        var output = Block.Vectors(block);
        var limit = new Vector<uint>((uint)(MathF.Min(from, 0.5f) * uint.MaxValue));
        for (int i = 0; i < output.Length; i++)
        {
            var chance = Next(i);
            var size = Vector.ConvertToSingle(Vector.AsVectorInt32(chance * 0x9E3779B9)) * (3f / int.MaxValue);
            output[i] = Vector.ConditionalSelect(Vector.AsVectorSingle(Vector.LessThan(chance, limit)), size, Vector<float>.Zero);
        }
        Advance();
    }
}
