/*
 * Builds the fixed parts of the panel once and keeps them in fields for the Show methods to fill.
 * BuildContent lays out the tabs and three boxes, then BuildWorn, BuildBag and BuildDetail each
 * fill one. Most texts start empty, because their content depends on the hero, the bag or the
 * choice. Positions are taken from an anchor corner, with negative y leading down from the top.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

// Three columns: the hero with the worn gear, the bag, and the chosen item.
public sealed partial class InventoryPanel
{
    private const float TabsHeight = 18f;
    /// <summary>
    /// The column edges are fractions of the body width. Each column begins where the one before
    /// ends, so moving an edge resizes both neighbours.
    /// </summary>
    private const float WornEnd = 0.36f;
    private const float BagEnd = 0.68f;
    private const float CellSize = 26f;
    /// <summary>
    /// Measured from the top of the column. The ring is 68 high, so it reaches from -34 to -102,
    /// and the feet at -91 stand inside it.
    /// </summary>
    private const float RingMiddle = -68f;

    // All stand on the same ground inside the ring, with a tall hat or a bare head.
    private const float FeetInRing = -91f;
    /// <summary>
    /// The height used to place the image, whose box is taller, at 84.
    /// </summary>
    private const float HeroHeight = 60f;

    /// <summary>
    /// Filled by BuildWorn and not empty afterwards, which PlaceOf needs for its fallback.
    /// </summary>
    private readonly List<WornPlace> m_WornPlaces = [];
    private readonly List<StatLine> m_Stats = [];
    /// <summary>
    /// This and the fields below that start as null! are set while BuildContent runs, so nothing
    /// may use them earlier.
    /// </summary>
    private UIRect m_Tabs = null!;
    private UIRect m_Body = null!;

    private HubAnimImage m_Hero = null!;
    private HubPulse m_HeroGlow = null!;
    private CanvasText m_GearPower = null!;
    private CanvasText m_Sets = null!;

    private Button m_FilterButton = null!;
    private Button m_OrderButton = null!;
    private CanvasText m_Count = null!;
    private CanvasText m_BagEmpty = null!;
    private ScrollView m_BagScroll = null!;
    private HubViewPool<HubItemCell> m_BagCells = null!;
    private HubViewPool<Image> m_EmptyPlaces = null!;

    private UIRect m_NothingChosen = null!;
    private CanvasText m_Pick = null!;
    private CanvasText m_TooFull = null!;
    private UIRect m_Detail = null!;
    private HubItemCell m_DetailCell = null!;
    private CanvasText m_Head = null!;
    private CanvasText m_WornBy = null!;
    private CanvasText m_Text = null!;
    private ScrollView m_TextScroll = null!;
    private Button m_Equip = null!;
    private Button m_Lock = null!;
    private HubCostButton m_Salvage = null!;
    private Button m_ToForge = null!;

    protected override void BuildContent(UIRect content)
    {
        // Both anchors lie on the top edge, so a negative bottom padding gives the height: the
        // strip reaches 18 below the top.
        m_Tabs = AddSmithTabs(content, PanelId).Stretch(Vector2.Up, new(0.55f, 1f), new Padding(0f, 0f, Top: 0f, Bottom: -TabsHeight));
        m_Body = UIKit.Rect(content, "Body");
        BuildWorn(HubUI.Box(m_Body, "Equipment").Rect.Stretch(Vector2.Zero, new(WornEnd, 1f), default));
        BuildBag(HubUI.Box(m_Body, "Bag").Rect.Stretch(new(WornEnd, 0f), new(BagEnd, 1f), new Padding(4f, 0f, 0f, 0f)));
        BuildDetail(HubUI.Box(m_Body, "Detail").Rect.Stretch(new(BagEnd, 0f), Vector2.One, new Padding(4f, 0f, 0f, 0f)));
    }

    private void BuildWorn(UIRect column)
    {
        HubUI.BoxCaption(column, "ui.hub.inventory.equipment");
        InRing(UIKit.Image(column, "ui.eta.black_big_circle_box_with_border", name: "HeroRing"), new(68f, 68f));
        // The glow shares the ring's middle through InRing but is 10 smaller, which leaves the
        // border uncovered.
        m_HeroGlow = HubPulse.On(InRing(UIKit.Image(column, "ui.circle", s_Glow, name: "HeroGlow"), new(58f, 58f)));
        var shadow = CoreWidgets.SpriteImage(column, CoreSprites.Circle, Color.Black.WithAlpha(0.4f), "HeroShadow", preserveAspect: false);
        shadow.Rect.Place(new(0.5f, 1f), new(30f, 6f), new(0f, FeetInRing), Vector2.Half);
        var hero = CoreWidgets.SpriteImage(column, null, Color.White, "Hero");
        // The middle of the image sits half the hero height above the feet: -91 + 30 = -61.
        hero.Rect.Place(new(0.5f, 1f), new(56f, 84f), new(0f, FeetInRing + HeroHeight / 2f), Vector2.Half);
        m_Hero = HubAnimImage.On(hero);

        // A slot missing from both lists would have no cell, and PlaceOf would answer with the
        // first place, the helm.
        GearSlot[] left = [GearSlot.Helm, GearSlot.Armor, GearSlot.Gloves, GearSlot.Boots], right = [GearSlot.Ring, GearSlot.Amulet];
        foreach (var (row, slot) in left.Index())
            m_WornPlaces.Add(BuildWornPlace(column, slot, row, Vector2.Up));
        foreach (var (row, slot) in right.Index())
            m_WornPlaces.Add(BuildWornPlace(column, slot, row, Vector2.One));

        m_GearPower = UIKit.FitLine(HubUI.Line(column, "", 10f, UITheme.Gold, TextAlignment.Right, "GearPower"), min: 7f)!;
        // Hung from the top edge: 118 to 130 below it, so the line is 12 high and ends 2 above the
        // stats.
        m_GearPower.Rect.Stretch(new(0.38f, 1f), Vector2.One, new Padding(0f, 8f, Top: 118f, Bottom: -130f));
        BuildStats(UIKit.Rect(column, "Stats").Stretch(new Padding(6f, 6f, Top: 132f, Bottom: 22f)));
        m_Sets = UIKit.FitBlock(UIKit.Text(column, "", 8f, RarityColors.Set, TextAlignment.BottomLeft, "Sets"), min: 6f)!;
        // Hung from the bottom edge instead: from 3 to 21 above it, just under the stats, which
        // stop at 22.
        m_Sets.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(8f, 8f, Top: -21f, Bottom: 3f));
    }

    /// <summary>
    /// Gives ring and glow one shared middle, whatever their size, and returns the image so that
    /// calls can be chained.
    /// </summary>
    private static Image InRing(Image image, Vector2 size)
    {
        image.Rect.Place(new(0.5f, 1f), size, new(0f, RingMiddle), Vector2.Half);
        return image;
    }

    private WornPlace BuildWornPlace(UIRect column, GearSlot slot, int row, Vector2 corner)
    {
        // Offsets are mirrored at the right edge so that they lead inwards. Each row is 29 further
        // down: row 0 starts at 18, row 3 at 18 + 3 * 29 = 105.
        float side = corner.X > 0f ? -1f : 1f, top = 18f + row * (CellSize + 3f);
        // The cell needs its callback before the place exists. The lambda captures the variable,
        // which is assigned on return, so a later press finds the finished place.
        WornPlace place = null!;
        var cell = new HubItemCell(column, CellSize, _ => ChooseWorn(place));
        cell.Root.Place(corner, new(CellSize, CellSize), new(6f * side, -top));
        var label = UIKit.FitLine(HubUI.Line(column, "", 8f, align: side > 0f ? TextAlignment.Left : TextAlignment.Right, name: "Slot"), min: 6f)!;
        // 35 is the margin of 6, the cell of 26 and a gap of 3. Going 8 down centers the label of
        // 10 beside the cell of 26.
        label.Rect.Place(corner, new(46f, 10f), new(35f * side, -top - 8f));
        return place = new WornPlace(slot, cell, label);
    }

    private void BuildStats(UIRect area)
    {
        UIKit.Grid(area, new(96f, 14f), new(10f, 0f), padding: 0f).Alignment = TextAnchor.UpperLeft;
        // The band test below also counts on two columns, so change both together.
        area.Add<HubGridFit>().Columns = 2;
        foreach (var (index, stat) in s_ShownStats.Index())
        {
            var line = UIKit.Rect(area, "Stat");
            // index / 2 is the row, and even rows get a band: stats 0 and 1 have one, 2 and 3 do
            // not, 4 and 5 do.
            if (index / 2 % 2 == 0)
                UIKit.Solid(line, new Color(1f, 0.92f, 0.8f, 0.035f), "Band").Rect.Stretch(new Padding(-2f, -2f, 0f, 0f));

            var name = UIKit.FitLine(HubUI.Line(line, "", 8f, UITheme.TextDim, name: "Name"), min: 6f)!;
            name.Rect.Stretch(Vector2.Zero, new(0.68f, 1f), default);
            var value = HubUI.Number(line, "", 8f, align: TextAlignment.Right, name: "Value");
            // The value's area begins before the name's ends, at 0.6 against 0.68. Aligned right,
            // a short value stays clear of the name.
            value.Rect.Stretch(new(0.6f, 0f), Vector2.One, default);
            m_Stats.Add(new StatLine(stat, name, value));
        }
    }

    private void BuildBag(UIRect column)
    {
        var head = HubUI.TopStrip(column, "Head", height: 18f, fromTop: 3f, sidePad: 4f);
        UIKit.HLayout(head, spacing: 3f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
        m_FilterButton = HubUI.Button(head, "", AskForFilter, ButtonStyle.Normal, 8f, width: 66f, height: 18f, "Filter");
        m_OrderButton = HubUI.Button(head, "", ChangeOrder, ButtonStyle.Normal, 8f, width: 64f, height: 18f, "Order");
        m_OrderButton.TurnsValues = true;
        m_Count = HubUI.Number(head, "", 8f, align: TextAlignment.Right, name: "Count");
        // Takes the width the two buttons leave, which puts the right-aligned count at the far
        // end.
        UIKit.Layout(m_Count, flexW: 1f);

        var area = UIKit.Rect(column, "Items").Stretch(new Padding(4f, 4f, Top: 24f, Bottom: 4f));
        var grid = UIKit.ScrollList(area, out m_BagScroll);
        UIKit.Grid(grid, new(CellSize, CellSize), new(3f, 3f), padding: 2f).Alignment = TextAnchor.UpperLeft;
        // The press reads cell.Item at that moment, so a reused cell selects the item it was bound
        // to last.
        m_BagCells = new HubViewPool<HubItemCell>(
            () => new HubItemCell(grid, CellSize, cell => Select(cell.Item)), static cell => cell.Root.SceneObject);
        // Shares the grid with the item cells, so free places have the same size and spacing.
        m_EmptyPlaces = new HubViewPool<Image>(
            () => UIKit.Image(grid, "ui.eta.item_box", Color.White.WithAlpha(0.6f), sliced: true, "Empty"), static place => place.SceneObject);
        // Belongs to the area around the list, so it takes no place in the grid.
        m_BagEmpty = UIKit.Text(area, "", 10f, UITheme.TextDim, name: "NothingHere");
    }

    /// <summary>
    /// Two groups share the column: the hint and the chosen item. ShowDetail turns on exactly one
    /// of them.
    /// </summary>
    private void BuildDetail(UIRect column)
    {
        m_NothingChosen = UIKit.Rect(column, "NothingChosen");
        UIKit.Image(m_NothingChosen, "ui.eta.menus_icons_2", Color.White.WithAlpha(0.3f)).Rect.Place(Vector2.Half, new(68f, 68f), new(0f, 46f));
        UIKit.Image(m_NothingChosen, "ui.eta.pattern_middle_bottom_bg", UITheme.Gold.WithAlpha(0.18f)).Rect
            .Place(new(0.5f, 0f), new(150f, 36f), new(0f, 8f));
        m_Pick = UIKit.LocText(m_NothingChosen, "ui.hub.inventory.pick", 10f, UITheme.TextDim);
        m_Pick.Rect.Stretch(8f);
        // As a child of the hint group, this notice is seen only while no item is chosen, even if
        // ShowBag has turned it on.
        m_TooFull = UIKit.LocText(m_NothingChosen, "ui.core.pause.inv_over", 8f, UITheme.Ember, name: "TooFull");
        m_TooFull.Rect.Stretch(Vector2.Zero, new(1f, 0.5f), new Padding(12f, 12f, Top: 12f, Bottom: 46f));

        m_Detail = UIKit.Rect(column, "Chosen");
        // Made without a press callback, unlike the cells of the bag and the hero.
        m_DetailCell = new HubItemCell(m_Detail, 32f);
        m_DetailCell.Root.Place(Vector2.Up, new(32f, 32f), new(6f, -6f));
        m_Head = UIKit.FitBlock(UIKit.Text(m_Detail, "", 8f, align: TextAlignment.TopLeft, name: "Head"), min: 6f)!;
        m_Head.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(42f, 6f, Top: 5f, Bottom: -42f));

        // Ends 72 above the bottom, which leaves 2 free over the buttons, whose strip takes 4 +
        // 66. Long descriptions scroll instead of running into them.
        var text = HubUI.VScroll(
            UIKit.Rect(m_Detail, "Text").Stretch(new Padding(6f, 6f, Top: 45f, Bottom: 72f)), out m_TextScroll, spacing: 4f, padding: 0f);
        m_WornBy = UIKit.Text(text, "", 8f, align: TextAlignment.TopLeft, name: "WornBy");
        m_Text = UIKit.Text(text, "", 8f, align: TextAlignment.TopLeft, name: "Body");
        m_Text.Overflow = TextOverflow.Show;

        // Three rows of 20 with two gaps of 2 need 64 of these 66. Another row needs a higher
        // strip and more bottom padding for the text.
        var buttons = HubUI.BottomStrip(m_Detail, "Buttons", height: 66f, fromBottom: 4f, sidePad: 5f);
        UIKit.VLayout(buttons, spacing: 2f, padding: 0f, TextAnchor.LowerCenter, controlHeight: true);
        m_Equip = HubUI.Button(buttons, "", WearOrTakeOff, ButtonStyle.Primary, 10f, width: -1f, height: 20f, "Equip");
        var row = HubUI.Row(buttons, height: 20f, spacing: 2f);
        m_Lock = HubUI.Button(row, "", LockOrUnlock, ButtonStyle.Normal, 10f, width: -1f, height: 20f, "Lock");
        m_Salvage = HubCostButton.Create(row, AskToSalvage, ButtonStyle.Danger, name: "Salvage");
        m_ToForge = UIKit.LocButton(buttons, "ui.hub.inventory.to_forge", GoToForge, ButtonStyle.Gold, 8f, "ToForge");
        UIKit.Layout(m_ToForge, prefH: 20f, flexW: 1f);
    }
}
