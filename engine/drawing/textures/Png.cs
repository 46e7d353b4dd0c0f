using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using StbImageSharp;

namespace Veyldrift.Engine;

/// <summary>Reads and writes PNG pictures as straight-alpha pixels with the bottom row first.</summary>
public static class Png
{
    /// <summary>Pictures also come from peers: a larger one is refused by its header, before anything is unpacked.</summary>
    public const int MaxSide = 4096;

    private const int WidthOffset = 16;
    private const int HeightOffset = 20;
    private const int FormatOffset = 24;

    private static readonly uint[] s_ChecksumTable = [.. Enumerable.Range(0, 256).Select(ChecksumOfByte)];

    private static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Eight bits a channel, RGBA, the standard compression and filters, not interlaced.</summary>
    private static ReadOnlySpan<byte> PixelFormat => [8, 6, 0, 0, 0];

    /// <summary>Reads only the header; false if there is none or it names a size outside 1 to <see cref="MaxSide"/>.</summary>
    public static bool TryReadSize(ReadOnlySpan<byte> png, out Vector2Int size)
    {
        size = default;
        if (png.Length < HeightOffset + sizeof(int) || !png.StartsWith(Signature) || !png[..WidthOffset].EndsWith("IHDR"u8))
            return false;

        size.X = BinaryPrimitives.ReadInt32BigEndian(png[WidthOffset..]);
        size.Y = BinaryPrimitives.ReadInt32BigEndian(png[HeightOffset..]);
        return size is { X: > 0 and <= MaxSide, Y: > 0 and <= MaxSide };
    }

    /// <summary>Whether it has the form in which <see cref="Encode"/> writes. Of others, a few bytes can unpack to any amount of memory.</summary>
    public static bool IsPlain(ReadOnlySpan<byte> png) => TryReadSize(png, out _) && png[FormatOffset..].StartsWith(PixelFormat);

    public static bool TryDecode(ReadOnlySpan<byte> png, out Vector2Int size, out Color32[] pixels)
    {
        pixels = [];
        if (!TryReadSize(png, out size))
            return false;

        try
        {
            if (IsPlain(png))
            {
                pixels = PlainPng.Decode(png, size);
                return true;
            }

            var image = ImageResult.FromMemory(png.ToArray(), ColorComponents.RedGreenBlueAlpha);
            var rows = MemoryMarshal.Cast<byte, Color32>(image.Data.AsSpan());
            pixels = new Color32[size.X * size.Y];
            for (int y = 0; y < size.Y; y++)
                rows.Slice((size.Y - 1 - y) * size.X, size.X).CopyTo(pixels.AsSpan(y * size.X));
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning($"[Drawing] A PNG picture is damaged: {exception.Message}");
            return false;
        }
    }

    public static byte[] Encode(Vector2Int size, ReadOnlySpan<Color32> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, size.X * size.Y, nameof(pixels));
        using var rows = new MemoryStream();
        using (var packer = new ZLibStream(rows, CompressionLevel.Optimal))
        {
            const byte Unfiltered = 0;
            for (int y = size.Y - 1; y >= 0; y--)
            {
                packer.WriteByte(Unfiltered);
                packer.Write(MemoryMarshal.AsBytes(pixels.Slice(y * size.X, size.X)));
            }
        }

        return
        [
            .. Signature,
            .. Chunk("IHDR"u8, [.. BigEndian((uint)size.X), .. BigEndian((uint)size.Y), .. PixelFormat]),
            .. Chunk("IDAT"u8, rows.ToArray()),
            .. Chunk("IEND"u8, []),
        ];
    }

    private static byte[] Chunk(ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        byte[] body = [.. kind, .. data];
        uint checksum = uint.MaxValue;
        foreach (byte next in body)
            checksum = s_ChecksumTable[(byte)(checksum ^ next)] ^ (checksum >> 8);
        return [.. BigEndian((uint)data.Length), .. body, .. BigEndian(~checksum)];
    }

    private static byte[] BigEndian(uint value) => [(byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value];

    private static uint ChecksumOfByte(int value)
    {
        const uint Polynomial = 0xEDB88320;
        uint checksum = (uint)value;
        for (int bit = 0; bit < 8; bit++)
            checksum = (checksum >> 1) ^ ((checksum & 1) * Polynomial);
        return checksum;
    }
}
