namespace Veyldrift.Engine;

/// <summary>A font's table from code points to glyph numbers, in the two formats that hold Unicode.</summary>
internal sealed class CharacterMap
{
    private const int SegmentFormat = 4;
    private const int GroupFormat = 12;

    private readonly FontTable m_Map;
    private readonly int m_Format;

    public CharacterMap(FontTable table)
    {
        for (int record = 0; record < table.UInt16(2); record++)
        {
            int at = 4 + 8 * record;
            bool isUnicode = (table.UInt16(at), table.UInt16(at + 2)) is (0, _) or (3, 1 or 10);
            var map = table.From(table.UInt32(at + 4));
            if (isUnicode && map.UInt16(0) is SegmentFormat or GroupFormat && map.UInt16(0) > m_Format)
                (m_Map, m_Format) = (map, map.UInt16(0));
        }
    }

    /// <summary>0 for a character that the font lacks.</summary>
    public long Find(int code) => m_Format switch
    {
        SegmentFormat => FindInSegments(code),
        GroupFormat => FindInGroups(code),
        _ => 0,
    };

    private int FindInSegments(int code)
    {
        // Four arrays of equal length follow each other: last codes, first codes, differences, offsets into a glyph list.
        int arrayBytes = m_Map.UInt16(6);
        int segment = FirstEndingFrom(code, arrayBytes / 2);
        int firstAt = 16 + arrayBytes + 2 * segment;
        if (segment == arrayBytes / 2 || m_Map.UInt16(firstAt) > code)
            return 0;

        int difference = m_Map.UInt16(firstAt + arrayBytes);
        int offsetAt = firstAt + 2 * arrayBytes;
        if (m_Map.UInt16(offsetAt) == 0)
            return (ushort)(code + difference);

        int listed = m_Map.UInt16(offsetAt + m_Map.UInt16(offsetAt) + 2 * (code - m_Map.UInt16(firstAt)));
        return listed == 0 ? 0 : (ushort)(listed + difference);
    }

    private long FindInGroups(int code)
    {
        // Each group is first code, last code, first glyph.
        int groups = (int)Math.Min(m_Map.UInt32(12), m_Map.Length);
        int group = FirstEndingFrom(code, groups);
        long at = 16 + 12L * group;
        return group == groups || m_Map.UInt32(at) > code ? 0 : m_Map.UInt32(at + 8) + code - m_Map.UInt32(at);
    }

    private int FirstEndingFrom(int code, int ranges)
    {
        int low = 0;
        for (int high = ranges; low < high;)
        {
            int middle = (low + high) / 2;
            long last = m_Format == SegmentFormat ? m_Map.UInt16(14 + 2 * middle) : m_Map.UInt32(20 + 12L * middle);
            (low, high) = last < code ? (middle + 1, high) : (low, middle);
        }

        return low;
    }
}
