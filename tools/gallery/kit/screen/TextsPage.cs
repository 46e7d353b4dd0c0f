/*
 * Shows text under the conditions that tend to spoil it: several fonts and sizes, shadows and
 * glows on dark and light grounds, lines too long for their boxes, and formatted or mixed-script
 * words. Build places four areas and gives each to a static method that adds its labels once. The
 * texts come from the game's own tables where it has them, so they change with the language.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>The three fonts, their effects, and what becomes of texts that are too long.</summary>
internal sealed class TextsPage : KitPage
{
    protected override void Build()
    {
        BuildHeadings(At(UIKit.Panel(Root).Rect, 8f, 6f, 309f, 190f));
        BuildEffects(Cell(Root, 8f, 202f, 309f, 126f));
        BuildFits(Section(Say("Too long", "Не влезает"), 323f, 6f, 309f, 158f));
        BuildWords(Section(Say("Words", "Слова"), 323f, 170f, 309f, 158f));
    }

    private static void BuildHeadings(UIRect panel)
    {
        UIKit.Title(Cell(panel, 14f, 14f, 281f, 30f), Loc.T("ui.core.results.victory"));
        CoreWidgets.Header(Cell(panel, 14f, 48f, 281f, 22f), Loc.T("ui.core.boon.title"), 16f, UITheme.Gold);
        // Accented Latin and Cyrillic capitals in one line show whether the header font has the
        // glyphs and leaves room for the marks.
        CoreWidgets.Header(Cell(panel, 14f, 78f, 281f, 18f), "ÁÀÂÄÃ ÑÇĞİŞ ЁЙ ÉÌÔÜ", 12f, UITheme.Text);
        CoreWidgets.Divider(panel, UITheme.EmberDark, width: 240f, y: -8f);

        var sizes = Cell(panel, 14f, 108f, 281f, 70f);
        UIKit.VLayout(sizes, spacing: 3f, padding: 0f, TextAnchor.MiddleCenter, controlHeight: true);
        foreach (float size in new[] { 12f, 10f, 8f, 7f })
            UIKit.LocText(sizes, "ui.core.title.subtitle", size);
        CoreWidgets.Label(sizes, "0123456789 +12% ×3", 10f, UITheme.Gold, numbers: true);
    }

    private static void BuildEffects(UIRect area)
    {
        // The coloured part shows how each effect treats text that carries its own colour.
        string words = Loc.T("ui.core.title.subtitle") + " " + CoreText.Colorize("+25", UITheme.Good);
        // One dark and one light ground, since a shadow that reads on one may vanish on the other.
        // The second sheet ends at 157 + 152 = 309, the full width of the area.
        foreach (var (column, ground) in new[] { Color.FromRgb(0x3A3450), Color.FromRgb(0x9A8468) }.Index())
        {
            var sheet = CoreWidgets.Solid(Cell(area, column * 157f, 0f, 152f, 126f), ground).Rect;
            UIKit.Frame(sheet, UITheme.TextDark);
            UIKit.Text(Cell(sheet, 6f, 6f, 140f, 28f), words, 10f);
            CoreTextFx.DropShadow(UIKit.Text(Cell(sheet, 6f, 35f, 140f, 28f), words, 10f), Shadow);
            CoreTextFx.Glow(UIKit.Text(Cell(sheet, 6f, 64f, 140f, 28f), words, 10f), Shadow, UITheme.Veyl, outlineWidth: 0.25f);
            CoreTextShadow.Attach(UIKit.Text(Cell(sheet, 6f, 93f, 140f, 28f), words, 10f), Shadow, UITheme.EmberDark);
        }
    }

    private static void BuildFits(UIRect panel)
    {
        string line = Loc.T("ui.core.levelup.point");
        UIKit.FitLine(Boxed(32f, 18f, Say("Shrinks", "Сжимается"), $"{Loc.T("ui.core.results.level_up")} {line}"), 6f);
        // Wrapping is off and no fit is applied, so the doubled line keeps its size and runs out
        // of room.
        Boxed(54f, 18f, Say("Ends early", "Обрывается"), line + " " + line).Wraps = false;
        UIKit.FitBlock(Boxed(76f, 44f, Say("Wraps, shrinks", "Переносится"), CoreText.Tip(2) + " " + CoreText.Tip(3)), 6f);
        // Escaped, so the tags in the name appear as characters instead of changing the size and
        // weight of the text.
        Boxed(124f, 18f, Say("A player's name", "Имя игрока"), RichText.Escape("<size=90>X<b>"));

        CanvasText Boxed(float y, float height, string caption, string words)
        {
            Caption(Cell(panel, 16f, y, 100f, height), caption);
            var text = UIKit.Text(UIKit.Panel(Cell(panel, 120f, y, 173f, height), dark: true).Rect, words, 10f);
            // The box is stretched to its padding before it is returned, so the fit calls above
            // measure the final space: 165 by 14 in a box of 173 by 18.
            text.Rect.Stretch(Padding.Symmetric(4f, 2f));
            return text;
        }
    }

    private static void BuildWords(UIRect panel)
    {
        // The weapon must accept the option that the roll below carries, so both use the same key.
        // First throws if no weapon fits.
        var weapon = ContentDB.Weapons.All.First(row => ContentDB.WeaponOptions["bouncing"].Fits(row));
        var roll = new WeaponInstance { DefId = weapon.Id, Rarity = Rarity.Epic, OptionKey = "bouncing", Upgrade = 3 };
        string[] lines =
        [
            CoreText.Colorize(CoreText.Name(roll.Resolved), CoreText.RarityColor(roll.Rarity)),
            CoreText.FormatMod(StatMod.Pct(StatType.Damage, 0.075f)),
            CoreText.Colorize(CoreText.ItemTag(ContentDB.Items.All.First(item => item.IsExclusive), Rarity.Mythic), CoreText.RiftColor),
            $"{CoreText.RecordName("fastest_win_s")}: {CoreText.Clock(3723f)}",
            CoreText.Upper(Loc.T("ui.core.act_floor", RunMath.Roman(7), 3)),
            string.Join("  ", Loc.NativeNames.TakeLast(2)) + "  骨 直",
        ];

        var column = Cell(panel, 16f, 32f, 277f, 112f);
        UIKit.VLayout(column, spacing: 6f, padding: 0f, TextAnchor.MiddleLeft, controlHeight: true);
        foreach (string line in lines)
            CoreWidgets.Label(column, line, 10f, UITheme.Text, TextAlignment.Left);
    }
}
