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

    /// <summary>
    /// With strokes of two pixels. Gaps of a single pixel stay open, or "m" would be a blot. Where several strokes are that close they grow away
    /// from the middle, or "W" would be read as "N".
    /// </summary>
    public PixelShape Doubled() => IsNarrow
        ? new([.. Moved(1, 0), .. Pixels.Select(GrowOut).Except(Pixels).Select(static at => at + new Vector2Int(1, 0))], Width + 2)
        : new([.. Pixels.Union(Moved(1, 0).Except(Moved(-1, 0)))], Width + 1);

    /// <summary>With a mark one empty row over the ink, or hanging right under the baseline.</summary>
    public PixelShape With(PixelShape mark, bool under)
    {
        int column = CenterOffset(Width, mark.Width);
        int row = under ? -mark.Box.YMax : Box.YMax + 1 - mark.Box.YMin;
        int overhang = Math.Max(0, -column);
        return new([.. Moved(overhang, 0).Union(mark.Moved(overhang + column, row))], Width + overhang);
    }

    /// <summary>Whether a row has more than two pixels and a gap of a single one.</summary>
    private bool IsNarrow => Pixels.GroupBy(static at => at.Y, static at => at.X)
        .Any(static row => row.Count() > 2 && row.Any(x => !row.Contains(x + 1) && row.Contains(x + 2)));

    /// <summary>The next pixel away from the middle, unless that would close a gap.</summary>
    private Vector2Int GrowOut(Vector2Int at)
    {
        var outwards = new Vector2Int(Math.Sign(2 * at.X + 1 - Width), 0);
        return Pixels.Contains(at + outwards + outwards) ? at : at + outwards;
    }

    private IEnumerable<Vector2Int> Moved(int x, int y) => Pixels.Select(at => at + new Vector2Int(x, y));
}
