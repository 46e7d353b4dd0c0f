/*
 * Lays out the heroes as a scrolling roster of cards, with a row of small entries that jump to
 * them. Refresh rebuilds both in one order, scrolls if asked, and decides where the pad starts.
 * Choosing runs through Select, which stores the class for the player or for a friend. Buying runs
 * from AskToBuy through a confirmation to Buy. Both end in MarkDirty, so the cards are drawn again
 * from the current state.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>All heroes side by side: who goes next, and what wakes those who still sleep.</summary>
public sealed class ClassSelectPanel : HubPanelBase
{
    private const float CardSpacing = 6f;

    // Between the title and the purses.
    private static readonly Vector2 s_RowPlace = new(244f, 32f);

    private ScrollView m_Scroll = null!;
    private HubViewPool<ClassCard> m_Cards = null!;
    private HeroRow m_Row = null!;
    private CanvasText m_Empty = null!;
    /// <summary>
    /// The id of the hero that the pad, and a pending scroll, should go to. It need not be the
    /// chosen one.
    /// </summary>
    private string m_LooksAt = "";
    /// <summary>
    /// A request for a single scroll, used up by the next Refresh, so that later refreshes do not
    /// pull the roster away from the player.
    /// </summary>
    private bool m_Scrolls;
    private UIPadOpenChoice m_OpenChoice = null!;

    protected override string TitleKey => "ui.hub.class.title";

    protected override HubPanel PanelId => HubPanel.ClassSelect;

    protected override bool RefreshOnCurrencyChange => true;

    /// <summary>Begins with another hero than the one who is chosen.</summary>
    public void LookAt(string classId)
    {
        // Call this after OnShow, which would otherwise set the target back to the chosen hero.
        m_LooksAt = classId;
        m_Scrolls = true;
        Refresh();
    }

    protected override void BuildContent(UIRect content)
    {
        m_OpenChoice = content.Add<UIPadOpenChoice>();
        var roster = HubUI.HScroll(content, out m_Scroll, CardSpacing, padding: 2f, "Roster");
        m_Cards = new HubViewPool<ClassCard>(() => new ClassCard(roster, Select, AskToBuy), static card => card.Root.SceneObject);
        // A press in the row only brings that hero's card into view; it does not choose the hero.
        m_Row = new HeroRow(content, s_RowPlace, hero => LookAt(hero.Id));
        // The row's highlight follows the scroll position, so it is renewed on each scroll as well
        // as after a refresh.
        m_Scroll.Scrolled += _ => LightRow();
        m_Empty = UIKit.LocText(content, "ui.hub.class.empty", 12f, UITheme.TextDim);
    }

    protected override void Subscribe(Subscriptions heard)
    {
        heard.Listen<ClassUnlockedEvent>(_ => MarkDirty());
        heard.Listen<LevelUpEvent>(_ => MarkDirty());
        heard.Listen<SkinChangedEvent>(_ => MarkDirty());
    }

    protected override void OnShow()
    {
        // Each opening starts at the chosen hero, whatever was looked at before.
        m_LooksAt = ClassId;
        m_Scrolls = true;
    }

    protected override void Refresh()
    {
        string selected = ClassId;
        m_Cards.Begin();
        // The id breaks ties in SortOrder, compared ordinally, so the order does not vary with the
        // player's language.
        foreach (var hero in ContentDB.Classes.All.OrderBy(static hero => hero.SortOrder).ThenBy(static hero => hero.Id, StringComparer.Ordinal))
        {
            // Count is read before Next hands out a card, so it is this hero's index: 0 for the
            // first. Swapping these two lines would shift the row by one against the cards.
            m_Row.Show(m_Cards.Count, hero, IsUnlocked(hero));
            m_Cards.Next().Show(hero, IsUnlocked(hero), isSelected: hero.Id == selected);
        }

        m_Cards.End();
        m_Empty.Rect.Active = m_Cards.Count == 0;

        var seen = m_Cards.Shown.FirstOrDefault(card => card.Hero.Id == m_LooksAt);
        if (m_Scrolls && seen is not null)
            ScrollTo(seen.Root);
        // Dropped even if the hero was not found, so that an old request cannot move the roster
        // later.
        m_Scrolls = false;
        LightRow();

        // Whoever is chosen has nothing to press, and a hasty press must not choose another.
        var button = seen?.MainButton;
        BeginPadWith(button);
        // When the card offers no button, the open choice takes over and starts from the card
        // itself; otherwise it is off.
        m_OpenChoice.Enabled = !button.Exists();
        m_OpenChoice.From = seen?.Root;
    }

    /// <summary>
    /// The distance from one card to the next is 150 + 6 = 156, and the row needs both this step
    /// and the bare width.
    /// </summary>
    private void LightRow() => m_Row.Light(m_Scroll, ClassCard.Width + CardSpacing, ClassCard.Width);

    private static bool IsUnlocked(ClassDef hero) =>
        CoreRefs.Ask(CoreRefs.Progression, progression => progression.IsClassUnlocked(hero.Id), "IProgressionService.IsClassUnlocked");

    /// <summary>The hero who stands in the town makes room for the new one.</summary>
    private static void ReplaceHeroInTown(string classId)
    {
        var hero = Party.Own.Hero;
        // The swap happens only in the hub, with a hero present who is of another class, and with
        // a factory to make the new one.
        if (CoreRefs.Flow?.State != GameState.Hub || !hero.Exists() || hero.ClassId == classId
            || GameServices.Get<IPlayerFactory>() is not { } factory)
            return;

        // Read before Despawn, while the old hero is still there, so the new one appears on the
        // same spot.
        var position = hero.Position;
        factory.Despawn();
        factory.Spawn(classId, position, null);
        Cue.Fx("fx.smoke", position + new Vector2(0f, 0.6f), scale: 1.3f);
        Cue.LightFlash(position + new Vector2(0f, 0.8f), new Color(1f, 0.7f, 0.4f), intensity: 2.5f, radius: 3f, seconds: 0.35f);
    }

    /// <summary>To the middle, and from there back to the edge of a card, unless that cuts the card off at the right.</summary>
    private void ScrollTo(UIRect card)
    {
        HubUI.ScrollToChild(m_Scroll, card);
        float step = ClassCard.Width + CardSpacing;
        // Rounds down to a whole card. With a view 470 wide, centring the fourth card gives an
        // offset of about 310, which becomes 156. The half unit keeps an offset of 155.8 from
        // falling back to 0.
        float atEdge = MathF.Floor((m_Scroll.Offset + 0.5f) / step) * step;
        float right = card.PointIn(m_Scroll.Content!, card.Area.Max).X - m_Scroll.Content!.Area.XMin;
        // The fourth card ends at about 620, and 620 - 156 = 464 fits into 470, so the edge is
        // used. In a view 300 wide the same card would be cut off, and the roster stays centred.
        if (right - atEdge <= m_Scroll.Viewport.Width + 0.5f)
            m_Scroll.Offset = atEdge;
    }

    private void Select(ClassCard card)
    {
        var hero = card.Hero;
        // The lock is asked about again here instead of being taken from the card, whose picture
        // dates from the last refresh.
        if (CoreRefs.Progression is not { } progression || !IsUnlocked(hero))
        {
            Deny(card.Root, Loc.T("ui.hub.class.locked"));
            return;
        }

        // A choice made for a friend goes to the party alone and leaves this player's saved class
        // and the hero in town untouched.
        if (Asks == Asked.Friend)
        {
            Party.ChooseClass(hero.Id);
        }
        else
        {
            // Stored before the hero in town is replaced, so the choice does not depend on how
            // that goes.
            progression.SelectedClass = hero.Id;
            UIService.Safe(() => ReplaceHeroInTown(hero.Id), "the change of the hero in the town");
        }

        Cue.UiSound("sfx.ui_equip");
        Celebrate(card.Root, CoreText.Name(hero), ClassCard.ColorOf(hero), sparks: 24);
        MarkDirty();
    }

    private void AskToBuy(ClassCard card, CurrencyType currency)
    {
        var hero = card.Hero;
        int price = currency == CurrencyType.Gems ? ClassUnlockRules.GemPrice(hero) : ClassUnlockRules.GoldPrice(hero);
        // Checked before the question is put, so the player is not asked to confirm a price they
        // cannot pay. The denial appears on the button of the currency that is short.
        if (!Profile.CanAfford(CurrencyIds.Of(currency), price))
        {
            Deny(card.PriceButton(currency), Loc.T(currency == CurrencyType.Gems ? "ui.hub.not_enough_gems" : "ui.hub.not_enough_gold"));
            return;
        }

        string name = CoreText.Name(hero);
        // The confirmation keeps the hero and the currency, not the card, which may show someone
        // else by the time the answer comes.
        Confirm(
            Loc.T("ui.hub.class.unlock_title", name), Loc.T("ui.hub.class.unlock_body", name, Loc.Num(price), HubUI.CurrencyName(currency)),
            Loc.T("ui.hub.class.unlock_confirm"), () => Buy(hero, currency));
    }

    private void Buy(ClassDef hero, CurrencyType currency)
    {
        // The service decides anew whether the unlock succeeds, as the purse or the hero may have
        // changed since the question. A missing service is handled by Ask.
        bool isBought = CoreRefs.Ask(
            CoreRefs.Progression, progression => progression.TryUnlockClass(hero.Id, useGems: currency == CurrencyType.Gems),
            "IProgressionService.TryUnlockClass");

        // The cards may have moved on while the question was open.
        var card = m_Cards.Shown.FirstOrDefault(card => card.Hero == hero);
        if (isBought)
        {
            // Whoever is woken by pad is there to be chosen with the next press.
            m_LooksAt = hero.Id;
            Cue.UiSound("sfx.ui_reward");
            // The card may no longer be shown, so both outcomes pass on a null target instead of
            // expecting one.
            Celebrate(card?.Root, Loc.T("ui.hub.class.unlocked"), ClassCard.ColorOf(hero), sparks: 40);
        }
        else
        {
            Deny(card?.Root);
        }

        // Needed after a refusal too, so that the cards match what the service now says.
        MarkDirty();
    }
}
