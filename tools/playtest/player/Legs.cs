using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Walks where the head wants to go: round corners, along the walls, and out of a nook in which it is caught.</summary>
internal sealed class Legs(Session session, Hands hands, Rng rng)
{
    // As large as the hero's: a larger one would be caught by whatever he leans against, a smaller one would miss corners.
    private const float BodyRadius = 0.32f;
    private const float ReachedWithin = 0.3f;
    private const float ProbeLength = 0.45f;
    private const int FarthestLook = 7;
    private const float TakeOffDepth = 0.35f;
    private const float TakeOffSlack = 0.2f;
    private const double CaughtAfterSeconds = 0.7;
    private const double WriggleSeconds = 0.35;
    private const float LeastWay = 0.25f;

    private static readonly Vector2[] s_Directions = [.. Enumerable.Range(0, 8).Select(static i => Vector2.FromAngle(45f * i))];

    private Vector2 m_LastFeet;
    private double m_MovedAt;
    private double m_WriggleUntil;
    private Vector2 m_Wriggle;

    /// <summary>It stands before a pit, and must look at every step.</summary>
    public bool IsCareful { get; private set; }

    public static ReadOnlySpan<Vector2> Directions => s_Directions;

    public static bool IsFree(Vector2 feet, Vector2 direction, float length) =>
        Physics.CastCircle(Ways.BodyOf(feet), BodyRadius, direction, length, Ways.Solid) is null;

    public void Stand()
    {
        m_MovedAt = session.Seconds;
        hands.Walk(Vector2.Zero);
    }

    public void Walk(IPlayer hero, Vector2 direction)
    {
        if (Vector2.Distance(hero.Position, m_LastFeet) > LeastWay || hero.ControlsLocked)
        {
            m_LastFeet = hero.Position;
            m_MovedAt = session.Seconds;
        }
        else if (session.Seconds - m_MovedAt > CaughtAfterSeconds)
        {
            m_MovedAt = session.Seconds;
            m_WriggleUntil = session.Seconds + WriggleSeconds;
            m_Wriggle = rng.Pick(s_Directions);

            // Of two pads, the game listens to the one that was pushed last.
            hands.Walk(Vector2.Zero);
        }

        hands.Walk(session.Seconds < m_WriggleUntil ? m_Wriggle : direction);
    }

    /// <summary>Straight to the farthest cell of the way that can be walked to without touching a thing, and over pits with a dash.</summary>
    public void Follow(IPlayer hero, CellGrid grid, List<Vector2Int> way)
    {
        var place = Ways.PlaceOf(hero.Position);
        while (way.Count > 1 && !Ways.IsJump(way[0], way[1]) && HasReached(place, way[0], way[1]))
            way.RemoveAt(0);

        if (way.Count == 0)
        {
            Stand();
            return;
        }

        IsCareful = way.Count > 1 && Ways.IsJump(way[0], way[1]);
        if (IsCareful)
        {
            Jump(hero, grid, way);
            return;
        }

        int last = 0;
        while (last + 1 < Math.Min(FarthestLook, way.Count) && !Ways.IsJump(way[last], way[last + 1]))
            last++;
        while (last > 0 && !IsOpen(grid, hero.Position, way[last]))
            last--;
        way.RemoveRange(0, last);
        Walk(hero, Towards(grid, hero.Position, CellGrid.CellCenter(way[0]) - place));
    }

    /// <summary>Whoever is already between the two does not turn back, or he would swing to and fro at a low frame rate.</summary>
    private static bool HasReached(Vector2 place, Vector2Int cell, Vector2Int next)
    {
        var way = CellGrid.CellCenter(next) - CellGrid.CellCenter(cell);
        var beyond = place - CellGrid.CellCenter(cell);
        float along = Maths.Clamp01(Vector2.Dot(beyond, way));
        return (beyond - along * way).Length < ReachedWithin;
    }

    private static bool IsOpen(CellGrid grid, Vector2 feet, Vector2Int cell)
    {
        var leg = CellGrid.CellCenter(cell) - Ways.PlaceOf(feet);
        if (!IsFree(feet, leg, leg.Length))
            return false;

        for (float along = 0.25f; along < leg.Length; along += 0.25f)
        {
            var (x, y) = CellGrid.WorldToCell(feet + leg.Normalized * along);
            if (grid.Has(x, y, CellFlags.AnyHazard))
                return false;
        }

        return true;
    }

    /// <summary>Of the eight directions of the keys, the best that leads on, and not into a pit.</summary>
    private static Vector2 Towards(CellGrid grid, Vector2 feet, Vector2 leg)
    {
        var best = Vector2.Zero;
        float bestGain = 0f;
        foreach (var direction in s_Directions)
        {
            float gain = Vector2.Dot(direction, leg.Normalized);
            float length = MathF.Min(ProbeLength, leg.Length);
            var (x, y) = CellGrid.WorldToCell(Ways.PlaceOf(feet) + direction * length);
            if (gain > bestGain && !grid.Has(x, y, CellFlags.Pit) && IsFree(feet, direction, length))
                (best, bestGain) = (direction, gain);
        }

        return bestGain > 0f ? best : leg.Normalized;
    }

    /// <summary>From the near half of the last dry cell: a dash is as long as three cells and a half.</summary>
    private void Jump(IPlayer hero, CellGrid grid, List<Vector2Int> way)
    {
        var direction = new Vector2(way[1].X - way[0].X, way[1].Y - way[0].Y).Normalized;
        var aside = CellGrid.CellCenter(way[0]) - TakeOffDepth * direction - Ways.PlaceOf(hero.Position);
        float back = -Vector2.Dot(aside, direction);
        bool isAtWall = back is > 0f and < TakeOffDepth + TakeOffSlack && !IsFree(hero.Position, -direction, back);
        if ((aside + back * direction).Length > TakeOffSlack || (MathF.Abs(back) > TakeOffSlack && !isAtWall))
        {
            Walk(hero, Towards(grid, hero.Position, aside));
            return;
        }

        if (hero.DashCharges == 0)
        {
            Stand();
            return;
        }

        hands.Walk(direction);
        hands.Do(Deed.Dash);
        way.RemoveAt(0);
    }
}
