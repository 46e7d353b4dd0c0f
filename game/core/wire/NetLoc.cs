/*
 * Turns a text into a kind byte and a payload that Read can rebuild in the guest's language. Write
 * tries the forms in a fixed order: a remembered key, a number whose marks depend on the language,
 * a known text between tags, a few lines with a known one among them, and at last the plain
 * characters. Arguments, tagged texts and lines go through Write again one level deeper, until the
 * depth limit ends it. Read must take the fields of each form in the order written here, since
 * nothing on the wire names them.
 */
using System.Globalization;
using Veyldrift.Localization;

namespace Veyldrift.Net;

/// <summary>
/// A text that each player reads in their own language: it travels as its key and arguments, where <see cref="Loc"/> remembers them, and
/// always with the host's own words to fall back on.
/// </summary>
public static partial class NetLoc
{
    private const int MostArguments = 8;
    private const int MostLines = 6;
    private const int DeepestKey = 4;

    /// <summary>Stands for a number in the marks of a language: "1,250" is little more than one to a Spanish reader.</summary>
    private const string NumberKey = "~number";

    /// <summary>
    /// The values are the bytes on the wire, so renumbering one changes the message format.
    /// </summary>
    private enum TextKind : byte { Plain = 0, Keyed = 1, Integer = 2, Real = 3, Wrapped = 4, Lines = 5 }

    /// <param name="depth">How many texts this one is nested in.</param>
    public static void Write(NetWriter writer, string? text, int depth = 0)
    {
        // At depth 4 even a known text goes out plain, which keeps the nesting within what Read
        // accepts.
        if (depth < DeepestKey && text is not null)
        {
            if (Loc.TryOrigin(text, out string? key, out object?[]? args))
            {
                WriteKeyed(writer, text, key, args ?? [], depth);
                return;
            }

            if (Loc.InEnglishMarks(text) is { } number)
            {
                WriteNumber(writer, text, number);
                return;
            }

            if (Unwrap(text, out int start, out int end) && Loc.TryOrigin(text[start..end], out _, out _))
            {
                writer.Byte((byte)TextKind.Wrapped);
                writer.String(text[..start]);
                Write(writer, text[start..end], depth + 1);
                writer.String(text[end..]);
                return;
            }

            // One known line is enough, and the others take whatever form Write finds for them.
            // Seven lines go out as one plain text, because Read refuses a count above MostLines.
            if (text.Contains('\n') && text.Split('\n') is { Length: <= MostLines } lines && lines.Any(Known))
            {
                writer.Byte((byte)TextKind.Lines);
                writer.VarUInt((uint)lines.Length);
                foreach (string line in lines)
                    Write(writer, line, depth + 1);
                return;
            }
        }

        WritePlain(writer, text);
    }

    /// <summary>A text that reads the same in all languages.</summary>
    public static void WritePlain(NetWriter writer, ReadOnlySpan<char> text)
    {
        writer.Byte((byte)TextKind.Plain);
        writer.String(text);
    }

    public static void WriteArg(NetWriter writer, object? argument, int depth)
    {
        switch (argument)
        {
            case string text:
                Write(writer, text, depth);
                break;
            // The two bounds match a boxed long that fits 32 bits; a larger one falls to the
            // default case and travels as its digits.
            case int or short or byte or >= (long)int.MinValue and <= (long)int.MaxValue:
                writer.Byte((byte)TextKind.Integer);
                writer.VarInt(Convert.ToInt32(argument, CultureInfo.InvariantCulture));
                break;
            case float or double:
                writer.Byte((byte)TextKind.Real);
                writer.Float(Convert.ToSingle(argument, CultureInfo.InvariantCulture));
                break;
            default:
                WritePlain(writer, Convert.ToString(argument, CultureInfo.InvariantCulture));
                break;
        }
    }

    /// <summary>Whether the text stands between tags, as in "&lt;b&gt;gold&lt;/b&gt;", and where it does.</summary>
    public static bool Unwrap(string? text, out int start, out int end)
    {
        start = 0;
        end = text?.Length ?? 0;
        if (string.IsNullOrEmpty(text) || text[0] != '<' || text[^1] != '>')
            return false;

        while (start < text.Length && text[start] == '<')
        {
            int close = text.IndexOf('>', start);
            if (close < 0)
                return false;
            start = close + 1;
        }

        // Peels closing tags off the end but never moves before start: "<b>gold</b>" has start 3,
        // and end goes from 11 to 7, which leaves "gold". Tags with nothing between them give
        // false.
        while (end > start && text[end - 1] == '>' && text.LastIndexOf('<', end - 1) is var open && open >= start)
            end = open;
        return start < end;
    }

    public static bool Known(string? part) => Loc.TryOrigin(part, out _, out _)
        || (Unwrap(part, out int start, out int end) && Loc.TryOrigin(part![start..end], out _, out _));

    private static void WriteKeyed(NetWriter writer, string text, string key, object?[] args, int depth)
    {
        // Read throws on a count above MostArguments, so further arguments are left out.
        int count = Math.Min(args.Length, MostArguments);
        writer.Byte((byte)TextKind.Keyed);
        writer.String(key);
        writer.VarUInt((uint)count);
        foreach (object? argument in args.AsSpan(0, count))
            WriteArg(writer, argument, depth + 1);
        writer.String(text);
    }

    private static void WriteNumber(NetWriter writer, string text, string english)
    {
        writer.Byte((byte)TextKind.Keyed);
        writer.String(NumberKey);
        writer.VarUInt(1);
        // Plain, because Write could take "1,250" for a marked number again and nest it, while the
        // reader needs a bare string here.
        WritePlain(writer, english);
        writer.String(text);
    }
}
