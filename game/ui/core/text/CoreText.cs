using System.Text;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.UI;

/// <summary>Turns the game's data into words of the player's language.</summary>
public static class CoreText
{
    public const int TipCount = 16;
    private const int SecondsPerMinute = 60;
    private const int SecondsPerHour = 3600;

    /// <summary>Marks what is found only in a rift.</summary>
    public static readonly Color RiftColor = new(0.85f, 0.55f, 1f);

    public static string SetLabel => Loc.T("ui.core.rarity.set");

    public static string RiftLabel => Loc.TOr("ui.core.rarity.rift", "Rift");

    public static string RarityName(Rarity rarity) => Loc.T(rarity switch
    {
        Rarity.Uncommon  => "ui.core.rarity.uncommon",
        Rarity.Rare      => "ui.core.rarity.rare",
        Rarity.Epic      => "ui.core.rarity.epic",
        Rarity.Legendary => "ui.core.rarity.legendary",
        Rarity.Mythic    => "ui.core.rarity.mythic",
        _                => "ui.core.rarity.common",
    });

    /// <summary>The line under an item's name: "Epic", "Set · Epic" or "Rift · Epic".</summary>
    public static string ItemTag(ItemDef? item, Rarity rarity) => item switch
    {
        { IsSet: true }       => $"{SetLabel} · {RarityName(rarity)}",
        { IsExclusive: true } => $"{RiftLabel} · {RarityName(rarity)}",
        _                     => RarityName(rarity),
    };

    public static Color ItemColor(ItemDef? item, Rarity rarity) => RarityColor(rarity, item is { IsSet: true });

    public static Color RarityColor(Rarity rarity, bool isSet = false) => isSet ? RarityColors.Set : RarityColors.Of(rarity);

    public static string Name(Def? def) => def is null ? "" : WeaponGrammar.ForDisplay(def, TextOr(def.NameKey, def.Id));

    /// <summary>A rolled weapon has its whole name, with adjective, suffix and level.</summary>
    public static string Name(WeaponDef? weapon) =>
        (weapon?.Instance is null ? null : CoreRefs.Ask(weapon, WeaponText.Name, "WeaponText.Name")) ?? Name((Def?)weapon);

    /// <summary>The item's name with the smith's level: "Ashen Helm +3".</summary>
    public static string Name(ItemInstance item, ItemDef? def)
    {
        string name = def is null ? Humanize(item.DefId) : Name(def);
        return item.Upgrade > 0 ? $"{name} +{item.Upgrade}" : name;
    }

    public static string Desc(Def? def) => Loc.TOr(def?.DescKey, "");

    public static string RecordName(string key) => TextOr("ui.core.record." + key, key);

    /// <summary>A tip for the loading screen; any index gives one.</summary>
    public static string Tip(int index) => Loc.T("ui.core.tip." + (index % TipCount + TipCount) % TipCount);

    public static string StatName(StatType stat)
    {
        string name = stat.ToString().ToLowerInvariant();
        return Loc.TOr("stat." + name, null) ?? TextOr("ui.meta.stat." + name, SplitCamel(stat.ToString()));
    }

    /// <summary>"+7.5% Damage"; from ten on there is no decimal.</summary>
    public static string FormatMod(StatMod mod) =>
        Loc.T("ui.core.mod_line", MetaText.FormatValue(mod.Stat, mod.Op, mod.Value, signed: true), StatName(mod.Stat));

    /// <summary>"1:15", and from the first hour on "1:02:03".</summary>
    public static string Clock(float seconds)
    {
        var (hours, rest) = Math.DivRem(seconds > 0f ? (int)seconds : 0, SecondsPerHour);
        var (minutes, second) = Math.DivRem(rest, SecondsPerMinute);
        return hours > 0 ? $"{hours}:{minutes:00}:{second:00}" : $"{minutes}:{second:00}";
    }

    /// <summary>The text in capitals, by the rules of the language.</summary>
    public static string Upper(string? text) => text?.ToUpper(Loc.Culture) ?? "";

    /// <summary>"crit_damage" gives "Crit Damage".</summary>
    public static string Humanize(string? id) => MetaText.Words(id ?? "");

    /// <summary>"CritDamage" gives "crit_damage".</summary>
    public static string SplitCamel(string name)
    {
        var id = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
        {
            if (i > 0 && char.IsUpper(name[i]) && !char.IsUpper(name[i - 1]))
                id.Append('_');
            id.Append(char.ToLowerInvariant(name[i]));
        }

        return id.ToString();
    }

    public static string Colorize(string? text, Color color) => UIKit.Colorize(text, color);

    private static string TextOr(string key, string id) => Loc.TOr(key, null) ?? Humanize(id);
}
