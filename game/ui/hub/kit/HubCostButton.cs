/*
 * Builds a button that holds a label, a currency icon and an amount in one row, and redraws them
 * on demand. Create makes the button and hands it to the private constructor, which lays out the
 * row. After that Set shows a label with a price, while SetText shows a label alone. Nothing here
 * listens to the purse, so the owner has to call Set again when the balance changes, or the price
 * keeps its old colour.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A button with its price, which is red when the purse does not hold it.</summary>
public sealed class HubCostButton
{
    private const float FontSize = 10f;
    private const float LowestWithPadding = 18f;

    private readonly CanvasText m_Label;
    private readonly CanvasText m_Amount;
    private readonly LayoutElement m_AmountLayout;
    private readonly Image m_Icon;

    private HubCostButton(Button button, float height)
    {
        Button = button;
        var inner = UIKit.Rect(button.Rect, "Inner").Stretch(Padding.Symmetric(4f, 2f));
        // Buttons lower than 18 lose the row's own padding, which leaves the line of text more
        // height.
        UIKit.HLayout(inner, spacing: 3f, height < LowestWithPadding ? 0f : 2f, TextAnchor.MiddleCenter, controlWidth: true);

        // The label shrinks to size 6 at the least and takes the spare width, so it is the part
        // that gives way to icon and amount.
        m_Label = UIKit.FitLine(HubUI.Line(inner, "", FontSize, UITheme.Text, TextAlignment.Center, "Label"), min: 6f)!;
        UIKit.Layout(m_Label, flexW: 1f);
        m_Icon = HubUI.Icon(inner, null, FontSize, "CurrencyIcon");
        UIKit.Layout(m_Icon, FontSize, FontSize).MinWidth = FontSize;
        m_Amount = HubUI.Number(inner, "", FontSize, UITheme.Text, name: "Amount");
        m_Amount.Material = UIKit.OutlinedInk;
        m_AmountLayout = UIKit.Layout(m_Amount);
    }

    public Button Button { get; }

    public UIRect Root => Button.Rect;

    /// <summary>However fast it is clicked, a double click pays once.</summary>
    /// <param name="width">A negative one takes a share of the room that a row has to spare.</param>
    public static HubCostButton Create(
        UIRect parent, Action? onClick, ButtonStyle style = ButtonStyle.Primary, float width = -1f, float height = 20f, string name = "CostButton")
    {
        // Added after the caller's handler, so it runs second. With no handler given, it becomes
        // the only one.
        onClick += SecondClick.NoteChange;
        var button = HubUI.Button(parent, null, onClick, style, FontSize, width, height, name);
        UIKit.DropEmptyLabel(button);
        return new HubCostButton(button, height);
    }

    /// <param name="isAffordable">None asks the purse.</param>
    public void Set(string? label, CurrencyType currency, long amount, bool? isAffordable = null)
    {
        ShowLabel(label);
        // Zero and negative amounts count as no price: icon and amount are hidden, and the
        // affordability check is never reached.
        bool hasPrice = amount > 0;
        m_Icon.Rect.Active = m_Amount.Rect.Active = hasPrice;
        if (!hasPrice)
            return;

        CoreWidgets.SetIcon(m_Icon, HubUI.CurrencyIcon(currency));
        m_Icon.Color = HubUI.CurrencyColor(currency);
        m_Amount.Text = Loc.Num(amount);

        // A label may be shortened, a price may not.
        m_AmountLayout.MinWidth = LayoutElement.Unset;
        // The old minimum is cleared first, so that a longer price shown before has no part in the
        // measurement. Rounding up, such as 41.2 to 42, keeps the last digit from being squeezed.
        m_AmountLayout.MinWidth = MathF.Ceiling(m_Amount.Rect.Measure(Axis.Horizontal).Preferred);
        // The ?? binds tighter than the ?:, so a given isAffordable decides the colour by itself
        // and the purse is asked only for null.
        m_Amount.Color = isAffordable ?? Profile.CanAfford(CurrencyIds.Of(currency), amount) ? UITheme.Text : UITheme.Bad;
    }

    public void Set(string? label, CurrencyCost cost, bool? isAffordable = null) => Set(label, cost.Currency, cost.Amount, isAffordable);

    public void SetText(string? label)
    {
        ShowLabel(label);
        // Undoes the hiding that ShowLabel does for an empty text, so here the label stays active
        // even when blank.
        m_Label.Rect.Active = true;
        m_Icon.Rect.Active = m_Amount.Rect.Active = false;
    }

    public void SetEnabled(bool enabled) => HubUI.SetEnabled(Button, enabled);

    public void SetStyle(ButtonStyle style) => UIKit.SetStyle(Button, style, withLabel: false);

    public void SetActive(bool active) => Root.Active = active;

    private void ShowLabel(string? label)
    {
        m_Label.Text = label ?? "";
        m_Label.Rect.Active = !string.IsNullOrEmpty(label);
    }
}
