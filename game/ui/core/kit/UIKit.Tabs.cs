namespace Veyldrift.UI;

public static partial class UIKit
{
    private const float TabFontSize = 10f;
    private const float TabHeight = 18f;

    /// <summary>A row "Tabs" of equally wide buttons, which is their parent.</summary>
    /// <param name="onSelect">Hears the initial tab at once, and then every click, also on the tab that is open.</param>
    public static IReadOnlyList<Button> Tabs(UIRect parent, IReadOnlyList<string> labels, Action<int>? onSelect, int initial = 0)
    {
        var row = Rect(parent, "Tabs");
        HLayout(row, spacing: 2f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
        var strip = row.Add<UITabStrip>();
        strip.Buttons = [.. labels.Select(AddTab)];
        if (labels.Count > 0)
            Select(initial);
        return strip.Buttons;

        Button AddTab(string label, int index)
        {
            var tab = Button(row, label, () => Select(index), ButtonStyle.Ghost, TabFontSize, "Tab " + index);
            Layout(tab, prefH: TabHeight, flexW: 1f);
            return tab;
        }

        void Select(int selected)
        {
            strip.Current = selected;
            foreach (var (index, tab) in strip.Buttons.Index())
                PaintTab(tab, index == selected);
            onSelect?.Invoke(selected);
        }
    }

    public static void PaintTab(Button? button, bool on) => SetStyle(button, on ? ButtonStyle.Primary : ButtonStyle.Ghost);
}
