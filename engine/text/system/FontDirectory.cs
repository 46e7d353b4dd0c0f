using System.Text;

namespace Veyldrift.Engine;

/// <summary>The tables of one font in a file. The font library trusts every offset, so they are all checked here first.</summary>
internal sealed class FontDirectory
{
    private const int HeadBytes = 12;
    private const int RecordBytes = 16;

    private readonly Stream m_File;
    private readonly Dictionary<string, (long Offset, long Length)> m_Tables = [];

    private FontDirectory(Stream file, long offset)
    {
        m_File = file;
        Offset = (int)offset;

        int count = Read(file, offset, HeadBytes).UInt16(4);
        var records = Read(file, offset + HeadBytes, count * RecordBytes);
        for (int at = 0; at < records.Length; at += RecordBytes)
        {
            string tag = Encoding.ASCII.GetString(records.Bytes(at, 4));
            var table = (Offset: records.UInt32(at + 8), Length: records.UInt32(at + 12));
            if (table.Offset + table.Length > file.Length || !m_Tables.TryAdd(tag, table))
                throw new InvalidDataException("its list of tables is broken");
        }
    }

    /// <summary>Where the font begins in its file.</summary>
    public int Offset { get; }

    /// <summary>False for fonts of pictures, and for kinds of curves that the font library cannot read.</summary>
    public bool HasOutlines => m_Tables.ContainsKey("glyf") || m_Tables.ContainsKey("CFF ");

    /// <summary>Empty when the font has no such table.</summary>
    public FontTable this[string tag] => m_Tables.TryGetValue(tag, out var table) ? Read(m_File, table.Offset, table.Length) : default;

    public int GlyphCount => this["maxp"].UInt16(4);

    /// <summary>The one font of a plain file, or all fonts of a collection.</summary>
    public static IEnumerable<FontDirectory> ReadAll(Stream file)
    {
        var head = Read(file, 0, HeadBytes);
        if (!head.Bytes(0, 4).SequenceEqual("ttcf"u8))
            return [new(file, 0)];

        var offsets = Read(file, HeadBytes, 4 * head.UInt32(8));
        return Enumerable.Range(0, offsets.Length / 4).Select(index => new FontDirectory(file, offsets.UInt32(4 * index)));
    }

    /// <summary>Checks the tables that hold a record for each glyph.</summary>
    public void CheckGlyphTables()
    {
        int glyphs = GlyphCount;
        int advances = this["hhea"].UInt16(34);
        if (advances == 0 || this["hmtx"].Length < 4 * advances + 2 * Math.Max(0, glyphs - advances))
            throw new InvalidDataException("its table of advances is too short");

        bool hasLongOffsets = this["head"].UInt16(50) != 0;
        if (!m_Tables.TryGetValue("glyf", out var shapes))
            return;

        var offsets = this["loca"];
        for (int glyph = 0; glyph <= glyphs; glyph++)
        {
            if ((hasLongOffsets ? offsets.UInt32(4 * glyph) : 2 * offsets.UInt16(2 * glyph)) > shapes.Length)
                throw new InvalidDataException("a glyph lies outside its table");
        }
    }

    private static FontTable Read(Stream file, long offset, long length)
    {
        if (offset + length > file.Length)
            throw new InvalidDataException("the file is cut off");

        var bytes = new byte[length];
        file.Position = offset;
        file.ReadExactly(bytes);
        return new(bytes);
    }
}
