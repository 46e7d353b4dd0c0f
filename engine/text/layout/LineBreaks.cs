using System.Buffers;

namespace Veyldrift.Engine;

/// <summary>Where a line may end.</summary>
internal static class LineBreaks
{
    private static readonly SearchValues<char> s_NeverFirst = SearchValues.Create(
        ".,:;!?%)]}»›”’…·、。，．：；！？％）］｝〉》」』】〕〗・ー～〜々ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ");

    private static readonly SearchValues<char> s_NeverLast = SearchValues.Create("([{«‹“‘¿¡（［｛〈《「『【〔〖");

    private static readonly SearchValues<char> s_PhraseEnds = SearchValues.Create("、。，；：！？");

    /// <summary>A space that a line may end in; the no-break spaces are not among them.</summary>
    public static bool IsSpace(int code) => code is ' ' or '\u2009' or '\u3000';

    public static bool IsAllowed(int before, int after)
    {
        if (IsSpace(after))
            return false;
        if (IsSpace(before))
            return true;
        // A hyphen before a digit is a minus.
        if (before is '-' or '–' or '—' && after is not (>= '0' and <= '9') && after != before)
            return !IsAmong(s_NeverFirst, after);

        return (IsChineseOrJapanese(before) || IsChineseOrJapanese(after))
            && !IsNoBreakSpace(before) && !IsNoBreakSpace(after)
            && !IsAmong(s_NeverLast, before) && !IsAmong(s_NeverFirst, after);
    }

    public static bool IsChineseOrJapanese(int code) =>
        code is (>= 0x2E80 and <= 0x9FFF) or (>= 0xF900 and <= 0xFAFF) or (>= 0xFF00 and <= 0xFFEF) or (>= 0x20000 and <= 0x3FFFF);

    /// <summary>Whether a phrase seems to end there: after a mark, or where Japanese goes on from an ending to the next word.</summary>
    public static bool IsBetweenPhrases(int before, int after) =>
        IsAmong(s_PhraseEnds, before) || IsHiragana(before) && !IsHiragana(after);

    private static bool IsNoBreakSpace(int code) => code is '\u00A0' or '\u202F';

    private static bool IsHiragana(int code) => code is >= 0x3041 and <= 0x309F;

    private static bool IsAmong(SearchValues<char> characters, int code) => code <= char.MaxValue && characters.Contains((char)code);
}
