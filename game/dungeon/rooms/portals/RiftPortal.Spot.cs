/*
 * Finds the place for a rift portal in a room and reserves it on the floor's grid. FindSpot
 * searches square rings outwards from the middle, lets Fits test a block for each cell, and hands
 * the first that passes to Take. If no ring has one, a random point away from the heroes serves
 * instead. Take flags the block as reserved, so call FindSpot only once the portal is sure to be
 * opened.
 */
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

// A portal needs three cells by two of plain floor, with room for its frame behind them.
internal static partial class RiftPortal
{
    private const int FarthestRing = 7;
    private const float HeroDistance = 2.5f;
    private const int SpotSalt = 8697;

    private const CellFlags Unfit = CellFlags.Doorway | CellFlags.Ice | CellFlags.Lane | CellFlags.Corridor;

    private static Vector2 FindSpot(RoomController room)
    {
        // A missing hero is assumed four units below the middle; a missing friend counts as
        // standing where the hero is, so the second distance test changes nothing.
        var hero = Party.Own.Hero.OrNone()?.Position ?? room.Plan.WorldCenter + 4f * Vector2.Down;
        var friend = Party.Friend.Hero.OrNone()?.Position ?? hero;
        for (int radius = 0; radius <= FarthestRing; radius++)
        {
            foreach (var cell in RectInt.Around(room.Plan.CenterCell, radius))
            {
                var block = new RectInt(cell.X - 1, cell.Y + 1, 3, 2);
                // Around yields the inner cells again, so RingOf lets through only the new outer
                // ring. For the cell (10, 11) the block covers x 9 to 11 and y 12 to 13.
                if (RingOf(cell, room.Plan.CenterCell) == radius && Fits(room, block, hero, friend))
                    return Take(room, block);
            }
        }

        // Seeded from the floor and a salt of its own, so this draw does not advance any other
        // generator.
        var rng = new Rng(RunMath.Mix(room.Floor.Seed, SpotSalt));
        var (x, y) = CellGrid.WorldToCell(room.RandomPointAway(rng, hero, minDistance: 4f, margin: 2.5f, avoidToo: friend));
        return Take(room, new RectInt(x - 1, y, 3, 2));
    }

    private static int RingOf(Vector2Int cell, Vector2Int middle) => Math.Max(Math.Abs(cell.X - middle.X), Math.Abs(cell.Y - middle.Y));

    private static bool Fits(RoomController room, RectInt block, Vector2 hero, Vector2 friend)
    {
        var (grid, plan) = (room.Floor.Grid, room.Plan);
        // The frame's cells lie directly above the block, as many as the block has. They need only
        // be floor, while the block must also be spawnable and free of the unfit flags.
        var frame = block with { Y = block.Y + block.Height };
        return plan.Rect.Contains(block.XMin, block.YMin) && plan.Rect.Contains(block.XMax - 1, block.YMax - 1)
            && block.Cells().All(cell => grid.IsSpawnable(cell.X, cell.Y) && !grid.Has(cell.X, cell.Y, Unfit))
            && frame.Cells().All(cell => grid.IsFloor(cell.X, cell.Y))
            && !block.Overlaps(RectInt.Around(plan.CenterCell, 1))
            && Vector2.Distance(block.Center, hero) >= HeroDistance && Vector2.Distance(block.Center, friend) >= HeroDistance;
    }

    /// <summary>Where the portal's feet stand in its block.</summary>
    private static Vector2 Take(RoomController room, RectInt block)
    {
        room.Floor.Grid.FlagRect(block, CellFlags.Reserved);
        // The middle of the lower row: a block at (9, 12) puts the feet at (10.5, 12.5).
        return new Vector2(block.X + 1.5f, block.Y + 0.5f);
    }
}
