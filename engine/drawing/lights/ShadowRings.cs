namespace Veyldrift.Engine;

/// <summary>For each light that casts shadows, how far it is to the first wall and to its shadow in every direction.</summary>
internal sealed class ShadowRings
{
    /// <summary>Counter-clockwise from +x; "point_light.glsl" has the same number.</summary>
    public const int Rays = 256;

    // Units into a wall at which its shadow begins, so that its face and cap stay lit.
    private const float LitDepth = 1.25f;

    private static readonly Vector4 s_NoWall = new(1000f, 1000f, 0f, 0f);

    /// <summary>One row to a ray, with the distance to the wall in x and to the shadow in y.</summary>
    public List<Vector4> Rows { get; } = [];

    public void Clear() => Rows.Clear();

    /// <summary>Returns the first row of the new ring.</summary>
    public int Add(Vector2 center, float reach)
    {
        int first = Rows.Count;
        for (int ray = 0; ray < Rays; ray++)
            Rows.Add(s_NoWall);

        foreach (var walls in TileLayer.InScene)
        {
            if (walls.Owner.Layer != Light.WallLayer || walls.CellMatrix.Determinant == 0f)
                continue;

            var toCells = walls.CellMatrix.Inverse;
            for (int ray = 0; ray < Rays; ray++)
            {
                var row = Trace(walls, toCells.Point(center), toCells.Direction(Vector2.FromAngle(360f * ray / Rays)), reach);
                if (row.X < Rows[first + ray].X)
                    Rows[first + ray] = row;
            }
        }

        return first;
    }

    /// <summary>Walks from cell border to cell border. The cell of the light itself never counts.</summary>
    private static Vector4 Trace(TileLayer walls, Vector2 start, Vector2 cellsPerUnit, float reach)
    {
        var cell = Vector2Int.Floor(start);
        var step = new Vector2Int(cellsPerUnit.X < 0f ? -1 : 1, cellsPerUnit.Y < 0f ? -1 : 1);
        var stride = Vector2.One / Vector2.Max(Vector2.Abs(cellsPerUnit), Vector2.One * 1e-9f);
        var border = Vector2.Abs(cell + (Vector2.One + step) / 2f - start) * stride;
        var row = s_NoWall;
        for (float distance; (distance = MathF.Min(border.X, border.Y)) < MathF.Min(reach, row.Y);)
        {
            if (border.X < border.Y)
                (cell.X, border.X) = (cell.X + step.X, border.X + stride.X);
            else
                (cell.Y, border.Y) = (cell.Y + step.Y, border.Y + stride.Y);

            // Where the ray comes out again early, as past a corner, the shadow begins right there.
            bool isSolid = walls.IsSolid(cell), hasEntered = row != s_NoWall;
            if (isSolid && !hasEntered)
                (row.X, row.Y) = (distance, distance + LitDepth);
            else if (!isSolid && hasEntered)
                row.Y = distance;
        }

        return row;
    }
}
