/*
 * Walks a string once and copies a running template, s_Next, into the list for each character that
 * is kept. Opening tags change the template and push the old value on a stack, closing tags pop
 * it, and a tag that is not understood stays in the text as plain characters. All this state is
 * static and is reset when a parse begins, so two parses must not overlap.
 */
using System.Globalization;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>Turns a string into styled characters.</summary>
internal static class RichTextParser
{
    private const int LongestTag = 32;
    private const float LargestValue = 10_000f;

    // What was in force before each open tag of a kind.
    private static readonly Stack<Color32?> s_Tints = [];
    private static readonly Stack<(float, float)> s_Sizes = [];
    private static readonly Stack<float> s_Raises = [], s_Turns = [];

    /// <summary>
    /// Bold and italic need only a count: in nested pairs the text stays bold until the outermost
    /// one closes.
    /// </summary>
    private static int s_BoldDepth, s_ItalicDepth;
    private static StyledCharacter s_Next;

    public static void Parse(ReadOnlySpan<char> text, bool readTags, List<StyledCharacter> characters)
    {
        characters.Clear();
        characters.EnsureCapacity(text.Length);
        Begin();

        for (int at = 0, length; at < text.Length; at += length)
        {
            if (readTags && text[at] == '<' && TryApplyTag(text[at..], out length))
                continue;

            // A refused tag has left its own length behind; decoding overwrites it, so only the
            // '<' is consumed. A lone surrogate comes out as the replacement character.
            Rune.DecodeFromUtf16(text[at..], out var character, out length);
            if (IsIgnored(character))
                continue;

            s_Next.Code = character.Value == '\t' ? ' ' : character.Value;
            s_Next.SourceIndex = at;
            s_Next.Style = (s_BoldDepth > 0 ? TextStyle.Bold : 0) | (s_ItalicDepth > 0 ? TextStyle.Italic : 0);
            characters.Add(s_Next);
            // A shift or column is for one character only. Ignored characters do not get this far
            // and so do not use it up.
            s_Next.ShiftEm = s_Next.Column = 0f;
        }
    }

    private static void Begin()
    {
        s_Tints.Clear();
        s_Sizes.Clear();
        s_Raises.Clear();
        s_Turns.Clear();
        s_BoldDepth = s_ItalicDepth = 0;
        s_Next = new() { SizeShare = 1f };
    }

    private static bool IsIgnored(Rune character) =>
        character.Value is not ('\n' or '\t') && Rune.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format;

    private static bool TryApplyTag(ReadOnlySpan<char> text, out int length)
    {
        length = text[..Math.Min(text.Length, LongestTag)].IndexOf('>') + 1;
        if (length == 0)
            return false;

        // The text starts with '<', so the length is from 2 to 32 here: "<b>" gives 3 and a name
        // of one character.
        Span<char> tag = stackalloc char[length - 2];
        text[1..(length - 1)].ToLowerInvariant(tag);
        // A whole line may have been put into Turkish upper case.
        tag.Replace('İ', 'i');

        int equals = tag.IndexOf('=');
        return equals < 0 ? TryApplyBare(tag) : TryApplyValue(tag[..equals], tag[(equals + 1)..]);
    }

    private static bool TryApplyBare(ReadOnlySpan<char> name)
    {
        switch (name)
        {
            case "b": s_BoldDepth++; break;
            case "i": s_ItalicDepth++; break;
            // Kept at 0, or a stray closing tag would cancel the next opening one.
            case "/b": s_BoldDepth = Math.Max(0, s_BoldDepth - 1); break;
            case "/i": s_ItalicDepth = Math.Max(0, s_ItalicDepth - 1); break;
            case "/color": s_Tints.TryPop(out s_Next.Tint); break;
            // An empty stack would hand back a share of 0, so the normal size is spelled out; for
            // the other kinds the default value will do.
            case "/size": (s_Next.FixedSize, s_Next.SizeShare) = s_Sizes.TryPop(out var size) ? size : (0f, 1f); break;
            case "/voffset": s_Raises.TryPop(out s_Next.RaiseEm); break;
            case "/rotate": s_Turns.TryPop(out s_Next.TurnDegrees); break;
            case "/space" or "/pos": break;
            default: return false;
        }

        return true;
    }

    private static bool TryApplyValue(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        switch (name)
        {
            case "color" when value.StartsWith('#') && Color.TryParse(value, out var color): Open(s_Tints, ref s_Next.Tint, color); break;
            // "150%" gives a fixed part of 0 and a share of 1.5; "24" gives 24 and 0.
            case "size" when TryRead(value, "%", out float percent) && percent > 0f: OpenSize(0f, percent / 100f); break;
            case "size" when TryRead(value, "", out float size) && size > 0f: OpenSize(size, 0f); break;
            case "voffset" when TryRead(value, "em", out float raise): Open(s_Raises, ref s_Next.RaiseEm, raise); break;
            case "rotate" when TryRead(value, "", out float degrees): Open(s_Turns, ref s_Next.TurnDegrees, degrees); break;
            // Shifts in a row add up, while a later column replaces the earlier one.
            case "space" when TryRead(value, "em", out float shift): s_Next.ShiftEm += shift; break;
            case "pos" when TryRead(value, "%", out float percent): s_Next.Column = percent / 100f; break;
            default: return false;
        }

        return true;
    }

    private static void Open<T>(Stack<T> earlier, ref T current, T value)
    {
        earlier.Push(current);
        current = value;
    }

    private static void OpenSize(float fixedSize, float share)
    {
        s_Sizes.Push((s_Next.FixedSize, s_Next.SizeShare));
        (s_Next.FixedSize, s_Next.SizeShare) = (fixedSize, share);
    }

    private static bool TryRead(ReadOnlySpan<char> value, string unit, out float number)
    {
        const NumberStyles Plain = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;

        number = 0f;
        // Exponents and blanks are refused by the style, NaN and infinity by the comparison.
        return value.EndsWith(unit)
            && float.TryParse(value[..^unit.Length], Plain, CultureInfo.InvariantCulture, out number)
            && MathF.Abs(number) <= LargestValue;
    }
}
