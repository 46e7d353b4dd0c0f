using System.Buffers.Binary;
using System.Text;

namespace Veyldrift.Net;

/// <summary>Puts a message together, little-endian and without tags; <see cref="NetReader"/> reads it by the same calls in the same order.</summary>
public sealed class NetWriter(int capacity = 16)
{
    internal const float CoordSteps = 64f;
    internal const float ScaleSteps = 256f;
    internal const float AngleSteps = 256f;
    internal const float PixelSteps = 16f;

    private const int LeastCapacity = 16;
    private const int LongestVarint = 5;

    /// <summary>The array itself, of which <see cref="Length"/> bytes count; the next write may replace it.</summary>
    public byte[] Buffer { get; private set; } = new byte[Math.Max(capacity, LeastCapacity)];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => Buffer.AsSpan(0, Length);

    public void Reset() => Length = 0;

    /// <summary>Makes room for as many further bytes.</summary>
    public void Ensure(int more)
    {
        long needed = (long)Length + more;
        if (needed <= Buffer.Length)
            return;

        long size = Buffer.Length;
        while (size < needed)
            size *= 2;
        var larger = new byte[checked((int)size)];
        Written.CopyTo(larger);
        Buffer = larger;
    }

    public void Byte(byte value) => Take(sizeof(byte))[0] = value;

    public void Bool(bool value) => Byte(value ? (byte)1 : (byte)0);

    public void UShort(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Take(sizeof(ushort)), value);

    public void UInt(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Take(sizeof(uint)), value);

    public void Int(int value) => UInt((uint)value);

    public void Float(float value) => UInt(BitConverter.SingleToUInt32Bits(value));

    /// <summary>1 to 5 bytes, the fewer the smaller the number.</summary>
    public void VarUInt(uint value)
    {
        Ensure(LongestVarint);
        for (; value > 127; value >>= 7)
            Buffer[Length++] = (byte)(value | 128);
        Buffer[Length++] = (byte)value;
    }

    public void VarInt(int value) => VarUInt((uint)((value << 1) ^ (value >> 31)));

    /// <summary>A length in the world, to 1/64 of a unit.</summary>
    public void Coord(float value) => VarInt(Fixed(value * CoordSteps));

    public void Vec2(Vector2 value)
    {
        Coord(value.X);
        Coord(value.Y);
    }

    public void Scale(float value) => VarInt(Fixed(value * ScaleSteps));

    /// <summary>A length in the world, to a pixel of the game's pictures.</summary>
    public void Pixels(float value) => VarInt(Fixed(value * PixelSteps));

    /// <summary>The size of something, to a pixel; the limits are in pixels.</summary>
    public void Size(float value, int least = 0, int most = int.MaxValue) =>
        VarUInt((uint)Math.Clamp(Fixed(value * PixelSteps), least, most));

    /// <summary>From 0 to 1, in one byte.</summary>
    public void Fraction(float value) => Byte((byte)Fixed(Maths.Clamp01(value) * byte.MaxValue));

    /// <summary>A small count, in one byte.</summary>
    public void Small(int value) => Byte((byte)Math.Clamp(value, 0, byte.MaxValue));

    /// <summary>A direction in degrees, in one byte.</summary>
    public void Angle(float degrees)
    {
        float wrapped = Maths.Clamp(degrees - MathF.Floor(degrees / 360f) * 360f, 0f, 360f);
        Byte((byte)Fixed(wrapped / 360f * AngleSteps));
    }

    public void Color32(Color32 color)
    {
        var bytes = Take(4);
        bytes[0] = color.R;
        bytes[1] = color.G;
        bytes[2] = color.B;
        bytes[3] = color.A;
    }

    public void String(string? text) => String(text.AsSpan());

    public void String(ReadOnlySpan<char> text)
    {
        int count = Encoding.UTF8.GetByteCount(text);
        VarUInt((uint)count);
        Encoding.UTF8.GetBytes(text, Take(count));
    }

    public void Bytes(ReadOnlySpan<byte> bytes)
    {
        VarUInt((uint)bytes.Length);
        Raw(bytes);
    }

    /// <summary>Writes the bytes without their count, so the reader must know it.</summary>
    public void Raw(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Take(bytes.Length));

    /// <summary>Halves to even.</summary>
    private static int Fixed(float scaled) => (int)Math.Round((double)scaled);

    private Span<byte> Take(int count)
    {
        Ensure(count);
        Length += count;
        return Buffer.AsSpan(Length - count, count);
    }
}
