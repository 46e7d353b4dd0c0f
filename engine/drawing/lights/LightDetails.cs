namespace Veyldrift.Engine;

/// <summary>The values of a light that the scene mirror carries and the picture ignores.</summary>
public sealed record LightDetails
{
    public static LightDetails Default { get; } = new();

    public float InnerAngle { get; init; } = 360f;

    public float OuterAngle { get; init; } = 360f;

    public int BlendStyle { get; init; }

    public int Order { get; init; }

    public int Overlap { get; init; }

    public Sprite? Picture { get; init; }

    /// <summary>None means all.</summary>
    public IReadOnlyList<SortingLayer>? TargetLayers { get; init; }

    public IReadOnlyList<Vector2> ShapePath { get; init; } = [];

    public float ShapeFalloff { get; init; } = 0.5f;
}
