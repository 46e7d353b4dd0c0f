using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Veyldrift.Localization;

/// <summary>
/// Texts by dotted key. A look-up takes the current language's text, then the English one, then the default that code
/// registered, and at last shows the key itself.
/// </summary>
public static partial class Loc
{
    private const string ResourceFolder = "texts";
    private const string FileEnding = ".tsv";

    // These three are in the order of Language.
    public static readonly IReadOnlyList<string> Codes = ["en", "es", "pt", "ru", "tr", "id", "zh", "ja"];

    public static readonly IReadOnlyList<string> NativeNames =
        ["English", "Español", "Português", "Русский", "Türkçe", "Bahasa Indonesia", "简体中文", "日本語"];

    private static readonly string[] s_Cultures = ["en-US", "es-ES", "pt-BR", "ru-RU", "tr-TR", "id-ID", "zh-CN", "ja-JP"];

    private static readonly Dictionary<string, string> s_Defaults = new(StringComparer.Ordinal);
    private static readonly HashSet<string> s_Missing = new(StringComparer.Ordinal);
    private static Translations? s_Table;

    /// <summary>Raised by every <see cref="SetLanguage"/>, also when the language stays the same.</summary>
    public static event Action? Changed;

    public static Language Current { get; private set; }

    public static CultureInfo Culture { get; private set; } = CultureInfo.InvariantCulture;

    internal static IReadOnlyDictionary<string, string> Defaults => s_Defaults;

    private static Translations Table => s_Table ??= Load();

    /// <summary>The player's choice goes through <see cref="LanguageFonts"/>, which sees to it that it can be drawn.</summary>
    public static void SetLanguage(Language language)
    {
        if (!Enum.IsDefined(language))
            throw new ArgumentOutOfRangeException(nameof(language));

        s_Table ??= Load();
        Current = language;
        Culture = CultureOf(language);
        Changed?.Invoke();
    }

    public static Language DetectDeviceLanguage() => LanguageOf(Device.Language);

    /// <summary>The language for a tag such as "pt-BR" or "uk".</summary>
    internal static Language LanguageOf(string tag) => tag.Split('-', '_')[0].ToLowerInvariant() switch
    {
        "es" => Language.Spanish,
        "pt" => Language.Portuguese,
        "ru" or "uk" or "be" => Language.Russian,
        "tr" => Language.Turkish,
        "id" => Language.Indonesian,
        "zh" => Language.ChineseSimplified,
        "ja" => Language.Japanese,
        _ => Language.English,
    };

    /// <summary>Registers the English text for a key that the translation files leave without one.</summary>
    public static void AddDefault(string? key, string? english)
    {
        if (!string.IsNullOrEmpty(key) && english is not null)
            s_Defaults[key] = english;
    }

    public static bool Has(string? key) => key is not null && (Table.Has(key) || s_Defaults.ContainsKey(key));

    public static string T(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        if (Find(key) is { } text)
            return text;

        if (s_Missing.Add(key) && App.IsDevelopment)
            Log.Warning($"[Loc] Missing key: {key}");
        return key;
    }

    /// <summary>The key's text with "{0}", "{1}" and so on filled in. A broken template is shown as it is.</summary>
    public static string T(string? key, params object?[]? args)
    {
        string template = T(key);
        if (key is null || args is not { Length: > 0 })
            return template;

        try
        {
            return Noted(string.Format(Culture, template, args), key, args);
        }
        catch (FormatException)
        {
            if (s_Missing.Add(template) && App.IsDevelopment)
                Log.Warning($"[Loc] Malformed text: {key}");
            return template;
        }
    }

    /// <summary>Like <see cref="T(string)"/>, but an unknown key quietly gives the fallback.</summary>
    [return: NotNullIfNotNull(nameof(fallback))]
    public static string? TOr(string? key, string? fallback) => key is null ? fallback : Find(key) ?? fallback;

    internal static IEnumerable<string> TextsIn(Language language) => Table.Keys.Select(key => Table.Find(key, language) ?? "");

    /// <summary>The defaults stay: the content database registers them once for the whole process.</summary>
    internal static void ResetStatics()
    {
        s_Table = null;
        s_Missing.Clear();
        Changed = null;
        Current = Language.English;
        Culture = CultureInfo.InvariantCulture;
        Remember = false;
    }

    private static string? Find(string key) =>
        (Table.Find(key, Current) ?? s_Defaults.GetValueOrDefault(key)) is { } text ? Noted(WithPrintedKeys(text), key, null) : null;

    private static Translations Load()
    {
        var table = new Translations();
        foreach (string name in Resources.List(ResourceFolder, FileEnding))
            table.Read(Resources.ReadText(name, FileEnding) ?? "", name);
        if (GamePlatform.IsDesktop)
            table.ApplyDesktopVariants();
        return table;
    }

    private static CultureInfo CultureOf(Language language)
    {
        string name = s_Cultures[(int)language];
        try
        {
            return CultureInfo.GetCultureInfo(name);
        }
        catch (CultureNotFoundException)
        {
            Log.Warning($"[Loc] This system has no culture '{name}'; numbers keep their plain format.");
            return CultureInfo.InvariantCulture;
        }
    }
}
