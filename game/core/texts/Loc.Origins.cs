using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Localization;

// A host sends its guest the key and arguments behind a text, so that the guest reads it in their own language.
public static partial class Loc
{
    private const int MaxOrigins = 768;

    private static readonly Dictionary<string, Origin> s_Origins = new(MaxOrigins, StringComparer.Ordinal);
    private static readonly HashSet<string> s_Names = new(StringComparer.Ordinal);

    // The keys behind the texts of one language that have no arguments.
    private static readonly Dictionary<string, string> s_KeysByText = new(StringComparer.Ordinal);
    private static Language? s_IndexedLanguage;

    /// <summary>Whether look-ups remember where each text came from. Switching it off forgets everything.</summary>
    public static bool Remember
    {
        get;
        set
        {
            field = value;
            if (value)
                return;

            s_Origins.Clear();
            s_Names.Clear();
            s_KeysByText.Clear();
            s_IndexedLanguage = null;
        }
    }

    /// <summary>The name of a player, who may be called Wolf in every language.</summary>
    public static void NoteName(string name) => s_Names.Add(name);

    /// <summary>Records the origin of a text that was put together elsewhere; the key need not be a text key.</summary>
    public static void Note(string? text, string key, params object?[]? args)
    {
        if (!Remember || string.IsNullOrEmpty(text))
            return;

        if (s_Origins.Count >= MaxOrigins)
            s_Origins.Clear();
        s_Origins[text] = new(key, args);
    }

    /// <summary>Texts without arguments are known also if they are older than the memory, as the signs in a town are.</summary>
    public static bool TryOrigin(string? text, [NotNullWhen(true)] out string? key, out object?[]? args)
    {
        (key, args) = (null, null);
        if (!Remember || string.IsNullOrEmpty(text) || s_Names.Contains(text))
            return false;
        if (!s_Origins.TryGetValue(text, out var origin))
            return KeysByText().TryGetValue(text, out key);

        (key, args) = origin;
        return true;
    }

    private static string Noted(string text, string key, object?[]? args)
    {
        Note(text, key, args);
        return text;
    }

    private static Dictionary<string, string> KeysByText()
    {
        if (s_IndexedLanguage == Current)
            return s_KeysByText;

        s_IndexedLanguage = Current;
        s_KeysByText.Clear();
        foreach (string key in Table.Keys.Concat(s_Defaults.Keys))
        {
            if ((Table.Find(key, Current) ?? s_Defaults.GetValueOrDefault(key)) is { Length: > 0 } text)
                s_KeysByText.TryAdd(WithPrintedKeys(text), key);
        }

        return s_KeysByText;
    }

    private readonly record struct Origin(string Key, object?[]? Args);
}
