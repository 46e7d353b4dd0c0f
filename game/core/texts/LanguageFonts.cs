using System.Text;

namespace Veyldrift.Localization;

/// <summary>
/// Chinese and Japanese are drawn with a font from the player's computer. Where there is none, the game begins in English and says why;
/// the saved choice is not touched, so it holds as soon as a font is installed. A language picked in vain is given back.
/// </summary>
public static class LanguageFonts
{
    // The main font has these, too. Beside Chinese and Japanese characters they are as wide as those, and the dots stand at mid-height.
    private const string WideMarks = "…—“”";

    private static readonly Language[] s_WithSystemFont = [Language.ChineseSimplified, Language.Japanese];
    private static readonly Dictionary<char, FontCharacter> s_NarrowMarks = [];
    private static readonly HashSet<Language> s_Undrawable = [];
    private static readonly Dictionary<Language, string> s_TestTexts = [];
    private static Language s_Wanted;
    private static Action? s_GiveBack;

    /// <summary>The language that the player has just picked cannot be drawn; the argument says so in the one that the player had.</summary>
    public static event Action<string>? PickRefused;

    /// <summary>Why the game is in English against the player's wish, or null. Always English, to be shown in the main font.</summary>
    public static string? Notice => !s_Undrawable.Contains(s_Wanted) ? null :
        $"No font with {(s_Wanted == Language.Japanese ? "Japanese" : "Chinese")} characters was found on this computer. " +
        "The game stays in English. Install one and choose the language again.";

    /// <summary>Sets the language of the settings, or English as soon as it is known that it cannot be drawn.</summary>
    public static void Apply(Language language)
    {
        if (language != s_Wanted)
            s_GiveBack = null;
        s_Wanted = language;
        if (s_TestTexts.TryGetValue(language, out string? characters))
            FontOf(language).Prepare(characters);
        Show();
    }

    /// <summary>Like <see cref="Apply"/>, for the player's own choice: a font that was missing is looked for again.</summary>
    /// <param name="giveBack">Chooses the language that the player had, if there is still none.</param>
    public static void Pick(Language language, Action giveBack)
    {
        if (s_Undrawable.Contains(language))
            Search(language);

        Apply(language);
        s_GiveBack = giveBack;
    }

    /// <summary>Starts the searches; the language list needs both fonts, whatever the language.</summary>
    internal static void Start()
    {
        foreach (var language in SystemFont.CanSearch ? s_WithSystemFont : [])
        {
            s_TestTexts[language] = TestText(language);
            FontOf(language).SearchEnded += () => OnSearchEnded(language);
            Search(language);
        }
    }

    /// <summary>Every character of the language's name and texts that the game's own fonts lack, once.</summary>
    internal static string TestText(Language language)
    {
        HashSet<Rune> characters = [];
        foreach (string text in Loc.TextsIn(language).Prepend(Loc.NativeNames[(int)language]))
        {
            foreach (var character in text.EnumerateRunes())
                characters.Add(character);
        }

        var main = FontLibrary.Main;
        return string.Concat(characters.Where(character => character.Value != '\n' && main.GetCharacter(character.Value) is null));
    }

    internal static void ResetStatics()
    {
        s_Undrawable.Clear();
        s_TestTexts.Clear();
        s_NarrowMarks.Clear();
        s_Wanted = Language.English;
        s_GiveBack = null;
        PickRefused = null;
    }

    private static SystemFont FontOf(Language language) => language == Language.Japanese ? FontLibrary.Japanese : FontLibrary.Chinese;

    private static void Search(Language language) => FontOf(language).Search(Loc.Codes[(int)language], s_TestTexts[language]);

    private static void OnSearchEnded(Language language)
    {
        bool isMissing = FontOf(language).Status == SystemFontStatus.Missing;
        bool changed = isMissing ? s_Undrawable.Add(language) : s_Undrawable.Remove(language);
        if (language != s_Wanted)
            return;

        var giveBack = s_GiveBack;
        s_GiveBack = null;
        if (changed)
            Show();
        else
            SetMarks();
        if (!isMissing || giveBack is null)
            return;

        giveBack();
        PickRefused?.Invoke(Loc.T(language == Language.Japanese ? "ui.hub.settings.no_font_ja" : "ui.hub.settings.no_font_zh"));
    }

    private static void Show()
    {
        var language = s_Undrawable.Contains(s_Wanted) ? Language.English : s_Wanted;

        // The title font shows small letters as capitals, and in Turkish the capital of "i" keeps its dot.
        if (language == Language.Turkish || Loc.Current == Language.Turkish)
        {
            if (FontLibrary.Title.GetCharacter(language == Language.Turkish ? 'İ' : 'I') is { } capital)
                FontLibrary.Title.SetCharacter('i', capital);
        }

        Loc.SetLanguage(language);
        SetMarks();
    }

    private static void SetMarks()
    {
        var main = FontLibrary.Main;
        bool isWide = s_WithSystemFont.Contains(Loc.Current);
        foreach (char mark in WideMarks)
        {
            s_NarrowMarks.TryAdd(mark, main.GetCharacter(mark)!.Value);
            var wide = isWide ? FontOf(Loc.Current).GetCharacter(mark) : null;
            main.SetCharacter(mark, wide ?? s_NarrowMarks[mark]);
        }
    }
}
