namespace Veyldrift.Engine;

/// <summary>The ink of a pixel glyph, as font pixels seen from the pen; row 0 stands on the baseline.</summary>
/// <param name="Width">The columns that the glyph takes in a line; a mark may hang over them.</param>
internal sealed record PixelShape(Vector2Int[] Pixels, int Width)
{
    public RectInt Box { get; } = Pixels.Length == 0
        ? default
        : RectInt.FromEdges(Pixels.Min(at => at.X), Pixels.Min(at => at.Y), Pixels.Max(at => at.X) + 1, Pixels.Max(at => at.Y) + 1);

    /// <summary>The first column of something that is centred on a glyph; an odd pixel goes to the right.</summary>
    public static int CenterOffset(int width, int ownWidth) => (width - ownWidth + 1) >> 1;

    /// <summary>The shape twice, one pixel apart. Gaps of a single pixel stay open, or "m" and "w" would be blots.</summary>
    public PixelShape Doubled() => new([.. Pixels.Union(Moved(1, 0).Except(Moved(-1, 0)))], Width + 1);

    /// <summary>With a mark one empty row over the ink, or hanging right under the baseline.</summary>
    public PixelShape With(PixelShape mark, bool under)
    {
        int column = CenterOffset(Width, mark.Width);
        int row = under ? -mark.Box.YMax : Box.YMax + 1 - mark.Box.YMin;
        int overhang = Math.Max(0, -column);
        return new([.. Moved(overhang, 0).Union(mark.Moved(overhang + column, row))], Width + overhang);
    }

    private IEnumerable<Vector2Int> Moved(int x, int y) => Pixels.Select(at => at + new Vector2Int(x, y));
}
