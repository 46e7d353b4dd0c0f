using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// What the player reads under a weapon's name.
public static partial class WeaponText
{
    /// <summary>All that is special about the weapon; nothing for a plain one.</summary>
    public static string Details(WeaponDef weapon, string separator)
    {
        string?[] traits = [UpgradeLine(weapon), FamilyLine(weapon), SignatureLine(weapon), OptionLine(weapon)];
        List<string> lines = [.. traits.OfType<string>()];
        AffixLines(weapon, lines);

        // What the first bow says of drawing holds for all, and whoever holds the trigger and waits must read it. It may be cut off behind bonuses.
        if (weapon is { Archetype: WeaponArchetype.Bow, Attack: AttackKind.Charge })
            lines.Add(Loc.T("weapon.w_hunting_bow.desc"));
        return string.Join(separator, lines);
    }

    public static string? UpgradeLine(WeaponDef weapon) => weapon.Instance is not { Upgrade: > 0 } roll ? null :
        Loc.T("ui.weapon.upgrade_line", roll.Upgrade, Maths.RoundToInt(100f * (WeaponRolls.UpgradeFactor(roll.Upgrade) - 1f)));

    public static string? FamilyLine(WeaponDef weapon) =>
        weapon is { Archetype: WeaponArchetype.Axe, Attack: AttackKind.Swing } ? Loc.T("ui.weapon.family_axe") : null;

    public static string? SignatureLine(WeaponDef weapon) => weapon.Signature == WeaponSignature.None ? null :
        Loc.T("ui.weapon.signature_line", Loc.T(SignatureTexts.NameKey(weapon.Signature)), SignatureDesc(weapon));

    public static string? OptionLine(WeaponDef weapon) => ContentDB.WeaponOptions.TryGet(weapon.OptionKey, out var option)
        ? Loc.T("ui.weapon.option_line", MetaText.Name(option), Loc.TOr(option.DescKey, ""))
        : null;

    /// <summary>Appends a line for each affix, and returns how many.</summary>
    public static int AffixLines(WeaponDef weapon, List<string> into)
    {
        int before = into.Count;
        foreach (var (affixId, value) in weapon.Instance?.Affixes ?? [])
        {
            if (ContentDB.Affixes.TryGet(affixId, out var affix))
                into.Add(MetaText.FormatMod(new StatMod(affix.Stat, value, affix.Op), AffixStatName(affix, weapon)));
        }

        return into.Count - before;
    }

    /// <summary>Where it rests on what the weapon inflicts, it says what that is.</summary>
    private static string SignatureDesc(WeaponDef weapon)
    {
        string? own = weapon.Signature == WeaponSignature.Exploit
            ? Loc.TOr($"weapon.sig.exploit.{weapon.Status.ToString().ToLowerInvariant()}", null)
            : null;
        return own ?? Loc.T(SignatureTexts.DescKey(weapon.Signature));
    }

    /// <summary>A wider area lengthens the reach of a blade.</summary>
    private static string AffixStatName(AffixDef affix, WeaponDef weapon) =>
        affix.Stat == StatType.AreaSize && weapon.IsMelee ? Loc.TOr("ui.weapon.stat.reach", "Reach") : MetaText.StatName(affix.Stat);
}
