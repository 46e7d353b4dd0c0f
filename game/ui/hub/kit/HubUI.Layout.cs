namespace Veyldrift.UI;

public static partial class HubUI
{
    /// <summary>Along the parent's upper edge.</summary>
    public static UIRect TopStrip(UIRect parent, string name, float height, float fromTop = 0f, float sidePad = 0f) =>
        UIKit.Rect(parent, name).Stretch(Vector2.Up, Vector2.One, new Padding(sidePad, sidePad, Top: fromTop, Bottom: -fromTop - height));

    /// <summary>Along the parent's lower edge.</summary>
    public static UIRect BottomStrip(UIRect parent, string name, float height, float fromBottom = 0f, float sidePad = 0f) =>
        UIKit.Rect(parent, name)
            .Stretch(Vector2.Zero, Vector2.Right, new Padding(sidePad, sidePad, Top: -fromBottom - height, Bottom: fromBottom));

    /// <summary>Puts a part between two distances from its parent's upper edge.</summary>
    public static T Band<T>(T part, float from, float to, float side = 0f) where T : IGraphic
    {
        part.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(side, side, Top: from, Bottom: -to));
        return part;
    }

    /// <summary>A row inside a column, as high as it is told and as wide as the column.</summary>
    public static UIRect Row(
        UIRect parent, float height, float spacing = 4f, float padding = 0f, string name = "Row", TextAnchor align = TextAnchor.MiddleLeft)
    {
        var row = UIKit.Rect(parent, name);
        UIKit.HLayout(row, spacing, padding, align, controlWidth: true);
        UIKit.Layout(row, prefH: height, flexW: 1f, flexH: 0f);
        return row;
    }

    /// <summary>Takes up what room is left in a row or column.</summary>
    public static UIRect Spacer(UIRect parent, float flexW = 1f, float flexH = 0f)
    {
        var spacer = UIKit.Rect(parent, "Spacer");
        UIKit.Layout(spacer, prefW: 0f, prefH: 0f, flexW, flexH);
        return spacer;
    }

    /// <summary>A column that scrolls. Returns its content.</summary>
    public static UIRect VScroll(UIRect parent, out ScrollView scroll, float spacing = 4f, float padding = 2f, string name = "Scroll")
    {
        var content = UIKit.ScrollList(parent, out scroll, vertical: true, name);
        UIKit.VLayout(content, spacing, padding, controlHeight: true);
        return content;
    }

    /// <summary>A row that scrolls. Returns its content.</summary>
    public static UIRect HScroll(UIRect parent, out ScrollView scroll, float spacing = 4f, float padding = 2f, string name = "Scroll")
    {
        var content = UIKit.ScrollList(parent, out scroll, vertical: false, name);
        UIKit.HLayout(content, spacing, padding, TextAnchor.MiddleLeft, controlWidth: true);
        return content;
    }

    public static void ScrollToTop(ScrollView? scroll)
    {
        if (!scroll.Exists())
            return;

        scroll.NormalizedPosition = 1f;
        scroll.Velocity = 0f;
    }

    /// <summary>Brings a child of a horizontal list to the middle of its view, as far as the ends allow.</summary>
    public static void ScrollToChild(ScrollView? scroll, UIRect? target)
    {
        if (!scroll.Exists() || !target.Exists() || !scroll.Content.Exists())
            return;

        // Reading the offset would not lay the list out; writing it does.
        scroll.Offset = 0f;
        float middle = target.PointIn(scroll.Content, target.Area.Center).X - scroll.Content.Area.XMin;
        scroll.Offset = middle - scroll.Viewport.Width / 2f;
        scroll.Velocity = 0f;
    }
}
