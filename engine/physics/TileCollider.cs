/*
 * Answers gap, sweep and shape queries for a tile layer by making boxes from its solid cells on
 * demand. Place stores the origin and cell size; CellsIn uses them to turn an area into a range of
 * cells, and CornerOf to turn a cell back into a place in the world. AddShapes builds the boxes,
 * and GapTo and Sweep read them through ShapesIn, whose span lasts only until its next call.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>
/// Makes one solid without seams of the solid cells of the <see cref="TileLayer"/> on its object. It reads them where they are.
/// </summary>
public sealed class TileCollider : Collider
{
    // A long cast looks at the cells stretch by stretch, and no further than its first hit.
    private const float StretchLength = 2f;

    // Asking a layer for its extent costs more than looking at a few empty cells.
    private const float UncheckedSpanInCells = 32f;

    private static readonly List<Shape> s_Shapes = [];
    private static readonly Vector2Int[] s_Sides = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    private Vector2 m_Origin;
    private Vector2 m_CellSize = Vector2.One;

    private protected override bool HasFixedBounds => false;

    private protected override Bounds WorldBounds
    {
        get
        {
            // Without a layer both corners fall on the origin, which gives bounds of no size.
            var cells = Layer?.OccupiedCells ?? default;
            return Bounds.FromCorners(CornerOf(cells.XMin, cells.YMin), CornerOf(cells.XMax, cells.YMax));
        }
    }

    private TileLayer? Layer => field.Exists() ? field : field = Owner.Get<TileLayer>();

    /// <summary>Has nothing to do: a changed cell counts at once.</summary>
    public void Refresh() { }

    internal override void AddShapes(in Area area, List<Shape> shapes)
    {
        // CellsIn relies on this check when it reads the layer without one of its own.
        if (Layer is not { TileCount: > 0 } layer)
            return;

        var cells = CellsIn(area);
        for (int y = cells.Y; y < cells.Y + cells.Height; y++)
        {
            for (int x = cells.X; x < cells.X + cells.Width; x++)
            {
                if (layer.IsSolid(new(x, y)))
                    shapes.Add(Shape.Box(CornerOf(x, y), CornerOf(x + 1, y + 1), OpenFaces(layer, x, y)) with { LayerBit = LayerBit });
            }
        }
    }

    internal override Gap GapTo(Vector2 point, float reach)
    {
        var nearest = Gap.None;
        // The margin brings in cells that end just at the edge of the reach. If no cell is near
        // enough, the result stays Gap.None, at infinite distance.
        foreach (ref readonly var cell in ShapesIn(Area.Around(point, reach + Shape.Tolerance)))
        {
            var gap = cell.GapTo(point);
            // The nearest face of this one cell may border another solid cell, so WayOut searches
            // the whole wall. Flooring the cell's centre, such as 3.5, gives its index 3 despite
            // rounding.
            if (gap.Distance <= 0f)
                return WayOut(point, Vector2Int.Floor((cell.Bounds.Center - m_Origin) / m_CellSize));
            if (gap.Distance < nearest.Distance)
                nearest = gap;
        }

        return nearest;
    }

    internal override bool Sweep(in Sweep sweep, out Impact impact)
    {
        impact = Impact.None;
        // A length of 5 is searched as 0 to 2, 2 to 4 and 4 to 5. A cell from the first stretch
        // may be hit at 2.5, so the second is still searched for a nearer one, and the third is
        // not.
        for (float from = 0f; from < sweep.Length && impact.Distance > from; from += StretchLength)
        {
            foreach (ref readonly var cell in ShapesIn(sweep.AreaBetween(from, MathF.Min(from + StretchLength, sweep.Length))))
            {
                if (cell.Stops(sweep, out var found) && found.Distance < impact.Distance)
                    impact = found;
            }
        }

        return impact != Impact.None;
    }

    private protected override void Place(Vector2 origin, Vector2 scale)
    {
        m_Origin = origin;
        // The grid's gap counts as part of the cell, so neighbouring boxes meet without a slit.
        m_CellSize = scale * (Owner.GetInParents<TileGrid>() is { } grid ? grid.CellSize + grid.CellGap : Vector2.One);
    }

    private static Faces OpenFaces(TileLayer layer, int x, int y) =>
        (layer.IsSolid(new(x - 1, y)) ? 0 : Faces.Left) | (layer.IsSolid(new(x + 1, y)) ? 0 : Faces.Right) |
        (layer.IsSolid(new(x, y - 1)) ? 0 : Faces.Bottom) | (layer.IsSolid(new(x, y + 1)) ? 0 : Faces.Top);

    private Vector2 CornerOf(int x, int y) => m_Origin + new Vector2(x, y) * m_CellSize;

    private ReadOnlySpan<Shape> ShapesIn(in Area area)
    {
        s_Shapes.Clear();
        AddShapes(area, s_Shapes);
        return CollectionsMarshal.AsSpan(s_Shapes);
    }

    /// <summary>Its size is negative where the area misses the layer.</summary>
    private RectInt CellsIn(in Area area)
    {
        // Guards the divisions below; the empty range makes AddShapes add nothing.
        if (m_CellSize is not { X: > 0f, Y: > 0f })
            return default;

        var (min, max) = ((area.Min - m_Origin) / m_CellSize, (area.Max - m_Origin) / m_CellSize);
        if (max.X - min.X > UncheckedSpanInCells || max.Y - min.Y > UncheckedSpanInCells)
        {
            // For occupied cells 0 to 10, an area from -20 to 20 shrinks to 0 to 10, but one from
            // 50 to 90 becomes 50 to 10 and yields no cells.
            Rect occupied = Layer!.OccupiedCells;
            (min, max) = (Vector2.Max(min, occupied.Min), Vector2.Min(max, occupied.Max));
        }

        var (first, last) = (Vector2Int.Floor(min), Vector2Int.Floor(max));
        // The upper edges are exclusive: 1.2 to 2.7 covers cells 1 and 2, so the edges are 1 and
        // 3.
        return RectInt.FromEdges(first.X, first.Y, last.X + 1, last.Y + 1);
    }

    /// <summary>The shortest straight way from a point in a solid cell to an open face.</summary>
    private Gap WayOut(Vector2 point, Vector2Int start)
    {
        var shortest = new Gap(float.NegativeInfinity, point, Vector2.Up);
        foreach (var side in s_Sides)
        {
            var last = start;
            // Walks to the last solid cell on this side, as only its outer face is open.
            while (Layer!.IsSolid(last + side))
                last += side;

            var corner = CornerOf(last.X + Math.Max(side.X, 0), last.Y + Math.Max(side.Y, 0));
            float depth = Vector2.Dot(corner - point, side);
            // In a single row of unit cells 0 to 3, the point (1.3, 0.5) has depths 1.3 left, 2.7
            // right and 0.5 down and up. Down wins, because an equal depth does not replace an
            // earlier side.
            if (-depth > shortest.Distance)
                shortest = new Gap(-depth, point + (Vector2)side * depth, side);
        }

        return shortest;
    }
}
