using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Paths of flagstones lead over the cobbles to the round place about the hearth.
public sealed partial class HubBuilder
{
    private const string FlagsKey = "prop.town_flags_";
    private const int WholeFlags = 3;
    private const int AllFlags = 5;
    private const float FlagsBesideWay = 0.6f;

    private static readonly Vector2 s_PlaceRadius = new(5.1f, 3.7f);

    // The middle cells of the ways: south gate to Veyl Gate, chapel to market.
    private static readonly RectInt[] s_Ways = [new(0, -10, 1, 22), new(-21, 0, 43, 1)];

    private void Pave()
    {
        var middle = Hub!.HearthPosition;
        PropFactory.Flat(Props, "Place", Art.TrySprite("prop.town_place"), middle, m_Theme.FloorTint, DrawLayers.FloorDecal, order: 0);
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
