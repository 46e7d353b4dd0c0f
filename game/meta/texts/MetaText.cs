using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>Names and numbers of loot and progression, as the player reads them.</summary>
public static class MetaText
{
    internal const string Unknown = "?";

    private const float DecimalShownBelow = 10f;

    /// <summary>An adjective reads in its plain form.</summary>
    public static string Name(Def? def) => def is null ? Unknown : WeaponGrammar.ForDisplay(def, RawName(def));

    /// <summary>A name for an id that has no text: "w_rusty_sword" gives "Rusty Sword".</summary>
    public static string Humanize(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return Unknown;

        int separator = id.IndexOf('_');
        bool hasTypePrefix = separator is 1 or 2 && separator < id.Length - 1;
        return Words(hasTypePrefix ? id[(separator + 1)..] : id);
    }

    public static bool ShowsAsPercent(StatType stat, ModOp op) =>
        op != ModOp.Flat || stat == StatType.CritDamage || StatRules.IsPercent(stat);

    public static string FormatValue(StatType stat, ModOp op, float value, bool signed)
    {
        string text = ShowsAsPercent(stat, op) ? Loc.WithPercent(Number(100f * value)) : Number(value);
        return signed && value > 0f ? "+" + text : text;
    }

    /// <summary>With all the forms of an adjective.</summary>
    internal static string RawName(Def def) => Loc.TOr(def.NameKey, null) ?? Humanize(def.Id);

    /// <summary>Each separator of an id becomes a space, and each word begins with a capital.</summary>
    public static string Words(string id) =>
        string.Join(' ', id.Split('-', '.', '_').Select(word => word.Length == 0 ? word : char.ToUpperInvariant(word[0]) + word[1..]));

    private static string Number(float value)
    {
        string text = value.ToString(MathF.Abs(value) < DecimalShownBelow ? "0.#" : "0", Loc.Culture);
        return text == "-0" ? "0" : text;
    }
}
