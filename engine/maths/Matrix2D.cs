namespace Veyldrift.Engine;

/// <summary>A placement in the plane: where the two axes point and where the origin lies.</summary>
public readonly record struct Matrix2D(Vector2 AxisX, Vector2 AxisY, Vector2 Origin)
{
    public static Matrix2D Identity => new(Vector2.Right, Vector2.Up, Vector2.Zero);

    public float Determinant => Vector2.Cross(AxisX, AxisY);

    /// <summary>The way back; a collapsed matrix has none and maps everything to zero.</summary>
    public Matrix2D Inverse
    {
        get
        {
            float determinant = Determinant;
            if (determinant == 0f)
                return default;

            var x = new Vector2(AxisY.Y, -AxisX.Y) / determinant;
            var y = new Vector2(-AxisY.X, AxisX.X) / determinant;
            return new(x, y, -(x * Origin.X + y * Origin.Y));
        }
    }

    /// <summary>First <paramref name="inner"/>, then <paramref name="outer"/>.</summary>
    public static Matrix2D operator *(in Matrix2D outer, in Matrix2D inner) =>
        new(outer.Direction(inner.AxisX), outer.Direction(inner.AxisY), outer.Point(inner.Origin));

    public static Matrix2D From(Vector2 position, float degrees, Vector2 scale)
    {
        var right = degrees == 0f ? Vector2.Right : Vector2.FromAngle(degrees);
        return new(right * scale.X, right.Perpendicular * scale.Y, position);
    }

    public Vector2 Point(Vector2 point) => Direction(point) + Origin;

    public Vector2 Direction(Vector2 direction) => AxisX * direction.X + AxisY * direction.Y;

    /// <summary>The upright box around the placed box.</summary>
    public Bounds Enclose(Bounds box) =>
        new(Point(box.Center), Vector2.Abs(AxisX) * box.Size.X + Vector2.Abs(AxisY) * box.Size.Y);

    public override string ToString() => $"(axes {AxisX} and {AxisY} at {Origin})";
}
