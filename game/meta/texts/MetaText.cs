using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>Names and numbers of loot and progression, as the player reads them.</summary>
public static class MetaText
{
    internal const string Unknown = "?";

    private const float DecimalShownBelow = 10f;
    private const string HexOfUnknownRarity = "FFFFFF";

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

    /// <summary>"RRGGBB", for <see cref="Colored(string, string)"/>.</summary>
    public static string RarityHex(Rarity rarity) => Enum.IsDefined(rarity) ? RarityColors.Hex(rarity) : HexOfUnknownRarity;

    /// <summary>Rich text.</summary>
    public static string Colored(string text, string hex) => $"<color=#{hex}>{text}</color>";

    /// <summary>The item's name in the colour of its rarity, or of sets.</summary>
    public static string ColoredName(ItemDef def, Rarity rarity) =>
        Colored(Name(def), def.IsSet ? RarityColors.Set.ToHex() : RarityHex(rarity));

    public static string RarityName(Rarity rarity) => NameOf("rarity", rarity.ToString());

    public static string SlotName(GearSlot slot) => NameOf("slot", slot.ToString());

    public static string StatName(StatType stat) => NameOf("stat", stat.ToString());

    public static string CurrencyName(CurrencyType currency) => Loc.T("ui.meta.currency." + CurrencyIds.Of(currency));

    public static bool ShowsAsPercent(StatType stat, ModOp op) =>
        op != ModOp.Flat || stat == StatType.CritDamage || StatRules.IsPercent(stat);

    public static string FormatValue(StatType stat, ModOp op, float value, bool signed)
    {
        string text = ShowsAsPercent(stat, op) ? Loc.WithPercent(Number(100f * value)) : Number(value);
        return signed && value > 0f ? "+" + text : text;
    }

    /// <summary>"+7.5% Damage".</summary>
    public static string FormatMod(StatMod mod) => FormatMod(mod, StatName(mod.Stat));

    internal static string FormatMod(StatMod mod, string statName) =>
        Loc.T("ui.meta.mod_line", FormatValue(mod.Stat, mod.Op, mod.Value, signed: true), statName);

    /// <summary>The words of a thing's prompt, and small below them what it is good for, a line each.</summary>
    internal static string Prompt(string deed, params IEnumerable<string> uses) =>
        string.Join('\n', uses.Select(static use => $"<size=80%>{Colored(use, MetaColors.Text.ToHex())}</size>").Prepend(deed));

    /// <summary>The name as it is written in the texts, with all the forms of an adjective.</summary>
    internal static string RawName(Def def) => Loc.TOr(def.NameKey, null) ?? Humanize(def.Id);

    /// <summary>Each separator of an id becomes a space, and each word begins with a capital.</summary>
    public static string Words(string id) =>
        string.Join(' ', id.Split('-', '.', '_').Select(word => word.Length == 0 ? word : char.ToUpperInvariant(word[0]) + word[1..]));

    private static string NameOf(string kind, string member) => Loc.TOr($"ui.meta.{kind}.{member.ToLowerInvariant()}", Humanize(member));

    private static string Number(float value)
    {
        float size = MathF.Abs(value);
        string text = value.ToString(size < 1f ? "0.##" : size < DecimalShownBelow ? "0.#" : "0", Loc.Culture);
        return text == "-0" ? "0" : text;
    }
}
