using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>What a weapon is called, and what the player reads about it.</summary>
public static partial class WeaponText
{
    /// <summary>The origin of a composed name. Its argument is the roll as JSON, from which a guest names it in its language.</summary>
    public const string NameOriginKey = "~weapon";

    private const int LongestName = 30;
    private const int MaxCachedNames = 128;
    private const string TemplateKey = "ui.weapon.name_fmt";
    private const string PlainTemplate = "{0} {1} {2}";

    private static readonly Dictionary<WeaponDef, string> s_Names = [];
    private static Language s_NamesLanguage;
    private static bool s_WarnedOfTemplate;

    /// <summary>An adjective, the weapon's own name, a suffix and the smith's level: "Rapid Longbow of the Fox +2".</summary>
    public static string Name(WeaponDef? weapon)
    {
        if (weapon?.Instance is not { } roll)
            return MetaText.Name(weapon?.Base);

        if (s_NamesLanguage != Loc.Current || s_Names.Count > MaxCachedNames)
            s_Names.Clear();
        s_NamesLanguage = Loc.Current;

        if (!s_Names.TryGetValue(weapon, out string? name))
            s_Names[weapon] = name = $"{Compose(weapon, roll)} {UpgradeSuffix(roll.Upgrade)}".TrimEnd();
        NoteForGuest(name, roll);
        return name;
    }

    public static string ColoredName(WeaponDef? weapon) =>
        weapon is null ? MetaText.Unknown : MetaText.Colored(Name(weapon), MetaText.RarityHex(weapon.Rarity));

    /// <summary>The short line under the name: "Epic · Level 12", "Rift · Starting".</summary>
    public static string Tag(WeaponDef weapon)
    {
        string kind = weapon.IsExclusive ? Loc.TOr("ui.weapon.rift", "Rift") : MetaText.RarityName(weapon.Rarity);
        return weapon.Instance is not { } roll ? kind : Loc.T("ui.weapon.tag", kind, roll.IsSignature
            ? Loc.TOr("ui.weapon.starting", "Starting")
            : Loc.T("ui.weapon.level", Math.Max(1, roll.ItemLevel)));
    }

    /// <summary>While a guest listens, remembers the roll behind a composed name.</summary>
    public static void NoteForGuest(string name, WeaponInstance roll)
    {
        if (Loc.Remember && !Loc.TryOrigin(name, out _, out _))
            Loc.Note(name, NameOriginKey, Json.Write(roll));
    }

    public static string UpgradeSuffix(int upgrade) => upgrade > 0 ? FormattableString.Invariant($"+{upgrade}") : "";

    internal static void ResetStatics()
    {
        s_Names.Clear();
        s_WarnedOfTemplate = false;
    }

    /// <summary>Too long a name loses its suffix, then an affix's adjective. An option changes the weapon, and always shows.</summary>
    private static string Compose(WeaponDef weapon, WeaponInstance roll)
    {
        Def? option = !weapon.IsExclusive && ContentDB.WeaponOptions.TryGet(weapon.OptionKey, out var known) ? known : null;
        var gender = WeaponGrammar.GenderOf(weapon);
        string? prefix = WeaponGrammar.AdjectiveFor(option ?? FirstAffix(roll, isPrefix: true), gender);
        string? suffix = WeaponGrammar.AdjectiveFor(FirstAffix(roll, isPrefix: false), gender);
        string noun = MetaText.Name(weapon.Base);

        // Russian gives only the first word of a name a capital.
        string inName = prefix is not null && Loc.Current == Language.Russian ? char.ToLower(noun[0], Loc.Culture) + noun[1..] : noun;
        string name = Format(prefix, inName, suffix);
        if (name.Length > LongestName)
            name = Format(prefix, inName, null);
        return name.Length > LongestName && option is null ? noun : name;
    }

    private static AffixDef? FirstAffix(WeaponInstance roll, bool isPrefix)
    {
        foreach (var (affixId, _) in roll.Affixes)
        {
            if (ContentDB.Affixes.TryGet(affixId, out var affix) && affix.IsPrefix == isPrefix)
                return affix;
        }

        return null;
    }

    private static string Format(string? prefix, string noun, string? suffix)
    {
        try
        {
            return Fill(Loc.TOr(TemplateKey, PlainTemplate));
        }
        catch (FormatException exception)
        {
            if (!s_WarnedOfTemplate)
                Log.Warning($"[Loc] Malformed text: {TemplateKey}: {exception.Message}");
            s_WarnedOfTemplate = true;
            return Fill(PlainTemplate);
        }

        string Fill(string template) =>
            string.Join(' ', string.Format(Loc.Culture, template, prefix, noun, suffix).Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }
}
