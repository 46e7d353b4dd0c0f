/*
 * Writes the tooltip lines that compare an item with the one worn in its slot. AppendComparison
 * first settles the empty slot and the item that is itself worn, then lists what Differences finds
 * and ends with the gap in power. Colours follow what helps the hero, not the sign of the number.
 */
using System.Text;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// What would change if the hero wore the item.
public static partial class ItemDescriber
{
    // What is less would read "+0".
    private const float LeastDifference = 0.005f;
    /// <summary>
    /// Percentages are kept as fractions, so this is 0.05 %, a tenth of the half percent to which
    /// rolls are rounded.
    /// </summary>
    private const float LeastShare = 0.0005f;

    private static void AppendComparison(StringBuilder text, IInventoryService inventory, ItemInstance item, ItemDef def, string? classId)
    {
        text.Append('\n');
        // Gear bound to a class is compared with what that class wears, even when another hero
        // reads it.
        var worn = inventory.Equipped(string.IsNullOrEmpty(def.ClassId) ? classId : def.ClassId, def.Slot);
        if (worn is null)
        {
            SmallLine(text, Loc.T("ui.meta.item.compare_empty"), MetaColors.Good);
            return;
        }

        if (worn == item)
        {
            SmallLine(text, Loc.T("ui.meta.item.equipped"), MetaColors.Dim);
            return;
        }

        SmallLine(text, Loc.T("ui.meta.item.compare_header"), MetaColors.Dim);
        var wornDef = inventory.DefOf(worn);
        var differences = Differences(item, def, worn, wornDef);
        // For a stat where lower is better the test flips: a shield delay of -0.5 is not above 0,
        // which differs from true, and so reads as good.
        foreach (var mod in differences)
            SmallLine(text, MetaText.FormatMod(mod), mod.Value > 0f != IsLowerBetter(mod.Stat) ? MetaColors.Good : MetaColors.Bad);
        if (differences.Count == 0)
            SmallLine(text, Loc.T("ui.meta.item.compare_same"), MetaColors.Dim);

        // Equal power adds no line. A gain needs its plus written out, while a loss brings its own
        // minus.
        int power = ItemMath.Power(item, def) - ItemMath.Power(worn, wornDef);
        if (power > 0)
            SmallLine(text, Loc.T("ui.meta.item.power_delta", $"+{power}"), MetaColors.Good);
        else if (power < 0)
            SmallLine(text, Loc.T("ui.meta.item.power_delta", power), MetaColors.Bad);
    }

    private static List<StatMod> Differences(ItemInstance item, ItemDef def, ItemInstance worn, ItemDef? wornDef)
    {
        List<StatMod> gains = [], losses = [];
        ItemMath.AppendMods(item, def, gains);
        ItemMath.AppendMods(worn, wornDef, losses);
        // Worn mods count as negative, so +12 against a worn +10 leaves 2, and a stat found only
        // on the worn item shows as a loss. Sorting by stat and op keeps the lines in the same
        // order for every item.
        return gains.Concat(losses.Select(mod => mod.Scaled(-1f)))
            .GroupBy(mod => (mod.Stat, Op: ComparedOp(mod)))
            .OrderBy(group => group.Key)
            .Select(group => new StatMod(group.Key.Stat, group.Sum(mod => mod.Value), group.Key.Op))
            .Where(mod => MathF.Abs(mod.Value) >= (MetaText.ShowsAsPercent(mod.Stat, mod.Op) ? LeastShare : LeastDifference)).ToList();
    }

    /// <summary>Where flat and added percentages are the same thing, they are compared as one.</summary>
    private static ModOp ComparedOp(StatMod mod) =>
        mod.Op == ModOp.PercentAdd && StatRules.IsAdditivePercent(mod.Stat) ? ModOp.Flat : mod.Op;

    private static bool IsLowerBetter(StatType stat) => stat == StatType.ShieldRegenDelay;
}
