using System.Text;

namespace Veyldrift.Engine;

/// <summary>A table of characters with the fonts to ask for those it lacks. <see cref="FontLibrary"/> holds them all.</summary>
public abstract class Font : Asset
{
    private readonly Dictionary<int, FontCharacter> m_Redirected = [];
    private readonly Dictionary<int, Glyph> m_Resolved = [];
    private readonly Dictionary<int, Glyph> m_ResolvedSmall = [];
    private Font[] m_Fallbacks = [];
    private bool m_IsBeingAsked;

    private protected Font(string name) => Name = name;

    /// <summary>What its texts are drawn with until they are given another; see <see cref="TextEffects"/>.</summary>
    public Material Material => field.Exists() ? field : field = TextEffects.NewMaterial(Name);

    /// <summary>Asked in this order, before the global fallbacks. Replaced as a whole.</summary>
    public IReadOnlyList<Font> Fallbacks
    {
        get => m_Fallbacks;
        set
        {
            m_Fallbacks = [.. value];
            FontLibrary.NoteChange();
        }
    }

    /// <summary>Gives a new font its fallback, without any text having to follow.</summary>
    internal Font FirstFallback
    {
        init => m_Fallbacks = [value];
    }

    /// <summary>Its own letters are signs beside numbers, such as the K in "12K". Words come as a whole from its fallbacks.</summary>
    internal bool HasOnlySigns { get; init; }

    /// <summary>The share of the line box, which is 1 em high, that lies over the baseline.</summary>
    internal float Ascent { get; init; } = 0.8f;

    /// <summary>In em.</summary>
    internal float CapHeight { get; init; } = 0.7f;

    /// <summary>Its texts are lighter at the top and darker at the foot.</summary>
    internal bool HasBands { get; init; }

    /// <summary>The font's own entry for a code point; fallbacks are not asked.</summary>
    public FontCharacter? GetCharacter(int code) =>
        m_Redirected.TryGetValue(code, out var character) ? character : FindOwn(code, small: false) is { } glyph ? new(glyph, this) : null;

    /// <summary>Adds an entry or redirects one. Texts follow at once.</summary>
    public void SetCharacter(int code, FontCharacter character)
    {
        if (GetCharacter(code) == character)
            return;

        m_Redirected[code] = character;
        FontLibrary.NoteChange();
    }

    /// <summary>The glyph that a text in this font shows for a code point, wherever it comes from.</summary>
    internal Glyph Resolve(int code, float size)
    {
        bool small = size < PixelFont.SmallCutBelowSize;
        var resolved = small ? m_ResolvedSmall : m_Resolved;
        if (!resolved.TryGetValue(code, out var glyph))
            resolved[code] = glyph = Search(code, small) ?? Search(BaseLetter(code), small) ?? FontLibrary.StandInFor(code);
        return glyph;
    }

    /// <summary>The glyph for a letter of a word.</summary>
    internal Glyph ResolveInWord(int code, float size)
    {
        bool small = size < PixelFont.SmallCutBelowSize;
        bool isSign = HasOnlySigns && FindOwn(code, small) is not null;
        return (isSign ? AskAll(m_Fallbacks, code, small) : null) ?? Resolve(code, size);
    }

    /// <summary>The size in which it sets a text that asks for the given one.</summary>
    internal virtual float DrawnSize(float size) => size;

    internal void ForgetResolved()
    {
        m_Resolved.Clear();
        m_ResolvedSmall.Clear();
    }

    private protected abstract Glyph? FindOwn(int code, bool small);

    protected override void OnDestroyed() => FontLibrary.NoteChange();

    private static int BaseLetter(int code) =>
        Rune.IsLetter(new Rune(code)) ? char.ConvertToUtf32(char.ConvertFromUtf32(code).Normalize(NormalizationForm.FormD), 0) : code;

    private static Glyph? AskAll(IReadOnlyList<Font> fonts, int code, bool small) =>
        fonts.Select(font => font.Ask(code, small)).FirstOrDefault(glyph => glyph is not null);

    private Glyph? Search(int code, bool small) =>
        Ask(code, small) ?? AskAll(FontLibrary.GlobalFallbacks, code, small) ?? BuiltInSigns.Find(code);

    private Glyph? Ask(int code, bool small)
    {
        // Fonts may fall back on each other.
        if (m_IsBeingAsked || IsDestroyed)
            return null;
        if (m_Redirected.TryGetValue(code, out var character))
            return character.Glyph;

        m_IsBeingAsked = true;
        var glyph = FindOwn(code, small) ?? AskAll(m_Fallbacks, code, small);
        m_IsBeingAsked = false;
        return glyph;
    }
}
