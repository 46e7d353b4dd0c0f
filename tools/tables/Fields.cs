/*
 * Turns any object's public properties into name and value pairs by reflection, and turns each
 * value into a short text for printing. Of supplies the raw values, AsRecords and IsTextKey sort
 * out the ones a caller may lay out differently, and Write makes the text. Nothing here holds
 * state that changes, and numbers are written in the invariant culture, so output doesn't vary
 * with the machine's locale.
 */
using System.Collections;
using System.Globalization;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tables;

/// <summary>Reads the fields of any row, and writes their values as a designer would.</summary>
internal static class Fields
{
    private const string Nothing = "-";

    /// <summary>
    /// Left out for a Def only; a nested record keeps its properties even where the names match.
    /// </summary>
    private static readonly string[] s_Hidden =
        [nameof(Def.Id), nameof(Def.Prefix), nameof(Def.NameKey), nameof(Def.DescKey), nameof(Def.FlavorKey), nameof(WeaponDef.Base)];

    public static IEnumerable<(string Name, object? Value)> Of(object row) =>
        from field in row.GetType().GetProperties()
        where row is not Def || !s_Hidden.Contains(field.Name)
        select (field.Name, field.GetValue(row));

    /// <summary>Records with fields of their own: phases, attacks, set bonuses and pass tiers.</summary>
    public static IReadOnlyList<object>? AsRecords(object? value) =>
        value is IReadOnlyList<object> { Count: > 0 } list && list[0] is not string ? list : null;

    public static bool IsTextKey(object? value) => value is string key && Loc.Has(key);

    /// <summary>
    /// The order of cases matters: text must come before IEnumerable, or it would be split into
    /// characters, and records before it too, so that three of them give "(3)" rather than their
    /// contents. Lists and modifiers call Write again for their parts.
    /// </summary>
    public static string Write(object? value) => value switch
    {
        null or "" => Nothing,
        string text => text,
        bool flag => flag ? "yes" : "no",
        float number => number.ToString("0.#####", CultureInfo.InvariantCulture),
        Color color => color.A > 0f ? "#" + color.ToHex().ToLowerInvariant() : Nothing,
        (int min, int max) => $"{min}-{max}",
        StatMod mod => $"{mod.Stat} {mod.Op} {Write(mod.Value)}",
        AffixRoll roll => $"{roll.AffixId} {Write(roll.Value)}",
        CurrencyCost cost => $"{cost.Amount} {cost.Currency}",
        RewardDef { Kind: RewardKind.Currency } reward => $"{reward.Amount} {reward.Currency}",
        RewardDef reward => $"{reward.Amount} {reward.Kind} {reward.Id}".TrimEnd(),
        UnlockDef unlock => $"{unlock.Kind} {unlock.Amount} {unlock.RefId}".TrimEnd(),
        KeyValuePair<string, float> extra => $"{extra.Key} {Write(extra.Value)}",
        Delegate => "(a test)",
        _ when AsRecords(value) is { } records => $"({records.Count})",
        IEnumerable list => $"[{string.Join(", ", list.Cast<object>().Select(Write))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? Nothing,
    };
}
