/*
 * Shows one flask upgrade as a caption, a value, a row of pips and a cost button. The constructor
 * lays out everything but the pips; AddPips must follow once before Show, since it sets the colour
 * and the free steps that Show counts with. The level and the price are read from the upgrade each
 * time, so the row keeps no copy that could grow stale.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>An upgrade of the flask: how far it is, and the price of the next step.</summary>
internal sealed class FlaskRow
{
    private static readonly Color s_Missing = new(0.25f, 0.22f, 0.25f, 0.7f);

    private readonly List<Image> m_Pips = [];
    private readonly UIRect m_PipRow;
    private readonly CanvasText m_Value;
    private readonly HubCostButton m_Button;
    private Color m_PipColor;
    /// <summary>
    /// Steps that the player has without buying; they come before the bought ones in the row.
    /// </summary>
    private int m_AlwaysOwned;

    public FlaskRow(UIRect area, FlaskUpgrade upgrade, string titleKey, Action<FlaskRow> buy)
    {
        Upgrade = upgrade;
        HubUI.Caption(area, titleKey).Rect.Stretch(Vector2.Up, new(0.6f, 1f), new Padding(0f, 0f, Top: 0f, Bottom: -12f));
        m_Value = HubUI.Line(area, "", 8f, align: TextAlignment.Right, name: "Value");
        m_Value.Rect.Stretch(new(0.5f, 1f), Vector2.One, new Padding(0f, 0f, Top: 0f, Bottom: -12f));
        m_PipRow = HubUI.TopStrip(area, "Pips", height: 18f, fromTop: 14f);
        UIKit.HLayout(m_PipRow, spacing: 3f, padding: 0f, controlWidth: true).ExpandsHeight = false;
        // The row hands itself to the callback, so one handler can serve several rows.
        m_Button = HubCostButton.Create(area, () => buy(this), name: "Upgrade");
        m_Button.Root.Stretch(new(0.15f, 0f), new(0.85f, 0f), new Padding(0f, 0f, Top: -20f, Bottom: 0f));
    }

    public FlaskUpgrade Upgrade { get; }

    public UIRect Button => m_Button.Root;

    /// <summary>
    /// The pip of the newest step. With 1 free step and level 2, Owned is 3 and the index is 2. It
    /// needs at least one owned step.
    /// </summary>
    public UIRect LastPip => m_Pips[Owned - 1].Rect;

    private int Owned => m_AlwaysOwned + Upgrade.Level;

    /// <param name="spriteKey">One is drawn for each step.</param>
    /// <param name="size">Of one.</param>
    /// <param name="color">Of those that the player has.</param>
    /// <param name="owned">How many nobody has to buy.</param>
    public void AddPips(string spriteKey, Vector2 size, Color color, int owned)
    {
        m_PipColor = color;
        m_AlwaysOwned = owned;
        // One pip for each free step and each that can be bought: 1 free and a highest level of 4
        // would make 5. A second call would append more.
        for (int i = 0; i < owned + Upgrade.MaxLevel; i++)
        {
            // Only a pip wider than high is sliced: the bar of 22 by 8 is, the flask of 16 by 16
            // is not.
            var pip = UIKit.Image(m_PipRow, spriteKey, sliced: size.X > size.Y, name: "Pip");
            UIKit.Layout(pip, size.X, size.Y);
            m_Pips.Add(pip);
        }
    }

    public void Show(string value)
    {
        m_Value.Text = value;
        foreach (var (index, pip) in m_Pips.Index())
            pip.Color = index < Owned ? m_PipColor : s_Missing;

        if (Upgrade.Price is { } price)
            m_Button.Set(Loc.T("ui.hub.alchemist.upgrade"), CurrencyType.Gold, price);
        else
            m_Button.SetText(Loc.T("ui.hub.max"));
        // Only a missing price disables the button. With too little gold it can still be pressed,
        // and the panel then says why nothing was bought.
        m_Button.SetEnabled(Upgrade.Price is not null);
    }
}
