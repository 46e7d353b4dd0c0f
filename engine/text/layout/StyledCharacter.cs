namespace Veyldrift.Engine;

/// <summary>A character with what the tags around it say.</summary>
internal struct StyledCharacter
{
    public int Code;

    /// <summary>Its place in the string, tags included.</summary>
    public int SourceIndex;

    public TextStyle Style;
    public Color32? Tint;

    /// <summary>Its size is the fixed part plus its share of the text's size; one of the two is 0.</summary>
    public float FixedSize, SizeShare;

    public float RaiseEm;
    public float TurnDegrees;

    /// <summary>How far the pen moves before it.</summary>
    public float ShiftEm;

    /// <summary>The share of the text's width at which it starts; 0 leaves the pen where it is.</summary>
    public float Column;
}
