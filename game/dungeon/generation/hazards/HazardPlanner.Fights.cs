/*
 * Strews hazards at random over a room. AmbientPools and Scatter decide what comes and how much;
 * SpikeTrap and Vent then try random spots, while Blobs grows irregular patches cell by cell.
 * Tries are limited, so a crowded room ends up with fewer hazards instead of looping on. All draws
 * come from m_Rng, so an added or moved roll changes what follows it.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

public sealed partial class HazardPlanner
{
    private const int WallMargin = 2;
    private const int SpikeTries = 10;
    private const int VentTries = 8;
    private const int BlobTries = 12;
    private const int BlobGrowthSteps = 200;
    private const int MinBlobSize = 3;
    private const float FrontierDropChance = 0.3f;

    private void AmbientPools()
    {
        switch (m_Room.Variant)
        {
            case RoomVariant.AmbientPoison: Blobs(4, HazardKind.Poison, 6, 12); break;
            case RoomVariant.AmbientIce:    Blobs(3, HazardKind.Ice, 14, 24); break;
            case RoomVariant.AmbientLava:   Blobs(4, HazardKind.Lava, 5, 10); break;
        }
    }

    private void Scatter(HazardKind kind, int globalFloor, float bonus)
    {
        switch (kind)
        {
            // With no bonus the chance is about 0.45 on floor 0, and the clamp holds it at 0.7
            // however deep the floor. A failed roll matches no other case, so nothing is placed.
            case HazardKind.Spikes when m_Rng.Chance(0.15f + 0.55f * Maths.Clamp01(0.55f + 0.04f * globalFloor + bonus)):
                for (int left = m_Rng.Range(1, 3); left > 0; left--)
                    SpikeTrap();
                break;
            case HazardKind.Fire when Appears(0.5f):
                // The upper end of an integer range is left out: two to four vents.
                for (int left = m_Rng.Range(2, 5); left > 0; left--)
                    Vent();
                break;
            case HazardKind.Lava when Appears(0.6f):                    Blobs(m_Rng.Range(1, 3), kind, 4, 11); break;
            case HazardKind.Ice when Appears(0.7f):                     Blobs(1, kind, 9, 22); break;
            case HazardKind.Poison when Appears(0.6f):                  Blobs(m_Rng.Range(1, 4), kind, 4, 10); break;
            case HazardKind.Thorns when Appears(0.55f):                 Blobs(m_Rng.Range(1, 3), kind, 3, 7); break;
            case HazardKind.Pit or HazardKind.Void when Appears(0.65f): Blobs(m_Rng.Range(1, 3), kind, 4, 10); break;
        }

        // The bonus scales the chance: 0.6 with a bonus of 0.5 becomes 0.9.
        bool Appears(float chance) => m_Rng.Chance(chance * (1f + bonus));
    }

    private void SpikeTrap()
    {
        for (int attempt = 0; attempt < SpikeTries; attempt++)
        {
            var anchor = RandomCell(WallMargin);
            bool horizontal = m_Rng.Chance(0.6f);
            int length = m_Rng.Range(3, 6);
            // Three in ten traps are a square of four cells; the others are strips of three to
            // five. The shape extends from its anchor and may reach the walls, so TryPlaceApart
            // checks each cell.
            var (width, height) = m_Rng.Chance(0.3f) ? (2, 2) : horizontal ? (length, 1) : (1, length);
            if (TryPlaceApart(HazardKind.Spikes, new RectInt(anchor.X, anchor.Y, width, height)))
                return;
        }
    }

    private void Vent()
    {
        for (int attempt = 0; attempt < VentTries; attempt++)
        {
            if (TryPlaceApart(HazardKind.Fire, RectInt.Around(RandomCell(WallMargin), 0)))
                return;
        }
    }

    private bool TryPlaceApart(HazardKind kind, RectInt shape)
    {
        // Growing the shape by one keeps a free cell between it and other hazards, diagonals
        // included.
        if (!shape.Cells().All(cell => IsFree(cell, WallMargin)) || m_Grid.HasAny(shape.Grown(1), CellFlags.AnyHazard))
            return false;

        Place(new HazardPatch { Kind = kind }, shape.Cells());
        return true;
    }

    private void Blobs(int count, HazardKind kind, int minSize, int sizeLimit)
    {
        for (int i = 0; i < count; i++)
        {
            var cells = GrowBlob(kind, m_Rng.Range(minSize, sizeLimit));
            // Tests the room as if the blob were already a pit. One that would cut the room in two
            // is dropped without another try.
            bool splitsRoom = HazardPatch.FlagOf(kind) == CellFlags.Pit
                && !m_Room.IsConnected((x, y) => m_Grid.IsWalkable(x, y) && !cells.Contains(new(x, y)));
            if (!splitsRoom)
                Place(new HazardPatch { Kind = kind }, cells);
        }
    }

    /// <summary>
    /// Connected cells that start apart from all hazards and keep apart from those of other kinds; none if there is no room.
    /// </summary>
    private List<Vector2Int> GrowBlob(HazardKind kind, int size)
    {
        int margin = kind is HazardKind.Ice or HazardKind.Thorns ? 1 : WallMargin;
        for (int attempt = 0; attempt < BlobTries; attempt++)
        {
            var seed = RandomCell(margin);
            // The seed shuns hazards of its own kind too, whereas growth below ignores that flag,
            // so a blob may spread up to an older one of its kind.
            if (!Fits(seed, CellFlags.AnyHazard))
                continue;

            List<Vector2Int> cells = [seed], frontier = [seed];
            // Growth ends at the wanted size, when no cell is left to grow from, or after 200
            // steps, whichever comes first.
            for (int step = 0; step < BlobGrowthSteps && cells.Count < size && frontier.Count > 0; step++)
            {
                int from = m_Rng.Range(0, frontier.Count);
                var next = frontier[from] + ((Side)m_Rng.Range(0, 4)).Step();
                if (!cells.Contains(next) && Fits(next, CellFlags.AnyHazard & ~HazardPatch.FlagOf(kind)))
                {
                    cells.Add(next);
                    frontier.Add(next);
                }
                else if (m_Rng.Chance(FrontierDropChance))
                {
                    // Only stops growth from this cell, which stays in the blob. Cells that are
                    // hemmed in drop out this way sooner or later.
                    frontier.RemoveAt(from);
                }
            }

            // A blob that stopped short is still good from three cells up; a smaller one is thrown
            // away for a new seed.
            if (cells.Count >= Math.Min(size, MinBlobSize))
                return cells;
        }

        return [];

        // Ice stops nobody, so it may cover lanes.
        bool Fits(Vector2Int cell, CellFlags shunned) =>
            IsFree(cell, margin, allowLanes: kind == HazardKind.Ice) && !m_Grid.HasAny(RectInt.Around(cell, 1), shunned);
    }

    /// <summary>
    /// The room must be wider and higher than twice the margin, or the range is empty. The cell may
    /// be taken or no floor at all, so callers test it.
    /// </summary>
    private Vector2Int RandomCell(int margin)
    {
        var rect = m_Room.Rect;
        return new Vector2Int(m_Rng.Range(rect.XMin + margin, rect.XMax - margin), m_Rng.Range(rect.YMin + margin, rect.YMax - margin));
    }
}
