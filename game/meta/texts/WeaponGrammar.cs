using System.Diagnostics.CodeAnalysis;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>Makes the adjective in a weapon's name agree with its noun. Its text lists the forms: "sediento|sedienta|…".</summary>
public static class WeaponGrammar
{
    private const char FormSeparator = '|';

    public static string GenderKey(string weaponId) => $"weapon.{weaponId}.gender";

    public static bool HasAgreement(Language language) => language is Language.Spanish or Language.Portuguese or Language.Russian;

    public static GrammarGender GenderOf(WeaponDef? weapon) =>
        weapon is not null && HasAgreement(Loc.Current) ? Parse(Loc.TOr(GenderKey(weapon.Base.Id), null)) : GrammarGender.Masculine;

    public static GrammarGender Parse(string? raw) => raw?.Trim().ToLowerInvariant() switch
    {
        "fpl" or "f.pl" or "fem.pl" or "fplural" => GrammarGender.FemininePlural,
        ['f', ..] => GrammarGender.Feminine,
        ['n', ..] => GrammarGender.Neuter,
        ['p', ..] => GrammarGender.Plural,
        _ => GrammarGender.Masculine,
    };

    /// <summary>A form that the text leaves out is stood in for by the plural or the plain one.</summary>
    public static string Agree(string text, GrammarGender gender) => !text.Contains(FormSeparator) ? text :
        Variant(text, (int)gender) ?? (gender == GrammarGender.FemininePlural ? Agree(text, GrammarGender.Plural) : Plain(text));

    /// <summary>None for a form that is missing or empty.</summary>
    public static string? Variant(string text, int index) => Forms(text).ElementAtOrDefault(index) is { Length: > 0 } form ? form : null;

    /// <summary>The first form that there is.</summary>
    public static string Plain(string text) =>
        !text.Contains(FormSeparator) ? text : Array.Find(Forms(text), form => form.Length > 0) ?? "";

    public static bool IsAdjective(Def? def) => def is AffixDef or WeaponOptionDef;

    public static string ForDisplay(Def? def, string localized) => IsAdjective(def) ? Plain(localized) : localized;

    [return: NotNullIfNotNull(nameof(adjective))]
    public static string? AdjectiveFor(Def? adjective, GrammarGender gender) =>
        adjective is null ? null : Agree(MetaText.RawName(adjective), gender);

    private static string[] Forms(string text) => text.Split(FormSeparator, StringSplitOptions.TrimEntries);
}
