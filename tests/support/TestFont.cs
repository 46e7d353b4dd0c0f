/*
 * Builds TrueType files byte by byte. Save sets the fonts one after another, with a collection
 * header before them if there are several; Write makes one font from its tables, and Shorts and
 * Longs turn numbers into big-endian bytes. Table offsets count from the start of the whole file,
 * so Save has to tell Write where each font will stand.
 */
using System.Text;

namespace Veyldrift.Tests;

/// <summary>Writes a font file whose characters are all a cross of two overlapping bars, so that no test needs an installed font.</summary>
/// <remarks>An em has 960 units; the bars reach from 80 to 880 and are 160 thick.</remarks>
public sealed record TestFont(string Name, string Characters)
{
    /// <summary>
    /// Bits of the code page field in OS/2; join them with | in CodePages.
    /// </summary>
    public const int ChineseCodePage = 1 << 18;
    public const int JapaneseCodePage = 1 << 17;

    private const int Em = 960;

    public int CodePages { get; init; }

    public int NameLanguage { get; init; } = 0x409;

    public int Weight { get; init; } = 400;

    public bool IsItalic { get; init; }

    /// <summary>Saves one font, or several as a collection.</summary>
    public static void Save(string path, params TestFont[] fonts)
    {
        bool isCollection = fonts.Length > 1;
        // A collection's header takes 12 bytes and 4 more for each font, so with two fonts the
        // first begins at 20. A single font begins at 0.
        int start = isCollection ? 12 + 4 * fonts.Length : 0;
        List<byte> head = isCollection ? [.. "ttcf"u8, .. Longs(0x10000, fonts.Length)] : [], body = [];
        foreach (var font in fonts)
        {
            // Both lines need body.Count as it is before this font is added.
            head.AddRange(isCollection ? Longs(start + body.Count) : []);
            body.AddRange(font.Write(start + body.Count));
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, [.. head, .. body]);
    }

    /// <summary>Some systems keep a font's file until its mapping has been collected.</summary>
    public static void RemoveFolder(string folder)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"{folder} stays behind: {exception.Message}");
        }
    }

    /// <summary>
    /// The casts keep the low 16 bits, so -64 becomes FF C0.
    /// </summary>
    private static byte[] Shorts(params IEnumerable<int> values) =>
        [.. values.SelectMany(value => new[] { (byte)(value >> 8), (byte)value })];

    private static byte[] Longs(params IEnumerable<int> values) => Shorts(values.SelectMany(value => new[] { value >> 16, value }));

    private byte[] Write(int start)
    {
        byte[] name = Encoding.BigEndianUnicode.GetBytes(Name);
        // Two contours of four points, each point given as a step from the last: x 80, 80, 880,
        // 880 with y 400, 560, 560, 400 is the level bar, and the second contour the upright one.
        byte[] cross =
        [
            .. Shorts(2, 80, 80, 880, 880, 3, 7, 0), 1, 1, 1, 1, 1, 1, 1, 1,
            .. Shorts(80, 0, 800, 0, -480, 0, 160, 0),
            .. Shorts(400, 160, 0, -160, -320, 800, 0, -800),
        ];
        (string Tag, byte[] Bytes)[] tables =
        [
            ("OS/2", [.. Shorts(1, 0, Weight), .. new byte[56], .. Shorts(IsItalic ? 1 : 0), .. new byte[14], .. Longs(CodePages, 0)]),
            ("cmap", [.. Shorts(0, 1, 3, 1, 0, 12), .. CharacterSegments()]),
            ("glyf", cross),
            ("head", [.. new byte[18], .. Shorts(Em), .. new byte[34]]),
            ("hhea", [.. new byte[34], .. Shorts(2)]),
            ("hmtx", Shorts(Em, 0, Em, 80)),
            ("loca", Shorts(0, 0, cross.Length / 2)),
            ("maxp", Shorts(0, 0x5000, 2)),
            ("name", [.. Shorts(0, 1, 18, 3, 1, NameLanguage, 4, name.Length, 0), .. name]),
        ];

        List<byte> directory = [.. Shorts(1, 0, tables.Length, 0, 0, 0)], body = [];
        foreach (var (tag, bytes) in tables)
        {
            // The directory stands before the tables, 12 bytes and 16 for each table, so the first
            // table begins after it.
            directory.AddRange([.. Encoding.ASCII.GetBytes(tag), .. Longs(0, start + 12 + 16 * tables.Length + body.Count, bytes.Length)]);
            body.AddRange(bytes);
        }

        return [.. directory, .. body];
    }

    /// <summary>One segment for each character, all leading to glyph 1.</summary>
    private byte[] CharacterSegments()
    {
        // The lookup needs its segments in ascending order, without repeats.
        int[] codes = [.. Characters.Distinct().Order().Select(character => (int)character)];
        // A code plus its difference gives the glyph: 65 + -64 = 1.
        var differences = codes.Select(code => 1 - code);
        return Shorts([4, 0, 0, 2 * codes.Length, 0, 0, 0, .. codes, 0, .. codes, .. differences, .. new int[codes.Length]]);
    }
}
