/*
 * Lays out one line of the potion book, with the icon to the left, the name above and the
 * description below. The constructor makes the empty widgets and Show fills them.
 */
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>What one potion does.</summary>
internal sealed class PotionRow
{
    private readonly Image m_Icon;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Desc;

    public PotionRow(UIRect parent)
    {
        var plate = HubUI.Box(parent, "Potion", alpha: 0.65f);
        Root = plate.Rect;
        UIKit.Layout(plate, prefH: 30f, flexW: 1f);
        m_Icon = HubUI.Icon(Root, null, 22f);
        m_Icon.Rect.Place(new(0f, 0.5f), new(22f, 22f), new(4f, 0f));
        m_Name = UIKit.FitLine(HubUI.Line(Root, "", 10f, name: "Name"), min: 7f)!;
        // The left padding of 30, here and for the description, keeps the text clear of the icon,
        // which is 22 wide.
        m_Name.Rect.Stretch(new(0f, 0.5f), Vector2.One, new Padding(30f, 4f, Top: 2f, Bottom: 0f));
        m_Desc = UIKit.FitBlock(UIKit.Text(Root, "", 8f, UITheme.TextDim, TextAlignment.Left, "Desc"), min: 6f)!;
        m_Desc.Rect.Stretch(Vector2.Zero, new(1f, 0.55f), new Padding(30f, 4f, Top: 0f, Bottom: 1f));
    }

    public UIRect Root { get; }

    /// <summary>
    /// Sets everything that differs between potions, so a row can be shown again for another one.
    /// </summary>
    public void Show(PotionDef potion)
    {
        CoreWidgets.SetIcon(m_Icon, PotionVisuals.Icon(potion));
        m_Name.Text = CoreText.Name(potion);
        m_Name.Color = RarityColors.Of(potion.Rarity);
        m_Desc.Text = CoreText.Desc(potion);
    }
}
