namespace Veyldrift.Data;

/// <summary>The shape of a bullet pattern.</summary>
public enum PatternKind
{
    Aimed = 0,
    Spread = 1,
    Radial = 2,
    Spiral = 3,
    Burst = 4,
    Wave = 5,
    Ring = 6,
    RandomSpray = 7,
    Line = 8,
}
