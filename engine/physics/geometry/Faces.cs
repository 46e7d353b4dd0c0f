namespace Veyldrift.Engine;

/// <summary>Sides of a box.</summary>
[Flags]
internal enum Faces : byte
{
    Left = 1,
    Right = 2,
    Bottom = 4,
    Top = 8,
    All = Left | Right | Bottom | Top,
}
