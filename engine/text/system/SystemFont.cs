namespace Veyldrift.Engine;

/// <summary>Stands for whichever installed font suits a language best. The font is only read, never copied.</summary>
public sealed class SystemFont : Font
{
    private HashSet<int> m_TestCodes = [];
    private Task<OutlineFace?>? m_Search;
    private OutlineFace? m_Face;
    private string m_ToPrepare = "";

    internal SystemFont(string name) : base(name) { }

    /// <summary>Raised on the main thread when a search has ended, with or without a font.</summary>
    public event Action? SearchEnded;

    /// <summary>False for a host without a window, unless it was given <see cref="HostOptions.FontFolders"/>.</summary>
    public static bool CanSearch => FontFolders.OfHost().Count > 0;

    public SystemFontStatus Status { get; private set; }

    /// <summary>The name of the installed font; empty unless it was found.</summary>
    public string FoundName => m_Face?.Name ?? "";

    /// <summary>Looks through the installed fonts in the background. Meanwhile the test characters are blank.</summary>
    /// <param name="languageTag">Such as "zh-CN"; it decides between fonts that have equally many of the characters.</param>
    /// <param name="testText">The characters that the font is needed for.</param>
    public void Search(string languageTag, string testText)
    {
        m_TestCodes = [.. Codes(testText)];
        var request = new FontRequest(languageTag, [.. m_TestCodes]);
        var folders = FontFolders.OfHost();

        m_Face = null;
        m_Search = Task.Run(() => FontSearch.Run(folders, request));
        Status = SystemFontStatus.Searching;
        FontLibrary.NoteChange();
    }

    /// <summary>Blocks until a running search has ended.</summary>
    public void WaitForSearch()
    {
        if (m_Search is not { } search)
            return;

        m_Search = null;
        m_Face = search.Result;
        Status = m_Face is null ? SystemFontStatus.Missing : SystemFontStatus.Found;
        Prepare(m_ToPrepare);
        FontLibrary.NoteChange();
        Notice.Raise(SearchEnded);
    }

    /// <summary>Makes the glyphs of a text in the background. What a screen needs sooner is made when it is drawn.</summary>
    public void Prepare(string text)
    {
        m_ToPrepare = m_Face is null ? text : "";
        if (m_Face is { } face && text.Length > 0)
            Task.Run(() => face.Prepare(Codes(text)));
    }

    internal void Update()
    {
        if (m_Search is { IsCompleted: true })
            WaitForSearch();
    }

    private protected override Glyph? FindOwn(int code, bool small) =>
        Status == SystemFontStatus.Searching && m_TestCodes.Contains(code) ? BuiltInSigns.Blank : m_Face?.Find(code);

    private static IEnumerable<int> Codes(string text) => text.EnumerateRunes().Select(character => character.Value);
}
