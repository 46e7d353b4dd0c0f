using System.Buffers.Binary;
using System.Text;
using System.Text.Unicode;

namespace Veyldrift.Net;

/// <summary>Reads what a <see cref="NetWriter"/> wrote, out of the caller's own array. Every read may throw a <see cref="NetReadException"/>.</summary>
public sealed class NetReader
{
    /// <summary>In bytes: longer than anything the game says, and than any item.</summary>
    public const int LongestText = 8192;

    private const float LongestEffectSeconds = 10f;
    private const int LastVarintShift = 28;
    private const int LongestRecentText = 64;

    // The same few ids come again and again, and need no new strings.
    private readonly string?[] m_RecentTexts = new string?[64];

    private byte[] m_Buffer = [];
    private int m_End;

    public int Position { get; private set; }

    public int Remaining => m_End - Position;

    public bool AtEnd => Position >= m_End;

    /// <summary>The bytes not yet read.</summary>
    public ReadOnlySpan<byte> Rest => m_Buffer.AsSpan(Position, Remaining);

    public void Reset(byte[] data, int offset, int length)
    {
        m_Buffer = data;
        Position = offset;
        m_End = offset + length;
    }

    public void Reset(byte[] data) => Reset(data, 0, data.Length);

    /// <summary>Throws unless as many bytes are left.</summary>
    public void Need(int count)
    {
        if ((uint)count > (uint)Math.Max(0, Remaining))
            throw new NetReadException();
    }

    public void Skip(int count) => Take(count);

    /// <summary>Hands the next bytes, and only them, to another reader.</summary>
    public void Part(int length, NetReader reader)
    {
        Need(length);
        reader.Reset(m_Buffer, Position, length);
        Position += length;
    }

    public byte Byte() => Take(sizeof(byte))[0];

    public bool Bool() => Byte() != 0;

    /// <summary>The number of one of several kinds, from 0 to the last; any other is refused.</summary>
    public int Choice(int last) => Byte() is var value && value <= last ? value : throw new NetReadException();

    public ushort UShort() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));

    public uint UInt() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));

    public int Int() => (int)UInt();

    public float Float() => BitConverter.UInt32BitsToSingle(UInt());

    /// <summary>For a number that the game calculates with: one that is infinite or none at all is refused.</summary>
    public float FiniteFloat() => Float() is var value && float.IsFinite(value) ? value : throw new NetReadException();

    /// <summary>How long something on the screen lasts.</summary>
    public float Seconds() => Math.Clamp(FiniteFloat(), 0f, LongestEffectSeconds);

    public uint VarUInt()
    {
        uint value = 0;
        for (int shift = 0; shift <= LastVarintShift; shift += 7)
        {
            byte next = Byte();
            value |= (uint)(next & 127) << shift;
            if (next < 128)
                return value;
        }

        throw new NetReadException();
    }

    public int VarInt()
    {
        uint value = VarUInt();
        return (int)(value >> 1) ^ -(int)(value & 1);
    }

    /// <summary>How many things follow. Each takes a byte at least, so that no count makes the reader reserve more than arrived.</summary>
    public int Count(int most)
    {
        uint count = VarUInt();
        return count <= most && count <= Remaining ? (int)count : throw new NetReadException();
    }

    public float Coord() => VarInt() / NetWriter.CoordSteps;

    public Vector2 Vec2()
    {
        float x = Coord();
        return new Vector2(x, Coord());
    }

    public float Scale() => VarInt() / NetWriter.ScaleSteps;

    public float Pixels() => VarInt() / NetWriter.PixelSteps;

    public float Size() => VarUInt() / NetWriter.PixelSteps;

    public float Fraction() => Byte() / (float)byte.MaxValue;

    /// <summary>In degrees, from 0 to below 360.</summary>
    public float Angle() => Byte() / NetWriter.AngleSteps * 360f;

    public Color32 Color32()
    {
        var bytes = Take(4);
        return new Color32(bytes[0], bytes[1], bytes[2], bytes[3]);
    }

    public string String()
    {
        var bytes = Counted(LongestText);
        if (bytes.Length > LongestRecentText)
            return Encoding.UTF8.GetString(bytes);

        Span<char> buffer = stackalloc char[LongestRecentText];
        var text = buffer[..Encoding.UTF8.GetChars(bytes, buffer)];
        ref string? recent = ref m_RecentTexts[(uint)string.GetHashCode(text) % m_RecentTexts.Length];
        return text.SequenceEqual(recent) && recent is not null ? recent : recent = text.ToString();
    }

    /// <summary>A text that is refused if it takes more bytes.</summary>
    public string String(int mostBytes) => Encoding.UTF8.GetString(Counted(mostBytes));

    /// <summary>Reads a text without making a string. What does not fit is cut off; returns the number of characters.</summary>
    public int Characters(Span<char> into)
    {
        Utf8.ToUtf16(Counted(), into, out _, out int length);
        return length;
    }

    public byte[] Bytes() => Counted().ToArray();

    /// <summary>Reads as many bytes as fit; no count goes before them.</summary>
    public void Raw(Span<byte> into) => Take(into.Length).CopyTo(into);

    private ReadOnlySpan<byte> Counted(int most = int.MaxValue) => VarUInt() is var count && count <= most ? Take((int)count) : throw new NetReadException();

    private ReadOnlySpan<byte> Take(int count)
    {
        Need(count);
        Position += count;
        return m_Buffer.AsSpan(Position - count, count);
    }
}
