/*
 * Lets the player browse the skins of a hero, or the pets, in a grid beside a preview. The tabs,
 * the class buttons and the cells change s_ShowsPets, m_BrowseClass or m_Selected and then call
 * MarkDirty; Refresh works out the grid, the highlights and the preview from these three.
 * BuildContent has to come first, since it creates the pool, the scroll view and the class buttons
 * that the rest relies on. A purchase or a changed skin leads to the same Refresh.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>How the heroes look, and who walks beside them.</summary>
public sealed partial class WardrobePanel : HubPanelBase
{
    private const float PreviewShare = 0.32f;
    private const float ClassRowHeight = 30f;

    private static readonly Vector2 s_CellSize = new(66f, 80f);

    /// <summary>The tab chosen last, until the game ends.</summary>
    private static bool s_ShowsPets;

    private readonly List<(ClassDef Hero, Button Button, Image Portrait)> m_Classes = [];
    private UIRect m_ClassRow = null!;
    private UIRect m_GridArea = null!;
    private ScrollView m_Scroll = null!;
    private HubViewPool<WardrobeCell> m_Cells = null!;
    private CanvasText m_Empty = null!;
    private string m_BrowseClass = "";
    private string? m_Selected;

    protected override string TitleKey => "ui.hub.wardrobe.title";

    protected override HubPanel PanelId => HubPanel.Wardrobe;

    protected override bool RefreshOnCurrencyChange => true;

    /// <summary>
    /// Searches the cells on display, so it is up to date only once Refresh has filled the pool. It
    /// is null when no cell bears the selected id.
    /// </summary>
    private WardrobeLook? Selected => m_Cells.Shown.FirstOrDefault(cell => cell.Look.Def.Id == m_Selected)?.Look;

    /// <summary>
    /// The tab is static and outlives the panel, so it needs a reset of its own.
    /// </summary>
    internal static void ResetStatics() => s_ShowsPets = false;

    protected override void BuildContent(UIRect content)
    {
        var body = UIKit.Rect(content, "Body").Stretch(new Padding(0f, 0f, Top: 22f, Bottom: 0f));
        BuildPreview(HubUI.Box(body, "Preview").Rect.Stretch(Vector2.Zero, new(PreviewShare, 1f), default));

        var right = HubUI.Box(body, "Looks").Rect.Stretch(new(PreviewShare, 0f), Vector2.One, new Padding(6f, 0f, 0f, 0f));
        m_ClassRow = HubUI.TopStrip(right, "Classes", ClassRowHeight, fromTop: 4f, sidePad: 6f);
        var row = UIKit.HLayout(m_ClassRow, spacing: 4f, padding: 0f, TextAnchor.MiddleLeft);
        row.ExpandsHeight = row.ControlsHeight = false;
        // Equal sort orders fall back to an ordinal comparison of ids, which keeps the row the
        // same in every language.
        foreach (var hero in ContentDB.Classes.All.OrderBy(hero => hero.SortOrder).ThenBy(hero => hero.Id, StringComparer.Ordinal))
            AddClass(hero);

        m_GridArea = UIKit.Rect(right, "GridArea");
        var grid = UIKit.ScrollList(m_GridArea, out m_Scroll);
        UIKit.Grid(grid, s_CellSize, new(4f, 4f), padding: 3f).Alignment = TextAnchor.UpperLeft;
        m_Cells = new HubViewPool<WardrobeCell>(() => new WardrobeCell(grid, Select), static cell => cell.Root.SceneObject);
        m_Empty = UIKit.Text(m_GridArea, "", 10f, UITheme.TextDim, name: "Empty");

        var strip = UIKit.Rect(content, "Top").Stretch(Vector2.Up, new(0.5f, 1f), new Padding(0f, 0f, Top: 0f, Bottom: -18f));
        HubUI.Tabs(strip, ["ui.hub.wardrobe.skins", "ui.hub.wardrobe.pets"], tab => Browse(showsPets: tab > 0), s_ShowsPets ? 1 : 0);
    }

    protected override void Subscribe(Subscriptions heard)
    {
        heard.Listen<SkinChangedEvent>(_ => MarkDirty());
        if (CoreRefs.Shop is not { } shop)
            return;

        shop.Purchased += OnPurchased;
        // Uses the captured shop, so the handler leaves the very object it was added to, even if
        // CoreRefs.Shop has changed by then.
        heard.AtEnd(() => shop.Purchased -= OnPurchased);
    }

    /// <summary>
    /// Starts from ClassId again, whichever class was browsed before, while the chosen tab stays.
    /// </summary>
    protected override void OnShow() => Show(ClassId);

    protected override void Refresh()
    {
        foreach (var (hero, button, portrait) in m_Classes)
        {
            UIKit.SetStyle(button, hero.Id == m_BrowseClass ? ButtonStyle.Primary : ButtonStyle.Ghost);
            CoreWidgets.SetIcon(portrait, CoreSprites.Character(PlayerLoadout.ResolveSpriteSet(hero.Id, hero)));
        }

        m_ClassRow.Active = !s_ShowsPets;
        // Pets need no class row, so the grid moves up into its place: it starts 6 from the top
        // instead of 30 + 8 = 38.
        m_GridArea.Stretch(new Padding(4f, 4f, Top: s_ShowsPets ? 6f : ClassRowHeight + 8f, Bottom: 4f));

        // An unknown class id gives an empty list, not an error.
        var looks = s_ShowsPets ? WardrobeLook.Pets().ToList()
            : ContentDB.Classes.TryGet(m_BrowseClass, out var browsed) ? [.. WardrobeLook.SkinsOf(browsed)]
            : [];
        // A selection that is still listed stays. Otherwise the equipped look takes over, then the
        // first one, then none, so other methods need only set m_Selected to null to get a
        // sensible default.
        if (!looks.Exists(look => look.Def.Id == m_Selected))
            m_Selected = (looks.Find(look => look.IsEquipped) ?? looks.FirstOrDefault())?.Def.Id;

        // The pool must be filled before the lines below, which look up the selected cell in it.
        m_Cells.Begin();
        foreach (var look in looks)
            m_Cells.Next(look.Def.Id).Show(look, isSelected: look.Def.Id == m_Selected);
        m_Cells.End();
        BeginPadWith(m_Cells.Shown.FirstOrDefault(cell => cell.Look.Def.Id == m_Selected)?.Root);
        m_Empty.Rect.Active = looks.Count == 0;
        m_Empty.Text = Loc.T(s_ShowsPets ? "ui.hub.wardrobe.no_pets" : "ui.hub.wardrobe.no_skins");
        ShowPreview(Selected);
    }

    private void AddClass(ClassDef hero)
    {
        // Declared ahead of its value because the click handler captures the variable, and reads
        // the finished button from it when clicked.
        Button button = null!;
        button = UIKit.IconButton(m_ClassRow, "ui.white", () => BrowseClass(hero.Id, button), 28f, withBackground: true);
        UIKit.Layout(button, 28f, 28f);
        m_Classes.Add((hero, button, button.SceneObject.FindChild("Icon")!.Get<Image>()!));
    }

    private void OnPurchased(string id) => MarkDirty();

    private void Browse(bool showsPets)
    {
        if (IsBuilt)
            Cue.UiSound("sfx.ui_tab");
        s_ShowsPets = showsPets;
        // The old id belongs to the other tab; null lets Refresh pick what is equipped there.
        m_Selected = null;
        MarkDirty();
    }

    private void BrowseClass(string classId, Button button)
    {
        // A second click on the same class keeps the selection and the scroll position, which Show
        // would reset.
        if (m_BrowseClass == classId)
            return;

        Show(classId);
        CorePunch.On(button).Punch(0.2f, HubUI.PunchSeconds);
    }

    /// <summary>Begins with what the hero wears.</summary>
    private void Show(string classId)
    {
        m_BrowseClass = classId;
        m_Selected = null;
        HubUI.ScrollToTop(m_Scroll);
        MarkDirty();
    }

    private void Select(WardrobeCell cell)
    {
        // When PressesAgain answers true, the click ends here and the selection stays as it is.
        if (PressesAgain(cell.Look.Def.Id, m_Action.Button))
            return;

        m_Selected = cell.Look.Def.Id;
        CorePunch.On(m_Figure.Image).Punch(0.15f, HubUI.PunchSeconds);
        MarkDirty();

        // By pad the button is far, and what one owns costs nothing to try on.
        if (CoreKeys.ScreenPad is not null && cell.Look is { IsOwned: true, IsEquipped: false })
            m_Action.Button.Click();
    }
}
