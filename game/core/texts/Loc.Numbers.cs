using System.Globalization;
using System.Text.RegularExpressions;

namespace Veyldrift.Localization;

public static partial class Loc
{
    private const string OneDecimal = "0.#";

    [GeneratedRegex(@"^(?=.*[,.%])[+-]?([0-9]+|[0-9]{1,3}(,[0-9]{3})+)(\.[0-9]+)?%?$")]
    private static partial Regex MarkedNumber { get; }

    /// <summary>The number with the language's group separators: "1,234,567".</summary>
    public static string Num(long number) => number.ToString("N0", Culture);

    /// <summary>Compact, for tight places: "9,999", "12.3K", "150K", "1.2M", "2.5B". Never more than there is: 99,999 is "99.9K".</summary>
    public static string Short(double number) => Math.Abs(number) switch
    {
        < 1e4 => Num((long)Math.Round(number)),
        < 1e5 => Tenths(number / 1e2) + "K",
        < 1e6 => Math.Truncate(number / 1e3).ToString("0", Culture) + "K",
        < 1e9 => Tenths(number / 1e5) + "M",
        _ => Tenths(number / 1e8) + "B",
    };

    /// <summary>0.125 gives "12.5%", or "+12.5%" when signed.</summary>
    public static string Percent(float fraction, bool signed = false)
    {
        string number = (fraction * 100f).ToString(OneDecimal, Culture);
        string text = WithPercent(number == "-0" ? "0" : number);
        return signed && fraction > 0f ? "+" + text : text;
    }

    /// <summary>Puts the percent sign where the language wants it: Turkish has it between the sign and the digits.</summary>
    public static string WithPercent(string number)
    {
        if (string.IsNullOrEmpty(number))
            return number;
        if (Current != Language.Turkish)
            return number + "%";
        return number.Insert(number[0] is '+' or '-' or '<' ? 1 : 0, "%");
    }

    /// <summary>The two largest units: "1d 3h", "2h 05m", "1:15".</summary>
    public static string Duration(TimeSpan span)
    {
        if (span.TotalDays >= 1)
            return string.Format(Culture, TOr("ui.core.time.dh", "{0}d {1}h"), span.Days, span.Hours);
        if (span.TotalHours >= 1)
            return string.Format(Culture, TOr("ui.core.time.hm", "{0}h {1:00}m"), span.Hours, span.Minutes);
        return string.Create(CultureInfo.InvariantCulture, $"{span.Minutes}:{span.Seconds:00}");
    }

    /// <summary>
    /// The English form of a number in this language, "+1,234.5%" for the Spanish "+1.234,5%", from which <see cref="InOwnMarks"/> makes that
    /// of another. None if the text is anything else, or reads the same everywhere.
    /// </summary>
    public static string? InEnglishMarks(string text)
    {
        if (text.Length == 0 || !(char.IsAsciiDigit(text[^1]) || text[^1] == '%'))
            return null;

        string number = text.Replace("%", "");
        string english = SwapMarks(number, Culture.NumberFormat, NumberFormatInfo.InvariantInfo) + (number == text ? "" : "%");
        return MarkedNumber.IsMatch(english) && InOwnMarks(english) == text ? english : null;
    }

    public static string InOwnMarks(string english)
    {
        string number = SwapMarks(english.TrimEnd('%'), NumberFormatInfo.InvariantInfo, Culture.NumberFormat);
        return english.EndsWith('%') ? WithPercent(number) : number;
    }

    private static string SwapMarks(string number, NumberFormatInfo from, NumberFormatInfo to) => string.Join(
        to.NumberDecimalSeparator,
        number.Split(from.NumberDecimalSeparator).Select(part => part.Replace(from.NumberGroupSeparator, to.NumberGroupSeparator)));

    private static string Tenths(double tenths) => (Math.Truncate(tenths) / 10).ToString(OneDecimal, Culture);
}
