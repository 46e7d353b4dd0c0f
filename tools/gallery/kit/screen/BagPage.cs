/*
 * Builds the gallery page that sets a scrolling bag, an item card, a hero panel and a list of tips
 * side by side. A filter tab runs FillBag, which empties and refills m_Grid and ends by sending
 * one item to ShowCard; a click on a filled slot sends its item there too. ShowCard rebuilds the
 * contents of m_Card, so the card has to exist before the bag is filled. The hero panel owns
 * m_Health, which the attack and flask buttons change through SetHealth and OnTick advances.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>The kit at work: a bag whose slots fill a card, and a hero's bars.</summary>
internal sealed class BagPage : KitPage
{
    /// <summary>
    /// Bag, card and hero column hang from about this height, and Top + Height = 328 is their
    /// common lower edge.
    /// </summary>
    private const float Top = 84f;
    private const float Height = 244f;
    /// <summary>
    /// The least number of slots the grid shows; a longer list of items is shown whole, with no
    /// empty slots after it.
    /// </summary>
    private const int SlotCount = 48;
    private const float FullHealth = 500f;

    private UIRect m_Grid = null!;
    private UIRect m_Card = null!;
    private UIKit.Bar m_Health = null!;

    protected override void Build()
    {
        var logo = Cell(Root, 0f, 10f, 640f, 64f);
        CoreWidgets.Glow(logo, UITheme.Veyl.WithAlpha(0.35f), new(640f, 150f));
        var wordmark = Resources.Load<Sprite>("Cinematics/logo_wordmark");
        UIKit.PixelFit(CoreWidgets.SpriteImage(logo, wordmark, Color.White, "Logo"), Vector2.Zero);

        m_Card = At(UIKit.Panel(Root).Rect, 246f, Top, 190f, Height);
        BuildBag(Section(Loc.T("ui.core.inv.title"), 8f, Top, 232f, Height));
        // The card takes 1 less on each side than the advice panel below it: x runs from 443 to
        // 631 here and from 442 to 632 there.
        BuildHero(At(CoreWidgets.Card(Root, UITheme.Gold).Rect, 443f, Top + 1f, 188f, 112f));
        BuildAdvice(At(UIKit.Panel(Root, dark: true).Rect, 442f, Top + 120f, 190f, Height - 120f));
    }

    protected override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        // The bar runs on real time instead of the deltaTime handed in. The hero's other two bars
        // are set once and not ticked.
        m_Health.Tick(Clock.RealDeltaTime);
    }

    private void BuildBag(UIRect panel)
    {
        CoreWidgets.CloseButton(panel, Close);
        m_Grid = UIKit.ScrollList(Cell(panel, 12f, 56f, 208f, 146f), out _);
        // Six columns need 2 + 6 * 32 + 5 * 2 + 2 = 206 of the 208 available, so 48 slots make
        // eight rows, more than the 146 of height can show.
        UIKit.Grid(m_Grid, new(32f, 32f), new(2f, 2f), padding: 2f);
        string[] filters = [Loc.T("ui.hub.inventory.tab"), Loc.T("ui.meta.slot.helm"), Loc.T("ui.meta.slot.ring")];
        GearSlot?[] slots = [null, GearSlot.Helm, GearSlot.Ring];
        // The tab's index picks from slots, so filters and slots must keep the same order and
        // length; null at index 0 stands for the mixed bag.
        UIKit.Tabs(Cell(panel, 15f, 34f, 202f, 18f), filters, index => FillBag(slots[index]));

        At(UIKit.Button(panel, Loc.T("ui.hub.inventory.salvage"), () => Screen.Popup.ShowView(), fontSize: 10f).Rect, 15f, 208f, 99f, 22f);
        At(UIKit.Button(panel, Loc.T("ui.hub.inventory.equip"), Screen.Echo("Equip"), ButtonStyle.Primary, 10f).Rect, 118f, 208f, 99f, 22f);
    }

    private void FillBag(GearSlot? only)
    {
        UIKit.DestroyChildren(m_Grid);
        // Without a filter every seventh item of the catalogue goes in (0, 7, 14 and so on); with
        // one, all items of that gear slot do.
        var items = ContentDB.Items.All.Where((item, index) => only is null ? index % 7 == 0 : item.Slot == only).ToList();
        foreach (var (index, item) in items.Index())
        {
            // The position in the bag can raise an item's rarity but not lower it: index 8 gives
            // at least 8 % 5 = 3. The click handler keeps this raised value for the card.
            var rarity = (Rarity)Math.Max((int)item.Rarity, index % 5);
            // Upgrade labels go to indexes 1, 5, 9 and so on, with index % 5 + 1 as the number:
            // "+2", "+1", "+5".
            var slot = CoreWidgets.RaritySlot(
                m_Grid, 32f, CoreSprites.Try(item.IconKey), CoreText.ItemColor(item, rarity), index % 4 == 1 ? $"+{index % 5 + 1}" : null,
                onClick: () => ShowCard(item, rarity));
            slot.NewBadge.Enabled = index % 6 == 2;
        }

        for (int empty = items.Count; empty < SlotCount; empty++)
            CoreWidgets.RaritySlot(m_Grid, 32f, null, Color.Clear);

        // The last unique item opens on the card, or else the first item, so a filter has to match
        // at least one. It is shown at its own rarity, not at the one raised for its slot.
        var best = items.FindLast(item => item.UniqueKey is not null) ?? items[0];
        ShowCard(best, best.Rarity);
    }

    private void ShowCard(ItemDef item, Rarity rarity)
    {
        UIKit.DestroyChildren(m_Card);
        var color = CoreText.ItemColor(item, rarity);
        CoreWidgets.RaritySlot(Cell(m_Card, 14f, 14f, 40f, 40f), 40f, CoreSprites.Try(item.IconKey), color);
        var name = UIKit.FitBlock(UIKit.Text(Cell(m_Card, 60f, 14f, 118f, 26f), CoreText.Name(item), 10f, color, TextAlignment.Left), 8f);
        CoreTextFx.DropShadow(name, Shadow);
        Caption(Cell(m_Card, 60f, 41f, 118f, 12f), CoreText.ItemTag(item, rarity));
        CoreWidgets.Divider(m_Card, UITheme.TextDim.WithAlpha(0.5f), width: 162f, y: Height / 2f - 62f);

        var lines = UIKit.ScrollList(Cell(m_Card, 12f, 68f, 166f, 140f), out _);
        UIKit.VLayout(lines, spacing: 5f, padding: 2f, controlHeight: true);
        foreach (var mod in item.Implicit)
            AddLine(CoreText.FormatMod(mod), UITheme.Text);
        // An item without a UniqueKey asks for "effect..desc", and its plain description is handed
        // over as the fallback.
        AddLine(Loc.TOr($"effect.{item.UniqueKey}.desc", CoreText.Desc(item)), UITheme.Ember);
        AddLine(Loc.TOr(item.FlavorKey, ""), UITheme.TextDim);

        UIKit.CurrencyPill(Cell(m_Card, 14f, 212f, 78f, 16f), "ui.icon_gold", Loc.Num(2450), UITheme.Gold);
        UIKit.CurrencyPill(Cell(m_Card, 98f, 212f, 78f, 16f), "ui.icon_gem", Loc.Num(135), UITheme.Gem);

        void AddLine(string words, Color ink) => CoreTextFx.DropShadow(UIKit.Text(lines, words, 10f, ink, TextAlignment.TopLeft), Shadow);
    }

    private void BuildHero(UIRect card)
    {
        var portrait = Cell(card, 8f, 8f, 44f, 56f);
        CoreWidgets.Glow(portrait, UITheme.Ember.WithAlpha(0.5f), new(64f, 64f));
        UIKit.PixelFit(CoreWidgets.SpriteImage(portrait, CoreSprites.Character("hero.knight_m"), Color.White, "Hero"), Vector2.Zero);
        UIKit.Text(Cell(card, 58f, 8f, 100f, 14f), CoreText.Name(ContentDB.Classes["knight"]), 10f, align: TextAlignment.Left);
        CoreWidgets.Label(Cell(card, 160f, 8f, 18f, 14f), "14", 10f, UITheme.Gold, TextAlignment.Right, numbers: true);

        m_Health = UIKit.CreateBar(Cell(card, 58f, 25f, 120f, 14f), UITheme.Health, withLabel: true);
        SetHealth(340f / FullHealth);
        UIKit.CreateBar(Cell(card, 58f, 42f, 120f, 9f), UITheme.Energy).Set(0.45f, instant: true);
        UIKit.CreateBar(Cell(card, 58f, 54f, 120f, 7f), UITheme.Xp, withTrail: false).Set(0.8f);

        var actions = Cell(card, 8f, 70f, 172f, 34f);
        UIKit.HLayout(actions, spacing: 12f, padding: 0f, controlWidth: false).ControlsHeight = false;
        // A click takes 0.3 off the current fill, not off a stored number: 0.68 becomes 0.38, and
        // the label goes from 340 to 190.
        AddAction(actions, "ui.btn_attack", Deed.Attack, () => SetHealth(m_Health.Fill.FillAmount - 0.3f));
        AddAction(actions, "ui.btn_dash", Deed.Dash, Screen.Echo("Dash"));
        AddAction(actions, "ui.btn_skill", Deed.Skill, Screen.Echo("Skill"));
        AddAction(actions, "ui.btn_flask", Deed.Flask, () => SetHealth(1f));
    }

    /// <summary>
    /// Joining KeyCaps is what gets the cap refreshed by KitPage.OnTick.
    /// </summary>
    private void AddAction(UIRect row, string icon, Deed deed, Action onClick) =>
        KeyCaps.Add(CoreKeyCap.Create(UIKit.IconButton(row, icon, onClick, size: 25f).Rect, deed, new(0.5f, 0f), new(0f, -3f)));

    private void SetHealth(float share)
    {
        m_Health.Set(share);
        // The label is worked out from the fill after Set, not from share, so text and bar agree
        // on what the bar took.
        m_Health.Label!.Text = $"{m_Health.Fill.FillAmount * FullHealth:0}/{FullHealth}";
    }

    private static void BuildAdvice(UIRect panel)
    {
        UIKit.LocText(Cell(panel, 10f, 8f, 170f, 14f), "ui.core.results.tip", 10f, UITheme.Gold, TextAlignment.Left);
        var list = UIKit.ScrollList(Cell(panel, 8f, 24f, 174f, 92f), out _);
        UIKit.VLayout(list, spacing: 8f, padding: 2f, controlHeight: true);
        for (int tip = 0; tip < 6; tip++)
            UIKit.Text(list, CoreText.Tip(tip), 10f, align: TextAlignment.TopLeft);
    }
}
