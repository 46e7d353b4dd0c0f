using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeGodrays
{
    /// <summary>The pool's width for each unit of the shaft's.</summary>
    private const float PoolSpan = 1.45f;

    private const float PoolDrop = 0.2f;
    private const float ShortestBeam = 3.2f;
    private const float BeamStep = 0.6f;
    private const float PhaseStep = 0.618034f;

    /// <summary>From the foot of the wall to where a shaft begins.</summary>
    private const float TopLift = 0.95f;

    // Shafts fall over the wall but behind all figures, and their pools lie on the mist.
    private const int ShaftOrder = DungeonPainter.WallDecorOrder + 4;
    private const int RayOrder = DungeonPainter.WallDecorOrder + 5;
    private const int PoolOrder = 8;
    private const int LeavesOrder = 9;
    private const int SourceOrder = DungeonPainter.WallDecorOrder + 3;

    private static readonly int[] s_FaceSearch = [0, 1, -1, 2, -2];

    /// <summary>Hangs a shaft from the north edge of a room, so that it falls on one place of its floor.</summary>
    /// <param name="grid">With the room's cells.</param>
    /// <param name="painter">Which has painted its walls.</param>
    /// <param name="cells">The room's floor.</param>
    /// <param name="room">Its index.</param>
    /// <param name="target">Where the light should fall; it ends before if there is no floor.</param>
    /// <param name="lean">In degrees; about so much the shaft is turned.</param>
    /// <param name="rng">What it looks like.</param>
    internal void Aim(CellGrid grid, DungeonPainter painter, RectInt cells, int room, Vector2 target, float lean, Rng rng)
    {
        float height = WallRow(grid, cells, room, Maths.FloorToInt(target.X)) + TopLift - target.Y;
        float x = Maths.Clamp(target.X - height * MathF.Tan(lean * Maths.DegreesToRadians), cells.XMin + 1f, cells.XMax - 1f);
        var face = FindFace(grid, painter, cells, room, Maths.FloorToInt(x));
        if (face is { } cell)
            x = cell.X + 0.5f + rng.Range(-0.15f, 0.15f);

        var top = new Vector2(x, WallRow(grid, cells, room, Maths.FloorToInt(x)) + TopLift);
        var way = target - top;
        float angle = MathF.Atan2(way.X, -way.Y) / Maths.DegreesToRadians;
        float reach = ReachOf(grid, room, top, angle, MathF.Max(way.Length, ShortestBeam));
        if (reach >= ShortestBeam)
            Hang(grid, top, angle, reach, face, rng);
    }

    /// <summary>Down the beam from where it hangs.</summary>
    private static Vector2 Down(float angle) => Vector2.Down.Rotated(angle);

    /// <summary>A bare piece of the north wall, if there is one close by.</summary>
    private static Vector2Int? FindFace(CellGrid grid, DungeonPainter painter, RectInt cells, int room, int column)
    {
        foreach (int aside in s_FaceSearch)
        {
            var cell = new Vector2Int(column + aside, WallRow(grid, cells, room, column + aside));
            if (WallAutotiler.WallAt(grid, cell.X, cell.Y) == WallPiece.Face && !painter.HasFaceOverride(cell) &&
                !grid.Has(cell.X, cell.Y, CellFlags.WallDecor | CellFlags.Doorway))
                return cell;
        }

        return null;
    }

    /// <summary>Where the north wall stands in this column. Rooms with cut corners have it further south there.</summary>
    private static int WallRow(CellGrid grid, RectInt cells, int room, int column)
    {
        int row = cells.YMax;
        while (row > cells.YMin && !grid.IsFloorOf(room, new Vector2Int(column, row - 1)))
            row--;
        return row > cells.YMin ? row : cells.YMax;
    }

    /// <summary>How long a beam may be to end on the room's own floor.</summary>
    private static float ReachOf(CellGrid grid, int room, Vector2 top, float angle, float length)
    {
        while (length >= ShortestBeam)
        {
            var foot = CellGrid.WorldToCell(top + length * Down(angle));
            if (grid.IsFloorOf(room, foot) && !grid.Has(foot.X, foot.Y, CellFlags.Pit))
                break;
            length -= BeamStep;
        }

        return length;
    }

    private void Hang(CellGrid grid, Vector2 top, float angle, float length, Vector2Int? face, Rng rng)
    {
        float width = m_Style.Width * rng.Range(0.85f, 1.15f);
        int variant = rng.Range(0, GodrayArt.Variants);
        float side = rng.Chance(0.5f) ? 1f : -1f;
        float strength = m_Style.Alpha * rng.Range(0.85f, 1.1f);
        float phase = 0.0002f * rng.Range(0f, 1000f) + PhaseStep * m_Placed++;
        var color = Paint(0.5f, phase, strength);

        var shaft = Put(Piece.Shaft, "Shaft", GodrayArt.Shaft(m_Style.Shape, variant), top, color, DrawLayers.Entities, ShaftOrder);
        Shape(shaft, new Vector2(side * width, 0.3f * length), angle);
        AddRays(top, angle, length, width, side, strength, phase, rng);

        var foot = top + (length + PoolDrop) * Down(angle);
        var pool = Put(Piece.Pool, "Puddle", GodrayArt.Pool(m_Style.Shape, variant), foot, color, DrawLayers.FloorDecal, PoolOrder);
        Shape(pool, width * new Vector2(side * PoolSpan, 0.85f));
        if (m_Style.HasLeaves && QualityTier.Current > 0)
        {
            var shadows = GodrayArt.Pool(m_Style.Shape, (variant + 1) % GodrayArt.Variants);
            var leaves = Put(
                Piece.Pool, "Leaves", shadows, foot, Paint(0.5f, phase + 0.5f, 0.7f * strength), DrawLayers.FloorDecal, LeavesOrder);
            Shape(leaves, width * new Vector2(0.9f * side * PoolSpan, 0.78f));
        }

        if (face is { } cell && GodrayArt.Source(m_Style.Shape, variant) is var opening && opening.Exists())
        {
            bool isSlit = m_Style.Shape == GodrayShape.Slit;
            var place = PixelGrid.Nearest(new Vector2(top.X, cell.Y + 0.55f));
            if (isSlit)
                PropFactory.Flat(SceneObject, "SlitFrame", GodrayArt.SlitFrame, place, Color.White, DrawLayers.Entities, SourceOrder - 1);
            var source = Put(
                Piece.Source, "Source", opening, place, Paint(0.5f, phase, 4.2f * strength), DrawLayers.Entities, SourceOrder);
            Shape(source, new Vector2(isSlit ? 0.7f : 1f, 0.95f));
            grid.AddFlags(cell.X, cell.Y, CellFlags.WallDecor);
        }

        if (QualityTier.Current > 0)
            AddMotes(top + 0.55f * length * Down(angle), angle, width, length);
    }

    private void AddRays(Vector2 top, float angle, float length, float width, float side, float strength, float phase, Rng rng)
    {
        int count = QualityTier.Current == QualityTier.Highest ? m_Style.Rays : Math.Min(m_Style.Rays, 2 * QualityTier.Current);
        for (int i = 0; i < count; i++)
        {
            float across = 0.6f * ((i + rng.Range(0.2f, 0.8f)) / count - 0.5f);
            var size = new Vector2(width * rng.Range(0.14f, 0.3f), -0.25f * length * rng.Range(0.65f, 1f));
            var color = Paint(0.5f + side * across, phase, 0.8f * strength * rng.Range(0.6f, 1f));
            var place = top + width * across * Vector2.Right.Rotated(angle);
            var picture = GodrayArt.Ray(rng.Range(0, GodrayArt.Variants));
            Shape(Put(Piece.Ray, "InnerRay", picture, place, color, DrawLayers.Entities, RayOrder), size, angle);
        }
    }

    private Transform Put(Piece piece, string name, Sprite picture, Vector2 place, Color color, SortingLayer layer, int order) =>
        PropFactory.Flat(SceneObject, name, picture, place, color, layer, order, MaterialOf(piece)).Transform;

    private static void Shape(Transform piece, Vector2 scale, float angle = 0f)
    {
        piece.LocalScale = scale;
        piece.Rotation = angle;
    }
}
