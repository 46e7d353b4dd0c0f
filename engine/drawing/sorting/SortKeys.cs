using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The sort rule as one 128-bit number for each thing, sorted byte by byte from the lowest.</summary>
internal sealed class SortKeys
{
    private const uint SignBit = 1u << 31;

    // The high half, from its top: group, layer, order, and 0 for a backdrop. The low half: height downwards, then age.
    private const int GroupShift = 40;
    private const int LayerShift = 33;
    private const int OrderShift = 1;

    private Key[] m_Keys = new Key[1024];
    private Key[] m_Spare = new Key[1024];
    private int m_Count;

    public void Clear() => m_Count = 0;

    public void Add(int group, int layer, int order, bool isBackdrop, float y, int id)
    {
        if (m_Count == m_Keys.Length)
        {
            Array.Resize(ref m_Keys, 2 * m_Count);
            m_Spare = new Key[m_Keys.Length];
        }

        ulong high = ((ulong)group << GroupShift) | ((ulong)layer << LayerShift) | ((ulong)((uint)order ^ SignBit) << OrderShift);
        m_Keys[m_Count] = new Key(((ulong)Descending(y) << 32) | (uint)id, high | (isBackdrop ? 0ul : 1ul), m_Count);
        m_Count++;
    }

    public ReadOnlySpan<Key> Sort()
    {
        // Most bytes are the same in all keys and need no round.
        ulong low = 0, high = 0;
        foreach (ref var key in m_Keys.AsSpan(0, m_Count))
        {
            low |= key.Low ^ m_Keys[0].Low;
            high |= key.High ^ m_Keys[0].High;
        }

        var varying = new Key(low, high, 0);
        for (int digit = 0; digit < 2 * sizeof(ulong); digit++)
        {
            if (ByteOf(ref varying, digit) != 0)
                SortBy(digit);
        }

        return m_Keys.AsSpan(0, m_Count);
    }

    /// <summary>A whole number that falls as the value rises. Adding zero makes the two zeros one.</summary>
    private static uint Descending(float value)
    {
        uint bits = BitConverter.SingleToUInt32Bits(value + 0f);
        return bits >= SignBit ? bits : ~bits ^ SignBit;
    }

    private static byte ByteOf(ref Key key, int digit) => Unsafe.Add(ref Unsafe.As<Key, byte>(ref key), digit);

    private void SortBy(int digit)
    {
        var keys = m_Keys.AsSpan(0, m_Count);
        var sorted = m_Spare;
        Span<int> places = stackalloc int[256];
        foreach (ref var key in keys)
            places[ByteOf(ref key, digit)]++;
        for (int value = 0, next = 0; value < places.Length; value++)
            (places[value], next) = (next, next + places[value]);
        foreach (ref var key in keys)
            sorted[places[ByteOf(ref key, digit)]++] = key;
        (m_Keys, m_Spare) = (m_Spare, m_Keys);
    }

    /// <param name="Index">How many were added before it.</param>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    public readonly record struct Key(ulong Low, ulong High, int Index)
    {
        public int Group => (int)(High >> GroupShift);
    }
}
