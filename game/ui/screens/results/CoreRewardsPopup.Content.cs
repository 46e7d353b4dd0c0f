/*
 * Builds the rewards popup and fits it to the request on show. Show fills one reused cell for each
 * reward up to the limit, turns off the spare ones, and has FitPanel choose rows, columns and
 * height. GearIcon stands apart from this: it finds an icon for a rarity and remembers it for all
 * callers.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// What it shows, and where. The panel grows with its rewards as far as the screen allows; then they scroll.
public sealed partial class CoreRewardsPopup
{
    /// <summary>
    /// Rewards past this count get no cell. ShowNext caps the reveal with the same number, so it
    /// never asks for a cell that was not made.
    /// </summary>
    private const int MostCells = 24;
    private const int MostColumns = 5;
    private const float CellGap = 4f;
    private const float GridPadding = 2f;
    private const float PanelWidth = 380f;
    /// <summary>
    /// The scroll list keeps 40 clear above and below, and the grid pads 2 at both ends: 84 in all.
    /// </summary>
    private const float HeightBesideGrid = 84f;
    private const float ScreenMargin = 12f;

    /// <summary>
    /// Holds only icons that were found, so a rarity without one is looked up again at the next
    /// call.
    /// </summary>
    private static readonly Dictionary<Rarity, Sprite> s_GearIcons = [];

    private readonly List<RewardCell> m_Cells = new(MostCells);
    private UIRect m_Panel = null!;
    private Image m_PanelGlow = null!;
    private CanvasText m_Title = null!;
    private UIRect m_Grid = null!;
    private GridGroup m_GridLayout = null!;
    private ScrollView m_Scroll = null!;
    private CoreSparkleBurst m_Burst = null!;
    private Button m_Continue = null!;

    /// <summary>A piece of gear that stands for its rarity: plain armour, if there is any.</summary>
    public static Sprite? GearIcon(Rarity rarity)
    {
        if (s_GearIcons.TryGetValue(rarity, out var known))
            return known;

        var gear = ContentDB.Items.All.Where(static item => !item.IsExclusive && item.IconKey.Length > 0).ToList();
        var armor = gear.FindAll(static item => item.Slot == GearSlot.Armor);
        // Wanted is armour of this very rarity that is neither of a set nor unique. Failing that,
        // the first armour of whatever rarity will do, then the first gear with an icon key.
        var chosen = armor.Find(item => item.Rarity == rarity && !item.IsSet && string.IsNullOrEmpty(item.UniqueKey))
            ?? armor.FirstOrDefault() ?? gear.FirstOrDefault();
        var icon = CoreSprites.Try(chosen?.IconKey);
        if (icon.Exists())
            s_GearIcons[rarity] = icon;
        return icon;
    }

    internal static void ResetStatics() => s_GearIcons.Clear();

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.78f, TapAnywhere);
        var area = UIKit.SafeArea(Rt);
        // Has no size yet; FitPanel sets it together with the panel's.
        m_PanelGlow = CoreWidgets.Glow(area, new Color(1f, 0.6f, 0.25f, 0.18f), Vector2.Zero);
        var panel = UIKit.Panel(area);
        // Makes a tap on the panel count like one on the backdrop.
        UIKit.PlainButton(panel).Clicked += TapAnywhere;
        panel.Rect.Get<Button>()!.Navigation = Navigation.None;
        m_Panel = panel.Rect;

        UIKit.Frame(m_Panel, UITheme.Gold.WithAlpha(0.6f)).Rect.Stretch(-1f);
        m_Title = CoreWidgets.Header(m_Panel, null, 22f, UITheme.Gold, "Title");
        var divider = UIKit.Divider(m_Panel, new Color(1f, 0.8f, 0.45f, 0.35f));
        m_Grid = UIKit.ScrollList(m_Panel, out m_Scroll, name: "Rewards");
        m_GridLayout = UIKit.Grid(m_Grid, RewardCell.Size, new(CellGap, CellGap), GridPadding);
        m_Burst = CoreSparkleBurst.Create(m_Panel, count: 18);
        // Goes straight to Close, without the short wait that TapAnywhere asks for after opening
        // or skipping.
        m_Continue = UIKit.LocButton(m_Panel, "ui.core.continue", Close, ButtonStyle.Primary, name: "Continue");

        m_Title.Rect.Place(Anchor.Top, new(340f, 26f), new(0f, -8f));
        divider.Rect.Place(Anchor.Top, new(300f, 3f), new(0f, -38f));
        m_Scroll.Rect.Stretch(new Padding(12f, 12f, 40f, 40f));
        m_Continue.Rect.Place(Anchor.Bottom, new(120f, 26f), new(0f, 9f));
        UIKit.FitLine(m_Title, min: 10f);
    }

    private void Show(Request request)
    {
        m_Title.Text = string.IsNullOrEmpty(request.Title) ? Loc.T("ui.core.rewards.title") : request.Title;
        int count = Math.Min(request.Rewards.Length, MostCells);
        while (m_Cells.Count < count)
            m_Cells.Add(new RewardCell(m_Grid, m_Cells.Count));

        for (int i = 0; i < count; i++)
            m_Cells[i].Show(request.Rewards[i]);
        foreach (var spare in m_Cells.Skip(count))
            spare.Root.Active = false;
        FitPanel(count);
    }

    private void FitPanel(int count)
    {
        // Rows of about the same length.
        int rows = Math.Max(1, (count + MostColumns - 1) / MostColumns);
        // Both divisions round up. Six rewards make 2 rows, so 3 columns: 3 and 3 instead of 5 and
        // 1. Eleven make 3 rows of up to 4. With none, both stay at 1, which keeps the divisor
        // above zero.
        int columns = Math.Max(1, (count + rows - 1) / rows);
        // A parent without a usable height yet is replaced by the reference height.
        float room = m_Panel.Parent!.Height > 1f ? m_Panel.Parent.Height : UIKit.ReferenceSize.Y;
        // Past the room on screen the panel stops growing and the list scrolls.
        float height = MathF.Round(MathF.Min(rows * (RewardCell.Size.Y + CellGap) + HeightBesideGrid, room - ScreenMargin));
        m_Panel.Place(Anchor.Middle, new(PanelWidth, height));
        m_PanelGlow.Rect.Size = new(PanelWidth + 40f, height + 24f);

        // Spare width goes to the sides, so that the grid makes exactly as many columns.
        float spare = m_Scroll.Rect.Width - columns * (RewardCell.Size.X + CellGap) + CellGap;
        // Columns have one gap fewer than their number, hence the gap added back above. Rounding
        // down keeps the padding from taking more than the spare width, which could cost a column.
        m_GridLayout.Padding = Padding.Symmetric(MathF.Floor(spare / 2f), GridPadding);
        HubUI.ScrollToTop(m_Scroll);
    }
}
