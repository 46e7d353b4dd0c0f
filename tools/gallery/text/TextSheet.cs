/*
 * Owns one canvas page and puts texts and panels on it by upper-left rectangles. The page is made
 * by the field initializer, so the constructor can already add the background as its first child.
 * Each later call appends another item through At, so a panel has to be requested before the text
 * that lies on it.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>A page of 640 x 360 units for the text scenes; places are counted from its upper left corner.</summary>
internal sealed class TextSheet
{
    public static readonly Color Night = Color.FromRgb(0x1B1724);

    private readonly UIRect m_Page = Canvas.Create("Page", 0, referenceSize: new(640f, 360f)).Rect;

    public TextSheet(Color background) => m_Page.AddChild("Background").Stretch().Add<Image>().Color = background;

    /// <summary>
    /// Without a color the text gets Sketch.Ink; a null font is passed on as it is.
    /// </summary>
    public CanvasText Write(string content, Rect place, float size = 10f, Color? color = null, Font? font = null)
    {
        var text = At(place).Add<CanvasText>();
        (text.Text, text.Size, text.Color, text.Font) = (content, size, color ?? Sketch.Ink, font);
        return text;
    }

    public CanvasText Title(string content, Rect place, float size = 12f) => Write(content, place, size, Sketch.Gold, FontLibrary.Title);

    public void Caption(string content, float x, float y) => Write(content, new(x, y, 300f, 8f), 8f, Sketch.Ember);

    public void Panel(Rect place, string key = "ui.panel")
    {
        var panel = At(place).Add<Image>();
        (panel.Sprite, panel.Type) = (Art.Sprite(key), ImageType.Sliced);
    }

    /// <summary>
    /// Canvas y grows upwards, so y is negated: a place at (22, 44) lies 22 right of and 44 below
    /// the page's upper left corner.
    /// </summary>
    private UIRect At(Rect place) => m_Page.AddChild("Item").Place(Vector2.Up, place.Size, new(place.X, -place.Y), Vector2.Up);
}
