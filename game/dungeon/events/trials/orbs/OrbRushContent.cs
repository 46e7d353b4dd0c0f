/*
 * Scatters up to seven lights over the room and pays the party for catching them. Build picks the
 * places once, at random but well apart. Tick then hands each uncaught light the position of its
 * nearest hero, lets it move, and checks whether that hero has it in reach. A caught light leaves
 * m_Lights before Catch runs, and an emptied list is what tells Catch to add the gear. The lights
 * call back into IsFree to learn where they can go.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Stray lights dart away from whoever wants them. Each pays a little, and the last one a piece of gear.</summary>
[Event(RoomVariant.EventOrbRush, Width = 19, Height = 15, FromAct = 1)]
internal sealed class OrbRushContent : TrialContent
{
    private const int MostLights = 7;
    private const int WallMargin = 2;
    private const float WidestSpacing = 2.8f;
    private const float TighterBy = 0.7f;
    private const int Passes = 3;
    private const float CatchDistance = 0.7f;

    /// <summary>The lights that nobody has caught yet.</summary>
    private readonly List<StrayLight> m_Lights = new(MostLights);

    public override void Build()
    {
        var cells = Plan.Rect.Grown(-WallMargin).Cells().Where(CanHoldLight).ToList();
        Rng.Shuffle(cells);
        float spacing = WidestSpacing;
        // Each pass asks for less room between lights than the last: 2.8, then 1.96, then about
        // 1.37. The later passes matter only when the earlier ones could not place all seven, as
        // in a cluttered room.
        for (int pass = 0; pass < Passes; pass++, spacing *= TighterBy)
        {
            foreach (var cell in cells)
            {
                var at = CellGrid.CellCenter(cell);
                if (m_Lights.Count < MostLights && m_Lights.TrueForAll(light => Vector2.Distance(light.Position, at) >= spacing))
                    m_Lights.Add(new StrayLight(Room.SceneObject, at, phase: 6.28f * Rng.Value(), IsFree));
            }
        }
    }

    public override void Tick(float deltaTime)
    {
        // Backwards, so that RemoveAt shifts only lights that have had their turn.
        for (int index = m_Lights.Count - 1; index >= 0; index--)
        {
            var light = m_Lights[index];
            var hero = NearestHero(light.Position);
            light.Tick(hero.OrNone()?.Position, deltaTime);
            // Measured after the light has moved, so its step in this very tick can still save it.
            if (!hero.Exists() || (hero.Position - light.Position).LengthSquared >= CatchDistance * CatchDistance)
                continue;

            m_Lights.RemoveAt(index);
            Catch(light);
        }
    }

    private bool CanHoldLight(Vector2Int cell) =>
        Grid.IsSpawnable(cell.X, cell.Y) && Grid.RoomAt(cell.X, cell.Y) == Plan.Index && !Grid.Has(cell.X, cell.Y, CellFlags.Doorway);

    /// <summary>Lights keep a little off the walls, most of all off the one that they would vanish behind.</summary>
    private bool IsFree(Vector2 point)
    {
        var (x, y) = CellGrid.WorldToCell(point);
        var room = Plan.Rect;
        return Grid.RoomAt(x, y) == Plan.Index && Grid.IsWalkable(x, y)
            && point.X > room.XMin + 0.6f && point.X < room.XMax - 0.6f && point.Y > room.YMin + 0.4f && point.Y < room.YMax - 0.8f;
    }

    /// <summary>
    /// Standing heroes outside the room's rect don't count, so on null the lights just stray and
    /// nothing is caught.
    /// </summary>
    private IPlayer? NearestHero(Vector2 from)
    {
        IPlayer? nearest = null;
        float distance = float.PositiveInfinity;
        foreach (var hero in Party.Standing)
        {
            if (!Plan.Rect.Contains(CellGrid.WorldToCell(hero.Position)))
                continue;

            float toHero = (hero.Position - from).LengthSquared;
            if (toHero < distance)
                (nearest, distance) = (hero, toHero);
        }

        return nearest;
    }

    private void Catch(StrayLight light)
    {
        var at = light.Position;
        light.Burst();
        Cue.Sfx("sfx.rare_drop", at, volume: 0.55f);
        // One drop for each member of the party: on global floor 10 that is 7 gold apiece.
        foreach (var _ in Party.Each)
            RoomKit.DropGold(at, Floor.GlobalFloor / 2 + 2);
        if (m_Lights.Count > 0)
            return;

        foreach (var _ in Party.Each)
            DropGear(at);
        Cue.Sfx("sfx.ui_reward");
    }
}
