namespace Veyldrift.Net;

/// <summary>The cells of the floor that are solid, one bit each: from the lowest row up, and in each from the left.</summary>
public static class NetWalls
{
    /// <summary>In cells: no floor is much more than half as long.</summary>
    public const int LongestSide = 512;

    private const int FurthestCell = 1 << 20;
    private const int BitsPerByte = 8;

    public static void Write(NetWriter writer, RectInt cells, Func<int, int, bool> isSolid)
    {
        int width = cells.XMax - cells.XMin, height = cells.YMax - cells.YMin;
        writer.VarInt(cells.XMin);
        writer.VarInt(cells.YMin);
        writer.VarUInt((uint)width);
        writer.VarUInt((uint)height);

        int bits = 0, count = 0;
        for (int y = cells.YMin; y < cells.YMax; y++)
        {
            for (int x = cells.XMin; x < cells.XMax; x++)
            {
                if (isSolid(x, y))
                    bits |= 1 << count;
                if (++count < BitsPerByte)
                    continue;
                writer.Byte((byte)bits);
                bits = count = 0;
            }
        }

        if (count > 0)
            writer.Byte((byte)bits);
    }

    /// <summary>False for an empty or an impossibly large grid.</summary>
    public static bool Read(NetReader reader, out RectInt cells, out byte[] bits)
    {
        int x = reader.VarInt(), y = reader.VarInt(), width = (int)reader.VarUInt(), height = (int)reader.VarUInt();
        cells = new RectInt(x, y, width, height);
        bits = [];
        long count = (long)width * height;
        if (width is <= 0 or > LongestSide || height is <= 0 or > LongestSide || Math.Max(Math.Abs((long)x), Math.Abs((long)y)) > FurthestCell)
            return false;

        int length = (int)((count + BitsPerByte - 1) / BitsPerByte);
        reader.Need(length);
        bits = new byte[length];
        reader.Raw(bits);
        return true;
    }
}
