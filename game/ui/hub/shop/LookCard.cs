/*
 * Shows one skin or pet in the shop, with its moving figure, text and price button. The two public
 * Show methods gather what differs between skins and pets, and the private one draws it and
 * records Look and Price. ShopPanel keeps the cards in a pool, so one card may show different
 * looks over time. A click hands the card itself to onBuy, which reads Look and Price from it at
 * that moment.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A skin or pet for sale, alive and with its price.</summary>
internal sealed class LookCard
{
    private const float Width = 116f;
    /// <summary>
    /// Glow and figure share this distance from the top edge, so they stay centred on each other.
    /// </summary>
    private const float FigureAt = -78f;

    private readonly Image m_Glow;
    private readonly HubAnimImage m_Figure;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Desc;
    private readonly HubCostButton m_Buy;

    public LookCard(UIRect list, Action<LookCard> onBuy)
    {
        Root = HubUI.Box(list, "Card").Rect;
        UIKit.Layout(Root, prefW: Width, flexH: 1f);
        m_Glow = UIKit.Image(Root, "ui.circle", Color.White, name: "Glow");
        m_Glow.Rect.Place(new(0.5f, 1f), new(112f, 112f), new(0f, FigureAt), Vector2.Half);
        var figure = CoreWidgets.SpriteImage(Root, null, Color.White, "Icon");
        figure.Rect.Place(new(0.5f, 1f), new(96f, 96f), new(0f, FigureAt), Vector2.Half);
        m_Figure = HubAnimImage.On(figure);
        m_Name = UIKit.FitBlock(HubUI.Band(UIKit.Text(Root, "", 10f, UITheme.Gold, TextAlignment.Center, "Name"), 140f, 160f, side: 5f), min: 7f)!;
        m_Desc = UIKit.FitBlock(UIKit.Text(Root, "", 8f, UITheme.TextDim, TextAlignment.Top, "Desc"), min: 6f)!;
        m_Desc.Rect.Stretch(new Padding(6f, 6f, Top: 161f, Bottom: 34f));
        m_Buy = HubCostButton.Create(Root, () => onBuy(this), height: 22f, name: "Buy");
        m_Buy.Root.Stretch(Vector2.Zero, Vector2.Right, new Padding(6f, 6f, Top: -32f, Bottom: 8f));
    }

    public UIRect Root { get; }

    public UIRect PriceButton => m_Buy.Root;

    /// <summary>
    /// Null until the first Show, and replaced whenever the card is used for another look. Code
    /// that waits for an answer should remember the look and not only the card.
    /// </summary>
    public Def Look { get; private set; } = null!;

    public CurrencyCost Price { get; private set; }

    public void Show(SkinDef skin)
    {
        var color = RarityColors.Of(skin.Rarity);
        // A skin whose hero is known says whom it is for; otherwise its own description is used.
        string desc = ContentDB.Classes.TryGet(skin.ClassId, out var hero) ? Loc.T("ui.hub.shop.skin_for", CoreText.Name(hero)) : CoreText.Desc(skin);
        // Without a progression service the skin counts as not owned.
        Show(skin, skin.SpriteSet, skin.Cost, CoreRefs.Progression?.OwnsSkin(skin.Id) ?? false, color, desc);
        m_Glow.Color = color.WithAlpha(0.22f);
    }

    public void Show(PetDef pet)
    {
        // Bonuses get a dot in front only when there are several; a single one stands plain, and
        // none adds no line.
        string bonus = pet.Bonus.Count > 0 ? "\n" + HubFormat.ModList(pet.Bonus, pet.Bonus.Count > 1 ? "· " : "") : "";
        Show(pet, pet.SpriteSet, pet.Cost, CoreRefs.Progression?.OwnsPet(pet.Id) ?? false, UITheme.Gold, Loc.T("ui.hub.shop.pet") + bonus);
        m_Glow.Color = pet.LightColor.WithAlpha(0.25f);
    }

    private void Show(Def look, string spriteSet, CurrencyCost price, bool isOwned, Color color, string desc)
    {
        Look = look;
        Price = price;
        m_Figure.PlaySet(spriteSet);
        m_Name.Text = CoreText.Name(look);
        m_Name.Color = color;
        m_Desc.Text = desc;
        // An owned look has its price replaced by a word, and its button is shut and drawn as a
        // ghost.
        if (isOwned)
            m_Buy.SetText(Loc.T("ui.hub.shop.owned"));
        else
            m_Buy.Set(null, price);
        m_Buy.SetStyle(isOwned ? ButtonStyle.Ghost : ButtonStyle.Primary);
        // Buying needs the shop service as well, so without one the price is shown but cannot be
        // pressed.
        m_Buy.SetEnabled(!isOwned && CoreRefs.Shop is not null);
    }
}
