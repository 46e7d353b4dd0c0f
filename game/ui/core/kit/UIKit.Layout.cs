namespace Veyldrift.UI;

public static partial class UIKit
{
    private const float PillIconSize = 10f;
    private const float PillFontSize = 10f;
    private const float PillHeight = 12f;

    /// <summary>A column whose children are as wide as it is.</summary>
    /// <param name="controlHeight">The children get the height they ask for; otherwise they keep their own.</param>
    public static VerticalGroup VLayout(
        UIRect rect, float spacing = 4f, float padding = 4f, TextAnchor align = TextAnchor.UpperCenter, bool controlHeight = false)
    {
        var column = rect.Add<VerticalGroup>();
        column.Spacing = spacing;
        column.Padding = padding;
        column.Alignment = align;
        column.ControlsWidth = true;
        column.ExpandsWidth = true;
        column.ControlsHeight = controlHeight;
        return column;
    }

    /// <summary>A row whose children are as high as it is.</summary>
    /// <param name="controlWidth">The children get the width they ask for; otherwise they keep their own.</param>
    public static HorizontalGroup HLayout(
        UIRect rect, float spacing = 4f, float padding = 4f, TextAnchor align = TextAnchor.MiddleCenter, bool controlWidth = false)
    {
        var row = rect.Add<HorizontalGroup>();
        row.Spacing = spacing;
        row.Padding = padding;
        row.Alignment = align;
        row.ControlsHeight = true;
        row.ExpandsHeight = true;
        row.ControlsWidth = controlWidth;
        return row;
    }

    public static GridGroup Grid(UIRect rect, Vector2 cell, Vector2 spacing, float padding = 4f)
    {
        var grid = rect.Add<GridGroup>();
        grid.Cell = cell;
        grid.Spacing = spacing;
        grid.Padding = padding;
        grid.Alignment = TextAnchor.UpperCenter;
        return grid;
    }

    /// <summary>Says what the component's rect asks of the row or column it stands in: a size, and its weight for spare room.</summary>
    public static LayoutElement Layout(
        Component component, float prefW = LayoutElement.Unset, float prefH = LayoutElement.Unset,
        float flexW = LayoutElement.Unset, float flexH = LayoutElement.Unset)
    {
        var element = component.SceneObject.GetOrAdd<LayoutElement>();
        element.PreferredWidth = prefW;
        element.PreferredHeight = prefH;
        element.FlexibleWidth = flexW;
        element.FlexibleHeight = flexH;
        return element;
    }

    /// <summary>Returns the content, which grows with the layout that the caller puts on it.</summary>
    public static UIRect ScrollList(UIRect parent, out ScrollView scroll, bool vertical = true, string name = "Scroll")
    {
        scroll = ScrollView.Create(Rect(parent, name), vertical ? Axis.Vertical : Axis.Horizontal);
        UIScrollShade.Add(scroll);
        return scroll.Content!;
    }

    /// <summary>A currency's icon with an amount beside it. The icons are drawn white, and take the amount's colour.</summary>
    public static (UIRect Row, CanvasText Amount) CurrencyPill(UIRect parent, string iconKey, string? amount, Color textColor)
    {
        var row = Rect(parent, "Pill " + iconKey);
        HLayout(row, spacing: 2f, padding: 1f, TextAnchor.MiddleLeft, controlWidth: true);
        Layout(Image(row, iconKey, textColor, name: "Icon"), PillIconSize, PillIconSize);

        var text = Text(row, amount, PillFontSize, textColor, TextAlignment.Left, "Amount", NumberFont);
        text.Wraps = false;
        Layout(text, prefH: PillHeight, flexW: 1f);
        return (row, text);
    }
}
