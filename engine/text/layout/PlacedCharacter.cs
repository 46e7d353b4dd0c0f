namespace Veyldrift.Engine;

/// <summary>A character with its glyph and its place along its line.</summary>
internal struct PlacedCharacter
{
    public Glyph Glyph;
    public float Size;
    public float X;

    /// <summary>Where a line would end with it.</summary>
    public float Right;

    /// <summary>The styled character that it takes its look from: itself, unless an ellipsis took its place.</summary>
    public int Look;

    /// <summary>Neither a space nor a line feed.</summary>
    public bool HasWidth;

    public readonly float Advance => Glyph.Advance * Size;
}
