using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Localization;

// A host sends its guest the key and arguments behind a text, so that the guest reads it in their own language.
public static partial class Loc
{
    private const int MaxOrigins = 768;

    private static readonly Dictionary<string, Origin> s_Origins = new(MaxOrigins, StringComparer.Ordinal);

    /// <summary>Whether look-ups remember where each text came from. Switching it off forgets everything.</summary>
    public static bool Remember
    {
        get;
        set
        {
            field = value;
            if (!value)
                s_Origins.Clear();
        }
    }

    /// <summary>Records the origin of a text that was put together elsewhere; the key need not be a text key.</summary>
    public static void Note(string? text, string key, params object?[]? args)
    {
        if (!Remember || string.IsNullOrEmpty(text))
            return;

        if (s_Origins.Count >= MaxOrigins)
            s_Origins.Clear();
        s_Origins[text] = new(key, args);
    }

    public static bool TryOrigin(string? text, [NotNullWhen(true)] out string? key, out object?[]? args)
    {
        bool known = s_Origins.TryGetValue(text ?? "", out var origin);
        (key, args) = origin;
        return known;
    }

    private static string Noted(string text, string key, object?[]? args)
    {
        Note(text, key, args);
        return text;
    }

    private readonly record struct Origin(string Key, object?[]? Args);
}
