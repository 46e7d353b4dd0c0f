using System.Text;

namespace Veyldrift.Engine;

/// <summary>What the search knows of an installed font without reading its glyphs.</summary>
/// <param name="Lacking">How many of the wanted characters it does not have.</param>
/// <param name="IsNamed">It has a name in the wanted language. That says more than a code page, of which many fonts claim all.</param>
internal sealed record FontHeader(
    string Path, int Offset, string Name, int Lacking, bool IsNamed, bool HasCodePage, bool IsSlanted, int Weight)
{
    private const int NormalWeight = 400;
    private const int WeightAt = 4;
    private const int StyleAt = 62;
    private const int CodePagesAt = 78;
    private const int ItalicAndObliqueBits = 0x201;
    private const int FullNameId = 4;
    private const int UnicodeNamesPlatform = 3;
    private const int EnglishNameLanguage = 0x409;

    // How fonts speak of a language: a bit among their code pages, and the number of their names in it.
    private static readonly Dictionary<string, (int CodePageBit, int NameLanguage)> s_Languages = new()
    {
        ["zh"] = (18, 0x804),
        ["ja"] = (17, 0x411),
    };

    public static List<FontHeader> ReadAll(string path, FontRequest request)
    {
        using var file = File.OpenRead(path);
        return [.. FontDirectory.ReadAll(file).Where(font => font.HasOutlines).Select(font => Read(path, font, request))];
    }

    private static FontHeader Read(string path, FontDirectory font, FontRequest request)
    {
        var map = new CharacterMap(font["cmap"]);
        var names = ReadNames(font["name"]);
        var style = font["OS/2"];
        long codePages = style.Length >= CodePagesAt + 4 ? style.UInt32(CodePagesAt) : 0;
        bool hasStyle = style.Length >= StyleAt + 2;
        bool isKnown = s_Languages.TryGetValue(request.LanguageTag.Split('-')[0], out var language);

        return new(
            path,
            font.Offset,
            names.GetValueOrDefault(EnglishNameLanguage) ?? names.Values.FirstOrDefault() ?? System.IO.Path.GetFileName(path),
            Lacking: request.Codes.Count(code => map.Find(code) == 0),
            IsNamed: isKnown && names.ContainsKey(language.NameLanguage),
            HasCodePage: isKnown && (codePages >> language.CodePageBit & 1) != 0,
            IsSlanted: hasStyle && (style.UInt16(StyleAt) & ItalicAndObliqueBits) != 0,
            Weight: hasStyle ? style.UInt16(WeightAt) : NormalWeight);
    }

    /// <summary>The font's full name in each language that it gives one in.</summary>
    private static Dictionary<int, string> ReadNames(FontTable table)
    {
        Dictionary<int, string> names = [];
        for (int record = 0; table.Length > 0 && record < table.UInt16(2); record++)
        {
            int at = 6 + 12 * record;
            if (table.UInt16(at) != UnicodeNamesPlatform || table.UInt16(at + 6) != FullNameId)
                continue;

            var name = table.Bytes(table.UInt16(4) + table.UInt16(at + 10), table.UInt16(at + 8));
            names[table.UInt16(at + 4)] = Encoding.BigEndianUnicode.GetString(name);
        }

        return names;
    }
}
