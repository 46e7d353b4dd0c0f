/*
 * Picks the next path over a floor by trying a chain of searches and taking the first that finds
 * one, so a later errand gets its turn only when the earlier ones return null. The search for
 * things also keeps its choice in m_Goal, which NotePress strikes off through m_Used once it has
 * answered or has cost too many presses. The caller has to report its presses there, or a thing
 * that stays usable would be chosen again.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Where a thorough player goes next: to the foes of the room, to new rooms, to all that can be used, and then to the exit.</summary>
internal sealed class Errands
{
    private const float SearchGapSeconds = 2f;
    private const float Anywhere = 99f;
    private const int MostTries = 20;

    private readonly Paths m_Paths = new();
    private readonly HashSet<int> m_Used = [];
    private readonly List<IInteractable> m_Things = [];
    private IInteractable? m_Goal;
    private int m_Tries;
    private double m_NextSearch;

    /// <summary>The cells to walk; empty at the goal, and none when the hero cannot get on.</summary>
    public List<Vector2Int>? Next(FloorInstance floor, IPlayer hero, double seconds) =>
        WayToFoe(floor, hero) ?? WayToNewRoom(floor, hero) ?? WayToThing(floor, hero, seconds) ?? WayToExit(floor, hero);

    /// <summary>The hero stands at its goal and presses the button. What does not answer is given up.</summary>
    public void NotePress(IInteractable? offered)
    {
        // The first 19 presses without the goal on offer only count; the 20th gives it up.
        if (!m_Goal.Exists() || (offered != m_Goal && ++m_Tries < MostTries))
            return;

        m_Used.Add(m_Goal.SceneObject.Id);
        m_Goal = null;
        m_Tries = 0;
    }

    private static bool IsBeside(Vector2Int cell, Vector2 at) => (CellGrid.CellCenter(cell) - at).Length < 1.3f;

    private List<Vector2Int>? WayToFoe(FloorInstance floor, IPlayer hero)
    {
        var foe = GameServices.Get<IEnemyService>()?.Nearest(hero.Position, Anywhere);
        // Nearest looks almost without limit, so a foe in a quiet room is left alone until some
        // room is in combat.
        if (!foe.Exists() || !floor.Rooms.Exists(room => room.InCombat))
            return null;

        var at = foe.Transform.Position;
        return m_Paths.Find(floor.Grid, hero.Position, cell => IsBeside(cell, at));
    }

    private List<Vector2Int>? WayToNewRoom(FloorInstance floor, IPlayer hero) => m_Paths.Find(floor.Grid, hero.Position, cell =>
    {
        var room = floor.Room(floor.Grid.RoomAt(cell.X, cell.Y));
        return room.Exists() && (!room.Visited || room.StartsFightOnEntry) && room.Bounds.Grown(-2).Contains(cell);
    });

    private List<Vector2Int>? WayToThing(FloorInstance floor, IPlayer hero, double seconds)
    {
        m_Goal = null;
        if (floor.Rooms.Exists(room => room.DoorsClosed))
            return null;

        // The tree of the world is searched at most every two seconds; in between the last list
        // serves.
        if (seconds >= m_NextSearch)
        {
            m_NextSearch = seconds + SearchGapSeconds;
            GameServices.Get<IGameFlow>()?.WorldRoot.OrNone()?.GetAllInChildren(m_Things);
        }

        // Pruned on each call, since a thing may be destroyed or used up between two searches.
        m_Things.RemoveAll(thing => !thing.Exists() || thing.SceneObject.Get<Portal>().Exists() || m_Used.Contains(thing.SceneObject.Id));
        foreach (var thing in m_Things.Where(thing => thing.CanInteract).OrderBy(thing => Vector2.Distance(thing.Transform.Position, hero.Position)))
        {
            var at = thing.Transform.Position;
            // An empty way is a find too: the hero already stands beside the thing.
            if (m_Paths.Find(floor.Grid, hero.Position, cell => IsBeside(cell, at)) is { } way)
            {
                m_Goal = thing;
                return way;
            }

            // Nothing takes an id out of m_Used, so a thing without a way is not tried again.
            m_Used.Add(thing.SceneObject.Id);
        }

        return null;
    }

    private List<Vector2Int>? WayToExit(FloorInstance floor, IPlayer hero)
    {
        var exit = floor.Rooms.Find(room => room.Type is RoomType.Exit or RoomType.Boss);
        return exit.Exists() ? m_Paths.Find(floor.Grid, hero.Position, cell => IsBeside(cell, exit.Center)) : null;
    }
}
