/*
 * Builds the widgets of a hero's card and holds them for the other half of the class, which fills
 * them in Show. The constructor places everything at fixed distances from the top or bottom of the
 * card, so a change to one height usually means moving its neighbours. Two strips share the
 * bottom, one for unlocked heroes and one for locked ones, and Show activates just one. Button
 * presses hand this card to the callbacks, which read its Hero at that moment.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

// Top to bottom: the figure, the name, the level, the stats, the passive, and the buttons.
internal sealed partial class ClassCard
{
    /// <summary>
    /// Public because the panel works out its scroll steps from it: card width plus spacing.
    /// </summary>
    public const float Width = 150f;

    private readonly Image m_Frame;
    private readonly Image m_Glow;
    private readonly HubAnimImage m_Portrait;
    private readonly Image m_Padlock;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Role;
    private readonly CanvasText m_Level;
    private readonly UIKit.Bar m_Xp;
    private readonly CanvasText[] m_Stats;
    private readonly CanvasText m_PassiveName;
    private readonly CanvasText m_PassiveDesc;
    private readonly UIRect m_Unlocked;
    private readonly CanvasText m_Selected;
    private readonly Button m_Select;
    private readonly UIRect m_Locked;
    private readonly CanvasText m_Requirement;
    private readonly HubCostButton m_BuyWithGold;
    private readonly HubCostButton m_BuyWithGems;

    public ClassCard(UIRect parent, Action<ClassCard> select, Action<ClassCard, CurrencyType> buy)
    {
        Root = HubUI.Box(parent, "Card").Rect;
        UIKit.Layout(Root, prefW: Width);

        m_Glow = UIKit.Image(Root, "ui.circle", name: "Glow");
        // Anchored to the middle of the top edge, so a negative offset goes down: the glow's
        // centre lies 44 below the top, with the portrait almost on the same point.
        m_Glow.Rect.Place(new(0.5f, 1f), new(92f, 92f), new(0f, -44f), Vector2.Half);
        var portrait = CoreWidgets.SpriteImage(Root, null, Color.White, "Portrait");
        portrait.Rect.Place(new(0.5f, 1f), new(66f, 70f), new(0f, -43f), Vector2.Half);
        m_Portrait = HubAnimImage.On(portrait);
        m_Padlock = UIKit.Image(Root, "ui.icon_lock", name: "Padlock");
        m_Padlock.Rect.Place(new(0.5f, 1f), new(16f, 16f), new(24f, -68f), Vector2.Half);

        // From here the texts are stacked by their start and end below the top: name 80 to 97,
        // role 97 to 107, level 108 to 118, XP bar 119 to 125.
        m_Name = HubUI.Band(UIKit.FitLine(UIKit.Title(Root, "", size: 12f), min: 6f)!, 80f, 97f, side: 4f);
        m_Role = Line("Role", 8f, UITheme.TextDim, 97f, 107f, side: 4f);
        m_Level = Line("Level", 8f, UITheme.Gold, 108f, 118f, side: 4f);
        m_Xp = UIKit.CreateBar(Root, UITheme.Xp, withTrail: false, name: "Xp");
        HubUI.Band(m_Xp.Background, 119f, 125f, side: 16f);
        UIKit.FitSlice(m_Xp.Background, new(64f, 6f));

        var stats = HubUI.TopStrip(Root, "Stats", height: 32f, fromTop: 130f, sidePad: 8f);
        // Six stats fill the strip exactly: two cells of 66 with a gap of 2 make 134, the card's
        // 150 less 8 on either side, and three rows of 10 with two gaps of 1 make 32.
        UIKit.Grid(stats, new(66f, 10f), new(2f, 1f), padding: 0f);
        // One text for each entry of s_Stats, in the same order, because ShowLevel writes to them
        // by index.
        m_Stats = [.. s_Stats.Select(_ => UIKit.FitLine(HubUI.Line(stats, "", 8f, name: "Stat"), min: 6f)!)];
        m_PassiveName = Line("Passive", 10f, UITheme.Ember, 168f, 180f, side: 6f);
        m_PassiveDesc = UIKit.FitBlock(UIKit.Text(Root, "", 8f, UITheme.TextDim, TextAlignment.Top, "PassiveDesc"), min: 6f)!;
        // The bottom padding of 50 clears the taller of the two strips below, which reaches 4 + 43
        // = 47.
        m_PassiveDesc.Rect.Stretch(new Padding(8f, 8f, Top: 182f, Bottom: 50f));

        m_Unlocked = HubUI.BottomStrip(Root, "Unlocked", height: 20f, fromBottom: 4f, sidePad: 6f);
        // The label and the button occupy the same strip; Show leaves only one of them active.
        m_Selected = UIKit.LocText(m_Unlocked, "ui.hub.class.selected", 10f, UITheme.Good);
        m_Select = UIKit.LocButton(m_Unlocked, "ui.hub.class.select", () => select(this), ButtonStyle.Primary, 10f, "Select");

        // The 43 units hold the requirement in the top 19 and the prices in the bottom 20, with 4
        // between them.
        m_Locked = HubUI.BottomStrip(Root, "Locked", height: 43f, fromBottom: 4f, sidePad: 6f);
        m_Requirement = UIKit.FitBlock(UIKit.Text(m_Locked, "", 8f, align: TextAlignment.Bottom, name: "Requirement"), min: 6f)!;
        HubUI.Band(m_Requirement, 0f, 19f);
        var prices = HubUI.BottomStrip(m_Locked, "Prices", height: 20f);
        UIKit.HLayout(prices, spacing: 3f, padding: 0f, controlWidth: true);
        // Both price buttons exist on each card, and ShowPrice hides the one whose currency has no
        // price.
        m_BuyWithGold = HubCostButton.Create(prices, () => buy(this, CurrencyType.Gold), ButtonStyle.Normal, name: "Gold");
        m_BuyWithGems = HubCostButton.Create(prices, () => buy(this, CurrencyType.Gems), ButtonStyle.Normal, name: "Gems");

        m_Frame = UIKit.Frame(Root, UITheme.Ember, "Selected");
    }

    public UIRect Root { get; }

    private CanvasText Line(string name, float size, Color color, float from, float to, float side) =>
        HubUI.Band(UIKit.FitLine(HubUI.Line(Root, "", size, color, TextAlignment.Center, name), min: 6f)!, from, to, side);
}
