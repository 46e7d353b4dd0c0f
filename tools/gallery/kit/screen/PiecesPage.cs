/*
 * Fills four panels with gauges, slots, frames and shapes, each in the sizes and states worth
 * comparing. Build makes the sections and passes each to one method, and just the slots need the
 * page itself, for Screen.Echo. Much of the layout is computed from enum values and catalogue
 * positions, so a change to those enums or to the number of items can move things or break an
 * index. The page is built once and ticks none of its bars.
 */
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>Bars, rings, slots, frames and shapes.</summary>
internal sealed class PiecesPage : KitPage
{
    protected override void Build()
    {
        BuildGauges(Section(Say("Gauges", "Шкалы"), 8f, 6f, 309f, 158f));
        BuildSlots(Section(Say("Slots", "Ячейки"), 323f, 6f, 309f, 158f));
        BuildFrames(Section(Say("Frames", "Рамки"), 8f, 170f, 309f, 158f));
        BuildShapes(Section(Say("Shapes", "Фигуры"), 323f, 170f, 309f, 158f));
    }

    private static void BuildGauges(UIRect panel)
    {
        var hurt = UIKit.CreateBar(Cell(panel, 16f, 34f, 135f, 14f), UITheme.Health, withLabel: true);
        hurt.Set(0.8f, instant: true);
        // The first Set jumps to 0.8 and this one drops without instant, so the bar has a loss to
        // show. The label is written by hand to match: 0.55 * 500 = 275.
        hurt.Set(0.55f);
        hurt.Label!.Text = "275/500";
        UIKit.CreateBar(Cell(panel, 158f, 34f, 135f, 14f), UITheme.Good, withLabel: true).Label!.Text = "100%";
        UIKit.CreateBar(Cell(panel, 16f, 52f, 135f, 10f), UITheme.Energy).Set(0.45f, instant: true);
        UIKit.CreateBar(Cell(panel, 158f, 52f, 135f, 10f), UITheme.Shield).Set(0.1f, instant: true);
        UIKit.CreateBar(Cell(panel, 16f, 66f, 135f, 7f), UITheme.Xp).Set(0.8f, instant: true);
        UIKit.CreateBar(Cell(panel, 158f, 66f, 135f, 7f), UITheme.Xp).Set(0f, instant: true);

        // The same four shares drive a ring and a cooldown shade, to compare empty, partial and
        // full. Column 2 runs its ring anticlockwise. Four columns end at 16 + 3 * 35 + 30 = 151,
        // level with the bars above.
        foreach (var (column, share) in new[] { 0f, 0.28f, 0.7f, 1f }.Index())
        {
            var ring = Cell(panel, 16f + column * 35f, 82f, 30f, 30f);
            CoreWidgets.CreateRing(ring, 30f, Shadow, column % 2 == 0 ? UITheme.Gem : UITheme.Ember, clockwise: column != 2).Set(share);

            var skill = Cell(panel, 158f + column * 35f, 82f, 30f, 30f);
            CoreWidgets.SpriteImage(skill, CoreSprites.Circle, UITheme.EmberDark, "Disc");
            UIKit.PixelFit(UIKit.Image(skill, "ui.btn_skill"), Vector2.Zero, inset: 4f);
            // Made after the disc and the icon so that it covers both.
            CoreWidgets.CooldownShade(skill, 30f).FillAmount = share;
        }

        UIKit.CurrencyPill(Cell(panel, 16f, 124f, 68f, 16f), "ui.icon_gold", "12.3K", UITheme.Gold);
        UIKit.CurrencyPill(Cell(panel, 86f, 124f, 68f, 16f), "ui.icon_gem", "135", UITheme.Gem);
        UIKit.CurrencyPill(Cell(panel, 158f, 124f, 68f, 16f), "ui.icon_shard", "48", UITheme.Shield);
        UIKit.CurrencyPill(Cell(panel, 228f, 124f, 68f, 16f), "ui.icon_embers", "7", UITheme.Ember);
    }

    private void BuildSlots(UIRect panel)
    {
        var items = ContentDB.Items.All;
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var cell = Cell(panel, 14f + (int)rarity * 47f, 32f, 46f, 32f);
            // Rarity value r takes item 9 * r, so the catalogue needs more than nine times the
            // highest value. Value 2 reads item 18 and stands at x = 14 + 2 * 47 = 108.
            var icon = CoreSprites.Try(items[(int)rarity * 9].IconKey);
            CoreWidgets.RaritySlot(cell, 32f, icon, CoreText.RarityColor(rarity), onClick: Screen.Echo(CoreText.RarityName(rarity)));
            UIKit.FitLine(Caption(Cell(cell, 1f, 34f, 44f, 9f), CoreText.RarityName(rarity), TextAlignment.Center), 6f);
        }

