namespace Veyldrift.Engine;

/// <summary>The fonts of the running host, each made when it is first asked for.</summary>
public static class FontLibrary
{
    public const string MainKey = "main";
    public const string NumbersKey = "numbers";
    public const string TitleKey = "title";
    public const string ChineseKey = "cjk_zh";
    public const string JapaneseKey = "cjk_ja";

    private const int TexelsPerPixel = 4;
    private const int TitleTexelsPerPixel = 8;
    private const float TitleAscentEm = 0.9375f;

    private static readonly Dictionary<string, Font> s_Fonts = [];
    private static readonly HashSet<int> s_Reported = [];

    // Outlives the hosts: a face never changes, and its fields are dear.
    private static readonly Dictionary<string, PixelFace> s_FacesBySource = [];

    private static Font[]? s_GlobalFallbacks;

    public static IReadOnlyList<string> Keys { get; } = [MainKey, NumbersKey, TitleKey, ChineseKey, JapaneseKey];

    /// <summary>The font of every text that has none.</summary>
    public static Font Main => Find(MainKey)!;

    public static Font Numbers => Find(NumbersKey)!;

    public static Font Title => Find(TitleKey)!;

    public static SystemFont Chinese => (SystemFont)Find(ChineseKey)!;

    public static SystemFont Japanese => (SystemFont)Find(JapaneseKey)!;

    /// <summary>Asked after a text's font and its own fallbacks. Replaced as a whole; texts follow in the same frame.</summary>
    public static IReadOnlyList<Font> GlobalFallbacks
    {
        get => s_GlobalFallbacks ??= [Chinese, Japanese];
        set
        {
            s_GlobalFallbacks = [.. value];
            NoteChange();
        }
    }

    /// <summary>The font of one of the <see cref="Keys"/>, which is also its name; none for any other key.</summary>
    public static Font? Find(string key)
    {
        if (s_Fonts.TryGetValue(key, out var font) && font.Exists())
            return font;

        font = Make(key);
        return font is null ? null : s_Fonts[key] = font;
    }

    internal static void ResetStatics()
    {
        s_Fonts.Clear();
        s_Reported.Clear();
        s_GlobalFallbacks = null;
        TextElement.ResetStatics();
        GlyphAtlas.ResetStatics();
        ShaderProgram.Register(TextEffects.Program);
    }

    /// <summary>Takes over what the background searches have found.</summary>
    internal static void Update()
    {
        (s_Fonts.GetValueOrDefault(ChineseKey) as SystemFont)?.Update();
        (s_Fonts.GetValueOrDefault(JapaneseKey) as SystemFont)?.Update();
    }

    /// <summary>Some character may now have another glyph.</summary>
    internal static void NoteChange()
    {
        foreach (var font in s_Fonts.Values)
            font.ForgetResolved();
        TextElement.NoteFontsChanged();
    }

    internal static Glyph StandInFor(int code)
    {
        if (s_Reported.Add(code))
            Log.Warning($"[Fonts] No font has the character U+{code:X4}.");
        return BuiltInSigns.Box;
    }

    internal static PixelFace LoadFace(string name)
    {
        string source = Resources.ReadText("fonts/" + name) ?? "";
        if (!s_FacesBySource.TryGetValue(source, out var face))
            s_FacesBySource[source] = face = PixelFontReader.Read(source, name == TitleKey ? TitleTexelsPerPixel : TexelsPerPixel);

        foreach (string fault in face.Faults)
            Log.Warning($"[Fonts] {name}: {fault}.");
        return face;
    }

    private static Font? Make(string key) => key switch
    {
        MainKey => new PixelFont(key, LoadFace(key), LoadFace("small")),
        NumbersKey => new PixelFont(key, LoadFace(key)) { FirstFallback = Main, HasOnlySigns = true },
        TitleKey => new PixelFont(key, LoadFace(key)) { FirstFallback = Main, Ascent = TitleAscentEm, HasBands = true },
        ChineseKey or JapaneseKey => new SystemFont(key) { FirstFallback = Main },
        _ => null,
    };
}
