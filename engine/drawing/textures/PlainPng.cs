/*
 * Turns PNG bytes into bottom-first pixels for Png.TryDecode, which has checked signature, size
 * and pixel format beforehand and catches what is thrown here. Decode joins the compressed chunks,
 * unpacks them row by row straight into the result and lets Restore undo each filter in place.
 * Rows must go in file order, because a filter may need the finished row above.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Reads the one form in which <see cref="Png.Encode"/> writes. It never unpacks more than the header announces.</summary>
internal static class PlainPng
{
    /// <summary>
    /// The signature's 8 bytes, then 13 of header data in a frame of 12.
    /// </summary>
    private const int HeaderEnd = 33;
    private const int ChunkFrame = 12;
    private const int BytesPerPixel = 4;

    public static Color32[] Decode(ReadOnlySpan<byte> png, Vector2Int size)
    {
        using var packed = new MemoryStream(png.Length);
        for (var rest = png[HeaderEnd..]; rest.Length > ChunkFrame;)
        {
            // A negative or overlong length is cut to what is left, so slices stay in range and
            // each round advances at least 12 bytes.
            int length = Math.Clamp(BinaryPrimitives.ReadInt32BigEndian(rest), 0, rest.Length - ChunkFrame);
            if (rest[sizeof(int)..].StartsWith("IDAT"u8))
                packed.Write(rest.Slice(2 * sizeof(int), length));
            rest = rest[(ChunkFrame + length)..];
        }

        packed.Position = 0;
        using var rows = new ZLibStream(packed, CompressionMode.Decompress);
        var pixels = new Color32[size.X * size.Y];
        var above = new byte[size.X * BytesPerPixel].AsSpan();
        for (int y = size.Y - 1; y >= 0; y--)
        {
            int filter = rows.ReadByte();
            var row = MemoryMarshal.AsBytes(pixels.AsSpan(y * size.X, size.X));
            rows.ReadExactly(row);
            Restore(row, above, filter);
            above = row;
        }

        return pixels;
    }

    /// <summary>Undoes the filter: each byte was stored as its difference from a guess.</summary>
    private static void Restore(Span<byte> row, ReadOnlySpan<byte> above, int filter)
    {
        for (int i = 0; i < row.Length && filter != 0; i++)
        {
            int left = i < BytesPerPixel ? 0 : row[i - BytesPerPixel], corner = i < BytesPerPixel ? 0 : above[i - BytesPerPixel];
            // The sum wraps at 256: 200 stored with a guess of 100 gives 44.
            row[i] += (byte)(filter switch
            {
                1 => left,
                2 => above[i],
                3 => (left + above[i]) / 2,
                4 => Nearest(left, above[i], corner),
                _ => throw new InvalidDataException($"There is no filter {filter}."),
            });
        }
    }

    private static int Nearest(int left, int above, int corner)
    {
        // Distances from left + above - corner: 10, 20 and 12 make 18, so above wins. Ties prefer
        // left, then above.
        int fromLeft = Math.Abs(above - corner), fromAbove = Math.Abs(left - corner), fromCorner = Math.Abs(left + above - 2 * corner);
        return fromLeft <= fromAbove && fromLeft <= fromCorner ? left : fromAbove <= fromCorner ? above : corner;
    }
}
