/*
 * Draws the cells around each hero as lines of letters below a legend. Around finds the grid, lets
 * Ways spread from the hero to learn what can be reached, and collects the figures. Each cell then
 * shows its figure if it has one, and otherwise the letter that LetterOf picks for the ground.
 */
using System.Text;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>The floor around the hero in letters, for a finding whose cause is a place.</summary>
internal static class FloorMap
{
    private const string Legend =
        "@ hero, + one who is down, e enemy, B boss, o can be used, . reached, , out of reach, # wall, x thing, G gate, ~ pit, ^ spikes, f vents, l lava, p poison, i ice, t thorns";

    private const int FarthestColumns = 48;
    private const int FarthestRows = 26;

    /// <summary>
    /// The first flag that fits wins, so a gate with spikes shows G. The order is part of the map's
    /// meaning.
    /// </summary>
    private static readonly (CellFlags Flag, char Letter)[] s_Letters =
    [
        (CellFlags.Gate, 'G'), (CellFlags.Blocked, 'x'), (CellFlags.Pit, '~'), (CellFlags.Spikes, '^'), (CellFlags.Fire, 'f'),
        (CellFlags.Lava, 'l'), (CellFlags.Poison, 'p'), (CellFlags.Ice, 'i'), (CellFlags.Thorns, 't'),
    ];

    /// <summary>One map for each hero who stands there.</summary>
    public static string Draw() => Around(Party.Own.Hero) + Around(Party.Friend.Hero);

    private static string Around(IPlayer? middle)
    {
        // The floor's grid goes before the hub's. Without a hero or a grid the map is empty text,
        // so with one hero Draw gives just one map.
        if (middle.OrNone() is not { } hero || GameServices.Get<IDungeonService>() is not DungeonService dungeon
            || (dungeon.Floor?.Grid ?? dungeon.Hub?.Grid) is not { } grid)
            return "";

        var ways = new Ways();
        ways.Spread(grid, hero.Position);
        var figures = FindFigures(hero);
        var (middleX, middleY) = CellGrid.WorldToCell(hero.Position);
        var map = new StringBuilder(Legend).AppendLine();
        // Goes from high y to low, so that up in the world is up in the text. The window is cut at
        // the grid's bounds, whose upper ends do not belong to it; uncut, it has 53 rows of 96
        // columns.
        for (int y = Math.Min(middleY + FarthestRows, grid.Bounds.YMax - 1); y >= Math.Max(middleY - FarthestRows, grid.Bounds.YMin); y--)
        {
            int lineStart = map.Length;
            for (int x = Math.Max(middleX - FarthestColumns, grid.Bounds.XMin); x < Math.Min(middleX + FarthestColumns, grid.Bounds.XMax); x++)
                map.Append(figures.TryGetValue(new(x, y), out char figure) ? figure : LetterOf(grid, ways, new(x, y)));
            // Takes back a line that shows only wall, to keep the map short. Two lines that follow
            // each other may therefore lie further apart on the floor.
            if (map.ToString(lineStart, map.Length - lineStart).All(static letter => letter is '#' or ' '))
                map.Length = lineStart;
            else
                map.AppendLine();
        }

        return map.ToString();
    }

    private static Dictionary<Vector2Int, char> FindFigures(IPlayer hero)
    {
        // Later figures replace earlier ones on the same cell: the hero goes over a boss, a boss
        // over an enemy, and an enemy over a thing to use.
        var figures = new Dictionary<Vector2Int, char>();
        var found = new List<Collider>();
        Physics.FindInCircle(hero.Position, FarthestColumns, Layers.Mask(Layers.Interactable), found);
        foreach (var collider in found)
            figures[CellGrid.WorldToCell(collider.Transform.Position)] = 'o';
        foreach (var enemy in GameServices.Get<IEnemyService>()?.Alive ?? [])
            figures[CellGrid.WorldToCell(enemy.Transform.Position)] = 'e';
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { } boss)
            figures[CellGrid.WorldToCell(boss.Transform.Position)] = 'B';
        figures[CellGrid.WorldToCell(hero.Position)] = hero.IsAlive ? '@' : '+';
        return figures;
    }

    private static char LetterOf(CellGrid grid, Ways ways, Vector2Int cell)
    {
        // Comes before the flags, so a flag on a cell that is not floor does not show.
        if (!grid.IsFloor(cell.X, cell.Y))
            return '#';

        foreach (var (flag, letter) in s_Letters)
        {
            if (grid.Has(cell.X, cell.Y, flag))
                return letter;
        }

        // Reach is told only for plain floor; a cell with a listed flag shows its letter whether
        // the hero can get there or not.
        return ways.Reaches(cell) ? '.' : ',';
    }
}
