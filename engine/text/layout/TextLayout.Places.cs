/*
 * Maps an arranged text into a box and back, between string indices and points. Origin is the base
 * of it: it turns depths, which count down from the top of the text, into heights, which count up.
 * Arrange must have run before, since the first line is read without a check.
 */
namespace Veyldrift.Engine;

// Where lines and carets stand once the text is aligned in a box.
internal sealed partial class TextLayout
{
    /// <summary>Where a line's baseline begins.</summary>
    public Vector2 Origin(in TextLine line, Rect box, TextAlignment alignment)
    {
        // The remainder picks the column: with 40 of room to spare, 0, 1 and 2 shift the line by
        // 0, 20 and 40.
        float x = box.X + (box.Width - line.Width) * ((int)alignment % 3) / 2f;
        TextLine first = Lines[0], last = Lines[^1];
        // The ranges are tested in order. The last case centres what lies between the first line's
        // capital tops and the last baseline.
        float top = alignment switch
        {
            <= TextAlignment.TopRight => box.YMax,
            <= TextAlignment.Right => box.Center.Y + Foot(last) / 2f,
            <= TextAlignment.BottomRight => box.Y + Foot(last),
            _ => box.Center.Y + (first.Depth - m_Settings.Font.CapHeight * first.Size + last.Depth) / 2f,
        };
        return new(x, top - line.Depth);
    }

    /// <summary>The box around all lines.</summary>
    public Rect Area(Rect box, TextAlignment alignment)
    {
        var extent = Extent;
        // A line of depth 0 makes Origin return the top edge instead of a baseline.
        var topLeft = Origin(new TextLine { Width = extent.X }, box, alignment);
        return new(topLeft.X, topLeft.Y - extent.Y, extent.X, extent.Y);
    }

    public Rect Caret(int sourceIndex, Rect box, TextAlignment alignment)
    {
        int next = 0;
        while (next < Styled.Length && Styled[next].SourceIndex < sourceIndex)
            next++;

        int row = 0;
        while (row < Lines.Length - 1 && Lines[row].End <= next)
            row++;

        var line = Lines[row];
        var origin = Origin(line, box, alignment);
        float x = next < line.End ? Placed[next].X : line.End > line.Start ? Placed[line.End - 1].X + Placed[line.End - 1].Advance : 0f;
        return new(origin.X + x, origin.Y + line.Depth - Foot(line), 0f, line.Size);
    }

    /// <returns>None for the end of the text.</returns>
    public int? IndexAt(Vector2 point, Rect box, TextAlignment alignment)
    {
        int row = 0;
        while (row < Lines.Length - 1 && point.Y < Origin(Lines[row], box, alignment).Y + Lines[row].Depth - Foot(Lines[row]))
            row++;

        var line = Lines[row];
        float x = point.X - Origin(line, box, alignment).X;
        int next = line.Start;
        // A character counts as passed beyond its middle. The line feed stops the walk, so a point
        // beside the line stays before it.
        while (next < line.End && Styled[next].Code != '\n' && x > Placed[next].X + Placed[next].Advance / 2f)
            next++;
        return next < Styled.Length ? Styled[next].SourceIndex : null;
    }
}
