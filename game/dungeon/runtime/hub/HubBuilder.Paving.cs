using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Paths of flagstones lead over the cobbles to the round place about the hearth.
public sealed partial class HubBuilder
{
    private const string FlagsKey = "prop.town_flags_";
    private const int WholeFlags = 3;
    private const int AllFlags = 5;
    private const float FlagsBesideWay = 0.6f;

    // The share of green cells beside a wall, and one and two cells further.
    private static readonly float[] s_GrassFromWall = [0.8f, 0.4f, 0.15f];

    private static readonly Vector2 s_PlaceRadius = new(5.1f, 3.7f);

    // The middle cells of the ways: south gate to Veyl Gate, chapel to market.
    private static readonly RectInt[] s_Ways = [new(0, -10, 1, 22), new(-21, 0, 43, 1)];

    /// <summary>Where nobody walks, grass has come up between the stones: most of it along the walls.</summary>
    private void LetGrassGrow()
    {
        var greens = m_Theme.AccentFloors;
        foreach (var (x, y) in s_Areas.SelectMany(static area => area.Cells()))
        {
            if (!m_Grid.IsFloor(x, y) || m_Grid.Has(x, y, CellFlags.Lane) || greens.Count == 0)
                continue;

            int fromWall = 1;
            while (fromWall <= s_GrassFromWall.Length && RectInt.Around(new(x, y), fromWall).Cells().All(near => m_Grid.IsFloor(near.X, near.Y)))
                fromWall++;
            if (fromWall <= s_GrassFromWall.Length && CellHash.Roll(3 * x, 5 * y, Seed) < s_GrassFromWall[fromWall - 1])
                m_Painter.SetFloorOverride(new(x, y), greens[(int)(MathF.Pow(CellHash.Roll(y, x, Seed), 2f) * greens.Count)]);
        }
    }

    private void Pave()
    {
        var middle = Hub!.HearthPosition;
        PropFactory.Flat(Props, "Place", Art.TrySprite("prop.town_place"), middle, m_Theme.FloorTint, DrawLayers.FloorDecal, order: -1);
        foreach (var way in s_Ways)
        {
            foreach (var cell in way.Grown(1))
            {
                var fromFire = (CellGrid.CellCenter(cell) - middle) / s_PlaceRadius;
                if (fromFire.LengthSquared > 1f && m_Grid.IsFloor(cell.X, cell.Y) && !m_Grid.Has(cell.X, cell.Y, CellFlags.Decal))
                    LayFlags(cell, isMiddle: way.Contains(cell));
            }
        }
    }

    private void LayFlags(Vector2Int cell, bool isMiddle)
    {
        if (!isMiddle && CellHash.Roll(cell.X, cell.Y, Seed) > FlagsBesideWay)
            return;

        int look = 1 + (int)(CellHash.Roll(cell.Y, cell.X, Seed) * (isMiddle ? WholeFlags : AllFlags));
        m_Painter.SetDecal(cell, Art.TrySprite(FlagsKey + look), m_Theme.FloorTint);
    }
}
