/*
 * Builds one button per label and keeps the number of the chosen one in Value. A click runs
 * through Pick, which repaints with Set and then calls back, while code that calls Set directly
 * repaints in silence. A button's place in the list is its segment number for painting,
 * relabelling and pad links alike.
 */
namespace Veyldrift.UI;

/// <summary>A row of buttons of which one is chosen.</summary>
public sealed class HubSegmented
{
    private const float Gap = 2f;

    private readonly List<Button> m_Buttons = [];
    private readonly UIPadRow m_PadRow;

    public HubSegmented(
        UIRect parent, IReadOnlyList<string> labels, int value, Action<int>? onChanged, float segmentWidth, float height = 16f)
    {
        Root = UIKit.Rect(parent, "Segmented");
        m_PadRow = Root.Add<UIPadRow>();
        UIKit.HLayout(Root, Gap, padding: 0f, TextAnchor.MiddleRight, controlWidth: true);
        // Each segment brings a gap except the last: three segments of 40 need 3 * 42 - 2 = 124.
        UIKit.Layout(Root, prefW: labels.Count * (segmentWidth + Gap) - Gap, prefH: height);
        foreach (var (index, label) in labels.Index())
            m_Buttons.Add(HubUI.Button(Root, label, () => Pick(index, onChanged), ButtonStyle.Ghost, 8f, segmentWidth, height, $"Seg {index}"));
        LinkNeighbours();
        Set(value);
    }

    public UIRect Root { get; }

    public int Value { get; private set; }

    /// <summary>Chooses a segment without telling anybody. Any other number chooses none.</summary>
    public void Set(int value)
    {
        Value = value;
        foreach (var (index, button) in m_Buttons.Index())
            UIKit.PaintTab(button, index == value);
        // A number outside the list, such as -1, gives null here and matches no button above.
        m_PadRow.Chosen = m_Buttons.ElementAtOrDefault(value);
    }

    public void SetEnabled(bool enabled)
    {
        foreach (var button in m_Buttons)
            HubUI.SetEnabled(button, enabled);
    }

    public void SetLabel(int index, string text) => HubUI.SetLabel(m_Buttons.ElementAtOrDefault(index), text);

    /// <summary>A pad's focus would rather go to a wide control in the next row, whose middle is nearer.</summary>
    private void LinkNeighbours()
    {
        // The first and last button get null for the neighbour they lack.
        for (int i = 0; i < m_Buttons.Count; i++)
            m_Buttons[i].Navigation = new(NavigationMode.Explicit, m_Buttons.ElementAtOrDefault(i - 1), m_Buttons.ElementAtOrDefault(i + 1));
    }

    private void Pick(int index, Action<int>? onChanged)
    {
        if (index == Value)
            return;

        // Value changes before the callback, so a listener that reads it finds the new choice.
        Set(index);
        onChanged?.Invoke(index);
    }
}
