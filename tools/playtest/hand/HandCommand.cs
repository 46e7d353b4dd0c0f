/*
 * Ties a typed word to its help and its deed, and reads the words after it; what cannot be read
 * throws, and HandPlay answers with the message.
 */
using System.Globalization;

namespace Veyldrift.Playtest;

/// <summary>One word of whoever plays by hand, with what follows it.</summary>
internal sealed record HandCommand(string Usage, string What, Action<string[]> Do)
{
    public string Name => Usage.Split(' ')[0];

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Enum.TryParse also takes digits, so "3" would pass for a member without the look at the
    /// first letter.
    /// </summary>
    public static T Member<T>(string name) where T : struct, Enum =>
        Enum.TryParse(name, ignoreCase: true, out T member) && char.IsLetter(name[0])
            ? member
            : throw new FormatException($"'{name}' is none of {string.Join(", ", Enum.GetNames<T>())}.");
}
