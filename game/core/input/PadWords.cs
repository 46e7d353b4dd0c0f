using System.Text.RegularExpressions;
using Veyldrift.Localization;

namespace Veyldrift.Contracts;

/// <summary>
/// Texts for whoever holds a gamepad. They name its buttons by what they do, as in "Press [dash]", or by their place where that is meant, as in
/// "[LeftShoulder]". The player reads what is printed there.
/// </summary>
public static partial class PadWords
{
    private const string Variant = ".pad";

    [GeneratedRegex(@"\[([A-Za-z]{2,})\]")]
    private static partial Regex Mark { get; }

    /// <param name="key">Of a text that may have a variant for gamepads.</param>
    /// <param name="pad">None for keys and mouse.</param>
    public static string Of(string key, Gamepad? pad)
    {
        if (pad is null)
            return Loc.T(key);

        return WithSigns(Loc.T(Loc.Has(key + Variant) ? key + Variant : key), pad.Signs);
    }

    /// <summary>What is printed on the button. The shapes have their colours, or some would read as letters.</summary>
    public static string Sign(PadSigns signs, PadButton button) => signs[button] switch
    {
        "✕"      => "<color=#8CB4F4>✕</color>",
        "○"      => "<color=#F48C84>○</color>",
        "□"      => "<color=#ECA0D4>□</color>",
        "△"      => "<color=#6CD8A8>△</color>",
        var sign => sign,
    };

    /// <summary>Throws for a mark that is neither a deed nor a button.</summary>
    internal static string WithSigns(string text, PadSigns signs) => !text.Contains('[') ? text : Mark.Replace(text, mark =>
        Sign(signs, Enum.TryParse<Deed>(mark.Groups[1].ValueSpan, ignoreCase: true, out var deed)
            ? Deeds.Of(deed).On(signs)
            : Enum.Parse<PadButton>(mark.Groups[1].ValueSpan)));
}