        var shelf = UIKit.ScrollList(Cell(panel, 16f, 86f, 277f, 56f), out _, vertical: false);
        var row = UIKit.HLayout(shelf, spacing: 5f, padding: 2f, TextAnchor.MiddleLeft);
        // Slots keep their own heights; otherwise the row would level the sizes this shelf is
        // meant to show.
        row.ControlsHeight = false;
        UIKit.CreateSlot(shelf, 32f, Screen.Echo("Empty slot"));
        // With the empty slot these sizes add up to 325, and nine gaps and the padding make 374,
        // more than the 277 in view, so the shelf scrolls.
        foreach (var (index, size) in new[] { 52f, 44f, 36f, 28f, 22f, 15f, 32f, 32f, 32f }.Index())
        {
            // Counts back from the end in steps of five: the last item, then the sixth from the
            // end, up to the 41st, so at least 41 items are needed.
            var item = items[^(1 + index * 5)];
            var slot = CoreWidgets.RaritySlot(shelf, size, CoreSprites.Try(item.IconKey), RarityColors.Set, index is 1 or 3 ? "12" : null);
            // Together with the count above, index 1 has a count, index 2 a badge and index 3
            // both.
            slot.NewBadge.Enabled = index is 2 or 3;
        }
    }

    private static void BuildFrames(UIRect panel)
    {
        Caption(UIKit.Panel(Cell(panel, 16f, 34f, 66f, 48f)).Rect, Say("Panel", "Панель"), TextAlignment.Center);
        Caption(UIKit.Panel(Cell(panel, 86f, 34f, 66f, 48f), dark: true).Rect, Say("Dark", "Тёмная"), TextAlignment.Center);
        // The card is 1 smaller on each side than the 66 by 48 places of its neighbours.
        Caption(CoreWidgets.Card(Cell(panel, 157f, 35f, 64f, 46f), UITheme.Xp).Rect, Say("Card", "Карта"), TextAlignment.Center);
        Caption(UIKit.Frame(Cell(panel, 226f, 34f, 66f, 48f), UITheme.Gold).Rect, Say("Frame", "Рамка"), TextAlignment.Center);
        CoreWidgets.Divider(panel, UITheme.Gold, width: 276f, y: -14f);

        foreach (var (column, side) in new[] { 20f, 12f, 6f }.Index())
        {
            var size = new Vector2(side, side);
            // Taking side from 126 lines up the lower edges: the tops are 106, 114 and 120. The
            // left set goes through FitSlice and the right one through FitFrame with half the
            // side, the most that two opposite borders can each take.
            UIKit.FitSlice(UIKit.Panel(Cell(panel, 16f + column * 26f, 126f - side, side, side), dark: true), size);
            UIKit.FitFrame(UIKit.Frame(Cell(panel, 158f + column * 26f, 126f - side, side, side), UITheme.Gem), side / 2f);
        }

        Caption(Cell(panel, 16f, 130f, 135f, 12f), Say("Borders cut to size", "Края обрезаны"));
        Caption(Cell(panel, 158f, 130f, 135f, 12f), Say("Borders thinned to size", "Края утончены"));
    }

    private static void BuildShapes(UIRect panel)
    {
        foreach (var kind in Enum.GetValues<CoreSprites.Kind>())
        {
            // The enum value is the column, so the kinds must count up from 0 without gaps to
            // stand side by side.
            var ground = UIKit.Panel(Cell(panel, 15f + (int)kind * 35f, 34f, 33f, 33f), dark: true).Rect;
            CoreWidgets.SpriteImage(ground, CoreSprites.Generated(kind), UITheme.Ember, kind.ToString()).Rect.Stretch(4.5f);
        }

        foreach (var (column, hero) in ContentDB.Classes.All.Index())
        {
            var figure = CoreWidgets.SpriteImage(panel, CoreSprites.Character(hero.SpriteSet), Color.White, hero.Id);
            At(figure.Rect, 16f + column * 47f, 72f, 42f, 56f);
            // Fits the figure within the rect it already has, so At must come first. A sixth hero
            // would end at 293; a seventh would pass the panel's 309.
            UIKit.PixelFitInPlace(figure);
        }

        var palette = Cell(panel, 16f, 132f, 277f, 10f);
        UIKit.HLayout(palette, spacing: 1f, padding: 0f, controlWidth: true);
        // Reads the palette by reflection: every public field of UITheme must be a static Color,
        // or GetValue or the cast throws. A new colour appears here by itself, and equal flexW
        // shares the strip evenly.
        foreach (var color in typeof(UITheme).GetFields())
            UIKit.Layout(UIKit.Solid(palette, (Color)color.GetValue(null)!, color.Name), flexW: 1f);
    }
}
