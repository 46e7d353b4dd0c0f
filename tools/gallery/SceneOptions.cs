/*
 * Finds the word after a "--name" anew on each call and parses it in the invariant culture, or
 * hands back the caller's fallback.
 */
using System.Globalization;

namespace Veyldrift.Gallery;

/// <summary>The "--name value" pairs of the command line.</summary>
internal sealed class SceneOptions(string[] words)
{
    public string Text(string name, string fallback)
    {
        int at = Array.IndexOf(words, "--" + name);
        return at >= 0 && at + 1 < words.Length ? words[at + 1] : fallback;
    }

    /// <summary>
    /// Missing or empty text gives the fallback, but text that does not parse throws.
    /// </summary>
    public T Number<T>(string name, T fallback) where T : IParsable<T> =>
        Text(name, "") is { Length: > 0 } text ? T.Parse(text, CultureInfo.InvariantCulture) : fallback;
}
