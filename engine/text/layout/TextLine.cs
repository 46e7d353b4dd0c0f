namespace Veyldrift.Engine;

/// <summary>A run of placed characters on one baseline.</summary>
internal struct TextLine
{
    public int Start, End;
    public float Width;

    /// <summary>The largest size on it.</summary>
    public float Size;

    /// <summary>The distance from the top of the text down to the line's baseline.</summary>
    public float Depth;
}
