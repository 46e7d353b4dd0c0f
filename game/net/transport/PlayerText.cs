using System.Globalization;

namespace Veyldrift.Net;

/// <summary>Names that players have thought up, as they may stand on the screen and in the log.</summary>
internal static class PlayerText
{
    /// <summary>Without tags and control characters, and short. None if nothing is left.</summary>
    public static string? Clean(string? text, int longest)
    {
        var letters = (text ?? "").Trim().Where(static letter => !char.IsControl(letter) && letter is not ('<' or '>'));
        string clean = Cut(string.Concat(letters), longest);
        return clean.Length > 0 ? clean : null;
    }

    /// <summary>Ends before whatever does not fit as a whole, such as an emoji of several characters.</summary>
    public static string Cut(string text, int longest)
    {
        int end = 0;
        while (end < text.Length)
        {
            int next = end + StringInfo.GetNextTextElementLength(text, end);
            if (next > longest)
                break;
            end = next;
        }

        return text[..end];
    }
}
