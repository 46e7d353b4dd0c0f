/*
 * Builds the forge panel's widgets and keeps them in fields that the refresh code fills later.
 * BuildContent lays out the tab strip, then hands the box of each block to its own method: picker,
 * anvil, scrap and embers. Nothing here reads the inventory, so the changing texts start empty.
 * Presses lead back into the panel: a picker cell calls Pick, the upgrade button StartUpgrade, a
 * scrap row AskToSalvage, an ember row ChooseLegend, and the hammer is given OnBlow.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

// Three columns: what there is to forge, the anvil, and the scrap above the embers.
public sealed partial class ForgePanel
{
    private const float TabsHeight = 18f;
    /// <summary>
    /// Sized for six rows: the caption's 17 and the 4 at the bottom leave 121, and six rows of 17
    /// with five gaps of 2 take 112. A seventh row would need 131 and no longer fit. The embers box
    /// starts 4 below this height.
    /// </summary>
    private const float ScrapHeight = 142f;
    private const float CellSize = 26f;

    /// <summary>
    /// BuildScrap only appends to this list, so the content has to be built once; a second build
    /// would leave the old rows in it beside the new ones.
    /// </summary>
    private readonly List<ScrapRow> m_ScrapRows = [];

    private ScrollView m_PickerScroll = null!;
    private HubViewPool<HubItemCell> m_PickerCells = null!;
    private CanvasText m_PickerEmpty = null!;

    private CanvasText m_NothingOnAnvil = null!;
    private UIRect m_OnAnvil = null!;
    private Image m_Anvil = null!;
    private ForgeHammer m_Hammer = null!;
    private HubItemCell m_Slot = null!;
    private CanvasText m_Name = null!;
    private CanvasText m_Levels = null!;
    private CanvasText m_Mods = null!;
    private CanvasText m_Chance = null!;
    private CanvasText m_Risk = null!;
    private UIRect m_Prices = null!;
    private CanvasText m_GoldPrice = null!;
    private Image m_ShardIcon = null!;
    private CanvasText m_ShardPrice = null!;
    private Button m_Upgrade = null!;

    private HubViewPool<EmberRow> m_EmberRows = null!;
    private CanvasText m_EmbersEmpty = null!;

    protected override void BuildContent(UIRect content)
    {
        // Both anchors lie on the top edge, which gives the strip no height of its own; the
        // negative bottom padding pulls it down by 18. The body then starts at 22, which leaves a
        // gap of 4.
        InventoryPanel.AddSmithTabs(content, PanelId).Stretch(Vector2.Up, new(0.55f, 1f), new Padding(0f, 0f, Top: 0f, Bottom: -TabsHeight));
        var body = UIKit.Rect(content, "Body").Stretch(new Padding(0f, 0f, Top: TabsHeight + 4f, Bottom: 0f));
        BuildPicker(HubUI.Box(body, "Picker").Rect.Stretch(Vector2.Zero, new(0.33f, 1f), default));
        BuildAnvil(HubUI.Box(body, "Anvil").Rect.Stretch(new(0.33f, 0f), new(0.67f, 1f), new Padding(4f, 0f, 0f, 0f)));
        var right = UIKit.Rect(body, "Right").Stretch(new(0.67f, 0f), Vector2.One, new Padding(4f, 0f, 0f, 0f));
        BuildScrap(HubUI.Band(HubUI.Box(right, "Scrap"), 0f, ScrapHeight).Rect);
        BuildEmbers(HubUI.Box(right, "Embers").Rect.Stretch(new Padding(0f, 0f, Top: ScrapHeight + 4f, Bottom: 0f)));
    }

    private void BuildPicker(UIRect column)
    {
        HubUI.BoxCaption(column, "ui.hub.forge.choose");
        var area = UIKit.Rect(column, "Items").Stretch(new Padding(4f, 4f, Top: 18f, Bottom: 4f));
        var grid = UIKit.ScrollList(area, out m_PickerScroll);
        UIKit.Grid(grid, new(CellSize, CellSize), new(3f, 3f), padding: 2f).Alignment = TextAnchor.UpperLeft;
        // The pool reuses cells for other items, so the press reads cell.Item at that moment; an
        // item captured here would go stale.
        m_PickerCells = new HubViewPool<HubItemCell>(
            () => new HubItemCell(grid, CellSize, cell => Pick(cell.Item)), static cell => cell.Root.SceneObject);
        m_PickerEmpty = UIKit.LocText(area, "ui.hub.inventory.empty", 10f, UITheme.TextDim);
    }

    private void BuildAnvil(UIRect column)
    {
        HubUI.BoxCaption(column, "ui.hub.forge.upgrade", TextAlignment.Center);
        var heat = new Color(1f, 0.45f, 0.15f, 0.18f);
        var glow = UIKit.Image(column, "ui.circle", heat, name: "Glow");
        glow.PreservesAspect = false;
        glow.Rect.Place(new(0.5f, 1f), new(110f, 84f), new(0f, -58f), Vector2.Half);
        HubPulse.On(glow, speed: 2.2f, minAlpha: 0.5f, scale: 0.04f).Set(active: true, heat);

        m_Anvil = UIKit.Image(column, "prop.anvil", name: "AnvilPicture");
        m_Anvil.Rect.Place(new(0.5f, 1f), new(54f, 42f), new(0f, -74f), Vector2.Half);
        m_Slot = new HubItemCell(column, 34f);
        m_Slot.Root.Place(new(0.5f, 1f), new(34f, 34f), new(0f, -38f), Vector2.Half);

        // The hammer lies in its picture with the head to the right; the hand is at the right of the anvil.
        var hand = UIKit.Rect(column, "Hand").Place(new(0.5f, 1f), Vector2.Zero, new(44f, -64f), Vector2.Half);
        // The hand is a point without size, and the pivot at a tenth of the picture's width puts
        // the end of the handle on it. Scale and rotation therefore turn the hammer around the
        // grip and not around its middle.
        var hammer = UIKit.Image(hand, "weapon.hammer", name: "Hammer").Rect.Place(Vector2.Half, new(34f, 22f), Vector2.Zero, new(0.1f, 0.5f));
        hammer.Scale = new(-1f, 1f);
        hammer.Rotation = -90f;
        // The hammer gets the hand and not the picture, so a movement of the hand carries the
        // picture along and leaves its own mirroring and rotation alone.
        m_Hammer = new ForgeHammer(hand, OnBlow);

        // This area and the hint below fill nearly the same space under the anvil and would
        // overlap if both were active.
        BuildUpgrade(UIKit.Rect(column, "OnAnvil").Stretch(new Padding(6f, 6f, Top: 98f, Bottom: 4f)));
        m_NothingOnAnvil = UIKit.LocText(column, "ui.hub.forge.pick_hint", 10f, UITheme.TextDim, name: "NothingOnAnvil");
        m_NothingOnAnvil.Rect.Stretch(new Padding(8f, 8f, Top: 100f, Bottom: 8f));
    }

    /// <summary>
    /// Heights are spent from both ends. Name and levels take the top 30; from the bottom come the
    /// button with 22, a gap of 4 and the prices with 14, which make the 40 that Odds keeps free.
    /// Whoever changes one of these heights must change the padding of Odds too.
    /// </summary>
    private void BuildUpgrade(UIRect area)
    {
        m_OnAnvil = area;
        m_Name = HubUI.Band(UIKit.FitLine(HubUI.Line(area, "", 10f, align: TextAlignment.Center, name: "Name"), min: 7f)!, 0f, 12f);
        m_Levels = HubUI.Band(HubUI.Number(area, "", 16f, align: TextAlignment.Center, name: "Levels"), 12f, 30f);

        // A phone's safe area leaves less height: what is read before the blow shares it, above the price.
        var odds = UIKit.Rect(area, "Odds").Stretch(new Padding(0f, 0f, Top: 31f, Bottom: 40f));
        UIKit.VLayout(odds, spacing: 1f, padding: 0f, controlHeight: true);
        m_Mods = UIKit.FitBlock(UIKit.Text(odds, "", 8f, UITheme.TextDim, TextAlignment.Top, "Mods"), min: 6f)!;
        // The three texts prefer 68, 13 and 20, which is 103 with the two gaps, and can shrink to
        // 44, 13 and 8, which is 67. Height beyond that goes to the mods, which alone are
        // flexible.
        UIKit.Layout(m_Mods, prefH: 68f, flexH: 1f).MinHeight = 44f;
        m_Chance = UIKit.FitLine(HubUI.Line(odds, "", 10f, align: TextAlignment.Center, name: "Chance"), min: 7f)!;
        UIKit.Layout(m_Chance, prefH: 13f).MinHeight = 13f;
        m_Risk = UIKit.FitBlock(UIKit.Text(odds, "", 8f, UITheme.TextDim, TextAlignment.Top, "Risk"), min: 6f)!;
        UIKit.Layout(m_Risk, prefH: 20f).MinHeight = 8f;

        // Must be assigned before the first AddIcon, which uses it as the parent. The layout
        // places children in the order they are created, so each icon has to come right before its
        // number.
        m_Prices = HubUI.BottomStrip(area, "Prices", height: 14f, fromBottom: 26f);
        UIKit.HLayout(m_Prices, spacing: 3f, padding: 0f, controlWidth: true);
        AddIcon(CurrencyType.Gold);
        m_GoldPrice = HubUI.Number(m_Prices, "", 10f, name: "Gold");
        UIKit.Layout(UIKit.Rect(m_Prices, "Gap"), prefW: 8f);
        m_ShardIcon = AddIcon(CurrencyType.Shards);
        m_ShardPrice = HubUI.Number(m_Prices, "", 10f, name: "Shards");

        m_Upgrade = UIKit.Button(area, "", StartUpgrade, ButtonStyle.Primary, 12f, "Upgrade");
        m_Upgrade.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(4f, 4f, Top: -22f, Bottom: 0f));
    }

    private Image AddIcon(CurrencyType currency)
    {
        var icon = HubUI.Icon(m_Prices, HubUI.CurrencyIcon(currency), 10f);
        icon.Color = HubUI.CurrencyColor(currency);
        return icon;
    }

    private void BuildScrap(UIRect block)
    {
        HubUI.BoxCaption(block, "ui.hub.forge.bulk");
        var rows = UIKit.Rect(block, "Rows").Stretch(new Padding(5f, 5f, Top: 17f, Bottom: 4f));
        UIKit.VLayout(rows, spacing: 2f, padding: 0f, controlHeight: true);
        // The order here is the order on screen. The null at the end makes the row that covers all
        // rarities together.
        foreach (Rarity? rarity in new Rarity?[] { Rarity.Common, Rarity.Uncommon, Rarity.Rare, Rarity.Epic, Rarity.Legendary, null })
            m_ScrapRows.Add(new ScrapRow(rows, rarity, AskToSalvage));
    }

    private void BuildEmbers(UIRect block)
    {
        HubUI.BoxCaption(block, "ui.hub.forge.ember");
        var area = UIKit.Rect(block, "Lords").Stretch(new Padding(4f, 4f, Top: 17f, Bottom: 4f));
        var list = HubUI.VScroll(area, out _, spacing: 2f, padding: 1f);
        m_EmberRows = new HubViewPool<EmberRow>(() => new EmberRow(list, row => ChooseLegend(row)), static row => row.Root.SceneObject);
        m_EmbersEmpty = UIKit.LocText(area, "ui.hub.forge.ember_empty", 8f, UITheme.TextDim);
    }
}
