namespace Veyldrift.Engine;

/// <summary>Where a text stands in its rectangle. The midline forms centre the capitals instead of the line boxes.</summary>
public enum TextAlignment
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
    MidlineLeft, Midline, MidlineRight,
}
