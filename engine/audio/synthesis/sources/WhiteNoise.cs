/*
 * Hashes the counter plus each sample's place in the block, so the same seed gives the same noise,
 * and pitch and strength have no effect.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Even hiss from a counter, so any block can be made without the ones before it.</summary>
internal class WhiteNoise : Source
{
    private uint m_Counter;

    public override void Start(float step, float strength, uint seed) => m_Counter = seed;

    public override void Fill(Span<float> block, float from, float to)
    {
        var output = Block.Vectors(block);
        for (int i = 0; i < output.Length; i++)
            output[i] = Vector.ConvertToSingle(Vector.AsVectorInt32(Next(i))) * (1f / int.MaxValue);
        m_Counter += Block.Size;
    }

    /// <summary>
    /// Each step of the hash can be undone, so different counts never give the same bits.
    /// </summary>
    protected Vector<uint> Next(int i)
    {
        var bits = (Vector.ConvertToUInt32(Block.Index[i]) + new Vector<uint>(m_Counter)) * 0x9E3779B9;
        bits = (bits ^ Vector.ShiftRightLogical(bits, 16)) * 0x85EBCA6B;
        bits = (bits ^ Vector.ShiftRightLogical(bits, 13)) * 0xC2B2AE35;
        return bits ^ Vector.ShiftRightLogical(bits, 16);
    }

    /// <summary>
    /// For a subclass that fills its blocks from Next and must then move the counter on itself.
    /// </summary>
    protected void Advance() => m_Counter += Block.Size;
}
