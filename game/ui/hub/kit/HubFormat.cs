/*
 * Turns stats, rarities, slots and modifiers into text in the player's language. Names go through
 * NameOf, which builds a key from the kind and the enum value; numbers are formatted with the
 * culture of Loc. ModLine joins both halves, and ModList stacks such lines.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.UI;

/// <summary>How the hub's panels write stats, rarities and the names of things.</summary>
public static class HubFormat
{
    /// <summary>
    /// Float noise within this distance of a whole number is not shown: 2.0004 is written as +2.
    /// </summary>
    private const float WholeWithin = 0.001f;

    public static string StatName(StatType stat) => NameOf("stat", stat);

    /// <summary>The stat's name for a narrow column.</summary>
    public static string StatNameShort(StatType stat) => Loc.TOr(KeyOf("stat", stat) + ".short", null) ?? StatName(stat);

    public static string RarityName(Rarity rarity) => NameOf("rarity", rarity);

    /// <summary>Outfits have another gender than gear in some languages.</summary>
    public static string OutfitRarityName(Rarity rarity) => NameOf("outfit_rarity", rarity);

    public static string SlotName(GearSlot slot) => NameOf("slot", slot);

    /// <summary>"+7.5% Damage".</summary>
    public static string ModLine(StatMod mod) => Loc.T("ui.hub.mod_line", ModValue(mod), StatName(mod.Stat));

    /// <summary>One line for each.</summary>
    public static string ModList(IEnumerable<StatMod>? mods, string bullet = "· ") =>
        string.Join('\n', (mods ?? []).Select(mod => bullet + ModLine(mod)));

    /// <summary>What a hero has of a stat in all.</summary>
    public static string StatValue(StatType stat, float value) => stat switch
    {
        StatType.ShieldRegenPerSec or StatType.ShieldRegenDelay or StatType.HealthRegenPerSec or StatType.EnergyRegenPerSec
            or StatType.MoveSpeed or StatType.PickupRadius => value.ToString("0.#", Loc.Culture),
        StatType.CritDamage => "×" + value.ToString("0.0#", Loc.Culture),
        _ => StatRules.IsPercent(stat) ? Loc.Percent(value) : Loc.Num((long)MathF.Round(value)),
    };

    internal static string Signed(float value)
    {
        float whole = MathF.Round(value);
        // Small values keep two decimals, since one would distort them: 0.25 gives +0.25, but 7.53
        // gives +7.5.
        string format = MathF.Abs(value - whole) < WholeWithin ? "0" : MathF.Abs(value) < 1f ? "0.##" : "0.#";
        // Only the plus is added by hand, as ToString writes the minus itself; an exact 0 has no
        // sign.
        return (value > 0f ? "+" : "") + value.ToString(format, Loc.Culture);
    }

    private static string ModValue(StatMod mod) =>
        Meta.MetaText.ShowsAsPercent(mod.Stat, mod.Op) ? Loc.Percent(mod.Value, signed: true) : Signed(mod.Value);

    /// <summary>
    /// A number outside the enum has no key, so its plain ToString is returned and no lookup is
    /// made.
    /// </summary>
    private static string NameOf<T>(string kind, T value) where T : struct, Enum =>
        Enum.IsDefined(value) ? Loc.T(KeyOf(kind, value)) : value.ToString();

    /// <summary>
    /// CritDamage of kind "stat" gives "ui.hub.stat.critdamage". Renaming an enum member therefore
    /// changes its key, and the texts have to follow.
    /// </summary>
    private static string KeyOf<T>(string kind, T value) where T : struct, Enum => $"ui.hub.{kind}.{value.ToString().ToLowerInvariant()}";
}
