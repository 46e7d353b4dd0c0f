using System.Buffers.Binary;

namespace Veyldrift.Engine;

/// <summary>A stretch of a font file, read as big-endian numbers. Reading past its end is an <see cref="InvalidDataException"/>.</summary>
internal readonly struct FontTable(ReadOnlyMemory<byte> bytes)
{
    public int Length => bytes.Length;

    public int UInt16(long at) => BinaryPrimitives.ReadUInt16BigEndian(Bytes(at, 2));

    public long UInt32(long at) => BinaryPrimitives.ReadUInt32BigEndian(Bytes(at, 4));

    public ReadOnlySpan<byte> Bytes(long at, long count) => Slice(at, count).Span;

    public FontTable From(long at) => new(Slice(at, Length - at));

    private ReadOnlyMemory<byte> Slice(long at, long count) =>
        at >= 0 && count >= 0 && at + count <= Length
            ? bytes.Slice((int)at, (int)count)
            : throw new InvalidDataException("a table points past its end");
}
