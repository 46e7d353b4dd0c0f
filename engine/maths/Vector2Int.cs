/*
 * Does whole-number grid arithmetic and turns into a Vector2 implicitly, while the way back must
 * be asked for through Floor, which rounds down below zero too: (-0.5, 1.5) lies in cell (-1, 1).
 */
namespace Veyldrift.Engine;

/// <summary>A cell, a pixel or a size in whole numbers.</summary>
public record struct Vector2Int(int X, int Y)
{
    public int X = X;
    public int Y = Y;

    public static Vector2Int Zero => default;

    /// <summary>
    /// Beyond 16,777,216 either way the result may be rounded, as a float cannot hold every whole
    /// number there.
    /// </summary>
    public static implicit operator Vector2(Vector2Int a) => new(a.X, a.Y);
    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2Int operator -(Vector2Int a) => new(-a.X, -a.Y);
    public static Vector2Int operator *(Vector2Int a, int factor) => new(a.X * factor, a.Y * factor);

    /// <summary>The cell that holds the point.</summary>
    public static Vector2Int Floor(Vector2 point) => new(Maths.FloorToInt(point.X), Maths.FloorToInt(point.Y));

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y})");
}
