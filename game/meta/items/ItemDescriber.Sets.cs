/*
 * Writes the tooltip block of a set, with worn pieces and reached bonuses in the set's colour.
 * AppendSet settles whose gear counts, gathers that hero's worn pieces, and uses them for the
 * title, the piece list and the bonus lines. BonusText finds the words for each bonus.
 */
using System.Text;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

// The block of a set: its pieces, its bonuses, and how much of it is worn.
public static partial class ItemDescriber
{
    private static void AppendSet(StringBuilder text, IInventoryService? inventory, ItemDef item, SetDef set, string? classId)
    {
        // The item's own class comes first, then the set's, then the reader's, so a bound piece is
        // counted on the hero it belongs to.
        string? wearer = new[] { item.ClassId, set.ClassId, classId }.FirstOrDefault(id => !string.IsNullOrEmpty(id));
        var worn = inventory is null ? [] : GearSlots.Equipment
            .Select(slot => inventory.DefOf(inventory.Equipped(wearer, slot))).OfType<ItemDef>().Where(def => def.SetId == set.Id).ToList();
        // A set that lists no pieces takes its highest bonus as the total: bonuses at 2 and 4 give
        // 4. The added 1 keeps Max from throwing when there are no bonuses either.
        int total = set.PieceIds.Count > 0 ? set.PieceIds.Count : set.Bonuses.Select(bonus => bonus.Pieces).Append(1).Max();

        string title = MetaText.Colored($"{MetaText.Name(set)} ({worn.Count}/{total})", RarityColors.Set.ToHex());
        text.Append('\n').Append("<b>").Append(title).Append("</b>\n");
        foreach (string pieceId in set.PieceIds)
        {
            string piece = ContentDB.Items.TryGet(pieceId, out var def) ? MetaText.Name(def) : MetaText.Humanize(pieceId);
            SmallLine(text, "  " + piece, worn.Exists(def => def.Id == pieceId) ? RarityColors.Set : MetaColors.Dim);
        }

        foreach (var bonus in set.Bonuses)
        {
            string line = Loc.T("ui.meta.set.bonus_line", bonus.Pieces, BonusText(set, bonus));
            bool isReached = worn.Count >= bonus.Pieces;
            Line(text, isReached ? $"<b>{line}</b>" : line, isReached ? RarityColors.Set : MetaColors.Dim);
        }
    }

    private static string BonusText(SetDef set, SetBonusDef bonus)
    {
        string? effect = string.IsNullOrEmpty(bonus.EffectKey) ? null : Loc.TOr(EffectKeys.DescKey(bonus.EffectKey), null);
        string? own = Loc.TOr(bonus.DescKey.Length > 0 ? bonus.DescKey : $"set.{set.Id}.bonus{bonus.Pieces}", null);
        var parts = bonus.Mods.Select(MetaText.FormatMod);
        if (!string.IsNullOrEmpty(bonus.EffectKey))
            parts = parts.Append(Loc.T("ui.meta.set.special_effect"));

        // The effect's text wins over the bonus's own, and the list of mods is used only when both
        // are missing. A bonus with no words at all reads as a dash.
        return new[] { effect, own, string.Join(", ", parts) }.FirstOrDefault(words => !string.IsNullOrEmpty(words)) ?? "—";
    }
}
