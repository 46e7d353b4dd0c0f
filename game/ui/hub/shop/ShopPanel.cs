/*
 * Runs the shop panel with its two tabs, one for skins and pets and one for chests. BuildContent
 * makes both areas once, Open switches between them, and Refresh shows one and fills only that
 * one. Looks are bought through LookCard, Buy and OfferLook, and the free chest goes through
 * FreeChestBox, OpenFreeChest and the timed chest service. m_Tab belongs to this panel, while the
 * static s_LastTab outlives it and picks the tab when the panel is built again.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The merchant's wares: looks for heroes and pets, and a free chest for those who come back.</summary>
public sealed class ShopPanel : HubPanelBase
{
    private const float ChestShare = 0.42f;

    /// <summary>The tab chosen last, until the game ends.</summary>
    private static Tab s_LastTab = Tab.Looks;

    private Tab m_Tab;
    private Button m_Wardrobe = null!;
    private UIRect m_LooksArea = null!;
    private ScrollView m_Scroll = null!;
    private HubViewPool<LookCard> m_Cards = null!;
    private CanvasText m_Empty = null!;
    private UIRect m_ChestsArea = null!;
    private FreeChestBox m_FreeChest = null!;
    private ChestOdds m_Odds = null!;

    /// <summary>
    /// The values are the positions of the tabs, so their order has to match the list of keys given
    /// to HubUI.Tabs.
    /// </summary>
    private enum Tab { Chests, Looks }

    protected override string TitleKey => "ui.hub.shop.title";

    protected override HubPanel PanelId => HubPanel.Shop;

    protected override bool RefreshOnCurrencyChange => true;

    private static ITimedChestService? Chests => GameServices.Get<ITimedChestService>();

    /// <summary>
    /// Static state outlives the panel, so it needs this explicit way back to its starting value.
    /// </summary>
    internal static void ResetStatics() => s_LastTab = Tab.Looks;

    protected override void BuildContent(UIRect content)
    {
        var body = UIKit.Rect(content, "Body").Stretch(new Padding(0f, 0f, Top: 22f, Bottom: 0f));
        m_LooksArea = UIKit.Rect(body, "Cards");
        var cards = HubUI.HScroll(m_LooksArea, out m_Scroll, spacing: 6f);
        m_Cards = new HubViewPool<LookCard>(() => new LookCard(cards, Buy), static card => card.Root.SceneObject);
        m_Empty = UIKit.LocText(m_LooksArea, "ui.hub.shop.empty", 12f, UITheme.TextDim, TextAlignment.Center, "Empty");

        m_ChestsArea = UIKit.Rect(body, "Chests");
        m_FreeChest = new FreeChestBox(UIKit.Rect(m_ChestsArea, "Timed").Stretch(Vector2.Zero, new(ChestShare, 1f), default), OpenFreeChest);
        m_Odds = new ChestOdds(UIKit.Rect(m_ChestsArea, "Odds").Stretch(new(ChestShare, 0f), Vector2.One, new Padding(6f, 0f, 0f, 0f)));

        var strip = HubUI.TopStrip(content, "Top", height: 18f);
        m_Wardrobe = UIKit.LocButton(strip, "ui.hub.shop.wardrobe", static () => HubNav.Go(HubPanel.Wardrobe, replace: false), ButtonStyle.Gold, 8f);
        m_Wardrobe.Rect.Stretch(new(0.75f, 0f), new(0.87f, 1f), Padding.Symmetric(2f, 0f));
        var tabs = UIKit.Rect(strip, "TabArea").Stretch(Vector2.Zero, new(0.74f, 1f), default);
        // The tabs are made last because their callback, Open, uses m_Scroll, which must exist by
        // then. The index at the end takes the chest tab's button, which carries the mark for a
        // waiting free chest.
        var chests = HubUI.Tabs(tabs, ["ui.hub.shop.tab_chests", "ui.hub.shop.tab_cosmetics"], tab => Open((Tab)tab), (int)s_LastTab)[(int)Tab.Chests];
        HubWaitingMark.On(chests, static () => Chests is { FreeChestReady: true });
    }

    protected override void Subscribe(Subscriptions heard)
    {
        // The service is held in a local, so the handler is taken off the same object it was put
        // on, even if CoreRefs.Shop has changed since.
        if (CoreRefs.Shop is not { } shop)
            return;

        shop.Purchased += OnPurchased;
        heard.AtEnd(() => shop.Purchased -= OnPurchased);
    }

    protected override void Refresh()
    {
        m_ChestsArea.Active = m_Tab == Tab.Chests;
        // The wardrobe button belongs to the looks and goes away with them.
        m_LooksArea.Active = m_Wardrobe.Rect.Active = m_Tab == Tab.Looks;
        if (m_Tab == Tab.Chests)
        {
            m_FreeChest.Show(Chests);
            m_Odds.Show();
            return;
        }

        m_Cards.Begin();
        // Skins come before pets, each by SortOrder. Equal orders are settled by id, compared
        // ordinally, so the cards keep the same places in every language.
        foreach (var skin in ContentDB.Skins.All.Where(static skin => IsForSale(skin.Source, skin.Cost))
            .OrderBy(static skin => skin.SortOrder).ThenBy(static skin => skin.Id, StringComparer.Ordinal))
            m_Cards.Next().Show(skin);
        foreach (var pet in ContentDB.Pets.All.Where(static pet => IsForSale(pet.Source, pet.Cost))
            .OrderBy(static pet => pet.SortOrder).ThenBy(static pet => pet.Id, StringComparer.Ordinal))
            m_Cards.Next().Show(pet);
        m_Cards.End();
        // The count is read after End, when the pool has taken in both skins and pets.
        m_Empty.Rect.Active = m_Cards.Count == 0;
    }

    protected override void OnSecond()
    {
        // Only the countdown changes with time, so the odds and the cards are left alone.
        if (m_Tab == Tab.Chests)
            m_FreeChest.Show(Chests);
    }

    /// <summary>
    /// A look is sold here if it costs something and its source is empty or "shop" in any case.
    /// "Shop" at a price passes; another source, or a price that is free, does not.
    /// </summary>
    private static bool IsForSale(string source, CurrencyCost price) =>
        !price.IsFree && (source.Length == 0 || source.Equals("shop", StringComparison.OrdinalIgnoreCase));

    private void OnPurchased(string id) => MarkDirty();

    private void Open(Tab tab)
    {
        // The tab may be opened while the panel is still being built, and then it makes no sound.
        if (IsBuilt)
            Cue.UiSound("sfx.ui_tab");
        m_Tab = s_LastTab = tab;
        // Each change of tab puts the looks back at the first card.
        m_Scroll.Offset = 0f;
        MarkDirty();
    }

    private void Buy(LookCard card)
    {
        var look = card.Look;
        OfferLook(look, card.Price, card.PriceButton, () =>
        {
            Cue.UiSound("sfx.ui_purchase");
            // The callback may run after a refresh has given this card to another look. The sparks
            // are then left out, as they would praise the wrong one; the sound and the hint about
            // equipping still come.
            if (card.Look == look)
                Celebrate(card.Root, Loc.T("ui.hub.shop.bought"), UITheme.Gold, sparks: 30);
            Cue.Tell(Loc.T("ui.hub.shop.equip_hint"), color: UITheme.Gold);
        });
    }

    private void OpenFreeChest()
    {
        if (Chests is not { } chests)
            return;

        // The turn lasts until the method returns, so the rewards and the refresh below both fall
        // within it.
        using var turn = ActForOpener();
        // The service has the last word on whether the chest opens. The button's state may be up
        // to a second old, so a refusal is answered here.
        if (chests.OpenFreeChest(out var rewards))
        {
            Celebrate(m_FreeChest.Chest, null, UITheme.Gold, sparks: 36);
            HubUI.ShowRewards(Loc.T("ui.hub.shop.free_chest"), rewards);
        }
        else
        {
            Deny(m_FreeChest.Root);
        }

        MarkDirty();
    }
}
