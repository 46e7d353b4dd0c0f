/*
 * Builds the alchemist's panel once: the flask with its two upgrade rows to the left, the
 * scrolling book of potions to the right. BuildContent splits the content in half and hands each
 * half to its own method. These fill the fields that Refresh and Buy use later, so BuildContent
 * has to run before either of them. Nothing is given its values here; texts start empty and the
 * pips get their colours on the first refresh.
 */
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

// The flask to the left, and the book of potions to the right.
public sealed partial class AlchemistPanel
{
    private Image m_Flask = null!;
    private CanvasText m_FlaskDesc = null!;
    private FlaskRow m_Charges = null!;
    private FlaskRow m_Potency = null!;
    private HubViewPool<PotionRow> m_Potions = null!;
    private CanvasText m_NoPotions = null!;

    protected override void BuildContent(UIRect content)
    {
        BuildFlask(HubUI.Box(content, "Flask").Rect.Stretch(Vector2.Zero, new(0.5f, 1f), default));
        BuildBook(HubUI.Box(content, "Book").Rect.Stretch(new(0.5f, 0f), Vector2.One, new Padding(6f, 0f, 0f, 0f)));
    }

    private void BuildFlask(UIRect column)
    {
        // One press buys, and whoever still presses what turned the pages of her talk has not chosen yet.
        column.Add<UIPadOpenChoice>().From = column;
        HubUI.BoxCaption(column, "ui.hub.alchemist.flask", TextAlignment.Center);
        var warmth = new Color(1f, 0.35f, 0.25f, 0.22f);
        var glow = UIKit.Image(column, "ui.circle", warmth, name: "Glow");
        // The light and the flask share one anchor and one offset, so the light of 84 stays
        // centred on the picture of 44. Move both together.
        glow.Rect.Place(new(0.5f, 1f), new(84f, 84f), new(0f, -60f), Vector2.Half);
        HubPulse.On(glow, speed: 1.8f, minAlpha: 0.5f, scale: 0.08f).Set(active: true, warmth);
        m_Flask = UIKit.Image(column, "item.flask_big_red", name: "FlaskPicture");
        m_Flask.Rect.Place(new(0.5f, 1f), new(44f, 44f), new(0f, -60f), Vector2.Half);
        m_FlaskDesc = HubUI.Band(UIKit.FitBlock(UIKit.Text(column, "", 8f, UITheme.TextDim, TextAlignment.Top, "Desc"), min: 6f)!, 102f, 132f, side: 10f);

        m_Charges = new FlaskRow(
            HubUI.TopStrip(column, "Charges", height: 54f, fromTop: 138f, sidePad: 10f), FlaskUpgrade.Charges, "ui.hub.alchemist.charges_title",
            row => Buy(row, "ui.hub.alchemist.charge_up", UITheme.Health));
        // The first charge is there without buying, so one pip is owned from the start. Refresh
        // adds the same 1 to the level, and the two must agree.
        m_Charges.AddPips("item.flask_red", new(16f, 16f), Color.White, owned: 1);
        m_Potency = new FlaskRow(
            HubUI.TopStrip(column, "Potency", height: 54f, fromTop: 198f, sidePad: 10f), FlaskUpgrade.Potency, "ui.hub.alchemist.potency_title",
            row => Buy(row, "ui.hub.alchemist.potency_up", UITheme.Ember));
        // Potency has no free step, so at level 0 no pip is lit.
        m_Potency.AddPips("ui.bar_fill", new(22f, 8f), UITheme.Ember, owned: 0);
    }

    private void BuildBook(UIRect column)
    {
        HubUI.BoxCaption(column, "ui.hub.alchemist.codex");
        var area = UIKit.Rect(column, "Potions").Stretch(new Padding(4f, 4f, Top: 20f, Bottom: 4f));
        var list = HubUI.VScroll(area, out _, spacing: 2f);
        m_Potions = new HubViewPool<PotionRow>(() => new PotionRow(list), static row => row.Root.SceneObject);
        // It stands in the area and not in the list, and Refresh shows it only while the pool has
        // no rows.
        m_NoPotions = UIKit.LocText(area, "ui.hub.alchemist.codex_empty", 10f, UITheme.TextDim);
    }
}
