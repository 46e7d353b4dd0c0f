using System.Runtime.CompilerServices;

namespace Veyldrift.Dungeon;

// Which tile each layer shows at a cell.
public sealed partial class DungeonPainter
{
    private const float AccentTintShare = 0.35f;

    // A cell has one colour, so shade and moss must change too slowly for the eye to find the step between two cells.
    private const int ShadeLevels = 50;
    private const int MossLevels = 16;

    // The noise at which moss begins, and at which it is thickest.
    private const float MossEdge = 0.35f;
    private const float MossHeart = 0.85f;

    /// <summary>The noise seldom comes near 1: from this height down, patches cover about the share that the theme asks for.</summary>
    private const float AccentPeak = 0.9f;

    /// <summary>The walls to the sides and the south show only their tops, which must stand out from the floor in the dark.</summary>
    private const float WallTopLift = 1.45f;

    // Waves of the noise for each cell: the lower, the broader the patches.
    private const float ShadeFrequency = 0.08f;
    private const float AccentFrequency = 0.2f;
    private const float MossFrequency = 0.07f;

    /// <summary>Art pixels by which feet hang over the wall south of them.</summary>
    private const int FootPixels = 4;

    // Cells to the side and upwards over which a figure reaches. In the rooms, lords spread their wings.
    private static readonly Vector2Int s_ReachInCorridor = new(1, 3);
    private static readonly Vector2Int s_ReachInRoom = new(4, 6);

    private static readonly Vector2 s_FaceShadeFrequency = new(0.23f, 0.5f);
    private static readonly ConditionalWeakTable<Sprite, Sprite> s_FootCovers = [];

    private float AccentThreshold => m_Theme.AccentAmount > 0f ? AccentPeak - m_Theme.AccentAmount : 1f;

    private static float NoiseAt(Vector2 point) => Noise.At(point.X, point.Y);

    private Tile? FloorTileAt(int x, int y)
    {
        if (!m_Grid.IsFloor(x, y))
            return null;
        if (m_FloorOverrides.TryGetValue(new(x, y), out var own))
            return own;

        var cell = new Vector2(x, y);
        var (sprite, tint) = (m_Theme.PickFloor(CellHash.Roll(x, y, m_Seed)), m_Theme.FloorTint);
        var accents = m_Theme.AccentFloors;
        var accentOffset = new Vector2(m_NoiseOffset.Y, m_NoiseOffset.X);
        if (accents.Count > 0 && NoiseAt(cell * AccentFrequency + accentOffset) > AccentThreshold)
            (sprite, tint) = (accents[(int)(CellHash.Roll(y, x, m_Seed) * accents.Count)], Color.Lerp(Color.White, tint, AccentTintShare));

        if (m_Theme.MossAmount > 0f)
        {
            float growth = Maths.InverseLerp(MossEdge, MossHeart, NoiseAt(cell * MossFrequency + m_NoiseOffset / 2f));
            tint = Color.Lerp(tint, m_Theme.MossTint, m_Theme.MossAmount * MathF.Round(growth * MossLevels) / MossLevels);
        }

        float shade = Maths.Lerp(0.96f, 1.12f, NoiseAt(cell * ShadeFrequency + m_NoiseOffset));
        return TileCache.Get(sprite, TileCache.Shade(tint, shade, ShadeLevels));
    }

    private Tile? WallTileAt(int x, int y)
    {
        var piece = WallAutotiler.WallAt(m_Grid, x, y);
        if (!WallAutotiler.IsFace(piece))
            return WallTop(piece);
        if (piece == WallPiece.Face && m_FaceOverrides.TryGetValue(new(x, y), out var own))
            return own;

        float roll = CellHash.Roll(31 * x + 7, 17 * y + 3, m_Seed);
        var sprite = piece == WallPiece.Face ? m_Theme.FaceSprite(roll) : m_Theme.WallSprite(piece);
        float shade = Maths.Lerp(0.9f, 1.04f, NoiseAt(new Vector2(x, y) * s_FaceShadeFrequency + m_NoiseOffset));
        return TileCache.Get(sprite, TileCache.Shade(m_Theme.WallTint, shade, ShadeLevels));
    }

    private Tile? OverheadTileAt(int x, int y) =>
        m_Grid.IsFloor(x, y) ? WallTop(WallAutotiler.OverheadAt(m_Grid, x, y)) : FootCover(x, y, WallTileAt(x, y));

    private Tile? RoofFrontTileAt(int x, int y, (Tile? Tile, int Depth) roof) =>
        roof.Depth <= s_ReachInRoom.Y && IsWithinReach(x, y) ? FootCover(x, y, roof.Tile) : roof.Tile;

    /// <summary>The upper end of what a cell south of the floor shows, to lie before the feet that hang over it.</summary>
    private Tile? FootCover(int x, int y, Tile? tile) => m_Grid.IsFloor(x, y + 1) && tile.Exists() && tile.Sprite.OrNone() is { } whole
        ? TileCache.Get(s_FootCovers.GetValue(whole, CutFootCover), tile.Color)
        : null;

    private static Sprite CutFootCover(Sprite whole)
    {
        var rest = new Vector2(0f, whole.Rect.Height - FootPixels);
        var rect = Rect.FromCorners(whole.Rect.Min + rest, whole.Rect.Max);
        return new Sprite(whole.Texture, rect, (whole.Pivot * whole.Rect.Size - rest) / rect.Size, whole.PixelsPerUnit) { Name = whole.Name };
    }

    /// <summary>Whether somebody who stands beside the cell or south of it may be seen before it.</summary>
    private bool IsWithinReach(int x, int y)
    {
        var (aside, up) = s_ReachInRoom;
        foreach (var (floorX, floorY) in new RectInt(x - aside, y - up, 2 * aside + 1, up + 1))
        {
            if (!m_Grid.IsFloor(floorX, floorY))
                continue;
            if (!m_Grid.Has(floorX, floorY, CellFlags.Corridor | CellFlags.Doorway)
                || (Math.Abs(floorX - x) <= s_ReachInCorridor.X && y - floorY <= s_ReachInCorridor.Y))
                return true;
        }

        return false;
    }

    private Tile? WallTop(WallPiece piece) => TileCache.Get(m_Theme.WallSprite(piece), m_Theme.WallTint.Scaled(WallTopLift));

    private Tile? ShadowTileAt(int x, int y)
    {
        if (!m_Grid.IsFloor(x, y) || m_Grid.Has(x, y, CellFlags.Pit))
            return null;

        var shadow =
            m_Grid.IsFace(x, y + 1)  ? ProceduralSprites.ShadowTop :
            m_Grid.IsSolid(x - 1, y) ? ProceduralSprites.ShadowLeft :
            m_Grid.IsSolid(x + 1, y) ? ProceduralSprites.ShadowRight : null;
        return TileCache.Get(shadow, Color.White);
    }

    /// <summary>Walls are one cell thick: behind them nothing needs to stop anybody.</summary>
    private bool NeedsCollider(int x, int y)
    {
        if (m_Grid.IsFloor(x, y))
            return false;

        foreach (var near in RectInt.Around(new(x, y), 1))
        {
            if (m_Grid.IsFloor(near.X, near.Y))
                return true;
        }

        return false;
    }
}
