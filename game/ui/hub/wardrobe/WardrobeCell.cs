/*
 * Makes one pressable cell of the wardrobe grid and fills it from a WardrobeLook. The constructor
 * builds the parts once, and Show can then be called again with another look, as it sets the
 * colours, marks and texts anew. A press hands the cell itself to the owner, which can read Look
 * from it.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A look among the others: how it moves, what it is called, and whether it is there to be worn.</summary>
internal sealed class WardrobeCell
{
    private static readonly Color s_UnownedTint = new(0.55f, 0.52f, 0.58f);
    private static readonly Color s_SelectedTint = new(1f, 0.88f, 0.7f);

    private readonly Image m_Back;
    private readonly Image m_Frame;
    private readonly HubAnimImage m_Figure;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_State;
    private readonly Image m_Check;
    private readonly Image m_Lock;

    public WardrobeCell(UIRect grid, Action<WardrobeCell> onClick)
    {
        m_Back = UIKit.Swallow(UIKit.Image(grid, "ui.slot", Color.White, sliced: true, "Look"));
        var button = UIKit.PlainButton(m_Back)!;
        button.Clicked += UIKit.PlayClick;
        // Handlers run in the order they were added, so the click sounds before the owner reacts.
        button.Clicked += () => onClick(this);
        Root.Add<UIPressFx>();

        m_Frame = UIKit.Frame(Root, Color.Clear);
        m_Frame.BorderMultiplier = 2f;
        m_Frame.Rect.Stretch(-2f);
        var figure = CoreWidgets.SpriteImage(Root, null, Color.White, "Preview");
        figure.Rect.Place(new(0.5f, 1f), new(40f, 44f), new(0f, -4f));
        m_Figure = HubAnimImage.On(figure);
        m_Name = UIKit.FitBlock(UIKit.Text(Root, "", 8f, align: TextAlignment.Bottom, name: "Name"), min: 6f)!;
        // Both anchors lie on the bottom edge, so a negative top reaches upwards: the name fills
        // the space from 15 to 31 above the edge, and the state below it from 5 to 15.
        m_Name.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(3f, 3f, Top: -31f, Bottom: 15f));
        m_State = UIKit.FitLine(HubUI.Line(Root, "", 8f, align: TextAlignment.Center, name: "State"), min: 6f)!;
        m_State.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(3f, 3f, Top: -15f, Bottom: 5f));
        m_Check = UIKit.Image(Root, "ui.icon_check", UITheme.Good, name: "Check");
        m_Check.Rect.Place(Vector2.One, new(10f, 10f), new(-2f, -2f));
        // Shares the corner with the check. The two do not meet, because WardrobeLook marks a look
        // as equipped only when it is owned.
        m_Lock = UIKit.Image(Root, "ui.icon_lock", Color.White, name: "Lock");
        m_Lock.Rect.Place(Vector2.One, new(9f, 9f), new(-2f, -2f));
    }

    public UIRect Root => m_Back.Rect;

    /// <summary>
    /// Null until the first Show.
    /// </summary>
    public WardrobeLook Look { get; private set; } = null!;

    /// <summary>
    /// A source without a text of its own gets the general one; "shop" looks for
    /// "ui.hub.wardrobe.src_shop" first.
    /// </summary>
    public static string SourceText(WardrobeLook look) =>
        Loc.TOr("ui.hub.wardrobe.src_" + look.Source, null) ?? Loc.T("ui.hub.wardrobe.src_other");

    public void Show(WardrobeLook look, bool isSelected)
    {
        Look = look;
        m_Figure.PlaySet(look.SpriteSet);
        m_Figure.Image.Color = look.IsOwned ? Color.White : s_UnownedTint;
        m_Name.Text = CoreText.Name(look.Def);
        m_Name.Color = look.Color;
        // Selection outranks being equipped in the frame, while the check still tells that the
        // look is worn.
        m_Frame.Color = isSelected ? UITheme.Ember : look.IsEquipped ? UITheme.Good.WithAlpha(0.7f) : Color.Clear;
        m_Check.Enabled = look.IsEquipped;
        m_Lock.Enabled = !look.IsOwned;
        m_Back.Color = isSelected ? s_SelectedTint : Color.White;
        // The order matters: an equipped look is also owned, so it has to be tested first. The
        // colours below follow the same order.
        m_State.Text = look.IsEquipped ? Loc.T("ui.hub.wardrobe.equipped")
            : look.IsOwned ? Loc.T("ui.hub.wardrobe.owned")
            : look.IsForSale ? Loc.T("ui.hub.reward.currency", Loc.Num(look.Price.Amount), HubUI.CurrencyName(look.Price.Currency))
            : SourceText(look);
        m_State.Color = look.IsEquipped ? UITheme.Good
            : look.IsOwned ? UITheme.Text
            : look.IsForSale ? HubUI.CurrencyColor(look.Price.Currency)
            : UITheme.TextDim;
    }
}
