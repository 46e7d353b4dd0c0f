namespace Veyldrift.Engine.Tests;

/// <summary>Texts on an unscaled canvas. At size 10 a font pixel is one unit: "H" is 5 wide and moves the pen by 6.</summary>
public abstract class TextTest(HostOptions? options = null) : HostedTest(options)
{
    protected const int Decimals = 3;

    protected Canvas Canvas => field.Exists() ? field : field = Canvas.Create("Canvas", 0);

    /// <summary>The origin of its space is the upper left corner of its rect.</summary>
    protected CanvasText Make(string text, float width = 200f, float height = 100f)
    {
        var element = Canvas.Rect.AddChild("Text").Place(Vector2.Half, new(width, height), pivot: Vector2.Up).Add<CanvasText>();
        element.Text = text;
        return element;
    }

    /// <summary>What can be seen, with "|" between the lines; a place that the ellipsis took reads as "…".</summary>
    protected static string Shown(TextElement text)
    {
        string shown = "";
        float? baseline = null;
        foreach (var character in text.Geometry.Characters)
        {
            shown += baseline is null || baseline == character.Pen.Y ? "" : "|";
            baseline = character.Pen.Y;
            if (character.IsVisible)
                shown += character.Glyph == text.Font.Resolve('…', character.Size) ? '…' : text.Text[character.SourceIndex];
        }

        return shown;
    }

    /// <summary>The upright box around the ink of one character.</summary>
    protected static Rect Ink(TextElement text, int character)
    {
        var corners = text.Geometry.Vertices.Slice(text.Geometry.Characters[character].FirstVertex, 4).ToArray();
        return Rounded(Rect.FromCorners(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)));
    }

    protected static Rect Rounded(Rect rect) => new(Round(rect.X), Round(rect.Y), Round(rect.Width), Round(rect.Height));

    protected static Glyph GlyphOf(TextElement text, int character = 0) => text.Geometry.Characters[character].Glyph;

    private static float Round(float value) => MathF.Round(value, Decimals);
}
