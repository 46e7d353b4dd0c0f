namespace Veyldrift.Engine;

/// <summary>For each light that casts shadows, how far it is to the first wall in every direction.</summary>
internal sealed class ShadowRings
{
    /// <summary>Counter-clockwise from +x; "point_light.glsl" has the same number.</summary>
    public const int Rays = 256;

    private const float NoWall = 1000f;

    /// <summary>One row to a ray, with the distance in x.</summary>
    public List<Vector4> Rows { get; } = [];

    public void Clear() => Rows.Clear();

    /// <summary>Returns the first row of the new ring.</summary>
    public int Add(Vector2 center, float reach)
    {
        int first = Rows.Count;
        for (int ray = 0; ray < Rays; ray++)
            Rows.Add(new Vector4(NoWall, 0f, 0f, 0f));

        foreach (var walls in TileLayer.InScene)
        {
            if (walls.Owner.Layer != Light.WallLayer || walls.CellMatrix.Determinant == 0f)
                continue;

            var toCells = walls.CellMatrix.Inverse;
            for (int ray = 0; ray < Rays; ray++)
            {
                float distance = Trace(walls, toCells.Point(center), toCells.Direction(Vector2.FromAngle(360f * ray / Rays)), reach);
                Rows[first + ray] = new Vector4(MathF.Min(distance, Rows[first + ray].X), 0f, 0f, 0f);
            }
        }

        return first;
    }

    /// <summary>Walks from cell border to cell border. The cell of the light itself never counts.</summary>
    private static float Trace(TileLayer walls, Vector2 start, Vector2 cellsPerUnit, float reach)
    {
        var cell = Vector2Int.Floor(start);
        var step = new Vector2Int(cellsPerUnit.X < 0f ? -1 : 1, cellsPerUnit.Y < 0f ? -1 : 1);
        var stride = Vector2.One / Vector2.Max(Vector2.Abs(cellsPerUnit), Vector2.One * 1e-9f);
        var border = Vector2.Abs(cell + (Vector2.One + step) / 2f - start) * stride;
        for (float distance; (distance = MathF.Min(border.X, border.Y)) < reach;)
        {
            if (border.X < border.Y)
                (cell.X, border.X) = (cell.X + step.X, border.X + stride.X);
            else
                (cell.Y, border.Y) = (cell.Y + step.Y, border.Y + stride.Y);

            if (walls.IsSolid(cell))
                return distance;
        }

        return NoWall;
    }
}
