namespace Veyldrift.Engine;

/// <summary>One character of a text's geometry.</summary>
public readonly struct DrawnCharacter
{
    /// <summary>Its place in the string that was laid out, after the preprocessor and with the tags.</summary>
    public int SourceIndex { get; internal init; }

    /// <summary>False for spaces and for what lies beyond the highest number of visible characters; those have no vertices.</summary>
    public bool IsVisible { get; internal init; }

    /// <summary>Its em, in the text's own units.</summary>
    public float Size { get; internal init; }

    /// <summary>The first of the four corners of its ink: lower left, lower right, upper right, upper left.</summary>
    public int FirstVertex { get; internal init; }

    internal Glyph Glyph { get; init; }

    internal Color32? Tint { get; init; }

    /// <summary>Where it stands on its baseline.</summary>
    internal Vector2 Pen { get; init; }
}
