namespace Veyldrift.Engine;

/// <summary>How a label or button of the <see cref="DebugGui"/> looks. Copy one with changes, once, and keep it.</summary>
public sealed record DebugStyle
{
    public static DebugStyle Label { get; } = new();

    public static DebugStyle Button { get; } = new() { Wraps = false, Height = 20f };

    public float Size { get; init; } = 10f;

    public Color Color { get; init; } = new(0.93f, 0.91f, 0.86f);

    public bool IsBold { get; init; }

    public bool IsRich { get; init; } = true;

    public bool Wraps { get; init; } = true;

    /// <summary>With none, it takes its share of the row or the whole of the column.</summary>
    public float? Width { get; init; }

    /// <summary>With none, it is as high as its text.</summary>
    public float? Height { get; init; }
}
