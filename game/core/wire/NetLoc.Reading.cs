using System.Globalization;
using System.Text.RegularExpressions;
using Veyldrift.Localization;

namespace Veyldrift.Net;

// The guest's side.
public static partial class NetLoc
{
    /// <summary>What makes the texts that no table has, such as a weapon's name: from the arguments and the host's own words, by their key.</summary>
    public static Dictionary<string, Func<object[], string, string>> Makers { get; } = [];

    public static string Read(NetReader reader) =>
        AsText(Read(reader, depth: 0)) is { Length: <= NetReader.LongestText } text && !LargeLetters().IsMatch(text) ? text : throw new NetReadException();

    /// <summary>Makes no string of a plain text. What does not fit is cut off; returns the number of characters.</summary>
    public static int Read(NetReader reader, Span<char> into)
    {
        if (reader.Rest is [(byte)TextKind.Plain, ..])
        {
            reader.Skip(1);
            return reader.Characters(into);
        }

        var text = Read(reader).AsSpan();
        text = text[..Math.Min(text.Length, into.Length)];
        text.CopyTo(into);
        return text.Length;
    }

    /// <summary>A text, or the number that an argument can be.</summary>
    public static object Read(NetReader reader, int depth)
    {
        var kind = (TextKind)reader.Byte();
        if (depth > DeepestKey && kind is TextKind.Keyed or TextKind.Wrapped or TextKind.Lines)
            throw new NetReadException();

        return kind switch
        {
            TextKind.Plain => reader.String(),
            TextKind.Keyed => ReadKeyed(reader, depth),
            TextKind.Integer => reader.VarInt(),
            TextKind.Real => reader.Float(),
            TextKind.Wrapped => reader.String() + AsText(Read(reader, depth + 1)) + reader.String(),
            TextKind.Lines => string.Join('\n', ReadAll(reader, MostLines, depth).Select(AsText)),
            _ => throw new NetReadException(),
        };
    }

    private static string ReadKeyed(NetReader reader, int depth)
    {
        string key = reader.String();
        object[] args = ReadAll(reader, MostArguments, depth);
        string fallback = reader.String();
        if (Makers.TryGetValue(key, out var make))
            return make(args, fallback);
        if (key == NumberKey)
            return args is [string number] ? Loc.InOwnMarks(number) : fallback;

        // An empty translation would also make the reader of a prompt lose its place.
        return Loc.Has(key) && Loc.T(key, args) is { Length: > 0 } text ? text : fallback;
    }

    private static object[] ReadAll(NetReader reader, int most, int depth)
    {
        object[] items = new object[reader.Count(most)];
        for (int i = 0; i < items.Length; i++)
            items[i] = Read(reader, depth + 1);
        return items;
    }

    private static string AsText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>The game's own texts only make letters smaller. A host could cover the screen with one.</summary>
    [GeneratedRegex(@"<s[iİ]ze=(?!\d\d?%>|\d>)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex LargeLetters();
}
